/*
 * Simulates visits to scenes at chosen frame rates and checks when the quality level falls, rises
 * or stays. Each visit enters a scene, steps the world with a fixed frame length and leaves again,
 * and the level is read afterwards. Whatever shapes the starting level, such as the graphics
 * device or a stored choice, is set before the services are registered.
 */
#include "client/device/quality/AdaptiveQualityService.h"

#include "base/engine/Application.h"
#include "base/engine/Stage.h"
#include "base/engine/World.h"
#include "client/foundation/VekServiceRegistar.h"
#include "support/TempFolder.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

using enum QualitySettingLevels;

struct AdaptiveQualityServiceTest : testing::Test {
    const TempFolder folder;
    World world;

    // The tests create an icon folder and expect it to be deleted, so the data folder must be a
    // temporary one.
    AdaptiveQualityServiceTest() { Application::Get().dataFolder = folder.Path(); }
    static IAdaptiveQualityService& Quality() { return Service::Get<IAdaptiveQualityService>(); }
    static QualitySettingLevels Level() { return Quality().CurrentSettings().QualityLevel(); }

    // Shows a scene for some seconds, at a fraction of the target frame rate.
    void Visit(SceneType scene, double rate, double seconds) {
        Quality().HandleSceneTypeChanged(SceneType::Unknown, scene);
        Quality().HandleGymShown(scene == SceneType::Gym); // the main screen opens or closes only now
        // The length follows the current target, which changes with the level. At a target of 30,
        // a rate of 0.5 gives 15 frames per second, or steps of about 0.067 seconds. The seconds
        // are simulated, and zero seconds enter and leave without a step.
        const double frame = 1 / (rate * Application::Get().targetFrameRate);
        for (double passed = 0; passed < seconds; passed += frame)
            world.Step(frame);
        Quality().HandleSceneTypeChanged(scene, SceneType::Unknown);
    }
};

TEST_F(AdaptiveQualityServiceTest, TheLevelFollowsTheFrameRate) {
    VekServiceRegistar::RegisterAndRunAllServices();
    EXPECT_EQ(Level(), HIGH);
    Visit(SceneType::Gym, 0.5, 5);
    EXPECT_EQ(Level(), HIGH) << "the visit is too short";
    Visit(SceneType::FightClubVoid, 0.5, 60);
    EXPECT_EQ(Level(), HIGH) << "only gym and arena are measured";
    // The folder outlives the step from high to medium, and goes with the step to low. Below, it
    // is made again to show that leaving low deletes it as well.
    std::filesystem::create_directories(folder / "Icons");
    Visit(SceneType::Gym, 0.5, 30);
    EXPECT_EQ(Level(), MEDIUM);
    EXPECT_TRUE(std::filesystem::exists(folder / "Icons"));
    Visit(SceneType::Gym, 0.5, 30);
    EXPECT_EQ(Level(), LOW);
    EXPECT_FALSE(std::filesystem::exists(folder / "Icons"));
    EXPECT_EQ(Application::Get().targetFrameRate, 30);
    EXPECT_EQ(Stage::Get().renderHeight, 540);

    // The target is 30 now, so 0.97 means 29.1 frames per second and 0.9 means 27. The arena's
    // good result is kept, so one fast gym visit is enough afterwards.
    Visit(SceneType::FightArena, 0.97, 30);
    Visit(SceneType::Gym, 0.9, 30);
    EXPECT_EQ(Level(), LOW) << "both must be fast";
    std::filesystem::create_directories(folder / "Icons");
    Visit(SceneType::Gym, 0.97, 30);
    EXPECT_EQ(Level(), MEDIUM);
    EXPECT_FALSE(std::filesystem::exists(folder / "Icons")) << "low-quality icons are deleted";
}

TEST_F(AdaptiveQualityServiceTest, StopsRetryingALevelThatStaysTooSlow) {
    VekServiceRegistar::RegisterAndRunAllServices();
    std::vector<QualitySettingLevels> levels;
    for (int day = 0; day < 4; ++day) {
        // On day one the slow visit lowers the level to medium and the two fast ones raise it
        // again. On day two it falls once more, and from then on fast visits no longer raise it.
        // At medium this visit lasts no time.
        Visit(SceneType::Gym, 0.5, Level() == HIGH ? 30 : 0);
        for (const SceneType scene : {SceneType::FightArena, SceneType::Gym})
            Visit(scene, 1, 30);
        levels.push_back(Level());
    }
    EXPECT_EQ(levels, (std::vector{HIGH, MEDIUM, MEDIUM, MEDIUM}));
}

TEST_F(AdaptiveQualityServiceTest, StaysLowWithoutAGraphicsCardAtAnyFrameRate) {
    // This is the name of Mesa's software renderer, which draws on the processor. It must be set
    // before the services start.
    Application::Get().graphicsDevice = "llvmpipe (LLVM 15.0.6, 256 bits)";
    VekServiceRegistar::RegisterAndRunAllServices();
    EXPECT_EQ(Level(), LOW);
    for (const SceneType scene : {SceneType::FightArena, SceneType::Gym})
        Visit(scene, 1, 30);
    EXPECT_EQ(Level(), LOW);
}

TEST_F(AdaptiveQualityServiceTest, OnlyFightsKeepTheirFrameRateWithoutFocus) {
    VekServiceRegistar::RegisterAndRunAllServices();
    Quality().HandleSceneTypeChanged(SceneType::Gym, SceneType::FightArena);
    EXPECT_FALSE(Stage::Get().restsWithoutFocus);
    Quality().HandleSceneTypeChanged(SceneType::FightArena, SceneType::Gym);
    EXPECT_TRUE(Stage::Get().restsWithoutFocus);
    Application::Get().SetFocused(false);
    // With focus, such a slow and long visit would lower the level.
    Visit(SceneType::Gym, 0.2, 100);
    EXPECT_EQ(Level(), HIGH) << "the few frames are no sign of a slow device";
}

TEST_F(AdaptiveQualityServiceTest, KeepsThePlayersChoice) {
    // The stored value 1 stands for low, and it is applied at the start without any measurement.
    IntPlayerPrefs("ManualQualitySettings").SetValue(1);
    VekServiceRegistar::RegisterAndRunAllServices();
    EXPECT_EQ(Level(), LOW);
    int changes = 0;
    Quality().OnQualityChanged += {&world, [&](const GameQualitySettings&) { ++changes; }};
    Quality().SetQualityLevel(HIGH);
    // Setting the same level again must not raise the event, so one change is counted.
    Quality().SetQualityLevel(HIGH);
    EXPECT_EQ(changes, 1);
    Visit(SceneType::Gym, 0.3, 60);
    EXPECT_EQ(Level(), HIGH);
}

}
}
