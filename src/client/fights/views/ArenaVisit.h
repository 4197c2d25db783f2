#pragma once

#include "client/fights/FightFlowModule.h"
#include "client/fights/FightWrapper.h"
#include "client/screens/Screen.h"

#include <vector>

namespace tolvex {

// Leads the player into an arena for a fight, and out of it to where he came from.
class ArenaVisit : public Trackable {
public:
    static ArenaVisit& Instance();

    // He waits while the fight is asked for and its arena made ready. With `cancel` he may go back instead.
    // `forgotten` tells that the game was loaded anew meanwhile, and that he does not wait any more.
    void Wait(const Delegate<>& cancel = {}, const Delegate<>& forgotten = {});
    // Nothing is seen of the last fight any more.
    void StandAside();
    // There is no fight: back to where he asked for it.
    void GiveUp();
    void Begin(const std::shared_ptr<FightWrapper>& fight);

    // As the fight's flow ends, or earlier.
    void Leave(FightFlowModuleType way);
    void ReturnToMain() { ReturnTo({}); }
    // To the hub, and on from there.
    void LeaveFor(const Delegate<>& next);
    // To the latest of these that is still there, or else to the hub.
    void ReturnTo(std::vector<VekScreen_Type> screens);

private:
    void Enter();
    void Reveal();
    void LoadGym(const Delegate<>& onLoaded);
    void HandleGameReloaded();
    void TellOfFault();

    std::shared_ptr<FightWrapper> fight; // from when its record is there
    Delegate<> onForgotten;
};

}
