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

// One thing of a bundle: an amount of a currency, or something to wear or to place.
class PackageContentListItem : public Component {
public:
    // The currency stays the caller's. `showBonusChance`: what the manager's perks may add.
    void InitCurrency(std::shared_ptr<CurrencyData> currency, bool startVisible, bool showBonusChance = false);
    // It comes into view with its picture, which may have to be loaded.
    void InitAsset(std::int32_t assetID, bool startVisible);
    // Comes into view; a bonus is seen first, and then added to the amount.
    void Pop();
    void Dissolve();
    bool HasBonus() const { return OriginalCurrency && OriginalCurrency->Bonus.value_or(0) > 0; }

    std::shared_ptr<CurrencyData> OriginalCurrency; // null for a thing

    DESCRIBED(PackageContentListItem)

private:
    void Finish(bool startVisible, RewardRarity rarity);
    void HandleIcon(std::int32_t assetID, const std::shared_ptr<Texture>& icon);
    Routine PopWithBonus();

    Ref<ui::Sprite> currencyPicture;
    Ref<ui::Picture> contentThumbnailTexture;
    Ref<ui::Label> contentNameLabel;
    Ref<ui::Label> garmentName; // hidden where the item is too small for words
    Ref<ui::Label> bonusLabel;
    Ref<ui::Label> perkBonusLabel;
    Ref<ui::Sprite> rarityEdge;
    Ref<ui::MultiTweener> tweens;

    std::int32_t asset = 0;
    bool startsVisible = true;
};

}
