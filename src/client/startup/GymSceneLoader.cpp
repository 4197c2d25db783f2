/*
 * Queues requests for gym scenes and loads one scene at a time. When a scene is ready, the newest
 * request decides: if it wants another gym, that one is loaded next, otherwise all waiting
 * callbacks run. A failed visit is removed from the queue and reported to its callers. A failed
 * load of the player's own gym leads to a popup, where they can retry, open the catalogue page if
 * it is offered, or reset to the first gym and reload the game.
 */
#include "client/startup/GymSceneLoader.h"

#include "client/foundation/BuildInfo.h"
#include "client/foundation/IFrameHookService.h"
#include "client/foundation/MessagePopupConfiguration.h"
#include "client/foundation/Service.h"
#include "client/gym/GymHooks.h"
#include "client/link/INetworkService.h"
#include "client/link/OperationErrorHandler.h"
#include "client/partners/ICRMService.h"
#include "client/partners/VekAnalytics.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/WebPage.h"
#include "client/startup/ISceneService.h"
#include "client/startup/LoadingManager.h"
#include "client/startup/views/Splash.h"
#include "client/training/TrainingCollectingFunctions.h"
#include "shared/messages/Gym.h"
#include "shared/messages/Operations.h"
#include "texts/Common.h"
#include "texts/Popups.h"

#include <utility>
#include <vector>

namespace tolvex {

using namespace ScriptLocalization;

void GymSceneLoader::Load(GymTemplateType gym, Delegate<> completed) {
    Add({gym, nullptr, std::move(completed), {}});
}

// The visit must not be null, since its gym type is read here.
void GymSceneLoader::Load(const GymVisitPointer& visit, Delegate<> completed, Delegate<> failed) {
    Add({visit->GymType, visit, std::move(completed), std::move(failed)});
}

void GymSceneLoader::Add(const Request& request) {
    requests.push_back(request);
    // While a scene is loading the request only waits; HandleLoaded or EndVisit looks at the queue
    // afterwards.
    if (!isLoading) Start(request);
}

// Loading closes everything over the scene, except a message to the help desk that the player is writing.
void GymSceneLoader::Start(const Request& request) {
    // Set before the wait for the help desk, so that requests made meanwhile join the queue
    // instead of starting a second load.
    isLoading = true;
    const auto* const desk = Service::TryGet<ICRMService>();
    if (!desk || !desk->IsOpened()) return LoadScene(request);
    Service::Get<IFrameHookService>().WaitUntil({this, [desk] { return !desk->IsOpened(); }},
                                                {this, [this, request] { LoadScene(request); }});
}

void GymSceneLoader::LoadScene(const Request& request) {
    // Also called with the null visit of the player's own gym, so that an earlier visit isn't
    // carried over to it.
    SetNextGym(request.visit);
    Service::Get<ISceneService>().LoadGymScene(static_cast<int>(request.gym),
                                               {this, [this, request] { HandleLoaded(request); }},
                                               {this, [this, request] { HandleFailure(request); }});
}

void GymSceneLoader::HandleLoaded(const Request& request) {
    // If another gym was requested meanwhile, loads that one.
    if (!requests.empty() && (requests.back().gym != request.gym || requests.back().visit != request.visit))
        return Start(Request(requests.back()));
    // With A loading and B requested, A's arrival starts B, and both callbacks run here once B is
    // ready. The flag is cleared and the queue emptied first, so a callback that requests another
    // gym starts it at once and isn't mixed up with this round.
    isLoading = false;
    for (const Request& waiting : std::exchange(requests, {}))
        waiting.completed();
}

// Removes every request for this visit, because they would all meet the same failure, and then
// starts the newest of the others. The failure callbacks are collected and run last: they may call
// Load, which would change the queue during the removal.
void GymSceneLoader::EndVisit(const GymVisitPointer& visit) {
    std::vector<Delegate<>> failed;
    std::erase_if(requests, [&](const Request& request) {
        if (request.visit == visit) failed.push_back(request.failed);
        return request.visit == visit;
    });
    // Start gets a copy, since the queue can change while the request is still in use.
    if (!requests.empty()) Start(Request(requests.back()));
    for (const Delegate<>& tell : failed)
        tell();
}

void GymSceneLoader::HandleFailure(const Request& request) {
    // From here a new request starts at once, even while the popup is open. If it succeeds, the
    // callbacks of the failed request still in the queue run too.
    isLoading = false;
    if (request.visit) return EndVisit(request.visit);
    // The requests stay in the queue: each of the player's choices ends in a gym.
    MessagePopupConfiguration configuration;
    configuration.SubText = Screens_Popup::GymLoadingFail("");
    configuration.OnConfirmText = Screens_Popup::GymLoadingFailResetGym;
    configuration.OnConfirmCallback = {this, &GymSceneLoader::ResetToFirstGym};
    // The button for the page is offered only if the base URL is a web address; reset and retry
    // are always there.
    if (BuildInfo::AddressableBaseURL().starts_with("https://")) {
        configuration.OnOkayText = Screens_Popup::GymLoadingFailCheckURL;
        configuration.OnOkayCallback = {this, [this, request] { ShowCatalogue(request); }};
    }
    configuration.OnCancelText = Game_Common::retry;
    configuration.OnCancelCallback = {this, [this, request] { Start(request); }};
    configuration.HighLightCancelButton = true;
    PopupSystem::Instance().ShowConfigurableMessagePopup(configuration);
}

// If the browser can open this page, the player's network works. The player still has to choose.
void GymSceneLoader::ShowCatalogue(const Request& request) {
    VekAnalytics::SendLoadingFailPopupOption("OpenURL");
    WebPage::Open(BuildInfo::AddressableBaseURL() + "catalog_" + BuildInfo::Current()->AddressableVersion + ".json");
    // Shows the same popup again, because opening the page doesn't settle the failed request.
    HandleFailure(request);
}

// All trainings must end before the gym can change.
void GymSceneLoader::ResetToFirstGym() {
    VekAnalytics::SendLoadingFailPopupOption("ResetGym");
    // The waiting callbacks are dropped without being run, since this path ends in a reload of the
    // whole game.
    requests.clear();
    Splash::ChangeStatusText(Game_Common::Processing, 0, false);
    TrainingCollectingFunctions::FinishAllTrainings({this, &GymSceneLoader::MoveToFirstGym});
}

// The result of ending the trainings is ignored; the move is requested in either case.
void GymSceneLoader::MoveToFirstGym(bool) {
    ChangeGymRequest request;
    request.StorageGymTypeId = 1;
    const Delegate<> reload(this, [this] { loading.SplashReloadGame(); });
    // A refused move also leads to the reload, after the error message, so the player isn't left
    // without a scene.
    const auto failed = [reload](std::int16_t code) { OperationErrorHandler::SimpleMessageShowPopup(code, reload); };
    Service::Get<INetworkService>().SendOperationRequest(Operations::ChangeGymOp, request, {}, {this, failed}, reload);
}

}
