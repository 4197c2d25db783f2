#include "client/hub/views/MyAvatarDisplay.h"

#include "base/ui/Picture.h"
#include "client/player/UserController.h"
#include "client/player/UserInfo.h"

namespace tolvex {

DESCRIBE(MyAvatarDisplay) {
    d.Base<Component>().Field("picture", &MyAvatarDisplay::picture);
}

void MyAvatarDisplay::Created() {
    MessageHub::Instance().Subscribe<TinyAvatarIDChanged>(
        {this, [this](const TinyAvatarIDChanged& message) { DisplayAvatar(message.avatarId); }});
}

void MyAvatarDisplay::Shown() {
    if (const UserInfo* user = UserController::User()) DisplayAvatar(user->SelectedAvatarID());
}

void MyAvatarDisplay::DisplayAvatar(std::int32_t avatarId) {
    picture->SetTexture(Texture::Get("avatar_with_bg_" + std::to_string(avatarId)));
}

}
