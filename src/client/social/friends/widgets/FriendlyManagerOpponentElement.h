#pragma once

#include "client/social/friends/widgets/FriendItem.h"

namespace tolvex {

// A friend whose fighters can be challenged, with their gym.
class FriendlyManagerOpponentElement : public FriendItem {
public:
    DESCRIBED(FriendlyManagerOpponentElement)

protected:
    void Fill(const FriendRelationDTO& relation) override;

private:
    Ref<ui::Sprite> gymPicture;
};

}
