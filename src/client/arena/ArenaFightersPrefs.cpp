/*
 * Remembers for each fighter what the player has already seen in the arena, so that red dots,
 * animations and popups can react to what is new. The records are loaded once in the constructor,
 * read through Of, altered through Change and written back together by Save. A method that alters
 * a record must call Save itself. Seasons are told apart by their end date, taken from the current
 * user data.
 */
#include "client/arena/ArenaFightersPrefs.h"

#include "base/core/Process.h"
#include "client/arena/ArenaSeasonGroup.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/gym/Gym.h"
#include "client/player/UserController.h"
#include "client/player/UserData.h"
#include "client/screens/NotificationManager.h"
#include "shared/data/Storage.h"
#include "shared/tables/LeagueDivisionsGSI.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(ArenaFighterPlayerPrefsData) {
    FIELDS(LastSeenFighterDivisionID, EndDateForLastSeenSeason, LastTimeGamePlanLockedInDate,
           LastSeenFighterDivisionIDForDivisionUpPopup, LastSeenFighterRankForLobbyAnimation,
           EndDateForCurrentSeasonForLobbyAnimation, LastSeenFighterScoreForLobbyAnimation);
}
DESCRIBE(ArenaFightersSeen) {
    FIELDS(fighterLastArenaFighterData);
}

namespace {

constexpr const char* key = "ArenaFightersData";

// Without a gym, or with an ID that the gym doesn't know, the answer is no.
bool IsArenaFighter(std::int64_t id) {
    const Gym* const gym = Gym::Current();
    const FighterPointer fighter = gym ? gym->GetFighter(id) : nullptr;
    return fighter && Gym::IsArenaFighter(*fighter);
}

DateTime SeasonEnd() {
    return UserController::CurrentUserData().ArenaSeasonEndDate();
}

}

ArenaFightersPrefs& ArenaFightersPrefs::Instance() {
    return Session::Get<ArenaFightersPrefs>();
}

ArenaFightersPrefs::ArenaFightersPrefs() : stored(UserPlayerPrefs::GetObject<ArenaFightersSeen>(key)) {}

// An unknown fighter gets a shared empty record, and none is added to the stored ones. That
// matters to MarkSeasonInLobbyAsSeen, which asks whether a record exists.
const ArenaFighterPlayerPrefsData& ArenaFightersPrefs::Of(std::int64_t fighterID) const {
    static const ArenaFighterPlayerPrefsData none;
    const auto* const seen = stored.fighterLastArenaFighterData.Find(fighterID);
    return seen ? *seen : none;
}

ArenaFighterPlayerPrefsData& ArenaFightersPrefs::Change(std::int64_t fighterID) {
    return stored.fighterLastArenaFighterData[fighterID];
}

void ArenaFightersPrefs::Save() const {
    UserPlayerPrefs::SetObject(key, stored);
}

bool ArenaFightersPrefs::HasLastTimeUnSeenRedDotForSetGamePlanForFighter(std::int64_t fighterID,
                                                                         std::optional<DateTime> nextFight) const {
    const auto seen = Of(fighterID).LastTimeGamePlanLockedInDate;
    // The dot appears if it was never marked as seen, or if the next fight is later than the one
    // it was marked for. Without a next fight, only the first reason counts.
    return IsArenaFighter(fighterID) && (!seen || (nextFight && *nextFight > *seen));
}

bool ArenaFightersPrefs::HaveAnyLastTimeUnseenRedDotForSetGamePlan(std::optional<DateTime> nextFight) const {
    const Gym* const gym = Gym::Current();
    return gym && std::ranges::any_of(gym->GetArenaFighters(), [&](const FighterPointer& fighter) {
               return HasLastTimeUnSeenRedDotForSetGamePlanForFighter(fighter->ID(), nextFight);
           });
}

void ArenaFightersPrefs::MarkTheLastSetGameplanForFighterRedDotAsSeen(std::int64_t fighterID,
                                                                      std::optional<DateTime> nextFight) {
    // Stores the date of the fight, not the time of looking, so the dot returns once a later fight
    // is next.
    Change(fighterID).LastTimeGamePlanLockedInDate = nextFight;
    Save();
    // Comes after the change, so that the refresh can work with the new date.
    NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::ArenaNextFightStart);
}

std::optional<std::int32_t> ArenaFightersPrefs::GetLastSeenFighterDivisionID(std::int64_t fighterID) const {
    return Of(fighterID).LastSeenFighterDivisionID;
}

bool ArenaFightersPrefs::HasNotSeenRosterDivisionAnimation(std::int64_t fighterID, std::int32_t currentDivision) const {
    const ArenaFighterPlayerPrefsData& seen = Of(fighterID);
    // Nothing to show for a fighter without a remembered division, or if the season is still the
    // one last seen.
    if (!seen.LastSeenFighterDivisionID || seen.EndDateForLastSeenSeason == SeasonEnd()) return false;
    // In a new season, only staying in the highest division shows nothing. If that were 5, then 5
    // to 5 gives false, while 4 to 4 and 5 to 4 give true.
    return currentDivision != *seen.LastSeenFighterDivisionID ||
           currentDivision != Storage::GetGrid<LeagueDivisionsGSI>()->Highest();
}

void ArenaFightersPrefs::MarkRosterLastSeenDivisionAsSeen(std::int64_t fighterID, std::int32_t currentDivision) {
    ArenaFighterPlayerPrefsData& seen = Change(fighterID);
    // Saves a write when both values are already stored.
    if (seen.LastSeenFighterDivisionID == currentDivision && seen.EndDateForLastSeenSeason == SeasonEnd()) return;
    seen.LastSeenFighterDivisionID = currentDivision;
    seen.EndDateForLastSeenSeason = SeasonEnd();
    Save();
}

bool ArenaFightersPrefs::HasNotSeenDivisionUpPopup(std::int64_t fighterID, std::int32_t currentDivision,
                                                   bool setCurrentDivision) {
    // A copy, so the marking in the next line doesn't affect the result. The first call thus
    // answers no and, if asked to, stores the division that later calls are compared with.
    const auto seen = Of(fighterID).LastSeenFighterDivisionIDForDivisionUpPopup;
    if (!seen && setCurrentDivision) MarkDivisionUpPopupHasSeen(fighterID, currentDivision);
    return seen && *seen != currentDivision;
}

void ArenaFightersPrefs::MarkDivisionUpPopupHasSeen(std::int64_t fighterID, std::int32_t currentDivision) {
    Change(fighterID).LastSeenFighterDivisionIDForDivisionUpPopup = currentDivision;
    Save();
}

// Answers and marks in one call, so asking again in the same season gives false.
bool ArenaFightersPrefs::MarkSeasonInLobbyAsSeen(std::int64_t fighterID) {
    // Must be read before Change, which would add a record and make every fighter look known.
    const bool isKnown = stored.fighterLastArenaFighterData.Contains(fighterID);
    const auto seen = Of(fighterID).EndDateForCurrentSeasonForLobbyAnimation;
    // A fighter without a record counts as unseen. One with a record but no date here does not:
    // its date is just stored, and it counts from the next season on.
    const bool isUnseen = !isKnown || (seen && SeasonEnd() > *seen);
    Change(fighterID).EndDateForCurrentSeasonForLobbyAnimation = SeasonEnd();
    Save();
    return isUnseen;
}

// Returns the ranking as the player last saw it and stores the current one for the next call. With
// 12 stored and 8 current, it returns 12 and stores 8, so the next call returns 8.
ArenaRankingData ArenaFightersPrefs::CreateCopyOfRankingDataWithLastSeenValues(std::int64_t fighterID,
                                                                               const ArenaRankingData& current) {
    ArenaFighterPlayerPrefsData& seen = Change(fighterID);
    ArenaRankingData before = current;
    // The first time, the current values are used, so there is no difference to show.
    before.FighterRank = seen.LastSeenFighterRankForLobbyAnimation.value_or(current.FighterRank);
    before.FighterScore = seen.LastSeenFighterScoreForLobbyAnimation.value_or(current.FighterScore);
    // The copied zone belongs to the current rank, so it is worked out again for the old one.
    before.RankingZone = ArenaSeasonGroup::GetArenaRankingZone(before.FighterRank);
    // The old values must have been read by now, because they are overwritten here.
    seen.LastSeenFighterRankForLobbyAnimation = current.FighterRank;
    seen.LastSeenFighterScoreForLobbyAnimation = current.FighterScore;
    Save();
    return before;
}

}
