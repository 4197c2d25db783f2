#pragma once

#include "client/social/friends/widgets/FriendItem.h"

namespace tolvex {

namespace ui {
class Button;
}

// A friend who may be invited to the player's team, unless he is on it or has been invited.
class FriendInviteItem : public FriendItem {
public:
    void ToggleAlreadyInvitedSection(bool invited);

    DESCRIBED(FriendInviteItem)

protected:
    void Fill(const FriendRelationDTO& relation) override;

private:
    Ref<SceneObject> alreadyInvitedSection;
    Ref<ui::Label> disabledText;
    Ref<ui::Button> button;
    bool alreadyMember = false;
};

}
