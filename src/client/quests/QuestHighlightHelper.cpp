/*
 * Keeps at most one quest whose action should be highlighted, and raises OnChanged when that
 * changes so that listeners can ask IsHighlightActive again. Starting replaces an earlier quest
 * without stopping it first. An opened screen or a quest update can end the highlight, and both go
 * through StopHighlighting.
 */
#include "client/quests/QuestHighlightHelper.h"

#include "base/core/Process.h"
#include "client/foundation/GameNotificationMessages.h"
#include "client/foundation/MessageHub.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/VekScreen.h"

#include <algorithm>

namespace tolvex {

QuestHighlightHelper& QuestHighlightHelper::Instance() {
    return Session::Get<QuestHighlightHelper>();
}

QuestHighlightHelper::QuestHighlightHelper() {
    ScreensManager::Instance().OnScreenOpened += {this, &QuestHighlightHelper::HandleScreenOpened};
    MessageHub::Instance().Subscribe<QuestsUpdatedGM>({this, &QuestHighlightHelper::HandleQuestsUpdated});
}

void QuestHighlightHelper::StartHighlighting(const UserQuest& quest, bool atHome) {
    currentQuestToHighlight = quest;
    wanted = quest.ActionCode();
    isAtHome = atHome;
    OnChanged();
}

void QuestHighlightHelper::StopHighlighting() {
    // Stopping twice raises OnChanged only once.
    if (!currentQuestToHighlight) return;
    currentQuestToHighlight.reset();
    OnChanged();
}

bool QuestHighlightHelper::IsHighlightActive(QuestAction action) const {
    return currentQuestToHighlight && wanted == action;
}

void QuestHighlightHelper::HandleScreenOpened(VekScreen& screen) {
    // With isAtHome true, opening a screen other than Main stops the highlight; with false,
    // opening Main does.
    if ((screen.ScreenType() == Screens::Main) != isAtHome) StopHighlighting();
}

void QuestHighlightHelper::HandleQuestsUpdated(const QuestsUpdatedGM& message) {
    if (std::ranges::any_of(message.UpdatedQuests, [this](const UserQuestDTO& quest) {
            return currentQuestToHighlight && quest.StorageQuestId == currentQuestToHighlight->StorageQuestId;
        }))
        StopHighlighting();
}

}
