#pragma once

#include "base/core/Process.h"
#include "client/gym/visit/GymVisitScreenInfo.h"

namespace tolvex {

// Opens other gyms and returns to the player's own. Visits can be nested.
class GymVisits : public Trackable {
public:
    static GymVisits& Instance() { return Session::Get<GymVisits>(); }

    void Begin(std::int64_t managerId, bool fromDeepLink);
    // The visited gym, or null in the player's own.
    static GymVisitPointer InView();
    // Call while the player waits on another screen, which stays open until the gym is shown.
    void Show(const GymVisitPointer& visit, const Delegate<>& onShown);
    void GoHome(const GymVisitScreenInfo& from);

private:
    void Enter(const GymVisitPointer& visit);
    void ShowClosedMessage();
    void ShowErrorMessage();
};

}
