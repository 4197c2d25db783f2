#pragma once

#include "base/ui/Label.h"
#include "base/ui/ListRow.h"
#include "base/ui/Sprite.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/AssetEntryType.h"

#include <optional>

namespace tolvex {

// A tab changes either the name and home, or the asset in one slot.
struct CustomizationKind {
    std::optional<AssetEntryType> type; // nothing: name and home
    ItemIdCounts price;                 // of the changes there
};

class CustomizationTab : public ui::RowOf<CustomizationKind> {
public:
    static std::string NameOf(std::optional<AssetEntryType> type);
    static std::int64_t IdFor(std::optional<AssetEntryType> type) { return type ? static_cast<int>(*type) + 2 : 1; }

    DESCRIBED(CustomizationTab)

protected:
    void Fill(const CustomizationKind& kind) override;
    std::int64_t IdOf(const CustomizationKind& kind) const override { return IdFor(kind.type); }
    void ShowChosen(bool isChosen) override;

private:
    Ref<ui::Sprite> icon;
    Ref<SceneObject> price;
    Ref<ui::Sprite> currency;
    Ref<ui::Label> amount;
};

}
