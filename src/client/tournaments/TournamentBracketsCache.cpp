/*
 * Keeps a tournament's brackets by id and answers questions about them. The list queries build on
 * each other: all brackets sorted by stage, then those of the user, then the last of these. Their
 * lists are made anew on each call, so adding a bracket needs no further upkeep.
 */
#include "client/tournaments/TournamentBracketsCache.h"

#include "base/core/ServerDateTime.h"
#include "client/tournaments/TournamentRecords.h"

#include <algorithm>

namespace tolvex {

void TournamentBracketsCache::AddElement(BracketPointer bracket) {
    // The id is read before the move empties the pointer. A bracket with a known id replaces the
    // earlier one.
    const std::int64_t id = bracket->BracketId;
    bracketsCache[id] = std::move(bracket);
}

BracketPointer TournamentBracketsCache::GetBracket(std::int64_t bracketId) const {
    const BracketPointer* found = bracketsCache.Find(bracketId);
    return found ? *found : nullptr;
}

BracketPointer TournamentBracketsCache::GetBracketBySeed(std::int64_t seed) const {
    for (const auto& [id, bracket] : bracketsCache)
        if (bracket->Seed == seed) return bracket;
    return nullptr;
}

std::vector<BracketPointer> TournamentBracketsCache::AllBrackets() const {
    std::vector<BracketPointer> brackets;
    for (const auto& [id, bracket] : bracketsCache)
        brackets.push_back(bracket);
    std::ranges::stable_sort(brackets, {}, [](const BracketPointer& bracket) { return bracket->TournamentStage; });
    return brackets;
}

std::vector<BracketPointer> TournamentBracketsCache::UserBrackets() const {
    auto brackets = AllBrackets();
    std::erase_if(brackets,
                  [](const BracketPointer& bracket) { return !TournamentBracketDTOExt::IsUserInvolved(*bracket); });
    return brackets;
}

BracketPointer TournamentBracketsCache::HighestUserBracket() const {
    const auto brackets = UserBrackets();
    return brackets.empty() ? nullptr : brackets.back();
}

BracketPointer TournamentBracketsCache::ReplayUserBracket() const {
    const auto brackets = UserBrackets();
    // While the latest fight is undecided, the one before it may have a winner. With user brackets
    // in stages 1, 2 and 3, only 3 and then 2 are tried.
    for (std::size_t fromLast = 1; fromLast <= std::min<std::size_t>(brackets.size(), 2); ++fromLast)
        if (const auto& bracket = brackets[brackets.size() - fromLast]; bracket->WinnerFighterId) return bracket;
    return nullptr;
}

BracketPointer TournamentBracketsCache::LiveUserBracket() const {
    const BracketPointer last = HighestUserBracket();
    // The start time has passed and no finish time is set.
    const bool isLive =
        last && last->NextRound && !last->Finished && ServerDateTime::TimeHasExpired(ServerDateTime(*last->NextRound));
    return isLive ? last : nullptr;
}

}
