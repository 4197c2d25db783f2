#pragma once

#include "client/fights/FightFlowModule.h"
#include "client/fights/FightWrapper.h"
#include "client/screens/Screen.h"

#include <vector>

namespace tolvex {

class VekScreen;

// Takes the player into an arena for a fight, and back to the previous screen.
class ArenaVisit : public Trackable {
public:
    static ArenaVisit& Instance();

    // Shows a loading screen until the fight and its arena are ready. With `cancel`, the player can go back.
    void Wait(const Delegate<>& cancel = {});
    // Hides everything of the last fight.
    void StandAside();
    // There is no fight: returns to the screen that requested it, unless the player has left the loading screen already.
    void GiveUp();
    void Begin(const std::shared_ptr<FightWrapper>& fight);

    // Leaves at the end of the fight's sequence, or earlier.
    void Leave(FightFlowModuleType way);
    void ReturnToMain() { LeaveFor({}); }
    // Opens the hub, then runs `next`.
    void LeaveFor(const Delegate<>& next);
    // Returns to the latest of these screens that is still open, or else to the hub.
    void ReturnTo(const std::vector<VekScreen_Type>& wanted);

private:
    void Enter();
    void Reveal();
    void ReturnToFightClub();
    void ShowErrorMessage();

    std::shared_ptr<FightWrapper> fight; // set once its record is loaded
    Ref<VekScreen> loading;              // where the player waits for the fight
};

}
