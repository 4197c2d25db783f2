#include <atomic>
#include <chrono>
#include <gtest/gtest.h>
#include <pthread.h>
#include <thread>

namespace tolvex {

#if !__has_feature(thread_sanitizer) // reports this itself
// The graphics driver finds the same function as this test.
TEST(DriverMutexTest, AMutexIsNotDestroyedBeforeItIsUnlocked) {
    pthread_mutex_t mutex = PTHREAD_MUTEX_INITIALIZER;
    std::atomic<bool> isLocked = false;
    const std::jthread other([&] {
        pthread_mutex_lock(&mutex);
        isLocked = true;
        std::this_thread::sleep_for(std::chrono::milliseconds(50));
        pthread_mutex_unlock(&mutex);
    });
    while (!isLocked)
        std::this_thread::yield();
    EXPECT_EQ(pthread_mutex_destroy(&mutex), 0);
}
#endif

}
