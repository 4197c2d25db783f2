/*
 * Numbers the groups of moves from 1. The values differ from those of AllSkillsEnum: Punches is 1
 * here and 2 there.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(MoveGroup, std::uint8_t, Punches = 1, LowKicks = 2, Knees = 3, Takedowns = 4, Submission = 5,
            Clinchwork = 6, HighKicks = 7, Elbows = 8, GroundGrappling = 9, SubmissionDefenseAndEscape = 10,
            TakedownDefense = 11, Generic = 12);

}
