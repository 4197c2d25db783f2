#pragma once

#include "client/fighters/FighterInfo.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

class FighterFigure;
class MultiCurrencyDisplay;
namespace ui {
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

class ArenaDivisionUpPopup : public DivisionUpPopupBase {
public:
    void Refresh() override;

    DESCRIBED(ArenaDivisionUpPopup)

private:
    Ref<ui::Sprite> previousIcon, arrow;
    Ref<SceneObject> promotion, demotion; // the light of each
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
