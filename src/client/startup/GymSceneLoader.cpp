#include "client/startup/GymSceneLoader.h"

#include "client/foundation/BuildInfo.h"
#include "client/foundation/Constant.h"
#include "client/foundation/IFrameHookService.h"
#include "client/foundation/MessagePopupConfiguration.h"
#include "client/foundation/Service.h"
#include "client/link/INetworkService.h"
#include "client/partners/ICRMService.h"
#include "client/partners/VekAnalytics.h"
#include "client/player/UserController.h"
#include "client/player/UserGymData.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/WebPage.h"
#include "client/startup/ISceneService.h"
#include "client/startup/LoadingManager.h"
#include "client/training/TrainingCollectingFunctions.h"
#include "shared/messages/Gym.h"
#include "shared/messages/Operations.h"
#include "texts/Common.h"
#include "texts/Popups.h"

namespace tolvex {

using namespace ScriptLocalization;

void GymSceneLoader::Load(GymTemplateType gym, Delegate<> completed, Delegate<> failed, bool showGymResetPopup) {
    requests.push_back({gym, std::move(completed), std::move(failed)});
    if (!isLoading) Start(requests.back(), showGymResetPopup);
}

bool GymSceneLoader::IsShown() {
    const UserGymData* const gyms = UserController::UserGymData();
    if (!gyms) return false;
    const std::string number = std::to_string(static_cast<int>(gyms->CurrentGymType()));
    return World::Current().ActiveScene().Name() == Constant::SceneName::GymScenePrefix + number;
}

// Loading closes everything over the scene, except a message to the help desk that the player is writing.
void GymSceneLoader::Start(const Request& request, bool showGymResetPopup) {
    isLoading = true;
    const auto* const desk = Service::TryGet<ICRMService>();
    if (!desk || !desk->IsOpened()) return LoadScene(request, showGymResetPopup);
    Service::Get<IFrameHookService>().WaitUntil(
        {this, [desk] { return !desk->IsOpened(); }},
        {this, [this, request, showGymResetPopup] { LoadScene(request, showGymResetPopup); }});
}

void GymSceneLoader::LoadScene(const Request& request, bool showGymResetPopup) {
    Service::Get<ISceneService>().LoadGymScene(
        static_cast<int>(request.gym),
        {this, [this, request, showGymResetPopup] { HandleLoaded(request, showGymResetPopup); }},
        {this, [this, request, showGymResetPopup] { HandleFailure(request, showGymResetPopup); }});
}

void GymSceneLoader::HandleLoaded(const Request& request, bool showGymResetPopup) {
    ScreensManager::Instance().MarkGymReloaded();
    // If another gym was requested meanwhile, loads that one.
    if (!requests.empty() && requests.back().gym != request.gym) {
        const Request latest = requests.back();
        return Start(latest, showGymResetPopup);
    }
    isLoading = false;
    for (const Request& waiting : std::exchange(requests, {}))
        waiting.completed();
}

void GymSceneLoader::HandleFailure(const Request& request, bool showGymResetPopup) {
    isLoading = false;
    if (!showGymResetPopup) {
        for (const Request& waiting : std::exchange(requests, {}))
            waiting.failed();
        return;
    }
    // The requests stay in the queue: each of the player's choices ends in a gym.
    MessagePopupConfiguration configuration;
    configuration.SubText = Screens_Popup::GymLoadingFail("");
    configuration.OnConfirmText = Screens_Popup::GymLoadingFailResetGym;
    configuration.OnConfirmCallback = {this, &GymSceneLoader::ResetToFirstGym};
    if (BuildInfo::AddressableBaseURL().starts_with("https://")) {
        configuration.OnOkayText = Screens_Popup::GymLoadingFailCheckURL;
        configuration.OnOkayCallback = {this, [this, request] { ShowCatalogue(request); }};
    }
    configuration.OnCancelText = Game_Common::retry;
    configuration.OnCancelCallback = {this, [this, request] { Start(request, true); }};
    configuration.HighLightCancelButton = true;
    PopupSystem::Instance().ShowConfigurableMessagePopup(configuration);
}

// If the browser can open this page, the player's network works. The player still has to choose.
void GymSceneLoader::ShowCatalogue(const Request& request) {
    VekAnalytics::SendLoadingFailPopupOption("OpenURL");
    WebPage::Open(BuildInfo::AddressableBaseURL() + "catalog_" + BuildInfo::Current()->AddressableVersion + ".json");
    HandleFailure(request, true);
}

// All trainings must end before the gym can change.
void GymSceneLoader::ResetToFirstGym() {
    VekAnalytics::SendLoadingFailPopupOption("ResetGym");
    requests.clear();
    TrainingCollectingFunctions::FinishAllTrainings({this, &GymSceneLoader::MoveToFirstGym});
}

void GymSceneLoader::MoveToFirstGym(bool) {
    ChangeGymRequest request;
    request.StorageGymTypeId = 1;
    const auto reload = [this] { loading.SplashReloadGame(); };
    Service::Get<INetworkService>().SendOperationRequest(Operations::ChangeGymOp, request, {},
                                                         {this, [reload](std::int16_t) { reload(); }}, {this, reload});
}

}
