/*
 * Names the running task and, once seeded, gives it its own random sequence.
 */
#include "server/foundation/CurrentTask.h"

#include "server/foundation/DiceOf.h"

#include <functional>

namespace tolvex::server {

void CurrentTask::Begin(std::string task, std::int64_t subject) {
    name = std::move(task);
    if (!seed) return;
    // Saves how far the previous task got, so that its next run continues there.
    if (sequence) *sequence = CustomRandom::Random();
    const auto kind = static_cast<std::int64_t>(std::hash<std::string>()(name));
    sequence = &sequences.try_emplace({name, subject}, DiceOf({*seed, kind, subject})).first->second;
    CustomRandom::Random() = *sequence;
}

}
