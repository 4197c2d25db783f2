#pragma once

#include "base/engine/Math.h"
#include "shared/enums/UserAuthorizationLevel.h"

namespace tolvex {

// The colour of a name in chat: moderators, administrators and developers have their own.
class DefaultNameColors {
public:
    static Color GetAuthorizationLevelColor(UserAuthorizationLevel level) {
        switch (level) {
        case UserAuthorizationLevel::Moderator:
            return Color::FromBytes(129, 201, 255);
        case UserAuthorizationLevel::Admin:
            return Color::FromBytes(181, 57, 230);
        case UserAuthorizationLevel::Developer:
            return Color::FromBytes(244, 181, 91);
        default:
            return Color::FromBytes(170, 228, 79);
        }
    }
};

}
