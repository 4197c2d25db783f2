#pragma once

#include "client/events/GameEventController.h"
#include "client/player/UserDiscipline.h"
#include "client/seasons/LastFighterStatusUpdateDatePrefs.h"
#include "client/seasons/SeasonClock.h"
#include "client/seasons/TVTTournament.h"
#include "client/seasons/TeamVsTeamData.h"
#include "shared/tables/TeamVsTeamDivisionGSI.h"

#include <map>

namespace tolvex {

ENUMERATION(MissingTVTMatchupReason, std::int32_t, Unknown = 0, Disqualified = 1, Eliminated = 2,
            WaitingForTournament = 3, SeasonOver = 4);

// How a member is tied to the team season. Members can't leave while their fighter takes part. If they have the only
// fighter of a weight class, they get a warning before leaving, and so does anyone who removes them.
struct TeamSeasonTie {
    enum class Reason : std::uint8_t { None, OnlyRegisteredFighter, OnlyAcceptedFighter, Participates };
    Reason reason = Reason::None;
    std::uint8_t weightClass = 0;
};

// The team season for the player's team: the fighters its members offer, its own matches and those of others, and the
// rewards. The server decides everything; SeasonClock.h has the schedule. Each request calls back once: with null or
// false on failure, after the player has seen the error.
class TeamVsTeamController : public Trackable {
public:
    static TeamVsTeamController& Instance();
    TeamVsTeamController();

    // Loads everything that happened before this object received events, once both the season and the player's team are
    // known.
    void ForceRefreshCachedData();

    // The player's own team

    Event<> OnRosterStatusUpdated; // a fighter was added, was removed or has another status

    const TeamVsTeamData& UserTeamVsTeamData() const { return team; }
    void GetTeamVsTeamRoster(const Delegate<bool>& onComplete);
    // Members offer and withdraw their own fighters; officers do all else. A loading screen blocks input meanwhile.
    void ChangeTeamVsTeamFighterStatus(std::int64_t fighterID, TeamVsTeamFighterStatus status,
                                       const Delegate<bool>& onComplete);
    // Officers accept applicants while there is room, or remove them from the roster.
    static std::int32_t MaxSizeOfPassiveRosterPerWeightclass();
    void AddFighterToPassiveRoster(const TeamFighterPointer& fighter);
    void RemoveFighterFromPassiveRoster(const TeamFighterPointer& fighter);

    // The player has viewed this fighter of theirs.
    void MarkStatusSeen(std::int64_t fighterID);
    bool HaveUnSeenStatusUpdate(const TeamVsTeamFighterData& fighter) const;
    bool HaveAnyUnSeenStatusUpdate();
    // A match of the player's team is over, and the player hasn't viewed it yet.
    static bool HaveUnSeenMatchup();

    bool CheckIfMemberHasFighterParticipatingInTvT(std::int64_t memberID) const;
    TeamSeasonTie TieOf(std::int64_t memberID) const;
    // Until the line-ups lock, only the team's officers and the fighter's own manager may see an assigned fighter.
    bool HideFightersDataInTVT(const TVTFightInfo& fight, std::int64_t teamID, const TeamFighterPointer& fighter) const;

    // Matches

    Event<std::optional<std::int64_t>, std::optional<std::int64_t>> OnLastAndNextMatchupIDsRefreshed;
    std::optional<std::int64_t> LastMatchupID() const { return lastMatchupID; }
    std::optional<std::int64_t> NextMatchupID() const { return nextMatchupID; }
    void RefreshLastAndNextMatchupIDs();
    MissingTVTMatchupReason GetMissingNextMatchupReason(bool reachesTournament); // why there is no next match

    using Matchups = std::vector<MatchupPointer>;
    MatchupPointer GetMatchup(std::int64_t bracketID) const; // null if it was never received
    // Includes fighters and fights. Calls back at once if they are loaded, unless `forceRefresh` is set.
    void GetTeamVsTeamBracket(std::int64_t bracketID, const Delegate<const MatchupPointer&>& onComplete,
                              bool forceRefresh = false);
    void GetNextMatchup(const Delegate<const MatchupPointer&>& onLoaded); // null when there is none
    void GetLastMatchup(const Delegate<const MatchupPointer&>& onLoaded);
    DateTime WhenDoesGameplanLockForNextMatchup() const; // now, when there is no next match
    // The matches of the championship.
    void GetListOfTeamVsTeamMatchups(const Delegate<const Matchups*>& onComplete);
    std::shared_ptr<TVTTournament> CurrentTournament();
    // Call this after loading a fighter's complete data.
    void UpdateTvtFighterInfo(const FighterPointer& fighter);

    // Divisions and rewards

    static bool IsHighestDivision(std::int32_t divisionID);
    void GetTeamVsTeamDivisionStatus(std::int64_t teamID,
                                     const Delegate<const GetTeamVsTeamDivisionStatusResponse*>& onComplete);
    // All seasons of a team, the first one first, and its best season.
    void GetTeamVsTeamHistory(std::int64_t teamID, const Delegate<const GetTeamVsTeamHistoryResponse*>& onComplete);
    // The cards of another manager's fighter.
    void GetNotOwnedFighterDiscipline(std::vector<std::int64_t> disciplineIDs,
                                      const Delegate<const std::vector<DisciplinePointer>*>& onComplete);

    static bool IsEligibleForRewardsThisSeason(); // true for players who joined the team before the fights began
    bool HasRewardsToCome() const;                // the player can still earn some with the team's next fights
    // The first stage with a reward that the player can claim, and the reward. nullopt in a season without rewards.
    static std::optional<std::pair<std::int32_t, ItemIdCounts>> GetFirstAvailableStageReward();
    static void ClaimSeasonReward(std::int64_t instanceID, std::int32_t stage, const Delegate<bool>& onComplete);
    // The reward for reaching a division for the first time.
    static bool UserHasClaimedDivisionReachReward(std::int32_t divisionID);
    static bool AnyUnclaimedDivisionReachReward();
    void ClaimDivisionReachReward(std::int64_t seasonID, std::int32_t divisionID,
                                  const Delegate<const GameEventController::Claimed*>& onComplete);

    // How long the break between two fights shows the next fighters, and the last result.
    static float VersusScreenDuration();
    static float ResultScreenDuration();

private:
    struct Loading {
        std::vector<Delegate<const MatchupPointer&>> waiting;
        bool again = false; // repeat the request: the pending response may be outdated
    };

    void OnTVTRosterChanged(const TeamVsTeamRosterChangedDTO& told);
    void OnRosterFighterRemoved(std::int64_t fighterID);
    void RefreshBracket(std::int64_t bracketID);
    void HandleTeamChanged();
    void Forget();
    void HandleRoster(const GetTeamVsTeamRosterResponse& response);
    void StepBackFor(const TeamVsTeamFighterData& assigned);
    void RefreshMatchupOf(std::int64_t fighterID);
    void AskForBracket(std::int64_t bracketID);
    void AnswerBracket(std::int64_t bracketID, const MatchupPointer& matchup);
    MatchupPointer Keep(const TeamVsTeamBracketDTO& summary);

    bool isBehind = true; // events may have been missed
    TeamVsTeamData team;
    LastFighterStatusUpdateDatePrefs seenStatus;
    OrderedMap<std::int64_t, MatchupPointer> matchups;
    std::map<std::int64_t, Loading> loading;
    std::vector<Delegate<const Matchups*>> listWaiting;
    std::shared_ptr<TVTTournament> tournament;
    std::int64_t tournamentSeason = 0;
    std::optional<std::int64_t> lastMatchupID;
    std::optional<std::int64_t> nextMatchupID;
};

}
