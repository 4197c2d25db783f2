#pragma once

#include "base/engine/Component.h"

#include <cstdint>

namespace tolvex {

namespace ui {
class Picture;
}

// The player's own face. It follows his choice.
class MyAvatarDisplay : public Component {
public:
    void DisplayAvatar(std::int32_t avatarId);

    void Created() override;
    void Shown() override;

    DESCRIBED(MyAvatarDisplay)

private:
    Ref<ui::Picture> picture;
};

}
