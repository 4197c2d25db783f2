#pragma once

#include "client/fights/views/Fight.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

class TaleOfTheTape;
class TrophyStake;

// Who meets whom, before the first round. Both stand there themselves.
class FightArenaVersus : public ScreenOf<Ref<Fight>> {
public:
    void Init() override;
    bool FeedMessageAllowed(EFeedEventType type) const override;

    void OnTap() { Subject()->SkipScreen(); }

    DESCRIBED(FightArenaVersus)

private:
    Ref<TaleOfTheTape> tape;
    Ref<TrophyStake> stake;
};

}
