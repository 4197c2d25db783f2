/*
 * Numbers the manager perks from 1 to 26 without gaps, so zero matches no perk.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

/* Perks that differ by a trailing digit are separate members with scattered values:
   perk_coaching_experience is 4, and its forms with 2 and 3 are 10 and 15. One perk's value can't
   be computed from another's. */
ENUMERATION(ManagerPerks, std::int32_t, perk_strong_resolve = 1, perk_competitive_spirit = 2, perk_campaign_master = 3,
            perk_coaching_experience = 4, perk_renowned_influencer = 5, perk_dealmaker = 6, perk_adrenaline_pump = 7,
            perk_fighting_spirit = 8, perk_opportunistic_fighter = 9, perk_coaching_experience2 = 10,
            perk_objective_focus = 11, perk_art_of_the_deal = 12, perk_skillful_businessman = 13,
            perk_pr_expertise = 14, perk_coaching_experience3 = 15, perk_peer_pressure = 16,
            perk_fight_club_veteran = 17, perk_tournament_hero = 18, perk_renowned_influencer3 = 19,
            perk_weak_point_analysis = 20, perk_SteelBuster = 21, perk_DisciplineAdept = 22, perk_Perfectionist = 23,
            perk_OptimizedSalvage = 24, perk_Bookworm = 25, perk_FightClubRegular = 26);

}
