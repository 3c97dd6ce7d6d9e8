#include "runtime/object/parallel.h"

#include <QSemaphore>
#include <QThreadPool>

#include <atomic>

namespace rillex {

namespace {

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
