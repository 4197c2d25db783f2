#pragma once

#include "base/ui/ProgressBar.h"
#include "client/appearance/FighterPortrait.h"
#include "client/widgets/RealtimeTimer.h"
#include "shared/messages/Training.h"

namespace tolvex {

class GymBoughtItem;

// Over an item that is trained on or upgraded: who is at it, what for, and how long still.
class ItemTimer : public Component {
public:
    void Init(const TrainingDTO& training);
    void Init(const GymBoughtItem& upgraded);

    void Frame() override;

    DESCRIBED(ItemTimer)

private:
    void Count(std::int32_t from, std::int32_t to);

    Ref<FighterPortrait> portrait;
    Ref<ui::Sprite> icon;
    Ref<RealtimeTimer> leftTime;
    Ref<ui::ProgressBar> timeProgressBar;
    DateTime timeStart;
    DateTime timeEnd;
};

}
