/*
 * Opens the city map and checks how its buildings and its camera respond. A building whose feature
 * is closed is dark and explains itself when touched; once open, it does so on the first visit
 * only. The fixture loads the game's tables before it makes the map, and the tests then feed
 * unlocks and quests straight into the player's data. Each test builds on the state that its
 * earlier steps left, so their order matters.
 */
#include "client/hub/views/CityMap.h"

#include "base/core/Files.h"
#include "base/ui/Label.h"
#include "client/gym/Gym.h"
#include "client/hub/views/Building.h"
#include "client/hub/views/GoPopup.h"
#include "client/hub/views/WorldUICamera.h"
#include "client/player/UserQuests.h"
#include "client/player/UserUnlocks.h"
#include "client/quests/FeaturesTutorialController.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/TutorialHighlight.h"
#include "client/widgets/WidgetsFixture.h"
#include "shared/data/Storage.h"
#include "shared/tables/QuestGSI.h"
#include "support/Folders.h"

#include <algorithm>

namespace tolvex {
namespace {

struct CityMapTest : WidgetsTest {
    CityMap* city = nullptr;

    CityMapTest() {
        Storage::LoadStorageData(Files::Read(InBuild("share/data/storage.blob")).value(), 1);
        Gym::Load({});
        city = TemplateOf<CityMap>("GUI/Screens/CityMap").Make();
        city->Show(false);
        world.Run(0.2);
    }
    // Reports the feature as open, with 0 as its unlock time. The span covers a single local
    // record, so no container is needed.
    static void Unlock(Unlocks feature) {
        const Record<UserUnlocksDTO> opened(
            std::make_shared<UserUnlocksDTO>(UserUnlocksDTO{static_cast<std::int32_t>(feature), true, 0}));
        UserController::UserUnlocks().UpdateUnlocks(std::span(&opened, 1), true);
    }
    bool IsDark(Place place) const { return city->BuildingOf(place)->Object().Find("asleep")->ActiveSelf(); }
    // Calls the click handler directly, without a pointer, and leaves half a second for a popup to
    // appear.
    void Touch(Place place) {
        city->BuildingOf(place)->OnClickBuilding();
        world.Run(0.5);
    }
    // Null both when nothing is showing and when the popup is of another type.
    static GoPopup* Explanation() { return dynamic_cast<GoPopup*>(PopupSystem::Instance().CurrentShowingPopup()); }
};

TEST_F(CityMapTest, ABuildingIsDarkUntilItsChapterIsDoneAndIsExplainedOnce) {
    EXPECT_TRUE(IsDark(Place::FightClub));
    EXPECT_FALSE(IsDark(Place::Campaign));
    Touch(Place::FightClub);
    ASSERT_TRUE(Explanation());
    const SceneObject* const reason = Explanation()->Object().FindDeepChild("unlockLabel");
    EXPECT_NE(reason->GetComponent<ui::Label>()->Text().find("chapter 4"), std::string::npos);
    Touch(Place::Campaign);
    EXPECT_EQ(Explanation()->Subject().place, Place::FightClub) << "only one explanation";
    Explanation()->CloseOnBackButton();
    world.Run(0.3);

    // The building wakes as soon as the unlock arrives; nothing opens the map again.
    Unlock(Unlocks::FightClub);
    EXPECT_FALSE(IsDark(Place::FightClub));
    Touch(Place::FightClub);
    ASSERT_TRUE(Explanation()) << "the first visit explains it";
    Explanation()->Hide();
    world.Run(0.3);
    Touch(Place::FightClub);
    EXPECT_FALSE(Explanation());
}

TEST_F(CityMapTest, ALessonHighlightsItsBuildingUntilItContinuesInside) {
    const auto isLit = [&](Place place) {
        return city->BuildingOf(place)->Object().GetComponentInChildren<TutorialHighlight>() != nullptr;
    };
    // The lesson starts first, so the unlock that follows finds it running when the open map is
    // updated.
    FeaturesTutorialController::StartFeatureTutorial(Unlocks::Gladiator);
    Unlock(Unlocks::Gladiator);
    EXPECT_TRUE(isLit(Place::Gladiator)) << "an open city map is updated too";
    EXPECT_FALSE(isLit(Place::DisciplineAcademy));
    FeaturesTutorialController::ProceedToNextStepOfUnlockTutorial(Unlocks::Gladiator, 1);
    // Sets the buildings up again after the lesson's step has changed, so the highlight is checked
    // against the new step.
    city->SetUpBuildings();
    world.Run(0.1);
    EXPECT_FALSE(isLit(Place::Gladiator));
}

TEST_F(CityMapTest, ExplainsGladiatorsUnlockedAfterTheirChapter) {
    // The chapter is looked up by what it unlocks, so the test doesn't depend on a fixed id.
    std::int16_t chapter = 0;
    for (const auto& [id, row] : Storage::GetGrid<QuestGSI>()->Values())
        if (std::ranges::count(row->Unlocks, static_cast<std::int32_t>(Unlocks::Gladiator)))
            chapter = static_cast<std::int16_t>(id);
    struct {
        QuestStatus status;
        std::int32_t completedAt;
        std::int32_t unlockedAt;
        bool isTold;
    } const cases[] = {{QuestStatus::InProgress, 0, 100, false},
                       {QuestStatus::Rewarded, 100, 50, false},
                       {QuestStatus::Rewarded, 50, 100, true}};
    // The tutorial is due if the chapter is rewarded and the unlock came after its completion: 100
    // after 50 is told, 50 before 100 isn't. In the first case 100 is later than 0, but the
    // chapter is still in progress. The told case comes last, as the check after the loop starts
    // from a tutorial that is due.
    for (const auto& [status, completedAt, unlockedAt, isTold] : cases) {
        UserController::UserQuests().AddNewQuest(std::make_shared<UserQuest>(
            UserQuestDTO{.CompletedAt = completedAt, .QuestStatus = status, .StorageQuestId = chapter}));
        const Record<UserUnlocksDTO> opened(std::make_shared<UserUnlocksDTO>(
            UserUnlocksDTO{static_cast<std::int32_t>(Unlocks::Gladiator), true, unlockedAt}));
        UserController::UserUnlocks().UpdateUnlocks(std::span(&opened, 1), false);
        FeaturesTutorialController::CheckShouldShowGladiatorTutorial();
        EXPECT_EQ(FeaturesTutorialController::ShouldShowFeatureTutorial(Unlocks::Gladiator), isTold) << unlockedAt;
    }
    FeaturesTutorialController::MarkFeatureTutorialAsSeen(Unlocks::Gladiator);
    FeaturesTutorialController::CheckShouldShowGladiatorTutorial();
    EXPECT_FALSE(FeaturesTutorialController::ShouldShowFeatureTutorial(Unlocks::Gladiator))
        << "the tutorial is shown once";
}

TEST_F(CityMapTest, TheViewReturnsWithinItsLimits) {
    WorldUICamera& camera = city->Camera();
    // A finger that moves left takes the view to the right, so the step is positive.
    camera.OnTouchMoved({-100, 0});
    const float step = camera.TargetPosition().x;
    EXPECT_GT(step, 0);
    for (int i = 0; i < 100; ++i)
        camera.OnTouchMoved({-100, 0});
    const float far = camera.TargetPosition().x;
    // There were 101 equal moves with the first one. A free camera would be at 101 * step, so
    // falling short of that shows that the limit holds it back.
    EXPECT_LT(far, 101 * step);
    // The gesture hasn't ended yet, so the click brings up no popup even on a building.
    Touch(Place::SparringFacility);
    EXPECT_FALSE(Explanation()) << "a drag isn't a tap";
    // The end of the gesture pulls the target back from where the drag had stretched it.
    camera.OnMoveGestureEnded();
    EXPECT_LT(camera.TargetPosition().x, far);
}

}
}
