#pragma once

#include "base/engine/Component.h"
#include "client/fights/ParticipantData.h"

namespace tolvex {

class FightIntroName;

// Names whoever comes into the cage. A tap goes on to the fight.
class FightIntroHandler : public Component {
public:
    // The one in the arena's view; gone with it, or when it is destroyed.
    static FightIntroHandler* Make(const Delegate<>& onFinish);

    void Announce(const ParticipantData& fighter, bool isRed, bool isCampaign);
    void OnTap() { onFinish(); }

    DESCRIBED(FightIntroHandler)

private:
    Ref<FightIntroName> redName, blueName;
    Delegate<> onFinish;
};

}
