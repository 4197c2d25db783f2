#pragma once

#include "client/screens/views/PopupPanel.h"
#include "shared/enums/GameEventType.h"

namespace tolvex {

namespace ui {
class ListView;
}

// What an event pays at its end, place by place.
class FighterRewardInfo : public PopupOf<GameEventType> {
public:
    void Refresh() override;

    DESCRIBED(FighterRewardInfo)

private:
    Ref<ui::ListView> rewards;
};

}
