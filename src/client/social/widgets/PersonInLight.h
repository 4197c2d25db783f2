#pragma once

#include "base/engine/Component.h"
#include "shared/messages/Friends.h"

namespace tolvex {

class AvatarDisplay;
class NameWithTeamTag;
class OnlineStatusDisplay;
class SingleCurrencyDisplay;
namespace ui {
class Label;
class Sprite;
}

// Another manager, large in the light: who he is, and whether he is here.
class PersonInLight : public Component {
public:
    // Of whom only a name is known, or less, as much as that.
    void Show(const FriendDTO& person, bool showsWhenHeWasHere);
    void Hide() { Object().SetActive(false); }

    DESCRIBED(PersonInLight)

private:
    Ref<AvatarDisplay> avatar;
    Ref<ui::Label> personName;
    Ref<NameWithTeamTag> personGym;
    Ref<ui::Sprite> personFlag;
    Ref<SingleCurrencyDisplay> personTrophies;
    Ref<OnlineStatusDisplay> personStatus;
};

}
