#pragma once

#include "base/core/Delegate.h"
#include "base/core/Enumeration.h"
#include "base/engine/Math.h"

#include <cstdint>
#include <string>

namespace tolvex {

ENUMERATION(DialoguePosition, std::int32_t, Left = 0, Right = 1, Bottom = 2, Top = 3, TopLeft = 4, TopRight = 5,
            BottomLeft = 6, BottomRight = 7, Center = 8);
// Who speaks, where no character of the story does.
ENUMERATION(DialogueAvatar, std::int32_t, Player = 1, Boss = 2, Trainer = 3, StoryCharacter = 4);

// One line that somebody says to the player.
//   Service::Get<IDialogueService>().Show({.text = Tutorial::Welcome, .position = DialogueData::GetPosition(Bottom)});
struct DialogueData {
    std::string text; // {0} stands for the manager's name
    Vector2 position; // of the bubble, from the middle of the screen
    DialogueAvatar avatar = DialogueAvatar::StoryCharacter;
    std::string character;   // the portrait of one of the story's, in place of the avatar
    float duration = -1;     // seconds until it goes by itself; 0 or less: it stays
    float holdDuration = -1; // seconds until it comes
    bool blockOtherActions = false;
    bool isConfirmBtnActive = false;
    bool canHideOnTap = true;
    std::int32_t onboardingTextID = 0; // a sequence leaves out the line that is on the screen
    bool useOverlayQueue = true;
    Delegate<> onStartAction;

    std::string DialogueText() const;
    std::string AvatarSprite() const;
    bool ShowShine() const { return avatar != DialogueAvatar::Boss; }
    static Vector2 GetPosition(DialoguePosition place);
};

}
