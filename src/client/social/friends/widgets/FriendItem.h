#pragma once

#include "base/ui/ListRow.h"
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

// One of the player's friends, or a user with a friend request.
class FriendItem : public ui::RowOf<FriendRelationDTO> {
public:
    // The team's name and tag, or that there is no team. Nothing for ignored users, whose team is unknown.
    static void ShowTeam(NameWithTeamTag& team, const FriendDTO& info);

    DESCRIBED(FriendItem)

protected:
    void Fill(const FriendRelationDTO& relation) override;
    std::int64_t IdOf(const FriendRelationDTO& relation) const override { return relation.UserId; }
    void ShowChosen(bool isChosen) override;

    Ref<NameWithTeamTag> team;

private:
    Ref<ui::Label> managerName;
    Ref<AvatarDisplay> avatar;
    Ref<ui::Sprite> flag;
    Ref<SingleCurrencyDisplay> trophies;
    Ref<OnlineStatusDisplay> onlineStatus;
};

}
