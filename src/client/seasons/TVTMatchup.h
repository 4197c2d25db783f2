#pragma once

#include "client/player/TeamData.h"
#include "client/seasons/TVTFightInfo.h"

namespace tolvex {

ENUMERATION(TVTMatchupState, std::int32_t, ActiveRosterSelection = 0, FinalTweaks = 1, Countdown = 2, FightsActive = 3,
            Expired = 4);

// A match of the season: two teams, and a fight in each weight class. At first only the summary is known; the fighters
// and fights come with the response for this match.
class TVTMatchup : public Trackable {
public:
    static constexpr std::int32_t FinalBracketSeed = 63;

    explicit TVTMatchup(const TeamVsTeamBracketDTO& summary);

    Event<const TVTMatchup&> OnUpdatedMatchup; // the state has changed, or the server has sent new data
    Event<const TVTFightInfo&> OnAnyFightUpdated;

    void UpdateFromBracketDTO(const TeamVsTeamBracketDTO& summary);
    void UpdateFromBracketResponse(const GetTeamVsTeamBracketResponse& response);
    void UpdateTVTMatchupFighterInfo(const FighterPointer& fighter);

    std::int64_t ID() const { return id; }
    bool IsFullyLoaded() const { return isFullyLoaded; }
    const std::shared_ptr<TeamData>& RedTeamData() const { return red.team; } // null without a team
    const std::shared_ptr<TeamData>& BlueTeamData() const { return blue.team; }
    TeamFighters RedTeamPassiveRoster() const { return PassiveRoster(red); }
    TeamFighters BlueTeamPassiveRoster() const { return PassiveRoster(blue); }
    bool FighterIsInvolved(std::int64_t fighterID) const;

    DateTime BracketStartTime() const { return start; }
    std::optional<DateTime> BracketEndTime() const { return end; } // nullopt until the fights were computed
    std::int32_t BracketSeed() const { return seed; } // position in the championship; 0 in the qualification
    bool IsFinal() const { return seed == FinalBracketSeed; }
    bool IsWaitingForTeams() const { return isWaiting; }
    // There is no opposing team.
    bool IsAutomaticWin() const { return !isWaiting && !red.team != !blue.team; }

    TVTMatchupState GetCurrentState() const;
    DateTime GetNextStateChangeTime() const;
    DateTime WhenDoesActiveRosterLock() const;
    DateTime WhenDoesGameplanLock() const;
    bool StillAllowedToSetActiveRoster() const { return !ServerDateTime::TimeHasExpired(WhenDoesActiveRosterLock()); }
    bool StillAllowedToSetGameplan() const { return !ServerDateTime::TimeHasExpired(WhenDoesGameplanLock()); }

    // By weight class; empty for a match without an opponent.
    const std::vector<TVTFightPointer>& TVTFights() const { return fights; }
    TVTFightPointer GetTVTFight(std::uint8_t weightClass) const; // null when there is none
    TVTFightPointer GetNextTVTFight(std::uint8_t currentWeightClass) const;

    // The score of the fights that are over…
    int RedScore() const { return Score(true, std::nullopt); }
    int BlueScore() const { return Score(false, std::nullopt); }
    // …and the score at an earlier time, for players who watch a fight again.
    int RedScoreUnspoiled(DateTime pointInTime) const { return Score(true, pointInTime); }
    int BlueScoreUnspoiled(DateTime pointInTime) const { return Score(false, pointInTime); }

    // nullopt while there is no winner.
    std::optional<std::int64_t> WinnerTeamID() const;
    std::optional<bool> IsRedTeamWinner() const;
    std::shared_ptr<TeamData> WinnerTeam() const;

private:
    struct Side {
        std::shared_ptr<TeamData> team;
        TeamFighters roster;
    };

    static TeamFighters PassiveRoster(const Side& side);
    TeamFighterPointer GetActiveRosterFighter(const Side& side, std::uint8_t weightClass,
                                              std::optional<std::int64_t> fought) const;
    void TakeSummary(const TeamVsTeamBracketDTO& summary);
    void MakeFights(std::uint8_t excludedSlot);
    std::optional<DateTime> TurnAfter(const TVTFightInfo& fight) const;
    int Score(bool ofRed, std::optional<DateTime> before) const;
    void UpdateNextStateTimer();

    std::int64_t id;
    std::int32_t seed = 0;
    Side red;
    Side blue;
    std::vector<TVTFightPointer> fights;
    bool isFullyLoaded = false;
    bool isWaiting = false;
    DateTime start;
    std::optional<DateTime> end;
    std::optional<std::int64_t> winnerID;
    CountDownTimer nextStateTimer;
};

using MatchupPointer = std::shared_ptr<TVTMatchup>;

}
