/*
 * Counts tries by name in one shared table and works out when each name may try again. `Take`
 * checks all names before it counts any, so a refused call raises no count.
 */
#include "server/foundation/Tries.h"

#include "base/core/Process.h"
#include "base/core/Seconds.h"
#include "server/foundation/Operations.h"

#include <algorithm>
#include <unordered_map>

namespace tolvex::server {

namespace {

constexpr std::int32_t FirstWait = 30; // in seconds
constexpr std::int32_t LongestWait = hour;
constexpr std::int32_t Memory = day;
constexpr std::size_t MostKnown = 100'000;

struct Guesser {
    int tries = 0;
    std::int32_t last = 0;

    // With 5 free tries, the wait is 30 seconds after the fifth, 60 after the sixth, and an hour
    // from the twelfth on. Limiting the shift to 10 prevents an overflow.
    std::int32_t Next(int freeTries) const {
        if (tries < freeTries) return last;
        return last + std::min(FirstWait << std::min(tries - freeTries, 10), LongestWait);
    }
};

struct Guessers {
    std::unordered_map<std::string, Guesser> all;
};

}

void Tries::Take(std::initializer_list<std::string> who, std::int32_t now, int freeTries) {
    auto& all = Process::Get<Guessers>().all;
    // If the table is still full after this, new names are refused, while known ones continue.
    if (all.size() >= MostKnown) std::erase_if(all, [now](const auto& one) { return one.second.last + Memory <= now; });
    for (const std::string& one : who) {
        const auto known = all.find(one);
        const bool mustWait = known == all.end() ? all.size() >= MostKnown : now < known->second.Next(freeTries);
        if (mustWait) throw Refusal(CustomErrorCode::TooManyTries);
    }
    for (const std::string& one : who) {
        Guesser& guesser = all[one];
        if (guesser.last + Memory <= now) guesser.tries = 0;
        ++guesser.tries;
        guesser.last = now;
    }
}

void Tries::Forget(std::initializer_list<std::string> who) {
    for (const std::string& one : who)
        Process::Get<Guessers>().all.erase(one);
}

}
