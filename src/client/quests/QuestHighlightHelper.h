#pragma once

#include "base/core/Event.h"
#include "client/player/UserQuest.h"

namespace tolvex {

struct QuestsUpdatedGM;
class VekScreen;

// Highlights the buttons that a quest needs (QuestLight), until the quest progresses or the player returns to the hub.
class QuestHighlightHelper : public Trackable {
public:
    static QuestHighlightHelper& Instance();
    QuestHighlightHelper();

    Event<> OnChanged;

    // `isAtHome`: the quest can be done in the hub.
    void StartHighlighting(const UserQuest& quest, bool isAtHome);
    void StopHighlighting();
    bool IsHighlightActive(QuestAction action) const;

private:
    void HandleScreenOpened(VekScreen& screen);
    void HandleQuestsUpdated(const QuestsUpdatedGM& message);

    std::optional<UserQuestDTO> currentQuestToHighlight;
    QuestAction wanted{};
    bool isAtHome = false;
};

}
