#pragma once

#include "base/core/Trackable.h"
#include "base/engine/Routine.h"

namespace tolvex {

class LoadingManager;

// Tells the player what the server said of his ban, its maintenance and our version: once each, and with a way on.
class ServerNotices : public Trackable {
public:
    explicit ServerNotices(LoadingManager& loading) : loading(loading) {}

    void Check();

private:
    void ShowBan();
    Routine LetHimAskWhy();
    bool MayGoOn();
    void OpenMaintenance();

    LoadingManager& loading;
    bool isShowingBanMessage = false;
    bool isShowingMaintenance = false;
    bool isShowingForcedUpdate = false;
    bool wasOfferedUpdate = false;
};

}
