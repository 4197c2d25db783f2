#pragma once

#include "base/core/DateTime.h"
#include "base/core/Delegate.h"

#include <cstdint>
#include <span>
#include <string>

namespace tolvex::NTPClient {

// How many seconds the device's clock is behind a time server. One of the two is called, on the main thread, after two
// seconds at the latest once the name is resolved.
void GetCurrentOffset(const std::string& host, Delegate<float> onSuccess, Delegate<> onFail, std::uint16_t port = 123);

// The time that a server's answer tells. Throws when it is none, or when the server says that it does not know the time.
DateTime ReadTime(std::span<const std::uint8_t> answer);

}
