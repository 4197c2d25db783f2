/*
 * Checks which events a rewarded ad raises, and in what order, for several answers of the
 * platform. The platform here answers within the call, so the list of events is complete when
 * ShowRewardedVideoAd returns.
 */
#include "client/partners/ads/ZazeAds.h"
#include "base/engine/World.h"

#include <gmock/gmock.h>

namespace tolvex {
namespace {

// One scripted exchange. The defaults mean full success, so a case names only what differs.
struct Answers {
    ZazeResult asked = ZazeResult::Ok;
    bool hasOne = true;
    ZazeResult shown = ZazeResult::Ok;
};

struct Platform : IZazeAdsKit {
    explicit Platform(Answers answers) : answers(answers) {}
    void CanShowRewardAd(const Delegate<ZazeResult, bool>& done) override { done(answers.asked, answers.hasOne); }
    void ShowRewardAd(const std::string&, const Delegate<ZazeResult>& done) override { done(answers.shown); }
    std::string GameUserID() const override { return "player"; }

    Answers answers;
};

TEST(ZazeAds, ReportsTheResultBeforeClosing) {
    struct Case {
        Answers answers;
        std::vector<std::string> heard;
    };
    const World world;
    // The result has to arrive between "opened" and "closed". If the first question fails or finds
    // no ad, nothing opens, and "not watched" is all that is heard.
    for (const auto& [answers, heard] :
         {Case{{}, {"opened", "watched", "closed"}},
          Case{{.shown = ZazeResult::Cancelled}, {"opened", "not watched", "closed"}},
          Case{{.hasOne = false}, {"not watched"}}, Case{{.asked = ZazeResult::Error}, {"not watched"}}}) {
        ZazeAds ads(std::make_shared<Platform>(answers));
        std::vector<std::string> told;
        ads.OnVideoAdOpened += {&ads, [&] { told.emplace_back("opened"); }};
        ads.OnVideoAdClosed += {&ads, [&] { told.emplace_back("closed"); }};
        ads.ShowRewardedVideoAd(VideoAd::DailyGift,
                                {&ads, [&](bool watched) { told.emplace_back(watched ? "watched" : "not watched"); }});
        EXPECT_EQ(told, heard);
    }
}

}
}
