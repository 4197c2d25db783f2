/*
 * Sums a fighter's tournament wins per fight category over all tiers and gives each belt widget
 * its total; a belt whose total is zero hides itself.
 */
#include "client/fighters/widgets/BeltHandler.h"

#include "base/ui/Label.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "texts/Common.h"

#include <map>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(BeltCount, Component) {
    FIELDS(beltType, amountLabel);
}
DESCRIBE(BeltHandler, Component) {
    FIELDS(displays);
}

void BeltCount::Init(std::int32_t amount) {
    Object().SetActive(amount > 0);
    amountLabel->SetText(Game_Common::XUnits(GlobalizationServiceFormatter::NumberToString(amount)));
}

void BeltHandler::Init(const RecordList<FighterTournamentTierStatisticDTO>& statistics) {
    std::map<FightCategory, std::int32_t> wins;
    // Several tiers can share a category: 2 and 3 wins there give its belt 5.
    for (const auto& tier : statistics)
        wins[tier->TournamentFightCategory] += tier->TournamentTierWins;
    // A category without statistics reads as 0 from the map.
    for (const auto& display : displays)
        display->Init(wins[display->beltType]);
}

}
