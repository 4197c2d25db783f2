#pragma once

#include "base/ui/ListRow.h"
#include "client/arena/views/GrandChampionSlot.h"
#include "client/screens/views/PopupPanel.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

class GrandChampionRegistrationPopup;
class RealtimeTimer;
namespace ui {
class ListView;
}

// A weight class of the championship with its two slots.
class GrandChampionWeightclassElement : public ui::RowOf<std::uint8_t> {
public:
    DESCRIBED(GrandChampionWeightclassElement)

protected:
    void Fill(const std::uint8_t& weightClass) override;
    std::int64_t IdOf(const std::uint8_t& weightClass) const override { return weightClass; }

private:
    Ref<ui::Label> weightClassName, noFightersAvailable;
    std::vector<Ref<GrandChampionSlot>> slots;
};

// The player's fighters in the championship. Before a season the player registers them here; during it, they start
// their fights here.
class GrandChampionRegistrationScreen : public VekScreen {
public:
    void Init() override;
    void ReturnTo() override;
    void RefreshScreen() override;

    void ShowRewards();

    DESCRIBED(GrandChampionRegistrationScreen)

private:
    void OnItemClicked(ui::ListRow& row);
    void ShowPlaces(std::uint8_t weightClass);
    void KickPlayerOutFromTheScreen();

    Ref<ui::ListView> classes;
    Ref<ui::Label> seasonNumber;
    Ref<RealtimeTimer> seasonTimer;
    Ref<GrandChampionRegistrationPopup> places;
};

// The slots of one weight class, enlarged.
class GrandChampionRegistrationPopup : public PopupOf<std::uint8_t> {
public:
    void Refresh() override;
    void Hidden() override;
    // The player is choosing a fighter on another screen; the popup opens again afterwards.
    bool WaitsForChoice() const { return waitsForChoice; }

    DESCRIBED(GrandChampionRegistrationPopup)

private:
    void Confirm(const FighterPointer& fighter);
    void Remove(const FighterPointer& fighter);
    void Fight(const FighterPointer& fighter);
    // `instead` is the fighter to replace, or null.
    void Choose(const FighterPointer& instead);
    void Chosen(const FighterPointer& fighter, const FighterPointer& instead);
    Delegate<bool> Changed();

    Ref<ui::Label> weightClassName, registerContendersLabel;
    std::vector<Ref<GrandChampionSlotBig>> slots;
    bool waitsForChoice = false;
};

}
