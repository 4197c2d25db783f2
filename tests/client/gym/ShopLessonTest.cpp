/*
 * Walks a player through the shop lesson, in which a first trainer and a first machine are free,
 * and checks how ShopGuide's step moves with what the player does. Most tests put the lesson at a
 * chosen step, open a page, press its buttons and wait for the outcome, as hiring and buying take
 * some frames to settle. The free machine is used up by the purchase itself, wherever it is made,
 * while the lesson still waits for a trainer. Other tests compare the shown price with the gold
 * spent, and check pages outside the lesson.
 */
#include "base/ui/Button.h"
#include "base/ui/ListView.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/gym/EquipmentScreens.h"
#include "client/gym/Gym.h"
#include "client/gym/ItemGSIExt.h"
#include "client/gym/Screens.h"
#include "client/gym/ShownItem.h"
#include "client/gym/views/ItemView.h"
#include "client/gym/views/shop/ShopGuide.h"
#include "client/language/LanguageSource.h"
#include "client/player/GameMoments.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserGymData.h"
#include "client/player/UserUnlocks.h"
#include "client/quests/FeaturesTutorialController.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/TutorialHighlight.h"
#include "client/training/Screens.h"
#include "client/training/TrainingController.h"
#include "client/training/TrainingHooks.h"
#include "client/training/views/TrainingComponentModule.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/tables/GymTypeGSI.h"
#include "support/GameClient.h"

#include <gmock/gmock.h>

namespace tolvex {
namespace {

// Reports success at once, so whatever waits for this step goes on without a player who places the
// item.
STAND_IN_FOR(PutUpInGym, [](std::int64_t, const Delegate<bool>& done) { done(true); });

// The player `veteran` needs a trainer of the first tier.
struct ShopLessonTest : GameClient {
    ShopLessonTest() {
        VekServiceRegistar::RegisterAndRunAllServices();
        Texts::SetProvider(std::make_shared<LanguageSource>("LocKitLanguages"));
        Application::Get().SetScreen({1920, 1080});
        Login("veteran");
        LoginBatchReceived(Ask(Operations::LoginBatchOp));
        UserController::UserGymData()->OwnedGyms = {1}; // trainers depend on the gym
    }

    // Looks only in the current screen, so the content of popups needs its own lookup. The name
    // has to exist there.
    static SceneObject& Part(const std::string& name) {
        return *ScreensManager::Instance().CurrentScreen()->Object().FindDeepChild(name);
    }
    // Names of the enabled buttons.
    static std::vector<std::string> Open(std::initializer_list<const char*> names) {
        std::vector<std::string> open;
        for (const char* name : names)
            if (Part(name).GetComponent<ui::Button>()->Interactable()) open.emplace_back(name);
        return open;
    }
    // Calls OnClick without a look at Interactable, which the tests check on their own where it
    // matters. The half second lets the page or popup that follows appear.
    void Press(SceneObject& button) {
        button.GetComponent<ui::Button>()->OnClick();
        world->Run(0.5);
    }
    // The only enabled row of the list.
    ui::ListRow* NextRow(const std::string& list) {
        ui::ListRow* next = nullptr;
        for (const Ref<ui::ListRow>& row : Part(list).GetComponent<ui::ListView>()->Rows()) {
            if (!row->GetComponent<ui::Button>()->Interactable()) continue;
            EXPECT_FALSE(next) << "only one row is enabled";
            next = row.Get();
        }
        return next;
    }
    // If the hub opens at once, it also skips the steps after this one.
    static bool HasLeftShop() { return !ShopGuide::IsBetween(ShopGuide::Begin, ShopGuide::Over); }
    bool Stands(VekScreen_Type screen) { return ScreensManager::Instance().CurrentScreenTypeIs(screen); }
};

// The whole lesson in order: find and hire the trainer, return to the shop, then find and buy the
// machine. On the way, the tested choices leave a single button or row enabled, the one that leads
// on.
TEST_F(ShopLessonTest, LeadsToATrainerAndThenToAMachine) {
    const auto ways = {"equipment", "trainers", "coaches", "facilities"};
    FeaturesTutorialController::StartFeatureTutorial(Unlocks::BaseSkills);
    FeaturesTutorialController::ProceedToStepOnFeature(Unlocks::BaseSkills, ShopGuide::FindTrainers);
    ScreensManager::Instance().Open(Screens::Shop_IndexFirst);
    world->Run(0.5);
    EXPECT_THAT(Open(ways), testing::ElementsAre("trainers"));
    Press(Part("trainers"));
    ui::ListRow* const trainer = NextRow("trainers");
    ASSERT_TRUE(trainer);
    EXPECT_EQ(trainer->Id(), 1);
    // The training page shows these prices to players who go there instead.
    const auto machinePrice = [] { return ItemGSIExt::GetItemPrice(*Storage::GetGrid<ItemGSI>()->Get(5)); };
    // An empty price list means free. The lambda asks again on each call, so the same question
    // gives a price once the machine is taken.
    EXPECT_TRUE(Gym::Current()->AllTrainers().At(1)->Price().empty());
    EXPECT_TRUE(machinePrice().empty());
    Press(trainer->Object());
    EXPECT_TRUE(Part("freeIndicator").ActiveSelf());
    EXPECT_TRUE(Part("lessons").GetComponentInChildren<TutorialHighlight>()) << "the tutorial explains them";
    const auto cash = [] { return UserController::UserEconomy().Gold().Count; };
    // Read before the hire and compared after the purchase, so one check covers both gifts.
    const std::int32_t before = cash();
    Press(Part("hireButton"));
    Press(*PopupSystem::Instance().CurrentShowingPopup()->Object().FindDeepChild("confirmButton"));
    // The step changes while the popup about the hire is still open; the press on okayButton then
    // leads back to the shop.
    ASSERT_TRUE(StepUntil([] { return ShopGuide::IsAt(ShopGuide::FindEquipment); }));
    EXPECT_TRUE(Gym::Current()->HiredTrainers().Find(1));
    world->Run(0.5);
    Press(*PopupSystem::Instance().CurrentShowingPopup()->Object().FindDeepChild("okayButton"));
    ASSERT_TRUE(StepUntil([&] { return Stands(Screens::Shop_IndexFirst); }));

    EXPECT_THAT(Open(ways), testing::ElementsAre("equipment"));
    // Gives the page time to fade in, as the alpha is compared with its full value of 1.
    world->Run(0.5);
    EXPECT_EQ(Part("equipment").GetComponent<ui::Widget>()->FinalAlpha(), 1) << "it was disabled while it faded in";
    Press(Part("equipment"));
    EXPECT_THAT(Open({"body", "fight", "rings", "misc"}), testing::ElementsAre("body"));
    Press(Part("body"));
    ui::ListRow* const machine = NextRow("items");
    ASSERT_TRUE(machine);
    EXPECT_EQ(machine->Id(), 5);
    Press(machine->Object());
    EXPECT_TRUE(Part("freeIndicator").ActiveSelf());
    EXPECT_TRUE(ShopGuide::IsAt(ShopGuide::Buy));
    Press(Part("purchase"));
    EXPECT_TRUE(StepUntil(&HasLeftShop));
    EXPECT_EQ(cash(), before) << "both items are free";
    EXPECT_FALSE(machinePrice().empty()) << "the next one isn't";
}

// The training page also leads to the shop.
TEST_F(ShopLessonTest, AMachineTakenBeforeItsTurnDoesNotReplaceTheTrainer) {
    FeaturesTutorialController::StartFeatureTutorial(Unlocks::BaseSkills);
    FeaturesTutorialController::ProceedToStepOnFeature(Unlocks::BaseSkills, ShopGuide::FindTrainers);
    // Opens the machine's page directly while the lesson still looks for a trainer. The purchase
    // uses up the free machine, but the step has to stay, or the player would no longer be led to
    // a trainer.
    ScreensManager::Instance().Open(Screens::Shop_Item_GymItemInfo,
                                    ShownItem{FeaturesTutorialController::GivenMachine});
    world->Run(0.5);
    EXPECT_TRUE(Part("freeIndicator").ActiveSelf());
    Press(Part("purchase"));
    EXPECT_TRUE(StepUntil([] { return Gym::Current()->FreeItem() == 0; }));
    world->Run(0.5);
    EXPECT_TRUE(ShopGuide::IsAt(ShopGuide::FindTrainers));
    EXPECT_FALSE(Part("freeIndicator").ActiveSelf()) << "the next one has a price";
}

// Otherwise the shop would promise another free machine, if the player sells this one.
TEST_F(ShopLessonTest, ATrainerAndAMachineBoughtForTrainingAreTheGifts) {
    FeaturesTutorialController::StartFeatureTutorial(Unlocks::BaseSkills);
    FeaturesTutorialController::ProceedToStepOnFeature(Unlocks::BaseSkills, ShopGuide::FindTrainers);
    UserController::UserGymData()->OwnedGyms = {8}; // good enough for the fighter
    const auto plan = std::make_shared<TrainingSession>();
    // One plan is shared by the test and both training pages, so the choices made here reach the
    // page that opens next.
    plan->ChooseFighter(Gym::Current()->OwnedFighters().front()->ID());
    ScreensManager::Instance().Open(Screens::Training_SimpleTrainingScreen, TrainingVisit{.session = plan});
    // Waits until the plan has a skill, so that the test's own choices come after that one and
    // replace it.
    ASSERT_TRUE(StepUntil([&] { return plan->ChosenSkill() != nullptr; }));
    plan->ChooseSkill(static_cast<std::uint8_t>(AllSkillsEnum::Strength));
    plan->ChooseEquipment(FeaturesTutorialController::GivenMachine);
    ScreensManager::Instance().Open(Screens::Training_TrainingScreen,
                                    TrainingVisit{.session = plan, .keepsPlan = true});
    world->Run(0.5);
    Press(*Part("equipmentModule").FindDeepChild("offerButton"));
    EXPECT_TRUE(StepUntil([] { return Gym::Current()->FreeItem() == 0; }));
    world->Run(0.5);
    EXPECT_TRUE(ShopGuide::IsAt(ShopGuide::FindTrainers)) << "nobody can use it yet";
    // Hires through a direct request that the page doesn't make, so its module has to be told by
    // OnChanged. With the machine already bought, the trainer is the last missing part, and the
    // lesson leaves the shop.
    Ask(Operations::HireGymTrainerOp, {.StorageTrainerId = FeaturesTutorialController::GivenTrainer});
    Part("trainerModule").GetComponent<TrainingComponentModule>()->OnChanged();
    EXPECT_TRUE(HasLeftShop());
}

TEST_F(ShopLessonTest, LeadsToNoSecondMachine) {
    // The login answer is changed before Gym::Load reads it, so the client starts the lesson with
    // no free machine left.
    LoginBatchResponse state = Ask(Operations::LoginBatchOp);
    state.FreeGymItem = 0; // taken before the lesson
    Gym::Load(state);
    FeaturesTutorialController::StartFeatureTutorial(Unlocks::BaseSkills);
    FeaturesTutorialController::ProceedToStepOnFeature(Unlocks::BaseSkills, ShopGuide::Hire);
    ScreensManager::Instance().Open(Screens::Shop_Item_StaffInfo, Gym::Current()->AllTrainers().At(1));
    world->Run(0.5);
    Press(Part("hireButton"));
    Press(*PopupSystem::Instance().CurrentShowingPopup()->Object().FindDeepChild("confirmButton"));
    ASSERT_TRUE(StepUntil([] { return ShopGuide::IsAt(ShopGuide::FindEquipment); }));
    world->Run(0.5);
    Press(*PopupSystem::Instance().CurrentShowingPopup()->Object().FindDeepChild("okayButton"));
    // The lesson still reaches FindEquipment, but with no machine left to give, the button leads
    // to the hub instead of the shop's index.
    EXPECT_TRUE(StepUntil([&] { return Stands(Screens::Main); }));
}

TEST_F(ShopLessonTest, TheServerTakesThePriceThatTheShopShows) {
    constexpr std::int16_t machine = FeaturesTutorialController::GivenMachine;
    const auto cash = [] { return UserController::UserEconomy().Gold().Count; };
    // Buys one machine at the price shown just before, waits for the answer, checks that the gold
    // fell by exactly that much and returns the amount. An empty price counts as 0, as for the
    // first machine.
    const auto buy = [&] {
        const ItemIdCounts price = ItemGSIExt::GetItemPrice(*Storage::GetGrid<ItemGSI>()->Get(machine));
        const std::int32_t shown = price.empty() ? 0 : price.front().Count;
        const std::int32_t before = cash();
        // The callback holds this local by reference, so the lambda has to wait for the call
        // before it returns.
        bool isBought = false;
        Gym::BuyGymItem(machine, {.settled = {this, [&] { isBought = true; }}});
        EXPECT_TRUE(StepUntil([&] { return isBought; }));
        EXPECT_EQ(before - cash(), shown);
        return shown;
    };
    EXPECT_EQ(buy(), 0) << "the gift of the lesson";
    EXPECT_GT(buy(), 0);
    // Walks over a copy of the ids, so that a sale can't disturb the loop when it changes the list
    // of owned machines. Selling them all shows that owning none doesn't bring the gift back.
    for (const std::int64_t bought : std::vector(Gym::Current()->PairedItems().At(machine)))
        Ask(Operations::SellGymItemOp, {.GymItemId = bought});
    EXPECT_GT(buy(), 0) << "it is given only once";
    // The client receives its state anew here, so the used gift has to be known to the server,
    // too.
    LoginBatchReceived(Ask(Operations::LoginBatchOp));
    EXPECT_GT(buy(), 0) << "also after a restart";
}

TEST_F(ShopLessonTest, TheTrainerIsFreeBeforeTheLessonButOnlyUsefulAfterIt) {
    // Sets the BaseSkills unlock, opens the trainer's page again and returns whether usableLabel
    // has a text. The trainer is free in both cases; the text is there while the unlock is closed
    // and gone once it is open.
    const auto change = [](bool isOpen) {
        const std::vector<Record<UserUnlocksDTO>> unlocks{
            std::make_shared<UserUnlocksDTO>(UserUnlocksDTO{static_cast<std::int32_t>(Unlocks::BaseSkills), isOpen})};
        UserController::UserUnlocks().UpdateUnlocks(unlocks, true);
        ScreensManager::Instance().Open(Screens::Shop_Item_StaffInfo, Gym::Current()->AllTrainers().At(1));
        EXPECT_TRUE(Part("freeIndicator").ActiveSelf());
        return !Part("usableLabel").GetComponent<ui::Label>()->Text().empty();
    };
    EXPECT_TRUE(change(false));
    EXPECT_FALSE(change(true));
}

TEST_F(ShopLessonTest, OwnTrainersDoNotAdvanceTheLesson) {
    FeaturesTutorialController::StartFeatureTutorial(Unlocks::BaseSkills);
    // In the shop's list the lesson leaves a single row enabled. Here each row stays enabled even
    // at the step that chooses a trainer, and opening one leaves the step as it was.
    FeaturesTutorialController::ProceedToStepOnFeature(Unlocks::BaseSkills, ShopGuide::ChooseTrainer);
    ScreensManager::Instance().Open(Screens::Shop_Trainers);
    world->Run(0.5);
    const auto& staff = Part("trainers").GetComponent<ui::ListView>()->Rows();
    // Without a row the loop below would check nothing, and front() would have nothing to return.
    ASSERT_FALSE(staff.empty());
    for (const Ref<ui::ListRow>& row : staff)
        EXPECT_TRUE(row->GetComponent<ui::Button>()->Interactable());
    Press(staff.front()->Object());
    EXPECT_TRUE(ShopGuide::IsAt(ShopGuide::ChooseTrainer));
}

TEST_F(ShopLessonTest, EachGymRotatesOnItsPage) {
    for (const auto& [gym, row] : Storage::GetGrid<GymTypeGSI>()->Values()) {
        ScreensManager::Instance().Open(Screens::Shop_Item_FacilityInfo, gym);
        world->Run(0.1);
        // Looks the model up on each call, so both readings come from what the page shows at that
        // time. They are a tenth of a second apart, and the second has to be greater.
        const auto angle = [] {
            return Part("portrait").GetComponent<ItemView>()->Model()->LocalRotation().ToEuler().y;
        };
        const float before = angle();
        world->Run(0.1);
        EXPECT_GT(angle(), before) << row->Name();
    }
}
}
}
