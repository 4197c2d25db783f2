#include "base/core/CustomDate.h"
#include "client/social/feed/FeedEntryData.h"
#include "support/ServedWorld.h"

namespace tolvex {
namespace {

struct FeedTest : ServedWorld {
    std::vector<FeedEntryPointer> entries;

    template<class Event>
    FeedEntryPointer Add(std::int32_t created, Event event) {
        event.Created = created;
        return entries.emplace_back(FeedEntryData::CreateFromDTO(event));
    }
    static TournamentResultFeedEventDTO ResultOf(std::int64_t fighter) {
        TournamentResultFeedEventDTO event;
        event.FighterId = fighter;
        return event;
    }
    static TournamentAdvancingBracketFeedEventDTO AdvanceIn(std::int64_t tournament) {
        TournamentAdvancingBracketFeedEventDTO event;
        event.TournamentId = tournament;
        return event;
    }
    static TournamentNextMatchupFeedEventDTO FightIn(std::int32_t seconds) {
        TournamentNextMatchupFeedEventDTO event;
        event.MatchupStart = CustomDate::ToCustomDate(CustomDate::ServerNow()) + seconds;
        return event;
    }
};

TEST_F(FeedTest, OnlyTheNewestOfEachIsWorthTelling) {
    const auto ahead = Add(1, FightIn(600));
    Add(2, FightIn(-5)); // nobody waits for it any more
    Add(3, ResultOf(7));
    const auto other = Add(3, ResultOf(8));
    Add(4, AdvanceIn(1));
    const auto last = Add(5, ResultOf(7));
    const auto advance = Add(5, AdvanceIn(1));
    const auto message = Add(0, ServerMessageFeedEventDTO());
    const auto fight = Add(9, StartFightFeedEventDTO());
    EXPECT_EQ(FeedIntelligence::ProcessList(entries),
              (std::vector<FeedEntryPointer>{message, fight, last, other, advance, ahead}));
}

}
}
