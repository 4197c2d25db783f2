/*
 * Points the player to the quest card, either with a dialogue that blocks the rest of the screen
 * or with a plain arrow. The hub calls CheckToShowManagerJourneyButtonArrow, which picks one of
 * the two or neither, and HideGuide takes down whichever is showing. A stored preference remembers
 * the dialogue between starts, while ArrowMemory lasts as long as the program and so outlives the
 * button.
 */
#include "client/hub/views/ManagerJourneyMainButton.h"

#include "base/core/Process.h"
#include "base/core/Texts.h"
#include "base/ui/Widget.h"
#include "client/foundation/ClientStorageConfig.h"
#include "client/foundation/Constant.h"
#include "client/foundation/FirstSteps.h"
#include "client/foundation/Service.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/hub/views/MainScreen.h"
#include "client/quests/ManagerJourneyController.h"
#include "client/screens/IDialogueService.h"
#include "client/screens/ScreenBlockManager.h"
#include "client/screens/ScreenElementsHelper.h"

namespace tolvex {

DESCRIBE(ManagerJourneyMainButton, Component) {}

namespace {

struct ArrowMemory {
    bool hasAppeared = false; // since the program started
};

std::string SeenKey(std::int32_t chapter) {
    return Constant::PlayerPref::VisitedManagerJourneyTutorial + std::to_string(chapter);
}

// After two quests the player needs no explanation.
bool ShouldExplain(const UserQuest& chapter) {
    // In chapter 1 with one completed quest this is true until the dialogue has been shown; with
    // two completed quests, or in chapter 2, it is false.
    const std::int32_t number = chapter.StorageData()->ActionValue;
    return number == 1 && ManagerJourneyController::GetCompletedQuestCount(chapter) <= 1 &&
           !ManagerJourneyMainButton::HasExplained();
}

}

bool ManagerJourneyMainButton::HasExplained() {
    return UserPlayerPrefs::GetBool(SeenKey(1), false);
}

void ManagerJourneyMainButton::CheckToShowManagerJourneyButtonArrow(MainScreen& hub) {
    home = &hub;
    const UserQuestPointer chapter = ManagerJourneyController::CurrentChapter();
    if (IsOnboardingRunning() || !chapter || explains || MainScreen::IsCityMapOpened()) return;
    if (ShouldExplain(*chapter)) return Explain();
    const auto last =
        ClientStorageConfig::GetConfigValue<std::int32_t>(ClientConfigType::MaxMJChapterNumberToShowMJIndicator);
    // The order matters: a chapter past the limit returns before the exchange and leaves the mark
    // alone. Within the limit, the first call finds false, sets the mark and goes on to the arrow,
    // and later calls return here.
    if (chapter->StorageData()->ActionValue > last || std::exchange(Process::Get<ArrowMemory>().hasAppeared, true))
        return;
    arrow = ScreenElementsHelper::GetPointingWidgetArrow(*GetComponent<ui::Widget>());
}

void ManagerJourneyMainButton::Explain() {
    // Set before the dialogue starts, so that HideGuide cleans up even if the hub is hidden before
    // then, and a repeated check does not start a second dialogue.
    explains = true;
    ui::Widget& card = *GetComponent<ui::Widget>();
    const Delegate<> speaks(this, [this, &card] {
        // If the screen cannot be blocked, the guide is withdrawn by a separate call, not from
        // inside the dialogue's own start action. The preference stays unset, so the explanation
        // can come another time.
        if (!ScreenBlockManager::TryBlockScreen({&card}))
            return CallLater({this, &ManagerJourneyMainButton::HideGuide}, 0);
        home->FadeMJUnneededAnchors();
        UserPlayerPrefs::SetBool(SeenKey(1), true);
        Process::Get<ArrowMemory>().hasAppeared = true;
    });
    Service::Get<IDialogueService>().Show({.text = Texts::Get("Tutorial/Onboarding/message_35"),
                                           .position = DialogueData::GetPosition(DialoguePosition::Bottom),
                                           .avatar = DialogueAvatar::Boss,
                                           .holdDuration = 0.5F, // time for the hub to appear
                                           .canHideOnTap = false,
                                           .onStartAction = speaks});
    currentTutorialHighlight = ScreenElementsHelper::GetWidgetHighlight(card);
}

void ManagerJourneyMainButton::HideGuide() {
    // The arrow can exist without the dialogue, so it goes before the check of explains.
    if (arrow) arrow->Object().Destroy();
    // Lets the rest run once per dialogue, although both the hub and Hidden may call this.
    if (!std::exchange(explains, false)) return;
    if (currentTutorialHighlight) currentTutorialHighlight->Object().Destroy();
    Service::Get<IDialogueService>().Hide();
    ScreenBlockManager::UnblockScreen();
    if (home) home->UnfadeMJUnneededAnchors();
}

}
