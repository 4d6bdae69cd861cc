// A browser that translates the page puts other elements in the place of its texts. React goes on with the texts that it
// has drawn: what it changes there would never show, and the page breaks where it finds one gone. So a text returns as
// soon as React turns to it, and is translated anew.

/** What stands in the place of a text. */
const stands = new WeakMap<Node, ChildNode>();

const isStand = (node: Node | null) => node?.nodeName === 'FONT';

const observer = new MutationObserver(changes => {
  for (const { target, addedNodes, removedNodes, previousSibling, nextSibling } of changes) {
    // A text that says something new while it is away.
    if (!target.isConnected) stands.get(target)?.replaceWith(target);
    for (const text of removedNodes) {
      if (text.nodeType !== Node.TEXT_NODE || text.parentNode === target) continue;
      const stand = [...addedNodes, previousSibling, nextSibling].find(isStand);
      if (!stand) continue;
      stands.set(text, stand as ChildNode);
      observer.observe(text, { characterData: true });
    }
  }
});
observer.observe(document, { childList: true, subtree: true });

const { insertBefore } = Node.prototype;

function bringBack(child: Node | null, parent: Node) {
  if (child && child.parentNode !== parent) stands.get(child)?.replaceWith(child);
}

Node.prototype.insertBefore = function insert<T extends Node>(this: Node, node: T, next: Node | null) {
  bringBack(next, this);
  // Some browsers drop a text for good.
  return insertBefore.call(this, node, next?.parentNode === this ? next : null) as T;
};

Node.prototype.removeChild = function remove<T extends Node>(this: Node, child: T) {
  bringBack(child, this);
  (child as unknown as ChildNode).remove();
  return child;
};
