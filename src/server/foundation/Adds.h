#pragma once

#include "server/foundation/Player.h"

#include <algorithm>
#include <string>
#include <vector>

namespace tolvex::server {

// Some responses contain data of every feature, and so do the initial states of an account and of the world. Each
// feature adds its own part in its own file; `To` combines them.
//
//   static const Adds<LoginBatchResponse> gym([](Player& player, LoginBatchResponse& response) { … });
//
// The order of the parts is undefined.
template<class Whole, class From = Player>
class Adds {
public:
    using Share = void (*)(From&, Whole&);

    explicit Adds(Share share) { Shares().push_back(share); }

    static void To(From& from, Whole& whole) {
        for (const Share share : Shares())
            share(from, whole);
    }
    static void To(From& from, Whole&& whole) { To(from, whole); }

    // Tests show with this that nothing depends on the order.
    static void Reverse() { std::ranges::reverse(Shares()); }

private:
    static std::vector<Share>& Shares() {
        static std::vector<Share> shares;
        return shares;
    }
};

// A new account starts either with the basics, with the state after the tutorial, or with a long career for testing.
struct AccountStart {
    bool IsSeasoned = false;
    bool IsTutorialDone = false;
    bool LeadsTeam = false; // takes part in the team-versus-team season
    std::vector<std::string> Cohorts;
};

// Runs after all AccountStart shares, for features that build on them.
struct AccountBegun {
    bool IsSeasoned = false;
    bool LeadsTeam = false; // takes part in the team-versus-team season
};

// A player deletes their account, or another account replaces it. Rows that other players may still see stay, without
// the owner.
struct AccountEnd {};
// Runs after all AccountEnd shares, for rows that these may still add.
struct AccountGone {};

// Work to do after each request of a player, while the response can still include its results.
struct RequestEnd {};
// Runs after all RequestEnd shares, for what is calculated from everything that they may still change.
struct RequestDone {};

inline void EndRequest(Player& player) {
    Adds<RequestEnd>::To(player, {});
    Adds<RequestDone>::To(player, {});
}

// Before the world is opened, each feature reads its own files. With the folder of the game's files as the first
// argument.
struct GameFiles {};
// When a new world begins. With the operator's settings as the first argument.
struct WorldBegin {
    std::int32_t Time = 0; // in seconds since 2000
};

// With Transaction as their first argument.
struct ServerStart {
    bool IsNewWorld = false;
};
// The store was damaged, and some of its rows are lost. Each feature makes its own anew, from what is left.
struct StoreRepair {};
// Changes the number of server-made managers to this value.
struct Population {
    int Managers = 0;
};

}
