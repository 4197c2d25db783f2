/*
 * Moves, turns, stores and fetches items in a gym that is being designed, and checks the grid, the
 * reported changes and the server's state. The fixture logs in, loads the gym's scene, starts the
 * design and adds the control through which items are selected. Changes first exist only in the
 * client: Save sends them to the server, while leaving the design without it brings the old places
 * back. Many answers come through delegates, so the tests step the world until they have arrived.
 */
#include "base/core/Files.h"
#include "base/engine/ParticleEffect.h"
#include "base/engine/Renderer.h"
#include "base/engine/SceneLoader.h"
#include "base/ui/Label.h"
#include "client/gym/EquipmentScreens.h"
#include "client/gym/ItemUpgradeController.h"
#include "client/gym/ShownItem.h"
#include "client/gym/views/GymCameraManager.h"
#include "client/gym/views/GymDesignManager.h"
#include "client/gym/views/GymType.h"
#include "client/gym/views/ItemPlacementControl.h"
#include "client/language/LanguageSource.h"
#include "client/player/GameMoments.h"
#include "client/player/UserController.h"
#include "client/player/UserGymData.h"
#include "client/screens/ScreensManager.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "support/GameClient.h"
#include "support/TempFolder.h"
#include "texts/Gym.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace tolvex {

namespace {

// The player `veteran` furnishes their gym; the local server must have the same state.
class GymDesignTest : public GameClient {
protected:
    GymDesignTest() {
        VekServiceRegistar::RegisterAndRunAllServices();
        Login("veteran");
        LoginBatchReceived(Ask(Operations::LoginBatchOp));
        UserController::UserGymData()->SetChosenGym(7);
        SceneLoader::Load("Gym_7");
        // The scene gets two seconds to run before the gym is taken from it and the design starts.
        world->Run(2);
        gym = GymType::Current();
        gym->StartDesign();
        control = gym->Object().AddComponent<ItemPlacementControl>();
    }

    bool Save() {
        std::optional<bool> succeeded;
        GymDesignManager::SaveGymItemsPosition({this, [&](bool done) { succeeded = done; }});
        // Waits for an answer of either kind. If none comes, the expectation fails and the result
        // is false.
        EXPECT_TRUE(StepUntil([&] { return succeeded.has_value(); }));
        return succeeded.value_or(false);
    }
    // The item's place after another login.
    std::optional<GymSpot> SpotOnServer(std::int64_t id) {
        // The result is empty for an item in the store as well as for one that the server doesn't
        // list.
        for (const auto& item : Ask(Operations::GetGymItemsOp).GymItems)
            if (item->Id == id) return GymBoughtItem(item).Spot();
        return std::nullopt;
    }
    // Does what a drag does: pressing selects the item, SetSpot replaces the movement of the
    // finger, and releasing tries to put it down. On taken cells the item doesn't land.
    void Move(std::int64_t id, GymSpot spot) {
        control->ItemPressed(*gym->GetItem(id));
        gym->GetItem(id)->SetSpot(spot);
        control->ItemReleased();
    }

    // Takes each free cell with an id made from its position, for example 1307 for cell (3, 7), so
    // that the ids differ from each other and from those of the gym's own items.
    void FillFloor() {
        for (int x = 0; x < gym->Grid().GridSize().x; ++x)
            for (int y = 0; y < gym->Grid().GridSize().y; ++y)
                if (gym->Grid().IsValidPosition({{x, y}, 1, 1}))
                    gym->Grid().PlaceOnGrid({{x, y}, 1, 1}, 1000 + x * 100 + y);
    }

    Ref<GymType> gym;
    Ref<ItemPlacementControl> control;
};

TEST_F(GymDesignTest, SavesMovedAndStoredItems) {
    EXPECT_FALSE(GymDesignManager::HasItemsChanged());
    // A spot is the corner cell and the number of quarter turns, here (9, 4) turned once.
    const GymSpot free{{9, 4}, 1};
    Move(2, free); // the heavy bag
    EXPECT_TRUE(GymDesignManager::HasItemsChanged());
    // The bag's old place is free for another item immediately.
    const GymSpot left{{7, 4}, 0};
    Move(8, left);
    control->ClearSelection();
    // RemoveItem works on the selected item, so the item is pressed first. In the store it has no
    // place, which the server confirms below.
    control->ItemPressed(*gym->GetItem(1));
    control->RemoveItem();

    ASSERT_TRUE(Save());
    EXPECT_EQ(SpotOnServer(2), free);
    EXPECT_EQ(SpotOnServer(8), left);
    EXPECT_EQ(SpotOnServer(1), std::nullopt);
    // Saving makes the present state the one to compare with, and StopDesign then keeps the new
    // place instead of restoring the old one.
    EXPECT_FALSE(GymDesignManager::HasItemsChanged());
    gym->StopDesign();
    world->Run(1);
    EXPECT_EQ(gym->GetItem(2)->Spot(), free);
}

TEST_F(GymDesignTest, ProposesTheNearestFreePlace) {
    const GymItem& bag = *gym->GetItem(2);
    const Vector2 middle = GymGrid::MiddleOf(bag.Area());
    // The bag still occupies its own cells in the grid, so even from its own middle the nearest
    // free place is another one.
    const auto beside = bag.FreeSpotNear(gym->Grid(), middle);
    ASSERT_TRUE(beside);
    EXPECT_TRUE(gym->Grid().IsValidPosition(bag.AreaAt(*beside)));
    // With its cells released, the nearest place is the one where the bag already stands.
    gym->Grid().RemoveFromGrid(bag.BoughtID());
    EXPECT_EQ(bag.AreaAt(bag.FreeSpotNear(gym->Grid(), middle).value()), bag.Area());
}

TEST_F(GymDesignTest, ItemsInUseCanBeMoved) {
    constexpr std::int64_t upgraded = 6;
    // The ready date shows that the item is still being upgraded; without it the test would prove
    // nothing.
    ASSERT_TRUE(gym->GetItem(upgraded)->BoughtItem()->ReadyDate());
    control->ItemPressed(*gym->GetItem(upgraded));
    const auto free = gym->GetItem(upgraded)->FreeSpotNear(gym->Grid(), {9, 4});
    ASSERT_TRUE(free);
    gym->GetItem(upgraded)->SetSpot(*free);
    control->ItemReleased();
    ASSERT_TRUE(Save());
    EXPECT_EQ(SpotOnServer(upgraded), free);
}

TEST_F(GymDesignTest, AnUpgradingItemIsMarkedLikeOthersAndGlowsUntilReady) {
    constexpr std::int64_t upgraded = 6;
    GymItem& item = *gym->GetItem(upgraded);
    // Gives the marking 0.2 seconds to reach the material, and compares red with green instead of
    // expecting an exact shade.
    const auto isRed = [&] {
        world->Run(0.2);
        const Color color = item.HitObject().GetComponentInChildren<Renderer>()->OwnMaterial().GetColor("_Color");
        return color.r > color.g;
    };
    item.MarkIncorrect();
    EXPECT_TRUE(isRed());
    item.Unmark();
    EXPECT_FALSE(isRed());

    std::vector<bool> answers;
    const Delegate<bool> hear(this, [&](bool isFree) { answers.push_back(isFree); });
    ItemUpgradeController::CollectFinishedUpgrading(upgraded, hear);
    ItemUpgradeController::CollectFinishedUpgrading(upgraded, hear); // a second tap
    // Each of the two calls must get its own answer, first a false and then a true, so the second
    // tap may not be dropped.
    ASSERT_TRUE(StepUntil([&] { return answers.size() == 2; }));
    EXPECT_THAT(answers, testing::ElementsAre(false, true));
    EXPECT_FALSE(item.Object().Find("ItemUpgradingFX"));
    EXPECT_TRUE(item.Object().Find("UpgradeItemFX"));
}

TEST_F(GymDesignTest, AFinishedUpgradeDoesNotDelayTheNext) {
    constexpr std::int64_t upgraded = 6;
    bool mayUpgrade = false;
    const Delegate<> hear(this, [&] { mayUpgrade = true; });
    ItemUpgradeController::CheckIfNoneIsUpgraded(hear);
    // A refusal is silent: the delegate simply isn't called while item 6 is being upgraded.
    world->Run(0.5);
    EXPECT_FALSE(mayUpgrade);

    // Two hours take the clock past the end of the upgrade. The check must then clear the finished
    // item by itself, as its missing ready date shows, before it gives the permission.
    Advance(2 * 3600);
    ItemUpgradeController::CheckIfNoneIsUpgraded(hear);
    EXPECT_TRUE(StepUntil([&] { return mayUpgrade; }, 20));
    EXPECT_FALSE(Gym::Current()->GetBoughtItem(upgraded)->ReadyDate());
}

TEST_F(GymDesignTest, AnItemThatCannotBeLoadedKeepsItsPlace) {
    constexpr std::int16_t unreadable = 100;
    const TempFolder folder;
    // The file exists but doesn't describe an item, so the resource is found and its loading
    // fails.
    Files::Write(folder / "thing.yaml", "Thing: {}\n");
    Resources::Get().Add("Items/100", folder / "thing.yaml");
    gym->StopDesign();
    const auto add = [](std::int64_t id, std::optional<std::uint8_t> place) {
        const auto item = std::make_shared<GymItemDTO>(GymItemDTO{.Id = id, .StorageItemId = unreadable});
        // One value serves both coordinates: 4 puts the item on cell (4, 4), and an empty one
        // leaves it in the store.
        item->PositionX = item->PositionY = place;
        Gym::Current()->UpdateItems(std::vector<Record<GymItemDTO>>{item});
    };
    add(9000, 4);
    add(9001, std::nullopt);
    world->Run(1);
    gym->StartDesign();
    world->Run(1);
    // An item that can't be shown must not count as moved or removed.
    EXPECT_FALSE(GymDesignManager::HasItemsChanged());
    EXPECT_EQ(gym->Grid().ItemAt({4, 4}), 9000) << "the item still occupies its place";

    control->TakeFromStore(Gym::Current()->GetBoughtItem(9001));
    // The place held for the item while it loads must be given up after the failure.
    EXPECT_TRUE(StepUntil([&] { return !gym->HasPlaceFor(9001); }));
    control->ItemPressed(*gym->GetItem(1));
    control->RemoveItem();
    control->TakeFromStore(Gym::Current()->GetBoughtItem(1));
    EXPECT_TRUE(StepUntil([&] { return control->Selected() != nullptr; })) << "the next item can be taken";
}

TEST_F(GymDesignTest, PuttingAnItemDownRaisesDust) {
    Move(2, {{9, 4}, 1});
    world->Run(0.2);
    const SceneObject* const dust = gym->GetItem(2)->Object().Find("PlacementDust");
    ASSERT_TRUE(dust);
    const auto& particles = dust->GetComponent<ParticleEffect>()->Particles();
    EXPECT_EQ(particles.size(), 15U);
    // Positions are relative to the dust object, so they are converted to world coordinates before
    // the height is compared with the floor at 0.
    for (const Particle& particle : particles)
        EXPECT_GE(dust->ToWorld(particle.position).y, 0) << "dust is above the floor";
}

TEST_F(GymDesignTest, AnItemThatDoesNotFitReturnsToItsOldPlace) {
    const GymSpot home = gym->GetItem(2)->Spot();
    Move(2, {{2, 2}, 0}); // taken by the mats
    // Releasing on taken cells leaves the item where it was dropped, but not landed. Only the tap
    // that follows sends it home, enters it in the grid again and ends the selection.
    EXPECT_FALSE(gym->GetItem(2)->IsLanded());
    control->ItemPressed(*gym->GetItem(2)); // a tap
    control->ItemReleased();
    EXPECT_FALSE(control->Selected());
    EXPECT_EQ(gym->GetItem(2)->Spot(), home);
    EXPECT_TRUE(gym->GetItem(2)->IsLanded());
    EXPECT_EQ(gym->Grid().ItemAt(home.corner), 2);
    EXPECT_FALSE(GymDesignManager::HasItemsChanged());
}

TEST_F(GymDesignTest, LeavingWithoutSavingRestoresTheGym) {
    const GymSpot home = gym->GetItem(2)->Spot();
    Move(2, {{9, 4}, 1});
    control->ItemPressed(*gym->GetItem(5));
    control->RemoveItem();
    // Nothing was saved, so the moved bag goes back and the removed item 5 is set up again.
    gym->StopDesign();
    world->Run(1);
    EXPECT_EQ(gym->GetItem(2)->Spot(), home);
    EXPECT_TRUE(gym->GetItem(5));
}

TEST_F(GymDesignTest, AStoredItemFindsAPlaceOrReturnsToTheStore) {
    control->ItemPressed(*gym->GetItem(1));
    control->RemoveItem();
    std::optional<bool> found;
    const auto place = [&] {
        // The lambda runs twice, and an old answer would end the second wait at once.
        found.reset();
        control->TryAutoPositionItem(Gym::Current()->GetBoughtItem(1), {this, [&](bool was) { found = was; }});
        EXPECT_TRUE(StepUntil([&] { return found.has_value(); }));
        return found == true;
    };
    ASSERT_TRUE(place());
    EXPECT_EQ(gym->Grid().ItemAt(gym->GetItem(1)->Spot().corner), 1);

    // The item just placed is still selected, so no press is needed. The floor is filled only
    // after it has gone, so that its own cells are taken too.
    control->RemoveItem();
    FillFloor();
    EXPECT_FALSE(place());
    EXPECT_FALSE(gym->GetItem(1));
}

TEST_F(GymDesignTest, TheShopWarnsBeforeThePurchaseThatTheGymIsFull) {
    Texts::SetProvider(std::make_shared<LanguageSource>("LocKitLanguages"));
    Application::Get().SetScreen({1920, 1080});
    constexpr std::int16_t machine = 5;
    ScreensManager::Instance().Open(Screens::Shop_Item_GymItemInfo, ShownItem{machine});
    world->Run(0.5);
    VekScreen& page = *ScreensManager::Instance().CurrentScreen();
    const auto* const warning = page.Object().FindDeepChild("usableLabel")->GetComponent<ui::Label>();
    EXPECT_EQ(warning->Text(), "");
    FillFloor();
    // The page doesn't watch the grid; the warning is worked out again on a refresh. The label
    // object must survive it, because the pointer from above is used again.
    page.RefreshScreen();
    EXPECT_EQ(warning->Text(), ScriptLocalization::Screens_Design::NoFreePlace.Text());
}

TEST_F(GymDesignTest, TurningKeepsAnItemOnItsCells) {
    GymItem& bag = *gym->GetItem(2); // one by two cells
    // A tap selects the bag, and RotateRight turns the selected item.
    control->ItemPressed(bag);
    control->ItemReleased();
    const GridArea before = bag.Area();
    control->RotateRight();
    // One turn swaps the sides, so one by two cells become two by one. Three more make a full
    // circle, and the number of turns returns to 0 instead of reaching 4.
    EXPECT_EQ(bag.Area().width, before.height);
    for (int turn = 0; turn < 3; ++turn)
        control->RotateRight();
    EXPECT_EQ(bag.Spot().turns, 0);
}

}

}
