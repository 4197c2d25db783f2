#pragma once

#include "base/engine/Component.h"

namespace tolvex {

namespace ui {
class Label;
}

// Shows whether another manager is online, or when they were last online.
class OnlineStatusDisplay : public Component {
public:
    void ShowOnlineStatus(std::int32_t lastOnline); // server time, as in records
    void HideOnlineStatus();
    void StandOnLight(bool isLight); // for a light background, such as a selected row

    DESCRIBED(OnlineStatusDisplay)

private:
    bool isOnline = false;
    bool isOnLight = false;
    Ref<ui::Label> availabilityStatus;
};

}
