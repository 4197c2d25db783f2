/*
 * Delivers a team update and a bracket for fighter 7 after login but before the gym is loaded,
 * when the fighter can't be looked up yet.
 */
#include "client/gym/Gym.h"
#include "client/link/CustomNetwork.h"
#include "client/tournaments/OfficialTournaments.h"
#include "shared/messages/Tournaments.h"
#include "shared/protocol/ServerOperationMapper.h"
#include "support/GameClient.h"

namespace tolvex {
namespace {

struct TournamentNewsTest : GameClient {};

TEST_F(TournamentNewsTest, ARoundMayBeginWhileTheGameLoads) {
    Login("veteran");
    TournamentController::OfficialTournaments::Instance();
    ASSERT_FALSE(Gym::Current()) << "the fighters are loaded last";
    TournamentTeamDTO team;
    team.FighterIds.Emplace() = {7};
    team.FightCategory = FightCategory::OfficialTournament;
    TournamentBracketDTO bracket;
    bracket.FirstFighterId = 7;
    bracket.FightCategory = FightCategory::OfficialTournament;
    // Nothing is checked after these two calls. The test passes if both events are handled without
    // an exception or a crash.
    CustomNetwork::OnEvent(CustomEventCode::TournamentTeamUpdateEvent, ServerOperationMapper::ToDictionary(team));
    CustomNetwork::OnEvent(CustomEventCode::TournamentEvent, ServerOperationMapper::ToDictionary(bracket));
}

}
}
