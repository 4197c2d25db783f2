#include "client/hub/views/NextQuestCard.h"

#include "base/ui/Label.h"
#include "base/ui/ProgressBar.h"
#include "client/foundation/GameNotificationMessages.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/UserController.h"
#include "client/player/UserQuests.h"
#include "texts/Common.h"

#include <algorithm>

namespace tolvex {

namespace {

bool IsChapter(const UserQuestPointer& quest) {
    return quest->ActionCode() == QuestAction::CompleteChapterX;
}

UserQuestPointer FirstOpen(QuestType type) {
    const auto quests = UserController::UserQuests().GetQuestsWithSorting(type);
    const auto open = std::ranges::find_if(
        quests, [](const UserQuestPointer& quest) { return !quest->IsRewarded() && !IsChapter(quest); });
    return open == quests.end() ? nullptr : *open;
}

// The story's quests stand under the name of their chapter.
std::string Heading(const UserQuest& quest) {
    if (quest.Type() != QuestType::Story) return quest.LocalizedName();
    const auto quests = UserController::UserQuests().GetQuests(QuestType::Story);
    const auto chapter = std::ranges::find_if(
        quests, [](const UserQuestPointer& other) { return IsChapter(other) && !other->IsRewarded(); });
    return (chapter == quests.end() ? quest : **chapter).LocalizedName();
}

}

DESCRIBE(NextQuestCard) {
    d.Base<Component>()
        .Field("questTitle", &NextQuestCard::questTitle)
        .Field("questText", &NextQuestCard::questText)
        .Field("progress", &NextQuestCard::progress)
        .Field("questBar", &NextQuestCard::questBar)
        .Field("questCount", &NextQuestCard::questCount);
}

void NextQuestCard::Created() {
    MessageHub::Instance().Subscribe<QuestsUpdatedGM>({this, [this](const QuestsUpdatedGM&) { Refresh(); }});
    UserController::OnUserUpdated() += {this, [this](UserData&) { Refresh(); }};
    Refresh();
}

UserQuestPointer NextQuestCard::NextQuest() {
    for (const QuestType type : {QuestType::OneTime, QuestType::Story, QuestType::Daily})
        if (const auto quest = FirstOpen(type)) return quest;
    return nullptr;
}

void NextQuestCard::Refresh() {
    if (!UserController::HasUserData()) return;
    const UserQuestPointer quest = NextQuest();
    Object().SetActive(quest != nullptr);
    if (!quest) return;
    questTitle->SetText(Heading(*quest));
    questText->SetText(quest->LocalizedDiscription());
    progress->SetActive(quest->IsCompleted() || quest->QuestProgressIsNumberBased());
    const std::int32_t wanted = std::max(quest->ActionCount(), 1);
    const std::int32_t done = quest->IsCompleted() ? wanted : std::min(quest->Progress, wanted);
    questBar->SetValue(static_cast<float>(done) / static_cast<float>(wanted));
    using Formatter = GlobalizationServiceFormatter;
    questCount->SetText(ScriptLocalization::Game_Common::Unit1OutOfUnit2(Formatter::NumberToString(done),
                                                                         Formatter::NumberToString(wanted)));
}

}
