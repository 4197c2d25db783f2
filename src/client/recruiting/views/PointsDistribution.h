#pragma once

#include "base/ui/Label.h"
#include "client/appearance/FighterFigure.h"
#include "client/fighters/DistributionData.h"
#include "client/fighters/FighterInfo.h"
#include "client/fighters/widgets/PointsDistElement.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

// Hands out the skill points with which the one whom the player is signing begins.
class PointsDistribution : public VekScreen {
public:
    void Open() override;
    void RefreshScreen() override;

    void AcceptPressed();
    void RandomizedPressed();

    DESCRIBED(PointsDistribution)

private:
    void ShowSkills();
    void ShowPoints();
    void StepSkill(PointsDistElement& element, std::int32_t step);
    void Fill();
    void Sign();
    void HandleSigned(const FighterPointer& signedFighter);

    std::optional<DistributionData> data;
    std::vector<Ref<PointsDistElement>> elements;
    TemplateOf<PointsDistElement> element;
    Ref<SceneObject> leftSkills;
    Ref<SceneObject> rightSkills;
    Ref<ui::Label> fighterName;
    Ref<ui::Label> pointsLeft;
    Ref<FighterFigure> figure;
};

}
