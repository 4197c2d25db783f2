#pragma once

#include "client/fights/FightFlowModule.h"
#include "client/fights/FightWrapper.h"
#include "client/screens/Screen.h"

#include <vector>

namespace tolvex {

class LoadingScene;

// Takes the player into an arena for a fight, and back to the previous screen.
class ArenaVisit : public Trackable {
public:
    static ArenaVisit& Instance();

    enum class WayBack : bool { Closed, Open };
    // Replaces the preparation of a fight by a loading screen until the fight and its arena are ready. Callbacks that
    // belong to this screen, such as those of the fight's requests, don't run any more when the player has left it.
    LoadingScene* Wait(WayBack wayBack = WayBack::Closed);
    LoadingScene* Waiting() const { return waiting.Get(); } // null when the player has left it
    // Hides everything of the last fight.
    void StandAside();
    // There is no fight: returns to the page from which the player came.
    void GiveUp();
    // The same after a message with the reason.
    void GiveUp(std::int16_t errorCode);
    void Begin(const std::shared_ptr<FightWrapper>& fight);
    // The fight can't be shown: returns to the hub after a message.
    void ShowErrorMessage();
    // The player may restart the loading of the game while they wait for a fight: then `next` runs after it. False if
    // the game is open.
    static bool ComesAfterLoading(const Delegate<>& next);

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

    std::shared_ptr<FightWrapper> fight; // set once its record is loaded
    Ref<LoadingScene> waiting;           // where the player waits for the fight
};

}
