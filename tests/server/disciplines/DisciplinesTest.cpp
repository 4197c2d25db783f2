/*
 * Tests the discipline cards through the requests that a player sends: drawing, buying scrolls,
 * wearing, upgrading, boosting, rerolling, recycling and the store. The fixture opens a stored
 * world with one manager and keeps the ids of the fighters. Its helpers set up levels, currencies
 * and cards directly in transactions, while the actions under test go through Ask, where a broken
 * rule shows as a Refusal. Each test then reads the world again, because the cards that the
 * helpers return are copies and don't follow later changes.
 */
#include "server/disciplines/Disciplines.h"

#include "base/core/DeviceClock.h"
#include "base/core/RandomGenerator.h"
#include "server/fighters/Roster.h"
#include "server/player/Wallet.h"
#include "shared/data/Storage.h"
#include "shared/messages/Fighters.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/tables/DisciplineStatGSI.h"
#include "support/StoredWorld.h"

#include <set>

namespace tolvex::server {
namespace {

using enum DisciplineRarity;

// A manager with two fighters; tests choose their levels.
struct DisciplinesTest : StoredWorld {
    std::int64_t manager = 0;
    std::int64_t fighters[2] = {};

    DisciplinesTest() {
        Open();
        manager = AddManager("somebody");
        Unlock(manager, {Unlocks::Disciplines});
        Transact([&](Transaction& tx) {
            std::size_t place = 0;
            for (const Fighter* one : Roster::All(tx.PlayerOf(manager)))
                fighters[place++] = one->Id;
        });
    }

    // Sets the fewest points that give this level: one more than the maximum of the level below,
    // or 0 for level 1. The check reads the level back with the game's own helper, so a change of
    // the table shows up here and not as a puzzling refusal later.
    void SetLevel(int place, std::uint8_t level) {
        Transact([&](Transaction& tx) {
            tx.Change<Fighter>(fighters[place])->MaxSumSkills =
                level == 1 ? 0
                           : FighterSkillHelper::GetMaxSkillPointsForLevel(static_cast<std::uint8_t>(level - 1)) + 1;
            ASSERT_EQ(FighterSkillHelper::GetFighterLevel(tx.Read<Fighter>(fighters[place])->MaxSumSkills), level);
        });
    }
    // Sets the balance to exactly this count, whatever the manager had before: the whole balance
    // is paid away first. Tests can therefore compare with fixed numbers afterwards, and a count
    // of 0 empties the balance.
    void Own(CurrencyType item, std::int32_t count) {
        Transact([&](Transaction& tx) {
            Player& player = tx.PlayerOf(manager);
            Wallet::Pay(player, {{item, Wallet::Count(player, item)}});
            Wallet::Give(player, {{item, count}});
        });
    }
    std::int32_t Count(CurrencyType item) { return Owned(manager, item); }
    // `kind` is the discipline.
    std::int64_t Add(std::int32_t kind, DisciplineRarity rarity = Common, std::int32_t level = 1) {
        return Transact([&](Transaction& tx) {
            // The stats are drawn at random for the rarity and level; the discipline is then
            // replaced so that a test can decide which cards are of the same kind.
            Card card = Disciplines::Draw(CustomRandom::Random(), rarity, level);
            card.DisciplineId = kind;
            return Disciplines::Give(tx.PlayerOf(manager), std::move(card)).Id;
        });
    }
    std::optional<Card> See(std::int64_t id) {
        return Transact([&](Transaction& tx) { return Disciplines::FindCard(tx, id); });
    }
    std::vector<Card> All() {
        std::vector<Card> cards;
        Transact([&](Transaction& tx) {
            for (const Card* card : tx.ReadAll<Card>("WHERE UserId = ? ORDER BY Id", manager))
                cards.push_back(*card);
        });
        return cards;
    }
    void Assign(int place, std::uint8_t slot, std::int64_t card) {
        DisciplineAssignRequest request;
        request.FighterId = fighters[place];
        request.Slot = slot;
        request.DisciplineId = card;
        Ask(manager, Operations::DisciplineAssignOp, request);
    }
    // Returns 0 for a slot that is empty or that the fighter doesn't have.
    std::int64_t WornBy(int place, std::int32_t slot) {
        std::int64_t worn = 0;
        Transact([&](Transaction& tx) {
            for (const auto& held : tx.Read<Fighter>(fighters[place])->FighterDisciplines)
                if (held->SlotId == slot) worn = held->DisciplineId;
        });
        return worn;
    }
};

TEST_F(DisciplinesTest, ADrawCostsScrollsAndGivesWholeCards) {
    Own(CurrencyType::DisciplineCommonKnowledgeScrolls, 10);
    DisciplinePullRequest ten;
    ten.Rarity = 1;
    ten.Pull10 = true;
    const auto drawn = Ask(manager, Operations::DisciplinePullOp, ten).NewDisciplinesDto;
    ASSERT_EQ(drawn.size(), 10U);
    EXPECT_EQ(Count(CurrencyType::DisciplineCommonKnowledgeScrolls), 0);
    // The first draw has used up all ten scrolls. The count of cards below also shows that this
    // refused draw has left none behind.
    EXPECT_THROW(Ask(manager, Operations::DisciplinePullOp, ten), Refusal);
    EXPECT_EQ(All().size(), 10U) << "the player owns them";
    const auto stats = Storage::GetGrid<DisciplineStatGSI>();
    for (const auto& card : drawn) {
        const auto rarity = static_cast<DisciplineRarity>(card->Rarity);
        // The set keeps a repeated stat only once, so a card with the same stat twice comes out
        // too small in the check after the loop.
        std::set<std::int32_t> types;
        for (const auto& stat : card->Stats) {
            const auto row = stats->Get(stat->DisciplineStatId);
            EXPECT_TRUE(stat->Value >= row->Min(rarity) && stat->Value <= row->Max(rarity)) << row->LocKey;
            types.insert(stat->DisciplineStatId);
        }
        EXPECT_EQ(types.size(), rarity == Common ? 3U : rarity == Epic ? 4U : 5U) << "each level has a different stat";
    }
}

TEST_F(DisciplinesTest, EveryTenthLegendaryDrawGivesABoostToken) {
    Own(CurrencyType::DisciplineLegendaryKnowledgeScrolls, 10);
    // The new manager may already have tokens, so the test compares with the number at the start.
    const std::int32_t before = Count(CurrencyType::BoostToken);
    DisciplinePullRequest legendary;
    legendary.Rarity = 3;
    for (int draw = 1; draw <= 10; ++draw) {
        const auto response = Ask(manager, Operations::DisciplinePullOp, legendary);
        EXPECT_EQ(response.NewDisciplinesDto.front()->Rarity, 3);
        // The counter starts again with the tenth draw: draw 9 shows 9 and no new token, draw 10
        // shows 0 and one token more.
        EXPECT_EQ(response.LegendaryPullsCount, draw % 10);
        EXPECT_EQ(Count(CurrencyType::BoostToken), before + draw / 10);
    }
}

TEST_F(DisciplinesTest, DiscountsOnlyTheScrollsMissingForTen) {
    const auto buy = [&](std::int32_t count, bool forTen) {
        // The balance is 1000 again before each purchase, also after a refused one, so the
        // difference is the price of this purchase alone.
        Own(CurrencyType::Credits, 1000);
        Ask(manager, Operations::BuyDisciplineCommonKnowledgeScrollsOp,
            {.CommonKnowledgeScrollsCount = count, .Pull10 = forTen});
        return 1000 - Count(CurrencyType::Credits);
    };
    Own(CurrencyType::DisciplineCommonKnowledgeScrolls, 3);
    // With 3 scrolls in hand, 7 are missing for a draw of ten. Eight at the discount are too many;
    // seven cost 12 each, 84 in total. After that nothing is missing, and a single scroll costs
    // the full 15.
    EXPECT_THROW(buy(8, true), Refusal);
    EXPECT_THROW(buy(-5, false), Refusal);
    EXPECT_EQ(buy(7, true), 7 * 12);
    EXPECT_EQ(Count(CurrencyType::DisciplineCommonKnowledgeScrolls), 10);
    EXPECT_THROW(buy(1, true), Refusal);
    EXPECT_EQ(buy(1, false), 15);
}

TEST_F(DisciplinesTest, AFightersLevelLimitsTheirCards) {
    const std::int64_t chin = Add(1), other = Add(2), sameKind = Add(1, Epic);
    // At level 4 no slot is open, at level 6 only the first, and at level 12 both. The steps below
    // build on each other, so their order matters.
    SetLevel(0, 4);
    EXPECT_THROW(Assign(0, 0, chin), Refusal) << "no slot is open";
    SetLevel(0, 6);
    SetLevel(1, 12);
    Assign(0, 0, chin);
    EXPECT_THROW(Assign(0, 1, other), Refusal) << "the second slot is closed";
    // A card moves to another fighter at once while its first wearer has a low level.
    Assign(1, 1, chin);
    EXPECT_EQ(WornBy(0, 0), 0);
    EXPECT_EQ(WornBy(1, 1), chin);
    EXPECT_THROW(Assign(1, 0, sameKind), Refusal) << "the fighter has this type";
    EXPECT_THROW(Assign(0, 0, chin), Refusal) << "the card would become dormant";
    // The other card pushes the first one out of the slot of a level 12 fighter, and this makes it
    // dormant. It is also what later lets this fighter wear a card of the first kind again.
    Assign(1, 1, other);
    EXPECT_EQ(See(chin)->TotalDormant, 90 * 60);
    EXPECT_THROW(Assign(0, 0, chin), Refusal) << "the card is dormant";
    Assign(0, 0, sameKind);
    // The card goes free with its removed fighter and can be worn by another one at once, without
    // becoming dormant.
    Ask(manager, Operations::FighterRemoveOp, FighterRemoveRequest::For(fighters[0]));
    Assign(1, 0, sameKind);
}

TEST_F(DisciplinesTest, ACardLevelsUpWithPointsAndItsStatsWithTokens) {
    const std::int64_t id = Add(5, Legendary, 4);
    // This is the exact price of the step from level 4 to 5, so nothing is left afterwards.
    Own(CurrencyType::LegendaryDisciplinePoints, 64);
    const auto boost = [&](std::int64_t stat) {
        DisciplineStatBoostRequest request;
        request.DisciplineId = id;
        request.StatId = stat;
        Ask(manager, Operations::DisciplineStatBoostOp, request);
    };
    // The tokens are there before the first attempt, so that the refusal can only come from the
    // level of the card and not from a lack of tokens.
    Own(CurrencyType::BoostToken, 9);
    EXPECT_THROW(boost(See(id)->Stats.front()->Id), Refusal) << "not at the top level";
    Ask(manager, Operations::DisciplineUpgradeOp, {.DisciplineId = id});
    EXPECT_EQ(See(id)->Level, 5);
    EXPECT_EQ(Count(CurrencyType::LegendaryDisciplinePoints), 0);
    EXPECT_THROW(Ask(manager, Operations::DisciplineUpgradeOp, {.DisciplineId = id}), Refusal);
    const auto stat = See(id)->Stats.front();
    const auto row = Storage::GetGrid<DisciplineStatGSI>()->Get(stat->DisciplineStatId);
    // The drawn value is random and may need fewer boosts, or none at all. Four must be enough
    // from anywhere in the range, and at one token each at least 5 of the 9 remain.
    for (int times = 0; times < 4; ++times)
        if (See(id)->Stats.front()->Value < row->LegendaryMax) boost(stat->Id);
    EXPECT_EQ(See(id)->Stats.front()->Value, row->LegendaryMax);
    EXPECT_GT(Count(CurrencyType::BoostToken), 4);
    EXPECT_THROW(boost(stat->Id), Refusal);
}

TEST_F(DisciplinesTest, ARerollOffersThreeStatsAndTheFighterGetsTheChosenOne) {
    const std::int64_t old = Add(3, Epic, 4);
    SetLevel(0, 9);
    Assign(0, 1, old);
    // Exactly the price of one reroll.
    Own(CurrencyType::Credits, 25);
    const Card before = *See(old);
    DisciplineRerollRequest reroll;
    reroll.DisciplineId = old;
    reroll.StatId = before.Stats[2]->Id;
    const auto offers = Ask(manager, Operations::DisciplineRerollOp, reroll).NewDisciplines;
    EXPECT_EQ(Count(CurrencyType::Credits), 0);
    ASSERT_EQ(offers.size(), 3U);
    // Starts with the four stats of the old card. Each offer must add a new one at the rerolled
    // place, so an offer that repeats an old stat or the stat of another offer fails. The other
    // three places must keep their values.
    std::set<std::int32_t> types;
    for (const auto& stat : before.Stats)
        types.insert(stat->DisciplineStatId);
    for (const auto& offer : offers) {
        EXPECT_TRUE(offer->Temporary && offer->DeleteId == old);
        for (std::size_t place = 0; place < 4; ++place) {
            const auto& stat = *offer->Stats[place];
            if (place == 2)
                EXPECT_TRUE(types.insert(stat.DisciplineStatId).second) << "each stat is offered only once";
            else
                EXPECT_EQ(stat.Value, before.Stats[place]->Value);
        }
    }
    EXPECT_THROW(Ask(manager, Operations::DisciplineRecycleOp, {.DisciplineId = old}), Refusal)
        << "the player must choose";
    const std::int64_t chosen = offers[1]->Id;
    Ask(manager, Operations::DisciplineKeepOp, {.KeepDisciplineId = chosen, .DiscardDisciplineId = old});
    // The chosen card takes over the slot of the old one without a new assignment. The old card
    // and the two other offers are gone, so one card remains, and it no longer carries the marks
    // of an offer.
    EXPECT_EQ(WornBy(0, 1), chosen);
    ASSERT_EQ(All().size(), 1U);
    EXPECT_FALSE(All().front().Temporary || All().front().DeleteId);
    EXPECT_THROW(Ask(manager, Operations::DisciplineKeepOp, {.KeepDisciplineId = chosen, .DiscardDisciplineId = old}),
                 Refusal);
}

TEST_F(DisciplinesTest, RecyclingRefusesProtectedCardsAndTakesOffWornOnes) {
    const std::int64_t worn = Add(1), kept = Add(2), top = Add(3, Common, 3);
    SetLevel(0, 5);
    Assign(0, 0, worn);
    Ask(manager, Operations::LockUnlockDisciplineOp, {.DisciplineId = kept});
    Own(CurrencyType::CommonDisciplinePoints, 0);
    DisciplineRecycleRequest all;
    // One locked card makes the whole request fail. The counts below would differ if the other two
    // had been recycled here.
    all.DisciplineIds = {worn, kept, top};
    EXPECT_THROW(Ask(manager, Operations::DisciplineRecycleOp, all), Refusal);
    // The same card is listed twice but must be paid once: 25 points for the two cards together.
    // Both are common, since the points are counted by rarity.
    all.DisciplineIds = {worn, top, top};
    Ask(manager, Operations::DisciplineRecycleOp, all);
    EXPECT_EQ(Count(CurrencyType::CommonDisciplinePoints), 3 + 22);
    EXPECT_EQ(All().size(), 1U);
    EXPECT_EQ(WornBy(0, 0), 0);
    EXPECT_THROW(Ask(AddManager("thief"), Operations::LockUnlockDisciplineOp, {.DisciplineId = kept}), Refusal);
}

// The player pays for a reroll, and the store gets new offers before they choose.
TEST_F(DisciplinesTest, NewOffersLeaveTheRerollOfABoughtCard) {
    const std::int64_t bought = Ask(manager, Operations::UserInfoOp, {}).UserDisciplines.front()->Id;
    Own(CurrencyType::EpicDisciplinePoints, 1000);
    Own(CurrencyType::Credits, 1000);
    BuyDisciplineFromStoreRequest buy;
    buy.DisciplineId = bought;
    Ask(manager, Operations::BuyDisciplineFromStoreOp, buy);
    const auto reroll = [&](std::int64_t card) {
        // The test lifts the card to its top level directly, which saves the upgrades before the
        // reroll.
        Transact([&](Transaction& tx) { tx.Change<Card>(card)->Level = Disciplines::TopLevel(Epic); });
        DisciplineRerollRequest request;
        request.DisciplineId = card;
        request.StatId = See(card)->Stats[0]->Id;
        return Ask(manager, Operations::DisciplineRerollOp, request).NewDisciplines.front()->Id;
    };
    const std::int64_t chosen = reroll(bought);
    Ask(manager, Operations::DisciplineKeepOp, {.KeepDisciplineId = chosen, .DiscardDisciplineId = bought});
    EXPECT_EQ(Ask(manager, Operations::GetDisciplinesOp, {}).Disciplines.size(), 6U) << "it keeps its place as sold";
    // This choice stays open while the store changes. The request after the eight hours brings the
    // new offers, so it must come before the card is kept.
    const std::int64_t better = reroll(chosen);
    DeviceClock::Advance(TimeSpan::FromHours(8));
    Ask(manager, Operations::GetDisciplinesOp, {});
    Ask(manager, Operations::DisciplineKeepOp, {.KeepDisciplineId = better, .DiscardDisciplineId = chosen});
    EXPECT_TRUE(See(better) && !See(better)->Temporary);
}

TEST_F(DisciplinesTest, ANewPeriodReplacesTheOffersAndKeepsBoughtCards) {
    const auto offers = Ask(manager, Operations::UserInfoOp, {}).UserDisciplines;
    ASSERT_EQ(offers.size(), 6U) << "the first visit has offers";
    Own(CurrencyType::EpicDisciplinePoints, 1000);
    const std::int64_t bought = offers.front()->Id;
    BuyDisciplineFromStoreRequest buy;
    buy.DisciplineId = bought;
    Ask(manager, Operations::BuyDisciplineFromStoreOp, buy);
    EXPECT_THROW(Ask(manager, Operations::BuyDisciplineFromStoreOp, buy), Refusal);
    BuyRerollTokensRequest token;
    token.SecondPrice = true;
    EXPECT_EQ(Ask(manager, Operations::BuyRerollTokensOp, token).PurchasedRerollTokens, 1);
    // Set after the token has been bought, so that the balance shows the price of the refresh
    // alone: 20 credits.
    Own(CurrencyType::Credits, 20);
    EXPECT_EQ(Ask(manager, Operations::RefreshDisciplineStoreOp, {}).RefreshDisciplineStoreCount, 1);
    EXPECT_EQ(Count(CurrencyType::Credits), 0);

    DeviceClock::Advance(TimeSpan::FromHours(8));
    const auto next = Ask(manager, Operations::GetDisciplinesOp, {});
    // Both counters begin again in a new period. A sum of 0 checks them together.
    EXPECT_EQ(next.RefreshDisciplineStoreCount + next.PurchasedRerollTokens, 0);
    EXPECT_EQ(next.Disciplines.size(), 6U);
    for (const auto& offer : next.Disciplines)
        EXPECT_TRUE(offer->Temporary) << "owned cards aren't offered";
    EXPECT_TRUE(See(bought) && !See(bought)->Store && !See(bought)->Temporary);
    // Six new offers and the bought card. The unsold offers of the old period must be gone.
    EXPECT_EQ(All().size(), 7U);
}

TEST_F(DisciplinesTest, OtherManagersFightersWearCardsThatFitTheirLevel) {
    std::map<bool, double> worth; // true: of advanced fighters; false: of all others
    std::map<bool, int> cards;
    Transact([&](Transaction& tx) {
        // Fighters below level 5 are left out. From level 5 they must wear one card, and from
        // level 8 two cards of different kinds.
        for (const Fighter* one : tx.ReadAll<Fighter>("WHERE Seed <> 0 AND Level >= 5 ORDER BY Id LIMIT 400")) {
            EXPECT_EQ(one->FighterDisciplines.size(), one->Level < 8 ? 1U : 2U) << int{one->Level};
            std::set<std::int32_t> kinds;
            for (const auto& slot : one->FighterDisciplines) {
                const auto card = Disciplines::FindCard(tx, slot->DisciplineId);
                ASSERT_TRUE(card);
                EXPECT_TRUE(kinds.insert(card->DisciplineId).second);
                EXPECT_EQ(slot->DisciplineStorageId, card->DisciplineId);
                worth[one->Level >= 12] += card->Rarity + card->Level;
                ++cards[one->Level >= 12];
            }
            EXPECT_FALSE(Disciplines::BonusesOf(tx, *one).empty());
        }
    });
    // The average of rarity plus level must be more than 1 higher for fighters from level 12. If
    // either group had no cards, the division would give no number and the check would fail.
    EXPECT_GT(worth[true] / cards[true], worth[false] / cards[false] + 1);
}

}
}
