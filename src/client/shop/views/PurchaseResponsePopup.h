#pragma once

#include "base/engine/Template.h"
#include "client/screens/views/PopupPanel.h"
#include "client/shop/IAPPurchaseNotifications.h"

namespace tolvex {

class BundleContentDisplay;
class CurrencyStorm;
class ParticleEffect;
namespace ui {
class Label;
class Sprite;
}

// An important result: the popup can't be closed by accident.
class ResultPopup : public PopupPanel {
public:
    using PopupPanel::Show;
    void Show() override;
    void CloseOnBackButton() override;

    DESCRIBED(ResultPopup)

protected:
    // Celebrates a success with sparks.
    void Sparkle(int count);
    // Shows more coins and sparks for a higher amount.
    void SendCoins(std::int32_t amount, std::int32_t worthOfOne);

private:
    void AllowClosing();

    Ref<SceneObject> closeButton;
    Ref<ParticleEffect> sparksParts;
    TemplateOf<CurrencyStorm> storm;
    bool closeAllowed = false;
};

// The result of a store purchase: the received items, or the reason for the failure.
class PurchaseResponsePopup : public ResultPopup {
public:
    void SetSubject(const tolvex::Subject& given) override { result = given.As<PurchaseResult>(); }
    void Refresh() override;
    void Show() override;

    DESCRIBED(PurchaseResponsePopup)

private:
    bool Succeeded() const { return result.notification.Successful; }
    std::string Heading() const;
    std::string Explanation() const;

    PurchaseResult result;
    Ref<ui::Label> headerLabel;
    Ref<ui::Label> productNameLabel;
    Ref<ui::Label> failReason;
    Ref<SceneObject> successParent; // light effect after a success
    Ref<ui::Sprite> productSprite;
    Ref<ui::Label> productAmount;             // amount of credits
    Ref<BundleContentDisplay> contentDisplay; // items that the player received at once
    bool keepsPicture = false;                // beside the contents, if the product includes more
};

struct PurchasedAmount {
    std::string name;
    std::string picture;
    std::int32_t amount = 0;
};

// The result of buying cash with credits.
class CashPurchaseCompletePopup : public ResultPopup {
public:
    void SetSubject(const tolvex::Subject& given) override { bought = given.As<PurchasedAmount>(); }
    void Refresh() override;
    void Show() override;

    DESCRIBED(CashPurchaseCompletePopup)

private:
    PurchasedAmount bought;
    Ref<ui::Label> nameLabel;
    Ref<ui::Label> amountLabel;
    Ref<ui::Sprite> productSprite;
};

}
