#pragma once

#include "client/fights/views/Fight.h"
#include "client/player/GameLookups.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

// Base class of the screens over the arena that show data of the current fight.
class FightScreen : public ScreenOf<Ref<Fight>> {
public:
    // Links wait until the player has seen the result and left the arena.
    bool MayLeave() const override { return false; }
    bool FeedMessageAllowed(EFeedEventType type) const override { return Util::FeedMessageAllowedDuringFight(type); }
};

}
