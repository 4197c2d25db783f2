#pragma once

#include "base/core/LocalizedTerm.h"
#include "base/ui/Button.h"
#include "base/ui/DropDownGrid.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/TweenAlpha.h"
#include "client/gym/InventoryItemData.h"
#include "client/gym/views/GymDesignManager.h"
#include "client/gym/views/InventoryItemsMeter.h"
#include "client/gym/views/ItemPlacementControl.h"
#include "client/screens/views/ICloseOnBackButton.h"
#include "client/screens/views/IUnfinishedPage.h"
#include "client/screens/views/PageInScene.h"
#include "client/screens/views/VekScreen.h"
#include "client/widgets/TierStars.h"

#include <optional>

namespace tolvex {

class GymType;
class StoredItemRow;

// The player arranges the gym, seen from above, with placed and stored items.
class GymDesignScreen : public VekScreen, public ICloseOnBackButton, public PageInGym, public IUnfinishedPage {
public:
    // Dragging further than this along the bar, in pixels, scrolls it and doesn't take an item out.
    float dragStopMovingOutDistance = 300;

    bool MultiTouchEnabled() const override { return true; }
    // The item table row that the player came to place, if any.
    void SetSubject(const tolvex::Subject& item) override {
        wanted = item.As<std::optional<std::int16_t>>().value_or(0);
        store->Clear(); // so that the bar begins with it
    }
    void Init() override;
    void RefreshScreen() override;
    void ShowNavigation(const NavigationStep& step) override;
    void Close() override;
    void CloseOnBackButton() override;
    bool IsUnfinished() override;
    void AskToLeave(const Delegate<>& go) override;

    void OnBackgroundPressed();
    void OnBackgroundReleased();
    void SaveAndClose();
    void OnShop();
    void RemoveItem();
    void RemoveAllPrompt();
    void SellItem();
    void RotateLeft() { placementCtrl->RotateLeft(); }
    void RotateRight() { placementCtrl->RotateRight(); }

    // Events of the storage bar.
    void TryAutoPositionItem(const InventoryItemData& entry);
    void InventoryItemPressed(const InventoryItemData& entry);

    void Frame() override;

    DESCRIBED(GymDesignScreen)

private:
    void GetFilterChosen(const ui::DropDownItemData& filterData, bool byPlayer);
    void ShowStore();
    void ShowSelection();
    void LeadToSave();
    bool HasPutUpWanted() const;
    void ShowMeters();
    bool MayVisitShop() const;
    void Save();
    void WarnOfSpace(const LocalizedTerm& warning);
    void HandleSaved(bool succeeded);
    void Free(const GymItemPointer& item, const Delegate<>& then);
    void PutAway(const GymItemPointer& item);
    bool AnyPlacedItemsInvolvedInQuestType(QuestAction action) const;
    void RemoveAllConfirm();
    void HandleSold(const GymItemPointer& item);
    void PullOutOfStrip();

    Ref<GymType> gym;
    Ref<ItemPlacementControl> placementCtrl;
    InventoryItemCategory filter = InventoryItemCategory::None;
    std::int16_t wanted = 0;
    GymDesignManager::Changes unsaved; // while another page covers this one
    std::optional<InventoryItemData> pressedEntry;
    Vector2 pressedAt;
    bool isLookingAround = false;

    Ref<ui::ListView> store;
    Ref<SceneObject> selectedItem;
    Ref<ui::Label> thingName;
    Ref<TierStars> thingTier;
    Ref<ui::Button> put;
    Ref<ui::Button> sell;
    Ref<ui::Widget> floor; // receives touches on the gym
    Ref<ui::Button> removeAll;
    Ref<ui::Button> shop;
    Ref<ui::Button> save;
    Ref<ui::DropDownGrid> filterDropDown;
    Ref<ui::Label> emptyInventoryLabel;
    Ref<ui::TweenAlpha> notEnoughSpaceWarningLabel;
    Ref<InventoryItemsMeter> decorationsMeter;
    Ref<InventoryItemsMeter> eliteItemsMeter;
};

}
