/*
 * Shows one gym, given by its ID, and keeps the state that has to outlast the requests for buying
 * it and moving in. OnBuy is the entry point, and the private methods are the later stages of the
 * same process.
 */
#pragma once

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "client/gym/GymOffer.h"
#include "client/gym/views/ItemView.h"
#include "client/screens/views/VekScreen.h"
#include "client/widgets/MultiCurrencyDisplay.h"
#include "shared/messages/Training.h"

#include <cstddef>

namespace tolvex {

// One gym, its capacity, and the button to buy it or move in.
class ShopGymItemInfo : public ScreenOf<std::uint8_t> {
public:
    void RefreshScreen() override;
    void OnBuy();

    DESCRIBED(ShopGymItemInfo)

private:
    // Shows the popup itself before it returns false, so the caller just stops.
    bool MayMove() const;
    void MoveIn(std::uint8_t from, bool wasBought);
    void HandleRefused(std::int16_t errorCode);
    void HandleMoved(std::uint8_t from, bool wasBought);

    // OnBuy sets this and the next two fields before the first request. HandleMoved reads them
    // once the move is done.
    std::uint8_t highestTierBefore = 0;
    std::vector<TrainingDTO> trainings; // that were running
    std::ptrdiff_t placedBefore = 0;    // items in the old gym

    Ref<ItemView> portrait;
    Ref<ui::Label> itemName;
    Ref<ui::Label> tier;
    Ref<ui::Label> rosterSizeLabel;
    Ref<ui::Label> rosterWord;
    Ref<ui::Label> stashLimitLabel;
    Ref<ui::Label> stashWord;
    Ref<ui::Label> floorSpaceLabel;
    Ref<ui::Label> floorWord;
    Ref<ui::Label> hourlyIncomeAmount;
    Ref<ui::Label> incomeWord;
    Ref<SceneObject> adRewardTitle;
    Ref<MultiCurrencyDisplay> adRewards;
    Ref<ui::Label> equipmentTierLimitLabel;
    Ref<SceneObject> resources;
    std::vector<Ref<ui::Sprite>> resourcesUnlockedSprites;
    Ref<ui::Label> purchasedLabel;
    Ref<MultiCurrencyDisplay> gymPrice;
    Ref<ui::Button> confirmButton;
};

}
