#pragma once

#include "base/engine/Component.h"
#include "client/screens/Screen.h"
#include "shared/enums/QuestAction.h"

namespace tolvex {

// Stands on a widget that leads to another screen, so that the player can be led there, or kept away until a quest is
// done. Buttons of the kit have one: `with: { opens: Roster_Index }` is all that a way needs.
class NavigationScreenElement : public Component {
public:
    VekScreen_Type opens = Screens::NotReady; // by a press; others lead there in their own way
    VekScreen_Type screenNavigateTo = Screens::NotReady;
    Vector2 highlightOffset;
    std::int16_t questIDGate = -1; // none
    bool zoomEffect = false;
    tolvex::QuestAction QuestAction = tolvex::QuestAction::None; // every one
    bool shouldUseParticles = true;

    void Created() override;
    void DisableGatingInteraction();
    void EnableGatingInteraction();

    DESCRIBED(NavigationScreenElement)

private:
    void Open();

    bool isGated = false;
};

}
