/*
 * Turns a line of dialogue into what the bubble needs: the finished text, the name of the portrait
 * sprite and an offset for the bubble.
 */
#include "client/screens/DialogueData.h"

#include "base/core/Format.h"
#include "base/ui/Markup.h"
#include "client/player/UserController.h"
#include "client/player/UserInfo.h"

namespace tolvex {

std::string DialogueData::DialogueText() const {
    const UserInfo* const user = UserController::User();
    // The name is escaped so that characters in it cannot act as markup. Without a user the
    // placeholder becomes empty.
    return Format(Culture::Current(), text, ui::Markup::Escape(user ? user->ManagerName : ""));
}

std::string DialogueData::AvatarSprite() const {
    // A named story character takes precedence over the avatar.
    if (!character.empty()) return character;
    switch (avatar) {
    case DialogueAvatar::Player:
        return "manager_avatar_no_bg_small";
    case DialogueAvatar::Boss:
        return "boss_avatar_no_bg_small";
    case DialogueAvatar::Trainer:
        return "gym_avatar_no_bg_small";
    case DialogueAvatar::StoryCharacter:
        return "zhang_avatar_no_bg_small";
    }
    // Reached only by a value outside the four listed, for example a number cast to the
    // enumeration.
    return "bobPortrait";
}

// Negative x is left and positive y is up. Center, like an unknown value, falls through to the
// default vector.
Vector2 DialogueData::GetPosition(DialoguePosition place) {
    switch (place) {
    case DialoguePosition::Left:
        return {-250, 0};
    case DialoguePosition::Right:
        return {250, 0};
    case DialoguePosition::Bottom:
        return {0, -340};
    case DialoguePosition::Top:
        return {0, 262};
    case DialoguePosition::TopLeft:
        return {-250, 220};
    case DialoguePosition::TopRight:
        return {250, 220};
    case DialoguePosition::BottomLeft:
        return {-250, -285};
    case DialoguePosition::BottomRight:
        return {250, -220};
    case DialoguePosition::Center:
        break;
    }
    return {};
}

}
