/*
 * Checks lookups and small calculations behind the screens, from judges' totals and rematches to
 * skill caps, tactic bars and currency collections. The tests pass in values and look at the
 * result, but two of them first read files from the build folder, so the resource index and the
 * storage blob must have been built.
 */
#include "client/player/GameLookups.h"

#include "base/core/Files.h"
#include "base/engine/World.h"
#include "client/appearance/UI_Fighter_Moves.h"
#include "client/fighters/SkillData.h"
#include "client/fighters/TacticOutcomeOutput.h"
#include "client/fights/FightFlowSequenceGuru.h"
#include "client/fights/OpponentFoundWrapper.h"
#include "client/player/CurrencyDataCollection.h"
#include "client/player/SceneHelpers.h"
#include "shared/data/Storage.h"
#include "shared/messages/Items.h"
#include "support/Folders.h"

#include <gmock/gmock.h>

namespace tolvex {
namespace {

using testing::ElementsAre;
using testing::Pair;

struct GameLookupsTest : testing::Test, Trackable {
    World world;
};

TEST_F(GameLookupsTest, JudgesKeepTheirTotalsInRoundsWithFewerScores) {
    std::vector<FightRoundDTO> rounds(2);
    rounds[0].RedScore = {10, 10, 9};
    rounds[0].BlueScore = {9, 9, 10};
    rounds[1].RedScore = {10, 9};
    rounds[1].BlueScore = {9, 10};
    // The third judge scored only the first round and keeps 9 to 10. The first has 10 + 10 against
    // 9 + 9, the second 10 + 9 against 9 + 10.
    EXPECT_THAT(Util::GetJudgesScore(rounds), ElementsAre(Pair(20, 18), Pair(19, 19), Pair(9, 10)));
    EXPECT_TRUE(Util::GetJudgesScore({}).empty());
}

TEST_F(GameLookupsTest, TheLoserMayAskForARematch) {
    const FightScoreDTO none;
    const FightScoreDTO blueWon{.BlueScore = 1, .IsBlueLastWinner = true};
    constexpr auto quick = FightCategory::QuickFightFriendly;
    EXPECT_FALSE(Util::AllowRematch(nullptr, quick, true));
    EXPECT_FALSE(Util::AllowRematch(&none, quick, false)) << "they have never fought";
    // Blue won last, so the final argument must be true for the red side, which may ask. A
    // campaign fight allows no rematch even then.
    EXPECT_TRUE(Util::AllowRematch(&blueWon, quick, true));
    EXPECT_FALSE(Util::AllowRematch(&blueWon, quick, false));
    EXPECT_FALSE(Util::AllowRematch(&blueWon, FightCategory::Campaign, true));
}

TEST_F(GameLookupsTest, EveryFightTypeHasAFlowThatWaitsForTheFight) {
    Resources::Get().ReadIndex(InBuild("share/resources.index"));
    for (const auto type : Enumeration::Values<FightFlowSequenceType>()) {
        const auto flow = FightFlowSequenceGuru::GetFightFlow(type);
        // Must stop the test on a short flow, since back() needs at least one step.
        ASSERT_GE(flow.size(), 3U) << Enumeration::Name(type);
        EXPECT_TRUE(flow.back().AutoProceedAfterDuration) << "the last step ends by itself";
        for (const FightFlowModule& module : flow)
            if (module.ModuleType == FightFlowModuleType::FIGHT) EXPECT_FALSE(module.AutoProceedAfterDuration);
    }
    // A type outside the enumeration gives an empty flow, not a default one.
    EXPECT_TRUE(FightFlowSequenceGuru::GetFightFlow(static_cast<FightFlowSequenceType>(99)).empty());
}

TEST_F(GameLookupsTest, SkillsStopAtTheLowestCap) {
    Storage::LoadStorageData(Files::Read(InBuild("share/data/storage.blob")).value(), 1);
    SkillData punches(AllSkillsEnum::Punches, 10);
    // The cap comes from the game data, so the test compares relative to it instead of fixing a
    // number. One below it, the custom cap wins; one above, it has no effect.
    const std::int32_t cap = punches.CurrentCap(3);
    EXPECT_GT(cap, 1);
    punches.CustomMaxCap = cap - 1;
    EXPECT_EQ(punches.CurrentCap(3), cap - 1);
    punches.CustomMaxCap = cap + 1;
    EXPECT_EQ(punches.CurrentCap(3), cap);
    EXPECT_EQ(SkillData(static_cast<AllSkillsEnum>(200), 0).GetName(), "");
    EXPECT_TRUE(SkillData::IsBaseStat(AllSkillsEnum::Generic));
}

TEST_F(GameLookupsTest, AChangedTacticReplacesItsOldEffect) {
    TacticOutcomeOutput bar(TacticEffectGroup::initiative, "Initiative", -10, 10);
    std::vector<float> heard;
    bar.OnModified += {this, [&](float fill) { heard.push_back(fill); }};
    bar.Modify(1, 9);
    bar.Modify(1, 5);
    bar.Modify(2, -3);
    bar.Modify(3, -100);
    // The bar runs from -10 to 10, so 9 fills (9 + 10) / 20 = 0.95. The same tactic with 5
    // replaces the 9 and gives 0.75, -3 from another leaves 2 and gives 0.6, and -100 stops at 0.
    EXPECT_THAT(heard, ElementsAre(0.95F, 0.75F, 0.6F, 0));
    // Equal limits leave a range of zero, which must not end in a division by it.
    EXPECT_EQ(TacticOutcomeOutput(TacticEffectGroup::evasion, "", 5, 5).GetFillValue(), 0);
}

TEST_F(GameLookupsTest, ChancesFollowTheRatings) {
    OpponentFoundWrapper found;
    EXPECT_DOUBLE_EQ(found.GetNormalizedDifficulty(), 0.5);
    found.SelfMMR = 400;
    // As in the Elo formula, a lead of 400 gives 1 / (1 + 10^-1) = 10 / 11, about 0.909.
    EXPECT_NEAR(found.GetNormalizedDifficulty(), 0.909, 0.001);
}

TEST_F(GameLookupsTest, MovesAndPlaces) {
    using enum UI_Fighter_Moves;
    EXPECT_TRUE(UIFighterMovesExt::IsDualMove(TAKEDOWN));
    EXPECT_FALSE(UIFighterMovesExt::IsDualMove(AGILITY));
    EXPECT_FALSE(UIFighterMovesExt::IsCounterMove(KNOCKDOWNVICTIM));

    // The second coordinate grows upwards, so 0.66 is at the top and 0.1 at the bottom. A negative
    // third one puts even the center off the screen.
    EXPECT_EQ(Util::GetScreenAlignment({0.33F, 0.66F, 1}), Alignment::TopLeft);
    EXPECT_EQ(Util::GetScreenAlignment({0.5F, 0.5F, 1}), Alignment::Center);
    EXPECT_EQ(Util::GetScreenAlignment({0.9F, 0.1F, 1}), Alignment::BottomRight);
    EXPECT_EQ(Util::GetScreenAlignment({0.5F, 0.5F, -1}), Alignment::OffScreen);
}

TEST_F(GameLookupsTest, ACollectionHasOneAmountPerCurrency) {
    const ItemIdCounts twice{{CurrencyType::Cash, 40, 3}, {CurrencyType::Keys, 0}, {CurrencyType::Cash, 60, 2}};
    const auto collection = CurrencyDataCollection::Create(twice);
    ASSERT_EQ(collection.AllCurrencies().size(), 2U);
    // Both cash entries are merged: 40 + 60 = 100, with a bonus of 3 + 2 = 5. The keys keep their
    // entry despite the zero.
    EXPECT_EQ(collection.AllCurrencies().front()->Count(), 100);
    EXPECT_EQ(collection.AllCurrencies().front()->Bonus, 5);
    EXPECT_EQ(collection.GetCollectionRarity(), RewardRarity::Common) << "0 keys don't count";
    // The entry is the collection's own, so this write changes its rarity as well. The count drops
    // the fraction.
    collection.GetCurrencyData(CurrencyType::Keys)->CountDouble = 2.9;
    EXPECT_EQ(collection.GetCurrencyData(CurrencyType::Keys)->Count(), 2);
    EXPECT_EQ(collection.GetCollectionRarity(), RewardRarity::Legendary);

    collection.GetCurrencyData(CurrencyType::Credits);
    EXPECT_EQ(collection.AllCurrencies().size(), 2U) << "reading adds nothing";
}

}
}
