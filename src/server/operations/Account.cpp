/*
 * Keeps what belongs to the account rather than to the game: names, cohorts, unlocked features,
 * onboarding and the client's own data. The handlers at the end answer operations, while the Adds
 * objects contribute to events and responses that other code passes round. When an account starts,
 * its names and first unlocks are set. A user info request first begins the game for a player
 * without a gym, and then lets the Adds fill in the profile from the state stored so far.
 */
#include "server/operations/Account.h"

#include "base/core/RandomGenerator.h"
#include "server/Adds.h"
#include "server/GameServer.h"
#include "server/Operations.h"
#include "server/Transaction.h"
#include "server/operations/Deeds.h"
#include "server/operations/Gym.h"
#include "server/tables/Manager.h"
#include "shared/data/Storage.h"
#include "shared/messages/ChangeProperties.h"
#include "shared/messages/Account.h"
#include "shared/messages/Login.h"
#include "shared/messages/ManagerProfile.h"
#include "shared/messages/Operations.h"
#include "shared/tables/GymNameGeneratorGSI.h"
#include "shared/tables/NameGeneratorGSI.h"
#include "shared/tables/UnlocksGSI.h"

#include <algorithm>

namespace tolvex::server {

DESCRIBE(AccountState) {
    d.Field("ClientData", &AccountState::ClientData)
        .Field("OnboardingCompletedTicks", &AccountState::OnboardingCompletedTicks)
        .Field("Cohorts", &AccountState::Cohorts)
        .Field("Unlocks", &AccountState::Unlocks)
        .Field("UnlockedAt", &AccountState::UnlockedAt);
}

void Features::Unlock(Player& player, std::int32_t feature) {
    auto& account = player.Get<AccountState>();
    // Unlocking a feature again changes nothing, so its first date stays and the client isn't told
    // twice.
    if (std::ranges::count(account.Unlocks, feature)) return;
    account.Unlocks.push_back(feature);
    // The date is kept apart from the list, because features that came with the account have none.
    account.UnlockedAt[feature] = player.Work.Now();
    player.Changes.ChangedUnlocks.Give().push_back(
        std::make_shared<UserUnlocksDTO>(UserUnlocksDTO{feature, true, player.Work.Now()}));
}

namespace {

// Players choose their names in their first lessons; whoever skips them is given some.
void GiveNames(Manager& manager) {
    const auto& names = *Storage::GetGrid<NameGeneratorGSI>();
    const auto& words = *Storage::GetGrid<GymNameGeneratorGSI>();
    const auto gender = static_cast<std::uint8_t>(CustomRandom::Random().Between(1, 3));
    // Both parts of the name use the same gender, so that they go together.
    manager.ManagerName = names.GeneratePartialName(1, gender, 1) + " " + names.GeneratePartialName(1, gender, 3);
    // The number drawn is used as a key, so the table's rows must be numbered from 1 without gaps.
    manager.GymName = words.Get(CustomRandom::Random().Between(1, words.Count() + 1))->Name + " Gym";
}

}

static const Adds<AccountStart> names([](Player& player, AccountStart& start) {
    auto& account = player.Get<AccountState>();
    // The cohorts are copied first, so that the one for seasoned accounts is added to them below
    // and not overwritten.
    account.Cohorts = start.Cohorts;
    auto& manager = player.Profile();
    if (start.IsTutorialDone) GiveNames(manager);
    // This comes after GiveNames, so a seasoned account gets these fixed names even if its
    // tutorial is done.
    if (start.IsSeasoned) {
        manager.ManagerName = "Old Hand";
        manager.GymName = "The Iron Room";
        account.Cohorts.emplace_back("ab_new_recruiting_flow_test_A");
    }
    const auto& unlocks = *Storage::GetGrid<UnlocksGSI>();
    // A seasoned account gets every feature of the table, others only the default ones. They go
    // straight into the list, without a date in UnlockedAt and without a change for the client;
    // the profile reports the account's creation date for them.
    for (const auto key : unlocks.Keys())
        if (start.IsSeasoned || unlocks.Get(key)->Default) account.Unlocks.push_back(static_cast<std::int32_t>(key));
});

// Others still read his name where he has been.
static const Adds<AccountEnd> fame([](Player& player, AccountEnd&) {
    // The profile itself stays, names included. Only the standing, the team and the gym are reset,
    // so that the ended account no longer counts in them.
    auto& manager = player.Profile();
    manager.Points = manager.Trophies = 0;
    manager.TeamId = 0;
    manager.Gym = 0;
});

static const Adds<LoginBatchResponse> onboarding([](Player& player, LoginBatchResponse& response) {
    const std::int64_t completed = player.Get<AccountState>().OnboardingCompletedTicks;
    // 0 means that the onboarding isn't completed; the field is then left unset instead of sending
    // 0 as a time.
    if (completed != 0) response.OnboardingCompletionTimeUTCTicks = completed;
});

static const Adds<UserInfoResponse> profile([](Player& player, UserInfoResponse& response) {
    const Manager& manager = *player.Work.See<Manager>(player.Id());
    response.ManagerName = manager.ManagerName;
    response.GymName = manager.GymName;
    response.NatonalityId = manager.NationalityId;
    response.SelectedAvatarId = manager.AvatarId;
    response.Created = manager.Created;
    response.ShowVipStatus = manager.ShowVipStatus;
    response.FightersArePrivate = manager.FightersArePrivate;
    const auto& account = player.Get<AccountState>();
    response.HasCompletedOnboardingOnAnyWorld = account.OnboardingCompletedTicks != 0;
    response.Cohorts = account.Cohorts;
    response.UserUnlocks.Give();
    for (const std::int32_t feature : account.Unlocks) {
        // Find gives null for a feature that came with the account. Its date is then the creation
        // date, while one unlocked later shows its own.
        const std::int32_t* const later = account.UnlockedAt.Find(feature);
        response.UserUnlocks.push_back(
            std::make_shared<UserUnlocksDTO>(UserUnlocksDTO{feature, true, later ? *later : manager.Created}));
    }
});

static const Handles userInfo(Operations::UserInfoOp,
                              [](Player& player, const UserInfoRequest&, UserInfoResponse& response) {
                                  // Owning no gym marks a player whose game hasn't begun.
                                  // Beginning it must come before the response is filled, or the
                                  // Adds would read a state that isn't set up yet.
                                  if (player.Get<GymState>().Owned.empty()) player.Server().Begin(player);
                                  response.Id = player.Id();
                                  response.WorldName = player.Server().WorldName();
                                  response.UserDisciplines.Give();
                                  response.Logins.Give();
                                  // The names, cohorts and unlocks come from here, through the
                                  // Adds above.
                                  Adds<UserInfoResponse>::To(player, response);
                              });

static const Handles updateUserInfo(Operations::UpdateUserInfoOp,
                                    [](Player& player, const UpdateUserInfoRequest& request, UpdateUserInfoResponse&) {
                                        auto& manager = player.Profile();
                                        // An empty name means no change, so the client can send
                                        // just one of the two.
                                        if (!request.ManagerName.empty()) manager.ManagerName = request.ManagerName;
                                        if (!request.GymName.empty()) manager.GymName = request.GymName;
                                        // The deed counts for each request, whichever of the names
                                        // it contains.
                                        Deeds::Did(player, QuestAction::ChangeName);
                                    });

static const Handles getClientData(Operations::GetClientDataOp,
                                   [](Player& player, const GetClientDataRequest&, GetClientDataResponse& response) {
                                       response.ClientData = player.Get<AccountState>().ClientData;
                                   });

static const Handles setClientData(Operations::SetClientDataOp,
                                   [](Player& player, const SetClientDataRequest& request, SetClientDataResponse&) {
                                       // The limit is counted in bytes: 4096 are still accepted,
                                       // 4097 are refused and the old data stays.
                                       if (request.ClientData.size() > 4096)
                                           throw Refusal(CustomErrorCode::InvalidOperation);
                                       // The new data replaces the old as a whole; nothing is
                                       // merged.
                                       player.Get<AccountState>().ClientData = request.ClientData;
                                   });

static const Handles setCohorts(Operations::SetCohortsOp,
                                [](Player& player, const SetCohortsRequest& request, SetCohortsResponse& response) {
                                    // The list replaces the old one, including cohorts given at
                                    // the start of the account. Whoever wants to keep those has to
                                    // send them again.
                                    player.Get<AccountState>().Cohorts = request.Cohorts;
                                    response.Cohorts = request.Cohorts;
                                });

static const Handles getWorlds(Operations::GetWorldsOp,
                               [](Player& player, const GetWorldsRequest&, GetWorldsResponse& response) {
                                   // The list has a single entry, this server's own world, with
                                   // the player's id and name in it.
                                   WorldDTO world;
                                   world.WorldId = 1;
                                   world.WorldGroup = 1;
                                   world.Recommended = true;
                                   world.Name = player.Server().WorldName();
                                   world.UserId = player.Id();
                                   world.ManagerName = player.Profile().ManagerName;
                                   response.Worlds.Give().push_back(std::make_shared<WorldDTO>(world));
                               });

// The request gets an empty answer, and nothing about the device is stored.
static const Handles userDevice(Operations::UserDeviceOp,
                                [](Player&, const UserDeviceRequest&, UserDeviceResponse&) {});

}
