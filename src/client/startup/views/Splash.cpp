/*
 * Covers the game while it loads, with progress, a tip, the version and the latency, and then
 * hands over to the first screen. Instance makes the splash from its template, and Created enters
 * it in a state shared by the process, through which the static methods reach it.
 * StartLoadingRoutine runs Init, which subscribes to the LoadingManager: its gym event starts the
 * spawning of the members, and its event for the full loading removes the splash.
 */
#include "client/startup/views/Splash.h"

#include "base/core/RandomGenerator.h"
#include "base/engine/Template.h"
#include "base/ui/Label.h"
#include "base/ui/ProgressBar.h"
#include "client/device/AudioSituation.h"
#include "client/device/audio/AudioManager.h"
#include "client/device/quality/IAdaptiveQualityService.h"
#include "client/foundation/ApplicationInfo.h"
#include "client/foundation/IFrameHookService.h"
#include "client/foundation/Service.h"
#include "client/hub/TutorialManager.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/language/IGlobalizationService.h"
#include "client/link/INetworkService.h"
#include "client/player/GameConfig.h"
#include "client/player/UserController.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreenHooks.h"
#include "client/screens/ScreensManager.h"
#include "client/startup/DeveloperHooks.h"
#include "client/startup/LoadingManager.h"
#include "client/widgets/ReportButton.h"
#include "texts/Common.h"
#include "texts/Startup.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(Splash, Component) {
    FIELDS(progressBar, status, tipLabel, versionLabel, serverName, latency, reportButton);
}

namespace {

constexpr double SecondsToShowReportButton = 15;
constexpr int Tips = 18;
constexpr int FramesPerSecond = 30; // the remaining time is for loading
constexpr float MaxBadLatency = 600;
const Color calmLatency{0.45F, 0.45F, 0.45F};
const Color badLatencyColor{0.95F, 0.15F, 0.15F};

// Kept apart from the component, so that it outlives a splash and can be set before there is one.
// `Init` resets the progress but not `showLatency`, so a later splash shows the latency too.
struct SplashState {
    Ref<Splash> instance;
    float loadingProgress = 0;
    bool showLatency = false;
};
SplashState& State() {
    return Process::Get<SplashState>();
}

}

bool Splash::visible() {
    return static_cast<bool>(State().instance);
}

Splash* Splash::Instance() {
    if (!visible())
        if (const auto splash = Template::Get("GUI/Screens/Splash")) {
            // Making the object leads to `Created`, which stores the instance that is returned
            // below. Without the template the result is null, so callers must check it.
            splash->Make(&ScreensManager::Instance().uiRoot());
            AudioManager::Instance().SetSituation(AudioSituation::Splash);
            Log::i("Showing splash screen");
        }
    return State().instance.Get();
}

void Splash::StartLoadingRoutine() {
    // `inited` limits this to one `Init` per splash. A second one would subscribe the handlers
    // again and set the progress back to 0.
    if (Splash* splash = Instance(); splash && !splash->inited) splash->Init();
}

void Splash::ChangeStatusText(const std::string& text, int progress, bool overwrite) {
    if (!visible()) return;
    float& reached = State().loadingProgress;
    // Adds to the progress so far unless `overwrite` is set: after 20, a progress of 5 gives 25,
    // or 5 with `overwrite`.
    reached = static_cast<float>(progress) + (overwrite ? 0 : reached);
    State().instance->status->SetText(text);
}

void Splash::ToggleProgressBar(bool active) {
    if (visible()) State().instance->progressBar->Object().SetActive(active);
}

void Splash::SetServerName() {
    if (!visible()) return;
    const std::string entered = UserController::AuthWorld(); // if the player has chosen another one
    const std::string world = entered.empty() ? UserController::CurrentOrLastUserWorld() : entered;
    State().instance->serverName->SetText(world.empty() ? "" : Game_Common::ServerName(world));
}

void Splash::StartShowingLatency() {
    State().showLatency = true;
}

void Splash::Destroy() {
    if (visible()) State().instance->Object().Destroy();
}

void Splash::Created() {
    // The first splash stays, because the loading may already be reporting to it.
    if (visible()) return Object().Destroy();
    State().instance = this;
    reportButton->Object().SetActive(false);
    latency->Object().SetActive(false);
    // Lasts beyond `Init`; `Destroyed` then applies the frame rate from the quality settings
    // again.
    Application::Get().targetFrameRate = FramesPerSecond;
    UpdateLabels();
    CallLater({this, [this] { ShowDeveloperInfo(Object()); }}, 0.1);
}

void Splash::Shown() {
    StartRoutine([this]() -> Routine {
        co_await RealSeconds(SecondsToShowReportButton);
        // At the first start the help desk is available only after the agreement.
        while (!reportButton->Object().ActiveSelf()) {
            // This may leave the button hidden, so the loop looks at the button itself and tries
            // again each second.
            reportButton->TryToActivate();
            co_await RealSeconds(1);
        }
    });
}

void Splash::Destroyed() {
    // A second splash screen, which never became active, has changed nothing.
    if (inited)
        if (const auto* quality = Service::TryGet<IAdaptiveQualityService>())
            quality->CurrentSettings().ApplyFramerateOnly();
}

void Splash::Init() {
    State().loadingProgress = 0;
    inited = true;
    GameConfig::UseRegularSteps();
    LoadingManager& loading = LoadingManager::Instance();
    loading.OnFinishGymLoading += {this, &Splash::HandleGymLoaded};
    loading.OnFinishFullLoading += {this, &Splash::HandleFullLoaded};
    // Once the game has been loaded fully, a new splash leaves the open popups alone.
    if (!loading.DoneFullLoading()) PopupSystem::Instance().HideAll({.destroyPanels = true});
    ScreensManager::Instance().CloseAllScreens({.showBackgroundMask = true});
    Service::Get<IGlobalizationService>().OnLocalizationUpdated += {this, &Splash::UpdateLabels};
}

// Runs at creation and again whenever the localization changes, which also draws a new tip.
void Splash::UpdateLabels() {
    const int tip = CustomRandom::RandomRange(1, Tips + 1);
    tipLabel->SetText(Screens_Splash::splash_tip.Text() + Texts::Get("Tips/splash_" + std::to_string(tip)));
    versionLabel->SetText(Game_Common::version(ApplicationInfo::Version(), ApplicationInfo::BuildNumber()));
    SetServerName();
}

void Splash::Frame() {
    const float wanted = std::min(State().loadingProgress / 10, 1.F);
    const float step = World::Current().GetTime().RealDelta() * 4;
    // Covers a share of the remaining distance in each frame: 0.05 seconds give a step of 0.2, a
    // fifth of the way. The limit of 1 keeps the bar from overshooting after a frame longer than a
    // quarter of a second.
    progressBar->SetValue(progressBar->Value() + (wanted - progressBar->Value()) * std::min(step, 1.F));
    ShowLatency();
}

void Splash::ShowLatency() {
    const INetworkService* network = State().showLatency ? Service::TryGet<INetworkService>() : nullptr;
    if (!network) return;
    const auto milliseconds = static_cast<float>(network->AverageOperationMilliseconds());
    // Stays true for the rest of this splash, so the label doesn't flicker around the threshold.
    // When the connection improves, only the number and the color change.
    badLatency = badLatency || milliseconds > INetworkService::LongOperationThresholdMilliseconds;
    latency->Object().SetActive(badLatency);
    if (!badLatency) return;
    latency->SetText(GlobalizationServiceFormatter::NumberToString(static_cast<int>(milliseconds)) + " ms");
    // 300 ms is half of the maximum and gives the color midway between the two; from 600 ms on it
    // is fully `badLatencyColor`.
    latency->SetColor(Lerp(calmLatency, badLatencyColor, std::clamp(milliseconds / MaxBadLatency, 0.F, 1.F)));
}

void Splash::HandleGymLoaded() {
    // Overwrites the sum, so the value is 98 whatever the earlier steps have added.
    ChangeStatusText(Screens_Splash::loading_gymScene, 98, true);
    // The callback returns control to the LoadingManager once the members are there.
    SpawnGymMembers({&LoadingManager::Instance(), &LoadingManager::HandleAllMembersSpawned});
}

void Splash::HandleFullLoaded() {
    PopupSystem::Instance().HideAll({.loginTypeStays = true, .destroyPanels = true});
    PopupSystem::Instance().HideConnectionLostPopup();
    Log::i("Destroying splash screen");
    // Later than the 0.1 seconds below, so the next screen can open underneath before the splash
    // disappears.
    Object().DestroyAfter(0.15);
    // The frame hook service runs this, and the lambda captures nothing, because the inner call
    // comes about 0.6 seconds from now, when the splash is already gone. If neither condition
    // below holds, the main screen opens; when the game stays in its scene, nothing does.
    Service::Get<IFrameHookService>().DelayInvoke(0.1F, [] {
        if (LoadingManager::BeginsWithLessons())
            TutorialManager::Instance().ContinueTutorialFromLoading();
        else if (!StaysInScene())
            ScreensManager::Instance().OpenNewBundleScreenWithoutBackground(Screens::Main);
        // Set in all three cases, and only after the next screen has had half a second to appear.
        Service::Get<IFrameHookService>().DelayInvoke(0.5F, [] { Application::Get().isReady = true; });
    });
}
}
