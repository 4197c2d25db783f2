#include "client/link/LostActions.h"

#include "base/core/SecureRandom.h"

namespace tolvex {

LostActions::Attempt LostActions::Begin(std::string what) {
    const std::scoped_lock guard(lock);
    const auto lost = ids.find(what);
    if (lost == ids.end()) return {.what = std::move(what), .id = SecureRandom::Hex(16)};
    return {.what = std::move(what), .id = lost->second, .isRepeated = true};
}

void LostActions::End(const Attempt& attempt, bool isAnswered) {
    const std::scoped_lock guard(lock);
    if (isAnswered)
        ids.erase(attempt.what);
    else
        ids[attempt.what] = attempt.id;
}

}
