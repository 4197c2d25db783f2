/*
 * Keeps one random id per unanswered action, under a lock: `Begin` gives equal requests the stored
 * id, and `End` forgets it.
 */
#include "client/link/LostActions.h"

#include "base/core/SecureRandom.h"

namespace tolvex {

LostActions::Attempt LostActions::Begin(std::string what) {
    const std::scoped_lock guard(lock);
    const auto [action, isNew] = ids.try_emplace(std::move(what));
    if (isNew) action->second = SecureRandom::Hex(16);
    return {.what = action->first, .id = action->second, .isRepeated = !isNew};
}

void LostActions::End(const Attempt& attempt) {
    const std::scoped_lock guard(lock);
    const auto action = ids.find(attempt.what);
    // A late response to an earlier attempt must not remove a newer id.
    if (action != ids.end() && action->second == attempt.id) ids.erase(action);
}

}
