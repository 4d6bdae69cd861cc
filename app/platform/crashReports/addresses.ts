/** A text whose web addresses end before their query, which tells what somebody searched for or where they are. */
export const withoutQueries = (text: string) => text.replace(/(\w+:\/\/[^\s"'?#]*)[?#][^\s"']*/g, '$1');

/** A copy of an error, fit for a report. */
export const fitForReport = ({ name, message, stack = '' }: Error): Error =>
  Object.assign(new Error(withoutQueries(message)), { name, stack: withoutQueries(stack) });
