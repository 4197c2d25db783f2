#pragma once

#include "base/engine/Component.h"
#include "client/screens/Screen.h"
#include "shared/enums/QuestAction.h"

namespace tolvex {

// Marks a widget that leads to another screen. The player can be guided to it, or it can be locked until a quest is
// done. Kit buttons include one: `with: { opens: Roster_Index }` is enough.
class NavigationScreenElement : public Component {
public:
    VekScreen_Type opens = Screens::NotReady; // when pressed; other widgets open their screen in their own code
    bool replacesPage = false;                // closes the current page first, so that Back skips it
    VekScreen_Type screenNavigateTo = Screens::NotReady;
    std::int16_t questIDGate = -1;                               // none
    tolvex::QuestAction QuestAction = tolvex::QuestAction::None; // matches all actions

    void Created() override;
    void DisableGatingInteraction();
    void EnableGatingInteraction();

    DESCRIBED(NavigationScreenElement)

private:
    void Open();

    bool isGated = false;
};

}
