/*
 * Checks when the game may ask for a review and where the answers lead. Fight results, chests and
 * gym changes are reported to GameReviewRequest, which decides in ShouldRequestReview whether a
 * request is due. The time of the last request comes from the preferences, where the tests write
 * it themselves to simulate waiting.
 */
#include "client/screens/GameReviewRequest.h"

#include "base/core/ServerDateTime.h"
#include "base/engine/Preferences.h"
#include "client/foundation/Constant.h"
#include "client/screens/ScreensFixture.h"
#include "shared/tables/GymTypeGSI.h"

namespace tolvex {
namespace {

struct GameReviewRequestTest : ScreensTest {
    GameReviewRequestTest() { Constant::Platform().currentPlatform = TargetPlatform::Android; }

    static void Win(int fights) {
        for (int i = 0; i < fights; ++i)
            GameReviewRequest::PutOnPendingStoreReviewAfterFightResult(FightResult::RedWinner);
    }
    static void AskedHoursAgo(double hours) {
        const DateTime then = ServerDateTime::Now().DateTime - TimeSpan::FromMinutes(hours * 60);
        Preferences::Get().SetText("VekRateLastShow", ServerDateTime::ToFileTimeUtc(then));
    }
};

TEST_F(GameReviewRequestTest, AsksOnlyAfterGoodMoments) {
    Win(10);
    GameReviewRequest::PutOnPendingStoreReviewAfterFightResult(FightResult::Tie);
    // The tie starts the count anew: 20 wins in all are not enough, but the eleventh after the tie
    // is. The chest and the gyms below don't make a request due either.
    Win(10);
    GameReviewRequest::PutOnPendingStoreReviewOnIntroMilestone(ChestType::SevenDayQuest_3);
    GymTypeGRSI large;
    large.Tier = 3;
    GameReviewRequest::PutOnPendingStoreReviewOnGymChange(large, GymTypeGRSI());
    EXPECT_FALSE(GameReviewRequest::ShouldRequestReview());
    Win(1);
    EXPECT_TRUE(GameReviewRequest::ShouldRequestReview());

    // The limit lies at 48 hours. Asking doesn't use up the pending request, so the same wins
    // serve every check from here on.
    for (const auto& [hours, isLongEnough] : {std::pair(47.9, false), std::pair(48.1, true)}) {
        AskedHoursAgo(hours);
        EXPECT_EQ(GameReviewRequest::ShouldRequestReview(), isLongEnough) << hours;
    }
    Preferences::Get().SetText("VekRateLastShow", "yesterday");
    EXPECT_TRUE(GameReviewRequest::ShouldRequestReview()) << "an invalid date must not block the request";
}

TEST_F(GameReviewRequestTest, OpensTheStoreOnlyOnce) {
    Open(Screens::Main);
    Win(11);
    GameReviewRequest::QueueIfNeeded();
    ASSERT_TRUE(Popups().CurrentOpenPopup());
    Popups().CurrentOpenPopup()->OnConfirmClicked(); // "I like it"
    ASSERT_TRUE(Popups().CurrentOpenPopup());
    Popups().CurrentOpenPopup()->OnConfirmClicked();
    EXPECT_TRUE(Application::Get().lastOpenedUrl.starts_with("market://details?id="));
    // Both the wait and the number of wins are fulfilled again, so what still prevents a request
    // is the earlier visit to the store.
    AskedHoursAgo(1000);
    Win(11);
    EXPECT_FALSE(GameReviewRequest::ShouldRequestReview());
}

}
}
