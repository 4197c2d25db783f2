/*
 * Plays the gym against a running server, as a player with a mouse, two fingers and a keyboard
 * would. The tests enter the gym through the fixture, turn grid places into screen positions, send
 * input there and step the game until the screen or the data shows the result. Two sides are
 * compared throughout: the gym in the view, which runs ahead while the player designs, and the
 * client's records, which follow the server. Several tests break or drop answers of the server, or
 * restart the game, to see that both sides agree again. The view is replaced when the game loads a
 * gym anew, so a pointer to it must then be fetched again.
 */
#include "PlayedGame.h"
#include "Watching.h"

#include "base/ui/Button.h"
#include "base/ui/ListView.h"
#include "client/appearance/FighterPortrait.h"
#include "client/campaign/Screens.h"
#include "client/foundation/Constant.h"
#include "client/gym/EquipmentScreens.h"
#include "client/gym/GymHooks.h"
#include "client/gym/GymOffer.h"
#include "client/gym/PrestigeCollector.h"
#include "client/gym/Screens.h"
#include "client/gym/views/CollectIcon.h"
#include "client/gym/views/GymCameraManager.h"
#include "client/gym/views/GymMembersManager.h"
#include "client/gym/views/GymSigns.h"
#include "client/gym/views/GymType.h"
#include "client/gym/views/ItemPlacementControl.h"
#include "client/gym/views/StoredItemRow.h"
#include "client/gym/visit/Screens.h"
#include "client/link/Ask.h"
#include "client/link/PropertyChanges.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserGymData.h"
#include "client/player/UserQuests.h"
#include "client/quests/NavigationQuestsGuideHelper.h"
#include "client/quests/Screens.h"
#include "client/screens/views/VekScreen.h"
#include "client/training/Trainings.h"
#include "shared/data/Storage.h"
#include "shared/messages/Operations.h"
#include "shared/tables/QuestGSI.h"
#include "texts/Gym.h"
#include "texts/Popups.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

// An experienced player in their gym.
struct GymTest : PlayedGame {
    // IDs of the player's items, in the order of the gym's layout.
    static constexpr std::int64_t Mats = 1, HeavyBag = 2, SpeedBag = 3, Bench = 4, Dummy = 5, TeardropBag = 6;
    // The corner is at x 9 and y 4, with 0 turns. Tests compare whole spots for equality, so a
    // drag to this place must end on exactly this cell.
    static constexpr GymSpot free{{9, 4}, 0}; // has room for the heavy bag

    // Leaves the fixture ready for input. Screen positions are computed from the camera, so a tap
    // aimed while it still moves would miss its target.
    void EnterGym(const std::string& login = "veteran") {
        ASSERT_NO_FATAL_FAILURE(EnterGymAs(login));
        world->Run(4); // the camera moves in
        gym = GymType::Current();
    }

    Vector2 OnScreen(Vector3 place) const { return gym->CameraManager().Camera()->WorldToScreen(place).XY(); }
    // Gives the middle of the area that the item would cover at the spot, projected from the floor
    // at height 0. The item needn't stand there, as only its shape is used, but it must exist in
    // the view. The grid's y becomes the world's z.
    Vector2 OnScreen(GymSpot spot, std::int64_t item) const {
        const Vector2 middle = GymGrid::MiddleOf(gym->GetItem(item)->AreaAt(spot));
        return OnScreen({middle.x, 0, middle.y});
    }
    // A slow drag with the finger.
    void Drag(Vector2 from, Vector2 to) {
        Input& input = Process::Get<Input>();
        // The pointer arrives one frame before the press, so the game already knows what is under
        // it when the button goes down.
        input.MoveMouse(from);
        world->Step(1.0 / 60);
        input.Press(MouseButton::Left);
        // Takes 21 frames, about a third of a second. Step 0 is at the start, step 5 a quarter of
        // the way and step 20 exactly at the target. The cast to float matters: an integer
        // division would give 0 until the last step.
        for (int step = 0; step <= 20; ++step) {
            input.MoveMouse(Lerp(from, to, static_cast<float>(step) / 20));
            world->Step(1.0 / 60);
        }
        input.Release(MouseButton::Left);
        world->Run(0.1);
    }

    // Returns how much a pinch that begins here zooms in.
    float Pinch(Vector2 first) {
        Input& input = Process::Get<Input>();
        const float before = gym->CameraManager().CurrentZoomCoef();
        // The second finger starts 40 to the right of the first and moves on by up to 100, so the
        // distance grows from 40 to 140 while the first finger rests.
        const Vector2 second = first + Vector2{40, 0};
        input.BeginTouch(1, first);
        input.BeginTouch(2, second);
        for (int step = 0; step <= 10; ++step) {
            input.MoveTouch(2, second + Vector2{10.F * static_cast<float>(step), 0});
            world->Step(1.0 / 60);
        }
        // Measured while both fingers are still down, so nothing that happens after their release
        // counts. The result is 0 if the pinch didn't reach the camera.
        const float closer = gym->CameraManager().CurrentZoomCoef() - before;
        input.EndTouch(1, true);
        input.EndTouch(2, true);
        world->Run(0.1);
        return closer;
    }

    // A tap is a drag without distance. It aims at the middle of the item's current area, so it
    // also finds an item that has been moved but not saved.
    void Tap(std::int64_t item) {
        const Vector2 place = OnScreen(gym->GetItem(item)->Spot(), item);
        Drag(place, place);
    }
    // A passing fighter may catch the tap.
    void OpenPanel(std::int64_t machine) {
        // Taps again at each check until the panel is there. The test before the tap keeps a
        // further tap from landing on a panel that has opened in the meantime.
        ASSERT_TRUE(StepUntil([&] {
            if (!IsShown("EquipmentInterface")) Tap(machine);
            return IsShown("EquipmentInterface");
        }));
    }
    // The client's record of an item, in contrast to gym->GetItem, which is the thing in the view.
    // An unsaved move changes the view but not the record, so tests use this to see whether a save
    // has arrived.
    static GymItemPointer Item(std::int64_t id) { return Gym::Current()->GetBoughtItem(id); }
    // Waits for the confirmation itself, so it can follow directly after the click that asks for
    // it.
    void Agree() {
        ASSERT_TRUE(StepUntil([&] { return IsShown("confirmButton"); }));
        world->Run(0.3);
        Click("confirmButton");
    }
    // Callers wrap this in ASSERT_NO_FATAL_FAILURE, because a failed ASSERT leaves just the helper
    // and not the test.
    void OpenFinishTraining() {
        EnterGym();
        ShowGymItemPanel(SpeedBag); // offers cover the machine
        world->Run(0.3);
        Click("finishTraining");
        // The popup counts as open when its portrait has a texture, not as soon as it exists. The
        // search may find nothing at first, so the pointer is checked before it is used.
        ASSERT_TRUE(StepUntil([&] {
            const SceneObject* const popup = Driver::Find("FinishTrainingPopup");
            return popup && popup->GetComponentInChildren<FighterPortrait>()->GetTexture();
        }));
    }
    // One that the player can buy.
    static std::uint8_t BetterGym() {
        const int tier = UserController::UserGymData()->HighestGymTier();
        const auto gyms = GymOffer::All();
        // Takes the first match in the order of the offers. With a highest tier of 3, a gym of
        // tier 3 is skipped and an unlocked one of tier 4 is taken. The result is dereferenced
        // unchecked, so the player's data must leave such a gym to buy.
        return *std::ranges::find_if(gyms, [&](std::uint8_t gym) {
            const GymOffer offer(gym);
            return !offer.IsLocked() && offer.Row()->Tier > tier;
        });
    }
    void ExpectMessage(const std::string& text) {
        ASSERT_TRUE(StepUntil([&] { return IsShown("okayButton"); })) << text;
        // A wrong text is reported without leaving the helper, so the popup is still closed and
        // doesn't cover the rest of the test.
        EXPECT_TRUE(Reads(text)) << text;
        world->Run(0.3);
        Click("okayButton");
        // Waiting until it is gone keeps a following wait for the same button from finding this
        // popup again.
        ASSERT_TRUE(StepUntil([&] { return !IsShown("okayButton"); }));
    }

    // The view that the helpers above aim at. EnterGym sets it, and a test must set it again when
    // it goes on in a view that was built later.
    Ref<GymType> gym;
};

TEST_F(GymTest, TheGymShowsItsFightersAndCanBeFurnished) {
    EnterGym();
    // One side counts the items standing in the gym and the other those the player owns, so
    // equality means that none is in storage at the start.
    EXPECT_EQ(gym->ItemsInGym().size(), Gym::Current()->Items().Size());
    EXPECT_FALSE(Gym::Current()->IsRosterFull());
    EXPECT_GT(gym->Members().MembersCount(), 0U);
    EXPECT_TRUE(gym->GetItem(SpeedBag)->IsAnimated()) << "a fighter trains there";
    Photograph("gym");
    EXPECT_GT(Pinch({600, 330}), 0.1F);
    // The zoom must stay exactly as it was, so no tolerance is given, unlike for the pinch above,
    // which has to change it noticeably.
    EXPECT_EQ(Pinch(Driver::PlaceOf(*Driver::Find("design"))), 0) << "a button is in the way";
    // The pinch has left some other zoom. A fixed value makes the screen positions below
    // independent of how far it went.
    gym->CameraManager().SetCurrentZoomCoef(0.6F);

    const auto somebodyWaits = [&] {
        return std::ranges::any_of(gym->Members().Members(),
                                   [](const Ref<GymMember>& member) { return member->IsFrozen(); });
    };
    // Walking fighters are sometimes hidden behind a button or a machine.
    EXPECT_TRUE(StepUntil([&] {
        // Aims 1.1 above a fighter's feet and skips those outside the middle of the screen. One
        // tap per check is enough: it lets game time pass, so positions computed earlier for the
        // others would be out of date.
        for (const Ref<GymMember>& member : gym->Members().Members()) {
            const Vector2 chest = OnScreen(member->Object().Position() + Vector3(0, 1.1F, 0));
            if (chest.x < 400 || chest.x > 950 || chest.y < 250 || chest.y > 450) continue;
            Drag(chest, chest);
            break;
        }
        return somebodyWaits();
    }));
    Photograph("gym-member");
    // A tapped fighter stands still for a while and then walks on without further input.
    world->Run(4);
    EXPECT_FALSE(somebodyWaits());

    Click("design");
    world->Run(1);
    Photograph("design");
    Click("removeAll");
    Agree();
    // Some items are in use, so the game answers with this message. The bag and the mats still
    // stand in the gym afterwards, and the next steps need both.
    ExpectMessage(Screens_Popup::item_UpgradingUsing);
    const GymSpot home = gym->GetItem(HeavyBag)->Spot();
    // The mats are in the way.
    Drag(OnScreen(home, HeavyBag), OnScreen(gym->GetItem(Mats)->Spot(), Mats));
    EXPECT_FALSE(gym->GetItem(HeavyBag)->IsLanded());
    Click("save");
    Photograph("design-no-room");
    EXPECT_TRUE(IsShown("GymDesignScreen")) << "the bag has no valid place yet";
    EXPECT_TRUE(Reads(Screens_Design::DoesNotFitThere));
    EXPECT_FALSE(gym->GetItem(HeavyBag)->IsLanded());
    // The drag starts where the bag hangs now, over the mats, and not at its old home. Spot() also
    // follows an item that hasn't landed.
    Drag(OnScreen(gym->GetItem(HeavyBag)->Spot(), HeavyBag), OnScreen(free, HeavyBag));
    EXPECT_TRUE(gym->GetItem(HeavyBag)->IsLanded());
    EXPECT_EQ(gym->GetItem(HeavyBag)->Spot(), free);
    Click("save");
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));

    // The change must survive a restart.
    StartAgreed();
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    // Asks for the current view, because the one from before the restart is no longer the one on
    // screen.
    EXPECT_EQ(GymType::Current()->GetItem(HeavyBag)->Spot(), free);
}

// The server reports the new gym, while this device shows the old one.
TEST_F(GymTest, FollowsAPlayerWhoMovesOnAnotherDevice) {
    EnterGym();
    // An open question holds the move back, so the test can look at the game between the server's
    // report and the reload.
    PopupSystem::Instance().ShowConfirmationPopup("Sell the bag?", {});
    ChangeGym(6);
    // Checked without stepping the game: as soon as the report is in, the old view no longer
    // counts as the player's own.
    EXPECT_FALSE(GymType::Own());
    world->Run(2);
    ASSERT_TRUE(IsShown("cancelButton")) << "the game moves when the player has answered";
    Click("cancelButton");
    ASSERT_TRUE(StepUntil([&] { return GymType::Own() && IsInGym(); }));
    Photograph("gym-moved");
    Click("design");
    world->Run(1);
    ChangeGym(7);
    // The player was designing, so the design page must come back in the new gym and not the plain
    // gym page.
    ASSERT_TRUE(StepUntil([&] { return GymType::Own() && GymType::Own()->IsDesigning(); }));
    Photograph("gym-moved-design");
    Click("save");
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));

    // An unsaved change doesn't move along.
    Click("design");
    world->Run(1);
    // The bag is taken out without saving, then a link covers the page. The move arrives while the
    // design page is hidden, so it is handled when Escape leads back to it.
    GymType::Own()->Remove(HeavyBag);
    ASSERT_NO_FATAL_FAILURE(FollowLink("hollowgrip://career", Screens::Fight_Campaign_Index));
    ChangeGym(6);
    Press(Key::Escape);
    ASSERT_TRUE(StepUntil([&] { return GymType::Own() && GymType::Own()->IsDesigning(); }));
    // True again means that the removal was dropped with the old gym. A removed item has no place
    // until it is put up again.
    EXPECT_TRUE(GymType::Own()->HasPlaceFor(HeavyBag));
}

// The game would otherwise close all pages at once, because they show old prices.
TEST_F(GymTest, ALayoutCanBeSavedAfterAnUpdateOfTheServer) {
    EnterGym();
    Click("design");
    world->Run(1);
    Drag(OnScreen(gym->GetItem(HeavyBag)->Spot(), HeavyBag), OnScreen(free, HeavyBag));
    UpdateServer();
    // The update alone must not touch the unsaved layout.
    ASSERT_EQ(gym->GetItem(HeavyBag)->Spot(), free);
    Click("save");
    // The reload waits for the save. The splash is the sign that the game loads again, and the
    // bag's place afterwards can come just from what the server has stored.
    EXPECT_TRUE(StepUntil([] { return Splash::visible(); }));
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    EXPECT_EQ(GymType::Own()->GetItem(HeavyBag)->Spot(), free);
}

TEST_F(GymTest, ItemsNeededByAQuestCannotBeRemoved) {
    EnterGym("newcomer");
    // Writes the quest's state straight into the client's quests, so the test needn't play through
    // the quests before it.
    const auto tell = [](std::int16_t quest, QuestStatus status) {
        UserQuestDTO record;
        record.StorageQuestId = quest;
        record.QuestStatus = status;
        UserController::UserQuests().AddNewQuest(std::make_shared<UserQuest>(record));
    };
    constexpr std::int16_t putUpMats = 7, trainPunches = 3, trainAnything = 4001;
    tell(trainAnything, QuestStatus::Rewarded); // this quest follows the first steps
    Click("design");
    world->Run(1);
    // Each quest is checked alone. Marking it as rewarded afterwards ends its hold on the items;
    // otherwise the removal at the end of this test would be refused as well.
    for (const std::int16_t quest : {putUpMats, trainPunches}) {
        tell(quest, QuestStatus::InProgress);
        Click("removeAll");
        ExpectMessage(Screens_Popup::item_questUsing);
        tell(quest, QuestStatus::Rewarded);
    }
    const auto stored = [&] { return world->FindComponents<StoredItemRow>().size(); };
    const std::size_t before = stored();
    Tap(gym->ItemsInGym().front()->BoughtID());
    Click("put");
    world->Run(0.2);
    // An item taken down moves to the list of stored items, which therefore grows by exactly one
    // row.
    EXPECT_EQ(stored(), before + 1);
    Click("removeAll");
    Agree();
    EXPECT_TRUE(StepUntil([&] { return gym->ItemsInGym().empty(); }, 5));
    Click("filterDropDown");
    Photograph("design-store");
}

TEST_F(GymTest, ALessonLeadsToSaveOnlyWhenItsItemIsPutUp) {
    EnterGym();
    // This is the ID of the kind of item, which quests and storage rows use. HeavyBag is the ID of
    // the one piece the player owns and wouldn't match a row.
    const std::int16_t bag = gym->GetItem(HeavyBag)->BoughtItem()->ID();
    Click("design");
    world->Run(1);
    // The bag is put into storage and this is saved first, so the lesson starts with an item that
    // the player really has to put up.
    Tap(HeavyBag);
    Click("put");
    Click("save");
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    Click("design");
    world->Run(1);
    // The lesson is given directly to the open page. It asks for one kind of item to be placed and
    // leads to no further screen.
    VekScreen& design = *ScreensManager::Instance().CurrentScreen();
    design.SetupNavigation(
        {.nextScreen = Screens::NotDefined, .questAction = QuestAction::PlaceItem, .itemIds = {bag}});
    design.UpdateNavigationsShowing();
    const auto canSave = [] { return Driver::Find("save")->GetComponent<ui::Button>()->Interactable(); };
    // Storing the mats changes the layout, so there is something to save, yet the lesson must
    // still hold the button back.
    Tap(Mats);
    Click("put");
    world->Run(0.5);
    EXPECT_FALSE(canSave()) << "the bag is still in storage";
    // Tapping a stored item's row puts it up without a drag. The row is found by its kind, since
    // the mats are listed too.
    for (StoredItemRow* row : world->FindComponents<StoredItemRow>())
        if (row->Id() == bag) row->Tapped();
    EXPECT_TRUE(StepUntil(canSave, 5));
    Photograph("design-lesson");
}

// However the player leaves the design mode, the gym matches the server.
TEST_F(GymTest, OnlySavedChangesStay) {
    EnterGym();
    const GymSpot home = gym->GetItem(HeavyBag)->Spot();
    // Works from the gym and from an open design page, because some ways of leaving below come
    // back to that page. It starts at the bag's present spot and stops if the bag doesn't land on
    // the free place.
    const auto move = [&] {
        if (!IsShown("GymDesignScreen")) Click("design");
        world->Run(1);
        Drag(OnScreen(gym->GetItem(HeavyBag)->Spot(), HeavyBag), OnScreen(free, HeavyBag));
        ASSERT_EQ(gym->GetItem(HeavyBag)->Spot(), free);
    };
    move();
    Press(Key::Escape); // deselects the bag
    EXPECT_EQ(gym->GetItem(HeavyBag)->Spot(), free);
    // With nothing selected any more, Escape leaves the page. As the bag has been moved, the game
    // asks before it drops the change.
    Press(Key::Escape);
    Agree();
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    EXPECT_EQ(gym->GetItem(HeavyBag)->Spot(), home);

    move();
    Click("crossButton");
    Agree();
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    EXPECT_EQ(gym->GetItem(HeavyBag)->Spot(), home);

    move();
    // The shop counts as leaving too. On the way back the design page opens with the saved layout,
    // not with the one that was given up.
    Click("shop");
    Agree();
    ASSERT_TRUE(StepUntil([&] { return IsShown("ShopEquipmentsCategories"); }));
    Press(Key::Escape);
    ASSERT_TRUE(StepUntil([&] { return IsShown("GymDesignScreen"); }));
    EXPECT_EQ(gym->GetItem(HeavyBag)->Spot(), home);

    // A link only covers the page.
    move();
    ASSERT_NO_FATAL_FAILURE(FollowLink("hollowgrip://career", Screens::Fight_Campaign_Index));
    // While the page is covered, the gym shows what is saved. The unsaved layout is kept with the
    // page and returns with it.
    EXPECT_EQ(gym->GetItem(HeavyBag)->Spot(), home);
    Press(Key::Escape);
    EXPECT_TRUE(StepUntil([&] { return gym->GetItem(HeavyBag)->Spot() == free; }));
    ASSERT_NO_FATAL_FAILURE(FollowLink("hollowgrip://gym?userId=20", Screens::Social_GymVisit));
    Click("rosterButton");
    ASSERT_TRUE(StepUntil([&] { return !IsShown("rosterButton") && IsShown("backButton"); }));
    Click("backButton");
    EXPECT_TRUE(StepUntil([&] { return IsShown("rosterButton"); }))
        << "this leads back to the visit, so it asks nothing";
    // Leaving the visit is different from going back to it: now the game asks. Cancelling leads to
    // the design page in the player's own gym, where the unsaved move is still there.
    Press(Key::Escape);
    ASSERT_TRUE(StepUntil([&] { return IsShown("cancelButton"); }));
    Click("cancelButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("GymDesignScreen") && GymType::Own(); }));
    gym = GymType::Own();
    // The visit has replaced the view, and the bag may not be in the new one at once, so the
    // lambda checks for null before it reads the spot.
    const auto isMoved = [&] { return gym->GetItem(HeavyBag) && gym->GetItem(HeavyBag)->Spot() == free; };
    EXPECT_TRUE(StepUntil(isMoved));
    Click("crossButton");
    Agree();
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));

    // After a failed save, the player stays in design mode with all changes.
    move();
    // Makes one PutGymItem request fail with this code; the next one goes through again.
    Pull(R"({"path": "PutGymItem", "times": 1, "code": 32553})");
    Click("save");
    ASSERT_TRUE(StepUntil([&] { return IsShown("okayButton"); }));
    Click("okayButton");
    world->Run(0.5);
    EXPECT_EQ(gym->GetItem(HeavyBag)->Spot(), free);

    // The server saves the change, but its answer is lost.
    Pull(R"({"path": "PutGymItem", "times": 1, "sentPart": 0.3})");
    Click("save");
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    // Record and view must both have the new place. Although no answer came, the game has to learn
    // that the server did store the move.
    EXPECT_EQ(Item(HeavyBag)->Spot(), free);
    EXPECT_EQ(gym->GetItem(HeavyBag)->Spot(), free);

    // The game has missed that the item is somewhere else on the server.
    auto missed = std::make_shared<GymItemDTO>(GymItemDTO{.Id = HeavyBag, .StorageItemId = Item(HeavyBag)->ID()});
    // Builds the item's record as the server would send it, with the old home as its place. The
    // fields are bytes, hence the casts.
    missed->PositionX = static_cast<std::uint8_t>(home.corner.x);
    missed->PositionY = static_cast<std::uint8_t>(home.corner.y);
    missed->Rotation = static_cast<std::uint8_t>(home.turns);
    missed->HasEntranceConnection = true;
    // Changes the client alone. It now believes that the bag is at home, while the server still
    // has it on the free place from the save above.
    Gym::Current()->UpdateItems(std::vector<Record<GymItemDTO>>{missed});
    ASSERT_TRUE(StepUntil([&] { return gym->GetItem(HeavyBag)->Spot() == home; }));
    Click("design");
    world->Run(1);
    // Nothing was moved on the page, so by the client's own knowledge there is no change. The save
    // must still bring the server to the layout that the player sees.
    Click("save");
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    std::optional<GymSpot> saved;
    // Asks the server itself, because the client's record already says home and would prove
    // nothing. The optional stays empty until the answer comes, which the wait below relies on.
    Ask(Operations::GetGymItemsOp, {}, {this, [&](const GetGymItemsResponse& response) {
                                            for (const auto& item : response.GymItems)
                                                if (item->Id == HeavyBag) saved = GymBoughtItem(item).Spot();
                                        }});
    EXPECT_TRUE(StepUntil([&] { return saved.has_value(); }));
    EXPECT_EQ(saved, home);

    // The page may cover a visit, to which both of its buttons lead back.
    VisitGym(20);
    ASSERT_TRUE(StepUntil([&] { return IsShown("rosterButton"); }));
    // Opens the page directly on top of the visit. The fixture's pointer is then set to the
    // player's own gym, since the visited one is another view.
    ScreensManager::Instance().Open(Screens::Design_Inventory);
    ASSERT_TRUE(StepUntil([&] { return IsShown("save"); }));
    gym = GymType::Own();
    move();
    Click("backButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("cancelButton"); }));
    Click("cancelButton");
    // Cancelling keeps the unsaved move. The cross then drops it and leads back to the visit, not
    // to the player's own gym.
    EXPECT_EQ(gym->GetItem(HeavyBag)->Spot(), free);
    Click("crossButton");
    Agree();
    EXPECT_TRUE(StepUntil([&] { return IsShown("rosterButton"); }));
}

// The page learns it when the data is loaded again, and keeps the unsaved layout.
TEST_F(GymTest, ASoldItemIsGoneAlthoughTheResponseWasLost) {
    EnterGym();
    Click("design");
    world->Run(1);
    Drag(OnScreen(gym->GetItem(HeavyBag)->Spot(), HeavyBag), OnScreen(free, HeavyBag));
    Tap(Dummy);
    // The server carries out the sale, but the answers break off. With 100 broken answers, asking
    // again doesn't tell the game about it either.
    Pull(R"({"path": "SellGymItem", "times": 100, "sentPart": 0.3})");
    answersLate = true;
    Click("sell");
    Agree();
    ASSERT_TRUE(StepUntil([&] { return IsShown("okayButton"); }, 120));
    Click("okayButton");
    // The sold item must vanish from the layout, and its selection must close with it, or the
    // player could go on using an item that no longer exists. The moved bag, still unsaved, has to
    // stay where it is.
    EXPECT_TRUE(StepUntil([&] { return !gym->HasPlaceFor(Dummy) && !IsShown("selectedItem"); }));
    Photograph("design-sold");
    EXPECT_EQ(gym->GetItem(HeavyBag)->Spot(), free);
}

TEST_F(GymTest, TheGymMatchesTheServerAfterALostConnection) {
    EnterGym();
    const GymSpot home = gym->GetItem(HeavyBag)->Spot();
    Click("design");
    world->Run(1);
    Drag(OnScreen(home, HeavyBag), OnScreen(free, HeavyBag));
    // The server is down before the save is sent, so the request meets a dead connection.
    server.Kill();
    Click("save");
    ASSERT_TRUE(StepUntil([] { return PopupSystem::Instance().ConnectionLostShown(); }));
    server.Start();
    ASSERT_TRUE(StepUntil([&] { return !PopupSystem::Instance().ConnectionLostShown() && IsInGym(); }, 40));
    // Looks up the view each time, because reconnecting may replace it, and the bag may be missing
    // until its items are loaded.
    const auto shown = [] { return GymType::Current()->GetItem(HeavyBag); };
    ASSERT_TRUE(StepUntil([&] { return shown() != nullptr; }));
    // The test doesn't say which place wins, the old or the new one. What counts is that the view
    // and the record agree.
    EXPECT_EQ(shown()->Spot(), Item(HeavyBag)->Spot());
    EXPECT_FALSE(GymType::Current()->IsDesigning());
}

TEST_F(GymTest, TheGymsEarningsCanBeCollected) {
    EnterGym();
    Advance(12 * 3600);
    const auto icons = [&] { return world->FindComponents<CollectIcon>(); };
    ASSERT_TRUE(StepUntil([&] { return icons().size() > 3; }, 10));
    Photograph("gym-earned");
    const int prestige = Owned(CurrencyType::Prestige);
    // Adds up what all items hold at this moment, so the same lambda serves before and after the
    // collection.
    const auto waiting = [] {
        int sum = 0;
        for (const auto& [id, item] : Gym::Current()->Items())
            sum += item->AllPrestige();
        return sum;
    };
    const int before = waiting();
    for (const std::int64_t id : {1, 5, 7, 9, 11}) // fighters may walk in front of some
        Tap(id);
    // The taps alone pay nothing yet. The items are gathered first and paid for together a little
    // later.
    EXPECT_EQ(Owned(CurrencyType::Prestige), prestige); // not yet: items are collected together
    ASSERT_TRUE(StepUntil([&] { return Owned(CurrencyType::Prestige) > prestige; }));
    world->Run(0.2);
    // What the player gains must be what the items lose, whichever taps have hit. If 50 were
    // waiting before and 20 are left, the gain has to be 30.
    EXPECT_EQ(Owned(CurrencyType::Prestige) - prestige, before - waiting());
    EXPECT_TRUE(StepUntil([&] { return IsShown("GymUnlockProgressPopup"); }, 60)); // after the news of the league
    Photograph("gym-nearer");

    int cash = Owned(CurrencyType::Cash);
    ClickWithin("CollectIcon_Template_GymStash", "showNode");
    ASSERT_TRUE(StepUntil([&] { return IsShown("GymStashPopup"); }));
    Photograph("gym-stash");
    Click("options");
    Photograph("gym-stash-options");
    // Closes the options, so that the popup's own button can be clicked next.
    Press(Key::Escape);
    Click("collect");
    ASSERT_TRUE(StepUntil([&] { return Owned(CurrencyType::Cash) > cash; }));
    Photograph("gym-stash-paid");

    // A quest opens the stash, also before its sign returns.
    cash = Owned(CurrencyType::Cash);
    // Two minutes are enough for the stash to hold something again.
    Advance(120);
    ScreensManager::Instance().Open(Screens::Manager_DailyObjectives);
    // Picks the quests by their action and type, not by a fixed ID, and starts the guide for each
    // daily one about the gym's income as if it were in progress.
    for (const auto& [id, row] : Storage::GetGrid<QuestGSI>()->Values())
        if (row->Action == QuestAction::CollectGymIncomeXTimes && row->Type == QuestType::Daily)
            NavigationQuestsGuideHelper::SetupQuestGuide(
                {{.QuestStatus = QuestStatus::InProgress, .StorageQuestId = id}, row});
    ASSERT_TRUE(StepUntil([&] { return IsShown("GymStashPopup"); }));
    Photograph("gym-stash-again");
    Click("collect");
    EXPECT_TRUE(StepUntil([&] { return Owned(CurrencyType::Cash) > cash; }));
}

TEST_F(GymTest, SmallAmountsAreCollectedFromThePanel) {
    EnterGym();
    // Goes forward in single minutes and stops at the first whole point. A longer jump could pass
    // the amount from which an item is offered for collection in the gym, which the assertion
    // below rules out.
    while (Item(Dummy)->AllPrestige() < 1)
        Advance(60);
    ASSERT_FALSE(PrestigeCollector::HasItemsToCollect(*Item(Dummy)));
    OpenPanel(Dummy);
    const int prestige = Owned(CurrencyType::Prestige);
    // Read before the click, because collecting empties the item and the expected text and sum
    // need the old amount.
    const int earned = Item(Dummy)->AllPrestige();
    Click("collect");
    world->Run(0.4);
    EXPECT_TRUE(Reads("+" + std::to_string(earned)));
    Photograph("gym-panel-collected");
    EXPECT_TRUE(StepUntil([&] { return Owned(CurrencyType::Prestige) == prestige + earned; }, 10));
}

TEST_F(GymTest, AFinishedTrainingIsCollectedAtItsMachine) {
    EnterGym();
    ASSERT_TRUE(Trainings::AtItem(Bench));
    ASSERT_TRUE(StepUntil([&] { return IsShown("CollectIcon_Template_FinishTraining"); }, 10));
    EXPECT_TRUE(IsShown("TrainingSlim")) << "another training continues";
    // Icons for other things may be on screen too, so the right one is picked by its object's
    // name. The click goes to the part of it that is shown.
    for (const CollectIcon* icon : world->FindComponents<CollectIcon>())
        if (icon->Object().Name() == "CollectIcon_Template_FinishTraining") Click(*icon->Object().Find("showNode"));
    EXPECT_TRUE(StepUntil([&] { return !Trainings::AtItem(Bench); }, 10));
}

TEST_F(GymTest, ARunningTrainingIsFinishedForCredits) {
    ASSERT_NO_FATAL_FAILURE(OpenFinishTraining());
    const int credits = Owned(CurrencyType::Credits);
    Click("creditsButton");
    ASSERT_TRUE(StepUntil([] { return !Trainings::AtItem(SpeedBag); }));
    // Just a decrease is checked, so the test holds whatever the price is.
    EXPECT_LT(Owned(CurrencyType::Credits), credits);
    EXPECT_FALSE(IsShown("FinishTrainingPopup"));
}

TEST_F(GymTest, AVideoShortensARunningTraining) {
    ASSERT_NO_FATAL_FAILURE(OpenFinishTraining());
    // Kept for comparison: the video moves the end forward but leaves the training running.
    const std::int32_t end = Trainings::AtItem(SpeedBag)->FinishesAt;
    ASSERT_TRUE(StepUntil([] { return Driver::Find("adsButton")->GetComponent<ui::Button>()->Interactable(); }));
    Click("adsButton");
    ASSERT_NO_FATAL_FAILURE(WatchToItsEnd(*this));
    ASSERT_TRUE(StepUntil([&] { return Trainings::AtItem(SpeedBag)->FinishesAt < end; }));
    // Half an hour passes. The popup must close by itself at the end, while the training stays
    // listed until the player collects it.
    Advance(1800); // the rest of the training
    EXPECT_TRUE(StepUntil([&] { return !IsShown("FinishTrainingPopup"); })) << "the training has ended";
    EXPECT_TRUE(Trainings::AtItem(SpeedBag)) << "the player still has to collect it";
}

TEST_F(GymTest, TrainingsCanBeCollectedAndMovedInDesignMode) {
    EnterGym();
    Click("design");
    world->Run(1);
    // The bench's training is finished, so the tap collects it here as well, without leaving
    // design mode.
    Tap(Bench);
    EXPECT_TRUE(StepUntil([&] { return !Trainings::AtItem(Bench); }, 10));
    // The result may end with either of two buttons, so the test waits for one of them and clicks
    // the one that is there.
    ASSERT_TRUE(StepUntil([&] { return IsShown("done") || IsShown("close"); }));
    Click(IsShown("done") ? "done" : "close");
    world->Run(1);
    const GymSpot before = gym->GetItem(SpeedBag)->Spot();
    Drag(OnScreen(before, SpeedBag), OnScreen(free, SpeedBag));
    Photograph("design-in-use");
    // The timer is drawn above its machine, so just the horizontal distance is compared, with a
    // tolerance of 100.
    const Vector2 timer = Driver::PlaceOf(*Driver::Find("TrainingSlim"));
    EXPECT_LT(std::abs(timer.x - OnScreen(free, SpeedBag).x), 100) << "the timer moves too";
    Process::Get<Input>().MoveMouse(timer);
    world->Step(1.0 / 60);
    EXPECT_EQ(gym->ItemUnderPointer(), gym->GetItem(SpeedBag)) << "whatever is visible behind its timer";
    // Puts the bag on top of the speed bag, where it can't land. Both are now under the same
    // pointer position, and the one without a place must win so that the player can pick it up
    // again.
    Drag(OnScreen(gym->GetItem(HeavyBag)->Spot(), HeavyBag), OnScreen(free, SpeedBag));
    Process::Get<Input>().MoveMouse(timer);
    world->Step(1.0 / 60);
    EXPECT_EQ(gym->ItemUnderPointer(), gym->GetItem(HeavyBag)) << "it has no place yet";
    // The bag would otherwise keep the layout from being saved, as an item without a valid place
    // does.
    Press(Key::Escape);
    Click("save");
    ASSERT_TRUE(StepUntil([&] { return IsInGym() && Item(SpeedBag)->Spot() != before; }));
    EXPECT_TRUE(StepUntil([&] { return gym->GetItem(SpeedBag)->IsAnimated(); }))
        << "the fighter trains at the new place";
}

TEST_F(GymTest, MachinesAreUpgradedImmediatelyForCredits) {
    EnterGym();
    // Pays to end an upgrade that is under way. An item has a ready date just while it is being
    // upgraded, so an empty one means that it is done.
    const auto finish = [&](std::int64_t machine) {
        const int credits = Owned(CurrencyType::Credits);
        ASSERT_TRUE(StepUntil([&] { return IsShown("finishUpgrade"); }, 10));
        Click("finishUpgrade");
        Agree();
        ASSERT_TRUE(StepUntil([&] { return !Item(machine)->ReadyDate(); }));
        EXPECT_LT(Owned(CurrencyType::Credits), credits);
    };
    OpenPanel(TeardropBag); // only one upgrade at a time
    finish(TeardropBag);
    CloseGymItemPanel();
    const auto isSparkling = [&] { return gym->Object().FindDeepChild("UpgradableGymItemFX") != nullptr; };
    Click("design");
    world->Run(1);
    EXPECT_FALSE(isSparkling());
    // Nothing was changed on the page, so Escape leaves it without a question.
    Press(Key::Escape);
    EXPECT_TRUE(StepUntil(isSparkling)) << "machines in use can be upgraded too";
    OpenPanel(Dummy);
    Photograph("gym-panel");
    Click("upgrade");
    Photograph("gym-upgrade");
    const int tier = Item(Dummy)->Tier();
    Click("upgradeButton");
    ASSERT_TRUE(StepUntil([&] { return Item(Dummy)->ReadyDate().has_value(); }, 10));
    // The tier rises when the upgrade starts, not when it ends. The ready date is what tells the
    // two states apart.
    EXPECT_EQ(Item(Dummy)->Tier(), tier + 1);
    world->Run(1); // the machine is rebuilt
    // The rebuilt machine is a new object, so the light that marks the selected item has to be
    // switched on for it again.
    const SceneObject* const light = gym->GetItem(Dummy)->Object().FindDeepChild("GridCell");
    EXPECT_TRUE(light && light->ActiveInHierarchy()) << "the panel is still open";
    finish(Dummy);
}

TEST_F(GymTest, ABoughtItemIsDraggedFromTheStoreTurnedAndSaved) {
    EnterGym();
    const std::size_t owned = Gym::Current()->Items().Size();
    Click("shop");
    Photograph("shop");
    Click("equipment");
    Photograph("shop-categories");
    Click("body");
    world->Run(2);
    Photograph("shop-equipment");
    constexpr int agilityLadder = 15;
    const auto rows = world->FindComponents<ui::ListRow>();
    Click((*std::ranges::find(rows, agilityLadder, &ui::ListRow::Id))->Object());
    world->Run(1);
    Photograph("shop-item");
    Click("purchase");
    Agree();
    ASSERT_TRUE(StepUntil([&] { return Gym::Current()->Items().Size() > owned; }));
    Photograph("shop-bought");
    // The items are ordered by their IDs, so the last one is the newest, the ladder just bought.
    const std::int64_t ladder = std::prev(Gym::Current()->Items().end())->first;
    ASSERT_FALSE(Item(ladder)->IsOnGym());

    Click("putUp");
    world->Run(2);
    const auto things = world->FindComponents<StoredItemRow>();
    // All other items stand in the gym, so the ladder is the one thing in storage.
    ASSERT_EQ(things.size(), 1U);
    const auto* const area = things.front()->GetComponent<ui::Area>();
    // The row belongs to the interface, not to the gym, so its middle is projected with the
    // interface's camera for that layer. The fixture's OnScreen would use the gym's camera and
    // miss it.
    const Vector2 strip =
        ui::UICamera::For(area->Object().GetLayer())->WorldToScreen(area->Object().ToWorld(area->LocalCenter())).XY();
    // Dragging a row out of the list puts the item into the gym at once, even where it can't land.
    Drag(strip, OnScreen(gym->GetItem(Mats)->Spot(), Mats));
    ASSERT_TRUE(gym->GetItem(ladder));
    EXPECT_FALSE(gym->GetItem(ladder)->IsLanded()) << "the mats are in the way";
    Photograph("design-no-place");
    Drag(OnScreen(gym->GetItem(ladder)->Spot(), ladder), OnScreen({{14, 2}, 0}, ladder));
    EXPECT_TRUE(gym->GetItem(ladder)->IsLanded());
    Click("turnRight");
    Photograph("design-turned");
    // A turn moves the corner as well: {14, 2} with 0 turns becomes {15, 1} with 1 turn. Both
    // parts must survive the save and the restart.
    const GymSpot turned{{15, 1}, 1};
    EXPECT_EQ(gym->GetItem(ladder)->Spot(), turned);
    Press(Key::Escape);
    EXPECT_FALSE(IsShown("selectedItem"));
    EXPECT_TRUE(IsShown("save")) << "Escape has only deselected the item";
    Click("save");
    ASSERT_TRUE(StepUntil([&] { return Item(ladder)->IsOnGym(); }));
    StartAgreed();
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    EXPECT_EQ(Item(ladder)->Spot(), turned);
}

TEST_F(GymTest, FromTheShopTheDesignPageIsReturnedTo) {
    EnterGym();
    // Shows the success popup for the mats directly, as after a purchase, so no money is spent.
    // Its button is the way back to the design page that this test is about.
    const auto putUp = [&] {
        ASSERT_TRUE(StepUntil([&] { return IsShown("ShopEquipmentsCategories"); }));
        PopupSystem::Instance().Show(Popups::SuccessPopupWithRenderTexture, Item(Mats)->ID());
        ASSERT_TRUE(StepUntil([&] { return IsShown("putUp"); }));
        world->Run(0.5);
        Click("putUp");
    };
    Click("design");
    ASSERT_TRUE(StepUntil([&] { return IsShown("save"); }));
    Click("shop");
    putUp();
    ASSERT_TRUE(StepUntil([&] { return IsShown("save"); }));
    // One save must lead straight to the gym. A second design page underneath would show up here
    // instead.
    Click("save");
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); })) << "no second design page is below";

    // Links may lead to the shop before the layout is saved.
    Click("design");
    world->Run(1);
    for (const GymItem* item : gym->ItemsInGym())
        gym->Remove(item->BoughtID());
    // The items were removed through the view and not with the page's buttons, so the page's
    // control is called by hand.
    world->FindComponent<ItemPlacementControl>()->OnSelectionChanged();
    auto& storage = *world->FindComponents<ui::ListView>().front();
    // Scrolled to the end on purpose: the first row can show the mats later just if the list has
    // gone back to its start.
    storage.GoToEnd();
    world->Run(0.2);
    ASSERT_NO_FATAL_FAILURE(FollowLink("hollowgrip://career", Screens::Fight_Campaign_Index));
    // The career page now lies between the design page and the shop, so the way back has to find a
    // page that isn't directly below. The reference to the list stays in use, which needs the same
    // page to survive.
    ScreensManager::Instance().Open(Screens::Shop_EquipmentCategories);
    putUp();
    ASSERT_TRUE(StepUntil([&] { return gym->IsDesigning(); }));
    EXPECT_FALSE(gym->HasPlaceFor(HeavyBag)) << "the layout is kept";
    world->Run(0.5);
    EXPECT_EQ(storage.Rows().front()->Id(), Item(Mats)->ID()) << "what was bought comes first";
}

TEST_F(GymTest, WhatDoesNotFitInASmallerGymIsInStorage) {
    EnterGym();
    // Frees the machines before the moves: a finished training is completed, and one that still
    // runs is cancelled.
    for (const TrainingDTO& training : Trainings::All())
        if (GymSigns::KindOf(*Gym::Current()->GetBoughtItem(training.GymItemId)) == GymSignKind::FinishedTraining)
            Ask(Operations::CompleteTrainingOp, {.FighterId = training.FighterId});
        else
            Ask(Operations::CancelTrainingOp, {.FighterId = training.FighterId});
    Ask(Operations::FinishUpgradeGymItemOp, {.GymItemId = TeardropBag});
    const auto isFree = [](const auto& item) { return item.second->GymItemStateIsFree(); };
    // The requests above are answered later, so the test waits until no item is busy with a
    // training or an upgrade.
    ASSERT_TRUE(StepUntil([&] { return std::ranges::all_of(Gym::Current()->Items(), isFree); }));
    // The first gym is bought and the second is already the player's. The page with the gym's
    // progress follows the purchase alone, but the message about stored items comes both times.
    constexpr std::uint8_t bought = 15, owned = 1;
    for (const std::uint8_t smaller : {bought, owned}) {
        ScreensManager::Instance().Open(Screens::Shop_Item_FacilityInfo, smaller);
        world->Run(0.5);
        Click("confirmButton");
        ASSERT_TRUE(StepUntil([&] { return IsInGym() && IsShown("okayButton"); }));
        Click("okayButton");
        if (smaller == bought) {
            ASSERT_TRUE(StepUntil([&] { return IsShown("GymProgressInfo"); }));
            Photograph("gym-smaller");
            Click("okay");
        }
        ExpectMessage(Screens_Design::MisfitsAreStored);
    }
}

TEST_F(GymTest, ATrainerIsHiredInTheShopAndDismissed) {
    EnterGym();
    const std::size_t hired = Gym::Current()->HiredTrainers().Size();
    Click("shop");
    world->Run(1); // the buttons appear one after another
    Click("coaches");
    Photograph("shop-trainers");
    Click("TrainerElement");
    Photograph("shop-trainer");
    Click("hireButton");
    Agree();
    ASSERT_TRUE(StepUntil([&] { return Gym::Current()->HiredTrainers().Size() > hired; }));
    ASSERT_TRUE(StepUntil([&] { return IsShown("okayButton"); }));
    Click("okayButton");
    world->Run(0.5);
    EXPECT_TRUE(IsShown("ShopTrainers"));

    // A busy trainer's training ends first.
    const auto busy = Trainings::AtItem(SpeedBag);
    // The trainer is taken from the running training, so it is certain that this one is busy.
    const TrainerPointer teacher = *Gym::Current()->AllTrainers().Find(busy->StorageTrainerId);
    Constant::Build().isProduction = false; // only developers can dismiss trainers
    ScreensManager::Instance().Open(Screens::Shop_Item_StaffInfo, teacher);
    world->Run(0.5);
    Photograph("shop-staff");
    Click("fireButton");
    Agree();
    ASSERT_TRUE(StepUntil([&] { return !Trainings::AtItem(SpeedBag); }));
    ASSERT_TRUE(StepUntil([&] { return IsShown("SkillChangeScreen"); }));
    // Read after the training's end and before the dismissal, so that the hiring above doesn't
    // blur the comparison.
    const int cash = Owned(CurrencyType::Cash);
    Press(Key::Escape);
    world->Run(0.5);
    // The dismissal goes on once the player has seen the new skills, and it has to be confirmed
    // here. It pays the player some cash.
    Agree();
    ASSERT_TRUE(StepUntil([&] { return !teacher->IsHired(); }));
    EXPECT_GT(Owned(CurrencyType::Cash), cash);
}

TEST_F(GymTest, TheNextGymHasRoomForAllItemsOfTheOldOne) {
    EnterGym();
    Click("shop");
    world->Run(1); // the buttons appear one after another
    Click("facilities");
    Photograph("shop-gyms");
    const std::uint8_t id = BetterGym();
    const std::size_t things = Gym::Current()->Items().Size();
    // A precondition: without a running training, the empty list after the move would prove
    // nothing.
    ASSERT_FALSE(Trainings::All().empty()) << "a training is still running";
    ScreensManager::Instance().Open(Screens::Shop_Item_FacilityInfo, id);
    Photograph("shop-gym");
    Click("confirmButton");
    ASSERT_TRUE(StepUntil([&] { return IsInGym() && Reads("Welcome to"); }));
    Click("okayButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("GymProgressInfo"); }));
    Photograph("gym-new");
    EXPECT_TRUE(Trainings::All().empty());
    Click("okay");
    ASSERT_TRUE(StepUntil([&] { return IsShown("SkillChangeScreen"); })) << "the new skills are shown";
    Photograph("gym-new-trained");
    EXPECT_EQ(UserController::UserGymData()->CurrentGymId, id);
    // Counts what stands in the new gym against all that the player owned before, so nothing may
    // be lost or left in storage.
    ASSERT_TRUE(StepUntil([&] { return GymType::Current()->ItemsInGym().size() == things; }));
}

TEST_F(GymTest, ABoughtGymStillFinishesTrainingsWhenThePlayerMovesLater) {
    EnterGym();
    const std::uint8_t id = BetterGym();
    ScreensManager::Instance().Open(Screens::Shop_Item_FacilityInfo, id);
    // The purchase succeeds, but the move that follows it is refused once. This separates the two
    // steps that normally happen with one click.
    Pull(R"({"path": "ChangeGym", "times": 1, "code": 32556})");
    Click("confirmButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("okayButton"); }));
    Click("okayButton");
    world->Run(0.5);
    ASSERT_FALSE(Trainings::All().empty());
    // The same button now just moves the player, as the gym is already owned. The trainings must
    // end here too, although they survived the purchase.
    Click("confirmButton");
    ASSERT_TRUE(StepUntil([&] { return IsInGym() && IsShown("okayButton"); }));
    EXPECT_EQ(UserController::UserGymData()->CurrentGymId, id);
    EXPECT_TRUE(Trainings::All().empty());
    Click("okayButton");
    EXPECT_TRUE(StepUntil([&] { return IsShown("SkillChangeScreen"); })) << "the new skills are shown";
}

TEST_F(GymTest, AnotherGymOfTheSameTierIsNotBoughtWhileThePlayerCannotMove) {
    EnterGym();
    const int tier = UserController::UserGymData()->HighestGymTier();
    const auto gyms = GymOffer::All();
    const auto other = std::ranges::find_if(gyms, [&](std::uint8_t gym) {
        const GymOffer offer(gym);
        // The same tier is what sets this gym apart from the one in the tests above, where buying
        // a better gym ends the trainings and moves the player.
        return !offer.IsLocked() && !offer.IsOwned() && offer.Row()->Tier == tier;
    });
    ASSERT_NE(other, gyms.end());
    const auto cash = Owned(CurrencyType::Cash);
    ScreensManager::Instance().Open(Screens::Shop_Item_FacilityInfo, *other);
    Click("confirmButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("okayButton"); }));
    // The offer is made anew to read the present state. Neither the gym nor the cash may have
    // changed hands when the game refuses.
    EXPECT_FALSE(GymOffer(*other).IsOwned());
    EXPECT_EQ(Owned(CurrencyType::Cash), cash);
}

}
}
