#pragma once

#include "base/ui/Label.h"
#include "client/appearance/FighterFigure.h"
#include "client/fighters/widgets/PointsDistElement.h"
#include "client/recruiting/DistributionData.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

// Hands out skill points: those of a fighter, or all with which somebody new begins. It is opened with the fighter, or with
// nobody for the one whom the player is signing.
class PointsDistribution : public VekScreen {
public:
    void Take(const tolvex::Subject& given) override;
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
    void Assign();
    void HandleAssigned();

    FighterPointer fighter; // null for somebody new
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
