#pragma once

#include "client/widgets/AvatarDisplay.h"

namespace tolvex {

// The player's own avatar. It updates after a change.
class MyAvatarDisplay : public AvatarDisplay {
public:
    void Created() override;
    void Shown() override;

    DESCRIBED(MyAvatarDisplay)
};

}
