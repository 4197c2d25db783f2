/*
 * Checks that a team's chat argument, fields split by bars, is read as a whole or refused.
 */
#include "client/social/chat/MessageArgumentsData.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

TEST(MessageArguments, AreReadCompletelyOrNotAtAll) {
    struct Case {
        const char* argument;
        std::int64_t team; // 0: unreadable
    };
    // The team id is the ninth field. A tenth is ignored, while eight fields or a word in place of
    // a number make the whole text unreadable. Empty names and a negative color are accepted.
    for (const auto& [argument, team] :
         {Case{"Harbour Crew|HAC|14|1200|3|5|-3915733|12|5000000007", 5'000'000'007},
          Case{"||0|0|0|1|1|1|7|from a later version", 7},
          // A bar in the name shifts all fields.
          Case{"Harbour|Crew|HAC|14|1200|3|5|1|12|7", 0}, Case{"Harbour Crew|HAC|14|1200|3|5|1|12", 0},
          Case{"Harbour Crew|HAC|14|1200|3|5|red|12|7", 0}, Case{"", 0}}) {
        const auto data = MessageArgumentsData::Parse(argument);
        EXPECT_EQ(data ? data->TeamID : 0, team) << argument;
    }
    const auto data = MessageArgumentsData::Parse("Crew|HAC|14|1200|3|5|6|12|7");
    EXPECT_EQ(data->MinimumManagerScore, 1200);
    EXPECT_EQ(data->FrameID, 5);
    EXPECT_EQ(data->ColorCode, 6);
    EXPECT_EQ(data->IconID, 12);
}

}
}
