#pragma once

#include "base/core/OrderedMap.h"
#include "client/screens/views/PopupPanel.h"
#include "shared/enums/ManagerScoreFactors.h"

#include <vector>

namespace tolvex {

class AvatarDisplay;
class NumberLerper;
class ProgressBarTweener;
namespace ui {
class Label;
class PieChart;
class Sprite;
}

// A part of the score: its points, or an explanation of what counts for it.
class ManagerScoreFactorItem : public Component {
public:
    // The bar has the colour of the factor's slice.
    void Init(ManagerScoreFactors factor, std::int32_t points, std::int32_t most, Color slice);
    void Explain(ManagerScoreFactors factor, std::int32_t weight);
    static std::string GetSpriteName(ManagerScoreFactors factor);

    DESCRIBED(ManagerScoreFactorItem)

private:
    Ref<ui::Sprite> factorIcon;
    Ref<ui::Label> factorName, factorValue;
    Ref<NumberLerper> running;
    Ref<ProgressBarTweener> bar;
};

// The parts of the player's score; the second page explains them.
class ManagerScoreSummaryPopup : public PopupOf<OrderedMap<std::uint8_t, std::int32_t>> {
public:
    void Refresh() override;

    void OnExplanationButton();
    void OnTopManager();
    void OnChangeAvatar();

    DESCRIBED(ManagerScoreSummaryPopup)

private:
    void ShowFactors();
    void ShowExplanation();

    Ref<AvatarDisplay> managerAvatar;
    Ref<ui::Label> managerName, gymName, explanationButtonLabel;
    Ref<NumberLerper> managerTotalScoreLabel;
    Ref<SceneObject> topManagerButton;
    Ref<ui::PieChart> shares;
    std::vector<Ref<ManagerScoreFactorItem>> factorItems; // one for each factor
    bool showingExplanation = false;
};

}
