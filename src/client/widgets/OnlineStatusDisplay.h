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

    DESCRIBED(OnlineStatusDisplay)

private:
    Ref<ui::Label> availabilityStatus;
};

}
