#pragma once

#include "base/ui/DragTaker.h"
#include "base/ui/PointerListener.h"
#include "client/screens/views/PopupPanel.h"
#include "shared/enums/CurrencyType.h"

namespace tolvex {

namespace ui {
class Label;
class ScrollView;
class Sprite;
}

// Explains what a currency is for and how to get it.
class CurrencyInfoPopup : public PopupOf<CurrencyType> {
public:
    void Refresh() override;

    // For a price that the player can't pay and that isn't sold: shows `message`, and where the currency comes from.
    static void ShowMissing(CurrencyType currency, const std::string& message);

    DESCRIBED(CurrencyInfoPopup)

private:
    Ref<ui::Label> titleLabel;
    Ref<ui::Label> descriptionLabel;
    Ref<ui::Label> howToGetLabel;
    Ref<ui::Sprite> icon;
    Ref<ui::Sprite> glow;
};

// A short tip beside the tapped amount, with a link to the full text. The next tap elsewhere closes it or moves it to
// another amount.
struct CurrencyTip {
    Ref<SceneObject> icon;
    CurrencyType type{};
};
class CurrencyTipPopup : public PopupOf<CurrencyTip> {
public:
    using PopupPanel::Show;
    void Show() override;
    void Refresh() override;
    void OnInfoClick();

    DESCRIBED(CurrencyTipPopup)

private:
    void PlaceBesideIcon();

    Ref<ui::Label> currencyName;
    Ref<ui::Label> currencyDescription;
    Ref<ui::Label> learnMore;
    Ref<ui::Sprite> currencyIcon;
    Ref<SceneObject> tip;
};

// The area around the tip. It passes input on: a tap explains the amount there, a drag scrolls the list there.
class CurrencyTipBackground : public Component, public ui::PointerListener, public ui::DragTaker {
public:
    void OnClick() override;
    bool WantsDrag(Vector2) const override { return true; }
    void OnDragTaken() override;
    void OnDragMoved(Vector2 delta) override;
    void OnDragLeft() override;

    DESCRIBED(CurrencyTipBackground)

private:
    CurrencyTipPopup& Tip() const { return *Object().GetComponentInParent<CurrencyTipPopup>(); }

    Ref<ui::ScrollView> dragScrollView;
};
}
