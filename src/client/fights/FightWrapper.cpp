/*
 * Bundles the two fighters, the fight record, the stakes and the arena, whether the fight comes
 * from a server response, the history or the campaign. Each of these paths ends in the first
 * constructor, which drops trophy changes for a replay and swaps in the fighters as recorded.
 * Colours are found by comparing fighter IDs with the record, so `IsLeftRed` and `GetWinnerID`
 * need `FightData` to be set.
 */
#include "client/fights/FightWrapper.h"

#include "client/fighters/FighterHooks.h"
#include "client/gym/Gym.h"
#include "client/player/GameLookups.h"
#include "shared/messages/Items.h"

#include <algorithm>

namespace tolvex {

namespace {

std::int32_t ArenaOf(FightCategory category) {
    return static_cast<std::int32_t>(Util::GetArenaBasedOnMode(category));
}

}

FightWrapper::FightWrapper(FighterPointer left, FighterPointer right, Record<FightDTO> fight,
                           tolvex::FightCategory category, double leftTrophyChange, double rightTrophyChange,
                           ItemIdCounts reward, bool isReplay, std::int32_t arenaID)
    : LeftFighter(std::move(left)),
      RightFighter(std::move(right)),
      FightData(std::move(fight)),
      FightCategory(category),
      LeftFighterTrophyChange(isReplay ? 0 : leftTrophyChange),
      RightFighterTrophyChange(isReplay ? 0 : rightTrophyChange),
      Reward(std::move(reward)),
      IsReplay(isReplay),
      ArenaID(arenaID) {
    if (!IsReplay || !FightData || !FightData->RedFighter || !FightData->BlueFighter) return;
    // Replays show the fighters as they were then.
    const bool leftIsRed = IsLeftRed();
    // `IsLeftRed` reads `LeftFighter`, so the colour must be settled before this assignment
    // replaces it.
    LeftFighter = std::make_shared<FighterInfo>(leftIsRed ? FightData->RedFighter : FightData->BlueFighter);
    RightFighter = std::make_shared<FighterInfo>(leftIsRed ? FightData->BlueFighter : FightData->RedFighter);
}

FightWrapper::FightWrapper(FighterPointer left, FighterPointer right, const FightResponse& response,
                           tolvex::FightCategory category, bool isReplay)
    : FightWrapper(std::move(left), std::move(right), response.Fight, category, response.RankDifference,
                   response.OpponentRankDifference, CountableItemDTO::ToItemIdCountArray(response.CountableItems),
                   isReplay, ArenaOf(category)) {
    // With +12 for red and -9 for blue, a blue left fighter starts with +12 and has -9 after the
    // swap. The check reads the record, so `response.Fight` must be set.
    if (!IsLeftRed()) std::swap(LeftFighterTrophyChange, RightFighterTrophyChange); // the server sends red first
}

// The null record makes the first constructor keep the given fighters, even for a replay.
FightWrapper::FightWrapper(FighterPointer left, FighterPointer right, const FightHistoryDTO& history,
                           tolvex::FightCategory category, bool isReplay)
    : FightWrapper(std::move(left), std::move(right), nullptr, category, history.RedRankDifference,
                   history.BlueRankDifference, {}, isReplay, ArenaOf(category)) {}

FightWrapper FightWrapper::OfCampaign(FighterPointer left, FighterPointer right, Record<FightDTO> fight,
                                      std::int32_t arenaID, ItemIdCounts reward) {
    return {
        std::move(left), std::move(right), std::move(fight), tolvex::FightCategory::Campaign, 0, 0, std::move(reward),
        false,           arenaID};
}

bool FightWrapper::ShouldCloseScreensWhenEnteringFight() const {
    using enum tolvex::FightCategory;
    // These kinds of fight keep the earlier screens open. Another kind, such as
    // QuickFightFriendly, closes them unless it is a replay.
    constexpr std::array returning{QuickFightRanked, Campaign,   FightClub, OfficialTournament,
                                   TeamChallenge,    TeamVsTeam, Gladiator, PrivateTournament};
    return !IsReplay && !std::ranges::count(returning, FightCategory);
}

// Looks fighters up by ID, so the objects rebuilt for a replay still match. The left one is
// returned if both are owned, and null without a gym.
FighterPointer FightWrapper::GetAnyOwnedFighter() const {
    const Gym* const gym = Gym::Current();
    for (const FighterPointer& fighter : {LeftFighter, RightFighter})
        if (gym && fighter && gym->GetFighter(fighter->ID())) return fighter;
    return nullptr;
}

FighterPointer FightWrapper::GetSupportedFighter() const {
    // Gladiators are recognised by their own check instead of by membership in the gym.
    if (FightCategory != tolvex::FightCategory::Gladiator) return GetAnyOwnedFighter();
    for (const FighterPointer& fighter : {LeftFighter, RightFighter})
        if (fighter && IsGladiatorFighter(fighter->ID())) return fighter;
    return nullptr;
}

std::optional<std::int64_t> FightWrapper::GetWinnerID() const {
    if (FightData->FightResult == FightResult::Tie) return std::nullopt;
    // If blue wins and the left fighter is blue, both sides of the comparison below are false, so
    // they match and the left ID is returned.
    const bool redWins = FightData->FightResult == FightResult::RedWinner;
    return (redWins == IsLeftRed() ? LeftFighter : RightFighter)->ID();
}

}
