#pragma once

#include "shared/enums/FightCategory.h"
#include "shared/enums/FighterRole.h"

#include <string_view>
#include <vector>

namespace tolvex {

// The game plans: a fighter has a set of tactics for each kind of fight.
class TacticConstants {
public:
    static constexpr int MaxSectionPoints = 10;

    static constexpr std::string_view OfficialTournament = "OfficialTournament";
    static constexpr std::string_view Defense = "Defense";
    static constexpr std::string_view Default = "Default";
    static constexpr std::string_view TeamChallenge = "TeamChallenge";
    static constexpr std::string_view AmateurTournament = "AmateurTournament";
    static constexpr std::string_view Arena = "Arena";
    static constexpr std::string_view TeamVsTeam = "TeamVsTeam";
    static constexpr std::string_view Ascension = "Ascension";
    static constexpr std::string_view Gladiator = "Gladiator";
    static constexpr std::string_view PrivateTournament = "PrivateTournament";

    static std::vector<std::string_view> GetAllGameplanNames() {
        return {OfficialTournament, Defense,   Default,   TeamChallenge,    AmateurTournament, Arena,
                TeamVsTeam,         Ascension, Gladiator, PrivateTournament};
    }

    // The game plans of this kind of fighter.
    static std::vector<std::string_view> GetGameplanNames(FighterRole role) {
        if (role == FighterRole::Gladiator) return {Defense, Gladiator};
        return GetAllGameplanNames();
    }

    // The game plan of the attacker or the defender.
    static std::string_view GetGameplanName(FightCategory fightCategory, bool isDefender);
};

}
