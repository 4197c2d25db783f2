#pragma once

#include "base/engine/Template.h"
#include "client/fighters/FighterInfo.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

class FighterFigure;
class MultiCurrencyDisplay;
namespace ui {
class Carousel;
class Label;
class Sprite;
}

// A fighter has changed division: compares the new bonuses with the old ones.
class DivisionUpPopupBase : public PopupOf<FighterPointer> {
public:
    void Refresh() override;

    DESCRIBED(DivisionUpPopupBase)

protected:
    Ref<ui::Label> fighterName, divisionName, divisionProgress;

private:
    Ref<ui::Sprite> divisionIcon;
    Ref<MultiCurrencyDisplay> reward;
    Ref<ui::Label> damage, health, initiative, mitigation;
    Ref<FighterFigure> figure;
};

// Runs through the badges of all divisions from the old one to the new one.
class ArenaDivisionUpPopup : public DivisionUpPopupBase {
public:
    void Refresh() override;

    DESCRIBED(ArenaDivisionUpPopup)

private:
    void GlideToDivision();
    void TellProgress();
    bool IsUp() const { return currentDivision < prevDivision; }

    Ref<ui::Carousel> badges;
    TemplateOf<ui::Sprite> badge;
    Ref<SceneObject> promotion, demotion; // light effects
    std::int32_t currentDivision = 0;     // as they were when the popup opened
    std::int32_t prevDivision = 0;
};

// The fighter can now take part in the championship.
class GCDivisionUpPopup : public DivisionUpPopupBase {
public:
    void Refresh() override;

    DESCRIBED(GCDivisionUpPopup)

private:
    Ref<ui::Label> gcDisclaimer;
};

}
