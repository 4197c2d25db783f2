/*
 * Plays the campaign as a client would, through requests to a server, and checks stages, pay,
 * milestones, the opponents' records and how strength grows along the ladder. The fixture adds one
 * manager and gives their first recruit fixed skills; the tests share that fighter's id and weight
 * class. Beat() repeats Fight() until a win, which is what opens the next stage, so stages have to
 * be beaten in order. The last two tests reach the ladder directly in transactions, without
 * opening its stages first.
 */
#include "server/fights/Campaign.h"
#include "base/core/DeviceClock.h"
#include "server/player/WatchedAd.h"

#include "server/fighters/Roster.h"
#include "server/fights/FightRecords.h"
#include "server/fights/Fights.h"
#include "server/people/Opponents.h"
#include "server/people/Schooling.h"
#include "shared/enums/AllSkillsEnum.h"
#include "shared/messages/Campaign.h"
#include "shared/messages/Fights.h"
#include "shared/messages/Items.h"
#include "shared/messages/Operations.h"
#include "shared/tables/CharactersGSI.h"
#include "shared/tables/ManagerJourneyFightsGSI.h"
#include "shared/tables/QuestGSI.h"
#include "support/StoredWorld.h"

#include <algorithm>

namespace tolvex::server {

namespace {

struct CampaignTest : StoredWorld {
    std::int64_t manager = 0;
    std::int64_t fighter = 0;
    std::uint8_t weightClass = 0;

    CampaignTest() {
        Open();
        manager = AddManager("climberGuest");
        Transact([&](Transaction& tx) {
            fighter = Roster::All(tx.PlayerOf(manager)).front()->Id;
            // A recruit without a lucky style: always the same one, so the fights are the same too.
            Fighter& recruit = *tx.Change<Fighter>(fighter);
            recruit.MaxSumSkills = 0;
            recruit.GamePlans.Clear();
            auto skills = Schooling::FightSkills(40, 0, 0);
            for (const AllSkillsEnum stat : {AllSkillsEnum::Agility, AllSkillsEnum::Condition, AllSkillsEnum::Strength})
                skills[static_cast<std::uint8_t>(stat)] = 10;
            recruit.Teach(std::move(skills));
            weightClass = recruit.WeightClass;
        });
    }

    CampaignFightResponse Fight(int stage) {
        DeviceClock::Advance(TimeSpan::FromMinutes(2)); // the fighter has rested
        return Ask(manager, Operations::CampaignFightOp,
                   {.FighterId = fighter, .OpponentId = Opponents::OnLadder(weightClass, stage)});
    }
    // Repeats the fight until the fighter wins.
    CampaignFightResponse Beat(int stage) {
        // Thirty tries make bad luck no real cause of failure: a fighter who wins even half of the
        // fights would miss thirty wins in a row about once in a billion runs.
        for (int i = 0; i < 30; ++i)
            if (auto answer = Fight(stage); answer.Fight->FightResult == FightResult::RedWinner) return answer;
        ADD_FAILURE() << "the fighter never beats stage " << stage;
        return {};
    }
    int Coins() { return Owned(manager, CurrencyType::CampaignCoins); }
    // The stages that the client receives for the fighter's class; beaten ones are negative.
    std::vector<int> Stages() {
        // Keeps the order of the response, so the tests check that as well: {-1, 2} means that
        // stage 1 is beaten and stage 2 is open.
        std::vector<int> stages;
        for (const auto& opponent : Ask(manager, Operations::CampaignProgressOp, {}).Fighters)
            if (opponent->Weightclass == weightClass)
                stages.push_back(opponent->Defeated ? -opponent->Stage : opponent->Stage);
        return stages;
    }
};

}

TEST_F(CampaignTest, StagesOpenInOrderAndEachWinPaysOnce) {
    EXPECT_EQ(Stages(), std::vector{1});
    EXPECT_THROW(Fight(2), Refusal) << "stage 1 must be won first";

    const auto first = Beat(1);
    EXPECT_TRUE(std::ranges::any_of(first.CountableItems, [](const auto& item) { return item->BaseItemId == 1000; }));
    EXPECT_EQ(Coins(), 2);
    EXPECT_EQ(Stages(), (std::vector{-1, 2}));
    Transact([&](Transaction& tx) { EXPECT_EQ(tx.Read<Fighter>(fighter)->RestsUntil, 0); });
    EXPECT_TRUE(Beat(1).CountableItems.empty());
    EXPECT_EQ(Coins(), 2);
    EXPECT_EQ(Stages(), (std::vector{-1, 2}));
}

TEST_F(CampaignTest, AnAdPaysTheRewardOfAWinAgain) {
    const auto won = Beat(1);
    const AddExtraFightRewardsRequest request{.FightId = won.Fight->Id};
    EXPECT_THROW(Ask(manager, Operations::AddExtraFightRewardsOp, request), Refusal);
    Watch(*this, manager, VideoAd::CampaignRewardBoost);
    const int coins = Coins();
    const auto more = Ask(manager, Operations::AddExtraFightRewardsOp, request).CountableItems;
    // The second pay lacks one item, the coins: a win with three items gives two here.
    ASSERT_EQ(more.size() + 1, won.CountableItems.size());
    EXPECT_EQ(more.front()->Count, won.CountableItems.front()->Count);
    EXPECT_EQ(Coins(), coins) << "only new stages give coins";
    // A second ad is watched so that the refusal can't come from a missing one: the fight has
    // already paid its extra reward.
    Watch(*this, manager, VideoAd::CampaignRewardBoost);
    EXPECT_THROW(Ask(manager, Operations::AddExtraFightRewardsOp, request), Refusal);
}

TEST_F(CampaignTest, PaysAMilestoneOnceInEachClass) {
    const auto take = [&] {
        return Ask(manager, Operations::CollectCampaignMilestoneRewardOp,
                   {.MilestoneId = 1, .Weightclass = weightClass});
    };
    const auto open = [&] {
        return Ask(manager, Operations::CampaignProgressOp, {}).AvailableWeightClassMilestones.Contains(weightClass);
    };
    EXPECT_THROW(take(), Refusal);
    Beat(1);
    EXPECT_TRUE(open());
    take();
    EXPECT_FALSE(open());
    EXPECT_THROW(take(), Refusal);
}

TEST_F(CampaignTest, OpponentsHaveFoughtBeforeAndRememberEachFight) {
    const auto losses = [&] {
        return Transact([&](Transaction& tx) {
            return tx.Read<Fighter>(Opponents::OnLadder(weightClass, 1))->GetWDLCount().Losses;
        });
    };
    const int before = losses();
    EXPECT_GT(before, 0);
    // However many tries this takes, it adds exactly one loss: Beat() stops at the first win, and
    // the fights before it were wins or draws for the opponent.
    Beat(1);
    Open();
    EXPECT_EQ(losses(), before + 1) << "also after a restart";
}

// The tutorial asks for two wins, so no player may get stuck here. But the opponents fight back.
TEST_F(CampaignTest, ARecruitBeatsTheFirstThreeStages) {
    // Sixty fights per stage: at least 55 wins, so the recruit may fail in one of twelve, and at
    // least 30 fights in which the recruit, who is red, ends below 97 percent of full health.
    for (int stage = 1; stage <= 3; ++stage) {
        int wins = 0, hurt = 0;
        for (int i = 0; i < 60; ++i) {
            const auto fight = Fight(stage).Fight;
            wins += fight->FightResult == FightResult::RedWinner;
            hurt += FightRecords::HealthLeft(*fight).red < 0.97;
        }
        EXPECT_GE(wins, 55) << stage;
        EXPECT_GE(hurt, 30) << stage;
        // Makes sure that the next stage is open before the loop goes on to it, even if all sixty
        // fights were lost. Stage 3 needs none, as stage 4 isn't fought here.
        if (stage < 3) Beat(stage);
    }
}

// By then the player has won half of the fights that this chapter asks for.
TEST_F(CampaignTest, EveryChaptersLastOpponentIsAsStrongAsTheCampaignThen) {
    const auto quests = Storage::GetGrid<QuestGSI>();
    Transact([&](Transaction& tx) {
        // Campaign fights that earlier chapters ask for, each taken as one new stage. If they ask
        // for 10 and this chapter for 7 before its boss, the boss is compared with stage 10 + 7 /
        // 2 = 13.
        int fought = 0;
        for (const auto& chapter : QuestGSIExt::WithAction(*quests, QuestAction::CompleteChapterX)) {
            int asked = 0;
            // The order of the ids matters: a boss is measured against the fights listed before
            // it, not those after it.
            for (const std::int16_t id : chapter->QuestIds) {
                const auto quest = quests->Get(id);
                if (quest->Action == QuestAction::WinCampaignFight ||
                    quest->Action == QuestAction::FightXCampaignFights)
                    asked += quest->ActionCount;
                if (quest->Action != QuestAction::DefeatCustomFighterX) continue;
                const auto fight = Storage::GetGrid<ManagerJourneyFightsGSI>()->Get(quest->ActionValue);
                const auto character = Storage::GetGrid<CharactersGSI>()->Get(fight->CharacterId);
                const auto& boss = *tx.Read<Fighter>(character->FighterId);
                const auto& climber = *tx.Read<Fighter>(Opponents::OnLadder(weightClass, fought + asked / 2));
                EXPECT_GE(boss.SumSkills, climber.SumSkills) << character->Name();
            }
            fought += asked;
        }
    });
}

// A thousand fights through the stages of all classes. The fighter follows a style, as the opponents do; without one, a
// fighter wins only two of five equal fights.
TEST_F(CampaignTest, EachStageIsHarder) {
    constexpr std::uint8_t style = 2;
    // Percentage of wins at one stage over all eight classes, 8 * 18 = 144 fights, rounded down.
    // The fights are held directly because the campaign request refuses a stage whose predecessor
    // isn't beaten. Each call teaches the skills anew for its level.
    const auto win = [&](double level, int stage) {
        constexpr int fights = 18;
        int wins = 0;
        Transact([&](Transaction& tx) {
            Fighter& climber = *tx.Change<Fighter>(fighter);
            climber.MaxSumSkills = 0;
            climber.GamePlans["Default"] = Schooling::PlanOf(style);
            climber.Teach(Schooling::SkillsAt(level, style, 0.4));
            for (std::uint8_t other = 1; other <= 8; ++other)
                for (int i = 0; i < fights; ++i)
                    wins += Fights::HoldNow(tx, {fighter, Opponents::OnLadder(other, stage), FightCategory::Campaign})
                                .Row.FightResult == FightResult::RedWinner;
        });
        return 100 * wins / (8 * fights);
    };
    // At least 130 of 144 wins, as 129 would round down to 89.
    EXPECT_GE(win(2.5, 4), 90) << "a few days of training are enough for stage 4";
    // The level that matches a stage grows by 0.17 per stage: 3.55 at stage 15, 8.65 at 45 and
    // 17.15 at 95. The tolerance accepts 34 to 66 percent.
    for (const int stage : {15, 45, 95})
        EXPECT_NEAR(win(1 + 0.17 * stage, stage), 50, 16) << stage << ": equally strong";
    for (const int boss : {20, 60, 90})
        EXPECT_NEAR(win(1 + 0.17 * boss, boss), 35, 16) << boss << ": a boss is a level stronger";
}

}
