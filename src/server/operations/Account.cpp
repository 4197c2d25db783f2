#include "shared/messages/Account.h"
#include "server/GameServer.h"
#include "server/Operations.h"
#include "server/PlayerState.h"
#include "shared/messages/Login.h"
#include "shared/messages/ManagerProfile.h"
#include "shared/messages/Operations.h"

namespace tolvex::server {

static const Handles userInfo(Operations::UserInfoOp,
                              [](Player& player, const UserInfoRequest&, UserInfoResponse& response) {
                                  if (player.Get<GymState>().Owned.empty()) player.Server().Begin(player);
                                  const auto& account = player.Get<AccountState>();
                                  response.Id = player.Id();
                                  response.ManagerName = account.ManagerName;
                                  response.GymName = account.GymName;
                                  response.NatonalityId = account.NationalityId;
                                  response.SelectedAvatarId = account.AvatarId;
                                  response.Created = player.Account().created;
                                  response.WorldName = player.Server().WorldName();
                                  response.ShowVipStatus = account.ShowVipStatus;
                                  response.FightersArePrivate = account.FightersArePrivate;
                                  response.HasCompletedOnboardingOnAnyWorld = account.OnboardingCompletedTicks != 0;
                                  response.Cohorts = account.Cohorts;
                                  response.TempDeals.Give();
                                  response.UserTalents.Give();
                                  response.UserDisciplines.Give();
                                  response.ClaimedVipRewardsLevel.Give();
                                  response.Logins.Give();
                                  for (const std::int32_t feature : account.Unlocks)
                                      response.UserUnlocks.Give().push_back(std::make_shared<UserUnlocksDTO>(
                                          UserUnlocksDTO{feature, true, response.Created}));
                              });

static const Handles updateUserInfo(Operations::UpdateUserInfoOp,
                                    [](Player& player, const UpdateUserInfoRequest& request, UpdateUserInfoResponse&) {
                                        auto& account = player.Get<AccountState>();
                                        if (!request.ManagerName.empty()) account.ManagerName = request.ManagerName;
                                        if (!request.GymName.empty()) account.GymName = request.GymName;
                                    });

static const Handles getClientData(Operations::GetClientDataOp,
                                   [](Player& player, const GetClientDataRequest&, GetClientDataResponse& response) {
                                       response.ClientData = player.Get<AccountState>().ClientData;
                                   });

static const Handles setClientData(Operations::SetClientDataOp,
                                   [](Player& player, const SetClientDataRequest& request, SetClientDataResponse&) {
                                       if (request.ClientData.size() > 4096)
                                           throw Refusal(CustomErrorCode::InvalidOperation);
                                       player.Get<AccountState>().ClientData = request.ClientData;
                                   });

static const Handles completeOnboarding(Operations::CompleteOnboardingOp,
                                        [](Player& player, const CompleteOnboardingRequest&,
                                           CompleteOnboardingResponse& response) {
                                            auto& completed = player.Get<AccountState>().OnboardingCompletedTicks;
                                            if (completed == 0) completed = player.Server().Now().Ticks;
                                            response.OnboardingCompletionTimeUTCTicks = completed;
                                        });

static const Handles setCohorts(Operations::SetCohortsOp,
                                [](Player& player, const SetCohortsRequest& request, SetCohortsResponse& response) {
                                    player.Get<AccountState>().Cohorts = request.Cohorts;
                                    response.Cohorts = request.Cohorts;
                                });

static const Handles getWorlds(Operations::GetWorldsOp,
                               [](Player& player, const GetWorldsRequest&, GetWorldsResponse& response) {
                                   WorldDTO world;
                                   world.WorldId = 1;
                                   world.WorldGroup = 1;
                                   world.Recommended = true;
                                   world.Name = player.Server().WorldName();
                                   world.UserId = player.Id();
                                   world.ManagerName = player.Get<AccountState>().ManagerName;
                                   response.Worlds.Give().push_back(std::make_shared<WorldDTO>(world));
                               });

static const Handles userDevice(Operations::UserDeviceOp,
                                [](Player&, const UserDeviceRequest&, UserDeviceResponse&) {});

}
