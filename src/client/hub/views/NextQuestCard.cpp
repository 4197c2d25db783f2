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

#include <algorithm>

namespace tolvex {

namespace {

using Formatter = GlobalizationServiceFormatter;

// The quest that the chapter's page highlights. If all quests are done, the chapter itself, because its reward is still
// unclaimed.
UserQuestPointer NextOfStory() {
    const UserQuestPointer chapter = ManagerJourneyController::CurrentChapter();
    if (!chapter || chapter->IsCompleted()) return chapter;
    const auto own = ManagerJourneyController::QuestsOf(*chapter);
    const auto next = std::ranges::find_if(own, &UserQuest::IsInProgress);
    return next != own.end() ? *next : chapter;
}

UserQuestPointer NextOfDay() {
    for (const UserQuestPointer& quest : UserController::UserQuests().GetQuestsWithSorting(QuestType::Daily))
        if (!quest->IsRewarded()) return quest;
    return nullptr;
}

// Quests of the manager's journey use their chapter's name; onboarding steps show their number.
std::string Heading(const UserQuest& quest) {
    const auto& steps = OnboardingQuests::GetSortedOnBoardingSteps();
    const auto step = std::ranges::find(steps, quest.StorageQuestId);
    if (step != steps.end())
        return ScriptLocalization::Screens_Popup_OnboardingPopup::Title(
            Formatter::NumberToString(step - steps.begin() + 1), Formatter::NumberToString(steps.size()));
    const UserQuestPointer chapter = ManagerJourneyController::CurrentChapter();
    return (quest.Type() == QuestType::Story && chapter ? *chapter : quest).LocalizedName();
}

}

DESCRIBE(NextQuestCard, Component) {
    FIELDS(chapterAvatar, claimable, questTitle, questText, progress, questBar, questCount);
}

void NextQuestCard::Created() {
    MessageHub::Instance().Subscribe<QuestsUpdatedGM>({this, [this](const QuestsUpdatedGM&) { Refresh(); }});
    UserController::OnUserUpdated() += {this, [this](UserData&) { Refresh(); }};
    Refresh();
}

UserQuestPointer NextQuestCard::NextQuest() {
    if (!OnboardingQuests::IsLastOnboardingCompleted()) return OnboardingQuests::GetOnboardingQuestDataInProgress();
    const UserQuestPointer quest = NextOfStory();
    return quest ? quest : NextOfDay();
}

void NextQuestCard::Refresh() {
    if (!UserController::HasUserData()) return;
    const UserQuestPointer quest = NextQuest();
    Object().SetActive(quest != nullptr);
    if (!quest) return;
    const bool isStory = quest->Type() == QuestType::Story;
    chapterAvatar->SetSpriteName(isStory ? ManagerJourneyController::CurrentCharacterSprite() : "Quest");
    claimable->SetActive(quest->IsCompleted());
    questTitle->SetText(Heading(*quest));
    questText->SetText(quest->LocalizedDiscription());
    progress->SetActive(quest->IsCompleted() || quest->QuestProgressIsNumberBased());
    const std::int32_t wanted = std::max(quest->ActionCount(), 1);
    const std::int32_t done = quest->IsCompleted() ? wanted : std::min(quest->Progress, wanted);
    questBar->SetValue(static_cast<float>(done) / static_cast<float>(wanted));
    questCount->SetText(ScriptLocalization::Game_Common::Unit1OutOfUnit2(Formatter::NumberToString(done),
                                                                         Formatter::NumberToString(wanted)));
}

}
