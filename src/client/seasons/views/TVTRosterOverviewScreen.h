#pragma once

#include "base/ui/ListRow.h"
#include "client/screens/views/VekScreen.h"
#include "client/seasons/TeamVsTeamFighterData.h"

namespace tolvex {

class FighterPortrait;
namespace ui {
class Button;
class Label;
class ListView;
}

// The portrait of a fighter who may fight for the team, or an empty place.
class TVTRosterOverviewFighterSlot : public Component {
public:
    void Init(const TeamFighterPointer& fighter); // null for an empty place

    void OnTap();

    DESCRIBED(TVTRosterOverviewFighterSlot)

private:
    TeamFighterPointer shown;
    Ref<FighterPortrait> fighterPortrait;
    Ref<ui::Button> button;
    Ref<ui::Label> fighterName;
    Ref<SceneObject> ownedFighterIndicator, assignedIndicator, emptyPlace;
};

// A weight class and its picked fighters.
class TVTRosterOverviewElement : public ui::RowOf<std::uint8_t> {
public:
    DESCRIBED(TVTRosterOverviewElement)

protected:
    void Fill(const std::uint8_t& weightClass) override;
    std::int64_t IdOf(const std::uint8_t& weightClass) const override { return weightClass; }

private:
    Ref<ui::Label> weightclassLabel;
    std::vector<Ref<TVTRosterOverviewFighterSlot>> fighterSlots;
};

// All fighters who may fight for the player's team in this season.
class TVTRosterOverviewScreen : public VekScreen {
public:
    void RefreshScreen() override;

    DESCRIBED(TVTRosterOverviewScreen)

private:
    void ShowRoster(bool isLoaded);

    Ref<ui::ListView> classes;
};

}
