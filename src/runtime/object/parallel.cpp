#include "runtime/object/parallel.h"

#include <QSemaphore>
#include <QThreadPool>

#include <atomic>

namespace rillex {

namespace {

// Some of Qt's routines for images leave the upper halves of the processor's wide registers in use, and new threads inherit
// that. Until they are cleared, each instruction on the lower halves waits for them: painting takes three times as long.
void clearWideRegisters()
{
#ifdef __x86_64__
    if (__builtin_cpu_supports("avx"))
        asm volatile("vzeroupper");
#endif
}

// Lives on until the last thread has looked at it, which may be after the work is done.
struct SharedWork {
    const std::function<void(int)>& work;
    const int count;
    std::atomic<int> next = 0;
    std::atomic<int> unfinished = count;
    QSemaphore done {};

    void join()
    {
        for (int i; (i = next++) < count;) {
            clearWideRegisters();
            work(i);
            if (--unfinished == 0)
                done.release();
        }
    }
};

} // namespace

void inParallel(int count, const std::function<void(int)>& work)
{
    QThreadPool* pool = QThreadPool::globalInstance();
    const int helpers = std::min(count, pool->maxThreadCount()) - 1;
    if (helpers <= 0) {
        clearWideRegisters();
        for (int i = 0; i < count; ++i)
            work(i);
        return;
    }
    const auto shared = std::make_shared<SharedWork>(work, count);
    for (int i = 0; i < helpers; ++i)
        pool->start([shared] { shared->join(); }, 1);
    shared->join();
    shared->done.acquire();
}

} // namespace rillex
