/*
 * Gives the UTC time and the uptime from the system's clocks, or from a stored tick count while
 * that is not zero. The readers and the setters reach the count through one atomic pointer, which
 * Share points at a mapped file and StopSharing back at the process's own count. The offset from
 * SetWrong stays in the process.
 */
#include "base/core/DeviceClock.h"

#include <atomic>
#include <chrono>
#include <ctime>
#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <system_error>
#include <unistd.h>

namespace tolvex {

namespace {

// The time that a test controls; 0 while the device's clock counts.
using FrozenTicks = std::atomic<std::int64_t>;
FrozenTicks ownTicks{0};
std::atomic<FrozenTicks*> frozenTicks = &ownTicks;
std::atomic<std::int64_t> wrongTicks{0};

}

DateTime DeviceClock::Now() {
    if (const std::int64_t frozen = *frozenTicks.load()) return {frozen + wrongTicks, DateTimeKind::Utc};
    using namespace std::chrono;
    const auto now = duration_cast<nanoseconds>(system_clock::now().time_since_epoch()).count();
    // A tick is 100 ns, so one second after the Unix epoch adds 1,000,000,000 / 100 = 10,000,000
    // ticks.
    return {DateTime::UnixEpochTicks + now / 100, DateTimeKind::Utc};
}

TimeSpan DeviceClock::Uptime() {
    // Leaves out wrongTicks, since the uptime must not jump when the clock is set.
    if (const std::int64_t frozen = *frozenTicks.load()) return {frozen};
    std::timespec time{};
    clock_gettime(CLOCK_BOOTTIME, &time);
    return {time.tv_sec * TimeSpan::TicksPerSecond + time.tv_nsec / 100};
}

void DeviceClock::Freeze(DateTime at) {
    *frozenTicks.load() = at.Ticks;
}
void DeviceClock::Advance(TimeSpan span) {
    *frozenTicks.load() += span.Ticks;
}
void DeviceClock::SetWrong(TimeSpan by) {
    wrongTicks = by.Ticks;
}
void DeviceClock::Release() {
    *frozenTicks.load() = 0;
    wrongTicks = 0;
}

void DeviceClock::Share(const std::filesystem::path& file) {
    static_assert(FrozenTicks::is_always_lock_free); // works between processes
    const int descriptor = open(file.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, S_IRUSR | S_IWUSR);
    // A new file is filled with zeros, which means not frozen. A file that already has this size
    // keeps its time, so a second process joins it.
    if (descriptor < 0 || ftruncate(descriptor, sizeof(FrozenTicks)) != 0)
        throw std::system_error(errno, std::generic_category(), file);
    void* const memory = mmap(nullptr, sizeof(FrozenTicks), PROT_READ | PROT_WRITE, MAP_SHARED, descriptor, 0);
    close(descriptor);
    if (memory == MAP_FAILED) throw std::system_error(errno, std::generic_category(), file);
    frozenTicks = static_cast<FrozenTicks*>(memory);
}
void DeviceClock::StopSharing() {
    frozenTicks = &ownTicks; // the file stays mapped, because another thread may still read it
}

}
