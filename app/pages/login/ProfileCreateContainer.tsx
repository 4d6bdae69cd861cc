export default function ProfileCreateContainer() {
  return null;
}
