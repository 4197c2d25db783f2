/*
 * Gives access to the current player's data and announces when it changes. One Owner per process
 * receives the user information, begins a session when the player or the account is a different
 * one, fills its UserData and then tells listeners. The accessors look the data up on each call,
 * so references shouldn't be kept across a change of player. The hooks at the end pass changes
 * from the server to the same data or publish them as messages.
 */
#include "client/player/UserController.h"

#include "base/core/Log.h"
#include "base/core/Process.h"
#include "base/core/ValueText.h"
#include "client/device/diagnostics/ReportHooks.h"
#include "client/foundation/Constant.h"
#include "client/foundation/GameNotificationMessages.h"
#include "client/foundation/PlayerPrefs.h"
#include "client/foundation/Service.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/link/CustomNetwork.h"
#include "client/link/INetworkService.h"
#include "client/link/PropertyChanges.h"
#include "client/partners/IAdvertisingService.h"
#include "client/partners/analytics/AnalyticsHooks.h"
#include "client/player/AccountHooks.h"
#include "client/player/UserCohort.h"
#include "client/player/UserData.h"
#include "client/player/UserOperations.h"
#include "shared/messages/Account.h"
#include "shared/messages/Advertising.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/messages/UserBonuses.h"

#include <algorithm>

namespace tolvex {

namespace {

// Outlives the players, and listens for them from its first use.
struct Owner : Trackable {
    Owner() {
        MessageHub::Instance().Subscribe<UserInformationReceivedGM>(
            {this, [this](const UserInformationReceivedGM& message) { OnUserInfoReceived(message.Response); }});
        // The player has changed their profile on one of their devices.
        CustomNetwork::SubscribeEvent(CustomEventCode::PropertiesChanged, {this, [](const ParameterDictionary&) {
                                                                               // Before the login there is no profile to refresh.
                                                                               if (UserController::HasUserData())
                                                                                   UserOperations::RefreshUserInfo();
                                                                           }});
    }

    void OnUserInfoReceived(const UserInfoResponse& response);
    void BeginPlayer(std::int64_t userId);

    // Kept here and not in UserData, so the groups can be read before the login and the device's
    // source survives a change of player.
    UserCohort userCohort;
    Event<UserData&> onUserChanged;
    Event<UserData&> onUserUpdated;
    Event<> onUserUnlocksUpdated;
    // A successful login clears this world but not the override below.
    std::string authWorld;
    std::string authWorldOverride;
};

Owner& GetOwner() {
    return Process::Get<Owner>();
}

UserData* FindUserData() {
    // The result isn't needed, but the call creates the Owner on first use. Without it nothing
    // would listen for the user information that begins a player.
    GetOwner();
    return Session::TryGet<UserData>();
}

const StringPlayerPrefs latestCachedUserID(Constant::PlayerPref::LatestCachedUserID);
const StringPlayerPrefs latestCachedUserWorld(Constant::PlayerPref::LatestCachedUserWorld);
const IntPlayerPrefs userAge(Constant::PlayerPref::UserAge);

// The player may have deleted the account on another device. Data that this device remembers would stop the new account
// from getting the tutorial.
void ForgetDeletedAccount(std::int32_t created) {
    constexpr const char* key = "AccountCreated";
    const std::int32_t known = UserPlayerPrefs::GetInt(key);
    // Zero means that nothing was remembered. Going from 0 to 500 only stores 500; going from 500
    // to 900 first deletes everything that was remembered.
    if (known == created) return;
    if (known != 0) UserPlayerPrefs::DeleteAll();
    // Must follow DeleteAll, which would otherwise delete the new value too.
    UserPlayerPrefs::SetInt(key, created);
}

void Owner::BeginPlayer(std::int64_t userId) {
    if (UserData* const before = FindUserData()) {
        // Happens while the old session still exists, because the data is looked up through it.
        before->Clear();
        Session::Begin(0); // the next player may have the same id
    }
    Session::Begin(userId);
    UserData& data = Session::Get<UserData>();
    // Each player has new UserUnlocks, so the connection is made again here. Listeners of the
    // Owner's event subscribe just once.
    data.UserUnlocks.OnUnlocksUpdated += {this, [this] { onUserUnlocksUpdated(); }};
}

void Owner::OnUserInfoReceived(const UserInfoResponse& response) {
    const UserData* const before = FindUserData();
    // A player who deletes the account begins a new one under the same id.
    const bool isNew = !before || before->UserId != response.Id || before->User.Created != response.Created;
    // The first login after the start begins a player but isn't a change, as there was nobody
    // before.
    const bool isChanged = before && isNew;
    // Comes before BeginPlayer: when LeaveLostAccount takes over, the old player's data is still
    // untouched and nothing is announced.
    if (isChanged && LeaveLostAccount()) return;
    if (isNew) BeginPlayer(response.Id);

    // Looked up again, since BeginPlayer may have replaced the data that was found at the start.
    UserData& data = *FindUserData();
    data.UpdateUser(response);
    // The claimed days come with a request of their own, which needs the network service.
    if (Service::TryGet<INetworkService>()) data.UserBonuses.GetClaimedDailyWebRewards();
    ForgetDeletedAccount(response.Created);
    // Remembered so that CurrentOrLastUserID and CurrentOrLastUserWorld have an answer at the next
    // start, before the login.
    latestCachedUserID.SetValue(std::to_string(response.Id));
    latestCachedUserWorld.SetValue(data.User.CurrentWorld);
    authWorld.clear();
    // Must come before the announcements, or their listeners would still read the previous groups.
    userCohort.UpdateWithServerCohorts(response.Cohorts);

    // Listeners hear the message first, then the change of player if there was one, then the
    // update. A first login raises only the message and the update.
    MessageHub::Instance().Publish(UserInfoUpdatedGM(&data.User, response, isChanged));
    if (isChanged) onUserChanged(data);
    onUserUpdated(data);
}

}

bool UserController::HasUserData() {
    return FindUserData() != nullptr;
}

// Null before the login, as with UserGymData and UserAdsEcpm. The accessors that return references
// to the player's data throw instead.
UserInfo* UserController::User() {
    UserData* const data = FindUserData();
    return data ? &data->User : nullptr;
}

UserGymData* UserController::UserGymData() {
    UserData* const data = FindUserData();
    return data ? &data->UserGymData : nullptr;
}

UserAdsEcpm* UserController::UserAdsEcpm() {
    UserData* const data = FindUserData();
    return data ? &data->UserAdsEcpm : nullptr;
}

// The accessors below that return a part of the player's data rely on this check, so call
// HasUserData first where a login isn't certain.
UserData& UserController::CurrentUserData() {
    if (UserData* const data = FindUserData()) return *data;
    throw InvalidOperationError("Nobody is logged in.");
}

UserEconomy& UserController::UserEconomy() {
    return CurrentUserData().UserEconomy;
}

UserBonuses& UserController::UserBonuses() {
    return CurrentUserData().UserBonuses;
}

UserPurchases& UserController::UserPurchases() {
    return CurrentUserData().UserPurchases;
}

UserCustomizationAssets& UserController::UserCustomizationAssets() {
    return CurrentUserData().UserCustomizationAssets;
}

UserSocials& UserController::UserSocials() {
    return CurrentUserData().UserSocials;
}

UserTeam& UserController::UserTeam() {
    return CurrentUserData().UserTeam;
}

UserDisciplines& UserController::UserDisciplines() {
    return CurrentUserData().UserDisciplines;
}

UserQuests& UserController::UserQuests() {
    return CurrentUserData().UserQuests;
}

UserUnlocks& UserController::UserUnlocks() {
    return CurrentUserData().UserUnlocks;
}

std::vector<std::int16_t>& UserController::UserTalents() {
    return CurrentUserData().UserTalents;
}

// Appends without looking for duplicates, and throws when nobody is logged in.
void UserController::AddTalents(const std::vector<std::int16_t>& newTalents) {
    std::ranges::copy(newTalents, std::back_inserter(UserTalents()));
}

UserCohort& UserController::UserCohort() {
    return GetOwner().userCohort;
}

Event<UserData&>& UserController::OnUserChanged() {
    return GetOwner().onUserChanged;
}

Event<UserData&>& UserController::OnUserUpdated() {
    return GetOwner().onUserUpdated;
}

Event<>& UserController::OnUserUnlocksUpdated() {
    return GetOwner().onUserUnlocksUpdated;
}

std::int64_t UserController::CurrentOrLastUserID() {
    if (const UserInfo* const user = User()) return user->Id;
    // A text that is missing or isn't a number gives 0.
    return ReadText<std::int64_t>(latestCachedUserID.GetValue().value_or("")).value_or(0);
}

std::string UserController::CurrentOrLastUserWorld() {
    if (const UserInfo* const user = User()) return user->CurrentWorld;
    return latestCachedUserWorld.GetValue().value_or("");
}

// An empty name keeps the current one, so either can be changed alone. Only the local copy
// changes; nothing is sent from here.
void UserController::ChangeNames(const std::string& managerName, const std::string& gymName) {
    UserData* const data = FindUserData();
    if (!data) return;
    if (!managerName.empty()) data->User.ManagerName = managerName;
    if (!gymName.empty()) data->User.GymName = gymName;
    OnUserUpdated()(*data);
}

std::int32_t UserController::UserAge() {
    // A negative stored age reads as 0.
    return std::max(userAge.GetValue(), 0);
}

void UserController::SetUserAge(std::int32_t age) {
    userAge.SetValue(age);
}

std::string UserController::AuthWorld() {
    const Owner& owner = GetOwner();
    // The override wins as long as it isn't empty. Setting an empty one brings back the world from
    // ChangeAuthWorld.
    return owner.authWorldOverride.empty() ? owner.authWorld : owner.authWorldOverride;
}

void UserController::ChangeAuthWorld(const std::string& world) {
    GetOwner().authWorld = world;
}

void UserController::SetAuthWorldOverride(const std::string& world) {
    GetOwner().authWorldOverride = world;
}

// The callback gets null when nobody is logged in, when the request fails, or when the player is
// gone by the time the answer arrives.
void UserController::GetAvailableWorldsList(const Delegate<const Worlds*>& onComplete) {
    if (!User()) return onComplete(nullptr);
    Service::Get<INetworkService>().SendOperationRequest(
        Operations::GetWorldsOp, {},
        {&GetOwner(),
         [onComplete](const GetWorldsResponse& response) {
             // The user is looked up again and not captured, because the session may have ended or
             // changed during the request.
             UserInfo* const user = User();
             if (!user) return onComplete(nullptr);
             user->SetAvailableWorlds(response.Worlds);
             // Points to the list inside the user, so a receiver that needs it for longer has to
             // copy it.
             onComplete(&user->AvailableWorlds());
         }},
        {&GetOwner(), [onComplete](std::int16_t) { onComplete(nullptr); }});
}

// Changes to the player's state from responses and events.

namespace {

// Copies the records into plain values in the same order, because the messages and the advertising
// service are given values.
template<class T>
std::vector<T> Values(const ChangedRecords<T>& records) {
    std::vector<T> values;
    for (const auto& record : records)
        values.push_back(*record);
    return values;
}

// Also works before the login, with the id and world of the last player on this device.
PreferenceOwner CurrentOwner() {
    return {UserController::CurrentOrLastUserID(), UserController::CurrentOrLastUserWorld()};
}

}

FILL_HOOK(HasUserData, &UserController::HasUserData);
FILL_HOOK(UpdateCountableItems, [](const ChangedRecords<CountableItemDTO>& items) {
    MessageHub::Instance().Publish(UserCountableItemsUpdateGM(UserController::User(), Values(items)));
});
FILL_HOOK(ChangeGym, [](std::uint8_t gym) {
    Log::i("UpdateChangedProperties dto.ChangedGym: " + std::to_string(gym));
    // Before the login the gym is ignored, whereas the hooks that use the throwing accessors need
    // a player.
    if (auto* const gyms = UserController::UserGymData()) gyms->SetChosenGym(gym);
});
FILL_HOOK(UpdateUnlocks, [](const ChangedRecords<UserUnlocksDTO>& unlocks) {
    UserController::UserUnlocks().UpdateUnlocks(unlocks, true);
});
FILL_HOOK(UnlockAssets, [](const std::vector<std::int32_t>& assets) {
    UserController::UserCustomizationAssets().UpdateUnlockedAssets(assets, false);
});
FILL_HOOK(UpdateUserBonuses, [](const UserBonusesDTO& changed) {
    UserController::CurrentUserData().UpdateBonuses(changed);
    // The bonuses are updated even without an advertising service. The ad views are passed on only
    // when the record contains them.
    auto* const advertising = Service::TryGet<IAdvertisingService>();
    if (advertising && !changed.AdImpressions.IsMissing()) advertising->UpdateAdViews(Values(changed.AdImpressions));
});
FILL_HOOK(UpdateDailyMilestones, [](const ChangedRecords<DailyMilestonesRewardDTO>& chests) {
    // A change names only some chests, so the other milestones must be kept.
    UserController::UserBonuses().UpdateDailyMilestoneChest(chests, false);
});
FILL_HOOK(UpdateUserDisciplines, [](const ChangedRecords<DisciplineDTO>& disciplines) {
    UserController::UserDisciplines().UpdateDisciplines(disciplines);
});
FILL_HOOK(DeleteUserDisciplines,
          [](const DeletedIds& ids) { UserController::UserDisciplines().RemoveDisciplines(ids); });
FILL_HOOK(PublishQuests, [](const ChangedRecords<UserQuestDTO>& quests) {
    MessageHub::Instance().Publish(QuestsUpdatedGM(UserController::User(), Values(quests)));
});

FILL_HOOK(CurrentOrLastUser, &CurrentOwner);
FILL_HOOK(AskPlayedWorlds, [](const Delegate<const std::vector<std::string>*>& done) {
    const auto kept = std::make_shared<Delegate<const std::vector<std::string>*>>(done);
    UserController::GetAvailableWorldsList({kept, [done](const UserController::Worlds* worlds) {
                                                if (!worlds) return done(nullptr);
                                                std::vector<std::string> names;
                                                // Worlds with a user id of 0 are left out. With "A"
                                                // under id 7 and "B" under id 0, the receiver gets
                                                // only "A".
                                                for (const auto& world : *worlds)
                                                    if (world->UserId != 0) names.push_back(world->Name);
                                                // The names live only until this call returns. An
                                                // empty list means that no world qualified, while
                                                // null means that the worlds couldn't be loaded.
                                                done(&names);
                                            }});
});
FILL_HOOK(PlayerForReport, [] {
    // The last id is filled in even when nobody is logged in; the other members then keep their
    // defaults.
    ReportedPlayer told{.lastId = UserController::CurrentOrLastUserID()};
    if (const UserInfo* const user = UserController::User()) {
        told.id = user->Id;
        told.managerName = user->ManagerName;
        told.world = user->CurrentWorld;
    }
    return told;
});

}
