/*
 * A manager goes through a gladiator season by the same operations as a player: register, recruit,
 * train, fight, claim the reward and spend the tokens. The frozen clock drives it all: the fixture
 * sets it one day before a season, and Wait moves it on and opens the server again. Registration
 * comes before the season begins and Recruit after that, and Recruit leaves the id that Fight and
 * the training requests use. Some tests write wins or ratings straight into the stored state, so
 * that their results don't depend on how fights end. The rule for the daily reset is checked at
 * the end without a server.
 */
#include "server/gladiator/Gladiators.h"

#include "base/core/DeviceClock.h"
#include "server/fighters/Roster.h"
#include "server/player/Wallet.h"
#include "server/store/Ranking.h"
#include "shared/data/Storage.h"
#include "shared/messages/Account.h"
#include "shared/messages/Disciplines.h"
#include "shared/messages/FighterRecords.h"
#include "shared/messages/Fights.h"
#include "shared/messages/GameEvents.h"
#include "shared/messages/Highscores.h"
#include "shared/messages/Inbox.h"
#include "shared/messages/Items.h"
#include "shared/messages/Operations.h"
#include "shared/rules/GladiatorHelper.h"
#include "shared/tables/WeightClassGSI.h"
#include "support/StoredWorld.h"

#include <algorithm>

namespace tolvex::server {
namespace {

// Index of the skill that the training requests raise and that is read back from the fighter's
// Skills.
constexpr std::int32_t punches = 2;

// Starts a day before a season.
struct GladiatorsTest : StoredWorld {
    std::int64_t manager = 0;
    std::int64_t gladiator = 0;

    // The clock is frozen before Open, so the server starts at the chosen time. Without the unlock
    // the registration would be refused, as the season test shows with a beginner.
    GladiatorsTest() {
        DeviceClock::Freeze(NextBeginOf(GameEventType::Gladiator) - TimeSpan::FromDays(1));
        Open();
        manager = AddManager("newcomer");
        Unlock(manager, {Unlocks::Gladiator});
    }

    // The clock moves first and the server opens afterwards, so it opens at the new time. The
    // waits of a test add up: 1.5 days from the start is half a day into the season.
    void Wait(TimeSpan time) {
        DeviceClock::Advance(time);
        Open();
    }
    void Give(CurrencyType item, std::int32_t count) {
        Transact([&](Transaction& tx) { Wallet::Give(tx.PlayerOf(manager), {{item, count}}); });
    }
    std::int32_t Count(CurrencyType item) { return Owned(manager, item); }
    GetGladiatorStatusResponse Status() { return Ask(manager, Operations::GetGladiatorStatusOp, {}); }
    // Recruits a gladiator whose gender and weight come from one row of the weight classes, so
    // that the two fit together. A refusal leaves by exception before the id is assigned; a
    // second, refused call therefore keeps the id of the gladiator recruited first.
    void Recruit() {
        const auto row = Storage::GetGrid<WeightClassGSI>()->Get(6);
        RecruitGladiatorRequest request;
        request.CityId = 1;
        // A gladiator may have the same name as a fighter of the roster.
        Transact([&](Transaction& tx) {
            Fighter& own = *tx.Change<Fighter>(Roster::All(tx.PlayerOf(manager)).front()->Id);
            // The names are set on a copy that then replaces the pointer, so whoever else holds
            // the old info doesn't see them change.
            auto info = std::make_shared<FighterInfoDTO>(*own.Info);
            info->FirstName = "Brutus";
            info->LastName = "Novak";
            own.Info = info;
        });
        request.FirstName = "Brutus";
        request.LastName = "Novak";
        request.Age = 25;
        request.Gender = row->GenderGroupId;
        request.Height = 180;
        request.SkinType = 2;
        request.Weight = static_cast<float>(row->MaxWeight);
        gladiator = Ask(manager, Operations::RecruitGladiatorOp, request).FighterId;
    }
    // Looks for an opponent and then fights the one that was found. Either request may refuse, and
    // a test that expects a Refusal accepts both. The opponent must be a gladiator with at least
    // one victory; a failed check here is reported, but the fight still takes place.
    FightResponse Fight() {
        const auto found = Ask(manager, Operations::GetFighterOpponentOp,
                               {.FightCategory = FightCategory::Gladiator, .FighterId = gladiator});
        EXPECT_EQ(found.FightOpponent->Role, FighterRole::Gladiator);
        EXPECT_GT(found.FightOpponent->GetWDLCount().Wins, 0);
        return Ask(
            manager, Operations::FightOp,
            {.FightCategory = FightCategory::Gladiator, .FighterId = gladiator, .OpponentId = found.FightOpponent->Id});
    }
};

TEST_F(GladiatorsTest, AWholeSeasonUpToTheStore) {
    EXPECT_THROW(Recruit(), Refusal) << "the season hasn't begun";
    EXPECT_THROW(Ask(AddManager("beginner"), Operations::RegisterForGladiatorEventOp, {}), Refusal) << "still locked";
    Ask(manager, Operations::RegisterForGladiatorEventOp, {});
    Wait(TimeSpan::FromDays(1.5));
    EXPECT_TRUE(Status().IsRegistered);
    EXPECT_THROW(Ask(manager, Operations::UnregisterForGladiatorEventOp, {}), Refusal) << "the season is on";
    Recruit();
    EXPECT_THROW(Recruit(), Refusal) << "one per season";
    Transact([&](Transaction& tx) {
        Player& player = tx.PlayerOf(manager);
        // The gladiator is stored as a Fighter like the others, but the roster neither lists it
        // nor finds it by its id.
        EXPECT_EQ(std::ranges::count(Roster::All(player), gladiator, &Fighter::Id), 0) << "gladiators have no roster";
        EXPECT_THROW(Roster::Find(player, gladiator), Refusal);
    });

    // Each training costs serum.
    const auto price = GladiatorHelper::GetUpgradeCost(GladiatorUpgradeType::Skill, punches).front();
    const std::int32_t points = GladiatorHelper::GetUpgradePoints(GladiatorUpgradeType::Skill, punches);
    // The points must be those that belong to the upgrade. The request with 500 points below is
    // refused although there is enough serum.
    const TrainGladiatorRequest train{.FighterId = gladiator, .Points = points, .Skill = punches};
    EXPECT_THROW(Ask(manager, Operations::TrainGladiatorOp, train), Refusal) << "there is no serum";
    // Enough for exactly two trainings. The refused request in between must take nothing, or the
    // second training would fail; the third one finds no serum left.
    Give(CurrencyType::GladiatorSerum, 2 * price.Count);
    EXPECT_THROW(Ask(manager, Operations::TrainGladiatorOp, {.FighterId = gladiator, .Points = 500, .Skill = punches}),
                 Refusal);
    Ask(manager, Operations::TrainGladiatorOp, train);
    Ask(manager, Operations::TrainGladiatorOp, train);
    EXPECT_THROW(Ask(manager, Operations::TrainGladiatorOp, train), Refusal);
    Transact([&](Transaction& tx) { EXPECT_EQ(tx.Read<Fighter>(gladiator)->Skills.At(punches), 2 * points); });

    // Five fights a day.
    EXPECT_EQ(Status().Gladiators.front()->Rank, Gladiators::unranked);
    std::int32_t wins = 0;
    // The sixth fight on the same day is refused.
    for (int fight = 0; fight < 5; ++fight)
        if (Fight().Fight->FightResult == FightResult::RedWinner) ++wins;
    EXPECT_THROW(Fight(), Refusal);
    // A day later the count of the day's fights is back at 0, while the wins go on adding up over
    // both days.
    Wait(TimeSpan::FromDays(1));
    EXPECT_EQ(Status().Gladiators.front()->Fights, 0);
    if (Fight().Fight->FightResult == FightResult::RedWinner) ++wins;
    // A copy, because the response it comes from is gone after this statement.
    const auto shown = *Status().Gladiators.front();
    EXPECT_EQ(shown.Wins, wins);
    EXPECT_GT(shown.Rank, 0);
    EXPECT_LT(shown.Rank, Gladiators::unranked);

    // Every player sees the best gladiators and their own.
    const std::int64_t season =
        Transact([&](Transaction& tx) { return tx.PlayerOf(manager).Get<GladiatorState>().Season; });
    // The same instance id is asked again after the season. The list must hold the player's own
    // gladiator whatever its place, so the test searches for it instead of checking a position.
    const auto list = Ask(manager, Operations::GetGameEventToplistOp, {.GameEventInstanceId = season}).List;
    ASSERT_GE(list.size(), 100U);
    EXPECT_GE(list.front()->Score, list.back()->Score);
    EXPECT_TRUE(std::ranges::any_of(list, [&](const auto& entry) { return entry->Id == gladiator; }));

    // After the season the gladiator leaves, and the wins are rewarded.
    Transact([&](Transaction& tx) { tx.PlayerOf(manager).Get<GladiatorState>().Wins = 25; });
    // The clock now stands 8.5 days after the season's beginning (1.5 + 1 + 7 days, less the day
    // before it). The wins were set to 25 by hand, so the reward is known: one token for each win.
    Wait(TimeSpan::FromDays(7));
    EXPECT_FALSE(Status().IsRegistered) << "registration ends with the season";
    EXPECT_THROW(Fight(), Refusal);
    Ask(manager, Operations::ClaimGladiatorRewardOp, {});
    EXPECT_THROW(Ask(manager, Operations::ClaimGladiatorRewardOp, {}), Refusal) << "once";
    EXPECT_EQ(Count(CurrencyType::TokensOfGlory), 25);
    EXPECT_TRUE(Status().Gladiators.empty());
    const auto last = Ask(manager, Operations::GetGameEventToplistOp, {.GameEventInstanceId = season}).List;
    // Claiming takes the gladiator out of the status, but it must stay in the final list, and just
    // once.
    EXPECT_EQ(std::ranges::count(last, gladiator, &HighscoreDTO::Id), 1) << "also when the reward is collected";
    const auto history = Ask(manager, Operations::GetGladiatorHistoryOp, {}).GladiatorHistory;
    ASSERT_EQ(history.size(), 1U);
    EXPECT_EQ(history.front()->Name, "Brutus Novak");
    EXPECT_EQ(history.front()->Wins, 25);

    Ask(manager, Operations::BuyGladiatorStoreItemOp, {.ItemId = 1});
    // Item 1 costs 20 of the 25 tokens. The 5 that are left don't pay for a second one.
    EXPECT_EQ(Count(CurrencyType::TokensOfGlory), 5);
    EXPECT_EQ(Status().GladiatorStoreItems.At(1), 1);
    EXPECT_THROW(Ask(manager, Operations::BuyGladiatorStoreItemOp, {.ItemId = 1}), Refusal) << "5 tokens aren't enough";
    // That makes 28.5 days since the season began. The counts of bought goods belong to a season
    // and start empty in the next.
    Wait(TimeSpan::FromDays(21));
    EXPECT_TRUE(Status().GladiatorStoreItems.Empty()) << "the next season has new goods";
}

TEST_F(GladiatorsTest, ADefeatAtTheStartOfTheSeasonBringsNoFirstPlace) {
    Ask(manager, Operations::RegisterForGladiatorEventOp, {});
    // One minute into the season, before other players could have fought much.
    Wait(TimeSpan::FromDays(1) + TimeSpan::FromMinutes(1));
    Recruit();
    // Enters the gladiator with the first rating, the score without any victory. Others must
    // already stand above it, or a loser would lead the ranking.
    Transact([&](Transaction& tx) { Ranking::OfGladiators(tx.GetDatabase()).Put(gladiator, Gladiators::firstRating); });
    EXPECT_GT(Status().Gladiators.front()->Rank, 1);
}

// A player can have all fights of a day in the first hour. The others must not be so far behind that a single victory
// leads to the strongest of them.
TEST_F(GladiatorsTest, TheFirstVictoryOfTheSeasonDoesNotLeadToTheStrongest) {
    Ask(manager, Operations::RegisterForGladiatorEventOp, {});
    Wait(TimeSpan::FromDays(1) + TimeSpan::FromMinutes(1));
    Recruit();
    // Puts the gladiator where one victory would have brought it and looks for ten opponents in a
    // row. Each of them must have less than a quarter of the skills of the first in this weight
    // class: if that one had 4000, all ten would have to stay below 1000.
    Transact([&](Transaction& tx) {
        Fighter& own = *tx.Change<Fighter>(gladiator);
        Ranking ranking = Ranking::OfGladiators(tx.GetDatabase(), own.WeightClass);
        const std::int32_t strongest = tx.Read<Fighter>(ranking.Page(0, 1).front())->SumSkills;
        ranking.Put(gladiator, Gladiators::firstRating + Gladiators::gain);
        for (int i = 0; i < 10; ++i) {
            EXPECT_LT(Gladiators::FindOpponent(tx.PlayerOf(manager), own).SumSkills, strongest / 4);
            own.CountResult(FightResultStatisticTypesEnum::Draw); // leads to another opponent
        }
    });
}

TEST_F(GladiatorsTest, TheGladiatorOfADeletedAccountKeepsNoPlace) {
    Ask(manager, Operations::RegisterForGladiatorEventOp, {});
    Wait(TimeSpan::FromDays(1) + TimeSpan::FromMinutes(1));
    Recruit();
    Fight();
    // PlaceOf gives 0 for somebody who isn't in the ranking.
    const auto isRanked = [&] {
        return Transact(
            [&](Transaction& tx) { return Ranking::OfGladiators(tx.GetDatabase()).PlaceOf(gladiator) != 0; });
    };
    // Without a place before the reset, the check after it would prove nothing.
    ASSERT_TRUE(isRanked());
    Ask(manager, Operations::ResetGameDataOp, {});
    EXPECT_FALSE(isRanked());
}

TEST_F(GladiatorsTest, TokensThatNobodyHasCollectedComeByLetter) {
    Ask(manager, Operations::RegisterForGladiatorEventOp, {});
    Wait(TimeSpan::FromDays(1.5));
    Recruit();
    Transact([&](Transaction& tx) { tx.PlayerOf(manager).Get<GladiatorState>().Wins = 25; });
    // The reward is never claimed here. The clock ends 28.5 days after the season's beginning,
    // when the next one is on.
    Wait(TimeSpan::FromDays(28));
    EXPECT_TRUE(Status().Gladiators.empty()) << "the next season has begun";
    std::int32_t tokens = 0;
    // Adds up the tokens of all letters, so a reward that was sent twice would show as 50.
    for (const auto& letter : Ask(manager, Operations::GetInboxOp, {.Count = 100}).Messages)
        for (const auto& item : letter->Rewards)
            if (item->BaseItemId == static_cast<std::int16_t>(CurrencyType::TokensOfGlory)) tokens += item->Count;
    EXPECT_EQ(tokens, 25);
}

TEST_F(GladiatorsTest, CardsAndTalentsAreLearntRerolledAndBoosted) {
    using enum GladiatorUpgradeType;
    Ask(manager, Operations::RegisterForGladiatorEventOp, {});
    Wait(TimeSpan::FromDays(1.5));
    Recruit();
    Give(CurrencyType::GladiatorSerum, 5000);
    constexpr std::int32_t epic = 2;
    // Returns a copy of the learnt card, because the response that owns it doesn't outlive the
    // call.
    const auto learn = [&](std::uint8_t slot, std::int32_t type) {
        return *Ask(manager, Operations::AssignGladiatorDisciplineOp,
                    {.FighterId = gladiator, .Slot = slot, .DisciplineId = type, .Rarity = epic})
                    .Discipline;
    };
    const DisciplineDTO card = learn(0, 3);
    EXPECT_EQ(Count(CurrencyType::GladiatorSerum), 5000 - GladiatorHelper::GetUpgradeCost(Discipline, epic)[0].Count);
    // The same discipline can't be learnt twice, even in another free slot. The slots are numbered
    // 0 and 1, so slot 2 in the next check doesn't exist.
    EXPECT_THROW(learn(1, 3), Refusal) << "already learned";
    EXPECT_THROW(learn(2, 4), Refusal) << "there are only two slots";

    const std::int64_t stat = card.Stats.front()->Id;
    // The old stat comes first in the answer, under its own id, followed by the offers.
    const auto offers = Ask(manager, Operations::RerollGladiatorDisciplineOp, {.DisciplineStatId = stat}).Stats;
    ASSERT_EQ(offers.size(), 4U) << "the old stat and three offers";
    EXPECT_EQ(offers.front()->Id, stat);
    // The offer is chosen by its own id. Afterwards the stat still has its old id and has taken
    // over only the kind of the offer, so ids a client already knows stay valid.
    Ask(manager, Operations::ConfirmGladiatorDisciplineRerollOp, {.DisciplineStatId = offers[1]->Id});
    const auto now = [&] {
        return *Ask(manager, Operations::GetGladiatorDisciplineOp, {.DisciplineId = card.Id}).Discipline;
    };
    EXPECT_EQ(now().Stats.front()->Id, stat);
    EXPECT_EQ(now().Stats.front()->DisciplineStatId, offers[1]->DisciplineStatId);
    // One choice ends the reroll, and the other offers can't be taken any more.
    EXPECT_THROW(Ask(manager, Operations::ConfirmGladiatorDisciplineRerollOp, {.DisciplineStatId = offers[2]->Id}),
                 Refusal);
    const double before = now().Stats.front()->Value;
    Ask(manager, Operations::BoostGladiatorDisciplineOp, {.DisciplineStatId = stat});
    EXPECT_GT(now().Stats.front()->Value, before);

    const std::int64_t stranger = AddManager("stranger");
    // The stat and the gladiator exist, but they belong to another manager.
    EXPECT_THROW(Ask(stranger, Operations::BoostGladiatorDisciplineOp, {.DisciplineStatId = stat}), Refusal);
    EXPECT_THROW(Ask(stranger, Operations::TrainGladiatorOp, {.FighterId = gladiator, .Points = 20, .Skill = punches}),
                 Refusal);
}

// The response to a reroll may be lost, or the game closed before the choice.
TEST_F(GladiatorsTest, ARerollIsPaidOnceUntilThePlayerChoosesOrKeepsTheOldStat) {
    Ask(manager, Operations::RegisterForGladiatorEventOp, {});
    Wait(TimeSpan::FromDays(1.5));
    Recruit();
    constexpr std::int32_t epic = 2;
    const auto priceOf = [](GladiatorUpgradeType type) { return GladiatorHelper::GetUpgradeCost(type, epic)[0].Count; };
    const std::int32_t reroll = priceOf(GladiatorUpgradeType::Reroll);
    // Serum for one card and two rerolls, so the balance shows how often a reroll was paid: two
    // prices are left after the card, one after the first reroll and none after the next.
    Give(CurrencyType::GladiatorSerum, priceOf(GladiatorUpgradeType::Discipline) + 2 * reroll);
    const DisciplineDTO card = *Ask(manager, Operations::AssignGladiatorDisciplineOp,
                                    {.FighterId = gladiator, .DisciplineId = 3, .Rarity = epic})
                                    .Discipline;
    const std::int64_t stat = card.Stats.front()->Id;
    // Requests a reroll and returns the kind and value of each stat, so that two answers can be
    // compared by content.
    const auto offers = [&] {
        std::vector<std::pair<std::int32_t, double>> all;
        for (const auto& offer :
             Ask(manager, Operations::RerollGladiatorDisciplineOp, {.DisciplineStatId = stat}).Stats)
            all.emplace_back(offer->DisciplineStatId, offer->Value);
        return all;
    };

    const auto first = offers();
    // Asking again before a choice gives the same offers and takes no more serum.
    EXPECT_EQ(offers(), first);
    EXPECT_EQ(Count(CurrencyType::GladiatorSerum), reroll) << "paid once";

    // An id of 0 declines the offers. That also ends the reroll, so the next request is paid and
    // draws new stats.
    Ask(manager, Operations::ConfirmGladiatorDisciplineRerollOp, {.DisciplineStatId = 0}); // keeps the old stat
    const auto kept = Ask(manager, Operations::GetGladiatorDisciplineOp, {.DisciplineId = card.Id}).Discipline;
    EXPECT_EQ(kept->Stats.front()->DisciplineStatId, card.Stats.front()->DisciplineStatId);
    EXPECT_NE(offers(), first) << "the next reroll has new stats";
    EXPECT_EQ(Count(CurrencyType::GladiatorSerum), 0);
    // The balance is 0, but the reroll just paid is still open and can be fetched again.
    EXPECT_EQ(offers().size(), 4U) << "also without serum for another";
}

// The same rules as the client's countdown.
TEST(GladiatorRules, FightsComeBackInTheEvening) {
    // There is no fixture here, so the test sets up the process and loads the game's tables
    // itself.
    Process process;
    Storage::LoadStorageData(Files::Read(InBuild("share/data/storage.blob")).value(), 1);
    // The rule works with CustomDate, so the time is converted on the way in and back on the way
    // out.
    const auto next = [](DateTime now) {
        return CustomDate::ToDateTime(GladiatorHelper::GetNextFightsReset(CustomDate::ToCustomDate(now)));
    };
    // Fights come back at 22:00:10 UTC each day. One minute before ten the reset is still to come
    // on the same day; at 22:05 it is that of the next day.
    const auto reset = [](int day) { return DateTime::Utc(2026, 6, day, 22, 0, 10); };
    EXPECT_EQ(next(DateTime::Utc(2026, 6, 1, 21, 59)), reset(1));
    EXPECT_EQ(next(DateTime::Utc(2026, 6, 1, 22, 5)), reset(2));
    // At the very second of a reset the next one is a day later, so a countdown doesn't stop at
    // zero.
    EXPECT_EQ(next(reset(1)), reset(2));
}

}
}
