#include "client/widgets/AvatarDisplay.h"

#include "base/ui/Picture.h"
#include "client/foundation/Constant.h"
#include "client/player/UserInfo.h"

namespace tolvex {

DESCRIBE(AvatarDisplay, Component) {
    FIELDS(portrait);
}

void AvatarDisplay::SetTexture(std::optional<std::int32_t> avatarId, bool withBackground) {
    const std::string prefix =
        withBackground ? Constant::SpriteName::avatarPrefix_withBG : Constant::SpriteName::avatarPrefix_noBG;
    portrait->SetTexture(Texture::Get(prefix + std::to_string(avatarId ? *avatarId : UserInfo::DefaultAvatarID())));
}

}
