/*
 * Numbers the moves of fighters and sorts them into groups by comparing these numbers, so a new
 * move must get a number inside or outside the ranges below on purpose.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// Visible moves of fighters.
ENUMERATION(UI_Fighter_Moves, std::int32_t, INVISIBLE = 0, PUNCH = 1, HIGHKICK = 2, LOWKICK = 3, ELBOW = 4, KNEE = 5,
            STRIKEDEFENSE = 7, TAKEDOWN = 8, TAKEDOWNDEFENSE = 9, SUBMISSION = 10, SUBMISSIONDEFENSE = 11,
            CLINCHWORK = 12, GRAPPLING = 13, KNEEDEFENSE = 14, KICKDEFENSE = 15, AGILITY = 16, STRENGTH = 17,
            CONDITIONING = 18, CHEER = 21, REVEAL = 22, LOOKATSELF = 24, LOOKAROUND = 25, STEPUP = 26, MOPE = 27,
            DARNIT = 28, DUKESUP = 29, IDLE = 30, IDLE_ARMSTRETCH = 31, IDLE_BACKSTRETCH = 32, IDLE_BREATHING = 33,
            IDLE_INTIMIDATE = 34, IDLE_PUNCHES = 35, IDLE_SHAKEOUT = 36, IDLE_WEIGHTSHIFT = 37,
            IDLE_CALM_COLLECTION = 38, CROWD_COLLECTION = 39, CLINCHKNEE = 40, CLINCHPUNCH = 41, CLINCHELBOW = 42,
            CLINCHTAKEDOWN = 43, GROUNDPUNCH = 44, GROUNDELBOW = 45, FAILEDSTRIKE = 107, TAKEDOWNVICTIM = 108,
            FAILEDTAKEDOWN = 109, SUBMISSIONVICTIM = 110, FAILEDSUBMISSION = 111, CLINCHVICTIM = 112,
            GRAPPLINGVICTIM = 113, FAILEDKNEE = 114, FAILEDKICK = 115, KNOCKDOWNVICTIM = 120, GETOUTOFCLINCH = 200,
            STANDUP = 201);

namespace UIFighterMovesExt {

// True for 107 to 115, both included. That covers failed moves and also victims such as
// TAKEDOWNVICTIM (108), but not KNOCKDOWNVICTIM (120).
constexpr bool IsCounterMove(UI_Fighter_Moves move) {
    return move >= UI_Fighter_Moves::FAILEDSTRIKE && move <= UI_Fighter_Moves::FAILEDKICK;
}
// Whether the move needs two fighters.
constexpr bool IsDualMove(UI_Fighter_Moves move) {
    using enum UI_Fighter_Moves;
    // The ranges are 7 to 15, 40 to 45 and the counter moves, plus 200 alone. PUNCH (1) is
    // therefore no dual move, while CLINCHPUNCH (41) is.
    return (move >= STRIKEDEFENSE && move <= KICKDEFENSE) || (move >= CLINCHKNEE && move <= GROUNDELBOW) ||
           IsCounterMove(move) || move == GETOUTOFCLINCH;
}

}

}
