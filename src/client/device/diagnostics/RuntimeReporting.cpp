/*
 * Watches the server's response times and the game's memory use, and sends notable changes to the
 * log and the analytics. Both components count frames and call their Check only now and then.
 * Check compares the new values with remembered ones, so a lasting state isn't reported again and
 * again.
 */
#include "client/device/diagnostics/RuntimeReporting.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "client/foundation/Constant.h"
#include "client/foundation/Service.h"
#include "client/link/INetworkService.h"
#include "client/partners/VekAnalytics.h"

#include <array>
#include <cmath>
#include <fstream>
#include <unistd.h>

namespace tolvex {

DESCRIBE(ConnectionReporting, Component) {}
DESCRIBE(MemoryReporting, Component) {
    FIELDS(checkMemoryUpdates, memoryNotifySensitivityMB);
}

namespace {

constexpr int checkPingUpdates = 10; // frames between two checks
constexpr float fullMemoryMB = 1850; // above this, the analytics get a warning
constexpr float samePart = 1e-6F;

// The page counts from the system: total, in memory, shared, code, unused, data and stack.
float PagesInMB(std::size_t which) {
    // If the file can't be read, the counts stay 0 and so does the result. An index above 5
    // throws, because at checks the range.
    std::array<long, 6> pages{};
    std::ifstream file("/proc/self/statm");
    for (long& count : pages)
        file >> count;
    return static_cast<float>(pages.at(which)) * static_cast<float>(sysconf(_SC_PAGESIZE)) / (1024 * 1024);
}

}

void ConnectionReporting::Frame() {
    if (++currentUpdatesCount < checkPingUpdates) return;
    currentUpdatesCount = 0;
    const auto* const network = Service::TryGet<INetworkService>();
    // Without the network service the value is 0, which also makes the next check start afresh.
    Check(network ? static_cast<float>(network->AverageOperationMilliseconds()) : 0);
}

void ConnectionReporting::Check(float ping) {
    constexpr float threshold = INetworkService::LongOperationThresholdMilliseconds;
    // The new value is stored before the tests, so each check compares with the one directly
    // before it, reported or not.
    const float before = std::exchange(lastPingValue, ping);
    // A value after 0 has nothing to be compared with, and an almost equal one brings no news;
    // neither is reported.
    if (ping <= threshold || before == 0 || std::abs(ping - before) <= samePart * std::max(ping, before)) return;
    Log::i(Format("Long server ping values: {0} exceeding threshold {1}", ping, threshold));
    // Integer division drops the last digit, so 1234.5 becomes 1230.
    const int rounded = static_cast<int>(ping) / 10 * 10;
    VekAnalytics::SetProperty(Constant::AnalyticsUserProperty::ServerConnectionPingValue, rounded);
    VekAnalytics::SendWeakConnection(rounded);
}

float MemoryReporting::AllocatedRam() {
    return PagesInMB(1);
}
float MemoryReporting::ReservedRam() {
    return PagesInMB(5);
}

void MemoryReporting::Frame() {
    // The counter must exceed the field: with 60, the check runs on every 61st frame.
    if (++currentUpdatesCount <= checkMemoryUpdates) return;
    currentUpdatesCount = 0;
    Check(AllocatedRam(), ReservedRam());
}

void MemoryReporting::Check(float allocated, float reserved) {
    const MemoryData now{allocated, reserved, memoryNotifySensitivityMB};
    const auto step = static_cast<float>(memoryNotifySensitivityMB);
    const bool hasNewStep = now.AllocatedMemoryRounded() != last.AllocatedMemoryRounded() ||
                            now.ReservedMemoryRounded() != last.ReservedMemoryRounded();
    const bool hasMoved =
        std::abs(last.AllocatedMemory - allocated) >= step || std::abs(last.ReservedMemory - reserved) >= step;
    // With steps of 100 MB, going from 190 to 210 enters a new step but moves only 20, so nothing
    // is sent. A sensitivity of 0 makes the step counts 0 and thus silences the reports.
    if (!hasNewStep || !hasMoved) return;
    Log::i(Format("Memory updated: Allocated: {0} Reserved: {1}", allocated, reserved));
    // Changes only with a report, so slow growth adds up: after a report at 210, 260 is ignored
    // and 310 is reported.
    last = now;
    VekAnalytics::SetProperty(Constant::AnalyticsUserProperty::AllocatedMemory, Format("{0:F2} MB", allocated));
    VekAnalytics::SetProperty(Constant::AnalyticsUserProperty::ReservedMemory, Format("{0:F2} MB", reserved));
    if (std::max(allocated, reserved) > fullMemoryMB)
        VekAnalytics::SendMemoryWarning(now.AllocatedMemoryRounded(), now.ReservedMemoryRounded(), now.StepMB);
}

}
