#pragma once

#include "client/widgets/AvatarDisplay.h"

namespace tolvex {

// The player's own face. It follows his choice.
class MyAvatarDisplay : public AvatarDisplay {
public:
    void Created() override;
    void Shown() override;

    DESCRIBED(MyAvatarDisplay)
};

}
