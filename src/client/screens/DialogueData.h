#pragma once

#include "base/core/Delegate.h"
#include "base/core/Enumeration.h"
#include "base/engine/Math.h"

#include <cstdint>
#include <string>

namespace tolvex {

ENUMERATION(DialoguePosition, std::int32_t, Left = 0, Right = 1, Bottom = 2, Top = 3, TopLeft = 4, TopRight = 5,
            BottomLeft = 6, BottomRight = 7, Center = 8);
// The speaker, unless `character` names a story character.
ENUMERATION(DialogueAvatar, std::int32_t, Player = 1, Boss = 2, Trainer = 3, StoryCharacter = 4);

// One line of dialogue for the player.
//   Service::Get<IDialogueService>().Show({.text = Tutorial::Welcome, .position = DialogueData::GetPosition(Bottom)});
struct DialogueData {
    std::string text; // {0} is replaced by the manager's name
    Vector2 position; // of the bubble, relative to the screen's center
    DialogueAvatar avatar = DialogueAvatar::StoryCharacter;
    std::string character;   // shows this story character's portrait instead of the avatar
    float duration = -1;     // seconds until it closes by itself; 0 or less: it stays open
    float holdDuration = -1; // delay in seconds before it appears
    bool blockOtherActions = false;
    bool isConfirmBtnActive = false;
    bool canHideOnTap = true;
    std::int32_t onboardingTextID = 0; // a sequence skips the line that is already on the screen
    bool useOverlayQueue = true;
    Delegate<> onStartAction;

    std::string DialogueText() const;
    std::string AvatarSprite() const;
    bool ShowShine() const { return avatar != DialogueAvatar::Boss; }
    static Vector2 GetPosition(DialoguePosition place);
};

}
