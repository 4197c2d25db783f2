/*
 * Keeps one small display over the hub for each running or finished training. ShowAll removes the
 * old displays and builds new ones from Trainings::All; Init copies the training and draws it at
 * once. From then on Frame calls UpdateWidget at intervals, which reads the training again,
 * follows its machine and destroys the display when the training is gone. A tap collects a
 * finished training or opens the popup for finishing a running one.
 */
#include "client/training/views/TrainingElement.h"

#include "base/core/CustomDate.h"
#include "base/engine/Template.h"
#include "base/engine/World.h"
#include "client/gym/GymHooks.h"
#include "client/player/DisplayTexts.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/training/TrainingCollectingFunctions.h"
#include "client/training/TrainingHooks.h"
#include "client/training/Trainings.h"
#include "client/widgets/GymFollower.h"

#include <algorithm>

namespace tolvex {

namespace {

constexpr double UpdateInterval = 0.15;
constexpr float AboveTheMachine = 2.5F; // metres

}

DESCRIBE(TrainingElement) {
    d.Base<Component>()
        .Field("skillIcon", &TrainingElement::skillIcon)
        .Field("running", &TrainingElement::running)
        .Field("timeProgressBar", &TrainingElement::timeProgressBar)
        .Field("leftTime", &TrainingElement::leftTime)
        .Field("finished", &TrainingElement::finished)
        .Handler("Tapped", &TrainingElement::Tapped);
}

FILL_HOOK(RefreshGymIndicators, &TrainingElement::ShowAll);

void TrainingElement::ShowAll() {
    VekScreen* const hub = ScreensManager::Instance().CurrentScreen();
    if (!hub || hub->ScreenType() != VekScreen_Type::Main) return;
    // Inactive ones count too, or they would remain beside their replacements.
    for (TrainingElement* shown : hub->Object().GetComponentsInChildren<TrainingElement>(Inactive::Include))
        shown->Object().Destroy();
    for (const TrainingDTO& training : Trainings::All()) {
        auto* const element = TemplateOf<TrainingElement>("GUI/TrainingSlim").Make(&hub->Object());
        if (!element) return;
        element->Object().SetIndexInParent(1); // over the gym, below everything of the hub
        element->Init(training);
    }
}

void TrainingElement::Init(const TrainingDTO& shown) {
    training = shown;
    skillIcon->SetSpriteName("skills_icon_" + std::to_string(training.SKillId));
    UpdateWidget();
}

void TrainingElement::Frame() {
    if (World::Current().GetTime().RealNow() >= nextUpdate) UpdateWidget();
}

void TrainingElement::UpdateWidget() {
    // Init's first call replaces the infinite start value, so Frame does nothing before there is a
    // training to show.
    nextUpdate = World::Current().GetTime().RealNow() + UpdateInterval;
    const auto current = Trainings::Of(training.FighterId);
    // The fighter may already be in another training, which differs in its creation time; that one
    // is not for this display.
    if (!current || current->Created != training.Created) return Object().Destroy();
    training = *current;
    // Machines come into the gym a little later than the hub, and others take their place.
    GetComponent<GymFollower>()->Follow(FindItemInGym(training.GymItemId), {0, AboveTheMachine, 0});
    const std::int32_t left = training.FinishesAt - CustomDate::ToCustomDate(CustomDate::ServerNow());
    running->SetActive(left > 0);
    finished->SetActive(left <= 0);
    const auto whole = static_cast<float>(std::max(training.FinishesAt - training.Created, 1));
    // The share of time that has passed. Created at 1000, finishing at 1100 and with 25 left, the
    // bar shows 0.75. The whole is at least 1 to avoid dividing by zero, and a finished training
    // stays at 1.
    timeProgressBar->SetValue(1 - static_cast<float>(std::max(left, 0)) / whole);
    leftTime->SetText(Util::IntToTimeString(std::max(left, 0), 2));
}

void TrainingElement::Tapped() {
    // Asks the clock again, since the display can be one interval behind.
    if (training.FinishesAt <= CustomDate::ToCustomDate(CustomDate::ServerNow()))
        TrainingCollectingFunctions::CollectFinishedTraining(training, {});
    else
        PopupSystem::Instance().Show("FinishTrainingPopup", training);
}

}
