#pragma once

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "client/gym/InventoryItemData.h"
#include "client/gym/views/ItemPlacementControl.h"
#include "client/screens/views/ICloseOnBackButton.h"
#include "client/screens/views/VekScreen.h"

#include <optional>

namespace tolvex {

class GymType;
class StoredItemRow;

// The player furnishes his gym, seen from above, with what stands there and what he has in store.
class GymDesignScreen : public VekScreen, public ICloseOnBackButton {
public:
    // Pulled further along the strip than this, in pixels, the strip scrolls and nothing is lifted out of it.
    float dragStopMovingOutDistance = 300;

    bool MultiTouchEnabled() const override { return true; }
    void Init() override;
    void RefreshScreen() override;
    void Close() override;
    void CloseOnBackButton() override { RestoreAndClose(); }

    void OnBackgroundPressed();
    void OnBackgroundReleased();
    void SaveAndClose();
    void RestoreAndClose();
    void OnShop();
    void RemoveItem();
    void RemoveAllPrompt();
    void SellItem();
    void RotateRight() { placementCtrl->RotateRight(); }
    void ToggleDesignFilter();

    // From the strip.
    void TryAutoPositionItem(const InventoryItemData& entry);
    void InventoryItemPressed(const InventoryItemData& entry);

    void Frame() override;

    DESCRIBED(GymDesignScreen)

private:
    void ShowStore();
    void ShowSelection();
    void Leave();
    void HandleSaved(bool succeeded);
    bool IsIdle(const GymBoughtItem& item) const;
    void HandleSold(const GymItemPointer& item);
    void PullOutOfStrip();

    Ref<GymType> gym;
    Ref<ItemPlacementControl> placementCtrl;
    InventoryItemCategory filter = InventoryItemCategory::None;
    std::optional<InventoryItemData> pressedEntry;
    Vector2 pressedAt;
    bool isLookingAround = false;

    Ref<ui::ListView> store;
    Ref<SceneObject> selectedItem;
    Ref<ui::Label> thingName;
    Ref<ui::Widget> floor; // takes the touches of the gym
    Ref<ui::Button> removeAll;
};

}
