#pragma once

#include "base/ui/Label.h"
#include "base/ui/ListRow.h"
#include "client/gym/InventoryItemData.h"
#include "client/widgets/ItemPicture.h"

namespace tolvex {

// What the player has in store of one item. A tap places one, and he may pull it into the gym.
class StoredItemRow : public ui::RowOf<InventoryItemData> {
public:
    const InventoryItemData& Entry() const { return entry; }
    void Tapped();
    void Pressed();

    DESCRIBED(StoredItemRow)

protected:
    void Fill(const InventoryItemData& data) override;
    std::int64_t IdOf(const InventoryItemData& data) const override { return data.StorageID; }

private:
    InventoryItemData entry;
    Ref<ItemPicture> picture;
    Ref<ui::Label> tier;
    Ref<ui::Label> amount;
    Ref<SceneObject> upgrading;
};

}
