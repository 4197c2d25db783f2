#include "client/social/highscores/Highscores.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

// Players near the top and players without a rank see the list from its start.
TEST(Highscores, PagesAroundThePlayerFollowEachOther) {
    const HighscoreFilter own{.kind = HighscoreFilter::Kind::YourRank};
    for (const auto& [rank, first] : {std::pair{0, 0}, {1, 0}, {2, 0}, {3, 0}, {4, 1}, {500, 497}})
        for (const int page : {0, 20, 40})
            EXPECT_EQ(Highscores::GetModifiedStartValue(own, {.world = rank}, page), first + page) << rank;
}

}
}
