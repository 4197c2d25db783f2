/*
 * Checks which entries the log keeps, how an entry is written as a line, and how subscribers hear
 * of entries from several threads. The fixture freezes the device clock and resets the log before
 * each test, so times are exact and the list starts with a single known entry. The log is shared
 * by the whole process, which is why entries are read back through static calls.
 */
#include "base/core/Log.h"
#include "base/core/DeviceClock.h"
#include "base/core/Errors.h"

#include <atomic>
#include <gmock/gmock.h>
#include <thread>

namespace tolvex {
namespace {

struct LogTest : testing::Test {
    const DateTime start = DateTime::Utc(2024, 3, 5, 7, 8, 9);
    LogTest() {
        // The clock has to be frozen before the reset, because the reset writes an entry that
        // contains the current time.
        DeviceClock::Freeze(start);
        Log::Reset();
    }
    ~LogTest() override { DeviceClock::Release(); }

    static std::vector<std::string> Messages() {
        std::vector<std::string> messages;
        for (const auto& entry : Log::GetAllLogs())
            messages.push_back(entry->message);
        return messages;
    }
};

TEST_F(LogTest, KeepsTheLastEntries) {
    EXPECT_THAT(Messages(), testing::ElementsAre("Starting Tolvex.Logger.Log. Current time: 2024-03-05T07:08:09"));
    // With the starting entry 1503 entries are written and 1501 may stay, so old ones have to go.
    for (int i = 0; i < 1502; ++i)
        Log::i(std::to_string(i));
    const auto messages = Messages();
    ASSERT_EQ(messages.size(), 1501);
    EXPECT_EQ(messages[1], "2");
    EXPECT_EQ(messages.back(), "1501");
}

TEST_F(LogTest, LinesBeginWithTheTimeSinceTheStart) {
    // The sum is 25:01:01.0025; the line shows the hours without the full day, hence 01.
    DeviceClock::Advance(TimeSpan::FromHours(25) + TimeSpan::FromMilliseconds(61'002.5));
    const auto entry = Log::i("Hello", LogGroup::Services, "src/base\\Service.cpp", "RegisterService", 12);
    EXPECT_EQ(entry->ToString(), "01:01:01.0025 [I (Services) Service.cpp]:12 RegisterService() - Hello");

    // Works on a copy to give it values without a name: the category then leaves an empty place,
    // and the group shows its number.
    LogEntry unknown = *entry;
    unknown.logCategory = LogCategory::Unknown;
    unknown.logGroup = static_cast<LogGroup>(99);
    EXPECT_EQ(unknown.ToString(), "01:01:01.0025 [ (99) Service.cpp]:12 RegisterService() - Hello");
}

TEST_F(LogTest, StoresTheCallerAndTheError) {
    const auto entry = Log::ex("Failed", FormatError("bad"));
    EXPECT_EQ(entry->fileName, "LogTest.cpp");
    // GoogleTest turns the body of a test into a method of this name.
    EXPECT_EQ(entry->method, "TestBody");
    EXPECT_THAT(entry->ToString(), testing::EndsWith(" - Failed\nException:tolvex.FormatError\nbad"));
    EXPECT_THAT(entry->ToString(false), testing::EndsWith(" - Failed"));
}

TEST_F(LogTest, ShortensPaths) {
    // A path that ends in a separator yields that separator, not an empty name.
    const std::pair<const char*, const char*> cases[] = {
        {"a/b.cpp", "b.cpp"}, {"a\\b.cpp", "b.cpp"}, {"b.cpp", "b.cpp"}, {"", ""}, {"a/", "/"}, {"/", "/"}};
    for (const auto& [path, name] : cases)
        EXPECT_EQ(Log::d("", LogGroup::None, path)->fileName, name) << path;
}

TEST_F(LogTest, AcceptsEntriesFromManyThreadsWithSubscribers) {
    struct Counter : Trackable {
        void Hear(const LogEntry&) { ++heard; }
        // Atomic because entries are logged, and so may be heard, on four threads at once.
        std::atomic<int> heard = 0;
    } counter;
    Log::Subscribe(LogCategory::Warning, {&counter, &Counter::Hear});
    {
        // These threads join at the end of the block, so all 4000 warnings are written before the
        // last Unsubscribe.
        std::vector<std::jthread> threads;
        for (int i = 0; i < 4; ++i)
            threads.emplace_back([] {
                for (int n = 0; n < 1000; ++n)
                    Log::w("from a thread");
            });
        for (int n = 0; n < 200; ++n) {
            // Adds and removes a second, equal subscription while the others log. The first must
            // survive this, so at least 4000 calls arrive, and more when both are present.
            Log::Subscribe(LogCategory::Warning, {&counter, &Counter::Hear});
            Log::Unsubscribe(LogCategory::Warning, {&counter, &Counter::Hear});
            EXPECT_LE(Log::GetAllLogs().size(), 1501);
        }
    }
    Log::Unsubscribe(LogCategory::Warning, {&counter, &Counter::Hear});
    EXPECT_GE(counter.heard, 4000);
    const int heard = counter.heard;
    Log::w("after");
    EXPECT_EQ(counter.heard, heard);
}

}
}
