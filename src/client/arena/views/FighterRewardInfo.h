#pragma once

#include "client/screens/views/PopupPanel.h"
#include "shared/enums/GameEventType.h"

namespace tolvex {

class RealtimeTimer;
namespace ui {
class ListView;
}

// What an event pays at its end, place by place, and for the championship how long it is until then.
class FighterRewardInfo : public PopupOf<GameEventType> {
public:
    void Refresh() override;

    DESCRIBED(FighterRewardInfo)

private:
    Ref<ui::ListView> rewards;
    Ref<RealtimeTimer> seasonTimer;
};

}
