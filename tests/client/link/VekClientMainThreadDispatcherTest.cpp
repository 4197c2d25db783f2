#include "client/link/VekClientMainThreadDispatcher.h"

#include <gtest/gtest.h>
#include <stdexcept>
#include <thread>

namespace tolvex {
namespace {

struct VekClientMainThreadDispatcherTest : testing::Test {
    VekClientMainThreadDispatcher dispatcher;
    std::vector<int> done;

    void Enqueue(int first, int last) {
        for (int i = first; i <= last; ++i)
            dispatcher.Enqueue([this, i] { done.push_back(i); });
    }
};

TEST_F(VekClientMainThreadDispatcherTest, RunsOneActionPerFrameAndSeveralInSlowFrames) {
    Enqueue(1, 20);
    dispatcher.Run(1.0 / 60);
    dispatcher.Run(1.0 / 30);
    EXPECT_EQ(done, (std::vector{1, 2}));
    dispatcher.Run(0.21);
    EXPECT_EQ(done, (std::vector{1, 2, 3, 4, 5, 6, 7, 8}));
    dispatcher.Pause();
    dispatcher.Run(1);
    EXPECT_EQ(done.size(), 8U);
    dispatcher.Resume();
    dispatcher.Run(3600);
    EXPECT_EQ(done.size(), 20U);
}

TEST_F(VekClientMainThreadDispatcherTest, ContinuesAfterAFailureInTheNextFrame) {
    dispatcher.Enqueue([] { throw std::runtime_error("broken"); });
    Enqueue(1, 2);
    EXPECT_THROW(dispatcher.Run(1), std::runtime_error);
    EXPECT_TRUE(done.empty());
    dispatcher.Run(1);
    EXPECT_EQ(done, (std::vector{1, 2}));
}

TEST_F(VekClientMainThreadDispatcherTest, SpreadsCostlyActionsOverFrames) {
    dispatcher.Enqueue([] { std::this_thread::sleep_for(std::chrono::milliseconds(40)); });
    Enqueue(1, 1);
    dispatcher.Run(1);
    EXPECT_TRUE(done.empty());
}

}
}
