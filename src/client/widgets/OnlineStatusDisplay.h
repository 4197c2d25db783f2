#pragma once

#include "base/engine/Component.h"

namespace tolvex {

namespace ui {
class Label;
}

// Whether another manager is here, or since when he was not.
class OnlineStatusDisplay : public Component {
public:
    void ShowOnlineStatus(std::int32_t lastOnline); // the server's time, as records carry it
    void HideOnlineStatus();
    void StandOnLight(bool isLight); // as in a row that was chosen

    DESCRIBED(OnlineStatusDisplay)

private:
    bool isOnline = false;
    bool isOnLight = false;
    Ref<ui::Label> availabilityStatus;
};

}
