/*
 * Flattens the two kinds of opponent response into one structure and estimates the chance of
 * winning from both ratings.
 */
#include "client/fights/OpponentFoundWrapper.h"

#include <cmath>

namespace tolvex {

namespace {

constexpr double ELODifficulityFactor = 400;

}

OpponentFoundWrapper::OpponentFoundWrapper(const NextFighterOpponentResponse& response, std::int32_t ownDivision)
    : opponentSimpleDTO(response.FightOpponent),
      SelfRank(response.SelfRank),
      SelfDivision(ownDivision),
      OpponentDivision(response.FightOpponent ? response.FightOpponent->Division : 0),
      OpponentMMR(response.OpponentMMR),
      SelfMMR(response.SelfMMR),
      TotalFighters(response.TotalFighters),
      ManagerName(response.ManageName),
      ManagerNationalityID(static_cast<std::uint8_t>(response.NationalityId)),
      GymName(response.GymName),
      LosePoints(response.LoseRatingChange),
      WinPoints(response.WinRatingChange),
      Score(response.Score) {}

OpponentFoundWrapper::OpponentFoundWrapper(const GetFighterOpponentResponse& response, std::int32_t ownDivision)
    : OpponentFoundWrapper(static_cast<const NextFighterOpponentResponse&>(response), ownDivision) {
    OpponentRank = response.FighterRank;
}

double OpponentFoundWrapper::GetNormalizedDifficulty() const {
    // This is the Elo expectation. With 1400 against 1600 the exponent is 0.5, so the result is 1
    // / (1 + 3.16), about 0.24; with the ratings exchanged it is about 0.76.
    return 1 / (1 + std::pow(10, (OpponentMMR - SelfMMR) / ELODifficulityFactor));
}

}
