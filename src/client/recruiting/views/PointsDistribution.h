#pragma once

#include "base/ui/ListView.h"
#include "client/fighters/widgets/DistributionPoolLabel.h"
#include "client/fighters/widgets/MovePreviewControlSkills.h"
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
    void ShowMove(AllSkillsEnum skill);
    void Give(AllSkillsEnum skill, std::int32_t points);
    void Fill();
    void BackWithPrompt(const Delegate<>& go);
    void CloseWithPrompt(const Delegate<>& go);
    void SignWithPoints();

    DistributionData data;
    Ref<ui::ListView> skills;
    Ref<ui::Label> fighterName;
    Ref<DistributionPoolLabel> pointsLeft;
    Ref<FighterFigure> figure;
    Ref<MovePreviewControlSkills> preview; // replaces the figure after the first press
};
}
