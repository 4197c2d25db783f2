#include "client/widgets/AvatarDisplay.h"

#include "base/ui/Picture.h"
#include "client/foundation/Constant.h"

namespace tolvex {

DESCRIBE(AvatarDisplay, Component) {
    FIELDS(portrait);
}

void AvatarDisplay::SetTexture(std::int32_t avatarId, bool withBackground) {
    const std::string prefix =
        withBackground ? Constant::SpriteName::avatarPrefix_withBG : Constant::SpriteName::avatarPrefix_noBG;
    portrait->SetTexture(Texture::Get(prefix + std::to_string(avatarId)));
}

}
