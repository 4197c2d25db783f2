/*
 * Plays the ways in which a fighter joins the gym or gets a new look: a candidate picked from
 * cards, a fighter built with distributed points, a promised bonus fighter, and a paid change to
 * an owned one. Each test enters the gym as a new player or as a stored veteran, then follows the
 * pages in order and waits for each screen before using its controls. Presses mostly go through
 * the interface, while results are read from the gym's fighters and the player's currencies, so
 * the pages are checked against the data behind them.
 */
#include "PlayedGame.h"

#include "base/ui/Carousel.h"
#include "base/ui/ListView.h"
#include "base/ui/Picture.h"
#include "base/ui/Slider.h"
#include "base/ui/TextInput.h"
#include "client/appearance/Screens.h"
#include "client/appearance/views/CheckoutPanel.h"
#include "client/appearance/views/CustomizationGridItem.h"
#include "client/fighters/RosterScreens.h"
#include "client/gym/Gym.h"
#include "client/player/UserBonuses.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/quests/NavigationQuestsGuideHelper.h"
#include "client/recruiting/IRecruitableFighterService.h"
#include "client/recruiting/Screens.h"
#include "client/recruiting/views/RecruitSuccessPopup.h"
#include "client/recruiting/views/SkinAndWeight.h"
#include "client/social/inbox/Screens.h"
#include "client/startup/CredentialStorage.h"
#include "texts/Popups.h"

namespace tolvex {
namespace {

struct RecruitTest : PlayedGame {
    bool IsAt(VekScreen_Type type) const { return ScreensManager::Instance().CurrentScreenTypeIs(type); }
    // Takes the first component of this type whose object has the name. It throws instead of
    // returning null, so a failing test names the missing object.
    template<class T>
    T& Find(const std::string& name) {
        for (T* one : world->FindComponents<T>())
            if (one->Object().Name() == name) return *one;
        throw std::runtime_error("There is no " + name);
    }
    void EnterGym() {
        StartAgreed();
        ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
        world->Run(0.5);
    }
    // The login must be stored before EnterGym starts the game, because the start decides which
    // player enters.
    void EnterGymAsVeteran() {
        OpenWorld();
        Preferences::Get().Open(Application::Get().dataFolder / "preferences.db");
        CredentialStorage::Write("DeviceId", "veteran");
        EnterGym();
    }
    void MeetCandidates() {
        Click("roster");
        ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Roster_Index); }));
        world->Run(0.5);
        Click("recruit");
        // The screen can open before the candidates have arrived. Waiting for all eight makes an
        // index such as Candidates()[3] valid afterwards.
        ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Recruit_Recruit) && Candidates().size() == 8; }));
        world->Run(0.4);
    }
    // Asks the service again at each call, so the count drops from 8 to 7 once a candidate has
    // been signed.
    static const IRecruitableFighterService::Candidates& Candidates() {
        return Service::Get<IRecruitableFighterService>().CachedFighters();
    }
    // Waits for the message before hiding it, so it also checks that the game has reported
    // something.
    void CloseMessage() {
        ASSERT_TRUE(StepUntil([&] { return PopupSystem::Instance().IsShowingPopup(); }));
        PopupSystem::Instance().HideMessagePopup();
        world->Run(0.5);
    }
};

TEST_F(RecruitTest, ANewPlayerRecruitsACandidateAndKeepsThem) {
    EnterGym();
    MeetCandidates();
    Photograph("recruits");
    // A copy, because the signed candidate leaves the list, and the points and weight class are
    // compared at the very end.
    const RecruitableFighter candidate = Candidates()[3];

    // Pressing a neighbouring card only moves it to the middle.
    auto& cards = Find<ui::Carousel>("cards");
    cards.CenterOn(2);
    world->Run(0.4);
    EXPECT_TRUE(IsAt(Screens::Recruit_Recruit));
    // Index 3 is the candidate copied above, so this card has to be in the middle when the recruit
    // button is pressed.
    cards.CenterOn(3);
    world->Run(0.4);

    Click("recruitBtn");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Recruit_CustomizationScreen); }));
    world->Run(0.5);
    Find<ui::TextInput>("firstName").SetValue("");
    Click("proceed");
    CloseMessage();
    EXPECT_TRUE(IsAt(Screens::Recruit_CustomizationScreen)) << "the fighter needs a name";
    Find<ui::TextInput>("firstName").SetValue("Odalric");
    Find<ui::TextInput>("lastName").SetValue("Pemberton");
    Find<ui::ListView>("tabs").RowAt(1)->Press();
    EXPECT_TRUE(StepUntil([&] {
        return std::ranges::any_of(world->FindComponents<ui::Picture>(), [](const ui::Picture* one) {
            return one->Object().Name() == "picture" && one->GetTexture();
        });
    })) << "hairstyles have preview pictures";
    Photograph("recruit-hair");
    // A mixed colour stays beside the ready ones.
    auto& colors = Find<ui::ListView>("colors");
    // The mixed colour is the last entry, after the ready ones.
    const int own = colors.Count() - 1;
    // Scrolls first and lets a moment pass, because the list reuses its row objects and an entry
    // out of view may have none to press.
    const auto press = [&](int color) {
        colors.GoTo(color);
        world->Run(0.1);
        colors.RowAt(color)->Press();
    };
    press(own);
    Find<ui::Slider>("saturationBar").SetValue(1);
    // Read from the list's entry and not from the slider, so this checks that the mixture was
    // stored. Choosing colour 0 must then leave it unchanged but no longer worn, and pressing it
    // again must put it back on.
    const Color mixed = colors.EntryAt<HairColorChoice>(own).color;
    EXPECT_LT(mixed.g, 0.1F);
    press(0);
    EXPECT_EQ(colors.EntryAt<HairColorChoice>(own).color, mixed);
    EXPECT_FALSE(colors.EntryAt<HairColorChoice>(own).isWorn);
    press(own);
    EXPECT_TRUE(colors.EntryAt<HairColorChoice>(own).isWorn);
    // Further presses, meant for the same button, must not sign the fighter on the next page.
    Click("proceed");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Recruit_ChooseFighterPathScreen); }));
    const std::size_t team = Gym::Current()->AllFighters().Size();
    // The presses come about 0.15, 0.3 and 0.45 seconds after the page was reached. They aim at
    // the button's place on the screen, whatever may lie there, and must leave both the team and
    // the page as they were.
    for (int presses = 0; presses < 3; ++presses) {
        world->Run(0.15);
        ClickAt(Driver::PlaceOf(*Driver::Find("choose")));
    }
    world->Run(0.5);
    EXPECT_EQ(Gym::Current()->AllFighters().Size(), team);
    EXPECT_TRUE(IsAt(Screens::Recruit_ChooseFighterPathScreen));
    // Asks what a pointer would hit at the button's place. Only the button itself will do, so
    // nothing may cover it any longer.
    EXPECT_EQ(ui::Pointers::Get().ObjectAt(Driver::PlaceOf(*Driver::Find("choose"))), Driver::Find("choose"))
        << "after a second, the button can be pressed";
    // The first path is wrestling, which the background check at the end of the test confirms.
    Find<ui::ListView>("paths").RowAt(0)->Press();

    // The server fails once; the candidate stays.
    Pull(R"({"path": "RecruitFighter", "code": 32566, "times": 1})");
    Click("choose");
    CloseMessage();
    EXPECT_TRUE(IsAt(Screens::Recruit_ChooseFighterPathScreen));
    // The path is not chosen again: after the failure, the same page must still hold everything
    // needed for a second try.
    Click("choose");
    ASSERT_TRUE(StepUntil([&] { return Gym::Current()->AllFighters().Size() == 3; }));
    ASSERT_TRUE(StepUntil([&] { return IsShown("fighterBackgroundSprite"); }));
    const auto* const popup = PopupSystem::Instance().GetPopup<RecruitSuccessPopup>();
    EXPECT_TRUE(popup->Object().GetComponentInChildren<FighterFigure>()->Moves(1)) << "a wrestler needs a partner";
    world->Run(0.7);
    Photograph("recruit-signed");
    Click("next");
    world->Run(0.5);
    EXPECT_TRUE(IsAt(Screens::Recruit_Recruit));
    EXPECT_EQ(Candidates().size(), 7U);

    // The gym has only three beds, so nobody else can be recruited.
    for (std::size_t i = 0; i < Candidates().size(); ++i)
        if (Gym::Current()->IsTheLowestPopulatedWeightClass(Candidates()[i].WeightClassId()))
            cards.CenterOn(static_cast<int>(i));
    // Each match in the loop centres its own card, so the last matching candidate is now in the
    // middle.
    world->Run(0.4);
    Click("recruitBtn");
    world->Run(0.5);
    EXPECT_TRUE(IsAt(Screens::Recruit_Recruit));
    EXPECT_TRUE(PopupSystem::Instance().IsShowingPopup());

    // Starts the game again, so the checks below see a freshly entered gym and not the state left
    // by signing.
    EnterGym();
    Click("roster");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Roster_Index); }));
    EXPECT_FALSE(IsShown("recruit"));
    constexpr std::int16_t recruitFour = 2002;
    // Hands the guide a quest in progress directly, which saves playing on until that quest comes
    // up.
    NavigationQuestsGuideHelper::SetupQuestGuide(
        UserQuest({.QuestStatus = QuestStatus::InProgress, .StorageQuestId = recruitFour}));
    world->Run(0.5);
    EXPECT_TRUE(Reads(ScriptLocalization::Screens_Popup::roaster_full)) << "the player reads how to get room";
    Photograph("roster-full");
    const auto fighters = Gym::Current()->OwnedFighters();
    const auto found =
        std::ranges::find_if(fighters, [](const auto& one) { return one->GetFullName() == "Odalric Pemberton"; });
    ASSERT_NE(found, fighters.end());
    EXPECT_EQ((*found)->RecruitBackground(), FighterRecruitBackground::Wrestling);
    // Signing must carry over the candidate's starting points and weight class, as noted in the
    // copy made before the recruiting.
    EXPECT_EQ((*found)->fighterSimpleDTO()->SumSkills, candidate.StartingSkillPoints);
    EXPECT_EQ((*found)->WeightclassID(), candidate.WeightClassId());
}

// One veteran session with two halves. First an owned fighter gets a locked item and a new last
// name, and the price is compared with the balances; then a fighter is built from skin and weight
// through the path to the distribution of points, with a step back on the way.
TEST_F(RecruitTest, ANewLookCostsItsPriceAndAFighterCanBeDesigned) {
    EnterGymAsVeteran();
    // This pointer is kept through the purchase, and the new last name must show on the same
    // object afterwards.
    const FighterPointer fighter = Gym::Current()->OwnedFighters().front();
    ScreensManager::Instance().Open(Screens::Recruit_CustomizationScreen, fighter);
    world->Run(0.5);
    auto& items = Find<ui::ListView>("items");
    // Counts the unlocked lines at the top and so ends at the index of the first locked one; the
    // veteran needs at least one locked line. With three unlocked lines, 0 to 2, it becomes 3, and
    // headings are expected at 0 and 3 only.
    int locked = 0;
    while (items.EntryAt<WardrobeLine>(locked).items.front().isUnlocked)
        ++locked;
    for (int i = 0; i < items.Count(); ++i)
        EXPECT_EQ(items.EntryAt<WardrobeLine>(i).isFirst, i == 0 || i == locked) << "each kind has one heading";
    items.GoTo(locked);
    world->Run(0.1);
    Photograph("wardrobe");
    const SceneObject& wheel = *ScreensManager::Instance().CurrentScreen()->Object().FindDeepChild("clothesComing");
    EXPECT_TRUE(StepUntil([&] { return !wheel.ActiveSelf(); })) << "the clothes are loaded";
    // Picks from the first locked line, because only something not yet owned gives the checkout a
    // price.
    items.RowAt(locked)->Object().GetComponentInChildren<CustomizationGridItem>()->Press();
    Find<ui::ListView>("tabs").RowAt(0)->Press();
    world->Run(0.1);
    Find<ui::TextInput>("lastName").SetValue("Pemberton");
    Click("wear");
    world->Run(0.5);
    Photograph("checkout");
    // Price and balances are copied before buying, as the checkout closes and the balances change.
    // If a currency stood at 500 and the price is 120, 380 must remain; the loop below checks this
    // for every currency in the price.
    const ItemIdCounts price = PopupSystem::Instance().GetPopup<CheckoutPanel>()->Subject().session->GetTotalPrice();
    const ItemIdCounts before = UserController::UserEconomy().GetUserCurrencies();
    ASSERT_FALSE(price.empty());
    Click("buy");
    ASSERT_TRUE(StepUntil([&] { return IsShown("confirmButton"); }));
    Click("confirmButton");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Main); }));
    EXPECT_EQ(fighter->LastName(), "Pemberton");
    for (const ItemIdCount& paid : price)
        EXPECT_EQ(UserController::UserEconomy().GetCurrencyItem(paid.ItemId).Count,
                  std::ranges::find(before, paid.ItemId, &ItemIdCount::ItemId)->Count - paid.Count);

    ScreensManager::Instance().Open(Screens::Roster_Index);
    world->Run(0.5);
    Click("recruit");
    world->Run(0.5);
    // Finds the component anew at each call, because the page is left and entered again between
    // the two readings.
    const auto body = [&] {
        const AppearanceData& look = Find<SkinAndWeight>("choices").Look();
        return std::pair(look.SkinType, look.Weight);
    };
    const auto made = body();
    Click("proceed");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Recruit_CustomizationScreen); }));
    world->Run(0.5);
    Press(Key::Escape);
    ASSERT_TRUE(StepUntil([&] { return IsShown("skintypeSlider"); }));
    EXPECT_EQ(body(), made) << "going back keeps the fighter";
    world->Run(0.5);
    Click("proceed");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Recruit_CustomizationScreen); }));
    world->Run(0.5);
    Click("proceed");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Recruit_ChooseFighterPathScreen); }));
    world->Run(0.5);
    auto& paths = Find<ui::ListView>("paths");
    // The last path opens the distribution of points instead of offering a ready background to
    // sign with.
    paths.RowAt(paths.Count() - 1)->Press();
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Recruit_PointsDistribution); }));
    world->Run(0.5);
    const auto pointsLeft = [&] { return Find<ui::Label>("pointsLeft").Text(); };
    // The text before any point is spent. One plus must change it, and one minus must bring back
    // exactly this text.
    const std::string all = pointsLeft();
    Click("more");
    EXPECT_NE(pointsLeft(), all) << "each plus uses a point";
    Click("less");
    EXPECT_EQ(pointsLeft(), all);
    Click("randomize");
    Photograph("custom-points");
    // Points have been given out by now, so the back key must ask first. Cancelling has to keep
    // the page open, because accepting the points below happens there.
    Press(Key::Escape);
    ASSERT_TRUE(StepUntil([&] { return IsShown("cancelButton"); })) << "the player is warned before losing points";
    world->Run(0.4);
    Click("cancelButton");
    world->Run(0.5);
    EXPECT_TRUE(IsAt(Screens::Recruit_PointsDistribution));
    Click("accept");
    world->Run(0.5);
    // Counted before the confirmation, since that is the press that signs the fighter.
    const std::size_t team = Gym::Current()->AllFighters().Size();
    Click("confirmButton");
    ASSERT_TRUE(StepUntil([&] { return Gym::Current()->AllFighters().Size() > team; }));
    EXPECT_TRUE(StepUntil([&] { return IsAt(Screens::Roster_Index); }));
    EXPECT_TRUE(StepUntil([&] { return IsShown("occasion"); }));
}

// Claims the bonus fighter from its popup, which leads straight to the customization, and lets a
// link to the inbox arrive while the signing is under way. The link must neither disturb the
// signing nor get lost.
TEST_F(RecruitTest, APromisedFighterIsRecruitedOnce) {
    EnterGymAsVeteran();
    const std::size_t team = Gym::Current()->AllFighters().Size();
    PopupSystem::Instance().Show(Popups::BonusFighterPopup);
    world->Run(0.5);
    Photograph("bonus-fighter");
    Click("activeClaimButton");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Recruit_CustomizationScreen); }))
        << "the player has chosen looks and weight already";
    world->Run(0.5);
    Click("proceed");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Recruit_ChooseFighterPathScreen); }));
    world->Run(0.5);
    Find<ui::ListView>("paths").RowAt(0)->Press();
    Click("choose");
    // Arrives right after the press, before the team has grown, which is the moment when a change
    // of screen would do most harm.
    Application::Get().OnLink("hollowgrip://inbox");
    ASSERT_TRUE(StepUntil([&] { return Gym::Current()->AllFighters().Size() > team; }));
    ASSERT_TRUE(StepUntil([&] { return IsShown("RecruitSuccessPopup"); }));
    // Gives the link a full second in which it could wrongly open the inbox over the popup.
    world->Run(1);
    EXPECT_TRUE(IsAt(Screens::Main)) << "the link waits until the player has seen the fighter";
    Click("next");
    EXPECT_TRUE(StepUntil([&] { return IsAt(Screens::Social_Inbox); }));
    EXPECT_EQ(UserController::UserBonuses().BonusFighterClaimState(), BonusFighterClaimState::Claimed);
}

}
}
