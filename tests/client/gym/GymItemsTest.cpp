/*
 * Buys items, decorates the gym, collects its stash and hires trainers, and checks what the
 * client's own data says afterwards. Purchases and hirings go through CodeOf, which turns the two
 * possible callbacks into one number to compare. The fixture logs in as a beginner; the test of
 * the stash logs in again as a veteran and moves the time on, so that earnings can build up.
 */
#include "client/gym/Gym.h"
#include "client/gym/GymStashController.h"
#include "client/gym/ItemGSIExt.h"
#include "client/player/GameMoments.h"
#include "client/player/UserData.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserGymData.h"
#include "shared/enums/CustomErrorCode.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "support/GameClient.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace tolvex {

namespace {

class GymItemsTest : public GameClient {
protected:
    GymItemsTest() {
        Login("beginner");
        LoginBatchReceived(GameClient::Ask(Operations::LoginBatchOp));
    }
    // 0 if successful.
    template<class Response>
    std::int16_t CodeOf(void (*deal)(std::int16_t, Answering<Response>), std::int16_t row) {
        // Empty until one of the callbacks comes, because 0 already means success. Without an
        // answer, the wait fails and -1 is returned.
        std::optional<std::int16_t> code;
        deal(row, {.settled = {this, [&] { code = 0; }}, .failed = {this, [&](std::int16_t given) { code = given; }}});
        EXPECT_TRUE(StepUntil([&] { return code.has_value(); }));
        return code.value_or(-1);
    }
    static std::int64_t Cash() { return UserController::UserEconomy().Gold().Count; }
};

TEST_F(GymItemsTest, BoughtItemsGoToTheStore) {
    constexpr std::int16_t bag = 2;
    const auto row = Storage::GetGrid<ItemGSI>()->Get(bag);
    // Counted before the purchase and looked up again afterwards. The beginner must own a bag
    // already, or there would be no entry to dereference.
    const std::size_t owned = Gym::Current()->PairedItems().Find(bag)->size();
    const std::int64_t before = Cash();
    ASSERT_EQ(CodeOf(&Gym::BuyGymItem, bag), 0);
    EXPECT_EQ(Cash(), before - ItemGSIExt::GetItemPrice(*row).front().Count);
    const auto& bags = *Gym::Current()->PairedItems().Find(bag);
    ASSERT_EQ(bags.size(), owned + 1);
    const GymItemPointer bought = Gym::Current()->GetBoughtItem(bags.back());
    EXPECT_FALSE(bought->IsOnGym());
    EXPECT_TRUE(bought->GymItemStateIsFree());
    EXPECT_EQ(CodeOf(&Gym::BuyGymItem, 30000), static_cast<std::int16_t>(CustomErrorCode::BuyGymItemFailed));
}

TEST_F(GymItemsTest, DecorationsEarnOnlyWithinTheFloorSpace) {
    const auto putUp = [](std::int64_t id) {
        constexpr std::int16_t jukebox = 31; // first tier, one cell
        const auto item = std::make_shared<GymItemDTO>(GymItemDTO{.Id = id, .StorageItemId = jukebox});
        // All the jukeboxes share one position: the earnings are counted per item, whether or not
        // they'd fit side by side.
        item->PositionX = item->PositionY = 1;
        Gym::Current()->UpdateItems(std::vector<Record<GymItemDTO>>{item});
    };
    UserController::UserGymData()->CurrentGymId = 1;
    const int before = GymStashController::GetTotalGenerationPower();
    putUp(9000);
    EXPECT_EQ(GymStashController::GetTotalGenerationPower(), before + 1);
    // A hundred jukeboxes in all, one point each; the limit of the gym has to be lower than that
    // for the cap to show.
    for (std::int64_t id = 9001; id < 9100; ++id)
        putUp(id);
    EXPECT_EQ(GymStashController::GetTotalGenerationPower(),
              UserController::UserGymData()->CurrentGymGenerativeFloorspace());
}

TEST_F(GymItemsTest, AStashIsEmptyOnceItIsPaidOut) {
    Login("veteran");
    LoginBatchReceived(GameClient::Ask(Operations::LoginBatchOp));
    // Asks once at the start and once a day later, so that there is something to collect.
    for (const int hours : {0, 24}) {
        Advance(hours * 3600);
        bool isKnown = false;
        GymStashController::GetGymStash({this, [&] { isKnown = true; }});
        ASSERT_TRUE(StepUntil([&] { return isKnown; }));
    }
    ASSERT_TRUE(GymStashController::ShowGymStashIcon());
    std::optional<bool> showsMore;
    // Refuses the next request for the stash, so the client can't learn from the server that it is
    // empty.
    Pull(R"({"path": "GetGymstash", "times": 1, "code": 32234})");
    GymStashController::CollectGymStash(
        {this, [&](const ItemIdCounts&) { showsMore = GymStashController::ShowGymStashIcon(); }}, {});
    ASSERT_TRUE(StepUntil([&] { return showsMore.has_value(); }));
    EXPECT_FALSE(*showsMore);
}

TEST_F(GymItemsTest, ATrainerIsHiredOnceAndNeedsAGoodEnoughGym) {
    const TrainerPointer trainer = Gym::Current()->AvailableTrainers().begin()->second;
    ASSERT_EQ(CodeOf(&Gym::HireTrainer, trainer->ID()), 0);
    EXPECT_TRUE(trainer->IsHired());
    EXPECT_TRUE(Gym::Current()->HiredTrainers().Find(trainer->ID()));
    constexpr auto refused = static_cast<std::int16_t>(CustomErrorCode::HireGymTrainerFailed);
    EXPECT_EQ(CodeOf(&Gym::HireTrainer, trainer->ID()), refused);

    // A copy with a name, as the iterator found in it must outlive the search.
    const auto offered = Gym::Current()->AvailableTrainers();
    const auto tooGood =
        std::ranges::find_if(offered, [](const auto& entry) { return entry.second->WrappedGrsi()->Tier > 1; });
    ASSERT_NE(tooGood, offered.end());
    EXPECT_EQ(CodeOf(&Gym::HireTrainer, tooGood->second->ID()), refused);
}

}

}
