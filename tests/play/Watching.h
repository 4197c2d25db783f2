#pragma once

#include "PlayedGame.h"

namespace tolvex {

// Watches an advertisement that has started or is about to start, then closes it.
inline void WatchToItsEnd(PlayedGame& game) {
    ASSERT_TRUE(game.StepUntil([&] { return game.IsShown("AdvertisementWindow"); }, 20));
    game.Advance(15);
    game.world->Run(13);
    ASSERT_TRUE(game.StepUntil([&] { return !game.IsShown("countdown"); }, 20));
    game.Press(Key::Escape);
}

}
