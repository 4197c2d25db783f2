/*
 * Picks the trophy with a plain switch; a category that isn't listed reaches the default and gives
 * an empty optional, so callers must check before they use it.
 */
#include "client/appearance/WearableStuffType.h"

namespace tolvex {

std::optional<WearableStuffType> GetWearableStuffType(FightCategory category) {
    switch (category) {
    case FightCategory::QuickFightRanked:
        return WearableStuffType::GrandBelt;
    case FightCategory::FightClub:
        return WearableStuffType::Medal;
    case FightCategory::OfficialTournament:
        return WearableStuffType::SmallBelt;
    case FightCategory::TeamVsTeam:
        return WearableStuffType::TvTBelt;
    default:
        return {};
    }
}

}
