#pragma once

#include "base/core/Trackable.h"
#include "base/engine/Routine.h"

namespace tolvex {

class LoadingManager;

// Shows the server's notices about a ban, maintenance or an update, with a way to continue. The server repeats its state
// with each response, so a notice that something has covered or closed appears again.
class ServerNotices : public Trackable {
public:
    explicit ServerNotices(LoadingManager& loading) : loading(loading) {}

    void Check();

private:
    void ShowBan();
    Routine OpenHelpAboutBan();
    bool MayGoOn();
    void OpenMaintenance();

    LoadingManager& loading;
    RoutineHandle helpAboutBan;
};

}
