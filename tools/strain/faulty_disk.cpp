/*
 * Puts itself before the C library's calls that change files or send, counts them, and makes them
 * fail from a chosen moment on. Each replacement asks mayGoOn() and then calls the function it
 * hides. Nothing is counted before arm(); a run with Fault::None changes nothing, and moments()
 * then tells how many there are to choose from.
 */
#include "faulty_disk.h"

#include <dlfcn.h>
#include <sys/socket.h>
#include <sys/stat.h>
#include <unistd.h>

#include <atomic>
#include <cerrno>
#include <csignal>
#include <cstdio>

namespace rillex::strain::faultyDisk {

namespace {

std::atomic<bool> isArmed = false;
std::atomic<Fault> fault = Fault::None;
std::atomic<int> faultyMoment = 0;
std::atomic<int> passed = 0;

enum class Room { Needed, NotNeeded };

bool mayGoOn(Room room)
{
    // Armed as Full for moment 3, calls 1 and 2 pass, and from the third on all that need room get
    // ENOSPC.
    if (!isArmed || ++passed < faultyMoment || fault == Fault::None)
        return true;
    // SIGKILL can't be caught, so no destructor runs and no buffer is flushed.
    if (fault == Fault::Kill)
        raise(SIGKILL);
    errno = ENOSPC;
    return room == Room::NotNeeded;
}

template <auto function>
auto original(const char* name)
{
    // The function is a template argument, so each has its own static and is looked up once.
    // RTLD_NEXT skips the definition in this program, which would otherwise call itself.
    static const auto found = reinterpret_cast<decltype(function)>(dlsym(RTLD_NEXT, name));
    return found;
}

bool isFile(int descriptor)
{
    struct stat about {};
    return descriptor > STDERR_FILENO && fstat(descriptor, &about) == 0 && S_ISREG(about.st_mode);
}

} // namespace

void arm(Fault kind, int moment)
{
    fault = kind;
    faultyMoment = moment;
    passed = 0;
    // Set last, so that no other thread counts against a half-changed plan.
    isArmed = true;
}

int moments()
{
    return passed;
}

} // namespace rillex::strain::faultyDisk

using namespace rillex::strain::faultyDisk;

// These take the place of the C library's, also for Qt and curl.
extern "C" {

ssize_t write(int descriptor, const void* bytes, size_t size)
{
    const auto next = original<write>("write");
    if (!isArmed || !isFile(descriptor))
        return next(descriptor, bytes, size);
    if (!mayGoOn(Room::Needed))
        return -1;
    // A write is two moments, one before each half: of 5 bytes, 2 go first and 3 after. Stopped
    // between them, it reports the 2 as a short write; with nothing written, it reports -1.
    const ssize_t half = next(descriptor, bytes, size / 2);
    if (half != ssize_t(size / 2) || !mayGoOn(Room::Needed))
        return half > 0 ? half : -1;
    return half + std::max<ssize_t>(0, next(descriptor, static_cast<const char*>(bytes) + half, size - size_t(half)));
}

int mkdir(const char* path, mode_t mode) noexcept
{
    // A folder that exists already is no moment, since nothing would change: the real call just
    // fails.
    return access(path, F_OK) == 0 || mayGoOn(Room::Needed) ? original<mkdir>("mkdir")(path, mode) : -1;
}

int linkat(int fromFolder, const char* from, int toFolder, const char* to, int flags) noexcept
{
    return mayGoOn(Room::Needed) ? original<linkat>("linkat")(fromFolder, from, toFolder, to, flags) : -1;
}

int rename(const char* from, const char* to) noexcept
{
    return mayGoOn(Room::Needed) ? original<rename>("rename")(from, to) : -1;
}

int unlinkat(int folder, const char* path, int flags) noexcept
{
    // Removing needs no room, so a full disk lets it pass, but the process may still be killed
    // here.
    mayGoOn(Room::NotNeeded);
    return original<unlinkat>("unlinkat")(folder, path, flags);
}

int unlink(const char* path) noexcept
{
    mayGoOn(Room::NotNeeded);
    return original<unlink>("unlink")(path);
}

ssize_t send(int socket, const void* bytes, size_t size, int flags)
{
    mayGoOn(Room::NotNeeded);
    return original<send>("send")(socket, bytes, size, flags);
}

} // extern "C"
