#include "client/fights/OpponentFoundWrapper.h"

#include <cmath>

namespace tolvex {

namespace {

constexpr double ELODifficulityFactor = 400;

template<class Response>
void Fill(OpponentFoundWrapper& found, const Response& response, std::int32_t ownDivision) {
    found.opponentSimpleDTO = response.FightOpponent;
    found.SelfRank = response.SelfRank;
    found.SelfDivision = ownDivision;
    found.OpponentDivision = response.FightOpponent ? response.FightOpponent->Division : 0;
    found.OpponentMMR = response.OpponentMMR;
    found.SelfMMR = response.SelfMMR;
    found.TotalFighters = response.TotalFighters;
    found.ManagerName = response.ManageName;
    found.ManagerNationalityID = static_cast<std::uint8_t>(response.NationalityId);
    found.GymName = response.GymName;
    found.LosePoints = response.LoseRatingChange;
    found.WinPoints = response.WinRatingChange;
    found.Score = response.Score;
}

}

OpponentFoundWrapper::OpponentFoundWrapper(const GetFighterOpponentResponse& response, std::int32_t ownDivision)
    : OpponentRank(response.FighterRank) {
    Fill(*this, response, ownDivision);
}

OpponentFoundWrapper::OpponentFoundWrapper(const NextFighterOpponentResponse& response, std::int32_t ownDivision) {
    Fill(*this, response, ownDivision);
}

double OpponentFoundWrapper::GetNormalizedDifficulty() const {
    return 1 / (1 + std::pow(10, (OpponentMMR - SelfMMR) / ELODifficulityFactor));
}

}
