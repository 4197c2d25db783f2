/*
 * Shows a chapter quest as a banner on screens whose actions match it. Banners listens for opened
 * screens, picks the quest, and creates, reuses or removes the banner; Init then hands over the
 * quest. From then on the banner looks the quest up by its id whenever quests are updated or it is
 * shown again. Two routines drive it: appearing for the timed entrance, and completing for the
 * farewell, which ends with the object destroying itself. While completing runs, the texts are
 * frozen and no entrance starts.
 */
#include "client/quests/views/ChapterQuestPopoutBanner.h"

#include "base/core/Process.h"
#include "base/engine/Template.h"
#include "base/ui/Label.h"
#include "base/ui/MultiTweener.h"
#include "base/ui/Pointers.h"
#include "base/ui/ProgressBar.h"
#include "base/ui/Sprite.h"
#include "base/ui/VekInput.h"
#include "client/foundation/FirstSteps.h"
#include "client/foundation/GameNotificationMessages.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/GameMoments.h"
#include "client/quests/AchievementManager.h"
#include "client/quests/ManagerJourneyController.h"
#include "client/quests/views/QuestProgressPopup.h"
#include "client/screens/ScreensManager.h"
#include "texts/Common.h"
#include "texts/Popups.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(ChapterQuestPopoutBanner, Component) {
    FIELDS(anchor, parentTweener, says, characterPortrait, chapterLabel, questDescription, questProgressBar,
           questCounter, completedFX, delayBeforeAppear, delayBeforeExpand, initialExpandedDuration,
           delayBeforeDestroy);
    HANDLERS(ToggleBanner);
}

void ChapterQuestPopoutBanner::Created() {
    MessageHub::Instance().Subscribe<QuestsUpdatedGM>({this, [this](const QuestsUpdatedGM&) { UpdateQuestInfo(); }});
}

void ChapterQuestPopoutBanner::Init(const UserQuest& quest) {
    // Set first, because UpdateQuestInfo finds the quest by this id.
    displayedUserQuestID = quest.StorageQuestId;
    characterPortrait->SetSpriteName(ManagerJourneyController::CurrentCharacterSprite());
    UpdateQuestInfo();
}

void ChapterQuestPopoutBanner::SetYOffset(int offset) {
    anchor->SetAnchor(ui::Side::Top, {Ref(&Object()), 1, -static_cast<float>(offset)});
}

void ChapterQuestPopoutBanner::Shown() {
    // The id is 0 until Init.
    if (displayedUserQuestID != 0) UpdateQuestInfo(); // the quest may have progressed in the meantime
    // UpdateQuestInfo may just have started the farewell, which must not run beside the entrance.
    if (!completing.IsRunning()) appearing = StartRoutine(Appear());
}

void ChapterQuestPopoutBanner::UpdateQuestInfo() {
    const UserQuestPointer quest = AchievementManager::GetQuestData(displayedUserQuestID);
    if (!quest || completing.IsRunning()) return;
    using Formatter = GlobalizationServiceFormatter;
    // At least 1, because it is the divisor below: a count of 0 gives 1, and progress 3 of 4 sets
    // the bar to 0.75.
    const std::int32_t wanted = std::max(quest->ActionCount(), 1);
    if (const UserQuestPointer chapter = ManagerJourneyController::CurrentChapter())
        chapterLabel->SetText(Screens_Popup_MangerJourneyPopup::ChapterInPopup(
            Formatter::NumberToString(chapter->StorageData()->ActionValue),
            Formatter::NumberToString(ManagerJourneyController::GetTotalNumberOfChapters())));
    questDescription->SetText(quest->LocalizedDiscription());
    const bool isCounted = quest->QuestProgressIsNumberBased();
    questProgressBar->SetValue(isCounted ? static_cast<float>(quest->Progress) / static_cast<float>(wanted) : 0);
    questCounter->SetText(isCounted ? Game_Common::Unit1OutOfUnit2(Formatter::NumberToString(quest->Progress),
                                                                   Formatter::NumberToString(wanted))
                                    : std::string(Game_Common::QuestIncomplete));
    // A hidden banner doesn't start the farewell; Shown calls this method again and makes up for
    // it.
    if (!quest->IsInProgress() && Object().ActiveInHierarchy()) completing = StartRoutine(Complete());
}

void ChapterQuestPopoutBanner::ToggleBanner() {
    // Otherwise the entrance would later open or close the text against the player's choice.
    appearing.Stop();
    Expand(!says->ActiveSelf());
}

// Closes when the player presses something else, or while a quest's progress is shown.
void ChapterQuestPopoutBanner::Frame() {
    if (says->ActiveSelf() && QuestProgressPopup::IsRunning()) return ToggleBanner();
    if (!says->ActiveSelf() || !ui::VekInput::GetMouseButtonDown(0)) return;
    const SceneObject* const under = ui::Pointers::Get().ObjectAt(ui::VekInput::mousePosition());
    // Presses on the banner are left to its own handler; closing here as well would let the tab
    // open it again.
    if (!under || under->GetComponentInParent<ChapterQuestPopoutBanner>() != this) ToggleBanner();
}

void ChapterQuestPopoutBanner::Expand(bool expand) {
    says->SetActive(expand);
}

// With the default delays the text opens after 1.5 seconds and closes at 6.5.
Routine ChapterQuestPopoutBanner::Appear() {
    Expand(false);
    parentTweener->ResetAll(ui::Tweeners::Listed);
    co_await Seconds(delayBeforeAppear);
    parentTweener->TweenAllForward(ui::Tweeners::Listed);
    co_await Seconds(delayBeforeExpand);
    Expand(true);
    co_await Seconds(initialExpandedDuration);
    Expand(false);
}

Routine ChapterQuestPopoutBanner::Complete() {
    appearing.Stop();
    Expand(false);
    completedFX->SetActive(true);
    co_await Seconds(delayBeforeDestroy);
    Object().Destroy();
}

// Screens with a banner

namespace {

struct Banners : Trackable {
    Banners() { ScreensManager::Instance().OnScreenOpened += {this, &Banners::TryToShowChapterQuestBanner}; }

    void TryToShowChapterQuestBanner(VekScreen& screen) {
        const auto& actions = screen.ActionsToTriggerChapterQuestBanner();
        const UserQuestPointer chapter = actions.empty() ? nullptr : ManagerJourneyController::CurrentChapter();
        // Includes inactive ones, so a hidden banner is reused instead of doubled.
        auto* banner = screen.Object().GetComponentInChildren<ChapterQuestPopoutBanner>(Inactive::Include);
        // Without a chapter, or during onboarding, the list is empty, so the search finds nothing
        // and an old banner is removed.
        const auto quests =
            chapter && !IsOnboardingRunning() ? ManagerJourneyController::QuestsOf(*chapter) : UserQuests::Quests();
        // The first match still in progress wins, in the order of QuestsOf.
        const auto wanted = std::ranges::find_if(quests, [&](const UserQuestPointer& quest) {
            return quest->IsInProgress() && std::ranges::count(actions, quest->ActionCode()) != 0;
        });
        if (wanted == quests.end()) {
            if (banner) banner->Object().Destroy();
            return;
        }
        if (!banner) {
            banner = TemplateOf<ChapterQuestPopoutBanner>("GUI/ScreenElements/ChapterQuestPopoutBanner")
                         .Make(&screen.Object());
            banner->SetYOffset(screen.ChapterQuestBannerYOffset());
        }
        // A reused banner may get another quest here; its offset stays as set at creation.
        banner->Init(**wanted);
    }
};

}

TAKE_PART(InitializeControllers, FeatureStage::Quests, [] { Process::Get<Banners>(); });

}
