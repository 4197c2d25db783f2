/*
 * Shows a fighter's stamina as a stepped circle, updated once in Init and then at each change the
 * fighter service reports.
 */
#include "client/gym/views/WorldStaminaCircle.h"

#include "client/fighters/IFighterService.h"
#include "client/foundation/Service.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

DESCRIBE(WorldStaminaCircle, Component) {
    FIELDS(fillCircle, particles);
}

void WorldStaminaCircle::Init(const FighterPointer& fighter) {
    target = fighter;
    Service::Get<IFighterService>().SubscribeToFighterStaminaChanges(target,
                                                                     {this, &WorldStaminaCircle::UpdateStamina});
    UpdateStamina();
}

void WorldStaminaCircle::UpdateStamina() {
    // A maximum of 0 counts as 1, which avoids dividing by zero.
    UpdateFill(static_cast<float>(target->Stamina()) / static_cast<float>(std::max(target->StaminaMaxCap(), 1)));
}

void WorldStaminaCircle::UpdateFill(float fill) {
    constexpr float steps = 5;
    // Rounds down to fifths: 0.79 shows 0.6. The small addition keeps a product like 2.99999 from
    // losing a step.
    fillCircle->SetFillAmount(std::floor(std::min(fill, 1.F) * steps + 1e-4F) / steps);
    particles->SetActive(fill >= 1);
}

}
