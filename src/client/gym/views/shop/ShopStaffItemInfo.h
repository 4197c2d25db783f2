/*
 * Declares the page of a single trainer, whose subject is handed over by the screen that opens it
 * and renewed at each refresh. What the player can see and press depends on whether the trainer is
 * hired and on the guide.
 */
#pragma once

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "base/ui/Picture.h"
#include "client/gym/Trainer.h"
#include "client/gym/views/shop/TrainerSkill.h"
#include "client/screens/views/VekScreen.h"
#include "client/widgets/MultiCurrencyDisplay.h"

namespace tolvex {

// A trainer: name, skills with their limits, and price. Hired trainers can be fired.
class ShopStaffItemInfo : public ScreenOf<TrainerPointer> {
public:
    void RefreshScreen() override;
    void ShowNavigation(const NavigationStep& step) override;
    void OnPurchase();
    void OnFire();

    DESCRIBED(ShopStaffItemInfo)

private:
    void ShowSkills();
    // Runs for refreshes and for navigation steps, so repeated calls must give the same result.
    void ShowGuide();
    void OnPurchaseConfirmed();
    void HandleHired();
    void AskToLetGo();
    void OnSellConfirmed();
    void GoBackFrom(const std::string& news);

    Ref<SceneObject> nobody; // visible until the portrait is loaded
    Ref<ui::Picture> portrait;
    Ref<ui::Label> nameLabel;
    Ref<ui::Label> tier;
    Ref<ui::Label> description;
    Ref<ui::Label> usableLabel;
    // A fixed number of slots; skills beyond it aren't shown.
    std::vector<Ref<TrainerSkill>> skills;
    Ref<MultiCurrencyDisplay> priceDisplay;
    // Replaces priceDisplay when hiring costs nothing.
    Ref<SceneObject> freeIndicator;
    Ref<ui::Button> hireButton;
    Ref<ui::Button> fireButton;
};

}
