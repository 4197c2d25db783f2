/*
 * Declares the shop's two upper pages. Both work out their hints anew from the guide's progress at
 * each refresh, and keep no state besides their buttons.
 */
#pragma once

#include "base/ui/Button.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

// The shop's first page: equipment, staff or gyms.
class ShopIndexFirst : public VekScreen {
public:
    void RefreshScreen() override;
    void ShowNavigation(const NavigationStep& step) override;
    void OnEquipment();
    void OnTrainersPressed();
    void OnCoachesPressed();

    DESCRIBED(ShopIndexFirst)

private:
    // Ends each refresh, so it must cope with any guide step, including none.
    void ShowLesson();

    Ref<ui::Button> equipment;
    Ref<ui::Button> trainers;
    Ref<ui::Button> coaches;
    // Pointed at for beginners once the onboarding is over.
    Ref<ui::Button> facilities;
};

// The categories of equipment.
class ShopEquipmentsCategories : public VekScreen {
public:
    void RefreshScreen() override;
    void ShowNavigation(const NavigationStep& step) override;
    void OnGymEquipment();
    void OnFightEquipment();
    void OnRings();
    void OnMisc();

    DESCRIBED(ShopEquipmentsCategories)

private:
    // The gym equipment, to which the lesson leads.
    Ref<ui::Button> body;
    Ref<ui::Button> fight;
    Ref<ui::Button> rings;
    Ref<ui::Button> misc;
};

}
