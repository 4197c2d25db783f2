#pragma once

#include "client/campaign/CampaignFighterWrapper.h"
#include "client/screens/views/VekScreen.h"
#include "client/widgets/MilestoneChest.h"

#include <optional>

namespace tolvex {

class MilestoneHandler;
class MultiCurrencyDisplay;
class StageDisplayStyler;
namespace ui {
class ListRow;
class ListView;
class ProgressBar;
}

// The campaign: the ladder of each weight class on the left, and in the light whoever stands on the next step of one.
class CampaignScreen : public VekScreen {
public:
    const std::vector<QuestAction>& ActionsToTriggerChapterQuestBanner() const override;
    void Init() override;
    void ReturnTo() override;
    void RefreshScreen() override;

    void ChooseFighter();
    void SkipWinAnimation();

    DESCRIBED(CampaignScreen)

private:
    void RefreshCampaignData(bool refresh);
    void HandleLoaded(bool succeeded);
    void UpdateAllElements();
    void HandleRowPressed(ui::ListRow& row);
    void OnSelectElement(std::uint8_t weightClass);
    void ShowOpponent(const CampaignFighterWrapper& opponent);
    void ShowMilestone();
    void ClaimMilestone(std::int32_t milestone);
    void SetupGrowthFund();
    void StartFight(const FighterPointer& fighter);
    Routine PlayVictoryAnimation(std::uint8_t weightClass);

    Ref<ui::ListView> elements;
    Ref<ui::Label> stageLabel, fighterName, levelLabel, milestoneProgress, disclaimer;
    Ref<MultiCurrencyDisplay> rewards;
    Ref<StageDisplayStyler> styler;
    Ref<MilestoneHandler> milestone;
    Ref<SceneObject> growthFund;
    Ref<ui::Label> growthFundLabel;
    Ref<ui::ProgressBar> growthFundProgress;
    Ref<SceneObject> opponentFigure, fightButton, milestonePart, details, victory;
    Ref<ui::Label> victoryStage;
    std::optional<CampaignFighterWrapper> opponent;
    std::optional<std::uint8_t> won; // to be celebrated when the ladder has come anew
};

}
