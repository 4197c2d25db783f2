#pragma once

#include "base/engine/Component.h"

namespace tolvex {

namespace ui {
class Label;
}

// The number of unread messages on the button for social features. Hidden at zero.
class UnreadMessagesBadge : public Component {
public:
    void Shown() override;
    void Hidden() override;

    DESCRIBED(UnreadMessagesBadge)

private:
    void ShowTotal();

    Ref<SceneObject> badge;
    Ref<ui::Label> unreadInboxMessagesLabel;
};

}
