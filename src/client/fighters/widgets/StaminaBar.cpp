/*
 * Keeps a bar and a number in step with a fighter's stamina. Init moves the subscription to the
 * given fighter and draws once; after that, reported changes call UpdateBarInfo, which reads the
 * values from the fighter again. The drawing is done by static functions that also work on bars
 * outside this component.
 */
#include "client/fighters/widgets/StaminaBar.h"

#include "base/core/Numbers.h"
#include "base/ui/Label.h"
#include "base/ui/ProgressBar.h"
#include "client/fighters/IFighterService.h"
#include "client/foundation/Service.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "texts/Common.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(StaminaBar, Component) {
    FIELDS(bar, label);
    OPTIONAL_FIELDS(actionButton);
    HANDLERS(OnAction);
}

void StaminaBar::Init(const FighterPointer& fighter, const Delegate<>& onClick, bool showLabel) {
    auto& fighters = Service::Get<IFighterService>();
    const Delegate<> update{this, &StaminaBar::UpdateBarInfo};
    // On a repeated Init the former fighter must be dropped while `target` still points to it.
    if (target) fighters.UnsubscribeToFighterStaminaChanges(target, update);
    target = fighter;
    fighters.SubscribeToFighterStaminaChanges(target, update);
    OnActionButton = onClick;
    label->Object().SetActive(showLabel);
    if (actionButton) actionButton->SetActive(static_cast<bool>(onClick));
    UpdateBarInfo();
}

void StaminaBar::UpdateBarInfo() {
    Show(*bar, *label, target->Stamina(), target->StaminaMaxCap());
}

void StaminaBar::Show(ui::ProgressBar& bar, ui::Label& number, double stamina, std::int32_t most) {
    Show(bar, stamina, most);
    number.SetText(
        Game_Common::Unit1OutOfUnit2(GlobalizationServiceFormatter::NumberToString(Numbers::ToInt32(stamina)),
                                     GlobalizationServiceFormatter::NumberToString(most)));
}

void StaminaBar::Show(ui::ProgressBar& bar, double stamina, std::int32_t most) {
    // A maximum below 1 counts as 1, so the division is defined.
    const auto part = static_cast<float>(stamina / std::max(most, 1));
    bar.SetValue(part);
    // Fades to red in the last tenth.
    const float left = std::clamp(part * 10, 0.F, 1.F);
    // With 5 of 100 left the colour is halfway between the two; from 10 on it is fully white.
    bar.foreground->SetColor(Lerp(ui::Ink::Named("bad"), Color(ui::Ink::Named("white")), left));
}

}
