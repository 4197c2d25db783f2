/*
 * Sends four routines to a semaphore with one slot and records in a string who got it and who gave
 * up. Time passes only in world.Run, so the order of the letters is fixed.
 */
#include "client/foundation/SemaphoreSlim.h"
#include "base/engine/Component.h"
#include "base/engine/World.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

struct Downloader : Component {
    SemaphoreSlim* slots = nullptr;
    std::string did;

    Routine Load(char name) {
        co_await slots->WaitAsync();
        did += name;
        co_await Seconds(1);
        slots->Release();
    }
    Routine Try(std::int32_t milliseconds, std::stop_token stop) {
        bool taken = true;
        // The result arrives in taken; it starts as true, so a '-' proves that the wait has
        // written it.
        co_await slots->WaitAsync(taken, milliseconds, std::move(stop));
        did += taken ? '+' : '-';
    }
};

TEST(SemaphoreSlimTest, LimitsTheNumberOfHolders) {
    World world;
    SemaphoreSlim slots(1);
    auto* const downloader = SceneObject::Make("downloader")->AddComponent<Downloader>();
    downloader->slots = &slots;
    std::stop_source stop;
    downloader->StartRoutine(downloader->Load('a'));
    downloader->StartRoutine(downloader->Load('b'));
    downloader->StartRoutine(downloader->Try(100, {}));
    // A timeout of 0 doesn't give up at once: nothing is recorded until the stop is requested.
    downloader->StartRoutine(downloader->Try(0, stop.get_token()));
    EXPECT_EQ(downloader->did, "a");
    world.Run(0.2);
    EXPECT_EQ(downloader->did, "a-");
    stop.request_stop();
    world.Run(1);
    EXPECT_EQ(downloader->did, "a--b");
    // a holds the slot for the first second and b for the next; 0.2 + 1 + 1.1 seconds passes both.
    world.Run(1.1);
    EXPECT_EQ(slots.CurrentCount(), 1);
    // A surplus release doesn't raise the count above the size of 1.
    slots.Release();
    EXPECT_EQ(slots.CurrentCount(), 1);
}

}
}
