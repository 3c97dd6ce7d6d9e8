#pragma once

namespace rillex {

class Object;
class Sprite;

// Things that can let go of what they hold: listeners, children, pictures.
class Releasable {
public:
    virtual ~Releasable() = default;
    virtual void removeAllItems() = 0;
};

void release(Object* object); // if it is Releasable

// Empties a container from back to front. What is Releasable lets go of its own things before it leaves.
void releaseChildren(Sprite* container);

} // namespace rillex
