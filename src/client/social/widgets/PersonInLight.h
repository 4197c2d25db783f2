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

// Another manager, shown in large, with name and online status.
class PersonInLight : public Component {
public:
    // Shows as much as is known about the person. The team's tag is beside the team's name, if that is known.
    void Show(const FriendDTO& person, bool showsLastVisit);
    void Hide() { Object().SetActive(false); }

    DESCRIBED(PersonInLight)

private:
    Ref<AvatarDisplay> avatar;
    Ref<ui::Label> personName;
    Ref<NameWithTeamTag> personGym;
    Ref<NameWithTeamTag> personTeam;
    Ref<ui::Sprite> personFlag;
    Ref<SingleCurrencyDisplay> personTrophies;
    Ref<OnlineStatusDisplay> personStatus;
};

}
