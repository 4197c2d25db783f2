/*
 * Fills the reward lists for divisions and tournament places, and the popup for a claimed reward.
 * Both tables turn their grid rows into SeasonRewardOf entries, marking the team's current place
 * from the standing, and hand them to a list. The row classes share a base Fill for the marker and
 * the rewards, and add their own display of the place.
 */
#include "client/seasons/views/SeasonRewards.h"

#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "client/seasons/SeasonClock.h"
#include "client/seasons/widgets/TVTDivisionDisplay.h"
#include "client/widgets/MultiCurrencyDisplay.h"
#include "shared/data/Storage.h"
#include "shared/tables/TeamVsTeamChampionshipRewardGSI.h"
#include "shared/tables/TeamVsTeamDivisionGSI.h"

#include <algorithm>
#include <ranges>

namespace tolvex {

DESCRIBE(SeasonRewardElement, ui::ListRow) {
    FIELDS(currentPlacementIndicator, rewardsDisplay, betaSeasonLabel);
}
DESCRIBE(TVTEndOfSeasonRewardElement, SeasonRewardElement) {
    FIELDS(divisionDisplay);
}
DESCRIBE(TVTTournamentRewardElement, SeasonRewardElement) {
    FIELDS(tournamentPlacement);
}
DESCRIBE(SeasonRewardTable, PopupPanel) {
    FIELDS(rewardsGrid);
}
DESCRIBE(TVTTournamentRewardTable, PopupPanel) {
    FIELDS(rewardsGrid);
}
DESCRIBE(TVTRewardsPopup, PopupPanel) {
    FIELDS(divisionChest, tournamentChestParent, divisionDisplay, tournamentTitle, rewardsDisplay);
}

void SeasonRewardElement::Fill(const SeasonRewardOf& entry) {
    const bool isBeta = SeasonClock::IsBetaTestSeason();
    currentPlacementIndicator->SetActive(entry.isCurrentPlacement);
    betaSeasonLabel->SetActive(isBeta);
    // In a beta season the label takes the place of the rewards, so they aren't initialized.
    if (isBeta) return rewardsDisplay->Hide();
    rewardsDisplay->Init(entry.rewards);
}

void TVTEndOfSeasonRewardElement::Fill(const SeasonRewardOf& entry) {
    SeasonRewardElement::Fill(entry);
    divisionDisplay->DisplayDivision(entry.place);
}

void TVTTournamentRewardElement::Fill(const SeasonRewardOf& entry) {
    SeasonRewardElement::Fill(entry);
    tournamentPlacement->SetText(TournamentPlaceName(entry.place));
    const auto colors = TVTDivisionColorScheme::OfPlace(entry.place);
    tournamentPlacement->SetGradient(colors.TopGradientColor, colors.BottomGradientColor);
}

void SeasonRewardTable::Refresh() {
    const auto grid = Storage::GetGrid<TeamVsTeamDivisionGSI>();
    std::vector<SeasonRewardOf> rewards;
    for (const std::int32_t division : std::views::reverse(SeasonStanding::DivisionsFromBelow()))
        rewards.push_back({division, grid->Get(division)->Rewards, division == Subject().Division()});
    rewardsGrid->Show(std::move(rewards));
}

void TVTTournamentRewardTable::Refresh() {
    std::vector<SeasonRewardOf> rewards;
    // The position alone doesn't decide: a team at position 1 of a lower division gets no marker,
    // because these places belong to the highest division.
    for (const auto& [place, row] : Storage::GetGrid<TeamVsTeamChampionshipRewardGSI>()->Values())
        rewards.push_back(
            {row->Position, row->Rewards, Subject().IsInHighestDivision() && row->Position == Subject().Position()});
    // The grid's own order isn't relied on; the rows end up by place, with 1 first.
    std::ranges::stable_sort(rewards, {}, &SeasonRewardOf::place);
    rewardsGrid->Show(std::move(rewards));
}

void TVTRewardsPopup::Refresh() {
    // A divisionID of 0 stands for the tournament, so just one of the two groups of widgets is
    // visible. Both are set explicitly, so neither stays visible from an earlier Refresh.
    const bool isTournament = Subject().divisionID == 0;
    divisionChest->Object().SetActive(!isTournament);
    divisionDisplay->Object().SetActive(!isTournament);
    tournamentChestParent->SetActive(isTournament);
    tournamentTitle->Object().SetActive(isTournament);
    // 0 is no division, so the chest and the division display get a value only here.
    if (!isTournament) {
        divisionChest->DisplayChest(Subject().divisionID);
        divisionDisplay->DisplayDivision(Subject().divisionID);
    }
    rewardsDisplay->Init(Subject().items);
}

}
