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

// A weight class of the championship with its two places.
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

// Who fights for the player in the championship. Before a season he signs them up; while it is on, they fight from here.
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

// The places of one class, large.
class GrandChampionRegistrationPopup : public PopupOf<std::uint8_t> {
public:
    void Refresh() override;
    void Hidden() override;
    // The player is away to choose somebody, and finds it open when he comes back.
    bool WaitsForChoice() const { return waitsForChoice; }

    DESCRIBED(GrandChampionRegistrationPopup)

private:
    void Confirm(const FighterPointer& fighter);
    void Remove(const FighterPointer& fighter);
    void Fight(const FighterPointer& fighter);
    // In place of somebody, or null.
    void Choose(const FighterPointer& instead);
    void Chosen(const FighterPointer& fighter, const FighterPointer& instead);
    Delegate<bool> Changed();

    Ref<ui::Label> weightClassName, registerContendersLabel;
    std::vector<Ref<GrandChampionSlotBig>> slots;
    bool spamLock = false;
    bool waitsForChoice = false;
};

}
