#pragma once

#include "shared/enums/MoveOutcomeEnum.h"
#include "shared/tables/MoveGSI.h"

namespace tolvex::MoveGSIExt {

enum class MoveRole : std::uint8_t { Attacker, Defender };

// In seconds.
float GetDurationBasedOnOutcome(const MoveGRSI& move, MoveOutcomeEnum outcome);
// The situation in which it leaves him; none if the outcome changes nothing.
std::optional<std::uint8_t> GetEndSituation(const MoveGRSI& move, MoveOutcomeEnum outcome, MoveRole role);

}
