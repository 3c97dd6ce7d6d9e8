#pragma once

namespace rillex {

class Sprite;

// Empties a container from back to front. What is Releasable lets go of its own things before it leaves.
void releaseChildren(Sprite* container);

} // namespace rillex
