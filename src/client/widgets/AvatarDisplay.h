#pragma once

#include "base/engine/Component.h"

#include <optional>

namespace tolvex {

namespace ui {
class Picture;
}

// A manager's picture, or the usual one for a manager who never chose any.
class AvatarDisplay : public Component {
public:
    void SetTexture(std::optional<std::int32_t> avatarId, bool withBackground = true);

    DESCRIBED(AvatarDisplay)

private:
    Ref<ui::Picture> portrait;
};

}
