#pragma once

#include "client/screens/views/VekScreen.h"

namespace tolvex {

namespace ui {
class Label;
class StudioView;
}

// The entrance to the fight clubs, and during the game event to the event clubs.
class FightClubLobby : public VekScreen {
public:
    const std::vector<QuestAction>& ActionsToTriggerChapterQuestBanner() const override;
    void Init() override;
    void RefreshScreen() override;

    void OnTap();
    void OnTapEvent();

    DESCRIBED(FightClubLobby)

private:
    Ref<ui::StudioView> arena; // shows the arena of the club
    Ref<ui::Label> ticketsLabel;
    Ref<SceneObject> eventModeButtons;
};

}
