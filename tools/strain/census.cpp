/*
 * Replaces the global new and delete by ones that count living allocations, and reads that count
 * together with the sizes of heap and resident memory.
 */
#include "census.h"

#include <QFile>

#include <malloc.h>
#include <unistd.h>

#include <atomic>

extern "C" [[gnu::weak]] size_t __sanitizer_get_current_allocated_bytes();

// Counting here costs the programs that people use nothing.
static std::atomic<qint64> living = 0;

[[gnu::noinline]] void* operator new(size_t size, const std::nothrow_t&) noexcept
{
    // A size of 0 still has to give a pointer of its own, which malloc(0) need not do.
    void* memory = std::malloc(std::max<size_t>(size, 1));
    living.fetch_add(memory ? 1 : 0, std::memory_order_relaxed);
    return memory;
}

[[gnu::noinline]] void* operator new(size_t size)
{
    void* memory = operator new(size, std::nothrow);
    return memory ? memory : throw std::bad_alloc();
}

[[gnu::noinline]] void operator delete(void* memory) noexcept
{
    // Deleting null changes nothing, just as a failed allocation was not counted.
    living.fetch_sub(memory ? 1 : 0, std::memory_order_relaxed);
    std::free(memory);
}

void operator delete(void* memory, size_t) noexcept
{
    operator delete(memory);
}

namespace rillex::strain {

Census Census::now()
{
    Census census { .objects = living };
    // The weak symbol is null unless a sanitizer's runtime is linked in. With one, resident stays
    // 0.
    if (__sanitizer_get_current_allocated_bytes) { // their heap; what they keep beside it says nothing of the program
        census.heap = qint64(__sanitizer_get_current_allocated_bytes());
        return census;
    }
    const auto heap = mallinfo2();
    census.heap = qint64(heap.uordblks + heap.hblkhd);
    // The second field counts pages: 2500 pages of 4096 bytes are 10,240,000 bytes.
    if (QFile pages(u"/proc/self/statm"_s); pages.open(QIODevice::ReadOnly))
        census.resident = pages.readAll().split(' ').value(1).toLongLong() * sysconf(_SC_PAGESIZE);
    return census;
}

} // namespace rillex::strain
