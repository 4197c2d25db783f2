/*
 * Holds the references to the screen's widgets and the little state that lasts between calls: the
 * opponent on display and a victory still to be celebrated. Loading and claiming finish in
 * callbacks, so their results arrive after the method that started them has returned.
 */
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

// The campaign: the ladders of all weight classes on the left, and the next opponent of the selected one.
class CampaignScreen : public VekScreen {
public:
    const std::vector<QuestAction>& ActionsToTriggerChapterQuestBanner() const override;
    void Init() override;
    void RefreshScreen() override;
    void ShowNavigation(const NavigationStep& step) override;

    void ChooseFighter();
    void OpenGrowthFund();
    void SkipWinAnimation();

    DESCRIBED(CampaignScreen)

private:
    void HandleLoaded(bool succeeded);
    void UpdateAllElements();
    void HandleRowPressed(ui::ListRow& row);
    // Takes a weight class, not a row index; HandleRowPressed translates between them.
    void OnSelectElement(std::uint8_t weightClass);
    void ShowOpponent(const CampaignFighterWrapper& opponent);
    void ShowMilestone();
    void ClaimMilestone(std::int32_t milestone);
    void SetupGrowthFund();
    void StartFight(const FighterPointer& fighter);
    // A routine that waits between its steps; start it with StartRoutine, as HandleLoaded does.
    Routine PlayVictoryAnimation(std::uint8_t weightClass);

    Ref<ui::ListView> elements;
    Ref<ui::Label> stageLabel, fighterName, levelLabel, milestoneProgress, disclaimer;
    Ref<MultiCurrencyDisplay> rewards;
    Ref<StageDisplayStyler> styler;
    Ref<MilestoneHandler> milestone;
    Ref<SceneObject> growthFund;
    Ref<ui::Label> growthFundLabel, growthFundOffer;
    Ref<ui::ProgressBar> growthFundProgress;
    Ref<SceneObject> opponentFigure, fightButton, milestonePart, details, victory;
    Ref<ui::Label> victoryStage;
    // Empty until the first ShowOpponent. ShowMilestone, ClaimMilestone and ChooseFighter
    // dereference it, so they must not run earlier.
    std::optional<CampaignFighterWrapper> opponent;
    std::optional<std::uint8_t> won; // celebrated when the ladder has been reloaded
};

}
