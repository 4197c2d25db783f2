#pragma once

#include "server/Player.h"

#include <string>
#include <vector>

namespace tolvex::server {

// Some answers hold something of every feature, and so do the first day of an account and of the world. Each feature
// adds its own share in its own file; `To` puts them all together.
//
//   static const Adds<LoginBatchResponse> gym([](Player& player, LoginBatchResponse& response) { … });
//
// The shares are added in no particular order.
template<class Whole, class From = Player>
class Adds {
public:
    using Share = void (*)(From&, Whole&);

    explicit Adds(Share share) { Shares().push_back(share); }

    static void To(From& from, Whole& whole) {
        for (const Share share : Shares())
            share(from, whole);
    }

private:
    static std::vector<Share>& Shares() {
        static std::vector<Share> shares;
        return shares;
    }
};

// A new account gets what everybody begins with, what he has after his first lessons, or a career for a seasoned player to
// look at.
struct AccountStart {
    bool IsSeasoned = false;
    bool IsTutorialDone = false;
    bool LeadsTeam = false; // one that plays the season of teams against teams
    std::vector<std::string> Cohorts;
};

// The same, after all shares of it: for what builds on them.
struct AccountBegun {
    bool IsSeasoned = false;
    bool LeadsTeam = false; // one that plays the season of teams against teams
};

// A player gives up all that he has, or another account takes the place of his. Rows that others may still come upon stay,
// without him.
struct AccountEnd {};

// What is to be done after each request of a player, as long as its answer can still tell of it.
struct RequestEnd {};

// With Transaction as their first argument.
struct ServerStart {
    bool IsNewWorld = false;
};
// Brings the managers whom the server makes up to this number.
struct Population {
    int Managers = 0;
};

}
