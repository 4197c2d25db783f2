/*
 * Plays the card features of the game through its screens and checks the outcome in the player's
 * data: buying scrolls and drawing, upgrading, rerolling, equipping, melting, the store and the
 * tutorial. Each test enters the gym first, then alternates between input (Click, Press, a handler
 * of a page) and waiting, because the results come back from requests. StepUntil waits for a
 * condition, while world->Run lets a fixed time pass. Pull prepares special replies and must come
 * before the click that sends the request. Amounts are read before an action, so that the change
 * can be compared afterwards.
 */
#include "PlayedGame.h"

#include "base/core/Texts.h"
#include "base/ui/ListView.h"
#include "client/disciplines/DisciplinesController.h"
#include "client/disciplines/Screens.h"
#include "client/disciplines/views/BaseDisciplineGridScreen.h"
#include "client/disciplines/views/DisciplinesCollectionPopup.h"
#include "client/disciplines/views/MassRecyclePopup.h"
#include "client/disciplines/views/UnlockedDiscipline.h"
#include "client/fighters/NavigationBundlesHelper.h"
#include "client/fighters/PageScreens.h"
#include "client/gym/Gym.h"
#include "client/hub/Places.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/quests/FeaturesTutorialController.h"
#include "client/quests/NavigationQuestsGuideHelper.h"
#include "shared/data/Storage.h"
#include "shared/tables/QuestGSI.h"
#include "texts/Disciplines.h"

#include <algorithm>

namespace tolvex {
namespace {

// An experienced player and their cards.
struct CardsTest : PlayedGame {
    bool IsAt(VekScreen_Type type) const { return ScreensManager::Instance().CurrentScreenTypeIs(type); }
    // Returns the first match that is active in the hierarchy, so hidden objects of the same name
    // are skipped. It throws instead of using ASSERT, because the fatal gtest macros need a
    // function that returns void and this one returns a reference. The tests mostly call it anew
    // after a page has changed instead of keeping the reference.
    template<class T>
    T& Find(const std::string& name) {
        for (T* one : world->FindComponents<T>())
            if (one->Object().Name() == name && one->Object().ActiveInHierarchy()) return *one;
        throw std::runtime_error("There is no " + name);
    }
    void EnterGym() {
        ASSERT_NO_FATAL_FAILURE(EnterGymAs("veteran"));
        world->Run(0.5);
    }
    // Simulates a killed and restarted program.
    void KillAndReturn() { EnterGym(); }
    // Checks after a short run that the screen really became the current one. The subject tells
    // the screen what to show first, such as the ID of a card; without one an empty Subject is
    // passed.
    void Open(VekScreen_Type screen, const Subject& subject = {}) {
        ScreensManager::Instance().Open(screen, subject);
        world->Run(0.5);
        ASSERT_TRUE(IsAt(screen));
    }
    // Waits until nothing covers the screen.
    void Calm() {
        const PopupSystem& popups = PopupSystem::Instance();
        // Ordinary and blocking popups are asked about separately, so both must be gone. The short
        // run afterwards gives the screen below time before the next click.
        ASSERT_TRUE(StepUntil([&] { return !popups.IsShowingPopup() && !popups.IsBlockingPopupActive(); }));
        world->Run(0.3);
    }
    // Waits for the popup before clicking, so it can directly follow the click that causes the
    // question. The run in between lets the popup settle.
    void Confirm() {
        ASSERT_TRUE(StepUntil([&] { return PopupSystem::Instance().CurrentOpenPopup(); }));
        world->Run(0.4);
        Click("confirmButton");
    }
    static UserDisciplines& Cards() { return UserController::UserDisciplines(); }
    // Picks the first owned card that passes the test, or null if there is none. Callers assert
    // the result at once, so a player who lacks a suitable card fails the test there and not at a
    // later dereference.
    static DisciplinePointer Some(const std::function<bool(const UserDiscipline&)>& test) {
        for (const auto& card : Cards().GetUserOwnedDisciplines())
            if (test(*card)) return card;
        return nullptr;
    }
    // Works in two passes. The first finds the card among all entries of the list and scrolls to
    // it; the second looks for its row by ID among the rows that the list has then. The index of
    // an entry isn't used for the row. A card that is in neither fails the test.
    void Choose(const DisciplinePointer& card) {
        auto& cards = Find<ui::ListView>("cards");
        for (int i = 0; i < cards.Count(); ++i)
            if (cards.EntryAt<GridCard>(i).card == card) cards.GoTo(i, 0.5F);
        world->Run(0.3);
        for (const auto& row : cards.Rows())
            if (row->Id() == card->Id) return row->Press();
        FAIL() << "this card isn't listed";
    }
};

TEST_F(CardsTest, TenCardsBoughtWithScrollsSurviveAKilledProgram) {
    EnterGym();
    ASSERT_EQ(Owned(CurrencyType::DisciplineCommonKnowledgeScrolls), 3);
    const std::size_t before = Cards().GetUserOwnedDisciplines().size();
    const std::int32_t credits = Owned(CurrencyType::Credits);
    // The dot is on before the visit, goes off once the screen is open, and comes back when the
    // purchase brings new scrolls, even though the screen is still the same.
    EXPECT_TRUE(DisciplinesController::ShouldShowRedDotOnGacha());
    Open(Screens::Disciplines_GachaScreen);
    EXPECT_FALSE(DisciplinesController::ShouldShowRedDotOnGacha());
    Photograph("scrolls");
    Click("drawTen");
    Confirm();
    // Ten draws need ten scrolls and the player has 3, so exactly 7 are bought. At 12 credits
    // each, that costs 84.
    ASSERT_TRUE(StepUntil([&] { return Owned(CurrencyType::DisciplineCommonKnowledgeScrolls) == 10; }));
    EXPECT_EQ(Owned(CurrencyType::Credits), credits - 7 * 12);
    EXPECT_TRUE(DisciplinesController::ShouldShowRedDotOnGacha()) << "new scrolls arrived";
    world->Run(3);
    Photograph("scrolls-bought");
    Click("okayButton");
    Calm();

    // Fixes the rarities of the next draw, so that the loop and the checks below can rely on
    // positions: indices 0 to 6 are common or epic, and index 7 is the legendary card.
    Pull(
        R"({"draw": ["Common", "Common", "Epic", "Common", "Common", "Epic", "Common", "Legendary", "Common", "Common"]})");
    Click("drawTen");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Disciplines_DisciplinesUnlockScreen); }));
    world->Run(0.5);
    Photograph("cards-deck");
    Click("deck");
    world->Run(2);
    const auto hand = world->FindComponents<UnlockedDiscipline>();
    ASSERT_EQ(hand.size(), 10U);
    // Stops before the legendary card. A run of 0.9 is enough for each of these to be revealed,
    // whereas the legendary one is still turning after 1.
    for (std::size_t i = 0; i < 7; ++i) {
        hand[i]->Press();
        world->Run(0.9);
        EXPECT_EQ(hand[i]->CurrentState(), UnlockedDiscipline::State::Revealed) << i;
    }
    Photograph("cards-three-hidden");
    hand[7]->Press();
    world->Run(1);
    EXPECT_EQ(hand[7]->CurrentState(), UnlockedDiscipline::State::Turning) << "a legendary card turns slowly";
    Photograph("cards-legendary-turns");
    // Pressed while card 7 is still turning, and checked without letting time pass, so the press
    // itself must have been ignored.
    hand[8]->Press();
    EXPECT_EQ(hand[8]->CurrentState(), UnlockedDiscipline::State::Secret) << "other cards wait for it";
    world->Run(2);
    Photograph("cards-legendary");

    // The last card was never pressed. All ten must still be owned after the restart, since
    // ownership comes from the draw and not from the turning of the cards.
    KillAndReturn();
    EXPECT_EQ(Cards().GetUserOwnedDisciplines().size(), before + 10);
}

// The scrolls arrive with the reload after the lost response, while the player is asked again.
TEST_F(CardsTest, ScrollsAreBoughtOnceEvenIfTheResponseWasLost) {
    EnterGym();
    const std::int32_t credits = Owned(CurrencyType::Credits);
    Open(Screens::Disciplines_GachaScreen);
    // Applies to one request only, so a later purchase would be answered as usual and could charge
    // the player a second time.
    Pull(R"({"path": "GameRequest/BuyDisciplineCommonKnowledgeScrolls", "times": 1, "body": ""})");
    Click("drawTen");
    Confirm();
    ASSERT_TRUE(StepUntil([&] { return IsShown("okayButton"); }));
    Click("okayButton");
    Click("drawTen");
    // The order matters: the second question is already open when the scrolls arrive, and only
    // then is it confirmed. Confirming earlier would test an ordinary second purchase instead.
    ASSERT_TRUE(StepUntil([&] { return Owned(CurrencyType::DisciplineCommonKnowledgeScrolls) == 10; }));
    Confirm();
    world->Run(1);
    EXPECT_FALSE(PopupSystem::Instance().IsShowingPopup()) << "nothing has failed";
    // One purchase of 7 scrolls costs 84 credits. A repeated one would have taken 168.
    EXPECT_EQ(Owned(CurrencyType::Credits), credits - 7 * 12);
}

TEST_F(CardsTest, ARerollCanBeChosenAfterARestartAndStaysWithItsFighter) {
    EnterGym();
    // The card is one level below its maximum, so a single upgrade completes it and the reroll can
    // follow. It is common, so its price is paid in CommonDisciplinePoints, and it is equipped, so
    // the end of the test can check the fighter.
    const DisciplinePointer worn = Some([](const UserDiscipline& card) {
        return card.IsEquipped() && card.Rarity == DisciplineRarity::Common && card.Level + 1 == card.MaxLevel();
    });
    ASSERT_TRUE(worn);
    // Kept as a plain number, because it is compared after the restart, and then with a different
    // card.
    const std::int64_t wearer = *worn->FighterID;
    Open(Screens::Disciplines_DisciplinesCollectionScreen, std::optional(worn->Id));
    Photograph("collection");
    Click("upgrade");
    world->Run(0.5);
    Photograph("card-upgrade");
    // Points and price are both read before the click, as the upgrade changes the balance and the
    // level of this same card.
    const std::int32_t points = Owned(CurrencyType::CommonDisciplinePoints);
    const ItemIdCounts price = worn->UpgradeCost();
    Find<UpgradeSection>("upgrading").OnUpgradeClicked();
    ASSERT_TRUE(StepUntil([&] { return worn->IsMaxedLevel(); }));
    EXPECT_EQ(Owned(CurrencyType::CommonDisciplinePoints), points - price.front().Count);
    world->Run(1.5);
    PopupSystem::Instance().HidePopup<DisciplinesCollectionPopup>();
    world->Run(0.5);
    // Reads the levels in the order of the list and accepts descending ones. Equal neighbours are
    // fine: 5, 5, 3 is sorted, while 3, 5 isn't. The list is looked up on every call, so the check
    // can be repeated after a new sorting.
    const auto areSorted = [&] {
        const auto& cards = Find<ui::ListView>("cards");
        std::vector<std::int32_t> levels;
        for (int i = 0; i < cards.Count(); ++i)
            levels.push_back(cards.EntryAt<GridCard>(i).card->Level);
        return std::ranges::is_sorted(levels, std::greater());
    };
    EXPECT_FALSE(areSorted()) << "cards keep their places during editing";
    // Selecting the value that is already selected is enough to sort again, which moves the
    // upgraded card to its new place.
    auto& sorting = Find<ui::DropDownGrid>("sorting");
    sorting.ValueSelected(*sorting.GetSelectedValue());
    world->Run(0.5);
    EXPECT_TRUE(areSorted());

    Click("reroll");
    world->Run(0.5);
    auto& popup = *PopupSystem::Instance().GetPopup<DisciplinesCollectionPopup>();
    // No stat is selected yet, so this click must lead to a message and not to a reroll.
    Find<RerollSection>("rerolling").OnRerollClicked();
    world->Run(0.5);
    EXPECT_TRUE(Reads(ScriptLocalization::Screens_DisciplinesRerollPopup::YouMustSelectStat));
    Click("okayButton");
    world->Run(0.5);
    Find<ui::ListView>("stats").RowAt(1)->Press();
    // The text is taken before the reroll, because the choice must show the old stat next to the
    // new ones, both now and after the restart.
    const std::string oldStat = worn->DisciplineStats.at(2).GetStatSummaryString();
    Pull(R"({"path": "GameRequest/DisciplineReroll", "times": 1, "body": ""})");
    Find<RerollSection>("rerolling").OnRerollClicked();
    ASSERT_TRUE(StepUntil([&] { return IsShown("okayButton"); }));
    Click("okayButton");
    // The three offers arrive although the reply to the reroll was replaced, so the reroll did
    // take place on the server. The next click then has to show these offers.
    ASSERT_TRUE(StepUntil([&] { return Cards().GetAllRerollDisciplines().size() == 3; }));
    Find<RerollSection>("rerolling").OnRerollClicked();
    world->Run(0.5);
    EXPECT_TRUE(Reads(oldStat));
    Photograph("card-reroll-choice");
    // Hiding is refused as long as offers are pending, hence the popup is still active afterwards.
    popup.Hide();
    world->Run(0.5);
    EXPECT_TRUE(popup.IsActive()) << "the player must choose";

    KillAndReturn();
    // The popup is fetched again, since the reference from before the restart belongs to the
    // earlier run. Nothing is clicked here: the choice has to appear by itself.
    ASSERT_TRUE(StepUntil([&] { return PopupSystem::Instance().GetPopup<DisciplinesCollectionPopup>(); }));
    world->Run(0.5);
    EXPECT_TRUE(Reads(oldStat)) << "the hub asks again";
    auto& offers = Find<ui::ListView>("newStats");
    // Each offer has an ID of its own, and the chosen one becomes the ID of the kept card. It is
    // read before the choice, which empties the list of offers.
    const std::int64_t second = offers.EntryAt<ShownStat>(1).Id;
    offers.RowAt(1)->Press();
    Photograph("card-reroll-chosen");
    Find<RerollKeepSection>("choosing").OnKeepNew();
    ASSERT_TRUE(StepUntil([&] { return Cards().GetAllRerollDisciplines().empty(); }));
    // The link is checked from both sides: a slot of the fighter must hold the new ID, and the new
    // card must name the fighter who wore the old one.
    const FighterPointer fighter = Gym::Current()->GetFighter(wearer);
    EXPECT_TRUE(std::ranges::any_of(fighter->Disciplines(),
                                    [&](const auto& slot) { return slot.second.DisciplineId == second; }));
    EXPECT_EQ(Cards().GetDiscipline(second)->FighterID, wearer);
}

// The first choice doesn't reach the server. Until the player chooses again, the card can't be changed otherwise.
TEST_F(CardsTest, ARerolledCardStaysChosenAndInItsPlace) {
    EnterGym();
    // Only a maxed card is suitable for the reroll. It must also be unequipped, so that being worn
    // isn't what keeps it out of the mass recycling below.
    const DisciplinePointer card = Some([](const UserDiscipline& one) {
        return one.IsMaxedLevel() && !one.IsEquipped() && one.Rarity != DisciplineRarity::Legendary;
    });
    ASSERT_TRUE(card);
    Open(Screens::Disciplines_DisciplinesCollectionScreen, std::optional(card->Id));
    const auto& cards = Find<ui::ListView>("cards");
    // Gives the index of the chosen card in the list, or Count() if no entry has its ID. It
    // compares by ID because the chosen ID changes when an offer is kept.
    const auto placeOfChosen = [&] {
        int place = 0;
        while (place < cards.Count() && cards.EntryAt<GridCard>(place).Id != cards.Chosen())
            ++place;
        return place;
    };
    Click("reroll");
    world->Run(0.5);
    Find<ui::ListView>("stats").RowAt(1)->Press();
    Find<RerollSection>("rerolling").OnRerollClicked();
    ASSERT_TRUE(StepUntil([&] { return Cards().GetAllRerollDisciplines().size() == 3; }));
    world->Run(0.5);

    // Makes the first choice fail once. The offers therefore stay pending, while the next
    // DisciplineKeep is answered as usual.
    Pull(R"({"path": "GameRequest/DisciplineKeep", "times": 1, "status": 500})");
    Find<ui::ListView>("newStats").RowAt(0)->Press();
    Find<RerollKeepSection>("choosing").OnKeepNew();
    ASSERT_TRUE(StepUntil([&] { return PopupSystem::Instance().CurrentOpenPopup(); }));
    PopupSystem::Instance().HideMessagePopup();
    Click("many");
    world->Run(0.5);
    // Several toggles can have this name, so all the visible ones are set. The recycling then
    // covers as much as possible, and the card with pending offers must survive it.
    for (ui::Toggle* const tick : world->FindComponents<ui::Toggle>())
        if (tick->Object().Name() == "tick" && tick->Object().ActiveInHierarchy()) tick->SetValue(true);
    PopupSystem::Instance().GetPopup<MassRecyclePopup>()->OnMassRecycle();
    Confirm();
    ASSERT_TRUE(StepUntil([&] { return IsShown("GenericRewardPopup"); }));
    PopupSystem::Instance().HidePopup<MassRecyclePopup>();
    Calm();
    // Measured only after the recycling, because melted cards leave the list and move the others
    // up. From here on the place must not change.
    const int place = placeOfChosen();
    // With offers pending, this click leads back to the choice, which is why newStats can be read
    // next.
    Click("protect");
    world->Run(0.5);
    // The failed attempt used offer 0, so taking offer 1 shows that the second choice is the one
    // that counts.
    const std::int64_t chosen = Find<ui::ListView>("newStats").EntryAt<ShownStat>(1).Id;
    Find<ui::ListView>("newStats").RowAt(1)->Press();
    Find<RerollKeepSection>("choosing").OnKeepNew();
    ASSERT_TRUE(StepUntil([&] { return Cards().GetAllRerollDisciplines().empty(); }));
    // The selection has to follow the card to its new ID, and the new card has to stand where the
    // old one stood.
    EXPECT_EQ(cards.Chosen(), chosen);
    EXPECT_EQ(placeOfChosen(), place);
}

TEST_F(CardsTest, AnUnequippedCardIsUsableAgainAfterItsCooldown) {
    EnterGym();
    const DisciplinePointer worn = Some([](const UserDiscipline& card) {
        return DisciplinesController::GetEquippedDisciplineCooldownSeconds(card) > 0;
    });
    ASSERT_TRUE(worn);
    // Read while the card is still equipped, since this is the time it will sleep after being
    // taken off.
    const std::int32_t sleep = DisciplinesController::GetEquippedDisciplineCooldownSeconds(*worn);
    Open(Screens::Disciplines_DisciplinesEquipScreen, SelectedDiscipline{DisciplinesController::WearerOf(*worn)});
    Photograph("equip");
    Choose(worn);
    world->Run(0.5);
    Photograph("equip-card");
    Click("unequip");
    Confirm();
    ASSERT_TRUE(StepUntil([&] { return worn->IsDormant(); }));
    world->Run(0.5);
    // The card is chosen again after it was taken off, so that the slot button reflects its new
    // state.
    Choose(worn);
    world->Run(0.5);
    EXPECT_FALSE(Find<ui::Button>("firstSlot").Interactable());
    Photograph("equip-card-sleeps");
    // Two seconds more than the cooldown, so that the test doesn't depend on the exact moment at
    // which it ends.
    Advance(sleep + 2);
    ASSERT_TRUE(StepUntil([&] { return Find<ui::Button>("firstSlot").Interactable(); }));
    Click("firstSlot");
    EXPECT_TRUE(StepUntil([&] { return worn->IsEquipped(); }));
}

TEST_F(CardsTest, TheGamePlanTellsTheEffectsOfBothCards) {
    EnterGym();
    const auto hasBoth = [](const FighterPointer& fighter) {
        return std::ranges::count_if(fighter->Disciplines(),
                                     [](const auto& slot) { return slot.second.DisciplineId.has_value(); }) == 2;
    };
    // The list is stored in a variable because the iterator found in it is used until the end of
    // the test.
    const auto fighters = Gym::Current()->OwnedFighters();
    const auto fighter = std::ranges::find_if(fighters, hasBoth);
    ASSERT_NE(fighter, fighters.end());
    NavigationBundlesHelper::Open({.fighter = *fighter, .firstPage = Screens::Fighter_Tactics_Tactics});
    world->Run(1);
    Click("first");
    ASSERT_TRUE(StepUntil([&] { return IsShown("FighterInfoDisciplineDetails"); }));
    // There is no click inside the loop, so the descriptions of both cards must be visible at the
    // same time.
    for (const auto& [place, slot] : (*fighter)->Disciplines())
        EXPECT_TRUE(Reads(Cards().GetDiscipline(slot.DisciplineId)->GetDisciplineTypeDescription())) << place;
    Photograph("plan-cards");
}

TEST_F(CardsTest, TheFirstLessonLeadsFromTheHubThroughTheCollection) {
    EnterGym();
    FeaturesTutorialController::StartFeatureTutorial(Unlocks::Disciplines);
    // Waits for the message with this number. For step 3 the key is
    // "Tutorial/Unlocks/Disciplines/Message_3".
    const auto hears = [&](int step) {
        return StepUntil(
            [&] { return Reads(Texts::Get("Tutorial/Unlocks/Disciplines/Message_" + std::to_string(step))); });
    };
    const auto confirm = [&] {
        world->Run(0.5);
        Click("confirmButton");
    };
    // The first message comes while the player is still in the gym. The draw screen opens only
    // once it is confirmed.
    Places::Enter(Place::DisciplineAcademy);
    ASSERT_TRUE(hears(1));
    EXPECT_TRUE(IsInGym());
    confirm();
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Disciplines_GachaScreen); }));
    ASSERT_TRUE(hears(2));
    KillAndReturn();
    Places::Enter(Place::DisciplineAcademy);
    // After the restart the tutorial continues with message 2, without repeating the first one.
    ASSERT_TRUE(hears(2)) << "closing the game doesn't end the tutorial";
    Photograph("cards-lesson-scrolls");
    // Ten cards can't be drawn during this lesson, so the deck that follows holds a single card
    // and front() is the one to press.
    EXPECT_FALSE(Find<ui::Button>("drawTen").Interactable());
    Click("drawOne");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Disciplines_DisciplinesUnlockScreen); }));
    world->Run(2);
    world->FindComponents<UnlockedDiscipline>().front()->Press();
    world->Run(3);
    Photograph("card-alone");
    EXPECT_FALSE(Find<ui::Button>("drawAgain").Interactable()) << "the tutorial leads elsewhere";
    Press(Key::Escape);
    ASSERT_TRUE(hears(3));
    Click("cards");
    ASSERT_TRUE(hears(4));
    world->Run(0.3);
    Photograph("cards-lesson-4");
    EXPECT_FALSE(Find<ui::Button>("many").Interactable()) << "the player must choose a card";
    Find<ui::ListView>("cards").Rows().front()->Press();
    // Message 4 is answered by pressing a card, whereas messages 5 to 8 each need a confirmation.
    // The tutorial is finished after the eighth.
    for (int step = 5; step <= 8; ++step) {
        ASSERT_TRUE(hears(step));
        Photograph("cards-lesson-" + std::to_string(step));
        confirm();
    }
    EXPECT_TRUE(FeaturesTutorialController::IsTutorialFinished(Unlocks::Disciplines));
    EXPECT_TRUE(Find<ui::Button>("many").Interactable() && Find<ui::Button>("more").Interactable());

    // Starts the same tutorial again while the collection is already open, a page it normally
    // reaches only with message 4. Its restrictions must not apply here yet.
    FeaturesTutorialController::StartFeatureTutorial(Unlocks::Disciplines);
    Find<ui::ListView>("cards").Rows().front()->Press();
    EXPECT_TRUE(Find<ui::Button>("more").Interactable()) << "also before the tutorial reaches this page";
    // The first Escape leaves the collection and brings message 2, and only the second one ends
    // the tutorial.
    Press(Key::Escape);
    ASSERT_TRUE(hears(2)) << "this visit doesn't end the tutorial";
    Press(Key::Escape);
    EXPECT_TRUE(StepUntil([] { return FeaturesTutorialController::IsTutorialFinished(Unlocks::Disciplines); }))
        << "leaving ends the tutorial";
}

TEST_F(CardsTest, AChapterSendsThePlayerToAFighterWithoutACard) {
    EnterGym();
    // The last fighter is emptied, so a guide that simply took the first one would be noticed.
    const FighterPointer fighter = Gym::Current()->OwnedFighters().back();
    // A slot counts as empty both when it has no ID and when the ID is 0.
    const auto isFilled = [](const auto& slot) { return slot.second.DisciplineId.value_or(0) != 0; };
    // Goes through a copy of the slots, because unequipping changes the fighter's own ones while
    // the loop is running.
    for (const auto& slot : std::map(fighter->Disciplines()))
        if (isFilled(slot)) DisciplinesController::UnequipDiscipline(slot.first, fighter->ID(), {});
    ASSERT_TRUE(StepUntil([&] { return std::ranges::none_of(fighter->Disciplines(), isFilled); }));
    const auto row = Storage::GetGrid<QuestGSI>()->First(&QuestGRSI::Action, QuestAction::HaveDisciplineOnXFighters);
    NavigationQuestsGuideHelper::SetupQuestGuide(UserQuest({.QuestStatus = QuestStatus::InProgress}, row));
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Disciplines_DisciplinesEquipScreen); }));
    EXPECT_TRUE(Reads(ScriptLocalization::Screens_DisciplineEquipScreen::FighterNamesSlots(fighter->FirstName())))
        << "others wear a card and have an empty slot, but a second card doesn't help";
}

TEST_F(CardsTest, MeltsAllCommonCardsExceptTheProtectedOne) {
    EnterGym();
    const auto isFree = [](const UserDiscipline& card) {
        return card.Rarity == DisciplineRarity::Common && !card.IsEquipped();
    };
    // The kept card meets the same conditions as those to be melted, so nothing but its protection
    // can save it.
    const DisciplinePointer kept = Some(isFree);
    ASSERT_TRUE(kept);
    Open(Screens::Disciplines_DisciplinesCollectionScreen, std::optional(kept->Id));
    Click("protect");
    ASSERT_TRUE(StepUntil([&] { return kept->MassRecycleLocked; }));
    std::int32_t value = 0;
    std::size_t melted = 0;
    // Adds up the expected reward before anything is melted. For example, three free cards worth
    // 10 points each give a value of 30 and a melted count of 3. Worn cards and the protected one
    // are left out.
    for (const auto& card : Cards().GetUserOwnedDisciplines()) {
        if (!isFree(*card) || card == kept) continue;
        value += card->RecycleReward().front().Count;
        ++melted;
    }
    const std::size_t before = Cards().GetUserOwnedDisciplines().size();
    const std::int32_t points = Owned(CurrencyType::CommonDisciplinePoints);
    Click("many");
    world->Run(0.5);
    Click("tick");
    Photograph("recycle-many");
    PopupSystem::Instance().GetPopup<MassRecyclePopup>()->OnMassRecycle();
    Confirm();
    ASSERT_TRUE(StepUntil([&] { return Cards().GetUserOwnedDisciplines().size() == before - melted; }));
    EXPECT_EQ(Owned(CurrencyType::CommonDisciplinePoints), points + value);
    // Compares pointers, so the card must still be the same object and not merely one with an
    // equal ID.
    EXPECT_EQ(Cards().GetDiscipline(kept->Id), kept);
}

TEST_F(CardsTest, TheStoreShowsOnlyNewOffersWhenItsWindowEnds) {
    EnterGym();
    Open(Screens::Disciplines_DisciplineStoreScreen);
    Calm();
    // The pointer is kept to follow this card from the offer to the player's collection. Waiting
    // for IsUserOwned below also proves that the clicked offer was this one.
    const DisciplinePointer bought = Cards().GetStoreDiscipline(DisciplineRarity::Epic).front();
    Click("offer");
    world->Run(0.5);
    Photograph("store-card");
    Click("firstChoice");
    ASSERT_TRUE(StepUntil([&] { return bought->IsUserOwned(); }));
    world->Run(1);
    Photograph("store-half-bought");
    Advance(8 * 3600);
    // Both conditions are needed. Three epic offers alone could still be the old ones, with the
    // bought card among them.
    ASSERT_TRUE(StepUntil(
        [&] { return !bought->IsStoreCard && Cards().GetStoreDiscipline(DisciplineRarity::Epic).size() == 3; }));
    for (const auto rarity : {DisciplineRarity::Epic, DisciplineRarity::Legendary}) {
        const auto offers = Cards().GetStoreDiscipline(rarity);
        EXPECT_EQ(offers.size(), 3U);
        EXPECT_TRUE(std::ranges::all_of(offers, [](const auto& card) { return card->Temporary; }));
    }
}

TEST_F(CardsTest, NobodyPaysForNewOffersThatComeForFree) {
    EnterGym();
    Open(Screens::Disciplines_DisciplineStoreScreen);
    Calm();
    const std::int32_t credits = Owned(CurrencyType::Credits);
    Click("refresh");
    ASSERT_TRUE(StepUntil([&] { return IsShown("confirmButton"); }));
    // Eight hours pass while the question about paying is open. The delayed reply leaves a period
    // in which the free cards are still loading, and the confirmation has to fall into it.
    Advance(8 * 3600, R"(, "path": "GameRequest/GetDisciplines", "times": 1, "delay": 2000)");
    ASSERT_TRUE(StepUntil([] { return PopupSystem::Instance().IsBlockingPopupActive(); })) << "new cards are loading";
    Confirm();
    Calm();
    // Compared with the balance from before the refresh was clicked: the confirmed question must
    // no longer cost anything once the new offers come for free.
    EXPECT_EQ(Owned(CurrencyType::Credits), credits);
}

}
}
