/*
 * Checks what changes from day to day: the daily tasks with their chests and letters, the newcomer
 * event, the tiers of achievements and the pay for league ranks. Advance moves the server's clock
 * by closing the server, changing the stored time and opening it again, and the tasks of the new
 * day are then read from a login. Deeds are reported directly, while claims go through the
 * operations that the game uses. The tests about days off rely on the weekday at which the world's
 * clock begins.
 */
#include "server/quests/Today.h"

#include "server/fighters/Roster.h"
#include "server/fights/Campaign.h"
#include "server/people/Opponents.h"
#include "server/player/Account.h"
#include "server/player/Deeds.h"
#include "server/player/Wallet.h"
#include "server/quests/Quests.h"
#include "server/store/Database.h"
#include "server/tables/Manager.h"
#include "shared/data/Storage.h"
#include "shared/enums/Unlocks.h"
#include "shared/messages/Inbox.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/messages/Quests.h"
#include "shared/messages/Rewards.h"
#include "shared/messages/Shop.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/QuestHelper.h"
#include "shared/tables/DailyQuestRewardsGSI.h"
#include "shared/tables/GameEventGSI.h"
#include "shared/tables/LeagueDivisionsGSI.h"
#include "shared/tables/QuestGSI.h"
#include "support/StoredWorld.h"

#include <algorithm>
#include <map>
#include <set>

namespace tolvex::server {
namespace {

struct TodayTest : StoredWorld {
    std::int64_t manager = 0;
    int ahead = 0; // seconds by which the server's clock is ahead of the machine's

    TodayTest() {
        Open();
        manager = AddManager("somebody");
    }
    void Advance(int seconds) {
        // Adds up over calls, because the database gets the whole distance and not the step: two
        // calls with a day each write two days.
        ahead += seconds;
        // The server has to let go of the database before the clock is changed in it, and reads
        // the new time when it opens again.
        server.reset();
        Database(folder.Path() / "server.db").Run("UPDATE clock SET Ahead = ?", ahead * TimeSpan::TicksPerSecond);
        Open();
    }
    void Did(QuestAction action, std::int32_t count) {
        Transact([&](Transaction& tx) {
            Deeds::Report(tx.PlayerOf(manager), action, count);
            EndRequest(tx.PlayerOf(manager));
        });
    }
    int Count(CurrencyType currency) { return Owned(manager, currency); }
    // Each call logs in again, so the quests are those of the current day on the server's clock.
    std::vector<UserQuestDTO> QuestsOf(const std::function<bool(const QuestGRSI&)>& test) {
        std::vector<UserQuestDTO> found;
        for (const auto& quest : Ask(manager, Operations::LoginBatchOp, {}).UserQuests)
            if (const auto row = Storage::GetGrid<QuestGSI>()->Get(quest->StorageQuestId); row && test(*row))
                found.push_back(*quest); // quests about items and skills have tables of their own
        return found;
    }
    std::vector<UserQuestDTO> Tasks() {
        return QuestsOf([](const QuestGRSI& row) { return row.Type == QuestType::Daily; });
    }
    // A task that is complete or paid counts as missing here, as it no longer asks for anything.
    bool HasTask(QuestAction action) {
        const auto tasks =
            QuestsOf([&](const QuestGRSI& row) { return row.Type == QuestType::Daily && row.Action == action; });
        return std::ranges::count(tasks, QuestStatus::InProgress, &UserQuestDTO::QuestStatus) > 0;
    }
    void Claim(std::int16_t quest) { Ask(manager, Operations::CollectQuestRewardOp, {.StorageQuestId = quest}); }
    void OpenChest(std::int16_t chest) {
        Ask(manager, Operations::CollectDailyMilestoneRewardOp, {.MilestoneId = chest});
    }
    // The cash in each letter with this text.
    std::vector<int> CashInLetters(const std::string& text) {
        // Gets one entry for each cash reward, so a sum that comes in a single entry shows that
        // tasks and chests were paid together. Letters beyond the first 20 aren't seen.
        std::vector<int> cash;
        for (const auto& letter : Ask(manager, Operations::GetInboxOp, {.Count = 20}).Messages)
            if (letter->ContentKey == text)
                for (const auto& reward : letter->Rewards)
                    if (reward->BaseItemId == static_cast<std::int16_t>(CurrencyType::Cash))
                        cash.push_back(reward->Count);
        return cash;
    }
};

TEST_F(TodayTest, ABeginnersTasksAreEnoughForTheLastChest) {
    // Adds up what the table promises for a new manager's tasks, without doing any of them.
    std::int32_t points = 0;
    for (const UserQuestDTO& task : Tasks()) {
        const auto row = Storage::GetGrid<QuestGSI>()->Get(task.StorageQuestId);
        EXPECT_EQ(QuestHelper::FeatureFor(row->Action), Unlocks::None) << row->LocKey;
        EXPECT_NE(row->Action, QuestAction::WelcomeBack);
        EXPECT_NE(row->Action, QuestAction::BuyFreeIAP) << "the first free gift opens a day after the tutorial";
        for (const ItemIdCount& item : row->Reward)
            if (item.CurrencyType() == CurrencyType::DailyObjectivePoints) points += item.Count;
    }
    EXPECT_GE(points, 110);

    // The day has changed after 20 hours, but the free gift isn't open yet. It is after 44.
    Advance(20 * hour);
    EXPECT_FALSE(HasTask(QuestAction::BuyFreeIAP)) << "this player comes a little earlier on the second day";
    Advance(day);
    EXPECT_TRUE(HasTask(QuestAction::BuyFreeIAP));
}

TEST_F(TodayTest, NoTaskAsksForATeamChallengeOnItsDayOff) {
    Transact(
        [&](Transaction& tx) { Features::Unlock(tx.PlayerOf(manager), static_cast<std::int32_t>(Unlocks::Teams)); });
    // The world begins on a Monday, so this is the Friday. The checks below fall on the Saturday
    // and the Sunday, and the Sunday is the day off.
    Advance(4 * 24 * 3600);
    EXPECT_FALSE(HasTask(QuestAction::ParticipateInXTeamChallenges)) << "the player has no team";
    // The feature alone isn't enough for this task: the manager also has to belong to a team.
    Transact([&](Transaction& tx) { tx.Change<Manager>(manager)->TeamId = 1; });
    Advance(24 * 3600);
    EXPECT_TRUE(HasTask(QuestAction::ParticipateInXTeamChallenges));
    Advance(24 * 3600); // a Sunday
    EXPECT_FALSE(HasTask(QuestAction::ParticipateInXTeamChallenges));
}

TEST_F(TodayTest, NoTaskAsksForMorePrestigeThanThePlayerCanHold) {
    const auto hold = [&](std::int32_t prestige) {
        Transact([&](Transaction& tx) { Wallet::Give(tx.PlayerOf(manager), {{CurrencyType::Prestige, prestige}}); });
        // The tasks are chosen for a whole day, so the new amount shows its effect on the next
        // one.
        Advance(day);
    };
    hold(1000);
    EXPECT_TRUE(HasTask(QuestAction::CollectPopularity));
    // A full limit on top of the first 1000 leaves no room to collect any more.
    hold(ConfigHelper::GetInt(ConfigTypes::prestige_max_cap));
    EXPECT_FALSE(HasTask(QuestAction::CollectPopularity));
}

TEST_F(TodayTest, NobodyLooksForTheNextOpponentOnTheLastDayOfASeason) {
    Transact([&](Transaction& tx) {
        Player& player = tx.PlayerOf(manager);
        Features::Unlock(player, static_cast<std::int32_t>(Unlocks::ProfessionalLeague));
        // Besides the feature, the task needs a fighter who takes part in the league.
        Roster::AddFighter(player, 4, 500).Division = Storage::GetGrid<LeagueDivisionsGSI>()->Lowest();
    });
    // Five days after the Monday on which the world begins is a Saturday, with one day of the
    // season left.
    Advance(5 * day);
    EXPECT_TRUE(HasTask(QuestAction::ViewArenaOpponent));
    Advance(day); // a Sunday
    EXPECT_FALSE(HasTask(QuestAction::ViewArenaOpponent));
}

// Nobody fights a beaten opponent of the campaign again, and fighters of the league have one fight a day.
TEST_F(TodayTest, TasksNeedEnoughOpponents) {
    using enum QuestAction;
    constexpr std::uint8_t weightClass = 4;
    Transact([&](Transaction& tx) {
        Player& player = tx.PlayerOf(manager);
        for (const Unlocks feature : {Unlocks::ProfessionalLeague, Unlocks::FightClub, Unlocks::Disciplines})
            Features::Unlock(player, static_cast<std::int32_t>(feature));
        while (Roster::All(player).size() < 3)
            Roster::AddFighter(player, weightClass, 500);
    });
    // Sets up how many campaign opponents are left and how many fighters are in the lowest
    // division, then moves on to a day whose tasks are chosen from that.
    const auto leave = [&](std::int32_t opponents, std::size_t leagueFighters) {
        Transact([&](Transaction& tx) {
            Player& player = tx.PlayerOf(manager);
            const auto fighters = Roster::All(player);
            for (std::size_t i = 0; i < fighters.size(); ++i) {
                Fighter& fighter = *tx.Change<Fighter>(fighters[i]->Id);
                const auto divisions = Storage::GetGrid<LeagueDivisionsGSI>();
                fighter.Teach({{1, 500}});
                // Fighters in the highest division have no fights that count for these tasks.
                fighter.Division = i < leagueFighters ? divisions->Lowest() : divisions->Highest();
                // Marks all opponents in this weight class as beaten, so none are left by default.
                player.Get<CampaignState>().Beaten[fighter.WeightClass] = Opponents::stages;
            }
            // Comes after the loop, because fighters can share a weight class and a later round
            // would set the number back to the full one.
            player.Get<CampaignState>().Beaten[fighters.front()->WeightClass] -= opponents;
        });
        Advance(day);
    };
    // Keeps the order of the list below, so the result can be compared with a plain vector.
    const auto given = [&] {
        std::vector<QuestAction> tasks;
        for (const QuestAction task :
             {FightXCampaignFights, WinCampaignFight, FightAmateurRankedFight, WinAmateurRankedFight})
            if (HasTask(task)) tasks.push_back(task);
        return tasks;
    };
    leave(5, 3);
    EXPECT_EQ(given().size(), 4U);
    // One opponent and one fighter less than before are too few for the tasks that ask for many
    // fights, but enough for those that ask for wins.
    leave(4, 2);
    EXPECT_EQ(given(), (std::vector{WinCampaignFight, WinAmateurRankedFight}));
    leave(0, 0);
    EXPECT_TRUE(given().empty());
    // With nobody left to fight, the tasks that take their place must still bring enough points
    // for the last chest.
    std::int64_t points = 0;
    for (const UserQuestDTO& task : Tasks())
        if (task.QuestStatus == QuestStatus::InProgress)
            for (const ItemIdCount& item : Storage::GetGrid<QuestGSI>()->Get(task.StorageQuestId)->Reward)
                if (item.CurrencyType() == CurrencyType::DailyObjectivePoints) points += item.Count;
    for (const auto& [id, chest] : Storage::GetGrid<DailyQuestRewardsGSI>()->Values())
        EXPECT_GE(points, chest->Points);
}

TEST_F(TodayTest, PointsOpenAChestOnceAndALetterBringsWhatIsLeftAtMidnight) {
    constexpr std::int16_t trainings = 3001, fights = 3003;
    // Nothing has been done yet, so the claim is refused.
    EXPECT_THROW(Claim(trainings), Refusal);
    Did(QuestAction::TrainFighter, 5);
    Did(QuestAction::FightXCampaignFights, 5);
    Claim(trainings);
    // The fights are done too, but their points don't count before they are claimed.
    EXPECT_THROW(OpenChest(1), Refusal) << "15 of 20 points";
    Claim(fights);
    const int before = Count(CurrencyType::Cash);
    OpenChest(1);
    const int after = Count(CurrencyType::Cash);
    EXPECT_GT(after, before);
    OpenChest(1);
    EXPECT_EQ(Count(CurrencyType::Cash), after) << "a repeated claim succeeds, but is paid only once";
    EXPECT_EQ(Ask(manager, Operations::LoginBatchOp, {}).DailyMilestonesReward.size(), 1U);

    // Completes two more tasks and leaves them unclaimed, so that midnight finds something to
    // send.
    Did(QuestAction::CollectGymIncomeXTimes, 2);
    Did(QuestAction::WinCampaignFight, 3);
    Advance(day);
    // The new day starts from zero, including the tasks that were completed the day before.
    EXPECT_TRUE(std::ranges::all_of(Tasks(), [](const UserQuestDTO& task) {
        return task.QuestStatus == QuestStatus::InProgress && task.Progress == 0;
    }));
    EXPECT_EQ(Count(CurrencyType::DailyObjectivePoints), 0);
    EXPECT_THROW(OpenChest(1), Refusal);
    // The first chest isn't in the sum, since it was opened in time.
    EXPECT_EQ(CashInLetters("dailyTasks.restContent"), (std::vector{300 + 400 + 1000}))
        << "two tasks, and the second chest, which their points open";

    // The task for returning players needs no deed. It is complete as soon as they come back after
    // some days.
    Advance(4 * day);
    EXPECT_TRUE(std::ranges::any_of(Tasks(), [](const UserQuestDTO& task) {
        return task.StorageQuestId == 10 && task.QuestStatus == QuestStatus::Complete;
    })) << "a gift for returning players";
}

// The league and the fight clubs also fight at night, and for players who stay away. These fights count for the tasks of
// the day on which a player returns. But only what players have earned on the last day of their own comes by letter.
TEST_F(TodayTest, NobodyIsPaidForStayingAway) {
    constexpr std::int16_t greeting = 10, knockouts = 3019;
    for (const int days : {1, 2, 7}) {
        SCOPED_TRACE(days);
        // A new manager for each round, so letters and tasks of the round before don't mix in. The
        // clock keeps running on.
        manager = AddManager("away for " + std::to_string(days));
        // Finishes one task on the last day before the absence. Its 400 cash are what the letter
        // has to bring.
        Did(QuestAction::FightXCampaignFights, 5);
        for (int passed = 0; passed < days; ++passed) {
            Advance(day);
            // Reports the fights as the server does while the player is away: no login takes
            // place, and no request ends.
            Transact([&](Transaction& tx) { Deeds::Report(tx.PlayerOf(manager), QuestAction::WinFightKO, 2); });
        }
        std::set<std::int16_t> complete;
        for (const UserQuestDTO& task : Tasks())
            if (task.QuestStatus == QuestStatus::Complete) complete.insert(task.StorageQuestId);
        const bool isGreeted = days >= 3;
        // One or two days aren't enough for the greeting, seven are. The knockouts of the day of
        // return count in all three cases.
        EXPECT_EQ(complete, isGreeted ? (std::set{greeting, knockouts}) : std::set{knockouts});
        // The knockouts of the days in between brought nothing, even after a week.
        EXPECT_EQ(CashInLetters("dailyTasks.restContent"), std::vector{400});
        Advance(day);
        EXPECT_FALSE(HasTask(QuestAction::WelcomeBack));
        // The tasks of the day of return weren't claimed either, so their cash joins the letter:
        // 400 + 300 = 700, or 2700 with the greeting.
        EXPECT_EQ(CashInLetters("dailyTasks.restContent"), std::vector{400 + 300 + (isGreeted ? 2000 : 0)})
            << "one letter for both days";
    }
}

TEST_F(TodayTest, TheDaysOfTheNewcomerEventOpenOneByOneAndEndTogether) {
    const auto ofEvent = [](const QuestGRSI& row) { return QuestHelper::IsOfTrialEvent(row); };
    constexpr std::int16_t ofFirstDay = 4001, ofSecondDay = 4005;
    EXPECT_TRUE(QuestsOf(ofEvent).empty());
    Transact([&](Transaction& tx) {
        Features::Unlock(tx.PlayerOf(manager), static_cast<std::int32_t>(Unlocks::TrialEvent));
        // Unlocking the event doesn't start its quests. This call does.
        Quests::BeginNext(tx.PlayerOf(manager));
    });
    EXPECT_EQ(QuestsOf(ofEvent).size(), 28U);
    Did(QuestAction::TrainFighter, 5);
    Did(QuestAction::FightXCampaignFights, 10);
    Claim(ofFirstDay);
    EXPECT_EQ(Count(CurrencyType::StarCoins), 6);
    // The work for this task is already done, as tomorrow's claim succeeds without another deed.
    // It is refused because its day hasn't opened.
    EXPECT_THROW(Claim(ofSecondDay), Refusal) << "tomorrow";
    Advance(day);
    Claim(ofSecondDay);
    // The first task brought 6 coins and the second 7.
    EXPECT_EQ(Count(CurrencyType::StarCoins), 13);

    // Brings the coins to 26. Together with those of the two unclaimed tasks below, that is enough
    // for the chest.
    Transact([&](Transaction& tx) { Wallet::Give(tx.PlayerOf(manager), {{CurrencyType::StarCoins, 13}}); });
    Did(QuestAction::BuyItem, 2);
    Did(QuestAction::WriteChatMessage, 1);
    // Moves past the end of the event, when all its days close at once.
    Advance(7 * day);
    EXPECT_TRUE(QuestsOf(ofEvent).empty());
    const std::vector rest{2 * 300 + 2500};
    EXPECT_EQ(CashInLetters("firstDays.restContent"), rest) << "two tasks, and the chest that their coins open";
    // Another login must not send the rest again.
    Ask(manager, Operations::LoginBatchOp, {});
    EXPECT_EQ(CashInLetters("firstDays.restContent"), rest) << "only one letter";
}

TEST_F(TodayTest, AnAchievementPaysEachTierOnce) {
    const auto ofTrainings = [](const QuestGRSI& row) {
        return row.Type == QuestType::Achievement && row.Action == QuestAction::TrainFighter;
    };
    constexpr std::int16_t first = 2006, second = 2007;
    Did(QuestAction::TrainFighter, 60);
    const int before = Count(CurrencyType::Credits);
    Claim(first);
    // A repeated claim is accepted, but pays nothing.
    Claim(first);
    EXPECT_EQ(Count(CurrencyType::Credits), before + 5);
    ASSERT_EQ(QuestsOf(ofTrainings).size(), 1U) << "only the current tier";
    EXPECT_EQ(QuestsOf(ofTrainings).front().StorageQuestId, second);
    // One more training completes the second tier, which would be impossible if each tier counted
    // from zero.
    Did(QuestAction::TrainFighter, 1);
    Claim(second);
    // The first tier pays 5 credits and the second 10.
    EXPECT_EQ(Count(CurrencyType::Credits), before + 15) << "earlier progress counts for every tier";
}

// An experienced player's fighters earn this once a day.
TEST_F(TodayTest, LeagueRanksPayOnceADay) {
    manager = AddManager("veteranGuest");
    const auto offered = Ask(manager, Operations::GetDailyRankingRewardsOp, {}).RankingRewards;
    ASSERT_FALSE(offered.empty());
    // The first call of the day pays. The second is answered with an empty list and not with a
    // refusal.
    EXPECT_FALSE(Ask(manager, Operations::CollectDailyRankingRewardOp, {}).CountableItems.empty());
    EXPECT_TRUE(Ask(manager, Operations::CollectDailyRankingRewardOp, {}).CountableItems.empty());
    EXPECT_TRUE(Ask(manager, Operations::GetDailyRankingRewardsOp, {}).RankingRewards.empty());
    Advance(day);
    // The number of offers is compared and not their content, since ranks may change overnight.
    EXPECT_EQ(Ask(manager, Operations::GetDailyRankingRewardsOp, {}).RankingRewards.size(), offered.size());
}

// Each champion has their own tickets; the player is told about all of them.
TEST_F(TodayTest, LeaguePayListsTheChampionshipTickets) {
    manager = AddManager("veteranGuest");
    const auto event =
        Storage::GetGrid<GameEventGSI>()->First(&GameEventGRSI::Type, GameEventType::ChampionshipDivision);
    const DateTime now = CustomDate::ToDateTime(server->CustomNow());
    // Tickets are part of the pay while this event is on. If it isn't, the clock goes to a minute
    // after its next start, and that minute also covers the fraction of a second lost in the cast.
    if (!event->IsOngoing(now)) Advance(static_cast<int>((event->GetNextInstance(now) - now).TotalSeconds()) + 60);
    // Adds up each item over the pay of all ranks, so it can be compared with what is received in
    // one list.
    const auto promise = [&] {
        std::map<std::int16_t, std::int32_t> items;
        for (const auto& pay : Ask(manager, Operations::GetDailyRankingRewardsOp, {}).RankingRewards)
            for (const auto& item : pay->Rewards)
                items[item->BaseItemId] += item->Count;
        return items;
    };
    EXPECT_FALSE(promise().contains(static_cast<std::int16_t>(CurrencyType::ChampionshipTicket)))
        << "the champions haven't signed up";
    // Signs up each fighter of the manager in division 1 directly. Their pay includes tickets from
    // then on.
    Transact([&](Transaction& tx) {
        for (const Fighter* fighter : Roster::All(tx.PlayerOf(manager)))
            if (fighter->Division == 1)
                tx.Change<Fighter>(fighter->Id)->GcRegistrationStatus = GcFighterRegistrationStatus::Registered;
    });
    // Has to be read before collecting, because the offers are gone once the day's pay is taken.
    const auto promised = promise();
    std::map<std::int16_t, std::int32_t> received;
    for (const auto& item : Ask(manager, Operations::CollectDailyRankingRewardOp, {}).CountableItems)
        received[item->BaseItemId] += item->Count;
    EXPECT_GT(received[static_cast<std::int16_t>(CurrencyType::ChampionshipTicket)], 0);
    EXPECT_EQ(received, promised);
    // Tickets are kept with each fighter, so the number shown to the player must equal their sum.
    std::int32_t tickets = 0;
    Transact([&](Transaction& tx) {
        for (const Fighter* fighter : Roster::All(tx.PlayerOf(manager)))
            tickets += fighter->GrandChampionTickets;
    });
    EXPECT_EQ(Count(CurrencyType::ChampionshipTicket), tickets);
}

}
}
