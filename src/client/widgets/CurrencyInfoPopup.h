#pragma once

#include "client/screens/views/PopupPanel.h"
#include "shared/enums/CurrencyType.h"

namespace tolvex {

namespace ui {
class Label;
class Sprite;
}

// What a currency is good for, and how one comes by it.
class CurrencyInfoPopup : public PopupOf<CurrencyType> {
public:
    void Refresh() override;

    DESCRIBED(CurrencyInfoPopup)

private:
    Ref<ui::Label> titleLabel;
    Ref<ui::Label> descriptionLabel;
    Ref<ui::Label> howToGetLabel;
    Ref<ui::Sprite> icon;
    Ref<ui::Sprite> glow;
};

// A few words beside the amount that was tapped, with the way to all of them. The next tap anywhere else closes it.
struct CurrencyTip {
    Ref<SceneObject> icon;
    CurrencyType type{};
};
class CurrencyTipPopup : public PopupOf<CurrencyTip> {
public:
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

}
