#pragma once

#include "base/ui/ProgressBar.h"
#include "client/appearance/FighterPortrait.h"
#include "client/widgets/RealtimeTimer.h"
#include "shared/messages/Training.h"

namespace tolvex {

class GymBoughtItem;

// Shows who uses an item that is being trained on or upgraded, for what, and the remaining time.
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
