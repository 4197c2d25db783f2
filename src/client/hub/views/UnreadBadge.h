#pragma once

#include "base/engine/Component.h"
#include "client/screens/NotificationTypes.h"

namespace tolvex {

namespace ui {
class Label;
}

// How many letters and requests wait for the player.
class UnreadBadge : public Component {
public:
    void Shown() override;
    void Hidden() override;

    DESCRIBED(UnreadBadge)

private:
    void Refresh(NotificationTypes, bool);

    Ref<SceneObject> badge;
    Ref<ui::Label> unreadInboxMessagesLabel;
};

}
