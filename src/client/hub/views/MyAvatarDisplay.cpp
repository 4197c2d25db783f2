/*
 * Keeps the texture in step with the selected avatar: Shown reads the current choice if there is a
 * user, and the subscription applies each later change from its message.
 */
#include "client/hub/views/MyAvatarDisplay.h"

#include "client/player/UserController.h"
#include "client/player/UserInfo.h"

namespace tolvex {

DESCRIBE(MyAvatarDisplay, AvatarDisplay) {}

void MyAvatarDisplay::Created() {
    MessageHub::Instance().Subscribe<TinyAvatarIDChanged>(
        {this, [this](const TinyAvatarIDChanged& message) { SetTexture(message.avatarId); }});
}

void MyAvatarDisplay::Shown() {
    if (const UserInfo* user = UserController::User()) SetTexture(user->SelectedAvatarID());
}

}
