// The tutorial about base stats: guides the player from the hub to the required trainer and machine.
#include "base/core/Process.h"
#include "base/core/Texts.h"
#include "client/fighters/SkillData.h"
#include "client/foundation/Service.h"
#include "client/gym/EquipmentScreens.h"
#include "client/gym/Gym.h"
#include "client/gym/Screens.h"
#include "client/hub/HubHooks.h"
#include "client/player/GameMoments.h"
#include "client/quests/FeaturesTutorialController.h"
#include "client/screens/IDialogueService.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/training/Trainings.h"
#include "client/widgets/WidgetHooks.h"
#include "shared/data/Storage.h"
#include "shared/tables/ItemGSI.h"

#include <algorithm>

namespace tolvex {

namespace {

using Lessons = FeaturesTutorialController;
constexpr Unlocks lesson = Unlocks::BaseSkills;

// The steps that show a text or a highlight in the hub.
enum Step { Greeting = 1, Errand = 2, InShop = 4, ToMachine = 7, Placed = 13 };

// Skips steps that the player has already done.
void SkipFinishedSteps() {
    // GoOn calls this only after checking that there is a current gym.
    const Gym& gym = *Gym::Current();
    const auto wanted = Storage::GetGrid<ItemGSI>()->Get(Lessons::GivenMachine);
    const auto owned = std::ranges::find_if(gym.Items(), [&](const auto& item) {
        const auto row = item.second->ItemGRSI();
        // Compares names, not ids, so another item of the same name also counts as the machine.
        return row && wanted && row->Name == wanted->Name;
    });
    // Moves the lesson only when it stands in the given range, so a condition met early can't pull
    // it forward from an earlier step. The calls below follow the order of the steps, which lets
    // one pass jump several times: a hired trainer leads to ToMachine, and an owned machine from
    // there to LeavesShop.
    const auto reach = [](int from, int step) {
        if (Lessons::IsFeatureBetweenSteps(lesson, from, step)) Lessons::ProceedToStepOnFeature(lesson, step);
    };
    if (gym.HiredTrainers().Contains(Lessons::GivenTrainer)) reach(Errand, ToMachine);
    if (owned != gym.Items().end() || gym.FreeItem() == 0) reach(ToMachine, Lessons::LeavesShop);
    // The player may have sold or upgraded the machine.
    const auto* const given = gym.PairedItems().Find(Lessons::GivenMachine);
    // A machine that is gone counts as placed, so the lesson doesn't wait for it. Otherwise the
    // first paired one decides.
    if (!given || gym.GetBoughtItem(given->front())->IsOnGym()) reach(Lessons::LeavesShop, Placed);
    const auto isOfBaseStat = [](const TrainingDTO& training) {
        return SkillData::IsBaseStat(static_cast<AllSkillsEnum>(training.SKillId));
    };
    if (std::ranges::any_of(Trainings::All(), isOfBaseStat)) reach(Placed, Lessons::TrainsBaseStats);
}

// The message number is part of the text's key and can differ from the step: Placed is step 13 but
// shows message 7. Without a button the text can't be tapped away, but it leaves other actions
// free, since the player has to act elsewhere.
void Say(int message, bool hasButton, const Delegate<>& then = {}) {
    Service::Get<IDialogueService>().Show(
        {.text = Texts::Get("Tutorial/Unlocks/BaseSkills/Message_" + std::to_string(message)),
         .position = DialogueData::GetPosition(DialoguePosition::Top),
         .avatar = DialogueAvatar::Player,
         .blockOtherActions = hasButton,
         .isConfirmBtnActive = hasButton,
         .canHideOnTap = false},
        then);
}

void Light(VekScreen& hub, VekScreen_Type way) {
    hub.SetupNavigation({.nextScreen = way});
    hub.UpdateNavigationsShowing();
}

// Runs from the hub hook, after a closed popup and after a confirmed text, and works out from the
// current step what to show.
void GoOn() {
    VekScreen* const hub = ScreensManager::Instance().CurrentScreen();
    if (!hub || hub->ScreenType() != Screens::Main || !Gym::Current() ||
        !Lessons::IsFeatureBetweenSteps(lesson, Greeting, Lessons::TrainsBaseStats))
        return;
    SkipFinishedSteps();
    const int step = Lessons::GetStepCount(lesson);
    // Keeps the step for which the text was shown; GoOn then reads the step afresh.
    const Delegate<> next(hub, [step] {
        Lessons::ProceedToNextStepOfUnlockTutorial(lesson, step);
        GoOn();
    });
    if (step == Greeting || step == Errand) return Say(step, true, next);
    if (step < Lessons::LeavesShop) {
        Lessons::ProceedToStepOnFeature(lesson, InShop); // the shop continues from this step
        return Light(*hub, Screens::Shop_IndexFirst);
    }
    // From here on only Placed has a text; later steps just clear the highlight.
    if (step >= Placed) {
        hub->HideNavigations(true); // hides the highlight of the design view
        if (step == Placed) Say(7, true, next);
        return;
    }
    if (IsCityMapOpen()) { // the player comes from the shop
        Service::Get<IDialogueService>().Hide();
        return Light(*hub, Screens::Main);
    }
    Light(*hub, Screens::Design_Inventory);
    Say(6, false);
}

// The tutorial starts after the popup in which the chapter is claimed.
struct Beginning : Trackable {
    Beginning() {
        PopupSystem::Instance().OnPopupClosed += {this, [](PopupPanel&) {
                                                      // Doesn't replace a dialogue that is still open.
                                                      // Outside the hub, GoOn returns at once.
                                                      if (!Service::Get<IDialogueService>().IsActiveDialog()) GoOn();
                                                  }};
    }
};

}

FILL_HOOK(RunFeatureTutorials, [](MainScreen&) { GoOn(); });
// Getting the object creates it, and its constructor makes the subscription.
TAKE_PART(InitializeControllers, FeatureStage::Quests, [] { Process::Get<Beginning>(); });

}
