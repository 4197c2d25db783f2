/*
 * Checks that events begin and end at their scheduled times even if the world was closed then. Two
 * listeners write what they hear into a shared list. The fixture clears it and freezes the clock
 * between two events; the test then moves the clock, opens the world again and compares the list.
 */
#include "server/events/GameEvents.h"

#include "base/core/DeviceClock.h"
#include "base/core/Files.h"
#include "shared/data/Storage.h"
#include "shared/tables/GameEventGSI.h"
#include "support/StoredWorld.h"

#include <algorithm>

namespace tolvex::server {

namespace {

constexpr std::int32_t payday = 7; // one day every two weeks
std::vector<std::string> heard;

void Hear(Transaction& tx, EventInstance& event) {
    // One event handled at the moment of opening would add " late" and break the comparison in the
    // test.
    const bool isOnTime = tx.Now() == (event.IsOver ? event.Ends : event.Starts);
    heard.push_back(std::to_string(event.Number) + (event.IsOver ? " ends" : " begins") + (isOnTime ? "" : " late"));
}
const EventListener begins(GameEventType::GymCashBoost, EventMoment::Begins, Hear);
const EventListener ends(GameEventType::GymCashBoost, EventMoment::Ends, Hear);

struct GameEventsTest : StoredWorld {
    GameEventsTest() {
        heard.clear();
        const auto row = [] {
            Process process;
            Storage::LoadStorageData(Files::Read(InBuild("share/data/storage.blob")).value(), 1);
            return Storage::GetGrid<GameEventGSI>()->Get(payday)->StartTime;
        }();
        // Number 60 is five days old here. After 9.5 days, 14.5 have passed, half a day into
        // number 61.
        DeviceClock::Freeze(row + TimeSpan::FromDays(14 * 60 + 5));
        Open();
    }
};

}

// After a month offline, the server catches up on all events, each at its own time.
TEST_F(GameEventsTest, EventsFollowTheirSchedule) {
    EXPECT_TRUE(heard.empty());
    DeviceClock::Advance(TimeSpan::FromDays(9.5));
    Open();
    EXPECT_EQ(heard, std::vector<std::string>{"61 begins"});
    // Now 42.5 days have passed: 61 and 62 are over and 63 is running.
    DeviceClock::Advance(TimeSpan::FromDays(28));
    Open();
    EXPECT_EQ(heard, (std::vector<std::string>{"61 begins", "61 ends", "62 begins", "62 ends", "63 begins"}));

    Transact([&](Transaction& tx) {
        for (const auto& [id, row] : Storage::GetGrid<GameEventGSI>()->Values()) {
            const auto running = tx.ReadAll<EventInstance>("WHERE EventId = ? AND NOT IsOver", id);
            EXPECT_EQ(running.size(), row->IsOngoing() ? 1U : 0U) << row->LocKey;
            for (const EventInstance* event : running)
                EXPECT_GT(event->Ends, tx.Now()) << row->LocKey;
        }
    });
}

}
