#pragma once

#include "client/events/GameEventController.h"
#include "client/player/UserDiscipline.h"
#include "client/player/UserTeam.h"
#include "client/seasons/LastFighterStatusUpdateDatePrefs.h"
#include "client/seasons/SeasonClock.h"
#include "client/seasons/TVTTournament.h"
#include "client/seasons/TeamVsTeamData.h"
#include "shared/tables/TeamVsTeamDivisionGSI.h"

#include <map>

namespace tolvex {

ENUMERATION(MissingTVTMatchupReason, std::int32_t, Unknown = 0, Disqualified = 1, Eliminated = 2,
            WaitingForTournament = 3, SeasonOver = 4);

// The season of teams, as the player's team goes through it: whom its members offer, its matches and those of others, and what
// they bring. The server decides all of it; SeasonClock.h knows when.
//
// Whoever asks for something is called back once. Where it failed he gets null, or false, and the player has been told.
class TeamVsTeamController : public Trackable {
public:
    static TeamVsTeamController& Instance();
    TeamVsTeamController();

    // Asks for what happened before it could hear of it, once both the season and the player's team are known.
    void ForceRefreshCachedData();

    // The player's own team

    Event<> OnRosterStatusUpdated; // somebody has come, gone or has another status

    const TeamVsTeamData& UserTeamVsTeamData() const { return team; }
    void GetTeamVsTeamRoster(const Delegate<bool>& onComplete);
    // A member offers his fighter and takes him back; officers do all else. The player waits meanwhile.
    void ChangeTeamVsTeamFighterStatus(std::int64_t fighterID, TeamVsTeamFighterStatus status,
                                       const Delegate<bool>& onComplete);
    // Officers take whoever has applied, as long as there is room, or send him back.
    static std::int32_t MaxSizeOfPassiveRosterPerWeightclass();
    void AddFighterToPassiveRoster(const TeamFighterPointer& fighter, const Delegate<bool>& onComplete);
    void RemoveFighterFromPassiveRoster(const TeamFighterPointer& fighter, const Delegate<bool>& onComplete);

    // The player has looked at one of his fighters.
    void MarkStatusSeen(std::int64_t fighterID);
    bool HaveUnSeenStatusUpdate(const TeamVsTeamFighterData& fighter) const;
    bool HaveAnyUnSeenStatusUpdate();
    // A match of his team is over, and he has not looked at it since.
    static bool HaveUnSeenMatchup();

    bool CheckIfMemberHasFighterParticipatingInTvT(std::int64_t memberID) const;
    TeamSeasonTie TieOf(std::int64_t memberID) const;
    // Whom a team sends is a secret until the line-ups lock, but for its officers and for whoever's fighter it is.
    bool HideFightersDataInTVT(const TVTFightInfo& fight, std::int64_t teamID, const TeamFighterPointer& fighter) const;

    // Matches

    Event<std::optional<std::int64_t>, std::optional<std::int64_t>> OnLastAndNextMatchupIDsRefreshed;
    std::optional<std::int64_t> LastMatchupID() const { return lastMatchupID; }
    std::optional<std::int64_t> NextMatchupID() const { return nextMatchupID; }
    void RefreshLastAndNextMatchupIDs();
    MissingTVTMatchupReason GetMissingNextMatchupReason(); // why there is no next one

    using Matchups = std::vector<MatchupPointer>;
    MatchupPointer GetMatchup(std::int64_t bracketID) const; // null for one that was not heard of
    // With fighters and fights. What is known already comes at once, unless it is to be asked for again.
    void GetTeamVsTeamBracket(std::int64_t bracketID, const Delegate<const MatchupPointer&>& onComplete,
                              bool forceRefresh = false);
    void GetNextMatchup(const Delegate<const MatchupPointer&>& onLoaded); // null when there is none
    void GetLastMatchup(const Delegate<const MatchupPointer&>& onLoaded);
    DateTime WhenDoesGameplanLockForNextMatchup() const; // now, when there is none
    // Those of the championship.
    void GetListOfTeamVsTeamMatchups(const Delegate<const Matchups*>& onComplete);
    std::shared_ptr<TVTTournament> CurrentTournament();
    // Somebody has loaded all of this fighter.
    void UpdateTvtFighterInfo(const FighterPointer& fighter);

    // Divisions and rewards

    static bool IsHighestDivision(std::int32_t divisionID);
    void GetTeamVsTeamDivisionStatus(std::int64_t teamID,
                                     const Delegate<const GetTeamVsTeamDivisionStatusResponse*>& onComplete);
    // The seasons that a team has played, the first one first, and its best.
    void GetTeamVsTeamHistory(std::int64_t teamID, const Delegate<const GetTeamVsTeamHistoryResponse*>& onComplete);
    // The cards of a fighter whom somebody else has.
    void GetNotOwnedFighterDiscipline(std::vector<std::int64_t> disciplineIDs,
                                      const Delegate<const std::vector<DisciplinePointer>*>& onComplete);

    static bool IsEligibleForRewardsThisSeason(); // whoever came to the team before the fights
    // The first stage with a reward that waits for the player, and what it is. Nothing in a season without rewards.
    static std::optional<std::pair<std::int32_t, ItemIdCounts>> GetFirstAvailableStageReward();
    static void ClaimSeasonReward(std::int64_t instanceID, std::int32_t stage, const Delegate<bool>& onComplete);
    // What the first visit to a division brings.
    static bool UserHasClaimedDivisionReachReward(std::int32_t divisionID);
    static bool AnyUnclaimedDivisionReachReward();
    void ClaimDivisionReachReward(std::int64_t seasonID, std::int32_t divisionID,
                                  const Delegate<const GameEventController::Claimed*>& onComplete);

    // How long the pause between two fights shows who comes, and how the last one went.
    static float VersusScreenDuration();
    static float ResultScreenDuration();

private:
    struct Loading {
        std::vector<Delegate<const MatchupPointer&>> waiting;
        bool again = false; // what is on its way may be old already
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
    void HandleList(const RecordList<TeamVsTeamBracketDTO>& brackets);
    MatchupPointer Keep(const TeamVsTeamBracketDTO& summary);

    bool isBehind = true; // something may have happened that it did not hear of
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
