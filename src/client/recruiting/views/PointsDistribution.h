#pragma once

#include "base/ui/ListView.h"
#include "client/appearance/FighterFigure.h"
#include "client/fighters/widgets/SkillRow.h"
#include "client/recruiting/views/SigningScreen.h"

namespace tolvex {

// Assigns all initial points of a custom fighter. The fighter is signed after the last one.
class PointsDistribution : public SigningScreen {
public:
    void Open() override;
    void RefreshScreen() override;

    void AcceptPressed();
    void RandomizedPressed();

    DESCRIBED(PointsDistribution)

private:
    void ShowPoints();
    void SwellPoints();
    void ShowMove(AllSkillsEnum skill);
    void Give(AllSkillsEnum skill, std::int32_t points);
    void Fill();
    void BackWithPrompt(const Delegate<>& go);
    void CloseWithPrompt(const Delegate<>& go);
    void SignWithPoints();

    DistributionData data;
    AllSkillsEnum shownSkill{}; // the figure demonstrates the last changed skill
    Ref<ui::ListView> skills;
    Ref<ui::Label> fighterName;
    Ref<ui::Label> pointsLeft;
    Ref<FighterFigure> figure;
    Ref<FighterFigure> preview; // may show two fighters
};
}
