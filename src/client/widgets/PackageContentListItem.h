#pragma once

#include "base/engine/Component.h"
#include "client/player/CurrencyData.h"
#include "client/player/RewardRarity.h"

namespace tolvex {

class Texture;
namespace ui {
class Label;
class MultiTweener;
class Picture;
class Sprite;
}

// One item of a bundle: an amount of a currency, clothes, or a gym item.
class PackageContentListItem : public Component {
public:
    void InitCurrency(std::shared_ptr<CurrencyData> currency, bool startVisible);
    // Appears when its picture has loaded.
    void InitAsset(std::int32_t assetID, bool startVisible);
    // Appears with an animation; a bonus is shown first and then added to the amount.
    void Pop();
    void Dissolve();
    bool HasBonus() const { return OriginalCurrency && OriginalCurrency->Bonus.value_or(0) > 0; }

    std::shared_ptr<CurrencyData> OriginalCurrency; // null for clothes and gym items

    DESCRIBED(PackageContentListItem)

private:
    void Finish(bool startVisible, RewardRarity rarity);
    void HandleIcon(std::int32_t assetID, const std::shared_ptr<Texture>& icon);
    Routine PopWithBonus();

    Ref<ui::Sprite> currencyPicture;
    Ref<ui::Picture> contentThumbnailTexture;
    Ref<ui::Label> contentNameLabel;
    Ref<ui::Label> garmentName; // hidden if the item is too small for text
    Ref<ui::Label> bonusLabel;
    Ref<ui::Sprite> rarityEdge;
    Ref<ui::MultiTweener> tweens;

    std::int32_t asset = 0;
    bool startsVisible = true;
};

}
