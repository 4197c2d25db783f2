#include "shared/tables/DailyQuestRewardsGSI.h"

namespace tolvex {

DESCRIBE(DailyQuestRewardsGRSI) {
    d.Member(0, "Points", &DailyQuestRewardsGRSI::Points).Member(1, "Reward", &DailyQuestRewardsGRSI::Reward);
}
GRID(DailyQuestRewardsGSI);

}
