#include "client/link/LostActions.h"

#include "base/core/DeviceClock.h"
#include "base/core/SecureRandom.h"

namespace tolvex {

LostActions::Attempt LostActions::Begin(std::string what) {
    constexpr double soon = 60; // in seconds
    const std::scoped_lock guard(lock);
    const auto lost = actions.find(what);
    if (lost == actions.end()) return {.what = std::move(what), .id = SecureRandom::Hex(16)};
    const auto& [id, at] = lost->second;
    return {.what = std::move(what),
            .id = id,
            .isRepeated = true,
            .isLate = (DeviceClock::Uptime() - at).TotalSeconds() > soon};
}

void LostActions::End(const Attempt& attempt, bool isAnswered) {
    const std::scoped_lock guard(lock);
    if (isAnswered)
        actions.erase(attempt.what);
    else
        actions[attempt.what] = {attempt.id, DeviceClock::Uptime()};
}

}
