#pragma once

#include "client/fighters/FighterInfo.h"
#include "shared/enums/FightClubStageName.h"

#include <optional>

namespace tolvex {

ENUMERATION(ParticipantStatus, std::int32_t, Idle = 0, WaitingForClaim = 1, WaitingToStart = 2, Participating = 3);

// One of the player's fighters as the fight club knows him, for rows of `GUI/Widgets/FightClubFighterInformation`.
struct FightClubParticipant {
    struct Club {
        std::int32_t signedUp = 0;
        std::int32_t size = 0;
    };

    FighterPointer FighterData;
    ParticipantStatus ParticipationState{};
    std::optional<Club> club{}; // the one that he is in, or was in last
    FightClubStageName LatestStage{};
    bool HasWonLatestFightClub = false;
    bool LatestFightClubWasEvent = false;
    Delegate<> onAction{}; // watch, claim or summary

    bool IsActive() const { return ParticipationState >= ParticipantStatus::WaitingToStart; }
    // How far he is, or how far he came; and what the word over it is.
    std::string GetDescription() const;
    std::string GetDescriptionHeader() const;
    std::string GetAction() const;
};

}
