#pragma once

namespace rillex {

// Every program calls it first. Fresh memory costs a page fault for every 4 KB, in a virtual machine far more than filling it,
// so the heap keeps a few megabytes of what is freed. Larger blocks stay out of it, and go when they are released.
void tuneHeap();

// After much has been freed for good: gives the holes between what is left back to the system.
void trimHeap();

} // namespace rillex
