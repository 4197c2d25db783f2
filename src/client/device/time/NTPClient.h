#pragma once

#include "base/core/DateTime.h"
#include "base/core/Delegate.h"

#include <cstdint>
#include <span>
#include <string>

namespace tolvex::NTPClient {

// How many seconds the device's clock is behind a time server. Calls one of the two on the main thread, at most two
// seconds after the name was resolved.
void GetCurrentOffset(const std::string& host, Delegate<float> onSuccess, Delegate<> onFail, std::uint16_t port = 123);

// The time in a server's response. Throws when the response is invalid, or when the server doesn't know the time.
DateTime ReadTime(std::span<const std::uint8_t> answer);

}
