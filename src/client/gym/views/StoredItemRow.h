#pragma once

#include "base/ui/Label.h"
#include "base/ui/ListRow.h"
#include "base/ui/Sprite.h"
#include "base/ui/TweenScale.h"
#include "client/gym/InventoryItemData.h"
#include "client/widgets/ItemPicture.h"

namespace tolvex {

class VIPLevelBadge;

// The stored items of one type. A tap places one, and the player can drag one into the gym.
class StoredItemRow : public ui::RowOf<InventoryItemData> {
public:
    const InventoryItemData& Entry() const { return entry; }
    void Tapped();
    void Pressed();
    void Released();
    void Hidden() override { Released(); } // after the last one was dragged out

    DESCRIBED(StoredItemRow)

protected:
    void Fill(const InventoryItemData& data) override;
    std::int64_t IdOf(const InventoryItemData& data) const override { return data.StorageID; }

private:
    void ShowTapIndicator();

    InventoryItemData entry;
    bool isShut = false; // the player is guided to another item
    Ref<ItemPicture> picture;
    Ref<ui::TweenScale> pop; // when the number has increased
    Ref<ui::Label> tier;
    Ref<ui::Label> amount;
    Ref<SceneObject> upgrading;
    Ref<VIPLevelBadge> vipLevelBadge;
    Ref<SceneObject> held;
    Ref<SceneObject> tapIndicator; // shown during a long press: the item can be dragged into the gym
};

}
