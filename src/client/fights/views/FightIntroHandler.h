#pragma once

#include "base/engine/Component.h"
#include "client/fights/ParticipantData.h"

namespace tolvex {

class FightIntroName;

// Shows the names of the fighters who enter the cage. A tap continues to the fight.
class FightIntroHandler : public Component {
public:
    // Created in the arena's view and destroyed with it.
    static FightIntroHandler* Make(const Delegate<>& onFinish);

    void Announce(const ParticipantData& fighter, bool isRed, bool isCampaign);
    void OnTap() { onFinish(); }

    DESCRIBED(FightIntroHandler)

private:
    Ref<FightIntroName> redName, blueName;
    Delegate<> onFinish;
};

}
