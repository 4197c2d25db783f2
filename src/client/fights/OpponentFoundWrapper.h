#pragma once

#include "shared/messages/FighterRecords.h"
#include "shared/messages/Fights.h"

#include <string>

namespace tolvex {

// A fighter's next possible opponent, and what is at stake.
struct OpponentFoundWrapper {
    OpponentFoundWrapper() = default;
    OpponentFoundWrapper(const GetFighterOpponentResponse& response, std::int32_t ownDivision);
    OpponentFoundWrapper(const NextFighterOpponentResponse& response, std::int32_t ownDivision);

    Record<FighterSimpleDTO> opponentSimpleDTO;
    std::int64_t SelfRank = 0;
    std::int64_t OpponentRank = 0; // 0 when the server did not send it
    std::int32_t SelfDivision = 0;
    std::int32_t OpponentDivision = 0;
    double OpponentMMR = 0;
    double SelfMMR = 0;
    std::int64_t TotalFighters = 0;
    std::string ManagerName;
    std::uint8_t ManagerNationalityID = 0;
    std::string GymName;
    double LosePoints = 0;
    double WinPoints = 0;
    Record<FightScoreDTO> Score;

    // The player's chance by both ratings: 0.5 for equal fighters, higher for the stronger one.
    double GetNormalizedDifficulty() const;
};

}
