#pragma once

#include "client/gym/visit/GymVisitScreenInfo.h"

namespace tolvex {

// Leads the player into other gyms and home again. One visit may begin in another.
class GymVisits : public Trackable {
public:
    static GymVisits& Instance() { return Session::Get<GymVisits>(); }

    void Begin(std::int64_t managerId, bool fromDeepLink);
    // Whose gym is in view, and null when it is the player's own.
    static GymVisitPointer InView();
    // The player waits on another screen, which is still open when the gym is shown.
    void Show(const GymVisitPointer& visit, const Delegate<>& onShown);
    void GoHome(const GymVisitScreenInfo& from);

private:
    void Enter(const GymVisitPointer& visit);
    void TellThatItIsShut();
    void TellOfFault();
};

}
