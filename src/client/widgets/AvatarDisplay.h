#pragma once

#include "base/engine/Component.h"

namespace tolvex {

namespace ui {
class Picture;
}

// A manager's picture. Empty if the manager has none.
class AvatarDisplay : public Component {
public:
    void SetTexture(std::int32_t avatarId, bool withBackground = true);

    DESCRIBED(AvatarDisplay)

private:
    Ref<ui::Picture> portrait;
};

}
