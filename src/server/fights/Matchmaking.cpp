#include "server/fights/Matchmaking.h"

namespace tolvex::server {

DESCRIBE(MatchmakingState) {
    d.Field("LastOpponent", &MatchmakingState::LastOpponent)
        .Field("OpponentBefore", &MatchmakingState::OpponentBefore)
        .Field("Fighter", &MatchmakingState::Fighter)
        .Field("Category", &MatchmakingState::Category);
}

}
