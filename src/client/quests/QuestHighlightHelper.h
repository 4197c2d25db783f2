#pragma once

#include "base/core/Event.h"
#include "client/player/UserQuest.h"

namespace tolvex {

struct QuestsUpdatedGM;
class VekScreen;

// Lights the way for whoever a quest has sent somewhere: what he has to press there wears a frame (QuestLight), until the
// quest gets on or he comes home.
class QuestHighlightHelper : public Trackable {
public:
    static QuestHighlightHelper& Instance();
    QuestHighlightHelper();

    Event<> OnChanged;

    // Some quests are done at home.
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
