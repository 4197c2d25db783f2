/*
 * Checks what events and moments do when subscribers vanish, change the list or throw while it
 * runs. Listeners write their numbers into one shared list, which shows who was called and in
 * which order.
 */
#include "base/core/Event.h"
#include "base/core/Moment.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

struct Listener : Trackable {
    explicit Listener(std::vector<int>& heard, int number) : heard(heard), number(number) {}
    void Hear() {
        heard.push_back(number);
        if (then) then();
    }

    std::vector<int>& heard;
    int number;
    // Runs after the number is noted, so even a listener that throws is in the list.
    std::function<void()> then;
};

// The list comes before the listeners because they keep a reference to it.
struct EventTest : testing::Test {
    std::vector<int> heard;
    Listener first{heard, 1};
    std::unique_ptr<Listener> second = std::make_unique<Listener>(heard, 2);
    Listener third{heard, 3};
    Event<> event;

    EventTest() {
        event += {&first, &Listener::Hear};
        event += {second.get(), &Listener::Hear};
        event += {&third, &Listener::Hear};
    }
};

TEST_F(EventTest, SkipsSubscribersDestroyedByEarlierOnes) {
    first.then = [this] { second.reset(); };
    event();
    EXPECT_EQ(heard, (std::vector{1, 3}));
}

TEST_F(EventTest, IgnoresSubscriptionChangesDuringARaise) {
    // Both changes wait for the next raise: the second listener is still called, and the first is
    // not called twice.
    first.then = [this] {
        event -= {second.get(), &Listener::Hear};
        event += {&first, &Listener::Hear};
    };
    event();
    EXPECT_EQ(heard, (std::vector{1, 2, 3}));
}

TEST_F(EventTest, ExceptionsStopRaiseButNotRaiseEach) {
    second->then = [] { throw std::runtime_error("no"); };
    EXPECT_THROW(event(), std::runtime_error);
    EXPECT_EQ(heard, (std::vector{1, 2}));
    // The second listener throws again, but the third is now reached and nothing escapes.
    event.RaiseEach();
    EXPECT_EQ(heard, (std::vector{1, 2, 1, 2, 3}));
}

TEST_F(EventTest, CanBeDestroyedDuringARaise) {
    auto doomed = std::make_unique<Event<>>();
    *doomed += {&first, &Listener::Hear};
    *doomed += {&third, &Listener::Hear};
    // The first listener destroys the event that is calling it; the third must still hear.
    first.then = [&] { doomed.reset(); };
    (*doomed)();
    EXPECT_EQ(heard, (std::vector{1, 3}));
}

enum class Place { First, Second, Third };

MOMENT(Morning, Place, std::vector<int>&);
// Defined in reverse, so that the result proves the order of Place and not that of the
// definitions.
TAKE_PART(Morning, Place::Third, [](std::vector<int>& up) { up.push_back(3); });
TAKE_PART(Morning, Place::Second, [](std::vector<int>&) { throw std::runtime_error("overslept"); });
TAKE_PART(Morning, Place::First, [](std::vector<int>& up) { up.push_back(1); });

TEST(MomentTest, RunsAllPartsInOrderEvenIfOneFails) {
    std::vector<int> up;
    Morning(up);
    EXPECT_EQ(up, (std::vector{1, 3}));
}

}
}
