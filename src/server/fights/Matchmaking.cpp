#include "server/fights/Matchmaking.h"

namespace tolvex::server {

DESCRIBE(MatchmakingState) {
    FIELDS(LastOpponent, OpponentBefore, Fighter, Category);
}

}
