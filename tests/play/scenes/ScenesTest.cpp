/*
 * Opens the developer scenes one by one and uses them as a developer would, by clicking, choosing
 * from lists and reading what appears. Open builds a fresh world and display around a scene and
 * counts logged errors from then on, which several tests compare with zero at their end. What a
 * scene loads arrives over time, so the tests wait with StepUntil for a visible sign before they
 * go on. The later tests also need a loaded player and wait for the splash to go before they
 * click.
 */
#include "play/PlayedGame.h"
#include "play/Watching.h"

#include "base/core/Format.h"
#include "base/core/Text.h"
#include "base/engine/animation/Animator.h"
#include "base/engine/animation/SkinnedRenderer.h"
#include "base/ui/DropDownGrid.h"
#include "base/ui/LayoutCheck.h"
#include "base/ui/ListView.h"
#include "base/ui/ProgressBar.h"
#include "base/ui/TextInput.h"
#include "base/ui/UIRoot.h"
#include "client/appearance/FighterLook.h"
#include "client/devtools/Screens.h"
#include "client/fights/FightManager.h"
#include "client/foundation/Constant.h"
#include "client/foundation/Service.h"
#include "client/link/StorageClient.h"
#include "client/partners/IAdvertisingService.h"
#include "client/startup/TemplatePreview.h"
#include "client/tournaments/OfficialTournaments.h"

#include <algorithm>
#include <atomic>

namespace tolvex {
namespace {

// The developer scenes, as opened by `--scene`.
struct ScenesTest : PlayedGame {
    // Not set back by Open, so a test that opens several scenes checks the sum of them all at the
    // end. It is atomic, so it may be counted up from any thread.
    std::atomic<int> errors = 0;

    // The second parameter replaces the usual way of opening, for scenes that need something
    // loaded first. It is a plain function pointer, so a lambda passed here can't capture
    // anything.
    void Open(const std::string& scene, void (*open)(const std::string&) = &TemplatePreview::OpenScene) {
        display.reset();
        OpenWorld();
        Preferences::Get().Open(Application::Get().dataFolder / "preferences.db");
        // Subscribes before the scene is opened, so errors during its start count too. The entry
        // is also printed, since the count alone would not tell what went wrong.
        Log::Subscribe(LogCategory::Error, {this, [this](const LogEntry& entry) {
                                                std::cerr << entry.ToString() << '\n';
                                                ++errors;
                                            }});
        // Uses the current window, so a test sets the size before it calls Open.
        display.emplace(window);
        open(scene);
        world->Run(0.5);
    }
    // Reports each unreadable text as a failure of its own and goes on, so one run lists them all.
    void ExpectReadable() {
        for (const ui::UIRoot* root : world->FindComponents<ui::UIRoot>())
            for (const std::string& fault : ui::FindUnreadableTexts(root->Object()))
                ADD_FAILURE() << fault;
    }
    // Looks at the roots of the scenes and not at their children. The result keeps the order of
    // the scenes and of their roots, which the tests use when they take the front or the back.
    std::vector<SceneObject*> Named(const std::string& ending) const {
        std::vector<SceneObject*> found;
        for (const auto& scene : world->Scenes())
            std::ranges::copy_if(scene->Roots(), std::back_inserter(found),
                                 [&](const SceneObject* root) { return root->Name().ends_with(ending); });
        return found;
    }
    // Clicks the first row with exactly this text. It searches all rows in the world and not just
    // those of this list, so the text must not stand in another open list.
    void Choose(const std::string& list, const std::string& text) {
        auto* const values = Driver::Find(list)->GetComponent<ui::DropDownGrid>();
        values->Expand();
        // Gives the expanded list time to make its rows.
        world->Run(0.1);
        for (const ui::ListRow* row : world->FindComponents<ui::ListRow>())
            for (const ui::Label* label : row->Object().GetComponentsInChildren<ui::Label>())
                if (label->Text() == text) return Click(row->Object());
        FAIL() << list << " does not offer " << text;
    }
};

TEST_F(ScenesTest, AreReadableOnEveryScreen) {
    // Two shapes of window, 16:9 and 4:3, since a text that fits one may be cut off in the other.
    for (const auto& [width, height] : {std::pair(1280, 720), std::pair(1024, 768)})
        for (const char* scene :
             {"CosmeticsTester", "DynamicFontTester", "HealthBarTester", "TestGymUI", "UIScreenTester"}) {
            SCOPED_TRACE(scene);
            window.width = width;
            window.height = height;
            Open(scene);
            world->Run(1);
            Photograph(std::string("scene-") + scene + "-" + std::to_string(width));
            ExpectReadable();
        }
    EXPECT_EQ(errors, 0);
}

TEST_F(ScenesTest, AllItemsAreShownByFamilyAndListedInATable) {
    Open("TestGymItems");
    // A missing file becomes an empty text, so the comparison of the header fails with a readable
    // message.
    const std::string table = Files::Read(Application::Get().dataFolder / "ItemSizes.xls").value_or("");
    const auto lines = Text::Split(table, '\n');
    EXPECT_EQ(lines.front(), R"("ID",DisplayName,StringID,WidthxHeight,Size,Tier,Contains Static,Contains Animated)");
    EXPECT_EQ(lines[2], "2,Heavy Bag,HeavyBag,1x2,2,1,True,True");
    const std::size_t items = lines.size() - 2; // without the header and the empty last line
    // Waits for the exact number from the table, so an item that is never shown ends the test
    // here.
    ASSERT_TRUE(StepUntil([&] { return Named("_Static").size() == items; }));
    EXPECT_TRUE(Named("_Animated").empty());
    // The tiers of a family are in one row, six metres apart.
    const auto place = [&](const char* name) { return world->Find(name)->Position(); };
    // Names the same tier of two items; an equal z puts them in one row.
    EXPECT_EQ(place("2_2_Static").z, place("63_2_Static").z);
    Photograph("scene-TestGymItems");
    ExpectReadable();

    // Adds the items in use on the other side; the others stay.
    Click("change");
    // The animated items come in gradually, so this waits for a good number of them before the
    // picture.
    ASSERT_TRUE(StepUntil([&] { return Named("_Animated").size() >= 40; }));
    Photograph("scene-TestGymItems-at-work");
    EXPECT_EQ(Named("_Static").size(), items);
    // The items in use stand beyond x = 20, away from the others.
    EXPECT_GT(Named("_Animated").back()->Position().x, 20);
    EXPECT_EQ(errors, 0);
}

TEST_F(ScenesTest, AMachineIsShownInAllItsTrainings) {
    Open("TestGymUI");
    // Both forms must be there, because the next line takes the first animated one without a
    // check.
    ASSERT_TRUE(StepUntil([&] { return !Named("_Animated").empty() && !Named("_Static").empty(); }));
    // The mats are for sparring.
    EXPECT_EQ(Named("_Animated").front()->GetComponentsInChildren<FighterLook>().size(), 2U);
    Click("next");
    ASSERT_TRUE(StepUntil([&] { return world->Find("2_2_Animated") && world->Find("2_2_Static"); }));
    // The previous machine is gone and not just joined by the new one.
    EXPECT_EQ(Named("_Animated").size(), 1U);
    Choose("trainingTypesList", "15 Low Kick Drills");
    // The second number in the name follows the chosen training: 15 Low Kick Drills gives
    // 2_15_Animated.
    ASSERT_TRUE(StepUntil([&] { return world->Find("2_15_Animated") != nullptr; }));
    // The first click returns to the first machine, the second goes past it.
    Click("previous");
    Click("previous"); // wraps from the first to the last
    // Compares text, not numbers: a name starting with 63 is greater than "4", while one starting
    // with 2 or 10 is not. So this holds once a machine from far down the list is shown.
    ASSERT_TRUE(StepUntil([&] { return Named("_Static").front()->Name() > "4"; }));
    EXPECT_EQ(errors, 0);
}

TEST_F(ScenesTest, ClothesAreShownOnAManAndAWoman) {
    Open("CosmeticsTester");
    // Counts how many of the two people wear something in this slot, and checks in passing that
    // there are still two.
    const auto worn = [&](AssetEntryType slot) {
        const auto people = world->FindComponents<FighterLook>();
        EXPECT_EQ(people.size(), 2U);
        return std::ranges::count_if(people, [&](const FighterLook* look) { return look->worn.contains(slot); });
    };
    EXPECT_EQ(worn(AssetEntryType::Shirt), 2);
    // Remembered to show below that taking off a shirt does not bring in a new fighter.
    const std::int32_t face = world->FindComponent<FighterLook>()->seed;
    Click("showShirtCheckbox");
    EXPECT_EQ(worn(AssetEntryType::Shirt), 0);
    EXPECT_EQ(worn(AssetEntryType::Pants), 2);
    EXPECT_EQ(world->FindComponent<FighterLook>()->seed, face); // still the same fighter
    // Counts the body parts called top that are really visible, which includes that none of their
    // parents is switched off.
    const auto covered = [&] {
        return std::ranges::count_if(world->FindComponents<SkinnedRenderer>(), [](const SkinnedRenderer* part) {
            return part->Object().Name() == "top" && part->Object().ActiveInHierarchy();
        });
    };
    EXPECT_EQ(covered(), 1);
    Click("coverFemalePartsCheckbox");
    world->Run(0.2);
    EXPECT_EQ(covered(), 0);
    EXPECT_EQ(worn(AssetEntryType::Shirt), 1) << "a shirt still covers the woman";
    Photograph("scene-CosmeticsTester-uncovered");
    Click("skinBefore"); // wraps from the first to the last
    EXPECT_EQ(world->FindComponent<FighterLook>()->origin, SkinTypes::Nigerian);
}

TEST_F(ScenesTest, TheImpactTimeCanBeSetAndMissingAnimationsAreListed) {
    // The shipped data has to be loaded before the studio is shown. Nothing is captured, so this
    // fits the function pointer that Open takes.
    const auto open = [](const std::string& studio) {
        StorageClient::LoadShippedData();
        TemplatePreview::Show(studio);
    };
    Open("Studio/Moves", open);
    // Makes sure the message read after saving was not there before.
    EXPECT_FALSE(Reads("Saved impact: "));
    Driver::Find("moment")->GetComponent<ui::ProgressBar>()->SetValue(0.3F);
    Click("save");
    EXPECT_TRUE(Reads("Saved impact: 0.300"));
    Photograph("studio-moves");
    ExpectReadable();
    // Both fighters stop.
    Click("stop");
    world->Run(2);
    // Other animators may keep running, so just the stopped ones are counted and compared. They
    // must stand between 0.25 and 0.35 of their motion, around the 0.3 set above.
    int stopped = 0;
    for (const Animator* animator : world->FindComponents<Animator>())
        if (animator->speed == 0) {
            ++stopped;
            EXPECT_NEAR(animator->CurrentState().normalizedTime, 0.3, 0.05);
        }
    EXPECT_EQ(stopped, 2);
    // Opens the studio in a new world, so the time can't come from the page that saved it.
    Open("Studio/Moves", open);
    EXPECT_TRUE(Reads("Saved impact: 0.300")) << "the time is saved";

    Click("check");
    world->Run(0.3);
    EXPECT_TRUE(Reads("Moves without a motion: 0"));
    EXPECT_TRUE(Reads("Motions without a move: "));
    Photograph("studio-coverage");
    ExpectReadable();
    Click("back");
    EXPECT_FALSE(IsShown("missing"));
    EXPECT_EQ(errors, 0);
}

// A player is loaded, but the scene stays open instead of the gym.
TEST_F(ScenesTest, AFighterIsRegisteredForTheTournament) {
    using TournamentController::OfficialTournaments;
    Open("TestTournaments");
    Constant::Build().isProduction = false;
    ASSERT_TRUE(StepUntil([&] { return Reads("Finished Loading") && !Splash::visible(); }));
    // The time left until nine hours after the start of next week. Advance gets whole seconds, so
    // the fraction is dropped.
    const auto toMonday = ServerDateTime::LeftUntil(OfficialTournaments::GetTimeOfNextWeek() + TimeSpan::FromHours(9));
    Advance(static_cast<std::int64_t>(toMonday.TotalSeconds()));
    world->Run(1);
    Click("join");
    ASSERT_TRUE(StepUntil([&] { return Reads("join: result - "); }));
    // The message comes first and the registration may follow later, so this waits for the
    // registration itself. The fighter is the one chosen in the list.
    EXPECT_TRUE(StepUntil([&] {
        return OfficialTournaments::Instance().IsFighterParticipatingOnTournament(
            Driver::Find("gymFighters")->GetComponent<ui::ListView>()->Chosen());
    }));
    Photograph("scene-TestTournaments");
    ExpectReadable();

    // Advances to the day of the first fight.
    EXPECT_EQ(OfficialTournaments::GetCurrentOngoingStage(), 0);
    Click("proceed");
    // Has a longer limit than the other waits, as the scene moves on to another day here.
    ASSERT_TRUE(StepUntil([&] { return OfficialTournaments::GetCurrentOngoingStage() == 1; }, 60));
    EXPECT_TRUE(StepUntil([&] { return Reads("UPDated: bracket id: "); }));
    // The date is formatted anew at each step, so the wait follows the server's clock while it
    // changes.
    EXPECT_TRUE(StepUntil([&] { return Reads(Format("{0:yyyy-MM-dd}", CustomDate::ServerNow())); }));
    Photograph("scene-TestTournaments-fought");
    ExpectReadable();
}

TEST_F(ScenesTest, TwoOwnFightersFightEachOther) {
    Open("TestFight");
    ASSERT_TRUE(StepUntil([&] { return IsShown("ChosenFighterRow") && !Splash::visible(); }));
    Click("first");
    // Also waits until the row is gone, so Escape is pressed on the opened page and not in the
    // list.
    EXPECT_TRUE(StepUntil([&] { return IsShown("backButton") && !IsShown("ChosenFighterRow"); }));
    Press(Key::Escape);
    ASSERT_TRUE(StepUntil([&] { return IsShown("ChosenFighterRow"); }));
    Click("fight");
    EXPECT_TRUE(StepUntil([&] { return FightManager::Instance().IsInArena(); }));
    world->Run(4);
    Photograph("scene-TestFight-arena");
}

TEST_F(ScenesTest, AVideoIsWatchedAndItsLogShown) {
    Open("ResourceGenerationTest");
    ASSERT_TRUE(StepUntil([&] { return Reads("QiPoints") && !Splash::visible(); }));
    Photograph("scene-ResourceGenerationTest");
    PopupSystem::Instance().Show(Popups::AdsTesterPanel);
    ASSERT_TRUE(StepUntil([&] { return Service::Get<IAdvertisingService>().IsVideoAdsAvailable(VideoAd::DailyGift); }));
    // Read before the video starts, because the expected text below is one less than this.
    const std::int16_t left = Service::Get<IAdvertisingService>().DailyViewsRemaining(VideoAd::DailyGift);
    // Choosing the entry starts the video, which the next line watches and closes.
    Choose("testAdsDropDown", "DailyGift");
    WatchToItsEnd(*this);
    ASSERT_TRUE(StepUntil([&] { return Reads("Ad Rewarded"); }, 20));
    EXPECT_TRUE(Reads("Ads remaining for the AD: DailyGift is " + std::to_string(left - 1)));
    PopupSystem::Instance().HideMessagePopup();
    Press(Key::Escape);
    Click("check");
    EXPECT_TRUE(StepUntil([&] { return Reads("IntegrationHelper] "); }, 5));
    Photograph("ads-tester");
}

TEST_F(ScenesTest, AnyViewOpensWithSampleDataAndWithAPlayer) {
    Open("UIScreenTester");
    // Narrows the list to the view and clicks the row that remains. The pause lets the list follow
    // the filter; without it a row of the old list could be clicked.
    const auto open = [&](const std::string& view) {
        Driver::Find("filter")->GetComponent<ui::TextInput>()->SetValue(view);
        world->Run(0.3);
        Click("ListedViewRow");
    };
    open("Roster_Index");
    EXPECT_TRUE(IsShown("RosterFighterInformation"));
    Click("leave");
    // Leaving takes a moment, so the check waits a little.
    world->Run(0.3);
    EXPECT_FALSE(IsShown("RosterFighterInformation"));
    open("GymStashSettingsPopup"); // its sliders need a gym
    EXPECT_TRUE(IsShown("pointsLeft"));
    Click("leave");
    world->Run(0.3);

    // In this mode the panel opens empty and play hands it the sample, so the same information
    // must be missing first and shown afterwards.
    Choose("loadingMode", "With its sample, after the panel");
    open("Roster_Index");
    EXPECT_FALSE(IsShown("RosterFighterInformation"));
    Click("play");
    world->Run(0.3);
    EXPECT_TRUE(IsShown("RosterFighterInformation"));
    Click("leave");
    world->Run(0.3);

    // From here on a real player is loaded, so the view takes longer to open and the test waits
    // for a current screen.
    Choose("loadingMode", "With a player");
    open("Fighter_Information"); // needs a fighter
    const ScreensManager& screens = ScreensManager::Instance();
    ASSERT_TRUE(StepUntil([&] { return screens.CurrentScreen() && !Splash::visible(); }));
    world->Run(1);
    Photograph("scene-UIScreenTester-opened");
    Click("leave");
    world->Run(0.5);
    // The filter belongs to the tester's own page, so seeing it means that leaving led back there.
    EXPECT_TRUE(IsShown("filter"));
}

}
}
