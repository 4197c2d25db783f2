#pragma once

#include "client/fights/views/FightScreen.h"

namespace tolvex {

class TaleOfTheTape;
class TrophyStake;

// Who meets whom, before the first round. Both stand there themselves.
class FightArenaVersus : public FightScreen {
public:
    void Init() override;

    void OnTap() { Subject()->SkipScreen(); }

    DESCRIBED(FightArenaVersus)

private:
    Ref<TaleOfTheTape> tape;
    Ref<TrophyStake> stake;
};

}
