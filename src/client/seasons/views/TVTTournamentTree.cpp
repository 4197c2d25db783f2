/*
 * Maps the matches of the championship onto a grid of elements and shows each one's teams, state
 * and result. An element stores only its match and derives its state from the teams, the times and
 * the matches before it whenever it is asked. The tree must be built before it is filled; from
 * then on a change in one match refreshes the whole tree. The final's element extends the way a
 * team is shown with scaling, lights and beams.
 */
#include "client/seasons/views/TVTTournamentTree.h"

#include "base/ui/Label.h"
#include "client/player/DisplayTexts.h"
#include "client/player/UserController.h"
#include "client/player/UserTeam.h"
#include "client/seasons/widgets/TVTTeamNameDisplay.h"
#include "client/widgets/TeamBadge.h"
#include "shared/rules/TeamVsTeamHelper.h"
#include "texts/Common.h"
#include "texts/Fights.h"
#include "texts/TeamVsTeam.h"
#include "texts/Tournaments.h"

#include <algorithm>
#include <ranges>

namespace tolvex {

using namespace ScriptLocalization;
using enum TournamentBracketElementState;

DESCRIBE(TVTBracketElement, TournamentBracketElementBase) {
    FIELDS(redTeamBadge, blueTeamBadge, redTeamNameDisplay, blueTeamNameDisplay, teams, statusLabel, expandedIndicator,
           detailsButton, detailsLoadingWheel, liveIndicator);
}
DESCRIBE(TVTFinalBracketElement, TVTBracketElement) {
    FIELDS(redLight, blueLight, redBeam, blueBeam);
}
DESCRIBE(TVTTournamentTree, TournamentGridBuilder) {}

// Match

// A team may still fill an empty corner: the previous match isn't over yet.
bool TVTBracketElement::MayStillCome() const {
    // Needs a match: CurrentState calls this only after its null check. It asks the previous
    // elements for their state, which may in turn look further back.
    return matchupData->IsWaitingForTeams() || std::ranges::any_of(linkedPreviousBrackets, [](const auto& before) {
               return before->CurrentState() == Live;
           });
}

TournamentBracketElementState TVTBracketElement::CurrentState() const {
    if (!matchupData) return Dead;
    const bool hasRed = matchupData->RedTeamData() != nullptr, hasBlue = matchupData->BlueTeamData() != nullptr;
    if (!hasRed && !hasBlue) return Empty;
    // One team alone is Filling while an opponent may come, else Dated, a win without a fight. For
    // example, with red known and blue missing, a previous match that is Live gives Filling; once
    // it is over and the match no longer waits for teams, the result is Dated.
    if (!hasRed || !hasBlue) return MayStillCome() ? Filling : Dated;
    // An end time may be absent; then the start alone decides between Filled and Live.
    const auto end = matchupData->BracketEndTime();
    if (end && ServerDateTime::TimeHasExpired(*end)) return Dated;
    return ServerDateTime::TimeHasExpired(matchupData->BracketStartTime()) ? Live : Filled;
}

bool TVTBracketElement::HasDetails() const {
    const auto state = CurrentState();
    return state == Filled || state == Live || state == Dated;
}

std::vector<std::int64_t> TVTBracketElement::Participants() const {
    std::vector<std::int64_t> ids;
    if (!matchupData) return ids;
    // Places without a team are skipped, so the result holds none, one or two ids, red first.
    for (const Team& team : {matchupData->RedTeamData(), matchupData->BlueTeamData()})
        if (team) ids.push_back(team->TeamId());
    return ids;
}

std::optional<std::int64_t> TVTBracketElement::Winner() const {
    // Dated implies a match, so the pointer is valid here. A winner id set before that state isn't
    // reported.
    return CurrentState() == Dated ? matchupData->WinnerTeamID() : std::nullopt;
}

std::vector<std::int64_t> TVTBracketElement::Followed() const {
    return Winner() ? TournamentBracketElementBase::Followed() : Participants();
}

bool TVTBracketElement::IsPlayers(std::int64_t participant) const {
    return UserController::UserTeam().IsUserTeam(participant);
}

void TVTBracketElement::UpdateElement(const MatchupPointer& matchup) {
    // Stored first, because CurrentState, HasDetails and Winner below all read it, as do the
    // ShowTeam calls.
    matchupData = matchup;
    const auto state = CurrentState();
    const bool isKnown = state != Dead && state != Empty;
    teams->SetActive(isKnown);
    liveIndicator->SetActive(state == Live);
    detailsButton->SetActive(HasDetails());
    statusLabel->Object().SetActive(!isKnown);
    statusLabel->SetText(state == Dead ? Game_Fight::noContest : Screens_Tournament::tbd);
    const auto winner = Winner();
    const auto show = [&](bool isRed, const Team& team) {
        // The result has three values: empty while there is no winner, true for the winner, and
        // false for the other side, even if that side has no team.
        ShowTeam(isRed, team, winner ? std::optional(team && team->TeamId() == *winner) : std::nullopt);
    };
    show(true, matchup ? matchup->RedTeamData() : nullptr);
    show(false, matchup ? matchup->BlueTeamData() : nullptr);
}

void TVTBracketElement::ShowTeam(bool isRed, const Team& team, std::optional<bool> hasWon) {
    constexpr float loserAlpha = 0.4F;
    const auto& name = isRed ? redTeamNameDisplay : blueTeamNameDisplay;
    const auto& badge = isRed ? redTeamBadge : blueTeamBadge;
    if (team) {
        name->DisplayTeam(*team, hasWon == true);
        badge->Init(*team);
    } else {
        // An empty side of a Dated match means its opponent went through unopposed; in other
        // states the side is still waiting.
        name->DisplayNobody(CurrentState() == Dated ? Screens_TVTTournament::AutomaticWin : Game_Common::Waiting);
        badge->ShowEmpty();
    }
    // Also set to 1 for winners and undecided matches, since the same element is filled repeatedly
    // and may have been dimmed before.
    name->TeamNameLabel().SetAlpha(hasWon == false ? loserAlpha : 1);
}

void TVTBracketElement::ToggleExpanded(bool expanded) {
    expandedIndicator->SetActive(expanded);
}

void TVTBracketElement::SetDetailsLoadingWheel(bool isLoading) {
    detailsLoadingWheel->SetActive(isLoading);
}

void TVTFinalBracketElement::ShowTeam(bool isRed, const Team& team, std::optional<bool> hasWon) {
    TVTBracketElement::ShowTeam(isRed, team, hasWon);
    constexpr float winnerScale = 1.05F, loserScale = 0.9F, loserAlpha = 0.3F, brightness = 0.85F;
    const auto& badge = isRed ? redTeamBadge : blueTeamBadge;
    const auto& light = isRed ? redLight : blueLight;
    // An empty hasWon equals neither true nor false, so an undecided team keeps scale 1, while a
    // winner gets 1.05 and a loser 0.9.
    const float scale = hasWon == true ? winnerScale : hasWon == false ? loserScale : 1;
    badge->Object().SetLocalScale({scale, scale, 1});
    badge->Object().GetComponent<ui::Widget>()->SetAlpha(hasWon == false ? loserAlpha : 1);
    (isRed ? redBeam : blueBeam)->SetActive(Participants().size() == 2);
    // Switched off for a missing team too, whose light keeps its former colour because there is
    // none to take.
    light->Object().SetActive(team && hasWon == true);
    if (team) light->SetColor(team->GetTeamColorWithBrightnessLimit(brightness).WithAlpha(light->Alpha()));
}

// Tree

void TVTTournamentTree::Build() {
    rounds = TeamVsTeamHelper::GetStagesInPhase(TeamVsTeamPhase::Championship);
    std::vector<std::string> names;
    // Names run from the highest stage number down to 1: three rounds give stages 3, 2, 1, so
    // stage 1 names the last round.
    for (std::int32_t round = rounds; round >= 1; --round)
        names.push_back(Util::GetLocalizedStageName(static_cast<TournamentStage>(round)));
    fromBothSides = true;
    BuildTournamentGrid(rounds, names);
}

TVTBracketElement& TVTTournamentTree::MatchAt(const Node& node) {
    // Throws std::bad_cast if the grid holds an element of another type.
    return dynamic_cast<TVTBracketElement&>(*node.element);
}

// The final has the same seed in every season; the other matches count down from it.
void TVTTournamentTree::FillBrackets(const std::vector<MatchupPointer>& matchups) {
    // Shifts the tree's seeds to those of the matches. If the final's seed were 15 and the tree
    // had 7 nodes, the shift would be 8: element 7 would take match 15 and element 1 match 9.
    const std::int32_t missing = TVTMatchup::FinalBracketSeed - static_cast<std::int32_t>(Nodes().size());
    for (const Node& node : Nodes()) {
        const auto found = std::ranges::find_if(
            matchups, [&](const auto& one) { return one->BracketSeed() == node.element->BracketSeed + missing; });
        const MatchupPointer matchup = found == matchups.end() ? nullptr : *found;
        // Removed before it is added, so filling the tree again with the same match doesn't
        // register the handler twice.
        if (matchup) matchup->OnUpdatedMatchup -= {this, &TVTTournamentTree::HandleMatchup};
        if (matchup) matchup->OnUpdatedMatchup += {this, &TVTTournamentTree::HandleMatchup};
        MatchAt(node).UpdateElement(matchup);
    }
    ColorLines();
}

void TVTTournamentTree::Refresh() {
    // Every element is refilled because one match's state can change that of the next through
    // MayStillCome. The pointer is copied, as UpdateElement assigns to the member that Matchup()
    // refers to.
    for (const Node& node : Nodes())
        MatchAt(node).UpdateElement(MatchupPointer(MatchAt(node).Matchup()));
    ColorLines();
}

void TVTTournamentTree::HighlightRound(std::optional<TournamentStage> round) {
    // Stages count down to the final while the grid's rounds count up: with 4 rounds, stage 4
    // becomes 1 and stage 1 becomes 4. No stage gives 0.
    HighlightStage(round ? rounds + 1 - static_cast<std::int32_t>(*round) : 0);
}

bool TVTTournamentTree::IsThere(std::int64_t team) const {
    return std::ranges::any_of(
        Nodes(), [team](const Node& node) { return std::ranges::count(MatchAt(node).Participants(), team) != 0; });
}

void TVTTournamentTree::Find(std::optional<std::int64_t> team) {
    // Walks backwards so that the last fitting node wins, which for a team is its furthest match.
    for (const Node& node : Nodes() | std::views::reverse) {
        const auto participants = MatchAt(node).Participants();
        const bool fits = team ? std::ranges::count(participants, *team) != 0 : node.element->CurrentState() == Live;
        if (fits) return Select(*node.element);
    }
    // Nothing fits, so the node count is passed: by the shift in FillBrackets, that is the seed of
    // the final's element.
    BracketSelected(static_cast<std::int64_t>(Nodes().size()));
}

void TVTTournamentTree::OpenDetails(TournamentBracketElementBase& element) {
    onDetails(dynamic_cast<TVTBracketElement&>(element));
}

}
