#pragma once

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "base/ui/Picture.h"
#include "client/gym/Trainer.h"
#include "client/gym/views/shop/TrainerSkill.h"
#include "client/screens/views/VekScreen.h"
#include "client/widgets/MultiCurrencyDisplay.h"

namespace tolvex {

// One trainer: who he is, what he teaches and how far, and what he costs.
class ShopStaffItemInfo : public ScreenOf<TrainerPointer> {
public:
    void RefreshScreen() override;
    void OnPurchase();

    DESCRIBED(ShopStaffItemInfo)

private:
    void OnPurchaseConfirmed();

    std::shared_ptr<const void> waiting;
    Ref<ui::Picture> portrait;
    Ref<ui::Label> nameLabel;
    Ref<ui::Label> tier;
    Ref<ui::Label> description;
    std::vector<Ref<TrainerSkill>> skills;
    Ref<MultiCurrencyDisplay> priceDisplay;
    Ref<ui::Button> hireButton;
};

}
