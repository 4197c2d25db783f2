/*
 * Queues quests that have progressed and plays them one after the other on a single card. Add
 * merges new states into the waiting list and starts the Tell routine unless it already runs; a
 * running Tell picks up additions because it checks the list again after each card. For each
 * quest, Show first sets the card to the state one step earlier, then ShowProgress moves the bar
 * to the present one. When the list is empty, the object is switched off and OverlayHandler is
 * told.
 */
#include "client/quests/views/QuestProgressPopup.h"

#include "base/engine/World.h"
#include "base/ui/Label.h"
#include "base/ui/MultiTweener.h"
#include "base/ui/Sprite.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/quests/ManagerJourneyController.h"
#include "client/screens/OverlayHandler.h"
#include "client/widgets/MultiCurrencyDisplay.h"
#include "client/widgets/ProgressBarTweener.h"
#include "texts/Common.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(QuestProgressPopup, Component) {
    FIELDS(card, questTypeIcon, questName, questDescription, bar, questProgress, done, reward, timePerQuest);
}

namespace {

std::string SignOf(const UserQuest& quest) {
    const std::string teller = ManagerJourneyController::CurrentCharacterSprite();
    switch (quest.Type()) {
    case QuestType::Achievement:
        return "achievementsProgress";
    case QuestType::Daily:
        return "objectivesProgress";
    case QuestType::Story:
        return teller.empty() ? "managerJourneyProgress" : teller;
    default:
        return "noviceProgress";
    }
}

}

bool QuestProgressPopup::IsRunning() {
    return World::Current().FindComponent<QuestProgressPopup>() != nullptr;
}

void QuestProgressPopup::Add(const UserQuests::Quests& quests) {
    for (const UserQuestPointer& quest : quests) {
        const auto old = std::ranges::find(waiting, quest->StorageQuestId, &UserQuest::StorageQuestId);
        if (old == waiting.end())
            waiting.push_back(quest);
        else
            *old = quest;
    }
    if (showing.IsRunning()) return;
    Object().SetActive(true);
    showing = StartRoutine(Tell());
}

Routine QuestProgressPopup::Tell() {
    constexpr double fading = 0.25;
    constexpr double beforeStep = 0.5;
    constexpr double toRead = 1; // then it isn't shown again after an interruption
    while (!waiting.empty()) {
        const UserQuestPointer quest = waiting.front();
        card->ResetAll();
        Show(*quest);
        card->TweenAllForward();
        co_await Seconds(beforeStep);
        ShowProgress(*quest, quest->Progress, 0.3F);
        co_await Seconds(toRead);
        // Add may have put a newer object for the same quest in this place. The pointers then
        // differ, the entry stays, and the next pass shows the newer state.
        if (waiting.front() == quest) waiting.erase(waiting.begin()); // it may have progressed meanwhile
        // With 3 seconds per quest, this waits the 2 that remain after toRead; beforeStep and
        // fading come on top.
        co_await Seconds(timePerQuest - toRead);
        card->TweenAllReverse();
        co_await Seconds(fading);
    }
    Object().SetActive(false);
    OverlayHandler::OverlayFinished(OverlayType::QuestProgression);
}

void QuestProgressPopup::Show(const UserQuest& quest) {
    questTypeIcon->SetSpriteName(SignOf(quest));
    questName->SetText(quest.LocalizedName());
    questDescription->SetText(quest.LocalizedDiscription());
    const bool isDone = !quest.IsInProgress();
    // The rewards of other quests are claimed in their lists.
    const bool isPaid = isDone && quest.IsStorageQuestItem();
    done->SetActive(isDone);
    reward->Object().SetActive(isPaid);
    if (isPaid) reward->Init(quest.Rewards());
    // Starts one step back so that the later tween has a distance to cover: with progress 3 of 5,
    // the bar stands at 0.4 and then moves to 0.6.
    ShowProgress(quest, std::max(quest.Progress - 1, 0), 0);
}

void QuestProgressPopup::ShowProgress(const UserQuest& quest, std::int32_t progress, float seconds) {
    using Formatter = GlobalizationServiceFormatter;
    // At least 1, so that a quest with a count of 0 doesn't divide by zero.
    const std::int32_t wanted = std::max(quest.ActionCount(), 1);
    bar->TweenToValue(static_cast<float>(progress) / static_cast<float>(wanted), seconds);
    questProgress->SetText(ScriptLocalization::Game_Common::Unit1OutOfUnit2(Formatter::NumberToString(progress),
                                                                            Formatter::NumberToString(wanted)));
}

}
