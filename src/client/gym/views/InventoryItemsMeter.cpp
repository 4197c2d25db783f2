/*
 * Divides the filled floor space by the gym's total and shows the result as a bar, a percentage
 * and a hint that depends on whether the space is full.
 */
#include "client/gym/views/InventoryItemsMeter.h"

#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/UserController.h"
#include "client/player/UserGymData.h"
#include "texts/Gym.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(InventoryItemsMeter, Component) {
    FIELDS(slider, sliderLabel, disclaimer);
}

void InventoryItemsMeter::UpdateMeter(int floorSpaceFilled, bool decorations) {
    const int space = UserController::UserGymData()->CurrentGymGenerativeFloorspace();
    // A gym without such space shows 0 instead of dividing by zero.
    const float filled = space > 0 ? static_cast<float>(floorSpaceFilled) / static_cast<float>(space) : 0;
    const bool isFull = filled >= 1;
    slider->SetValue(filled);
    // The percentage is cut, not rounded: 199 of 200 shows 99, so 100 appears only when full. 250
    // of 200 shows 125.
    sliderLabel->SetText(Screens_Design_DecorationsMeter::SliderValue(
        GlobalizationServiceFormatter::NumberToString(static_cast<int>(filled * 100))));
    if (decorations)
        disclaimer->SetText(isFull ? Screens_Design_DecorationsMeter::Disclaminer
                                   : Screens_Design_DecorationsMeter::PlaceMore);
    else
        disclaimer->SetText(isFull ? Screens_Design_EliteItemsMeter::Disclaminer
                                   : Screens_Design_EliteItemsMeter::PlaceMore);
}

}
