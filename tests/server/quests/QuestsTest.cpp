/*
 * Plays through the quests of a manager: the first steps of a new game, the chapters that follow,
 * and quests that pay by themselves. Tests start with Begin, which writes the settings and opens
 * the world, then act through operations or report deeds directly, and read the result from the
 * login response. A login also brings saved quests up to date, so reading them this way can change
 * them. Two further tests need no player and check the quest table itself, one of them against the
 * server's source.
 */
#include "server/quests/Quests.h"

#include "server/fighters/Roster.h"
#include "server/fights/Fights.h"
#include "server/gym/Gym.h"
#include "server/people/Schooling.h"
#include "server/player/Account.h"
#include "server/player/Deeds.h"
#include "server/player/Wallet.h"
#include "server/quests/QuestBook.h"
#include "shared/data/Storage.h"
#include "shared/enums/Unlocks.h"
#include "shared/messages/Gym.h"
#include "shared/messages/Login.h"
#include "shared/messages/ManagerProfile.h"
#include "shared/messages/Operations.h"
#include "shared/messages/Quests.h"
#include "shared/messages/Training.h"
#include "shared/rules/QuestHelper.h"
#include "shared/tables/CharactersGSI.h"
#include "shared/tables/ManagerJourneyFightsGSI.h"
#include "shared/tables/QuestGSI.h"
#include "support/Folders.h"
#include "support/StoredWorld.h"

#include <algorithm>
#include <array>
#include <cctype>
#include <filesystem>
#include <iterator>
#include <map>
#include <set>
#include <sstream>
#include <utility>

namespace tolvex::server {
namespace {

struct QuestsTest : StoredWorld {
    std::int64_t manager = 0;

    // The settings have to be in the folder before Open, so that the server starts with them. With
    // "tutorialDone" the manager begins after the first steps, at the first chapter.
    void Begin(const std::string& settings) {
        Files::Write(folder.Path() / "settings.json", settings);
        Open();
        manager = AddManager("beginnerGuest");
    }
    // Reports a deed without carrying it out, then ends the request in the same transaction as a
    // real operation would. `value` holds the detail that some actions need, such as which
    // opponent was defeated.
    void Did(QuestAction action, std::int32_t count = 1, std::int32_t value = 0) {
        Transact([&](Transaction& tx) {
            Deeds::Report(tx.PlayerOf(manager), action, count, value);
            EndRequest(tx.PlayerOf(manager));
        });
    }
    int Count(CurrencyType currency) { return Owned(manager, currency); }
    // The quests in the login response, such as "1 2/3 6 done".
    std::string Told() {
        // Entries are joined with a comma and a space, and a quest in progress shows just its
        // number: "2 done, 4, 8 paid".
        std::string told;
        for (const auto& quest : Ask(manager, Operations::LoginBatchOp, {}).UserQuests) {
            told += (told.empty() ? "" : ", ") + std::to_string(quest->StorageQuestId);
            if (quest->QuestStatus == QuestStatus::Complete) told += " done";
            if (quest->QuestStatus == QuestStatus::Rewarded) told += " paid";
        }
        return told;
    }
    QuestStatus QuestStatusOf(std::int16_t quest) {
        // The manager must hold this quest, since the result of Find is used without a check.
        return Transact([&](Transaction& tx) { return QuestBook(tx.PlayerOf(manager)).Find(quest)->QuestStatus; });
    }
    void Claim(std::int16_t quest) { Ask(manager, Operations::CollectQuestRewardOp, {.StorageQuestId = quest}); }
    // Returns the code of the refusal, or the zero value if the request succeeds, so comparing
    // with a particular code also fails when nothing was refused. Other exceptions pass through
    // and end the test.
    template<class F>
    CustomErrorCode Refused(F ask) {
        try {
            ask();
        } catch (const Refusal& refusal) {
            return refusal.code;
        }
        return {};
    }
};

TEST_F(QuestsTest, TheFirstQuestsFollowInOrderAndGiveWhatTheyNeed) {
    // The steps come in the order 1, 6, 2, 4, 7, 3, 8, not in the order of their numbers. Each
    // claim opens the next step, so the claims below can't change places.
    Begin("{}");
    EXPECT_EQ(Told(), "1");
    const int cash = Count(CurrencyType::Cash);
    // The step is held but not done yet, so there is nothing to collect.
    EXPECT_EQ(Refused([&] { Claim(1); }), CustomErrorCode::CollectQuestRewardFailed);
    Did(QuestAction::RecruitFighter);
    EXPECT_EQ(Told(), "1 done");
    Claim(1);
    EXPECT_EQ(Told(), "6");
    Claim(1);
    EXPECT_EQ(Count(CurrencyType::Cash), cash + 250) << "a repeated claim succeeds, but is paid only once";

    Did(QuestAction::WinCampaignFight);
    Claim(6);
    const int before = Count(CurrencyType::Cash);
    // Price checks compare with `before`, which is read after the claim of step 6 so that its
    // reward doesn't disturb them.
    Ask(manager, Operations::HireGymTrainerOp, {.StorageTrainerId = 2});
    EXPECT_EQ(Count(CurrencyType::Cash), before) << "this trainer is free";
    Ask(manager, Operations::HireGymTrainerOp, {.StorageTrainerId = 1});
    EXPECT_EQ(Count(CurrencyType::Cash), before) << "a later lesson would give this one";
    Ask(manager, Operations::HireGymTrainerOp, {.StorageTrainerId = 3});
    EXPECT_LT(Count(CurrencyType::Cash), before) << "the others have a price";
    Claim(2);
    Ask(manager, Operations::BuyGymItemOp, {.StorageGymItemId = 1});
    Claim(4);
    // Buying names a kind of item by StorageGymItemId, while placing names the item that the
    // manager owns by GymItemId. Both are 1 for this first machine.
    Ask(manager, Operations::PutGymItemOp, {.Items = {{.GymItemId = 1, .PositionX = 1, .PositionY = 1}}});
    Claim(7);
    Did(QuestAction::TrainFighter, 1, 9);
    Claim(3);
    // Step 8 is still open here, and onboarding can't end before it.
    EXPECT_EQ(Refused([&] { Ask(manager, Operations::CompleteOnboardingOp, {}); }),
              CustomErrorCode::OnboardingNotCompleted);
    Did(QuestAction::WinCampaignFight);
    Claim(8);
    EXPECT_EQ(Told(), "8 paid") << "the game must see that all quests are done";
    Ask(manager, Operations::CompleteOnboardingOp, {});
    // Just the beginning is compared, as further quests may follow. The chapter's own quest, 100,
    // comes after its six parts.
    EXPECT_TRUE(Told().starts_with("101, 102, 103, 104, 105, 106, 100")) << Told();
}

// In an earlier version, players who bought the first machine before its step paid for it, and could never complete
// that step.
TEST_F(QuestsTest, PlayersCanCompleteFirstStepsBeforeTheirTurn) {
    Begin("{}");
    Did(QuestAction::RecruitFighter);
    Claim(1);
    // Step 6 is the current one from here on, so the purchase, the trainer, the placing and the
    // training all come before their turn, and all must still be free.
    const int before = Count(CurrencyType::Cash);
    Ask(manager, Operations::BuyGymItemOp, {.StorageGymItemId = 1});
    Ask(manager, Operations::HireGymTrainerOp, {.StorageTrainerId = 2});
    Ask(manager, Operations::PutGymItemOp, {.Items = {{.GymItemId = 1, .PositionX = 1, .PositionY = 1}}});
    Did(QuestAction::TrainFighter, 1, 9);
    EXPECT_EQ(Count(CurrencyType::Cash), before);
    Ask(manager, Operations::BuyGymItemOp, {.StorageGymItemId = 1});
    EXPECT_LT(Count(CurrencyType::Cash), before) << "only the first item is free";
    // What was given for a lesson can't be turned into money or sent away while the first steps
    // last.
    EXPECT_EQ(Refused([&] { Ask(manager, Operations::SellGymItemOp, {.GymItemId = 1}); }),
              CustomErrorCode::SellGymItemFailed);
    EXPECT_EQ(Refused([&] { Ask(manager, Operations::RemoveGymTrainerOp, {.StorageTrainerId = 2}); }),
              CustomErrorCode::RemoveGymTrainerFailed);
    // Steps 6 and 8 both ask for a campaign win. Both wins are reported before step 8 begins, yet
    // it must be complete as soon as it is reached.
    Did(QuestAction::WinCampaignFight, 2);
    // The claims follow the order of the steps. None of them needs another deed, because the
    // earlier ones were remembered.
    for (const std::int16_t step : {6, 2, 4, 7, 3})
        Claim(step);
    EXPECT_EQ(Told(), "8 done") << "the next opponent may be too strong for a beginner";
}

TEST_F(QuestsTest, EvenATiredFighterCanDoTheLessonAboutTraining) {
    Begin("{}");
    Did(QuestAction::RecruitFighter);
    Claim(1);
    Did(QuestAction::WinCampaignFight);
    Ask(manager, Operations::BuyGymItemOp, {.StorageGymItemId = 1});
    Ask(manager, Operations::HireGymTrainerOp, {.StorageTrainerId = 2});
    Ask(manager, Operations::PutGymItemOp, {.Items = {{.GymItemId = 1, .PositionX = 1, .PositionY = 1}}});
    for (const std::int16_t step : {6, 2, 4, 7})
        Claim(step);
    // The fighter is added below, so its number is filled in there before the plan is first sent.
    StartTrainingRequest plan{.GymItemId = 1, .StorageTrainerId = 2, .SkillId = 2, .Multiplier = 1};
    Transact([&](Transaction& tx) {
        Fighter& fighter = Roster::AddFighter(tx.PlayerOf(manager), 3, 30);
        // Value and date belong together: no strength as of this moment leaves nothing that could
        // have recovered since.
        fighter.LastStaminaValue = 0;
        fighter.StaminaRecalculationDate = tx.Now();
        plan.FighterId = fighter.Id;
    });
    Ask(manager, Operations::StartTrainingOp, plan);
    Ask(manager, Operations::CompleteTrainingOp, {.FighterId = plan.FighterId});
    Claim(3);
    // The plan is the same as before. What differs is that the lesson has been paid, so the tired
    // fighter is now turned down.
    EXPECT_EQ(Refused([&] { Ask(manager, Operations::StartTrainingOp, plan); }), CustomErrorCode::StartTrainingFailed)
        << "later trainings take strength";
}

TEST_F(QuestsTest, OnlyOneTrainingIsFreeEvenBeforeItsTurn) {
    Begin("{}");
    Did(QuestAction::RecruitFighter);
    Claim(1);
    Ask(manager, Operations::BuyGymItemOp, {.StorageGymItemId = 1});
    Ask(manager, Operations::HireGymTrainerOp, {.StorageTrainerId = 2});
    Ask(manager, Operations::PutGymItemOp, {.Items = {{.GymItemId = 1, .PositionX = 1, .PositionY = 1}}});
    StartTrainingRequest plan{.GymItemId = 1, .StorageTrainerId = 2, .SkillId = 2, .Multiplier = 1};
    // A fighter is taken on directly, and the number is copied while the transaction is open.
    Transact([&](Transaction& tx) { plan.FighterId = Roster::AddFighter(tx.PlayerOf(manager), 3, 30).Id; });
    // The training is started and completed without moving the clock. That costs credits the
    // second time, but must cost none the first time, although step 6 is still unclaimed and the
    // training lesson is far ahead.
    const int credits = Count(CurrencyType::Credits);
    const auto train = [&] {
        Ask(manager, Operations::StartTrainingOp, plan);
        Ask(manager, Operations::CompleteTrainingOp, {.FighterId = plan.FighterId});
    };
    train();
    EXPECT_EQ(Count(CurrencyType::Credits), credits);
    train();
    EXPECT_LT(Count(CurrencyType::Credits), credits);
}

// Earlier versions ignored what new players had bought before the step that asks for it, and then refused to sell them
// a second one.
TEST_F(QuestsTest, ASavedGameThatWasStuckInTheFirstStepsContinues) {
    Begin("{}");
    Did(QuestAction::RecruitFighter);
    Claim(1);
    Did(QuestAction::WinCampaignFight);
    Claim(6);
    // Puts the trainer and the machine straight into the saved state and reports no deed, so steps
    // 2 and 4 don't learn of them. This is the state in which such a game was stuck.
    Transact([&](Transaction& tx) {
        Player& player = tx.PlayerOf(manager);
        player.Get<GymState>().Trainers.push_back({.Created = server->CustomNow(), .StorageTrainerId = 2});
        Gyms::AddItem(player, 1);
    });
    // Makes sure that the game really is stuck before it is opened again. Otherwise the rest would
    // pass without showing anything.
    ASSERT_EQ(QuestStatusOf(2), QuestStatus::InProgress);
    Open();
    EXPECT_EQ(Told(), "2 done");
    Claim(2);
    EXPECT_EQ(Told(), "4 done");
    Claim(4);
    // Owning the machine completes the step of buying it, but not the step of placing it.
    EXPECT_EQ(Told(), "7") << "the machine still has to be placed";
}

TEST_F(QuestsTest, OneCurrencyOrSkillHasQuestsThatPayOnceByThemselves) {
    constexpr std::int16_t tillFull = 10001;   // collect 25,000 cash
    constexpr std::int16_t bigSpender = 10002; // spend 100,000 cash
    Begin(R"({"tutorialDone": true})");
    // Returns -1 for a quest that the manager doesn't hold, which can't be confused with a quest
    // that has no progress yet.
    const auto progress = [&](std::int16_t quest) {
        for (const auto& held : Ask(manager, Operations::LoginBatchOp, {}).UserQuests)
            if (held->StorageQuestId == quest) return held->Progress;
        return -1;
    };
    const auto earn = [&](std::int32_t cash) {
        Transact([&](Transaction& tx) { Wallet::Give(tx.PlayerOf(manager), {{CurrencyType::Cash, cash}}); });
    };
    // Progress is compared with this value and not with 0, since cash that the manager got before
    // may count already.
    const int start = progress(tillFull);
    const int credits = Count(CurrencyType::Credits);
    earn(1000);
    EXPECT_EQ(progress(tillFull), start + 1000);
    // Earning and spending are counted apart: the 1000 earned leave the other quest at 0, and the
    // 300 paid then move it to 300.
    EXPECT_EQ(progress(bigSpender), 0);
    Transact([&](Transaction& tx) { Wallet::Pay(tx.PlayerOf(manager), {{CurrencyType::Cash, 300}}); });
    EXPECT_EQ(progress(bigSpender), 300);
    earn(25000);
    // The first 25,000 already pass the goal. The second must not bring the 5 credits again.
    earn(25000);
    EXPECT_EQ(Count(CurrencyType::Credits), credits + 5);
    // The reward came without a claim, so there is nothing left to collect.
    EXPECT_EQ(Refused([&] { Claim(tillFull); }), CustomErrorCode::CollectQuestRewardFailed);
}

TEST_F(QuestsTest, AQuestIsCompleteWhenAnUpdateAsksForLess) {
    constexpr std::int16_t campaignFights = 205;
    Begin(R"({"tutorialDone": true})");
    // Seven above the goal stands for progress made while the goal was higher. The quest is
    // written as still in progress, and the login must notice that it is done.
    const std::int32_t former = Storage::GetGrid<QuestGSI>()->Get(campaignFights)->ActionCount + 7;
    Transact([&](Transaction& tx) {
        QuestBook(tx.PlayerOf(manager))
            .Write({.Progress = former, .QuestStatus = QuestStatus::InProgress, .StorageQuestId = campaignFights});
    });
    Ask(manager, Operations::LoginBatchOp, {});
    EXPECT_EQ(QuestStatusOf(campaignFights), QuestStatus::Complete);
}

TEST_F(QuestsTest, AChapterPaysForAllItsPartsAndThenOpensTheNext) {
    Begin(R"({"tutorialDone": true})");
    Ask(manager, Operations::UserInfoOp, {});
    // Two parts are complete from the start, because they count what this manager already has.
    EXPECT_TRUE(Told().starts_with("101, 102, 103 done, 104, 105, 106 done, 100")) << Told();
    const int before = Count(CurrencyType::Cash);
    Did(QuestAction::DressFighter);
    EXPECT_EQ(Refused([&] { Claim(101); }), CustomErrorCode::CollectQuestRewardFailed) << "only the chapter pays";
    Did(QuestAction::WinCampaignFight, 3);
    Did(QuestAction::RecruitFighter, 2);
    // The last number is the opponent. Defeating opponent 2 doesn't count for a chapter that asks
    // for opponent 1.
    Did(QuestAction::DefeatCustomFighterX, 1, 2);
    EXPECT_EQ(Refused([&] { Claim(100); }), CustomErrorCode::CollectQuestRewardFailed) << "the wrong opponent";
    Did(QuestAction::DefeatCustomFighterX, 1, 1);
    // Completing the parts pays nothing by itself. The whole sum arrives with the claim of quest
    // 100.
    EXPECT_EQ(Count(CurrencyType::Cash), before);
    Claim(100);
    EXPECT_EQ(Count(CurrencyType::Cash), before + 4700);
    EXPECT_TRUE(Told().find("106 done, 100 paid") != std::string::npos) << "the name quest isn't paid: " << Told();
    EXPECT_TRUE(Told().find("201") != std::string::npos) << Told();
    const auto unlocks = Ask(manager, Operations::UserInfoOp, {}).UserUnlocks;
    // An unlock can be listed before it is open, so its time has to be set as well.
    EXPECT_TRUE(std::ranges::any_of(unlocks, [](const auto& unlock) {
        return unlock->FeatureUnlockedKey == static_cast<std::int32_t>(Unlocks::GamePlan) && unlock->UnlockedAt > 0;
    }));
}

// An update may ask for less than what a player has already done.
TEST_F(QuestsTest, ALoweredTargetIsReachedAtTheNextLogin) {
    constexpr std::int16_t fights = 205, cosmetics = 2114, spentCredits = 10004;
    Begin(R"({"tutorialDone": true})");
    Transact([&](Transaction& tx) {
        for (const std::int16_t quest : {fights, cosmetics, spentCredits})
            Quests::Change(tx.PlayerOf(manager),
                           {.Progress = 9999, .QuestStatus = QuestStatus::InProgress, .StorageQuestId = quest});
        // The quest about cosmetics takes its progress from the player's total for the action, so
        // the total has to be raised along with the quest.
        QuestBook(tx.PlayerOf(manager)).WriteDone({QuestAction::SpendXCashOnCosmetics, 9999});
    });
    std::map<std::int16_t, UserQuestDTO> seen;
    for (const auto& quest : Ask(manager, Operations::LoginBatchOp, {}).UserQuests)
        seen[quest->StorageQuestId] = *quest;
    EXPECT_EQ(seen[fights].QuestStatus, QuestStatus::Complete);
    // Progress is cut to the goal, so the game doesn't show more than what is asked for.
    EXPECT_EQ(seen[fights].Progress, Storage::GetGrid<QuestGSI>()->Get(fights)->ActionCount);
    EXPECT_EQ(seen[cosmetics].QuestStatus, QuestStatus::Complete);
    // This quest pays by itself, so the same login that completes it also pays it.
    EXPECT_EQ(seen[spentCredits].QuestStatus, QuestStatus::Rewarded);
}

// Each series pays step by step. Players can only reach a step after the one before.
TEST(QuestTables, EachStepOfAnAchievementFollowsTheOneBefore) {
    Process process;
    Storage::LoadStorageData(Files::Read(InBuild("share/data/storage.blob")).value(), 1);
    // Holds the latest step seen of each series, by the name that its steps share.
    std::map<std::string, RowPointer<QuestGRSI>> steps;
    const auto table = Storage::GetGrid<QuestGSI>();
    for (const std::int16_t id : table->Keys()) {
        const auto row = table->Get(id);
        if (row->Type != QuestType::Achievement) continue;
        // Stores this row and returns the one before it, or null at the start of a series. The
        // comparison relies on the table giving the steps of a series in rising order.
        const auto before = std::exchange(steps[row->LocKey], row);
        if (!before) {
            EXPECT_EQ(row->Tier, 1) << id;
            continue;
        }
        // A step must depend on exactly one quest, the step before. An additional one would fail
        // the comparison too.
        EXPECT_EQ(row->QuestIds, std::vector{static_cast<std::int16_t>(before->InnerKey())}) << id;
        EXPECT_EQ(row->Tier, before->Tier + 1) << id;
        // Pairs compare the count first and the value when the counts are equal, so a step may ask
        // for the same count with a harder value: (5, 20) follows (5, 10).
        EXPECT_GT(std::pair(row->ActionCount, row->ActionValue), std::pair(before->ActionCount, before->ActionValue))
            << id;
    }
}

// A quest whose action nothing reports can never be finished.
TEST(QuestTables, TheServerCountsEachActionOfAQuest) {
    Process process;
    Storage::LoadStorageData(Files::Read(InBuild("share/data/storage.blob")).value(), 1);
    std::set<std::string> reported{"CompleteChapterX"}; // counts the chapter's other quests
    for (const auto& file : std::filesystem::recursive_directory_iterator(InSource("src/server"))) {
        // Quests.cpp and FormerRules.cpp also name actions that they don't report.
        const bool isMixed = file.path().stem() == "Quests" || file.path().stem() == "FormerRules";
        // Headers declare actions without reporting them, so they would make each name look used.
        if (file.path().extension() != ".cpp") continue;
        std::istringstream text(Files::Read(file.path()).value());
        for (std::string line; std::getline(text, line);) {
            if (isMixed && line.find("Deeds::Report(") == std::string::npos) continue;
            // Turns punctuation into spaces, so "QuestAction::TrainFighter," yields the words
            // "QuestAction" and "TrainFighter". The cast is needed because isalnum must not get a
            // negative number.
            std::ranges::replace_if(line, [](char c) { return std::isalnum(static_cast<unsigned char>(c)) == 0; }, ' ');
            std::istringstream words(line);
            reported.insert(std::istream_iterator<std::string>(words), {});
        }
    }
    for (const auto& [id, row] : Storage::GetGrid<QuestGSI>()->Values()) {
        // Actions about reaching a level may be missing from the source by name, because they are
        // reported together.
        const bool isLevel = QuestHelper::LevelFor(row->Action) != 0; // Deeds reports them all
        EXPECT_TRUE(isLevel || reported.contains(Enumeration::Name(row->Action)))
            << id << ' ' << Enumeration::Name(row->Action);
    }
}

// The best fighter of a player who has finished everything else in a chapter, but never used cards, talents and mental
// training. The first opponents are easy anyway. The later ones need preparation, or a lot of luck.
TEST_F(QuestsTest, LaterChaptersEndWithAnOpponentForPreparedFighters) {
    Begin(R"({"tutorialDone": true})");
    constexpr std::array levels{0.6, 2.0, 2.4, 3.1, 3.7, 6.2, 6.7, 8.0, 8.6, 9.9, 11.0, 11.9};
    constexpr std::size_t easy = 6;
    constexpr int fights = 100;
    Transact([&](Transaction& tx) {
        Fighter& fighter = *tx.Change<Fighter>(Roster::All(tx.PlayerOf(manager)).front()->Id);
        for (std::size_t chapter = 0; chapter < levels.size(); ++chapter) {
            // The same fighter is used for all chapters. Without clearing the limit and the plans,
            // the skills taught for one chapter could influence the next.
            fighter.MaxSumSkills = 0;
            fighter.GamePlans.Clear();
            fighter.Teach(Schooling::SkillsAt(levels[chapter], 0, 0));
            // Chapters count from 1 in the table and from 0 in `levels`.
            const auto fight = Storage::GetGrid<ManagerJourneyFightsGSI>()->Get(static_cast<std::int32_t>(chapter) + 1);
            const auto opponent = Storage::GetGrid<CharactersGSI>()->Get(fight->CharacterId);
            int wins = 0;
            for (int i = 0; i < fights; ++i)
                wins +=
                    Fights::HoldNow(tx, {fighter.Id, opponent->FighterId, FightCategory::ManagerJourneyCustomFights})
                        .Row.FightResult == FightResult::RedWinner;
            // The first six opponents must lose at least 40 of 100 fights. From the seventh on,
            // this fighter has to win at least once, but not more than 55 times.
            const auto [fewest, most] = chapter < easy ? std::pair(40, 100) : std::pair(1, 55);
            // Multiplying before dividing keeps the percentage whole: 37 wins of 100 give 37,
            // where 37 / 100 would give 0.
            EXPECT_GE(100 * wins / fights, fewest) << "chapter " << chapter + 1;
            EXPECT_LE(100 * wins / fights, most) << "chapter " << chapter + 1;
        }
    });
}

}
}
