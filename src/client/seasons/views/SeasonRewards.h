#pragma once

#include "base/ui/ListRow.h"
#include "client/player/CurrencyDataCollection.h"
#include "client/screens/views/PopupPanel.h"
#include "client/seasons/SeasonStanding.h"

namespace tolvex {

class MultiCurrencyDisplay;
class TVTDivisionChestDisplay;
class TVTDivisionDisplay;
namespace ui {
class Label;
class ListView;
class Sprite;
}

// The reward for a division, or for a place in the tournament, at the end of the season.
struct SeasonRewardOf {
    std::int32_t place = 0; // the division, or the place in the tournament: 1 for the winner
    ItemIdCounts rewards;
    bool isCurrentPlacement = false; // the current place of the player's team
};

class SeasonRewardElement : public ui::RowOf<SeasonRewardOf> {
public:
    DESCRIBED(SeasonRewardElement)

protected:
    void Fill(const SeasonRewardOf& entry) override;

    std::int64_t IdOf(const SeasonRewardOf& entry) const override { return entry.place; }

private:
    Ref<SceneObject> currentPlacementIndicator;
    Ref<MultiCurrencyDisplay> rewardsDisplay;
    Ref<SceneObject> betaSeasonLabel;
};

class TVTEndOfSeasonRewardElement : public SeasonRewardElement {
public:
    DESCRIBED(TVTEndOfSeasonRewardElement)

protected:
    void Fill(const SeasonRewardOf& entry) override;

private:
    Ref<TVTDivisionDisplay> divisionDisplay;
};

class TVTTournamentRewardElement : public SeasonRewardElement {
public:
    DESCRIBED(TVTTournamentRewardElement)

protected:
    void Fill(const SeasonRewardOf& entry) override;

private:
    Ref<ui::Label> tournamentPlacement;
};

// The rewards of each division, the highest one first. The subject is the standing of the player's team.
class SeasonRewardTable : public PopupOf<SeasonStanding> {
public:
    void Refresh() override;

    DESCRIBED(SeasonRewardTable)

private:
    Ref<ui::ListView> rewardsGrid;
};

// The rewards for the places in the tournament. Only teams of the highest division can reach it.
class TVTTournamentRewardTable : public PopupOf<SeasonStanding> {
public:
    void Refresh() override;

    DESCRIBED(TVTTournamentRewardTable)

private:
    Ref<ui::ListView> rewardsGrid;
};

// The reward that the player has claimed, for a division or for the tournament.
struct ClaimedSeasonReward {
    ItemIdCounts items;
    std::int32_t divisionID = 0; // 0 for the tournament
};
class TVTRewardsPopup : public PopupOf<ClaimedSeasonReward> {
public:
    void Refresh() override;

    DESCRIBED(TVTRewardsPopup)

private:
    Ref<TVTDivisionChestDisplay> divisionChest;
    Ref<SceneObject> tournamentChestParent;
    Ref<TVTDivisionDisplay> divisionDisplay;
    Ref<ui::Label> tournamentTitle;
    Ref<MultiCurrencyDisplay> rewardsDisplay;
};

}
