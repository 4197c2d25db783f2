/*
 * Fills three small tables, gives a fighter 12 free skill points and checks how giving, taking
 * back and random filling move points between the pool and the skills.
 */
#include "client/fighters/DistributionData.h"
#include "shared/tables/BaseStatCapsGSI.h"
#include "shared/tables/ConfigGSI.h"
#include "shared/tables/FighterLevelGSI.h"
#include "support/TableTest.h"

#include <gmock/gmock.h>

namespace tolvex {
namespace {

struct DistributionDataTest : TableTest {
    DistributionData points;

    DistributionDataTest() {
        Add<FighterLevelGSI>("key | Level | SkillPoints", "1 | 1 | 100", "2 | 2 | 250");
        Add<BaseStatCapsGSI>("key | Points", "1 | 30");
        Add<ConfigGSI>("key | Value", "maximum_individual_skills | 1000");
        Load();
        points = DistributionData(
            {{AllSkillsEnum::Strength, 10}, {AllSkillsEnum::Elbows, 95}, {AllSkillsEnum::Punches, 20, 24}}, 12, 1);
    }
};

TEST_F(DistributionDataTest, GivesPointsUpToTheCapAndTakesBackOnlyThose) {
    EXPECT_EQ(points.Skills().front().Skill, AllSkillsEnum::Punches);
    points.Give(AllSkillsEnum::Elbows, 10); // the level's cap is 100
    EXPECT_EQ(points.Value(AllSkillsEnum::Elbows), 100);
    points.Give(AllSkillsEnum::Punches, 1);
    points.Give(AllSkillsEnum::Strength, 3);
    // Elbows takes 5 of the 10 (95 to 100) and Punches 1, so 12 - 6 = 6 remain. The 3 for Strength
    // are refused.
    EXPECT_EQ(points.AvailableSkillPoints(), 6);
    EXPECT_THAT(points.Added(), testing::ElementsAre(testing::Pair(2, 1), testing::Pair(3, 5)));
    // Only the 5 points added above can come back, so Elbows returns to 95 and not to 50.
    points.Give(AllSkillsEnum::Elbows, -50);
    EXPECT_EQ(points.Value(AllSkillsEnum::Elbows), 95);
    EXPECT_FALSE(points.CanTake(AllSkillsEnum::Elbows));
}

TEST_F(DistributionDataTest, ARandomFillEndsWhenAllSkillsAreFull) {
    points.Give(AllSkillsEnum::Punches, 2);
    points.Autofill();
    EXPECT_EQ(points.Value(AllSkillsEnum::Punches), 24);
    EXPECT_EQ(points.Value(AllSkillsEnum::Elbows), 100);
    // Punches has room for 4 (20 to 24) and Elbows for 5, so 12 - 9 = 3 points stay unused.
    EXPECT_EQ(points.AvailableSkillPoints(), 3);
}

}
}
