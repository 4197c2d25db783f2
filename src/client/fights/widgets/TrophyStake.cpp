/*
 * Writes the two possible outcomes of a matchup as signed numbers, with the increase formatted by
 * a localized text and the loss by a minus sign.
 */
#include "client/fights/widgets/TrophyStake.h"

#include "client/fights/OpponentFoundWrapper.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "texts/Common.h"

#include <cmath>

namespace tolvex {

DESCRIBE(TrophyStake, Component) {
    FIELDS(trophyChangeOnWin, trophyChangeOnLoss);
}

void TrophyStake::Init(const OpponentFoundWrapper& matchup) {
    const auto write = [](double points) { return GlobalizationServiceFormatter::NumberToString(points); };
    trophyChangeOnWin->SetText(ScriptLocalization::Game_Common::UnitIncrease(write(matchup.WinPoints)));
    // Accepts either sign: 12 and -12 both become -12.
    trophyChangeOnLoss->SetText(write(-std::abs(matchup.LosePoints)));
}

}
