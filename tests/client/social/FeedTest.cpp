/*
 * Checks which entries the feed keeps and in what order. FeedIntelligence gets a list of entries
 * and returns those worth showing. For tournaments this depends on the entries themselves and the
 * time, but for a fighter who is ready it also depends on the Gym and the Trainings. The second
 * test therefore changes that shared state step by step and passes in the same list again.
 */
#include "base/core/CustomDate.h"
#include "base/core/DeviceClock.h"
#include "client/foundation/FrameHookService.h"
#include "client/foundation/Service.h"
#include "client/gym/Gym.h"
#include "client/social/feed/FeedEntryData.h"
#include "client/training/Trainings.h"
#include "shared/messages/Login.h"
#include "support/ServedWorld.h"

namespace tolvex {
namespace {

struct FeedTest : ServedWorld {
    std::vector<FeedEntryPointer> entries;

    // Returns the pointer that it also puts in the list, so a test can name the very entries it
    // expects to get back.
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

TEST_F(FeedTest, ShowsOnlyTheNewestEntryOfEachKind) {
    const auto ahead = Add(1, FightIn(600));
    Add(2, FightIn(-5)); // already over
    Add(3, ResultOf(7));
    const auto other = Add(3, ResultOf(8));
    Add(4, AdvanceIn(1));
    const auto last = Add(5, ResultOf(7));
    const auto advance = Add(5, AdvanceIn(1));
    const auto message = Add(0, ServerMessageFeedEventDTO());
    const auto fight = Add(9, StartFightFeedEventDTO());
    // The result of fighter 7 from 3 gives way to that from 5, while fighter 8 keeps his own. The
    // order isn't by time alone: the message created at 0 leads, and the advance from 5 comes
    // after a result from 3.
    EXPECT_EQ(FeedIntelligence::ProcessList(entries),
              (std::vector<FeedEntryPointer>{message, fight, last, other, advance, ahead}));
}

TEST_F(FeedTest, ReportsAFighterOnceAndOnlyWhileReady) {
    LoginBatchResponse player;
    player.Fighters.Emplace() = {
        std::make_shared<FighterSimpleDTO>(FighterSimpleDTO{.Id = 7, .Info = std::make_shared<FighterInfoDTO>()})};
    Gym::Load(player);
    Service::RegisterService<IFrameHookService>().ServiceClass<FrameHookService>().Register();
    std::vector<std::int64_t> finished;
    Trainings::OnFinished() += {this, [&](const TrainingDTO& training) { finished.push_back(training.FighterId); }};
    DeviceClock::Freeze(DateTime::UtcNow());
    const std::int32_t now = CustomDate::ToCustomDate(CustomDate::ServerNow());
    Trainings::Update({.FighterId = 7, .StorageTrainerId = 1, .FinishesAt = now + 60});
    Trainings::Update({.FighterId = 8, .StorageTrainerId = 1, .FinishesAt = now + 600});
    Trainings::Update({.FighterId = 9, .StorageTrainerId = 1, .FinishesAt = now - 600}); // ended before the login
    const auto ready = std::make_shared<FighterReadyFeedEvent>(7, std::int16_t{1});
    const std::vector<FeedEntryPointer> told{ready};
    // The training still has 60 seconds to go, so the entry is held back.
    EXPECT_TRUE(FeedIntelligence::ProcessList(told).empty());

    DeviceClock::Advance(TimeSpan::FromSeconds(61));
    ASSERT_TRUE(StepUntil([&] { return !finished.empty(); }));
    // Runs on after the first report, so that a second one for the same fighter would show up in
    // the list.
    world->Run(0.2);
    // Fighter 8 needs 600 seconds and isn't done after 61. Fighter 9 was done before the update
    // came and isn't reported at all.
    EXPECT_EQ(finished, std::vector<std::int64_t>{7});
    EXPECT_EQ(FeedIntelligence::ProcessList(told), told);
    Trainings::Forget(7);
    EXPECT_TRUE(FeedIntelligence::ProcessList(told).empty()) << "the training was collected";

    // Without the second value the entry doesn't depend on a training. It stays after Forget and
    // goes only when the fighter is no longer in the Gym.
    const std::vector<FeedEntryPointer> rested{std::make_shared<FighterReadyFeedEvent>(7, std::nullopt)};
    EXPECT_EQ(FeedIntelligence::ProcessList(rested), rested);
    Gym::Load({});
    EXPECT_TRUE(FeedIntelligence::ProcessList(rested).empty()) << "the fighter was released";
    DeviceClock::Release();
}

}
}
