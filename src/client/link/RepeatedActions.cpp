#include "client/link/RepeatedActions.h"

#include "base/core/SecureRandom.h"
#include "shared/protocol/Repeatable.h"

#include <algorithm>

namespace tolvex {

bool RepeatedActions::Include(ExtendedOperationCode operation) {
    return !IsRepeatable(operation);
}

std::shared_ptr<const RepeatedActions::Action> RepeatedActions::Begin(std::string what,
                                                                      std::set<std::int64_t> subjects) {
    constexpr std::chrono::minutes repeatedWithin{5}; // later, the player means another action
    const auto now = std::chrono::steady_clock::now();
    const std::scoped_lock guard(lock);
    std::erase_if(lost, [&](const auto& one) { return now - one.second.when > repeatedWithin; });
    const auto found = lost.find(what);
    const std::string id = found == lost.end() ? SecureRandom::Hex(16) : found->second.id;
    return std::make_shared<Action>(Action{std::move(what), std::move(subjects), id});
}

void RepeatedActions::End(const Action& action, bool isAnswered) {
    const std::scoped_lock guard(lock);
    if (!isAnswered)
        lost[action.what] = {action.id, action.subjects, std::chrono::steady_clock::now()};
    else if (lost.erase(action.what) == 0)
        std::erase_if(lost, [&](const auto& one) { // the old responses may no longer fit
            return std::ranges::any_of(one.second.subjects,
                                       [&](std::int64_t subject) { return action.subjects.contains(subject); });
        });
}

}
