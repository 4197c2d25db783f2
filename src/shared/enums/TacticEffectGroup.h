#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// The values that a fighter's tactics affect.
ENUMERATION(TacticEffectGroup, std::int32_t, initiative = 1, damage_reduction = 2, hp_regeneration = 3,
            combo_chance = 4, takedown_defense = 5, chance_of_being_struck_by_elbows = 6,
            incoming_damage_from_elbows = 7, chance_of_being_struck_by_strike = 9, incoming_damage_from_strikes = 10,
            evasion = 11, chance_of_being_struck_by_kicks = 12, incoming_damage_from_kicks = 13,
            chance_of_being_struck_by_knees = 14, incoming_damage_from_knees = 15,
            chance_of_being_struck_by_submission = 16, chance_of_being_struck_by_advancedkicks = 17,
            incoming_damage_from_advancedkicks = 18, hit_chance = 19);

}
