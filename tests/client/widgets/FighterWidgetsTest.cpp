/*
 * Checks the bars that show a fighter's skill level and stamina. The level bars are compared with
 * limits taken from FighterSkillHelper, so the tests hold no skill numbers of their own, and the
 * fixture loads the storage data before each test. The animated bar is observed in mid-run and
 * after its end, the others right after they are set.
 */
#include "base/core/Files.h"
#include "base/ui/DualProgressBar.h"
#include "client/fighters/widgets/StaminaBar.h"
#include "client/widgets/AnimatedLevelBar.h"
#include "client/widgets/WidgetsFixture.h"
#include "shared/data/Storage.h"
#include "shared/messages/FighterRecords.h"
#include "shared/rules/FighterSkillHelper.h"

namespace tolvex {
namespace {

struct FighterWidgetsTest : WidgetsTest {
    FighterWidgetsTest() { Storage::LoadStorageData(Files::Read(InBuild("share/data/storage.blob")).value(), 1); }
};

TEST_F(FighterWidgetsTest, ABarFillsUpBeforeTheNextLevelStarts) {
    auto& level = Make<AnimatedLevelBar>("GUI/Widgets/LevelBar");
    const std::int32_t end = FighterSkillHelper::GetMaxSkillPointsForLevel(4);
    const auto* bar = level.Object().GetComponentInChildren<ui::DualProgressBar>();
    level.AnimateToNewValue(end - 10, 4, 4, 4);
    // Starts 10 points below the limit of level 4 and gains 500, so the bar has to pass the limit.
    // The number stays at 4 until the bar is full.
    level.AnimateToNewValue(end - 10, 500, 4, 5); // replaces the first animation
    world.Run(0.1);
    EXPECT_LT(bar->Value(), 1);
    EXPECT_EQ(TextOf(level, "levelNumber"), "4");
    world.Run(2);
    EXPECT_EQ(bar->Value(), 1);
    EXPECT_EQ(TextOf(level, "middle/skillpoints"), "Level up!");
    EXPECT_EQ(TextOf(level, "levelNumber"), "5");
}

TEST_F(FighterWidgetsTest, AfterAResetABarStillShowsTheHighestSkillReached) {
    auto& level = Make<LevelBar>("GUI/Widgets/LevelBar");
    const auto* bar = level.Object().GetComponentInChildren<ui::DualProgressBar>();
    const auto [from, to] = FighterSkillHelper::LevelRange{FighterSkillHelper::GetMaxSkillPointsForLevel(4),
                                                           FighterSkillHelper::GetMaxSkillPointsForLevel(5)};
    FighterSimpleDTO fighter;
    fighter.MaxSumSkills = (from + to) / 2;
    // With limits of 1000 and 2000, the highest sum would be 1500 and the current one 1250, which
    // gives the 0.5 and 0.25 expected below.
    fighter.SumSkills = from + (to - from) / 4;
    level.Init(fighter, true);
    EXPECT_NEAR(bar->Value(), 0.25, 0.02);
    EXPECT_NEAR(bar->ExtraValue(), 0.5, 0.02);
    level.Init(fighter, false);
    EXPECT_NEAR(bar->Value(), 0.5, 0.02);
    EXPECT_EQ(bar->ExtraValue(), 0);
}

TEST_F(FighterWidgetsTest, AStaminaBarReddensBelowATenth) {
    auto& bar = Make<ui::ProgressBar>("GUI/Kit/Bar");
    const auto colorAt = [&](double stamina) {
        StaminaBar::Show(bar, stamina, 200);
        return bar.foreground->Color();
    };
    EXPECT_EQ(colorAt(200), Color(ui::Ink::Named("white")));
    // 20 of 200 is exactly a tenth and still white. 10 of 200 is already tinted, and only 0 is
    // compared with the full warning colour.
    EXPECT_EQ(colorAt(20), Color(ui::Ink::Named("white")));
    EXPECT_LT(colorAt(10).g, 1);
    EXPECT_EQ(colorAt(0), Color(ui::Ink::Named("bad")));
}
}
}
