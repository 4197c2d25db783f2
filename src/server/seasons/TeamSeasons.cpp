// Requests about the team-versus-team season.
#include "server/events/EventScores.h"
#include "server/fights/FightRecords.h"
#include "server/foundation/Adds.h"
#include "server/foundation/Operations.h"
#include "server/player/Teams.h"
#include "server/seasons/Matchups.h"
#include "server/seasons/Rosters.h"
#include "server/seasons/SeasonClock.h"
#include "server/seasons/SeasonPast.h"
#include "server/seasons/Standings.h"
#include "server/social/Membership.h"
#include "server/tables/Manager.h"
#include "shared/data/Storage.h"
#include "shared/messages/FighterRecords.h"
#include "shared/messages/Highscores.h"
#include "shared/messages/Operations.h"
#include "shared/messages/RedDots.h"
#include "shared/messages/TeamVsTeam.h"
#include "shared/tables/WeightClassGSI.h"

#include <algorithm>

namespace tolvex::server {

namespace {

void ChangeStatus(Player& player, const ChangeTeamVsTeamFighterStatusRequest& request,
                  ChangeTeamVsTeamFighterStatusResponse&) {
    // The newest season may already be over. This only refuses when there has been none; whether
    // the change is still allowed at this time is left to Rosters::Decide, which gets the clock.
    const EventInstance* season = Standings::NewestSeason(player.Tx);
    if (!season) throw Refusal(CustomErrorCode::ChangeTeamVsTeamFighterStatusFailed);
    Rosters::Decide(player, SeasonClock(*season), request.FighterId, request.Status);
}

void GetRoster(Player& player, const GetTeamVsTeamRosterRequest&, GetTeamVsTeamRosterResponse& response) {
    // Creates the list first, so that a team without fighters gets an empty list instead of a
    // missing one. Rows that Rosters::Show returns nothing for are left out.
    response.Fighters.Emplace();
    for (const SeasonFighter* row : Rosters::Of(player.Tx, player.Profile().TeamId))
        if (auto shown = Rosters::Show(player.Tx, *row)) response.Fighters.push_back(std::move(shown));
}

void GetCurrent(Player& player, const GetCurrentTeamVsTeamBracketsRequest&,
                GetCurrentTeamVsTeamBracketsResponse& response) {
    const EventInstance* season = Standings::NewestSeason(player.Tx);
    const std::int64_t team = player.Profile().TeamId;
    // Both ids stay unset without a season or a team. Otherwise each is set on its own, so a team
    // can have a previous matchup without a next one, or the reverse.
    if (!season || team == 0) return;
    if (const TeamMatchup* last = Matchups::LastOf(player.Tx, season->Id, team)) response.PreviousBracket = last->Id;
    if (const TeamMatchup* next = Matchups::NextOf(player.Tx, season->Id, team)) response.NextBracket = next->Id;
}

// Without a stage, returns the championship: the client places the matchups by their seeds.
void GetList(Player& player, const GetTeamVsTeamBracketsRequest& request, GetTeamVsTeamBracketsResponse& response) {
    response.Brackets.Emplace();
    Transaction& tx = player.Tx;
    // Stage 0 stands for no stage. Seeds rise from the first round to the final, so ordering by
    // them returns the championship round by round; matchups with seed 0 aren't part of it.
    const auto matchups =
        request.Stage == 0
            ? tx.ReadAll<TeamMatchup>("WHERE InstanceId = ? AND Seed <> 0 ORDER BY Seed, Id", request.InstanceId)
            : tx.ReadAll<TeamMatchup>("WHERE InstanceId = ? AND Stage = ? ORDER BY Seed, Id", request.InstanceId,
                                      request.Stage);
    for (const TeamMatchup* matchup : matchups)
        response.Brackets.push_back(Matchups::Show(tx, *matchup));
}

// Until the lineups are revealed, other teams can't see which fighters are chosen.
void ShowRoster(Transaction& tx, const TeamMatchup& matchup, std::int64_t team, bool isHidden,
                RecordList<TeamVsTeamFighterDTO>& fighters) {
    using enum TeamVsTeamFighterStatus;
    fighters.Emplace();
    // The side may have no team yet, or no opponent as in a first round that isn't full. The list
    // is then present but empty.
    if (team == 0 || matchup.State == MatchupState::Waiting) return;
    const bool isRed = team == matchup.RedId;
    // From Closed on, the fights themselves hold the lineup. Reading it from there instead of from
    // the roster keeps later roster changes out of this matchup.
    if (matchup.State >= MatchupState::Closed) {
        for (const MatchupFight& fight : matchup.Fights)
            if (const Fighter* fighter = tx.Read<Fighter>(isRed ? fight.RedId : fight.BlueId)) {
                // The status is passed in because everyone listed in a fight was chosen, whatever
                // the roster row says now. A side without a fighter finds none and is skipped.
                auto shown = Rosters::Show(tx, *fighter, Assigned);
                shown->Slot = fight.WeightClass;
                // The health from before the fight, even when the fight is over; the health
                // afterwards is only in the list of fights.
                shown->Hp = isRed ? fight.RedBefore : fight.BlueBefore;
                fighters.push_back(std::move(shown));
            }
        return;
    }
    for (const SeasonFighter* row : Rosters::Of(tx, team)) {
        // Before the lineup is closed, fighters with any other status aren't candidates for this
        // matchup and stay out of the list, for their own team too.
        if (row->Status != Accepted && row->Status != Assigned) continue;
        auto shown = Rosters::Show(tx, *row);
        if (!shown) continue;
        // The health that the fighter will have when the matchup begins, so the player can plan
        // with it.
        shown->Hp = Matchups::HealthAtStart(tx, matchup, *row);
        // A chosen fighter is shown like one that is merely accepted. The time of the last update
        // is cleared as well, since a recent one would hint at who was just chosen. ShowChoices
        // later searches these same lists for Assigned, so the hidden side doesn't show up there
        // either.
        if (isHidden) {
            shown->Status = Accepted;
            shown->LastSignificantUpdate = 0;
        }
        fighters.push_back(std::move(shown));
    }
}

void ShowFights(Transaction& tx, const TeamMatchup& matchup, RecordList<TeamVsTeamFightDTO>& fights) {
    fights.Emplace();
    for (const MatchupFight& fight : matchup.Fights) {
        Record<TeamVsTeamFightDTO> shown(std::make_shared<TeamVsTeamFightDTO>());
        shown->Slot = fight.WeightClass;
        // A side without a fighter leaves its id unset rather than sending 0.
        if (fight.RedId != 0) shown->RedFighterId = fight.RedId;
        if (fight.BlueId != 0) shown->BlueFighterId = fight.BlueId;
        // Until the matchup is fought, the health after the fight equals the health before it, so
        // no damage is shown early.
        shown->RedPreFightHp = shown->RedPostFightHp = fight.RedBefore;
        shown->BluePreFightHp = shown->BluePostFightHp = fight.BlueBefore;
        if (matchup.State >= MatchupState::Fought) {
            shown->RedPostFightHp = fight.RedAfter;
            shown->BluePostFightHp = fight.BlueAfter;
            // FightId is 0 when there is no record to look up, for instance when only one side had
            // a fighter.
            if (fight.FightId != 0) shown->Fight = FightRecords::Find(tx, fight.FightId);
        }
        fights.push_back(std::move(shown));
    }
}

// Before there are fights, shows the state of the chosen fighters that the player may see.
void ShowChoices(GetTeamVsTeamBracketResponse& response) {
    response.Fights.Emplace();
    // Goes through the weight classes instead of the fighters, so that the red and blue choice for
    // one class end up in the same entry, in the order of the grid.
    for (const std::uint8_t weightClass : Storage::GetGrid<WeightClassGSI>()->Keys()) {
        const auto chosen = [&](const RecordList<TeamVsTeamFighterDTO>& fighters) {
            // Both conditions are needed: a fighter that is only accepted isn't a choice for the
            // class.
            const auto found = std::ranges::find_if(fighters, [&](const auto& fighter) {
                return fighter->Slot == weightClass && fighter->Status == TeamVsTeamFighterStatus::Assigned;
            });
            return found == fighters.end() ? Record<TeamVsTeamFighterDTO>() : *found;
        };
        const auto red = chosen(response.RedFighters), blue = chosen(response.BlueFighters);
        // A class that neither side has chosen for, or whose choices are hidden from the player,
        // gets no entry. With one known side, the other has no id and a health of 0.
        if (!red && !blue) continue;
        Record<TeamVsTeamFightDTO> shown(std::make_shared<TeamVsTeamFightDTO>());
        shown->Slot = weightClass;
        if (red) shown->RedFighterId = red->Fighter->Id;
        if (blue) shown->BlueFighterId = blue->Fighter->Id;
        shown->RedPreFightHp = shown->RedPostFightHp = red ? red->Hp : 0;
        shown->BluePreFightHp = shown->BluePostFightHp = blue ? blue->Hp : 0;
        response.Fights.push_back(std::move(shown));
    }
}

void GetOne(Player& player, const GetTeamVsTeamBracketRequest& request, GetTeamVsTeamBracketResponse& response) {
    Transaction& tx = player.Tx;
    const TeamMatchup* matchup = tx.Read<TeamMatchup>(request.BracketId);
    if (!matchup) throw Refusal(CustomErrorCode::GetTeamVsTeamBracketFailed);
    // Two fighters were set against each other, but the fight has no record. A fight with one side
    // missing doesn't count, as it has none to begin with.
    const auto isLost = [](const MatchupFight& fight) {
        return fight.FightId == 0 && fight.RedId != 0 && fight.BlueId != 0;
    };
    // Only finished matchups are repaired, because before that a missing record is normal. This
    // has to come before the response is filled, which reads the fights.
    if (matchup->State == MatchupState::Over && std::ranges::any_of(matchup->Fights, isLost))
        SeasonPast::Recall(tx, *tx.Change<TeamMatchup>(matchup->Id));
    const std::int64_t own = player.Profile().TeamId;
    // Each team sees its own choices at any time; the other side's, and both sides for an
    // outsider, stay hidden until the state reaches Named.
    const bool isSecret = matchup->State < MatchupState::Named;
    response.Bracket = Matchups::Show(tx, *matchup);
    ShowRoster(tx, *matchup, matchup->RedId, isSecret && own != matchup->RedId, response.RedFighters);
    ShowRoster(tx, *matchup, matchup->BlueId, isSecret && own != matchup->BlueId, response.BlueFighters);
    // The rosters have to be filled before this, since ShowChoices reads them from the response
    // instead of the database and so inherits what was hidden there.
    if (matchup->State < MatchupState::Closed)
        ShowChoices(response);
    else
        ShowFights(tx, *matchup, response.Fights);
    response.ExcludedSlot = matchup->ExcludedClass;
}

// The season must exist, as its row supplies the dates. Number counts from 0 and is shown from 1:
// the season with number 0 appears as season 1.
std::shared_ptr<TeamVsTeamHistoryItemDTO> Show(Transaction& tx, const SeasonTeam& team) {
    const EventInstance& season = *tx.Read<EventInstance>(team.InstanceId);
    return std::make_shared<TeamVsTeamHistoryItemDTO>(
        TeamVsTeamHistoryItemDTO{.StartDate = season.Starts,
                                 .EndDate = season.Ends,
                                 .Position = Standings::PositionOf(tx, team),
                                 .Division = Standings::DivisionOf(team),
                                 .Season = season.Number + 1,
                                 .InstanceId = season.Id});
}

void GetHistory(Player& player, const GetTeamVsTeamHistoryRequest& request, GetTeamVsTeamHistoryResponse& response) {
    Transaction& tx = player.Tx;
    response.History.Emplace();
    for (const SeasonTeam* team : tx.ReadAll<SeasonTeam>("WHERE TeamId = ? ORDER BY InstanceId", request.TeamId)) {
        // The division is only stored once a season's result is settled, so 0 means that it is
        // still running.
        const bool isOver = team->Division != 0;
        // Finished seasons in which the team didn't take part are left out. A running one stays
        // in, because that may not be decided yet.
        if (isOver && !team->TakesPart) continue;
        auto item = Show(tx, *team);
        const auto& best = response.RecordSeason;
        // A higher division wins first, then a lower position: (5, -2) beats (5, -3), and both
        // beat (4, -1).
        const auto rank = [](const TeamVsTeamHistoryItemDTO& one) { return std::pair(one.Division, -one.Position); };
        // Seasons are read from the oldest on, so >= lets the latest of equally good ones win. A
        // running season can't be the record, as its position may still change. The item is shared
        // here before the next line moves it away.
        if (isOver && (!best || rank(*item) >= rank(*best))) response.RecordSeason = item;
        response.History.push_back(std::move(item));
    }
}

void GetStatus(Player& player, const GetTeamVsTeamDivisionStatusRequest& request,
               GetTeamVsTeamDivisionStatusResponse& response) {
    Transaction& tx = player.Tx;
    response.DivisionTeamCounts.Emplace();
    const EventInstance* newest = Standings::NewestSeason(tx);
    // An id of 0 asks for the newest season, and it stays 0 if there has been none.
    const std::int64_t season = request.InstanceId != 0 ? request.InstanceId : newest ? newest->Id : 0;
    const Standings::Counts counts = Standings::Count(tx, season);
    response.TotalTeams = counts.all;
    response.DivisionTeamCounts = counts.byDivision;
    // Score and position stay unset for a team that has no row in this season, while the counts
    // are still returned.
    if (const SeasonTeam* team = Standings::Find(tx, season, request.TeamId)) {
        response.Score = team->Score;
        response.Position = Standings::PositionOf(tx, *team);
    }
}

void GetLeaders(Player& player, const GetTeamVsTeamDivisionLeaderBoardRequest& request,
                GetTeamVsTeamDivisionLeaderBoardResponse& response) {
    constexpr std::int32_t longestPage = 100;
    Transaction& tx = player.Tx;
    response.TeamsLeaderBoardDto.Emplace();
    const EventInstance* season = Standings::NewestSeason(tx);
    const SeasonTeam* own = season ? Standings::Find(tx, season->Id, player.Profile().TeamId) : nullptr;
    // Without a season or a row in it, there is no division to show, and the list stays empty.
    if (!own) return;
    response.Division = Standings::DivisionOf(*own);
    // Uses the row, not PositionOf: teams in the championship can share a place, but the rank here
    // must match the row numbers of the list below.
    response.DivisionRank = Standings::RowOf(tx, *own);
    // A negative skip starts at the top, and the page size is kept between 0 and longestPage
    // whatever the client asks for.
    std::int32_t row = std::max(request.Skip, 0);
    // Page takes the row as its offset once, before the loop raises it. After skipping 20 teams,
    // the first one is number 21. The number also rises for a team that isn't shown, so the
    // following ones keep their true row.
    for (const SeasonTeam* team :
         Standings::Page(tx, season->Id, response.Division, row, std::clamp(request.Count, 0, longestPage)))
        if (auto entry = Teams::ShowInList(player, team->TeamId, ++row, team->Score))
            response.TeamsLeaderBoardDto.push_back(std::move(entry));
}

}

// These objects connect each operation to its function above when the program starts. A new
// request needs its own line here.
static const Handles changeStatus(Operations::ChangeTeamVsTeamFighterStatusOp, ChangeStatus);
static const Handles roster(Operations::GetTeamVsTeamRosterOp, GetRoster);
static const Handles current(Operations::GetCurrentTeamVsTeamBracketsOp, GetCurrent);
static const Handles listSeasonBrackets(Operations::GetTeamVsTeamBracketsOp, GetList);
static const Handles one(Operations::GetTeamVsTeamBracketOp, GetOne);
static const Handles teamSeasonHistory(Operations::GetTeamVsTeamHistoryOp, GetHistory);
static const Handles teamSeasonStatus(Operations::GetTeamVsTeamDivisionStatusOp, GetStatus);
static const Handles leaders(Operations::GetTeamVsTeamDivisionLeaderBoardOp, GetLeaders);

// Members can claim rewards from the first day of qualification, if they joined before it.
static const EventScore score(GameEventType::TeamVsTeam, [](Player& player, const EventInstance& season) {
    // A player whose team has no row in the season scores 0, but the event still gets an answer.
    const SeasonTeam* team = Standings::Find(player.Tx, season.Id, player.Profile().TeamId);
    const bool hasBegun = player.Tx.Now() >= SeasonClock(season).StartOf(TeamVsTeamPhase::Qualification);
    return EventScore::Standing{.score = team ? static_cast<double>(team->Score) : 0,
                                .mayClaim = hasBegun && Standings::HasEarned(player.Tx, season, player.Id())};
});

// The prizes are paid at the end of the qualification and of the championship. Members who leave or are removed earlier
// get theirs at once.
static const Adds<TeamFarewell> prizeOfFormerMember([](Player& player, TeamFarewell& farewell) {
    // The current phase selects the prize: the division's during qualification, the place's during
    // the championship, none in other phases. PrizeFor reads the player's team and membership, so
    // this must run before either is removed.
    if (const EventInstance* season = Standings::NewestSeason(player.Tx))
        ItemIdCountArrayExt::AddTo(
            farewell.Rewards,
            Standings::PrizeFor(player.Tx, *season, player.Id(), SeasonClock(*season).PhaseAt(player.Tx.Now())));
});

// Both values are times: the last decision about one of the player's fighters, and the team's last fight.
static const Adds<RedDotNotificationsDataDTO> teamSeasonRedDots([](Player& player, RedDotNotificationsDataDTO& data) {
    // Statuses below Accepted aren't decisions and don't count. Without a decided fighter the
    // value stays 0, as does the one for the last fight if the team had none.
    std::int32_t decided = 0;
    for (const SeasonFighter* row : player.Tx.ReadAll<SeasonFighter>("WHERE UserId = ?", player.Id()))
        if (row->Status >= TeamVsTeamFighterStatus::Accepted) decided = std::max(decided, row->Changed);
    const EventInstance* season = Standings::NewestSeason(player.Tx);
    const TeamMatchup* last = season ? Matchups::LastOf(player.Tx, season->Id, player.Profile().TeamId) : nullptr;
    data.RedDotNotifications[RedDotType::TvtFighterStatus] = decided;
    data.RedDotNotifications[RedDotType::TvtFight] = last ? last->Ends() : 0;
});

}
