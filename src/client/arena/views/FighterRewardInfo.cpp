#include "client/arena/views/FighterRewardInfo.h"

#include "base/ui/ListView.h"
#include "client/events/widgets/FighterRewardInfoElements.h"

namespace tolvex {

DESCRIBE(FighterRewardInfo) {
    d.Base<PopupPanel>().Field("rewards", &FighterRewardInfo::rewards);
}

void FighterRewardInfo::Refresh() {
    rewards->Show(RewardOfPlaces::Of(Subject()));
}

}
