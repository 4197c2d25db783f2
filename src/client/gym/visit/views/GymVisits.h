/*
 * The session supplies the one instance, and Begin is the public way to start a visit.
 */
#pragma once

#include "base/core/Process.h"
#include "base/core/Trackable.h"

namespace tolvex {

// Opens other managers' gyms.
class GymVisits : public Trackable {
public:
    static GymVisits& Instance() { return Session::Get<GymVisits>(); }

    void Begin(std::int64_t managerId, bool fromDeepLink);

private:
    void ShowClosedMessage();
};

}
