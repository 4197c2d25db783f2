#pragma once

#include "base/engine/Component.h"
#include "client/shop/IAPController.h"

namespace tolvex {

class BundleContentDisplay;
class PurchaseButton;
class SingleCurrencyDisplay;
class SpecialDealStar;
class Texture;
namespace ui {
class Label;
class Picture;
class Sprite;
class Tween;
}

// One product for sale. It follows its product, and a press counts only while it can be had; else
// it shakes its head. Each kind of product has a template of its own, which leaves out what it does not show.
class IAPStoreElement : public Component {
public:
    // What it says in place of the product's own words and price; what is empty stays as it is.
    struct Words {
        std::string name;
        std::string description;
        std::string price;
    };
    void Init(const IAPPointer& iapData, const Delegate<const IAPPointer&>& onTapCallback, Words otherWords = {});
    const IAPPointer& IapData() const { return iap; }
    virtual void OnTap();
    // Draws the player's eye to it.
    void Shake();

    void Destroyed() override;

    DESCRIBED(IAPStoreElement)

protected:
    // Draws everything anew.
    virtual void InitializeUI();

private:
    void Follow(const IAPPointer& iapData);
    void HandleUpdate(IAPData&) { InitializeUI(); }
    void ShowPicture();
    void ShowClothing(std::int32_t asset, const std::shared_ptr<Texture>& icon);
    void ShowContents();
    void ShowLimit();

    IAPPointer iap;
    Delegate<const IAPPointer&> onTap;
    Words words;
    std::size_t graphic = 0; // which of the product's pictures

    Ref<ui::Label> nameLabel;
    Ref<ui::Label> descriptionLabel;
    Ref<ui::Label> purchaseLimitLabel;
    Ref<ui::Label> whatYouGetLabel; // how much of what it is mainly about
    Ref<ui::Sprite> portraitSprite;
    Ref<ui::Picture> clothing; // in the portrait's place, where something to wear is sold
    Ref<ui::Sprite> ground;    // in the product's own colour
    Ref<BundleContentDisplay> contentDisplay;
    Ref<SpecialDealStar> star;
    Ref<SceneObject> popular; // many buy it
    Ref<SingleCurrencyDisplay> vipPointsLabel;
    Ref<PurchaseButton> buy;
    Ref<ui::Tween> deniedShakeTweener;
};

}
