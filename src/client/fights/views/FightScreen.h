#pragma once

#include "client/fights/views/Fight.h"
#include "client/player/GameLookups.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

// What lies over the arena while a fight is shown, and tells of that fight.
class FightScreen : public ScreenOf<Ref<Fight>> {
public:
    bool FeedMessageAllowed(EFeedEventType type) const override { return Util::FeedMessageAllowedDuringFight(type); }
};

}
