#pragma once

#include "base/ui/Label.h"
#include "base/ui/ListRow.h"
#include "base/ui/Sprite.h"
#include "base/ui/TweenScale.h"
#include "client/gym/InventoryItemData.h"
#include "client/widgets/ItemPicture.h"

namespace tolvex {

// What the player has in store of one item. A tap places one, and he may pull it into the gym.
class StoredItemRow : public ui::RowOf<InventoryItemData> {
public:
    const InventoryItemData& Entry() const { return entry; }
    void Tapped();
    void Pressed();
    void Released();
    void Hidden() override { Released(); } // pulled out to the last one

    DESCRIBED(StoredItemRow)

protected:
    void Fill(const InventoryItemData& data) override;
    std::int64_t IdOf(const InventoryItemData& data) const override { return data.StorageID; }

private:
    void ShowTapIndicator();

    InventoryItemData entry;
    bool isShut = false; // he is led to another one
    Ref<ItemPicture> picture;
    Ref<ui::TweenScale> pop; // when there are more of them than before
    Ref<ui::Label> tier;
    Ref<ui::Label> amount;
    Ref<SceneObject> upgrading;
    Ref<ui::Sprite> vipLevelBadge;
    Ref<SceneObject> held;
    Ref<SceneObject> tapIndicator; // tells who holds it without moving where it can go
};

}
