#pragma once

#include "shared/enums/MoveGroup.h"
#include "shared/enums/MoveOutcomeEnum.h"
#include "shared/tables/MoveGSI.h"

namespace tolvex::MoveGSIExt {

// The situation that ends a fight.
inline constexpr std::uint8_t KnockedOut = 3;

enum class MoveRole : std::uint8_t { Attacker, Defender };

// In seconds.
float GetDurationBasedOnOutcome(const MoveGRSI& move, MoveOutcomeEnum outcome);
// The fighter's situation after the move; empty if the outcome changes nothing.
std::optional<std::uint8_t> GetEndSituation(const MoveGRSI& move, MoveOutcomeEnum outcome, MoveRole role);
// Only strikes can knock a fighter out.
bool IsStrike(MoveGroup group);

}
