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

// A fighter has changed his division: what he has there, beside what he had before.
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

// The badges of all divisions run from the one he had to the one he has now.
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
    Ref<SceneObject> promotion, demotion; // the light of each
    std::int32_t currentDivision = 0;     // as they were when it was shown
    std::int32_t prevDivision = 0;
};

// He may fight in the championship now.
class GCDivisionUpPopup : public DivisionUpPopupBase {
public:
    void Refresh() override;

    DESCRIBED(GCDivisionUpPopup)

private:
    Ref<ui::Label> gcDisclaimer;
};

}
