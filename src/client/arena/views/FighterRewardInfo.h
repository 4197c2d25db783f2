#pragma once

#include "client/screens/views/PopupPanel.h"
#include "shared/enums/GameEventType.h"

namespace tolvex {

class RealtimeTimer;
namespace ui {
class ListView;
}

// The rewards for each place at the end of an event, and for the championship the time left.
class FighterRewardInfo : public PopupOf<GameEventType> {
public:
    void Refresh() override;

    DESCRIBED(FighterRewardInfo)

private:
    Ref<ui::ListView> rewards;
    Ref<SceneObject> takesAFight; // for the championship
    Ref<RealtimeTimer> seasonTimer;
};

}
