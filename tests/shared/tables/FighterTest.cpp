/*
 * Checks the lookups behind fighters: names, stamina, skills, weight classes, abilities, cooldowns
 * and gameplans. The tests that use tables write small ones as text with Add, call Load once those
 * are complete, and then query the typed tables from Grid. Rows are left blank, left out or put
 * out of order so that fallbacks and limits show in the expected values. The stamina test also
 * sets the server time, because the outcome depends on whether an event is running.
 */
#include "support/TableTest.h"

#include "shared/protocol/OperationException.h"
#include "shared/rules/StatisticsValues.h"
#include "shared/rules/TacticConstants.h"
#include "shared/tables/CohortOverrideGSI.h"
#include "shared/tables/ConfigGSI.h"
#include "shared/tables/DisciplineCooldownGSI.h"
#include "shared/tables/FighterAbilityLevelsGSI.h"
#include "shared/tables/GameEventGSI.h"
#include "shared/tables/GameEventPerksGSI.h"
#include "shared/tables/MoveGSI.h"
#include "shared/tables/NameGeneratorGSI.h"
#include "shared/tables/NationalityGSI.h"
#include "shared/tables/SituationGSI.h"
#include "shared/tables/SkillGSI.h"
#include "shared/tables/StaminaLevelCapGSI.h"
#include "shared/tables/WeightClassGSI.h"

#include <set>

namespace tolvex {

namespace {

class FighterTest : public TableTest {};

}

TEST_F(FighterTest, UsesNamesOfAnEarlierNationalityIfNoneExist) {
    Add<NationalityGSI>("key | RegionId", "1 | 3", "2 | 1", "3 | 1");
    Add<NameGeneratorGSI>("key | MaleName | FemaleName | CommonName", "1, 1 | Tom,Bob | | Sam", "1, 3 | | | ",
                          "2, 1 | , | , | ", "2, 3 | | | Miller");
    Load();
    const auto names = Grid<NameGeneratorGSI>();
    // Three nationalities times three types make nine rows, although only four are written above.
    // Keys sort by nationality first, so index 3 is {2, 1}.
    EXPECT_EQ(names->Count(), 9);
    EXPECT_EQ(names->Keys()[3], (NationalityIdType{2, 1}));
    // The packed number holds the nationality in its low byte and the type in the next one: 780 =
    // 3 * 256 + 12.
    EXPECT_EQ(names->KeyOf(780), NationalityIdType::Parse("12, 3"));
    EXPECT_THROW(NationalityIdType::Parse("12"), FormatError);

    // Names are drawn at random, so the results of 200 draws are collected. If three names are
    // equally likely, the chance of missing one is negligible.
    const auto several = [&](std::uint8_t nationality, std::uint8_t gender, std::uint8_t type) {
        std::set<std::string> found;
        for (int i = 0; i < 200; ++i)
            found.insert(names->GeneratePartialName(nationality, gender, type));
        return found;
    };
    EXPECT_EQ(several(1, 1, 1), (std::set<std::string>{"Bob", "Sam", "Tom"}));
    EXPECT_EQ(several(1, 2, 1), std::set<std::string>{"Sam"});
    // Row "2, 1" holds only commas, which count as no names, so nationality 2 borrows from 1.
    // Gender 0 gets the common name but none of the male ones.
    EXPECT_EQ(several(2, 0, 1), std::set<std::string>{"Sam"});
    EXPECT_EQ(several(3, 1, 3), std::set<std::string>{"Miller"});
    // Borrowing also reaches higher ids: nationality 1 has no names of type 3 and takes Miller
    // from 2. Nobody has names of type 2, so that result is empty.
    EXPECT_EQ(several(1, 1, 3), std::set<std::string>{"Miller"});
    EXPECT_EQ(several(1, 1, 2), std::set<std::string>{""});
    EXPECT_FALSE(Grid<NationalityGSI>()->Get(1)->IsValidNationality());
}

TEST_F(FighterTest, RecoversStaminaUpToTheCap) {
    Add<StaminaLevelCapGSI>("key | MaxStamina | StaminaPerMinute", "1 | 60 | 0.5");
    Add<CohortOverrideGSI>("key | Cohort | Type | OverrideId | Property | Value",
                           "1 | fast | StaminaLevelCaps | 1 | StaminaPerMinute | 1");
    Add<ConfigGSI>("key | Value", "stamina_regen_multiplier | 1");
    Add<GameEventGSI>("key | Type | StartTime | EndTime", "1 | GymPumpWeekend | 2060-02-01 | 2060-03-01");
    Add<GameEventPerksGSI>("key | Value", "1 |", "2 |", "3 |", "4 |", "5 | 2.9");
    Load();
    SetServerTime(DateTime::Utc(2060, 1, 1));
    const auto stamina = [](double last, double minutes, const StaminaBonuses& bonuses, const Cohorts& cohorts = {}) {
        const DateTime then = CustomDate::ServerNow() - TimeSpan::FromMinutes(minutes);
        return Grid<StaminaLevelCapGSI>()->Get(1)->GetStaminaValue(last, then, bonuses, cohorts);
    };
    // 10 + 120 * 0.5 would be 70, so the cap of 60 applies. Stamina that already exceeds the cap,
    // such as 75 below, is kept rather than cut.
    EXPECT_EQ(stamina(10, 120, {}), 60);
    EXPECT_EQ(stamina(75, 120, {}), 75);
    EXPECT_NEAR(stamina(10, 60, {}), 40, 0.01);
    EXPECT_NEAR(stamina(10, 20, {}, {"fast"}), 30, 0.01);
    // The VIP and perk shares are added before the ad factor multiplies: 0.5 * (1 + 0.5 + 0.5) * 2
    // = 2 per minute, so 20 minutes add 40. Multiplying all three would give 55.
    EXPECT_NEAR(stamina(10, 20, {.VipRegeneration = 50, .PerkRecovery = 0.5, .AdPerk = 2}), 50, 0.01);
    EXPECT_EQ(stamina(10, 999, {.VipMaxStamina = 5, .PerkMaxStamina = 10}), 75);
    // A last update that lies in the future must not take stamina away.
    EXPECT_NEAR(stamina(10, -60, {}), 10, 0.01);

    SetServerTime(DateTime::Utc(2060, 2, 2));
    EXPECT_EQ(stamina(10, 999, {}), 60);
    // The event's 2.9 counts as a whole factor of 2, so the cap becomes 60 * 2 = 120. Without the
    // flag, the running event changes nothing.
    EXPECT_EQ(stamina(10, 999, {.AreEventsUnlocked = true}), 120);
}

TEST_F(FighterTest, MovesAndSituationsFindTheirSkills) {
    Add<SkillGSI>("key | AttackType | DefenseType | CoreStatType", "1 | true | false | true",
                  "2 | false | true | false", "3 | false | false | true", "4 | false | false | false");
    Add<MoveGSI>("key | AttackSkillId | DefenseSkillId", "1 | 1 | 2", "2 | 1 | 2", "3 | 4 | 3");
    Add<SituationGSI>("key | SituationsAllowedMoveIds", "1 | 3,9,1");
    Load();
    const auto skills = Grid<SkillGSI>();
    using Ids = std::vector<std::uint8_t>;
    EXPECT_EQ(SkillGSIExt::FightSkills(*skills), (Ids{1, 2}));
    EXPECT_EQ(SkillGSIExt::BaseSkills(*skills), (Ids{1, 3}));
    EXPECT_EQ(SkillGSIExt::NonFightSkills(*skills), (Ids{3, 4}));
    // Skill 2 is the only fight skill that is not a core stat. Skill 4 is not core either, but it
    // is no fight skill.
    EXPECT_EQ(SkillGSIExt::ResettableSkills(*skills), Ids{2});

    // The result has one entry for each matching move, so duplicates stay.
    EXPECT_EQ(Grid<MoveGSI>()->GetAttackSkillIdForDefenseSkillId(2), (Ids{1, 1}));
    EXPECT_EQ(Grid<MoveGSI>()->Get(1)->AttackeSkillGRSI()->InnerKey(), 1);
    const auto moves = Grid<SituationGSI>()->Get(1)->SituationsAllowedMoveGSRIs();
    // Move 9 has no row and is dropped. Move 1 comes first although the list names it last. The
    // assertion protects the index below.
    ASSERT_EQ(moves.size(), 2U);
    EXPECT_EQ(moves[0]->InnerKey(), 1);
}

TEST_F(FighterTest, ChoosesTheLightestPossibleWeightClass) {
    Add<WeightClassGSI>("key | MaxWeight", "1 | 57", "2 | 61", "3 | 66");
    Load();
    const auto classes = Grid<WeightClassGSI>();
    // A limit belongs to its own class: 57.0 is still class 1, while 57.1 is class 2. A weight
    // above the last limit gets 0.
    for (const auto& [weight, id] : {std::pair(57.0F, 1), std::pair(57.1F, 2), std::pair(66.5F, 0)})
        EXPECT_EQ(WeightClassGSIExt::GetWeightClassId(*classes, weight), id) << weight;
    EXPECT_EQ(WeightClassGSIExt::GetWeightClassRange(*classes, 60.0F), (WeightRange{57, 61}));
    // The explicit uint8_t selects the overload that takes a class id; a float is taken as a
    // weight.
    EXPECT_EQ(WeightClassGSIExt::GetWeightClassRange(*classes, std::uint8_t{1}), (WeightRange{0, 57}));
    EXPECT_EQ(WeightClassGSIExt::GetWeightClassRange(*classes, std::uint8_t{3}), (WeightRange{61, 66}));
    EXPECT_THROW(WeightClassGSIExt::GetWeightClassRange(*classes, 70.0F), OutOfRangeError);
}

TEST_F(FighterTest, AbilitiesAndCardsFollowTheirLevels) {
    Add<FighterAbilityLevelsGSI>("key | AbilityId | Level | CumulativeBonus | UpgradeCost", "1 | 2 | 5 | 0.5 | 1000_9");
    Add<DisciplineCooldownGSI>("key | FighterLevel | CooldownCommon | CooldownEpic", "1 | 10 | 30 | 60",
                               "2 | 1 | 3 | 6");
    Load();
    const auto abilities = Grid<FighterAbilityLevelsGSI>();
    EXPECT_EQ(abilities->GetLevelBonus(2, 5), 0.5F);
    // A missing level gives a bonus of 0, but asking for its price throws.
    EXPECT_EQ(abilities->GetLevelBonus(2, 6), 0);
    EXPECT_EQ(abilities->GetLevelUpgradeCost(2, 5), Items("1000_9"));
    EXPECT_THROW(abilities->GetLevelUpgradeCost(2, 6), OperationException);

    const auto cooldowns = Grid<DisciplineCooldownGSI>();
    // The row with the highest FighterLevel that the fighter has reached counts, whatever the row
    // order: level 9 uses row 2 and level 10 uses row 1. Level 0 reaches neither and has no
    // cooldown.
    for (const auto& [level, minutes] : {std::pair(0, 0), std::pair(9, 6), std::pair(10, 60), std::pair(99, 60)})
        EXPECT_EQ(cooldowns->GetDisciplineCooldown(DisciplineRarity::Epic, static_cast<std::uint8_t>(level)), minutes);
    EXPECT_EQ(cooldowns->GetDisciplineCooldown(DisciplineRarity{4}, 99), 0);
}

TEST_F(FighterTest, EachKindOfFightHasItsGameplan) {
    struct Case {
        FightCategory category;
        std::string_view attacker;
        std::string_view defender;
    };
    for (const Case& one :
         {Case{FightCategory::QuickFightRanked, "Arena", "Defense"},
          Case{FightCategory::QuickFightFriendly, "Default", "Defense"},
          Case{FightCategory::Gladiator, "Gladiator", "Gladiator"}, Case{FightCategory::Campaign, "Default", "Default"},
          Case{FightCategory{0}, "Default", "Default"}}) {
        EXPECT_EQ(TacticConstants::GetGameplanName(one.category, false), one.attacker);
        EXPECT_EQ(TacticConstants::GetGameplanName(one.category, true), one.defender);
    }
    // EXPECT_FLOAT_EQ allows only a few units in the last place, so 3 / 7 = 0.428571 has to be
    // rounded to four decimals to pass.
    EXPECT_FLOAT_EQ((StatisticsValues{3, 7}.GetSuccessesPercentage()), 0.4286F);
    EXPECT_EQ((StatisticsValues{5, 0}.GetSuccessesPercentage()), 0);
}

}
