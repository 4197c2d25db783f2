/*
 * Loads what the game needs before its first scene, as a chain of named steps. Begin resets the
 * chain and calls ExecuteChain, which starts the waiting steps from the table in Steps; each step
 * later reports through the delegates from Success or Failure, and the next steps follow. Those
 * delegates carry the number of their run, so answers from an earlier loading are ignored. The
 * login batch is applied over several frames, so code that needs its data goes through
 * WhenBatchIsApplied. An account link can also be followed after the chain has completed.
 */
#include "client/startup/ChainSteps.h"

#include "base/core/Guarded.h"
#include "base/core/Log.h"
#include "client/foundation/GameNotificationMessages.h"
#include "client/foundation/IFrameHookService.h"
#include "client/foundation/IGameNotificationService.h"
#include "client/foundation/ProfanityFilter.h"
#include "client/foundation/Service.h"
#include "client/hub/TutorialManager.h"
#include "client/language/IGlobalizationService.h"
#include "client/link/INetworkService.h"
#include "client/link/OperationErrorHandler.h"
#include "client/link/StorageClient.h"
#include "client/partners/ICRMService.h"
#include "client/partners/IRemoteConfigurationService.h"
#include "client/partners/zaze/IZazeConnectService.h"
#include "client/partners/zaze/IZazePlatform.h"
#include "client/player/CohortsABTestingController.h"
#include "client/player/GameMoments.h"
#include "client/player/UserBonuses.h"
#include "client/player/UserCohort.h"
#include "client/player/UserController.h"
#include "client/player/UserData.h"
#include "client/player/UserGymData.h"
#include "client/player/UserInfo.h"
#include "client/player/UserOperations.h"
#include "client/quests/OnboardingQuests.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/startup/AccountManager.h"
#include "client/startup/ApplicationController.h"
#include "client/startup/CredentialsManager.h"
#include "client/startup/GameManager.h"
#include "client/startup/LoadingManager.h"
#include "client/startup/views/Splash.h"
#include "shared/data/Storage.h"
#include "shared/enums/CustomErrorCode.h"
#include "shared/messages/Gym.h"
#include "shared/messages/Items.h"
#include "shared/messages/Login.h"
#include "shared/messages/ManagerProfile.h"
#include "shared/messages/Operations.h"
#include "shared/tables/CurseWordGSI.h"
#include "texts/Settings.h"
#include "texts/Startup.h"

namespace tolvex {

using namespace ScriptLocalization;

namespace {

INetworkService& Network() {
    return Service::Get<INetworkService>();
}

// The filter gets this function rather than a list, so the words are read from the storage at the
// time of the call.
std::vector<std::string> CurseWords() {
    std::vector<std::string> words;
    for (const auto& [id, row] : Storage::GetGrid<CurseWordGSI>()->Values())
        words.push_back(row->Word);
    return words;
}

}

// In the order in which ExecuteChain checks them.
const std::vector<ChainSteps::Step>& ChainSteps::Steps() {
    static const std::vector<Step> steps = {
        {ChainName::TimeOp, "sync_time", &ChainSteps::SyncTime},
        {ChainName::StorageLoad, "loading_storage", &ChainSteps::LoadStorage},
        {ChainName::GetClientDataOp, "loading_clientdata", &ChainSteps::AskClientData},
        {ChainName::UserInfoOp, "loading_gamedata", &ChainSteps::AskUserInfo},
        {ChainName::ZazeConnectVerifyLinkCodeOp, "zaze_connect_verify", &ChainSteps::VerifyLinkCode},
        {ChainName::ZazeConnectDeepLinkOp, "zaze_connect_deeplink", &ChainSteps::FollowLinkToAccount},
        {ChainName::UserCountableItemsOp, "loading_countable_items", &ChainSteps::AskCountableItems},
        {ChainName::UpdateUserInfoOp, "update_user_info", &ChainSteps::SendWaitingNames},
        {ChainName::GetGymsOp, "loading_gyms", &ChainSteps::AskGyms},
        {ChainName::GetUserGymInfoOp, "loading_user", &ChainSteps::AskUserGymInfo},
        {ChainName::BuyGymOp, "prepearing_gym", &ChainSteps::PrepareGym},
        {ChainName::LoginBatchOp, "loading_login_batch", &ChainSteps::AskLoginBatch},
        {ChainName::OnboardingCompletedOp, "onboarding_completed", &ChainSteps::CompleteOnboarding},
        {ChainName::PreSceneLoad, "pre_scene_load", &ChainSteps::PrepareScene},
        {ChainName::LoadGymScene, "loading_gymscene", &ChainSteps::EnterScene},
    };
    return steps;
}

ChainSteps::ChainSteps(LoadingManager& loading) : loading(loading) {
    // Only a link that arrives after the loading is handled here; until then, the step
    // ZazeConnectDeepLinkOp looks for one.
    ApplicationController::DeepLinkHandler().OnDeepLinkUpdated += {this, [this](DeepLinkData&) {
                                                                       if (AreCompleted()) FollowAccountLink({});
                                                                   }};
}

void ChainSteps::Begin() {
    // Must come before the chain starts, because Success and Failure copy the number when a step
    // creates them. From here on, callbacks of an earlier run do nothing.
    ++run;
    chain.Init({this, &ChainSteps::ExecuteChain}, {&loading, &LoadingManager::HandleStepFailure});
    ExecuteChain();
}

Delegate<> ChainSteps::Success(ChainName name) {
    // For example, a request sent in run 1 may be answered after Begin has made it run 2. Since 1
    // isn't 2, the answer can't complete the same step of the new chain.
    return {this, [this, name, began = run] {
                if (began == run) chain.Succeed(name);
            }};
}

FailCallback ChainSteps::Failure(ChainName name) {
    return {this, [this, name, began = run](std::int16_t code) {
                if (began == run) chain.Fail(name, code);
            }};
}

// Each call starts all waiting steps. A step that ends at once calls this function again, which continues from there.
void ChainSteps::ExecuteChain() {
    // A blocked connection ends the work with a log entry alone: the steps stay waiting, and no
    // failure is reported.
    if (CredentialsManager::IsConnectionBlocked())
        return void(Log::e("Connection blocked stopping chain execution", LogGroup::Server));
    if (chain.IsCompleted()) return;
    loading.HandleDataLoading();
    for (const Step& step : Steps()) {
        // Asked anew for each step, because a nested call may already have started steps that this
        // loop hasn't reached.
        if (!chain.IsChainItemWaiting(step.name)) continue;
        Log::i("Performing chain call.  Chain Op: " + Enumeration::Name(step.name) +
                   " Chain order: " + std::to_string(chain.CurrentOrder()),
               LogGroup::Server);
        loading.RegisterFunnelLoadingEvent(step.funnelStep);
        // Comes before the start, since a step such as PrepareGym succeeds within its own start
        // and must be marked as begun by then.
        chain.Begin(step.name);
        // If the start itself fails, there may be no answer to wait for, so the failure is
        // reported here in its place.
        if (!Guarded(step.funnelStep, [&] { (this->*step.start)(); }))
            Failure(step.name)(static_cast<std::int16_t>(CustomErrorCode::ClientLoadingOperationFail));
    }
}

void ChainSteps::SyncTime() {
    GameManager::Instance().SyncTime(Success(ChainName::TimeOp), Failure(ChainName::TimeOp));
}

void ChainSteps::LoadStorage() {
    const bool isUpdate = StorageClient::IsUpToDate();
    // The storage from before the request is kept for comparison: another one afterwards means
    // that new data has arrived.
    const auto loaded = [this, isUpdate, before = Storage::Implementation(),
                         succeeded = Success(ChainName::StorageLoad)] {
        const bool isNew = Storage::Implementation() != before;
        if (isUpdate && isNew) Service::Get<IGlobalizationService>().SyncLocalization({}); // names of new things
        // During play, the step ends here without a report, so that the chain doesn't go on with
        // new data under old pages.
        if (loading.IsPlaying() && isNew) return CloseOldPages();
        ProfanityFilter::Setup({this, &CurseWords});
        succeeded();
    };
    const auto failed = [report = Failure(ChainName::StorageLoad)] {
        report(static_cast<std::int16_t>(CustomErrorCode::OperationFailed));
    };
    StorageClient::SyncStorage({this, loaded}, {this, failed});
}

// Open pages and questions still show the old prices, so the game closes them and loads everything again. But it lets
// the player finish a message to the help desk, or unsaved changes, such as a new layout of the gym.
void ChainSteps::CloseOldPages() {
    const auto isNothingUnfinished = [] {
        const auto* const desk = Service::TryGet<ICRMService>();
        return !(desk && desk->IsOpened()) && !ScreensManager::Instance().HasUnfinishedPage();
    };
    Service::Get<IFrameHookService>().WaitUntil({this, isNothingUnfinished},
                                                {&loading, &LoadingManager::SplashReloadGame});
}

void ChainSteps::AskClientData() {
    const auto received = [](const GetClientDataResponse& response) {
        // Only the first element counts, and an empty answer is treated as 0.
        TutorialManager::AgreeWithServer(response.ClientData.empty() ? std::uint8_t{0} : response.ClientData.front());
    };
    Network().SendOperationRequest(Operations::GetClientDataOp, {}, {this, received},
                                   Failure(ChainName::GetClientDataOp), Success(ChainName::GetClientDataOp));
}

void ChainSteps::AskUserInfo() {
    Splash::ChangeStatusText(Screens_Splash::loading_gamedata, 1, false);
    const bool sendCohorts = UserController::UserCohort().CurrentCohortSource() == CohortSource::localOverride;
    Network().SendOperationRequest(
        Operations::UserInfoOp, UserOperations::GetUserRequest(sendCohorts),
        {this,
         [this](const UserInfoResponse& response) {
             Service::Get<IGameNotificationService>().Publish(UserInformationReceivedGM(&loading, response));
         }},
        Failure(ChainName::UserInfoOp),
        {this, [succeeded = Success(ChainName::UserInfoOp)] {
             succeeded();
             // The cast also handles a missing service: a null pointer stays null, and nothing is
             // enabled. The success comes first, so the following steps don't wait for the remote
             // configuration.
             if (auto* const remote = dynamic_cast<IServiceScope*>(Service::TryGet<IRemoteConfigurationService>()))
                 remote->Enable();
         }});
}

// On the web platform, the player can enter a code to link a gym from another platform.
void ChainSteps::VerifyLinkCode() {
    // This step can't fail because of a code: without the web platform, after an earlier
    // verification, and with an empty or refused code, it ends in success. A code that is accepted
    // reloads the game instead, and then the step isn't reported.
    const Delegate<> succeeded = Success(ChainName::ZazeConnectVerifyLinkCodeOp);
    IZazePlatform* const platform = ZazePlatform();
    auto& link = Service::Get<IZazeConnectService>();
    if (!platform || link.HasVerified()) return succeeded();
    platform->AskAccountLinkCode({this, [this, succeeded, &link](const std::string& code) {
                                      if (code.empty()) return succeeded();
                                      link.VerifyZazeLinkCode(code, {&loading, &LoadingManager::ReloadGame},
                                                              {this, [succeeded](CustomErrorCode) { succeeded(); }});
                                  }});
}

void ChainSteps::FollowLinkToAccount() {
    FollowAccountLink(Success(ChainName::ZazeConnectDeepLinkOp));
}

// On other platforms, a link from the web platform may ask for such a code, before the loading or during the game.
void ChainSteps::FollowAccountLink(const Delegate<>& done) {
    DeepLinkData* const link = ApplicationController::DeepLinkHandler().CurrentDeepLink();
    const bool leadsToAccount =
        link && !link->IsProceeded() && link->IsValid() && link->LinkType() == DeepLinkType::zaze_account_link;
    // Marked as done before anything else is checked, so that a link which turns out useless isn't
    // taken up again.
    if (leadsToAccount) ApplicationController::DeepLinkHandler().FinishProceeding();
    // The first test also guards the last: link may be null, but only if it doesn't lead to an
    // account.
    if (!leadsToAccount || ZazePlatform() || link->DeepLinkParameter().empty()) return done();
    const std::string& parameter = link->DeepLinkParameter();
    // Everything after the first equals sign is the ID: id=abc gives abc. Without a sign, or with
    // nothing after it, the ID is empty and the player is told that the link is wrong.
    const auto equals = parameter.find('=');
    const std::string id = equals == std::string::npos ? "" : parameter.substr(equals + 1);
    if (id.empty()) return PopupSystem::Instance().ShowMessagePopup(Screens_ZazeAccountConnect::WrongLink, done);
    WhenBatchIsApplied([this, id, done] { GiveLinkCode(id, done); });
}

// Each outcome ends in a message that carries done, errors included. So the loading goes on by way
// of the message, and a failed request for the code doesn't fail the step.
void ChainSteps::GiveLinkCode(const std::string& linkCodeId, const Delegate<>& done) {
    PopupSystem& popups = PopupSystem::Instance();
    if (UserController::UserBonuses().GetJoinedSocial(UserAction::LinkZazeAccount))
        return popups.ShowMessagePopup(Screens_ZazeAccountConnect::AlreadyLinked, done);
    Service::Get<IZazeConnectService>().GetZazeLinkCodeFromLinkCodeId(
        linkCodeId,
        {this,
         [done, &popups](const std::string& code) {
             popups.ShowMessagePopup(Screens_ZazeAccountConnect::GoBack(code), done);
         }},
        {this, [done, &popups](CustomErrorCode error) {
             popups.ShowMessagePopup(OperationErrorHandler::GetErrorMessage(static_cast<std::int16_t>(error)), done);
         }});
}

void ChainSteps::AskCountableItems() {
    // The controllers are set up before the request goes out, so that they are there when the
    // answer is published.
    InitializeControllers();
    Network().SendOperationRequest(Operations::UserCountableItemsOp, {},
                                   {this,
                                    [this](const UserCountableItemsResponse& response) {
                                        Service::Get<IGameNotificationService>().Publish(
                                            UserCountableItemsUpdateGM(&loading, UserOperations::AllItems(response)));
                                    }},
                                   Failure(ChainName::UserCountableItemsOp), Success(ChainName::UserCountableItemsOp));
}

void ChainSteps::SendWaitingNames() {
    Service::EnableScope(Scope::UserInfoData);
    const UserInfo::PendingNames names = UserInfo::UpdateNames();
    // Both names must be waiting, as one request carries them together; otherwise nothing is sent
    // and the step is done.
    if (names.UpdateGymName.empty() || names.UpdateUserName.empty()) return Succeed(ChainName::UpdateUserInfoOp);
    // Nothing is read from the answer, so the user's own copy is changed here. Clearing the
    // waiting names keeps them from being sent again at the next loading.
    const auto accepted = [names](const UpdateUserInfoResponse&) {
        UserController::User()->ManagerName = names.UpdateUserName;
        UserController::User()->GymName = names.UpdateGymName;
        UserInfo::SetUpdateNames("", "");
    };
    // A name that the server rejects is dropped; the player can choose another one later.
    const auto refused = [succeeded = Success(ChainName::UpdateUserInfoOp),
                          failed = Failure(ChainName::UpdateUserInfoOp)](std::int16_t code) {
        // Only a lack of funds or a refusal of the wording drops the names. With other errors they
        // stay saved and the step fails, so a later loading can send them again.
        const auto error = static_cast<CustomErrorCode>(code);
        if (error != CustomErrorCode::InsufficientFunds && error != CustomErrorCode::ProfanityFaultyParameters)
            return failed(code);
        Log::e("The new names were refused: " + Enumeration::Name(error));
        UserInfo::SetUpdateNames("", "");
        succeeded();
    };
    Network().SendOperationRequest(Operations::UpdateUserInfoOp,
                                   UpdateUserInfoRequest::For(names.UpdateUserName, names.UpdateGymName),
                                   {this, accepted}, {this, refused}, Success(ChainName::UpdateUserInfoOp));
}

void ChainSteps::AskGyms() {
    Network().SendOperationRequest(
        Operations::GetGymsOp, {},
        {this, [](const GetGymsResponse& response) { UserController::UserGymData()->UpdateOwnedGyms(response); }},
        Failure(ChainName::GetGymsOp), Success(ChainName::GetGymsOp));
}

void ChainSteps::AskUserGymInfo() {
    Splash::ChangeStatusText(Screens_Splash::loading_user, 1, false);
    const auto received = [](const GetUserGymInfoResponse& response) {
        Log::i("OnUserGymsResponse success", LogGroup::Gym);
        UserController::UserGymData()->SetChosenGym(response.StorageGymTypeId);
        Splash::SetServerName();
    };
    Network().SendOperationRequest(Operations::GetUserGymInfoOp, {}, {this, received},
                                   Failure(ChainName::GetUserGymInfoOp), Success(ChainName::GetUserGymInfoOp));
}

// Makes no request: it only changes the text and ends at once, which runs ExecuteChain inside this
// call.
void ChainSteps::PrepareGym() {
    Splash::ChangeStatusText(Screens_Splash::prepearing_gym, 1, false);
    Succeed(ChainName::BuyGymOp);
}

void ChainSteps::AskLoginBatch() {
    Network().SendOperationRequest(Operations::LoginBatchOp, {}, {this, &ChainSteps::HandleLoginBatch},
                                   Failure(ChainName::LoginBatchOp), Success(ChainName::LoginBatchOp));
}

// The end of the step LoginBatchOp isn't enough to wait for: it comes with the answer, while
// ApplyLoginBatch still needs two more frames.
void ChainSteps::WhenBatchIsApplied(std::function<void()> next) {
    Service::Get<IFrameHookService>().WaitUntil({this, [this] { return batchApplied; }}, {this, std::move(next)});
}

// Developers can skip the onboarding if the server allows it.
void ChainSteps::CompleteOnboarding() {
    if (!AccountManager::Current().skipOnboarding) return Succeed(ChainName::OnboardingCompletedOp);
    // The delegate is made now, not after the wait, so it belongs to the run that started the
    // step.
    WhenBatchIsApplied([this, succeeded = Success(ChainName::OnboardingCompletedOp)] {
        if (UserController::User()->OnboardCompletionTime) return succeeded();
        // A refusal also counts as success, so the loading goes on with the onboarding still open.
        Network().SendOperationRequest(Operations::CompleteOnboardingOp, {}, {this, &OnboardingQuests::HandleCompleted},
                                       {this, [succeeded](std::int16_t) { succeeded(); }}, succeeded);
    });
}

void ChainSteps::PrepareScene() {
    WhenBatchIsApplied([this, succeeded = Success(ChainName::PreSceneLoad)] {
        loading.LoadingGameDataCompleted.RaiseEach();
        succeeded();
    });
}

void ChainSteps::HandleLoginBatch(const LoginBatchResponse& response) {
    // The flag falls before the new batch starts, or steps would take the old batch's data for the
    // new. Stopping the old routine keeps it from raising the flag too early.
    batchApplied = false;
    batchRoutine.Stop();
    // The response is copied because the routine runs on after this call, when the reference may
    // no longer be valid.
    batchRoutine = loading.StartRoutine(ApplyLoginBatch(std::make_shared<const LoginBatchResponse>(response)));
}

Routine ChainSteps::ApplyLoginBatch(std::shared_ptr<const LoginBatchResponse> response) {
    currentServer = response->ServerId;
    ResetGym(false);
    co_await NextFrame();
    LoginBatchReceived(*response);
    co_await NextFrame();
    // Last of all, since waiting steps go on once they see the flag.
    batchApplied = true;
}

void ChainSteps::EnterScene() {
    loading.EnterFirstScene();
    Succeed(ChainName::LoadGymScene);
}

}
