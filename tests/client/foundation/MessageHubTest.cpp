/*
 * Checks how messages travel from Publish to subscribers, chosen by the message's class. Readers
 * record the values they receive, so the vector shows who was called and in what order.
 * Subscribers and senders may be destroyed at any point between these calls.
 */
#include "base/core/Log.h"
#include "base/core/Process.h"
#include "client/foundation/HubMessageNotificationService.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

struct News : HubMessage {
    News(Trackable* sender, int value) : HubMessage(sender), value(value) {}
    int value;
};
struct GoodNews : News {
    using News::News;
};

struct Reader : Trackable {
    void Read(const News& news) { read.push_back(news.value); }
    // Negated to tell this handler's entries from those of Read.
    void ReadGood(const GoodNews& news) { read.push_back(-news.value); }
    std::vector<int> read;
};

struct MessageHubTest : testing::Test {
    Process process;
    HubMessageNotificationService service;
    Reader reader;
};

TEST_F(MessageHubTest, ReachesSubscribersOfTheClassOrItsBase) {
    service.Subscribe<GoodNews>({&reader, &Reader::ReadGood});
    service.Subscribe<News>({&reader, &Reader::Read});
    // GoodNews reaches both handlers, giving -1 and 1; the plain News below reaches just the base
    // one, giving 2.
    service.Publish(GoodNews(nullptr, 1));
    service.Publish(News(nullptr, 2));
    EXPECT_EQ(reader.read, (std::vector{-1, 1, 2}));
}

TEST_F(MessageHubTest, UnsubscribesOneOfSeveralEqualSubscriptions) {
    service.Subscribe<News>({&reader, &Reader::Read});
    service.Subscribe<News>({&reader, &Reader::Read});
    service.Publish(News(nullptr, 1));
    // Removes one of the two equal subscriptions: value 1 arrived twice, 2 arrives once, and 3 not
    // at all after the second removal.
    service.UnSubscribe<News>({&reader, &Reader::Read});
    service.Publish(News(nullptr, 2));
    service.UnSubscribe<News>({&reader, &Reader::Read});
    service.Publish(News(nullptr, 3));
    EXPECT_EQ(reader.read, (std::vector{1, 1, 2}));

    Log::Reset();
    // Nothing is left to remove, which is logged as an error.
    service.UnSubscribe<News>({&reader, &Reader::Read});
    EXPECT_EQ(Log::GetAllLogs().back()->logCategory, LogCategory::Error);
}

TEST_F(MessageHubTest, ForgetsDestroyedSubscribersAndSenders) {
    auto sender = std::make_unique<Reader>();
    auto gone = std::make_unique<Reader>();
    service.Subscribe<News>({gone.get(), &Reader::Read});
    service.Subscribe<News>({&reader, &Reader::Read});
    const News news(sender.get(), 5);
    EXPECT_EQ(news.Sender(), sender.get());
    // The message outlives its sender, and Sender must then return null. The destroyed reader
    // never unsubscribed, yet Publish must skip it.
    sender.reset();
    gone.reset();
    service.Publish(news);
    EXPECT_EQ(news.Sender(), nullptr);
    EXPECT_EQ(reader.read, std::vector{5});
}

}
}
