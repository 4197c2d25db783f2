#pragma once

#include "base/engine/Component.h"
#include "client/shop/IAPController.h"

namespace tolvex {

class BundleContentDisplay;
class PurchaseButton;
class RealtimeTimer;
class SingleCurrencyDisplay;
class SpecialDealStar;
class Texture;
namespace ui {
class Label;
class Picture;
class Sprite;
class Tween;
}

// A product for sale. It updates with its product. A press works only while the product is available; otherwise the
// element shakes. Each kind of product has its own template, which leaves out unused parts.
class IAPStoreElement : public Component {
public:
    // Replaces the product's own texts and price; empty texts change nothing.
    struct Words {
        std::string name;
        std::string description;
        std::string price;
    };
    void Init(const IAPPointer& iapData, const Delegate<const IAPPointer&>& onTapCallback, Words otherWords = {});
    const IAPPointer& IapData() const { return iap; }
    virtual void OnTap();
    // Draws the player's attention to the product.
    void Shake();

    DESCRIBED(IAPStoreElement)

protected:
    // Updates all parts.
    virtual void InitializeUI();

    Ref<PurchaseButton> buy;
    Ref<ui::Label> nameLabel;
    Ref<ui::Label> descriptionLabel;

private:
    void Follow(const IAPPointer& iapData);
    void HandleUpdate(IAPData&) { InitializeUI(); }
    void ShowPicture();
    void ShowClothing(std::int32_t asset, const std::shared_ptr<Texture>& icon);
    void ShowContents();
    void ShowLimit();
    void ShowTimeLeft();

    IAPPointer iap;
    Delegate<const IAPPointer&> onTap;
    Words words;
    std::size_t graphic = 0; // index of the product's picture

    Ref<ui::Label> purchaseLimitLabel;
    Ref<RealtimeTimer> timeLeftTimer; // until the product is replaced or its holiday ends
    Ref<ui::Label> whatYouGetLabel;   // the amount of the main item
    Ref<ui::Sprite> portraitSprite;
    Ref<ui::Picture> clothing; // replaces the portrait when the product is clothing
    Ref<ui::Sprite> ground;    // has the product's colour
    Ref<BundleContentDisplay> contentDisplay;
    Ref<SpecialDealStar> star;
    Ref<SceneObject> popular; // marks a popular product
    Ref<SingleCurrencyDisplay> vipPointsLabel;
    Ref<ui::Tween> deniedShakeTweener;
};

}
