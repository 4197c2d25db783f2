/*
 * Trains a fighter while an event lowers the price, and checks what a reset pays back once the
 * event is over. The fixture freezes the clock inside the event before it opens the world, then
 * creates a player with one fighter and 1000 points. Costs are measured as differences in that
 * player's balance, so no price is written down here. A second test checks that the same training
 * moves a quest forward.
 */
#include "server/training/MentalTraining.h"

#include "base/core/DeviceClock.h"
#include "server/fighters/Roster.h"
#include "server/player/Wallet.h"
#include "server/quests/QuestBook.h"
#include "shared/messages/FighterProgress.h"
#include "shared/messages/Items.h"
#include "shared/messages/Operations.h"
#include "support/StoredWorld.h"

namespace tolvex::server {
namespace {

constexpr std::int32_t ability = 1;

// On the days when an event lowers the price of mental training.
struct MentalTrainingTest : StoredWorld {
    std::int64_t manager = 0;
    std::int64_t fighter = 0;

    MentalTrainingTest() {
        // One hour into the event. The 23.5 hours that a test adds later make 24.5 hours since the
        // start, while the training is still less than a day old.
        DeviceClock::Freeze(NextBeginOf(GameEventType::MentalTrainingDiscount) + TimeSpan::FromHours(1));
        Open();
        manager = AddManager("newcomer");
        Transact([&](Transaction& tx) {
            Player& player = tx.PlayerOf(manager);
            fighter = Roster::AddFighter(player, 4, 300).Id;
            Wallet::Give(player, {{CurrencyType::QiPoints, 1000}});
        });
    }

    std::int32_t Points() { return Owned(manager, CurrencyType::QiPoints); }
    // Trains as far as possible. The points can be refunded for a day.
    std::int32_t TrainAll() {
        const std::int32_t before = Points();
        try {
            // Only an exception ends the loop. What was bought before the refusal stays bought, so
            // the difference in points is the whole price.
            for (;;)
                Ask(manager, Operations::UpgradeFighterAbilityOp, {.AbilityID = ability, .FighterId = fighter});
        } catch (const Refusal&) {
        }
        return before - Points();
    }
    // The refund that the player is shown before they agree.
    std::int32_t PromisedRefund() {
        const GetFighterAbilitiesResponse told =
            Ask(manager, Operations::GetFighterAbilitiesOp, {.FightersIds = std::vector{fighter}});
        return told.FightersAbilities.front()->MentalTrainingRefund.front()->Count;
    }
    void Reset() { Ask(manager, Operations::ResetFighterMentalTrainingOp, {.FighterId = fighter}); }
};

TEST_F(MentalTrainingTest, RefundsThePaidPriceWheneverItWasPaid) {
    const std::int32_t before = Points();
    const std::int32_t cheap = TrainAll();
    DeviceClock::Advance(TimeSpan::FromHours(23.5)); // the event is over, the day for refunds is not
    EXPECT_EQ(PromisedRefund(), cheap);
    Reset();
    EXPECT_EQ(Points(), before);

    // The reset has restored the balance, so both rounds start with the same points.
    EXPECT_GT(TrainAll(), cheap) << "the full price applies";
    Reset();
    EXPECT_EQ(Points(), before);
}

TEST_F(MentalTrainingTest, ATaskForAHighLevelShowsHowFarThePlayerIs) {
    constexpr std::int16_t ironWill = 903;
    Transact([&](Transaction& tx) {
        QuestBook(tx.PlayerOf(manager)).Write({.QuestStatus = QuestStatus::InProgress, .StorageQuestId = ironWill});
    });
    TrainAll();
    Transact([&](Transaction& tx) { EXPECT_EQ(QuestBook(tx.PlayerOf(manager)).Find(ironWill)->Progress, 3); });
}

}
}
