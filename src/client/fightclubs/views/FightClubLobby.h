#pragma once

#include "client/screens/views/VekScreen.h"

namespace tolvex {

namespace ui {
class Label;
class StudioView;
}

// The way into the underground: to the clubs, and while the game event is on, to those that count for it.
class FightClubLobby : public VekScreen {
public:
    const std::vector<QuestAction>& ActionsToTriggerChapterQuestBanner() const override;
    void RefreshScreen() override;

    void OnTap();
    void OnTapEvent();

    DESCRIBED(FightClubLobby)

private:
    Ref<ui::StudioView> arena; // in which they fight
    Ref<ui::Label> ticketsLabel;
    Ref<SceneObject> eventModeButtons;
};

}
