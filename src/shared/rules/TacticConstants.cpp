/*
 * Chooses the name of the game plan for a kind of fight and a side. The side matters only in quick
 * fights, where the defender uses Defense. The returned views refer to constants and stay valid.
 */
#include "shared/rules/TacticConstants.h"

namespace tolvex {

std::string_view TacticConstants::GetGameplanName(FightCategory fightCategory, bool isDefender) {
    switch (fightCategory) {
    case FightCategory::QuickFightRanked:
        return isDefender ? Defense : Arena;
    case FightCategory::QuickFightFriendly:
    case FightCategory::QuickFightUnranked:
        return isDefender ? Defense : Default;
    case FightCategory::OfficialTournament:
        return OfficialTournament;
    case FightCategory::TeamChallenge:
        return TeamChallenge;
    case FightCategory::AmateurTournament:
        return AmateurTournament;
    case FightCategory::TeamVsTeam:
        return TeamVsTeam;
    case FightCategory::Ascension:
        return Ascension;
    case FightCategory::Gladiator:
        return Gladiator;
    case FightCategory::PrivateTournament:
        return PrivateTournament;
    // A category without its own case uses the general plan for both sides.
    default:
        return Default;
    }
}

}
