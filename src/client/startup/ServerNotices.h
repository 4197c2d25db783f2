#pragma once

#include "base/core/Trackable.h"
#include "base/engine/Routine.h"

namespace tolvex {

class LoadingManager;

// Shows the server's notices about a ban, maintenance or an update: each once, and with a way to continue.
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
    bool isShowingBanMessage = false;
    bool isShowingMaintenance = false;
    bool isShowingForcedUpdate = false;
    bool wasOfferedUpdate = false;
};

}
