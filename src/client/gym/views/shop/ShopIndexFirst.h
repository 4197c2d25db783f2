#pragma once

#include "client/screens/views/VekScreen.h"

namespace tolvex {

// What does the gym need: equipment, people, or a bigger house?
class ShopIndexFirst : public VekScreen {
public:
    void RefreshScreen() override;
    void OnTrainersPressed();
    void OnCoachesPressed();

    DESCRIBED(ShopIndexFirst)
};

// Which kind of equipment?
class ShopEquipmentsCategories : public VekScreen {
public:
    void RefreshScreen() override;
    void OnGymEquipment();
    void OnFightEquipment();
    void OnRings();
    void OnMisc();

    DESCRIBED(ShopEquipmentsCategories)
};

}
