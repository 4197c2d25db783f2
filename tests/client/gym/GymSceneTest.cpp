/*
 * Loads the gym scenes without a login and checks their floors, items, members and camera. Gym and
 * Trainings get a made-up player first, then the scene is loaded and spawns what they hold; Enter
 * does this in the order the code needs. After that, time passes for the scene when a test runs
 * the world, so server updates, walking and camera moves are checked after such a run. Places are
 * compared in three spaces: cells of the grid, positions on the floor and points of the viewport.
 */
#include "base/core/Files.h"
#include "base/core/Process.h"
#include "base/engine/Application.h"
#include "base/engine/Input.h"
#include "base/engine/Mesh.h"
#include "base/engine/Resources.h"
#include "base/engine/SceneLoader.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/gym/ItemsTrainingData.h"
#include "client/gym/views/GymCameraManager.h"
#include "client/gym/views/GymMembersManager.h"
#include "client/gym/views/GymType.h"
#include "client/training/Trainings.h"
#include "shared/data/Storage.h"
#include "shared/tables/GymTypeGSI.h"
#include "shared/tables/ItemGSI.h"
#include "support/GymLayout.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <set>

namespace tolvex {

namespace {

using Cells = std::set<std::pair<int, int>>;

class GymSceneTest : public testing::Test {
protected:
    GymSceneTest() {
        VekServiceRegistar::RegisterAndRunAllServices();
        // Storage has to be loaded by hand here, as no login takes place; the gyms and items are
        // looked up in it.
        Storage::LoadStorageData(Files::Read(InBuild("share/data/storage.blob")).value(), 1);
    }

    GymType& Enter(int number, const LoginBatchResponse& player) {
        // The scene spawns its items and members from these two, so both come before the load. The
        // two seconds afterwards let the spawning finish.
        Gym::Load(player);
        Trainings::Load(player);
        SceneLoader::Load("Gym_" + std::to_string(number));
        world.Run(2);
        return *GymType::Current();
    }

    World world;
};

// Cells under an item aren't counted, as a full layout leaves none. The set is sorted, which
// std::ranges::includes relies on.
Cells FreeCellsOf(const GymGrid& grid) {
    Cells free;
    for (int x = 0; x < grid.GridSize().x; ++x)
        for (int y = 0; y < grid.GridSize().y; ++y)
            if (grid.CellAt({x, y}) == GymGridCellType::freeGymItem) free.insert({x, y});
    return free;
}

TEST_F(GymSceneTest, EachGymHasItsAdvertisedSpaceAndContainsTheNextSmallerFloor) {
    // The key sorts by space first and keeps gyms of equal size apart: with a space of 24, gym 7
    // gets 2407, and 2407 / 100 gives 24 again.
    std::map<int, int> bySpace;
    const auto gyms = Storage::GetGrid<GymTypeGSI>();
    for (std::uint8_t gym = 1; gym <= 15; ++gym)
        bySpace[gyms->Get(gym)->SpaceLimit * 100 + gym] = gym;
    Cells smaller;
    for (const auto& [space, gym] : bySpace) {
        const Cells free = FreeCellsOf(Enter(gym, {}).Grid());
        EXPECT_EQ(free.size(), static_cast<std::size_t>(space / 100)) << "gym " << gym;
        // For two gyms of equal size, this requires the very same cells.
        EXPECT_TRUE(std::ranges::includes(free, smaller)) << "gym " << gym;
        smaller = free;
    }
}

// In a narrow window, the cards of the hub cover the left third of the gym, and its buttons the right edge.
TEST_F(GymSceneTest, TheHubLeavesTheSignOfEachGymVisible) {
    Application::Get().SetScreen({1024, 768});
    const YAML::Node prints = YAML::LoadFile(InSource("assets/rooms/prints.yaml"));
    int gym = 0;
    // Listed by gym number, with an empty name where no sign is checked; the number is counted up
    // before the skip.
    for (const std::string sign : {"laundry", "board", "giant", "", "", "bakery", "kingpin", "avenue", "press", "fight",
                                   "mural", "camp", "palace", "iron", "parking"}) {
        ++gym;
        if (sign.empty()) continue;
        const Camera& camera = *Enter(gym, {}).CameraManager().Camera();
        const auto room = Mesh::Get("Rooms/Gym_" + std::to_string(gym) + "Room");
        const Rect print = Rect::FromText(prints[sign].as<std::string>()).value();
        const auto isVisible = [&](std::uint32_t corner) {
            // Texture coordinates become pixels of a texture 1024 wide. A corner of the print is
            // half its width and half its height away from the centre: for a print 200 pixels
            // wide, x is 100 or -100.
            const Vector2 inPrint = room->uvs[corner] * 1024 - print.Center();
            const float x = camera.WorldToViewport(room->positions[corner]).x;
            return std::abs(std::abs(inPrint.x) - print.width / 2) < 0.5F &&
                   std::abs(std::abs(inPrint.y) - print.height / 2) < 0.5F && x > 0.33F && x < 0.92F;
        };
        // Counts indices, not corners: two triangles share two of the four corners and so have
        // six.
        EXPECT_GE(std::ranges::count_if(room->parts.front(), isVisible), 6) << sign << " needs both triangles";
    }
}

TEST_F(GymSceneTest, EveryItemOfALayoutHasAPlace) {
    GymItem item;
    for (int gym = 1; gym <= 15; ++gym)
        for (const char* name : {"few", "full"}) {
            // A copy, so the items placed here don't stay in the scene's grid.
            GymGrid grid = Enter(gym, {}).Grid();
            std::int64_t id = 0;
            for (const LaidItem& laid : GymLayout(gym, name)) {
                const std::string row = std::to_string(laid.row);
                const auto found = Template::Get("Items/" + row);
                ASSERT_TRUE(found) << row;
                item.width = std::stoi(found->ValueOf(row, "width").value());
                item.height = std::stoi(found->ValueOf(row, "height").value());
                const GridArea area = item.AreaAt(laid.spot);
                EXPECT_TRUE(grid.IsValidPosition(area)) << "gym " << gym << ", " << name << ", item " << row;
                // Each item needs its own ID, since placing a known one moves it and frees its
                // former cells.
                grid.PlaceOnGrid(area, ++id);
            }
            if (name == std::string_view("full")) EXPECT_THAT(FreeCellsOf(grid), testing::IsEmpty()) << "gym " << gym;
        }
}

TEST_F(GymSceneTest, ShowsThePlayersItemsAndTrainingFighters) {
    // Six fighters, three of them in training: these appear at their items, and the other three
    // walk about as members.
    const LoginBatchResponse player = Furnished(GymLayout(5, "few"), 6, 3);
    GymType& gym = Enter(5, player);
    EXPECT_EQ(gym.ItemsInGym().size(), player.GymItems.size());
    EXPECT_EQ(gym.Members().MembersCount(), 3U);
    EXPECT_EQ(std::ranges::count_if(gym.ItemsInGym(), &GymItem::IsAnimated), 3);
    EXPECT_EQ(gym.Grid().ItemAt({2, 2}), 1);
    for (const GymItem* item : gym.ItemsInGym())
        for (const Animator* animator : item->Object().GetComponentsInChildren<Animator>())
            if (!animator->entry.empty()) EXPECT_EQ(animator->CurrentState().name, animator->entry);

    // Their time is up, without an event.
    for (const auto& training : player.Trainings) {
        training->FinishesAt = CustomDate::ToCustomDate(CustomDate::ServerNow()) + 2;
        Trainings::Update(*training);
    }
    world.Run(5);
    EXPECT_EQ(std::ranges::count_if(gym.ItemsInGym(), &GymItem::IsAnimated), 0);
}

// The player waits for this while the game starts.
TEST_F(GymSceneTest, OpensEvenIfATrainingCannotBeShown) {
    // Makes both bodies impossible to load, so the fighter who trains can't be shown.
    for (const std::string body : {"GymMan", "GymWoman"})
        Resources::Get().Add("Fighters/" + body, "missing.yaml");
    std::vector<LaidItem> layout = GymLayout(5, "few");
    // Keeps items with training animations other than fights; the first of them gets the one
    // fighter.
    std::erase_if(layout, [](const LaidItem& laid) {
        const auto* const ways = GymItemsTrainingAnimationData::Of(laid.row);
        return !ways || ways->IsFightType;
    });
    layout.resize(1);
    const LoginBatchResponse player = Furnished(layout, 1, 1);
    // Enter would run past the spawning. Here the callback has to be registered while it is still
    // going on, so the frames are stepped one at a time, for at most 100 * 0.02 = 2 seconds.
    Gym::Load(player);
    Trainings::Load(player);
    SceneLoader::Load("Gym_5");
    const auto isSpawning = [] { return GymType::Current() && GymType::Current()->IsSpawningItems(); };
    for (int frame = 0; frame < 100 && !isSpawning(); ++frame)
        world.Step(0.02);
    ASSERT_TRUE(isSpawning());
    bool isOpen = false;
    GymType::Current()->WhenSpawned({&world, [&] { isOpen = true; }});
    world.Run(2);
    EXPECT_TRUE(isOpen);
}

TEST_F(GymSceneTest, FollowsServerUpdates) {
    GymType& gym = Enter(5, Furnished(GymLayout(5, "few"), 2, 0));
    auto moved = std::make_shared<GymItemDTO>();
    // The ID of an item already in the gym, so the update replaces its row and its place.
    moved->Id = 1;
    moved->StorageItemId = 62; // the next tier of the first row
    moved->PositionX = std::uint8_t{1};
    moved->PositionY = std::uint8_t{1};
    Gym::Current()->UpdateItems(std::vector<Record<GymItemDTO>>{moved});
    world.Run(1);
    ASSERT_TRUE(gym.GetItem(1));
    EXPECT_EQ(gym.GetItem(1)->BoughtItem()->ID(), 62);
    EXPECT_EQ(gym.Grid().ItemAt({1, 1}), 1);

    Gym::Current()->DeleteItems(std::vector<std::int64_t>{1});
    world.Run(1);
    EXPECT_FALSE(gym.GetItem(1));
    EXPECT_EQ(gym.Grid().ItemAt({1, 1}), std::nullopt);
}

TEST_F(GymSceneTest, MembersWalkAroundItems) {
    GymType& gym = Enter(5, Furnished(GymLayout(5, "few"), 12, 0));
    const auto placesOf = [&] {
        std::vector<Vector2> places;
        for (const auto& member : gym.Members().Members())
            places.push_back(member->CurrentPosition());
        return places;
    };
    const auto before = placesOf();
    ASSERT_EQ(before.size(), 12U);
    bool somebodyRests = false;
    for (int second = 0; second < 60; ++second) {
        world.Run(1);
        for (const auto& member : gym.Members().Members())
            somebodyRests |= member->IsOnBreak();
        for (const Vector2 place : placesOf())
            EXPECT_TRUE(gym.Grid().IsWalkable(GymGrid::CellUnder(place))) << place.x << ' ' << place.y;
    }
    EXPECT_NE(placesOf(), before);
    EXPECT_TRUE(somebodyRests);

    // A tapped member leaves their conversation.
    GymMember& tapped = *gym.Members().Members()[0];
    GymMember& company = *gym.Members().Members()[1];
    tapped.TalkTo(company);
    world.Run(1);
    // The direction from one to the other: both count as facing each other if they're turned away
    // from it by less than about 26 degrees, as the cosine of that is 0.9.
    const Vector3 way = (company.Object().Position() - tapped.Object().Position()).Normalized();
    EXPECT_GT(Dot(tapped.Object().Forward(), way), 0.9F);
    EXPECT_LT(Dot(company.Object().Forward(), way), -0.9F);
    tapped.Freeze();
    EXPECT_FALSE(company.IsOnBreak());
    const Vector2 stopped = tapped.CurrentPosition();
    world.Run(2);
    EXPECT_EQ(tapped.CurrentPosition(), stopped);
}

// The full gym has only one lane, where two fighters can't pass each other.
TEST_F(GymSceneTest, MembersGiveWayToEachOther) {
    for (const char* layout : {"few", "full"}) {
        GymType& gym = Enter(5, Furnished(GymLayout(5, layout), 12, 0));
        const auto& members = gym.Members().Members();
        std::vector<Cells> visited(members.size());
        float closest = 10;
        // Going back and forth between two cells still counts as being stuck.
        const auto hasMoved = [](const Cells& cells) { return cells.size() > 2; };
        // In the one lane, a member may wait for a minute or two.
        for (int step = 0; step < 600 || (step < 3000 && !std::ranges::all_of(visited, hasMoved)); ++step) {
            world.Run(0.1);
            for (std::size_t i = 0; i < members.size(); ++i) {
                visited[i].insert({members[i]->Cell().x, members[i]->Cell().y});
                for (std::size_t j = 0; j < i; ++j)
                    closest =
                        std::min(closest, (members[i]->CurrentPosition() - members[j]->CurrentPosition()).Length());
            }
        }
        EXPECT_GT(closest, 0.5F) << layout << ": members must not overlap";
        EXPECT_TRUE(std::ranges::all_of(visited, hasMoved)) << layout << ": a member is stuck";
    }
}

TEST_F(GymSceneTest, APressSelectsWhatThePlayerSees) {
    // The IDs follow the order of the layout, beginning with 1, so 0 can stand for no item.
    constexpr std::int64_t palm = 1, lockers = 2, mats = 3;
    GymType& gym = Enter(5, Furnished({{58, {{5, 1}}}, {44, {{5, 2}}}, {1, {{8, 2}}}}, 1, 1));
    const auto pressedAt = [&](Vector3 place) {
        Process::Get<Input>().MoveMouse(gym.CameraManager().Camera()->WorldToScreen(place).XY());
        // The item under the pointer is looked up after a step, so that the input has taken the
        // new place of the mouse.
        world.Step(1.0 / 60);
        const GymItem* const item = gym.ItemUnderPointer();
        return item ? item->BoughtID() : 0;
    };
    std::set<std::int64_t> crown; // the lockers are visible between its leaves
    // Presses 21 points across the crown, from -0.6 to 0.6. The exact set also shows that none of
    // them misses both items, which would add a 0.
    for (int step = -10; step <= 10; ++step)
        crown.insert(pressedAt(gym.GetItem(palm)->HitObject().Position() + Vector3(float(step) * 0.06F, 1.6F, 0)));
    EXPECT_EQ(crown, (std::set{palm, lockers}));
    const SceneObject* const head = gym.GetItem(mats)->Object().FindDeepChild("Head");
    ASSERT_TRUE(head);
    EXPECT_EQ(pressedAt(head->Position()), mats) << "a fighter trains there";
}

TEST_F(GymSceneTest, AShortDragIsNotATap) {
    GymCameraManager& camera = Enter(5, {}).CameraManager();
    Application::Get().SetScreen({1920, 1080});
    const auto pull = [&](float pixels) {
        auto& devices = Process::Get<Input>();
        devices.MoveMouse({960, 400});
        // The mouse must have arrived before the press, or the way to the start would count as
        // part of the drag.
        world.Step(1.0 / 60);
        camera.OnPressed(true);
        devices.MoveMouse({960 + pixels, 400});
        world.Run(0.1);
        camera.OnPressed(false);
        return camera.IsCameraPositionDirtySinceLastPress();
    };
    EXPECT_FALSE(pull(8)) << "a finger moves slightly";
    EXPECT_TRUE(pull(120));
}

TEST_F(GymSceneTest, TheCameraReturnsToThePlayersView) {
    GymCameraManager& camera = Enter(5, {}).CameraManager();
    camera.SetCurrentZoomCoef(0.7F);
    const Vector3 before = camera.Object().Position();
    camera.SlideCamera(false, 8);
    world.Run(0.2);
    EXPECT_GT((camera.Object().Position() - before).Length(), 1);
    // Called while the first slide is still under way; it has to end at the view from before that
    // slide, not at the place reached by now.
    camera.SlideCamera(true, 3);
    world.Run(2);
    EXPECT_LT((camera.Object().Position() - before).Length(), 0.01F);
}

TEST_F(GymSceneTest, DesignModeShowsTheWholeFloorAndThenTheUsualView) {
    Application::Get().SetScreen({1024, 768});
    GymType& gym = Enter(13, {});
    const GymCameraManager& camera = gym.CameraManager();
    const Vector3 before = camera.Object().Position();
    gym.StartDesign();
    const GridVector size = gym.Grid().GridSize();
    for (const GridVector cell : {GridVector{0, 0}, {size.x - 1, 0}, {0, size.y - 1}, {size.x - 1, size.y - 1}}) {
        const Vector2 place = GymGrid::GetGridCellPosition(cell);
        // The y of the grid is the z of the world; the floor lies at height 0.
        const Vector3 seen = camera.Camera()->WorldToViewport({place.x, 0, place.y});
        EXPECT_TRUE(seen.x > 0 && seen.x < 1 && seen.y > 0 && seen.y < 1) << cell.x << ", " << cell.y;
    }
    gym.StopDesign();
    EXPECT_LT((camera.Object().Position() - before).Length(), 0.01F);
}

TEST_F(GymSceneTest, ThePlayerCanStopTheMovingCamera) {
    GymCameraManager& camera = Enter(5, {}).CameraManager();
    constexpr float stepOfWheel = 0.3F; // metres
    for (const bool byWheel : {false, true}) {
        camera.ResetCamera();
        camera.SlideCamera(true, 1);
        world.Run(0.5);
        const Vector3 stopped = camera.Object().Position();
        if (byWheel)
            camera.ZoomIn(1);
        else
            camera.OnPressed(true);
        world.Run(0.5);
        camera.OnPressed(false);
        // The wheel itself moves the camera by up to this step, while a press has to hold it in
        // place.
        EXPECT_LT((camera.Object().Position() - stopped).Length(), byWheel ? stepOfWheel : 0.01F);
    }
}

TEST_F(GymSceneTest, ATapOnlyDelaysTheMovingCamera) {
    GymCameraManager& camera = Enter(5, {}).CameraManager();
    const Vector3 before = camera.Object().Position();
    camera.SlideCamera(true, 1);
    world.Run(0.5);
    camera.OnPressed(true);
    // Released after 0.1 seconds, this is a tap, and the slide goes on to its end. In the test
    // above, the press lasts half a second and ends the slide.
    world.Run(0.1);
    camera.OnPressed(false);
    world.Run(4);
    EXPECT_LT((camera.Object().Position() - before).Length(), 0.01F);
}

TEST_F(GymSceneTest, AMemberComesToTheFrontAndStaysThereWhileCalled) {
    GymType& gym = Enter(5, Furnished(GymLayout(5, "few"), 4, 0));
    // The call picks a member and has to be repeated: it lapses after a while, and the member then
    // walks on. Calls 0.2 seconds apart have to be taken as one and the same.
    const GymMember* called = gym.Members().CallForward();
    const auto isInFront = [&] {
        const Vector3 front = gym.CameraManager().FloorInView(GymMembersManager::ForwardInView);
        return called->IsFrozen() && (called->CurrentPosition() - Vector2{front.x, front.z}).Length() < 2.5F;
    };
    const auto call = [&] {
        world.Run(0.2);
        EXPECT_EQ(gym.Members().CallForward(), called) << "the member stays the same";
    };
    for (int calls = 0; calls < 200 && !isInFront(); ++calls)
        call();
    for (int calls = 0; calls < 50; ++calls) {
        call();
        ASSERT_TRUE(isInFront());
    }
    const Vector2 waited = called->CurrentPosition();
    world.Run(20);
    EXPECT_GT((called->CurrentPosition() - waited).Length(), 0.1F) << "the member walks on";
}

TEST_F(GymSceneTest, MembersWalkAroundNewItems) {
    GymType& gym = Enter(5, Furnished(GymLayout(5, "few"), 12, 0));
    // The gym is suddenly full, except for the path around it.
    Gym::Current()->UpdateItems(Furnished(GymLayout(5, "full"), 0, 0).GymItems);
    // Time for members who stand where an item has just appeared to get back to the path.
    world.Run(2);
    for (int second = 0; second < 5; ++second) {
        world.Run(1);
        for (const auto& member : gym.Members().Members())
            EXPECT_TRUE(gym.Grid().IsWalkable(member->Cell()));
    }
}

TEST_F(GymSceneTest, ATrappedMemberLooksAtThePlayer) {
    GymType& gym = Enter(5, Furnished(GymLayout(5, "few"), 1, 0));
    GymMember& member = *gym.Members().Members().front();
    member.EndBreak();
    // An empty path: the member has nowhere to go and turns to the camera instead.
    member.StartMoving({});
    world.Run(1);
    const Vector3 way = gym.CameraManager().Object().Position() - member.Object().Position();
    // The height is left out, as the member turns towards the player without leaning back.
    EXPECT_GT(Dot(member.Object().Forward(), Vector3(way.x, 0, way.z).Normalized()), 0.9F);
}

TEST_F(GymSceneTest, SparringPartnersHaveAllTheirAnimations) {
    // Either body can attack or defend, so both animators need both states of each pair; Find
    // gives a negative number for a missing one.
    for (int type = 1; type <= 18; ++type)
        for (const auto& sequence : GymItemsTrainingAnimationData::SparringFor(static_cast<std::uint8_t>(type)))
            for (const auto& pair : sequence.FightAnimationPairs)
                for (const char* who : {"Animators/FightingMan", "Animators/FightingWoman"})
                    for (const std::string& state : {pair.AttackerAnimationName, pair.DefenderAnimationName})
                        EXPECT_GE(AnimatorController::Get(who)->layers[0].Find(state), 0) << who << ' ' << state;
}

}

}
