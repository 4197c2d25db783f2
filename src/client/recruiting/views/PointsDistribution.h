#pragma once

#include "base/ui/Label.h"
#include "client/appearance/FighterFigure.h"
#include "client/fighters/DistributionData.h"
#include "client/fighters/FighterInfo.h"
#include "client/fighters/widgets/PointsDistElement.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

// Whoever makes a fighter up may also hand out all the points with which he begins. The last one signs him.
class PointsDistribution : public VekScreen {
public:
    void Open() override;
    void RefreshScreen() override;
    void Hidden() override;

    void AcceptPressed();
    void RandomizedPressed();

    DESCRIBED(PointsDistribution)

private:
    void ShowSkills();
    void ShowPoints();
    void StepSkill(PointsDistElement& stepped, std::int32_t step);
    void Fill();
    void BackWithPrompt(const Delegate<>& go);
    void CloseWithPrompt(const Delegate<>& go);
    void Sign();

    DistributionData data;
    AllSkillsEnum shownSkill{}; // the fighter does what the player has touched last
    std::vector<Ref<PointsDistElement>> elements;
    TemplateOf<PointsDistElement> element;
    Ref<SceneObject> leftSkills;
    Ref<SceneObject> rightSkills;
    Ref<ui::Label> fighterName;
    Ref<ui::Label> pointsLeft;
    Ref<FighterFigure> figure;
    Ref<FighterFigure> preview; // of a skill, which may take two
};

}
