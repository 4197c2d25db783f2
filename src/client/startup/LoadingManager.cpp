#include "client/startup/LoadingManager.h"

#include "base/core/CustomDate.h"
#include "base/core/ServerDateTime.h"
#include "base/engine/Preferences.h"
#include "client/device/assets/AssetsDatabase.h"
#include "client/foundation/GameNotificationMessages.h"
#include "client/foundation/IFrameHookService.h"
#include "client/foundation/IGameNotificationService.h"
#include "client/foundation/ProfanityFilter.h"
#include "client/foundation/Service.h"
#include "client/hub/TutorialManager.h"
#include "client/language/ScriptLocalization.h"
#include "client/link/INetworkService.h"
#include "client/link/LinkHooks.h"
#include "client/link/StorageClient.h"
#include "client/player/CohortsABTestingController.h"
#include "client/player/UserBonuses.h"
#include "client/player/UserCohort.h"
#include "client/player/UserController.h"
#include "client/player/UserData.h"
#include "client/player/UserGymData.h"
#include "client/player/UserInfo.h"
#include "client/player/UserOperations.h"
#include "client/screens/MessagePopupConfiguration.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreenHooks.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/MaintenanceScreen.h"
#include "client/startup/CredentialsManager.h"
#include "client/startup/GameManager.h"
#include "client/startup/ISceneService.h"
#include "client/startup/views/Splash.h"
#include "shared/data/Storage.h"
#include "shared/enums/CustomErrorCode.h"
#include "shared/messages/Gym.h"
#include "shared/messages/Items.h"
#include "shared/messages/Login.h"
#include "shared/messages/ManagerProfile.h"
#include "shared/messages/Operations.h"
#include "shared/tables/CurseWordGSI.h"

#include <cmath>
#include <functional>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(LoadingManager) {
    d.Base<Component>();
}

namespace {

// Before the first loading there is nothing to find back to.
template<class Step>
void WhenLoading(Step step) {
    LoadingManager& loading = LoadingManager::Instance();
    if (loading.CurrentLoadingState() != LoadingStep::undefined) step(loading);
}

}

FILL_HOOK(CheckServerState, [] { WhenLoading(std::mem_fn(&LoadingManager::CheckServerState)); });
FILL_HOOK(HandleConnectionLost, [] { WhenLoading(std::mem_fn(&LoadingManager::HandleConnectionLost)); });
FILL_HOOK(HandleConnectionRestored, [](bool resync) {
    WhenLoading([resync](LoadingManager& loading) { loading.HandleConnectionRestored(resync); });
});
FILL_HOOK(ReloadWithNewLogin, [] { LoadingManager::Instance().SplashReloadGame(); });
FILL_HOOK(LoadGymScene, [](const Delegate<>& onLoaded) {
    const UserGymData* gyms = UserController::UserGymData();
    if (!gyms) return onLoaded(); // nobody is there yet to have one
    LoadingManager::Instance().LoadGymScene(gyms->CurrentGymType(), onLoaded, {}, true);
});

namespace {

constexpr double ReconnectionDelay = 4;
constexpr int MaximumDelayFactor = 8; // a server that stays away is asked less and less often
constexpr double SecondsToReportStuckLoading = 45;

INetworkService& Network() {
    return Service::Get<INetworkService>();
}

std::vector<std::string> CurseWords() {
    std::vector<std::string> words;
    for (const auto& [id, row] : Storage::GetGrid<CurseWordGSI>()->Values())
        words.push_back(row->Word);
    return words;
}

}

// In the order in which a pass looks at them.
const std::vector<LoadingManager::Step>& LoadingManager::Steps() {
    static const std::vector<Step> steps = {
        {ChainName::TimeOp, "sync_time", &LoadingManager::SyncTime},
        {ChainName::StorageLoad, "loading_storage", &LoadingManager::LoadStorage},
        {ChainName::GetClientDataOp, "loading_clientdata", &LoadingManager::AskClientData},
        {ChainName::UserInfoOp, "loading_gamedata", &LoadingManager::AskUserInfo},
        {ChainName::ZazeConnectVerifyLinkCodeOp, "zaze_connect_verify", &LoadingManager::SkipLinkCode},
        {ChainName::ZazeConnectDeepLinkOp, "zaze_connect_deeplink", &LoadingManager::SkipDeepLink},
        {ChainName::UserCountableItemsOp, "loading_countable_items", &LoadingManager::AskCountableItems},
        {ChainName::UpdateUserInfoOp, "update_user_info", &LoadingManager::SendWaitingNames},
        {ChainName::GetGymsOp, "loading_gyms", &LoadingManager::AskGyms},
        {ChainName::GetUserGymInfoOp, "loading_user", &LoadingManager::AskUserGymInfo},
        {ChainName::BuyGymOp, "prepearing_gym", &LoadingManager::PrepareGym},
        {ChainName::LoginBatchOp, "loading_login_batch", &LoadingManager::AskLoginBatch},
        {ChainName::OnboardingCompletedOp, "onboarding_completed", &LoadingManager::CompleteOnboarding},
        {ChainName::PreSceneLoad, "pre_scene_load", &LoadingManager::PrepareScene},
        {ChainName::LoadGymScene, "loading_gymscene", &LoadingManager::EnterScene},
    };
    return steps;
}

void LoadingManager::StartLoadingGame(Delegate<> callback) {
    Splash::StartShowingLatency();
    doneLoadingCallback = std::move(callback);
    splashLoading = true;
    Log::i("Beginning connection. Authenticating.", LogGroup::Server);
    Authentiate();
}

void LoadingManager::Authentiate() {
    watchdog.Stop();
    watchdog = StartRoutine(WatchLoading());
    RegisterFunnelLoadingEvent("credentials_authenticate");
    RegenerateTokenIfNeeded({this, &LoadingManager::HandleAuthenticated});
}

void LoadingManager::RegenerateTokenIfNeeded(Delegate<bool> finishRegenerate) {
    const ICredential& active = CredentialsManager::ActiveCredential();
    if (!shouldRegenrateToken && !active.LoginId().empty() && !active.Token().empty()) return finishRegenerate(true);
    CredentialsManager::RegenerateToken(CredentialsManager::ActiveInfoKind(),
                                        {this, [this, finishRegenerate](bool succeeded) {
                                             shouldRegenrateToken = false;
                                             finishRegenerate(succeeded);
                                         }});
}

void LoadingManager::HandleAuthenticated(bool succeeded) {
    if (!succeeded) {
        Log::e("Authentication Failed.", LogGroup::Server);
        PopupSystem::Instance().ShowMessagePopup(Game_Popup::authFailed,
                                                 &CredentialsManager::ReauthenticateAsDeviceOrGuest);
        return;
    }
    Log::i("Beginning connection. Authentication successful.", LogGroup::Server);
    RegisterFunnelLoadingEvent("network_connect");
    Network().OnStartConnecting -= {this, &LoadingManager::HandleConnecting};
    Network().OnStartConnecting += {this, &LoadingManager::HandleConnecting};
    Network().Connect();
    if (!AssetsDatabase::IsProcessed()) AssetsDatabase::UpdateDatabase();
}

void LoadingManager::HandleConnecting() {
    RegisterFunnelLoadingEvent("starting_connection");
    Splash::ChangeStatusText(Screens_Splash::loading_gamedata, 1, false);
    chain.Init({this, &LoadingManager::ExecuteChain}, {this, &LoadingManager::HandleChainFailure});
    ExecuteChain();
}

void LoadingManager::HandleChainFailure(std::int16_t errorCode) {
    // These notices have their own way on.
    if (Network().IsBanned || CredentialsManager::IsConnectionBlocked()) return;
    if (errorCode == static_cast<std::int16_t>(CustomErrorCode::AppAuthSecretExpired))
        return CredentialsManager::InvalidAuthHandle(errorCode);
    SplashReloadGame();
}

Delegate<> LoadingManager::Success(ChainName name) {
    return {this, [this, name] { chain.Succeed(name); }};
}

Delegate<std::int16_t> LoadingManager::Failure(ChainName name) {
    return {this, [this, name](std::int16_t code) { chain.Fail(name, code); }};
}

// One pass starts everything that waits. A step that ends at once starts a pass of its own, which goes on from there.
void LoadingManager::ExecuteChain() {
    if (CredentialsManager::IsConnectionBlocked())
        return void(Log::e("Connection blocked stopping chain execution", LogGroup::Server));
    if (chain.IsCompleted()) return;
    if (loadingState < LoadingStep::loadScene) loadingState = LoadingStep::dataLoad;
    if (!shortSyncLoop.IsRunning()) RunSyncLoops();
    for (const Step& step : Steps()) {
        if (!chain.IsChainItemWaiting(step.name)) continue;
        Log::i("Performing chain call.  Chain Op: " + Enumeration::Name(step.name) +
                   " Chain order: " + std::to_string(chain.CurrentOrder()),
               LogGroup::Server);
        RegisterFunnelLoadingEvent(step.funnelStep);
        chain.Begin(step.name);
        (this->*step.start)();
    }
}

void LoadingManager::SyncTime() {
    GameManager::Instance().SyncTime(Success(ChainName::TimeOp), Failure(ChainName::TimeOp));
}

void LoadingManager::LoadStorage() {
    const auto loaded = [this] {
        ProfanityFilter::Setup({this, &CurseWords});
        chain.Succeed(ChainName::StorageLoad);
    };
    StorageClient::SyncStorage(
        {this, loaded},
        {this,
         [this] { chain.Fail(ChainName::StorageLoad, static_cast<std::int16_t>(CustomErrorCode::OperationFailed)); }});
}

void LoadingManager::AskClientData() {
    Network().SendOperationRequest(Operations::GetClientDataOp, {}, {this, &LoadingManager::HandleClientData},
                                   Failure(ChainName::GetClientDataOp));
}

void LoadingManager::HandleClientData(const GetClientDataResponse& response) {
    if (!response.ClientData.empty() && TutorialManager::LocalTutorialStep() < response.ClientData.front())
        TutorialManager::SetLocalTutorialStep(response.ClientData.front());
    chain.Succeed(ChainName::GetClientDataOp);
}

void LoadingManager::AskUserInfo() {
    Splash::ChangeStatusText(Screens_Splash::loading_gamedata, 1, false);
    const bool sendCohorts = UserController::UserCohort().CurrentCohortSource() == CohortSource::localOverride;
    Network().SendOperationRequest(Operations::UserInfoOp, UserOperations::GetUserRequest(sendCohorts),
                                   {this,
                                    [this](const UserInfoResponse& response) {
                                        Service::Get<IGameNotificationService>().Publish(
                                            UserInformationReceivedGM(this, response));
                                    }},
                                   Failure(ChainName::UserInfoOp), Success(ChainName::UserInfoOp));
}

void LoadingManager::AskCountableItems() {
    InitializeControllers();
    DownloadAllRedDotData();
    Network().SendOperationRequest(Operations::UserCountableItemsOp, {},
                                   {this,
                                    [this](const UserCountableItemsResponse& response) {
                                        std::vector<CountableItemDTO> items;
                                        for (const auto& item : response.CountableItems)
                                            items.push_back(*item);
                                        Service::Get<IGameNotificationService>().Publish(
                                            UserCountableItemsUpdateGM(this, std::move(items)));
                                    }},
                                   Failure(ChainName::UserCountableItemsOp), Success(ChainName::UserCountableItemsOp));
}

void LoadingManager::SendWaitingNames() {
    Service::EnableScope(Scope::UserInfoData);
    const UserInfo::PendingNames names = UserInfo::UpdateNames();
    if (names.UpdateGymName.empty() || names.UpdateUserName.empty()) return Skip(ChainName::UpdateUserInfoOp);
    const auto accepted = [names](const UpdateUserInfoResponse&) {
        UserController::User()->ManagerName = names.UpdateUserName;
        UserController::User()->GymName = names.UpdateGymName;
        UserInfo::SetUpdateNames("", "");
    };
    // A name that the server does not want is dropped; the player can choose another one later.
    const auto refused = [this](std::int16_t code) {
        const auto error = static_cast<CustomErrorCode>(code);
        if (error != CustomErrorCode::InsufficientFunds && error != CustomErrorCode::ProfanityFaultyParameters)
            return chain.Fail(ChainName::UpdateUserInfoOp, code);
        Log::e("The new names were refused: " + Enumeration::Name(error));
        UserInfo::SetUpdateNames("", "");
        chain.Succeed(ChainName::UpdateUserInfoOp);
    };
    Network().SendOperationRequest(Operations::UpdateUserInfoOp,
                                   UpdateUserInfoRequest::For(names.UpdateUserName, names.UpdateGymName),
                                   {this, accepted}, {this, refused}, Success(ChainName::UpdateUserInfoOp));
}

void LoadingManager::AskGyms() {
    Network().SendOperationRequest(
        Operations::GetGymsOp, {},
        {this, [](const GetGymsResponse& response) { UserController::UserGymData()->UpdateOwnedGyms(response); }},
        Failure(ChainName::GetGymsOp), Success(ChainName::GetGymsOp));
}

void LoadingManager::AskUserGymInfo() {
    Splash::ChangeStatusText(Screens_Splash::loading_user, 1, false);
    const auto received = [](const GetUserGymInfoResponse& response) {
        Log::i("OnUserGymsResponse success", LogGroup::Gym);
        UserController::UserGymData()->SetChosenGym(response.StorageGymTypeId);
        Splash::SetServerName();
    };
    Network().SendOperationRequest(Operations::GetUserGymInfoOp, {}, {this, received},
                                   Failure(ChainName::GetUserGymInfoOp), Success(ChainName::GetUserGymInfoOp));
}

void LoadingManager::PrepareGym() {
    Splash::ChangeStatusText(Screens_Splash::prepearing_gym, 1, false);
    Skip(ChainName::BuyGymOp);
}

void LoadingManager::AskLoginBatch() {
    Network().SendOperationRequest(Operations::LoginBatchOp, {}, {this, &LoadingManager::HandleLoginBatch},
                                   Failure(ChainName::LoginBatchOp), Success(ChainName::LoginBatchOp));
}

void LoadingManager::CompleteOnboarding() {
    Skip(ChainName::OnboardingCompletedOp);
}

void LoadingManager::PrepareScene() {
    // The first scene wants the whole batch, which is applied over several frames.
    Service::Get<IFrameHookService>().WaitUntil({this, [this] { return batchApplied; }},
                                                {this, [this] {
                                                     LoadingGameDataCompleted.RaiseEach();
                                                     chain.Succeed(ChainName::PreSceneLoad);
                                                 }});
}

void LoadingManager::HandleLoginBatch(const LoginBatchResponse& response) {
    batchApplied = false;
    batchRoutine.Stop();
    batchRoutine = StartRoutine(ApplyLoginBatch(std::make_shared<const LoginBatchResponse>(response)));
}

Routine LoadingManager::ApplyLoginBatch(std::shared_ptr<const LoginBatchResponse> response) {
    currentServer = response->ServerId;
    ResetGym(false);
    co_await NextFrame();
    UserController::CurrentUserData().UpdateLoginBatch(*response);
    LoginBatchReceived(*response);
    co_await NextFrame();
    batchApplied = true;
}

void LoadingManager::RefreshBatchData(Delegate<> onComplete, bool updateOnlyQuests) {
    Network().SendOperationRequest(Operations::LoginBatchOp, {},
                                   {this,
                                    [this, updateOnlyQuests](const LoginBatchResponse& response) {
                                        if (updateOnlyQuests)
                                            LoginBatchReceived(response);
                                        else
                                            HandleLoginBatch(response);
                                    }},
                                   {}, std::move(onComplete));
}

void LoadingManager::EnterScene() {
    Splash::ChangeStatusText(Screens_Splash::loading_gymScene, 1, false);
    loadingState = LoadingStep::loadScene;
    reloadsInARow = 0;
    const bool needsGym = splashLoading || !CurrentGymShown();
    Service::EnableScope(Scope::GameData);
    if (needsGym)
        LoadGymScene(UserController::UserGymData()->CurrentGymType(), {this, &LoadingManager::HandleGymScene}, {},
                     true);
    else
        FinishLoading();
    splashLoading = false;
    firstSceneLoaded = true;
    chain.Succeed(ChainName::LoadGymScene);
}

void LoadingManager::HandleGymScene() {
    doneGymLoading = true;
    OnFinishGymLoading.RaiseEach();
    doneLoadingCallback();
    FinishLoading();
}

void LoadingManager::FinishLoading() {
    loadingState = LoadingStep::doneLoading;
    RegisterFunnelLoadingEvent("loading_done");
    watchdog.Stop();
    if (CurrentGymShown() && !doneGymLoading) HandleAllMembersSpawned();
}

void LoadingManager::HandleAllMembersSpawned() {
    if (doneFullLoading) return;
    doneFullLoading = true;
    Preferences::Get().SetInt("StartupComplete", 1);
    OnFinishFullLoading.RaiseEach();
}

void LoadingManager::LoadGymScene(GymTemplateType gym, Delegate<> completed, Delegate<> failed,
                                  bool showGymResetPopup) {
    const bool isIdle = gymSceneLoadCallbacks.empty();
    gymSceneLoadCallbacks.push_back({gym, std::move(completed), std::move(failed)});
    if (isIdle) StartLoadingScene(gymSceneLoadCallbacks.front(), showGymResetPopup);
}

void LoadingManager::StartLoadingScene(SceneRequest request, bool showGymResetPopup) {
    const auto loaded = [this, request, showGymResetPopup] {
        ScreensManager::Instance().MarkGymReloaded();
        // Who wants another gym meanwhile gets that one.
        const SceneRequest latest = gymSceneLoadCallbacks.back();
        if (latest.gym != request.gym) return StartLoadingScene(latest, showGymResetPopup);
        const auto answered = std::exchange(gymSceneLoadCallbacks, {});
        for (const SceneRequest& waiting : answered)
            waiting.completed();
        OnGymSceneLoaded.RaiseEach();
    };
    Service::Get<ISceneService>().LoadGymScene(
        static_cast<int>(request.gym), {this, loaded},
        {this, [this, request, showGymResetPopup] { HandleSceneFailure(request, showGymResetPopup); }});
}

void LoadingManager::HandleSceneFailure(const SceneRequest& request, bool showGymResetPopup) {
    if (!showGymResetPopup) {
        const auto answered = std::exchange(gymSceneLoadCallbacks, {});
        for (const SceneRequest& waiting : answered)
            waiting.failed();
        return;
    }
    // The requests wait on: whatever the player chooses ends in a gym.
    MessagePopupConfiguration configuration;
    configuration.SubText = Screens_Popup::GymLoadingFail("");
    configuration.OnConfirmText = Screens_Popup::GymLoadingFailResetGym;
    configuration.OnConfirmCallback = {this, &LoadingManager::ResetToFirstGym};
    configuration.OnCancelText = Game_Common::retry;
    configuration.OnCancelCallback = {this, [this, request] { StartLoadingScene(request, true); }};
    configuration.ForceShowCancelButton = true;
    PopupSystem::Instance().ShowConfigurableMessagePopup(configuration);
}

void LoadingManager::ResetToFirstGym() {
    ChangeGymRequest request;
    request.StorageGymTypeId = 1;
    gymSceneLoadCallbacks.clear();
    Network().SendOperationRequest(Operations::ChangeGymOp, request, {},
                                   {this, [this](std::int16_t) { SplashReloadGame(); }},
                                   {this, &LoadingManager::SplashReloadGame});
}

void LoadingManager::RegisterFunnelLoadingEvent(const std::string& stepName) {
    const double now = World::Current().GetTime().RealNow();
    const double seconds = now - lastFunnelTime.value_or(0);
    lastFunnelTime = now;
    lastFunnelLoadingStep = stepName;
    FunnelLoadingStep(stepName, static_cast<float>(seconds));
}

void LoadingManager::ForgetProgress() {
    doneGymLoading = doneFullLoading = false;
    currentServer.clear();
}

void LoadingManager::ReloadGame() {
    splashLoading = false;
    ForgetProgress();
    WaitAndReloadGame();
}

void LoadingManager::SplashReloadGame() {
    splashLoading = true;
    ForgetProgress();
    Service::DisableScope(Scope::UserInfoData);
    Service::DisableScope(Scope::GameData);
    Splash::StartLoadingRoutine();
    ResetGym(true);
    WaitAndReloadGame();
}

void LoadingManager::ReloadGameWithNewToken() {
    Service::DisableScope(Scope::UserInfoData);
    Service::DisableScope(Scope::GameData);
    shouldRegenrateToken = true;
    ReloadGame();
}

void LoadingManager::WaitAndReloadGame() {
    if (reloadWait.IsRunning()) return;
    Log::i("Reloading game", LogGroup::Server);
    Network().Disconnect();
    reloadWait = StartRoutine(Reload());
}

Routine LoadingManager::Reload() {
    const int factor = std::min(1 << std::min(reloadsInARow++, 3), MaximumDelayFactor);
    co_await RealSeconds(ReconnectionDelay * factor);
    reloadWait = {};
    loadingState = LoadingStep::reloading;
    Authentiate();
}

void LoadingManager::HandleConnectionLost() {
    if (PopupSystem::Instance().ConnectionLostShown()) return;
    PopupSystem::Instance().ShowConnectionLostPopup(Game_Connection::MasterFail,
                                                    {this, &LoadingManager::SplashReloadGame});
}

void LoadingManager::HandleConnectionRestored(bool resyncGameData) {
    PopupSystem::Instance().HideConnectionLostPopup();
    if (!splashLoading && resyncGameData) ReloadGame();
}

void LoadingManager::CheckServerState() {
    if (Network().IsBanned) {
        if (std::exchange(isShowingBanMessage, true)) return;
        const auto& until = Network().BannedUntil;
        const std::string text = until ? Screens_Popup::game_accountBanned(until->ToLocal())
                                       : std::string(Screens_Popup::game_accountBannedPermanentaly);
        PopupSystem::Instance().ShowBlockingGamePopup(text, Screens_Popup::common_ok, {this, [this] {
                                                                                           isShowingBanMessage = false;
                                                                                           SplashReloadGame();
                                                                                       }});
        return;
    }
    if (MayGoOn()) return;
    Log::i("Server state is not ready to procceed: MaintenanceMessage: " + Network().MaintenanceMessage +
               " VersionStatus: " + Enumeration::Name(Network().VersionStatus),
           LogGroup::Server);
}

bool LoadingManager::MayGoOn() {
    if (!Network().MaintenanceMessage.empty()) {
        if (!std::exchange(isShowingMaintenance, true)) OpenMaintenance();
        return false;
    }
    switch (Network().VersionStatus) {
    case VersionStatus::NotifyUpdate:
        // An offer is made once; who does not want the update plays on.
        if (!std::exchange(wasOfferedUpdate, true)) CredentialsManager::ShowVersionUpdatePopup(false, {});
        return true;
    case VersionStatus::ForceUpdate:
        if (std::exchange(isShowingForcedUpdate, true)) return false;
        Splash::StartLoadingRoutine();
        CredentialsManager::ShowVersionUpdatePopup(true, {});
        return false;
    default:
        return true;
    }
}

void LoadingManager::OpenMaintenance() {
    auto* screen =
        ScreensManager::Instance().OpenNewBundleScreen<MaintenanceScreen>(VekScreen_Type::Social_Maintenance);
    if (!screen) return;
    Splash::Destroy();
    screen->Init({this, [this] {
                      isShowingMaintenance = false;
                      SplashReloadGame();
                  }});
}

// Only tells that the loading takes too long; the loading goes on.
Routine LoadingManager::WatchLoading() {
    const double began = World::Current().GetTime().RealNow();
    co_await RealSeconds(SecondsToReportStuckLoading);
    Log::e("Loading time exceeded threshold of 45 seconds", LogGroup::Server);
    if (!Splash::visible() || std::exchange(connectionStuckReported, true)) co_return;
    ConnectionStuck(lastFunnelLoadingStep, static_cast<int>(std::lround(World::Current().GetTime().RealNow() - began)));
}

void LoadingManager::RunSyncLoops() {
    shortSyncLoop.Stop();
    longSyncLoop.Stop();
    shortSyncLoop = StartRoutine(GameManager::Instance().TimeSynchronizationLoop());
    longSyncLoop = StartRoutine(GameManager::Instance().LongSyncTimeLoop());
}

}
