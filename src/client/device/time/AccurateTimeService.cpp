/*
 * Estimates how far the device's clock is off and adds that to the device's time. Initialise asks
 * each configured NTP host: a success goes to AddClockOffset, a failure to RunHTTPServerSync,
 * which gets further offsets from the Date headers of web pages. Both sources fill one sorted
 * list, whose median is the current estimate.
 */
#include "client/device/time/AccurateTimeService.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "client/device/time/NTPClient.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/link/VekServerSetupFactory.h"

#include <algorithm>
#include <ctime>

namespace tolvex {

OFFER_SERVICE(IAccurateTimeService, AccurateTimeService);

namespace {

// "Tue, 15 Nov 1994 08:12:31 GMT"
std::optional<DateTime> ReadHttpDate(const std::string& text) {
    std::tm parts{};
    const char* const end = strptime(text.c_str(), "%a, %d %b %Y %H:%M:%S GMT", &parts);
    if (!end) return std::nullopt;
    // timegm reads the fields as UTC; mktime would apply the device's time zone.
    return DateTime::FromUnixSeconds(timegm(&parts));
}

}

void AccurateTimeService::Initialise() {
    for (const std::string& host : DeploymentSettings::Current().timeServers)
        NTPClient::GetCurrentOffset(host, {this, &AccurateTimeService::AddClockOffset},
                                    {this, &AccurateTimeService::RunHTTPServerSync});
}

// The median of all measurements, so that one wrong server has no effect.
float AccurateTimeService::clockOffsetSeconds() const {
    const std::size_t count = clockOffsets.size();
    // With 3 offsets both indexes are 1, the middle one; with 4 they are 1 and 2, and the mean of
    // the two is taken.
    return count == 0 ? 0 : (clockOffsets[(count - 1) / 2] + clockOffsets[count / 2]) / 2;
}

DateTime AccurateTimeService::utcTime() const {
    return DateTime::UtcNow() + TimeSpan::FromSeconds(clockOffsetSeconds());
}

void AccurateTimeService::AddClockOffset(float offset) {
    // Inserting at the sorted position keeps the list ascending, which the median relies on.
    clockOffsets.insert(std::ranges::upper_bound(clockOffsets, offset), offset);
    Log::i(Format("New clock offset: {0:n2}", clockOffsetSeconds()), LogGroup::Time);
}

void AccurateTimeService::RunHTTPServerSync() {
    // Each failing host calls this, but the pages are requested only the first time.
    if (std::exchange(ranHTTPServerSync, true)) return;
    for (const std::string& page : DeploymentSettings::Current().timePages)
        Service::Get<IHttpService>().Get({.url = page,
                                          .onSuccess = {this, &AccurateTimeService::HandlePage},
                                          .priority = static_cast<int>(RequestPriority::High),
                                          .timeout = 4});
}

void AccurateTimeService::HandlePage(const HttpSuccessfulResponse& response) {
    const auto header = response.headers.find("Date");
    const auto date = header == response.headers.end() ? std::nullopt : ReadHttpDate(header->second);
    // Positive when the device is behind: a header of 08:12:31 at a device time of 08:12:21 gives
    // 10.
    if (date) AddClockOffset(static_cast<float>((*date - DateTime::UtcNow()).TotalSeconds()));
}

}
