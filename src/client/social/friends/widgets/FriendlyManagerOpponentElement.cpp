/*
 * Turns the friend row into an opponent row by showing the gym's name and picture.
 */
#include "client/social/friends/widgets/FriendlyManagerOpponentElement.h"

#include "base/ui/Sprite.h"
#include "client/player/DisplayTexts.h"
#include "client/widgets/TeamTag.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(FriendlyManagerOpponentElement, FriendItem) {
    FIELDS(gymPicture);
}

void FriendlyManagerOpponentElement::Fill(const FriendRelationDTO& relation) {
    FriendItem::Fill(relation);
    const FriendDTO& info = *relation.Info;
    // Has to follow the base Fill, which writes the team's name into the same label. The tag stays
    // the team's.
    team->Init(Util::UppercaseFirst(info.GymName), info.TeamId, info.TeamTag);
    gymPicture->SetSpriteName("GymPreRenders_" + std::to_string(std::max<int>(info.StorageGymTypeId, 1)));
}

}
