// When the base stats open, somebody leads the player from the hub to the trainer and the machine for them.
#include "base/core/Process.h"
#include "base/core/Texts.h"
#include "client/foundation/Service.h"
#include "client/gym/Gym.h"
#include "client/gym/Screens.h"
#include "client/hub/HubHooks.h"
#include "client/hub/Screens.h"
#include "client/player/GameMoments.h"
#include "client/quests/FeaturesTutorialController.h"
#include "client/screens/IDialogueService.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/widgets/WidgetHooks.h"
#include "shared/data/Storage.h"
#include "shared/tables/ItemGSI.h"

#include <algorithm>

namespace tolvex {

namespace {

using Lessons = FeaturesTutorialController;
constexpr Unlocks lesson = Unlocks::BaseSkills;
constexpr std::int16_t trainer = 1;
constexpr std::int16_t machine = 5;

// The steps at which the hub has something to say or to light.
enum Step { Greeting = 1, Errand = 2, ToTrainer = 3, InShop = 4, ToMachine = 7, ToDesign = 11, Placed = 13 };

// What the player has done by himself needs no leading.
void SkipWhatIsDone() {
    const Gym& gym = *Gym::Current();
    const auto wanted = Storage::GetGrid<ItemGSI>()->Get(machine);
    const auto owned = std::ranges::find_if(gym.Items(), [&](const auto& item) {
        const auto row = item.second->ItemGRSI();
        return row && wanted && row->Name == wanted->Name;
    });
    const auto reach = [](int from, int step) {
        if (Lessons::IsFeatureBetweenSteps(lesson, from, step)) Lessons::ProceedToStepOnFeature(lesson, step);
    };
    if (gym.HiredTrainers().Contains(trainer)) reach(ToTrainer, ToMachine);
    const bool ownsIt = owned != gym.Items().end();
    if (ownsIt) reach(ToMachine, ToDesign);
    if (!ownsIt || owned->second->IsOnGym()) reach(ToDesign, Placed); // he may have sold it since he had it
}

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

void GoOn() {
    VekScreen* const hub = ScreensManager::Instance().CurrentScreen();
    if (!hub || hub->ScreenType() != Screens::Main || !Gym::Current() ||
        !Lessons::IsFeatureBetweenSteps(lesson, Greeting, Lessons::TrainsBaseStats))
        return;
    SkipWhatIsDone();
    const int step = Lessons::GetStepCount(lesson);
    const Delegate<> next(hub, [step] {
        Lessons::ProceedToNextStepOfUnlockTutorial(lesson, step);
        GoOn();
    });
    if (step == Greeting || step == Errand) return Say(step, true, next);
    if (step < ToDesign) {
        Lessons::ProceedToStepOnFeature(lesson, InShop); // which goes on from there
        return Light(*hub, Screens::Shop_IndexFirst);
    }
    if (step == Placed) {
        hub->HideNavigations(true); // the way to the design view
        return Say(7, true, next);
    }
    if (IsCityMapOpen()) { // he comes from the shop there
        Service::Get<IDialogueService>().Hide();
        return Light(*hub, Screens::Main);
    }
    Light(*hub, Screens::Design_Inventory);
    Say(6, false);
}

// It begins where its chapter is claimed: in a popup over the hub.
struct Beginning : Trackable {
    Beginning() {
        PopupSystem::Instance().OnPopupClosed += {this, [](PopupPanel&) {
            if (!Service::Get<IDialogueService>().IsActiveDialog()) GoOn();
        }};
    }
};

}

FILL_HOOK(RunFeatureTutorials, [](MainScreen&) { GoOn(); });
TAKE_PART(InitializeControllers, FeatureStage::Quests, [] { Process::Get<Beginning>(); });

}
