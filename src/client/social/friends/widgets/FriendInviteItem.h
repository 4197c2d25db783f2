#pragma once

#include "client/social/friends/widgets/FriendItem.h"

namespace tolvex {

namespace ui {
class Button;
}

// A friend who can be invited to the player's team, unless they are a member or invited already.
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
