/*
 * Tests how actions become points in timed events, and how points become chests, ranks and
 * letters. The fixture freezes the clock, opens a world and adds a manager; WaitFor moves the
 * clock to an event and returns its id, and Pass lets time go by while the server catches up.
 * Actions are mostly reported straight to EventScores, while claims, purchases, rankings and the
 * inbox go through requests as for a real player. Tests that need exact ranks first empty the
 * world of simulated managers; the others measure the player against them.
 */
#include "server/events/EventScores.h"

#include "base/core/DeviceClock.h"
#include "server/events/GameEvents.h"
#include "server/foundation/Adds.h"
#include "server/player/Account.h"
#include "server/player/Teams.h"
#include "server/player/Wallet.h"
#include "server/tables/Manager.h"
#include "server/tables/Team.h"
#include "server/tables/TeamMember.h"
#include "shared/data/Storage.h"
#include "shared/enums/Unlocks.h"
#include "shared/messages/GameEvents.h"
#include "shared/messages/Highscores.h"
#include "shared/messages/Inbox.h"
#include "shared/messages/Items.h"
#include "shared/messages/Operations.h"
#include "shared/messages/Shop.h"
#include "shared/messages/Teams.h"
#include "shared/rules/GladiatorHelper.h"
#include "shared/tables/GameEventGSI.h"
#include "shared/tables/GameEventMilestoneRewardGSI.h"
#include "support/StoredWorld.h"

#include <algorithm>

namespace tolvex::server {

namespace {

struct EventScoresTest : StoredWorld {
    std::int64_t manager = 0;

    EventScoresTest() {
        // The events follow a calendar, so a fixed start makes each test meet the same instances.
        // The clock must be frozen before the world opens.
        DeviceClock::Freeze(DateTime::Utc(2026, 6, 1));
        Open();
        manager = AddManager("scorerGuest");
    }
    // Leaves only the players in the world.
    void EmptyWorld() {
        Transact([](Transaction& tx) { Adds<Population, Transaction>::To(tx, {.Managers = 0}); });
    }

    // Moving the clock alone does nothing to the world; CatchUp lets the server do what has become
    // due in the meantime, such as ending events and sending prizes.
    void Pass(TimeSpan time) {
        DeviceClock::Advance(time);
        CatchUp();
    }
    DateTime Now() { return CustomDate::ToDateTime(server->CustomNow()); }
    // Waits for the event's next start, or for its end while it is running.
    std::int64_t WaitFor(GameEventType type) {
        const auto row = Storage::GetGrid<GameEventGSI>()->First(&GameEventGRSI::Type, type);
        // One extra minute puts the clock safely past the change: if the next start is 5 hours
        // away, 5 hours and 1 minute pass.
        Pass(row->GetNextInstance(Now()) - Now() + TimeSpan::FromMinutes(1));
        return Transact([&](Transaction& tx) { return RunningEvent(tx, type)->Id; });
    }
    // Without a second argument the points go to the fixture's manager; 0 stands for nobody else.
    void Train(int points, std::int64_t who = 0) {
        Transact([&](Transaction& tx) {
            EventScores::Report(tx.PlayerOf(who == 0 ? manager : who), GameEventTaskType::SkillPointTrained, points);
        });
    }
    // The event as the manager's client gets it. One id is asked for, so the first instance is the
    // one.
    Record<GameEventInstanceDTO> Shown(std::int64_t id) {
        return Ask(manager, Operations::GetGameEventStatusOp, {.IncludeInstances = std::vector{id}}).Instances.front();
    }
};

}

TEST_F(EventScoresTest, ScrollsThatTheShopSellsForCreditsCount) {
    constexpr std::int32_t fiveScrolls = 25;
    const std::int64_t event = WaitFor(GameEventType::BuyDiscipline);
    Transact([&](Transaction& tx) { Wallet::Give(tx.PlayerOf(manager), {{CurrencyType::Credits, 100}}); });
    Ask(manager, Operations::BankPurchaseOp,
        {.TransactionID = "FreeProduct_" + std::to_string(manager) + "_1", .IapId = fiveScrolls});
    // Five scrolls at 9 points each.
    EXPECT_EQ(Shown(event)->Score, 5 * 9);
}

TEST_F(EventScoresTest, CountsActionsDuringAnEventAndPaysEachMilestoneOnce) {
    // These points come before the event starts and must not count in it.
    Train(500);
    const std::int64_t event = WaitFor(GameEventType::Training);
    EXPECT_EQ(Shown(event)->Score, 0);
    Train(70);
    Train(30);
    const auto shown = Shown(event);
    EXPECT_EQ(shown->Score, 100);
    EXPECT_EQ(shown->EventPartition, "gymtier_1");
    // The points are also kept for each kind of task; 5 is the key for trained skill points.
    EXPECT_EQ(shown->TaskCounts.At(5), 100);

    const auto claim = [&](std::int32_t milestone) {
        return Ask(manager, Operations::ClaimGameEventMilestoneOp, {.EventInstanceId = event, .Milestone = milestone});
    };
    // Picks one milestone for each case: the first one within 100 points, one above 100, and one
    // that belongs to another partition of the same event. Only the first can be claimed, and only
    // once.
    std::int32_t reached = 0, tooHigh = 0, others = 0;
    for (const auto& [id, row] : Storage::GetGrid<GameEventMilestoneRewardGSI>()->Values()) {
        if (row->EventId != shown->GameEventId) continue;
        if (row->EventPartition != "gymtier_1")
            others = id;
        else if (row->Requirement <= 100 && reached == 0)
            reached = id;
        else if (row->Requirement > 100)
            tooHigh = id;
    }
    ASSERT_NE(reached, 0);
    EXPECT_FALSE(claim(reached).CountableItems.empty());
    EXPECT_THROW(claim(reached), Refusal);
    EXPECT_THROW(claim(tooHigh), Refusal);
    EXPECT_THROW(claim(others), Refusal);
    // The refused claims must leave no trace in the list.
    EXPECT_EQ(Shown(event)->ClaimedMilestones, std::vector{reached});
}

TEST_F(EventScoresTest, ChestsThatNobodyHasOpenedComeByLetter) {
    const std::int64_t event = WaitFor(GameEventType::Training);
    Train(100);
    std::vector<std::int32_t> reached;
    ItemIdCounts rest;
    for (const auto& [id, row] : Storage::GetGrid<GameEventMilestoneRewardGSI>()->Values()) {
        if (row->EventId != Shown(event)->GameEventId || row->EventPartition != "gymtier_1" || row->Requirement > 100)
            continue;
        // The first chest is left out of the sum because the player opens it below. The check for
        // an empty list must therefore come before the id is added.
        if (!reached.empty()) ItemIdCountArrayExt::AddTo(rest, GladiatorHelper::WithoutSerum(row->ItemContents));
        reached.push_back(id);
    }
    // At least two chests must remain after the first is opened, otherwise the test wouldn't show
    // that one letter holds the sum of them.
    ASSERT_GT(reached.size(), 2U);
    const auto open = [&](std::int32_t chest) {
        Ask(manager, Operations::ClaimGameEventMilestoneOp, {.EventInstanceId = event, .Milestone = chest});
    };
    const auto letters = [&] {
        auto inbox = Ask(manager, Operations::GetInboxOp, {.Count = 100}).Messages;
        std::erase_if(inbox, [](const auto& letter) { return letter->TitleKey != "gameEvent.restTitle"; });
        return inbox;
    };
    Pass(TimeSpan::FromDays(2));
    // A chest can still be opened two days after the test entered the event. One day later the
    // rest comes in a single letter, and the chests in it can't be opened any more.
    open(reached.front());
    EXPECT_TRUE(letters().empty()) << "the player still has a day to open them";
    Pass(TimeSpan::FromDays(1));
    ASSERT_EQ(letters().size(), 1U);
    EXPECT_EQ(CountableItemDTO::ToItemIdCountArray(letters().front()->Rewards), rest);
    EXPECT_THROW(open(reached.back()), Refusal) << "not a second time";

    // The league and the team can also score for a player who stays away.
    WaitFor(GameEventType::Training);
    // This goes straight to the scores. The manager sends no request during this second event, so
    // no letter may follow although the points are the same as before.
    Train(100);
    Pass(TimeSpan::FromDays(3));
    EXPECT_EQ(letters().size(), 1U) << "nobody is paid for staying away";
}

TEST_F(EventScoresTest, TheFinalRanksArePaidOnce) {
    // With simulated managers in the ranking, the two players wouldn't have the ranks 1 and 2 for
    // certain.
    EmptyWorld();
    const std::int64_t rival = AddManager("rivalGuest");
    const std::int64_t event = WaitFor(GameEventType::Fightclub);
    const auto fight = [&](std::int64_t who, int place) {
        Transact([&](Transaction& tx) {
            EventScores::Report(tx.PlayerOf(who), GameEventTaskType::FightClubResult, 1, place);
        });
    };
    // The last argument is the place in the fight club. The rival's first place gives 60 points
    // and puts them ahead, although the manager reports earlier.
    fight(manager, 2);
    fight(rival, 1);
    const auto list = Ask(manager, Operations::GetGameEventToplistOp, {.GameEventInstanceId = event}).List;
    ASSERT_EQ(list.size(), 2U);
    EXPECT_EQ(list[0]->Id, rival);
    EXPECT_EQ(list[0]->Score, 60);
    EXPECT_EQ(list[1]->Rank, 2);
    Pass(TimeSpan::FromDays(3));
    // Opens the world again after the prizes are due. A second start must not pay them again, so
    // each inbox holds exactly one letter, with the rank as its argument.
    Open();
    for (const auto& [who, place] : {std::pair(rival, "1"), {manager, "2"}}) {
        const auto inbox = Ask(who, Operations::GetInboxOp, {.Count = 10}).Messages;
        EXPECT_EQ(std::ranges::count(inbox, "fightclub.rewardTitle", &InboxMessageDTO::TitleKey), 1);
        const auto prize = std::ranges::find(inbox, "fightclub.rewardTitle", &InboxMessageDTO::TitleKey);
        EXPECT_EQ((*prize)->ContentArguments, std::vector<std::string>{place});
    }
}

// Each member's actions open the chests of the whole team. A member who leaves takes no points along.
TEST_F(EventScoresTest, ATeamIsRankedByTheActionsOfAllMembers) {
    EmptyWorld();
    const std::int64_t mate = AddManager("mateGuest"), rival = AddManager("rivalGuest");
    std::int64_t own = 0, other = 0;
    Transact([&](Transaction& tx) {
        own = tx.Add(Team{.Name = "Anvils", .Tag = "ANV"}).Id;
        other = tx.Add(Team{.Name = "Hammers", .Tag = "HAM"}).Id;
        // The members join before the event starts, so all their points belong to the team they
        // are in now.
        for (const auto& [who, team] : {std::pair(manager, own), {mate, own}, {rival, other}}) {
            tx.Change<Manager>(who)->TeamId = team;
            tx.Add(TeamMember{.TeamId = team, .UserId = who, .Level = TeamMembershipLevel::Member});
        }
    });
    const std::int64_t event = WaitFor(GameEventType::TeamFightclub);
    for (const auto& [who, place] : {std::pair(manager, 1), {mate, 3}, {rival, 1}})
        Transact([&](Transaction& tx) {
            EventScores::Report(tx.PlayerOf(who), GameEventTaskType::EventFightClubResult, 1, place);
        });
    const auto list = Ask(rival, Operations::GetGameEventToplistOp, {.GameEventInstanceId = event}).TeamsList;
    ASSERT_EQ(list.size(), 2U);
    EXPECT_EQ(list[0]->TeamName, "Anvils");
    EXPECT_EQ(Shown(event)->Score, list[0]->Score);
    // The first place gives 60 points and the third 15, together 75. The other team has the 60 of
    // its single member.
    EXPECT_EQ(list[0]->Score, 75);
    EXPECT_EQ(list[1]->Score, 60);

    // If the 15 points went along with the member, the score would turn from 75 against 60 into 60
    // against 75 and the ranks below would be swapped.
    Transact([&](Transaction& tx) { tx.Change<Manager>(mate)->TeamId = other; });
    const auto left = Ask(mate, Operations::GetGameEventStatusOp, {.IncludeInstances = std::vector{event}}).Instances;
    EXPECT_TRUE(left.front()->TeamChanged);
    Pass(TimeSpan::FromDays(3));
    for (const auto& [who, place] : {std::pair(manager, "1"), {rival, "2"}}) {
        const auto inbox = Ask(who, Operations::GetInboxOp, {.Count = 10}).Messages;
        const auto prize = std::ranges::find(inbox, "teamFightclub.rewardTitle", &InboxMessageDTO::TitleKey);
        ASSERT_NE(prize, inbox.end());
        EXPECT_EQ((*prize)->ContentArguments, std::vector<std::string>{place});
    }
}

// The leader removes a member who hasn't opened the team's chests yet.
TEST_F(EventScoresTest, ARemovedMemberGetsTheChestsThatTheTeamHasReached) {
    const std::int64_t leader = AddManager("leaderGuest");
    std::int64_t team = 0;
    Transact([&](Transaction& tx) {
        team = tx.Add(Team{.Name = "Anvils", .Tag = "ANV"}).Id;
        for (const std::int64_t who : {leader, manager}) {
            tx.Change<Manager>(who)->TeamId = team;
            // The last argument is the number of members who are already in the team: the leader
            // starts it with 0, the manager joins nine others.
            Teams::Place(tx, team, who, tx.Now(), who == leader ? 0 : 9);
        }
    });
    const std::int64_t event = WaitFor(GameEventType::TeamFightclub);
    Transact([&](Transaction& tx) {
        EventScores::Report(tx.PlayerOf(manager), GameEventTaskType::EventFightClubResult, 1, 1); // 60 points
    });
    Ask(leader, Operations::RemoveTeamMemberOp, {.TeamId = team, .MemberId = manager});
    // No time passes after the removal: the letter with the share must be there at once and not at
    // the end of the event.
    const auto inbox = Ask(manager, Operations::GetInboxOp, {.Count = 10}).Messages;
    const auto share = std::ranges::find(inbox, "TeamShare", &InboxMessageDTO::TitleKey);
    ASSERT_NE(share, inbox.end());
    // The 60 points reach the first chest of the event, and the letter must hold exactly its
    // contents.
    const auto chest = Storage::GetGrid<GameEventMilestoneRewardGSI>()->First(
        [&](const GameEventMilestoneRewardGRSI& row) { return row.EventId == Shown(event)->GameEventId; });
    EXPECT_EQ(CountableItemDTO::ToItemIdCountArray((*share)->Rewards), chest->ItemContents);
}

// Otherwise everybody would join the winner at the end of each event.
TEST_F(EventScoresTest, ANewMemberMustEarnPointsBeforeTheyOpenTheTeamsChests) {
    const std::int64_t leader = AddManager("leaderGuest"), mate = AddManager("mateGuest");
    std::int64_t team = 0;
    // The team is captured by reference and gets its id further down, so nobody can join before
    // the team has been added.
    const auto join = [&](std::int64_t who, std::size_t others) {
        Transact([&](Transaction& tx) {
            tx.Change<Manager>(who)->TeamId = team;
            Teams::Place(tx, team, who, tx.Now(), others);
        });
    };
    const auto score = [&](std::int64_t who) {
        Transact([&](Transaction& tx) {
            EventScores::Report(tx.PlayerOf(who), GameEventTaskType::EventFightClubResult, 1, 1); // 60 points
        });
    };
    Transact([&](Transaction& tx) { team = tx.Add(Team{.Name = "Anvils", .Tag = "ANV"}).Id; });
    join(leader, 0);
    join(mate, 8);
    const std::int64_t event = WaitFor(GameEventType::TeamFightclub);
    score(leader);
    const auto chest = Storage::GetGrid<GameEventMilestoneRewardGSI>()->First(
        [&](const GameEventMilestoneRewardGRSI& row) { return row.EventId == Shown(event)->GameEventId; });
    // All members claim this same milestone. Each has their own claim to it, so the friend's
    // success doesn't take the chest from the mate.
    const ClaimGameEventMilestoneRequest first{.EventInstanceId = event,
                                               .Milestone = static_cast<std::int32_t>(chest->InnerKey())};
    const std::int64_t friendOfLeader = AddManager("friendGuest");
    // The friend joins while the event is running and the team has already reached the chest. They
    // are refused until they have scored themselves.
    join(friendOfLeader, 9);
    EXPECT_THROW(Ask(friendOfLeader, Operations::ClaimGameEventMilestoneOp, first), Refusal);
    score(friendOfLeader);
    EXPECT_NO_THROW(Ask(friendOfLeader, Operations::ClaimGameEventMilestoneOp, first));

    Pass(TimeSpan::FromHours(50));
    // A late member without points is refused, while the mate, who hasn't scored either, may open
    // the chest because they joined before the event.
    join(manager, 9);
    EXPECT_TRUE(Shown(event)->TeamChanged);
    EXPECT_THROW(Ask(manager, Operations::ClaimGameEventMilestoneOp, first), Refusal);
    EXPECT_NO_THROW(Ask(mate, Operations::ClaimGameEventMilestoneOp, first)) << "was there from the start";
}

TEST_F(EventScoresTest, AFightAgainstABossCountsTheSameForAllTeams) {
    Transact([&](Transaction& tx) {
        const std::int64_t team = tx.Add(Team{.Name = "Anvils", .Tag = "ANV"}).Id;
        tx.Change<Manager>(manager)->TeamId = team;
        Teams::Place(tx, team, manager, tx.Now(), 0);
    });
    const std::int64_t event = WaitFor(GameEventType::TeamChallenge);
    Transact(
        [&](Transaction& tx) { EventScores::Report(tx.PlayerOf(manager), GameEventTaskType::TeamChallengeFight); });
    // Gives the simulated teams time to score, so that the ranking has more than ten teams to
    // compare with.
    Pass(TimeSpan::FromDays(2));
    const auto ranking = Ask(manager, Operations::GetGameEventToplistOp, {.GameEventInstanceId = event}).TeamsList;
    ASSERT_GT(ranking.size(), 10U);
    EXPECT_NE(ranking.front()->TeamName, "Anvils") << "one fight is not enough to lead";
    // Each fight gives a multiple of 10 points, so any other last digit would mean that some team
    // is counted by a different measure.
    for (const auto& team : ranking)
        EXPECT_EQ(team->Score % 10, 0) << team->TeamName;
}

// A player's team can have three times as many members as the others.
TEST_F(EventScoresTest, ATeamDoesNotWinByItsSizeAlone) {
    Transact([&](Transaction& tx) {
        const std::int64_t team = tx.Add(Team{.Name = "Anvils", .Tag = "ANV"}).Id;
        std::size_t members = 0;
        tx.Change<Manager>(manager)->TeamId = team;
        // members++ hands over the number of members before this one: 0 for the manager, then 1, 2
        // and so on up to 29, which makes a team of 30 at most.
        Teams::Place(tx, team, manager, tx.Now(), members++);
        for (const Manager* mate : tx.ReadAll<Manager>("WHERE IsMadeUp AND TeamId = 0 LIMIT 29")) {
            tx.Change<Manager>(mate->Id)->TeamId = team;
            Teams::Place(tx, team, mate->Id, tx.Now(), members++);
        }
    });
    for (const GameEventType type : {GameEventType::TeamChallenge, GameEventType::TeamFightclub}) {
        const std::int64_t event = WaitFor(type);
        // The manager does nothing in this time; the points of the team come from the simulated
        // members.
        Pass(TimeSpan::FromHours(44));
        std::int32_t own = 0, others = 0;
        for (const auto& team :
             Ask(manager, Operations::GetGameEventToplistOp, {.GameEventInstanceId = event}).TeamsList) {
            // The reference picks which maximum this team can raise: the big team's own or the
            // best of all the others.
            std::int32_t& best = team->TeamName == "Anvils" ? own : others;
            best = std::max(best, team->Score);
        }
        EXPECT_GT(own, 0);
        // If the best other team has 200 points, the big team must stay below 300. The check for
        // more than 0 keeps a team without any points from passing.
        EXPECT_LT(own, 1.5 * others) << Enumeration::Name(type);
    }
}

// Simulated managers gain points every hour, even while no player is online, and share the ranking with players.
TEST_F(EventScoresTest, APlayerIsRankedAmongActiveRivals) {
    const std::int64_t event = WaitFor(GameEventType::Training);
    Train(300);
    const auto list = [&] {
        std::vector<std::int64_t> order;
        for (const auto& entry : Ask(manager, Operations::GetGameEventToplistOp, {.GameEventInstanceId = event}).List)
            order.push_back(entry->Id);
        return order;
    };
    // One minute after the start nobody else has scored yet.
    EXPECT_EQ(list(), std::vector{manager});
    Pass(TimeSpan::FromHours(20));
    const auto before = list();
    EXPECT_GT(before.size(), 20U);
    EXPECT_LE(before.size(), 100U);
    Pass(TimeSpan::FromHours(10));
    const auto after = list();
    EXPECT_NE(before, after);
    // The place counts from 0, so the player must be neither first nor last. If they were missing
    // from the list, the place would equal its size and the second check would fail.
    const auto place = std::ranges::find(after, manager) - after.begin();
    EXPECT_GT(place, 0);
    EXPECT_LT(place, std::ssize(after) - 1);

    // The clock moves without CatchUp, as if the server had been off when the event ended. Opening
    // the world afterwards must still deliver the prize, and only one.
    DeviceClock::Advance(TimeSpan::FromDays(5));
    Open();
    const auto inbox = Ask(manager, Operations::GetInboxOp, {.Count = 10}).Messages;
    EXPECT_EQ(std::ranges::count(inbox, "training.rewardTitle", &InboxMessageDTO::TitleKey), 1);
}

// Points can only be bought a few times a week. The second row is for owners of the pass; rewards that they leave there
// are sent to them.
TEST_F(EventScoresTest, TheEndOfAFightPassSeasonDeliversAllRewards) {
    EmptyWorld();
    const std::int64_t season = WaitFor(GameEventType::SeasonalFightPass);
    const auto buy = [&] { Ask(manager, Operations::BuyFightPassPointsOp, {}); };
    const auto claim = [&](std::int32_t milestone, bool isPremium) {
        return Ask(manager, Operations::ClaimGameEventMilestoneOp,
                   {.EventInstanceId = season, .Milestone = milestone, .IsPremium = isPremium});
    };
    const auto hasPass = [&] {
        return Transact(
            [&](Transaction& tx) { return Features::Has(tx.PlayerOf(manager), Unlocks::SeasonalFightPass); });
    };
    Transact([&](Transaction& tx) { Wallet::Give(tx.PlayerOf(manager), {{CurrencyType::Credits, 2150}}); });
    // Twenty purchases in one week are allowed and give 10 points each, 200 in total.
    for (int i = 0; i < 20; ++i)
        buy();
    EXPECT_THROW(buy(), Refusal) << "the weekly limit is reached";
    EXPECT_EQ(Shown(season)->Score, 200);
    Pass(TimeSpan::FromDays(7));
    // The purchase works again in the next week without any new credits, so the refusal above came
    // from the limit and not from an empty wallet.
    buy();

    constexpr std::int32_t first = 269, second = 270; // the milestones at 15 and 31 points
    EXPECT_FALSE(claim(first, false).CountableItems.empty());
    // The points are enough, but the second row stays closed without the pass. The same claim
    // works further down, once the pass is unlocked.
    EXPECT_THROW(claim(first, true), Refusal);
    Transact([&](Transaction& tx) {
        Features::Unlock(tx.PlayerOf(manager), static_cast<std::int32_t>(Unlocks::SeasonalFightPass));
    });
    const auto clothes = Storage::GetGrid<GameEventMilestoneRewardGSI>()->Get(first)->PremiumAssetContents;
    // Seasons count from 1 and the clothes from 0, and the list starts again after its end: with 4
    // pieces, season 6 gets the piece at (6 - 1) % 4 = 1.
    const auto ofSeason = clothes[static_cast<std::size_t>(Shown(season)->Season - 1) % clothes.size()];
    EXPECT_EQ(claim(first, true).AssetContents, std::vector{ofSeason}) << "each season has its own";
    EXPECT_THROW(claim(first, true), Refusal);
    // The free reward of this milestone stays unclaimed, so there is something left for the letter
    // at the end of the season.
    claim(second, true);

    Pass(TimeSpan::FromDays(28));
    // The pass is valid for one season and must be bought again for the next.
    EXPECT_FALSE(hasPass());
    const auto inbox = Ask(manager, Operations::GetInboxOp, {.Count = 10}).Messages;
    const auto rest = std::ranges::find(inbox, "seasonalFightPass.rewardTitle", &InboxMessageDTO::TitleKey);
    ASSERT_NE(rest, inbox.end());
    EXPECT_GT((*rest)->Expires, (Now() + TimeSpan::FromDays(365)).Ticks) << "the player has paid for these rewards";
    EXPECT_NE(WaitFor(GameEventType::SeasonalFightPass), season);
}

TEST_F(EventScoresTest, NobodyPaysForPointsAfterTheLastRewardOfTheFightPass) {
    const std::int64_t season = WaitFor(GameEventType::SeasonalFightPass);
    double last = 0;
    for (const auto& [id, row] : Storage::GetGrid<GameEventMilestoneRewardGSI>()->Values())
        if (row->EventId == Shown(season)->GameEventId) last = std::max(last, row->Requirement);
    const auto credits = [&] { return Owned(manager, CurrencyType::Credits); };
    Transact([&](Transaction& tx) {
        Player& player = tx.PlayerOf(manager);
        Wallet::Give(player, {{CurrencyType::Credits, 1000}});
        // One point is missing for the last reward. The next purchase is still useful and must
        // work; after it no reward is left to reach, so another one must be refused without taking
        // credits.
        EventScores::AddPoints(player, *tx.Read<EventInstance>(season), last - 1);
    });
    Ask(manager, Operations::BuyFightPassPointsOp, {});
    const int left = credits();
    EXPECT_THROW(Ask(manager, Operations::BuyFightPassPointsOp, {}), Refusal);
    EXPECT_EQ(credits(), left);
}

TEST_F(EventScoresTest, EachFightClubTicketCostsMoreUntilNoneIsLeft) {
    const auto buy = [&] {
        // Starts as the balance before the purchase; the balance afterwards is subtracted from it,
        // which leaves the price.
        int paid = Owned(manager, CurrencyType::Credits);
        Ask(manager, Operations::BuyFightClubEventWeightclassTicketOp, {.WeightClass = 4});
        Transact([&](Transaction& tx) { paid -= Wallet::Count(tx.PlayerOf(manager), CurrencyType::Credits); });
        return paid;
    };
    Transact([&](Transaction& tx) {
        Player& player = tx.PlayerOf(manager);
        Wallet::Give(player, {{CurrencyType::Credits, 5000}});
        // This must happen before the first ticket. Otherwise the quest would pay out in the
        // middle of the purchases, and one of the measured prices would be too low.
        Wallet::Pay(player,
                    {{CurrencyType::Credits, 300}}); // completes the quest for spending credits, which pays some
    });
    EXPECT_THROW(buy(), Refusal);
    WaitFor(GameEventType::Fightclub);
    std::vector<int> prices;
    for (int i = 0; i < 10; ++i)
        prices.push_back(buy());
    // The ten tickets cost 630 credits together, far less than the manager has, so the refusal
    // that follows comes from the number of tickets.
    EXPECT_EQ(prices, (std::vector{20, 35, 50, 75, 75, 75, 75, 75, 75, 75}));
    EXPECT_THROW(buy(), Refusal);
}

}
