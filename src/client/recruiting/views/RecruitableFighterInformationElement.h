#pragma once

#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "client/appearance/FighterFigure.h"
#include "client/appearance/FighterPortrait.h"
#include "client/recruiting/RecruitableFighter.h"

namespace tolvex {

// A recruit's card. In the middle, it shows a live figure and more details.
class RecruitableFighterInformationElement : public Component {
public:
    Event<RecruitableFighterInformationElement&> OnClicked;

    void UpdateData(const RecruitableFighter& candidate);
    const RecruitableFighter& Fighter() const { return fighter; }
    // Call when fighters have joined or left the weight class.
    void RefreshOwnedInWeightclass();
    void SetCentered(bool isCentered);
    bool ShouldAllowThisWeightclass() const { return isAllowed; }
    void OnClickElement() { OnClicked(*this); }

    DESCRIBED(RecruitableFighterInformationElement)

private:
    RecruitableFighter fighter;
    bool isAllowed = false;
    Ref<FighterFigure> figure;
    Ref<FighterPortrait> portrait;
    Ref<ui::Sprite> beam;
    Ref<ui::Label> name;
    Ref<ui::Label> weight;
    Ref<ui::Sprite> flag;
    Ref<ui::Label> origin;
    Ref<ui::Label> othersInClass;
    Ref<ui::Label> points;
    Ref<ui::Label> age;
    Ref<ui::Label> height;
    Ref<SceneObject> more;
};

}
