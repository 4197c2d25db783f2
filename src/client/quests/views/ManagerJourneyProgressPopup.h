#pragma once

#include "base/engine/Template.h"
#include "client/player/UserQuests.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

class BundleContentDisplay;
class MultiCurrencyDisplay;
class MultiUnlockDisplay;
class Texture;
struct FinishedChapter;
namespace ui {
class Button;
class Label;
class Picture;
class ProgressBar;
class ScrollView;
class Sprite;
class Widget;
}

// A quest on the road through a chapter: its character, the task, and the progress.
class ManagerJourneyQuestItem : public Component {
public:
    Event<ManagerJourneyQuestItem&> OnPressed;

    void UpdateItemData(const UserQuest& quest, std::int16_t character, bool isChosen);
    // Shows the reward at the end of the road.
    void ShowReward(std::int32_t done, std::int32_t all);
    void Press() { OnPressed(*this); }

    DESCRIBED(ManagerJourneyQuestItem)

private:
    Ref<ui::Sprite> figure;
    Ref<ui::Sprite> road;
    Ref<ui::Sprite> place;
    Ref<ui::Sprite> sign;
    Ref<ui::Label> task;
    Ref<ui::ProgressBar> bar;
    Ref<ui::Label> count;
};

// The current chapter: a road with a character for each quest, and a chest at the end. One quest is selected, and the
// button starts it.
class ManagerJourneyProgressPopup : public PopupPanel {
public:
    void Created() override;
    void Refresh() override;
    void Shown() override;
    void CloseOnBackButton() override;
    void OnGoClicked();
    void OnClaimClicked();
    void OnReplayPressed();
    void ForgetPicture();

    DESCRIBED(ManagerJourneyProgressPopup)

private:
    void ShowChapter();
    void ShowRoad();
    void ScrollToChosen();
    void ShowButton();
    void Choose(ManagerJourneyQuestItem& item);
    void HandleClaimed(const FinishedChapter& finished);
    void HandleRefused(std::int16_t code);

    TemplateOf<ManagerJourneyQuestItem> stop;
    TemplateOf<ManagerJourneyQuestItem> chosenStop;
    TemplateOf<ManagerJourneyQuestItem> chest;
    TemplateOf<ManagerJourneyQuestItem> openChest;
    Ref<ui::Picture> chapterTexture;
    Ref<ui::Label> chapterText;
    Ref<ui::Label> chapterTitle;
    Ref<ui::Label> chapterDescription;
    Ref<ui::ScrollView> questsScrollview;
    Ref<SceneObject> questsGrid;
    Ref<MultiCurrencyDisplay> reward;
    Ref<BundleContentDisplay> clothes;
    Ref<MultiUnlockDisplay> unlocks;
    // Only one of them is visible.
    Ref<SceneObject> goButton;
    Ref<SceneObject> fightButton;
    Ref<SceneObject> claimButton;
    Ref<SceneObject> replayButton;

    UserQuestPointer chapter;
    UserQuests::Quests quests; // completed ones first
    std::size_t chosen = 0;    // an index after the last quest selects the chest
    std::vector<Ref<ManagerJourneyQuestItem>> questItems;
    std::int32_t shownPicture = 0;
    std::int32_t dueDeal = 0;             // of the claimed chapter, until the player has seen it
    std::shared_ptr<const void> claiming; // blocks the screen until the server has responded
};

}
