/*
 * Picks one quest to recommend and draws it. NextQuest chooses the source, and Refresh fills the
 * card from its result, with ShowChapter for the count of the surrounding chapter. Created
 * subscribes to quest updates and user updates and then draws once. The chosen quest isn't stored,
 * so each Refresh chooses again.
 */
#include "client/hub/views/NextQuestCard.h"

#include "base/ui/Label.h"
#include "base/ui/ProgressBar.h"
#include "base/ui/Sprite.h"
#include "client/foundation/GameNotificationMessages.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/UserController.h"
#include "client/player/UserQuests.h"
#include "client/quests/ManagerJourneyController.h"
#include "client/quests/OnboardingQuests.h"
#include "texts/Common.h"
#include "texts/Hub.h"
#include "texts/Popups.h"

#include <algorithm>

namespace tolvex {

namespace {

using Formatter = GlobalizationServiceFormatter;

// The quest that the chapter's page highlights. If all quests are done, the chapter itself, because its reward is still
// unclaimed.
UserQuestPointer NextOfStory() {
    const UserQuestPointer chapter = ManagerJourneyController::CurrentChapter();
    // Null passes through here, which lets NextQuest fall back to the daily quests. A completed
    // chapter is returned before its quests are searched.
    if (!chapter || chapter->IsCompleted()) return chapter;
    const auto own = ManagerJourneyController::QuestsOf(*chapter);
    const auto next = std::ranges::find_if(own, &UserQuest::IsInProgress);
    return next != own.end() ? *next : chapter;
}

UserQuestPointer NextOfDay() {
    // The first quest in the sorted order whose reward hasn't been collected, so a completed quest
    // stays on the card until then.
    for (const UserQuestPointer& quest : UserController::UserQuests().GetQuestsWithSorting(QuestType::Daily))
        if (!quest->IsRewarded()) return quest;
    return nullptr;
}

// The chapter of a quest of the manager's journey; null for other quests.
UserQuestPointer ChapterOf(const UserQuest& quest) {
    return quest.Type() == QuestType::Story ? ManagerJourneyController::CurrentChapter() : nullptr;
}

// Onboarding steps show their number, and quests of the manager's journey the number of their chapter.
std::string Heading(const UserQuest& quest) {
    const auto& steps = OnboardingQuests::GetSortedOnBoardingSteps();
    const auto step = std::ranges::find(steps, quest.StorageQuestId);
    // The difference counts from zero: for the third of five steps it is 2, and the title gets 3
    // and 5.
    if (step != steps.end())
        return ScriptLocalization::Screens_Popup_OnboardingPopup::Title(
            Formatter::NumberToString(step - steps.begin() + 1), Formatter::NumberToString(steps.size()));
    const UserQuestPointer chapter = ChapterOf(quest);
    return chapter ? ScriptLocalization::Screens_Popup_MangerJourneyPopup::Chapter(
                         Formatter::NumberToString(chapter->StorageData()->ActionValue))
                   : quest.LocalizedName();
}

}

DESCRIBE(NextQuestCard, Component) {
    FIELDS(chapterAvatar, claimable, questTitle, questsLabel, chapterBar, questText, progress, questBar, questCount);
}

void NextQuestCard::Created() {
    MessageHub::Instance().Subscribe<QuestsUpdatedGM>({this, [this](const QuestsUpdatedGM&) { Refresh(); }});
    UserController::OnUserUpdated() += {this, [this](UserData&) { Refresh(); }};
    Refresh();
}

UserQuestPointer NextQuestCard::NextQuest() {
    // Until the last onboarding step is completed, there is no fallback to story or daily quests.
    // If no step is in progress, the result is null.
    if (!OnboardingQuests::IsLastOnboardingCompleted()) return OnboardingQuests::GetOnboardingQuestDataInProgress();
    const UserQuestPointer quest = NextOfStory();
    return quest ? quest : NextOfDay();
}

void NextQuestCard::Refresh() {
    // Created calls this without waiting for user data. If there is none yet, the card stays as it
    // is until a later update.
    if (!UserController::HasUserData()) return;
    const UserQuestPointer quest = NextQuest();
    // Must come before the return, because this is what hides the card when there is no task.
    Object().SetActive(quest != nullptr);
    if (!quest) return;
    const UserQuestPointer chapter = ChapterOf(*quest);
    ShowChapter(chapter.get());
    chapterAvatar->SetSpriteName(chapter ? ManagerJourneyController::CurrentCharacterSprite() : "Quest");
    claimable->SetActive(quest->IsCompleted());
    questTitle->SetText(Heading(*quest));
    questText->SetText(quest->LocalizedDiscription());
    // NextOfStory can return the chapter itself. The chapter's bar already shows that count, so
    // the quest's own bar is hidden.
    const bool isChapter = chapter && chapter->StorageQuestId == quest->StorageQuestId;
    progress->SetActive(!isChapter && (quest->IsCompleted() || quest->QuestProgressIsNumberBased()));
    // At least 1, because the bar's value is divided by it. If 5 are wanted, a progress of 7 is
    // cut to 5 and the bar shows 1. A completed quest counts as full, whatever its progress says.
    const std::int32_t wanted = std::max(quest->ActionCount(), 1);
    const std::int32_t done = quest->IsCompleted() ? wanted : std::min(quest->Progress, wanted);
    questBar->SetValue(static_cast<float>(done) / static_cast<float>(wanted));
    questCount->SetText(ScriptLocalization::Game_Common::Unit1OutOfUnit2(Formatter::NumberToString(done),
                                                                         Formatter::NumberToString(wanted)));
}

void NextQuestCard::ShowChapter(const UserQuest* chapter) {
    questsLabel->Object().SetActive(chapter);
    chapterBar->Object().SetActive(chapter);
    if (!chapter) return;
    const std::int32_t done = ManagerJourneyController::GetCompletedQuestCount(*chapter);
    // A count of 0 becomes 1 to keep the division valid. With 3 of 12 quests done, the bar gets
    // 0.25.
    const std::int32_t all = std::max(chapter->ActionCount(), 1);
    questsLabel->SetText(ScriptLocalization::Screens_Main::ManagerJourneyButtonQuests(Formatter::NumberToString(done),
                                                                                      Formatter::NumberToString(all)));
    chapterBar->SetValue(static_cast<float>(done) / static_cast<float>(all));
}

}
