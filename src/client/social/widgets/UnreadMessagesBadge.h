#pragma once

#include "base/engine/Component.h"

namespace tolvex {

namespace ui {
class Label;
}

// On the way to people: how much waits there. Without anything it is not seen.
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
