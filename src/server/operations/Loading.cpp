/*
 * Answers the requests with which a client fetches a player's state when it loads the game. Each
 * handler reads the state structs of the player and copies what it needs into the response, mostly
 * through Records; none of them writes to that state. The login batch gathers most of it in one
 * answer, and the smaller operations give single parts, such as the gym items, on their own. The
 * handlers share nothing but Records and need no order among themselves.
 */
#include "server/GameServer.h"
#include "server/Operations.h"
#include "server/PlayerState.h"
#include "server/operations/Bonuses.h"
#include "server/operations/MentalTraining.h"
#include "server/operations/Training.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/messages/RedDots.h"

namespace tolvex::server {

namespace {

// Makes a new shared record of each value, so that the response holds copies and a later change to
// the player's state does not reach into it.
template<class T>
RecordList<T> Records(const std::vector<T>& values) {
    RecordList<T> records;
    // Called before the loop so that a player with no values gets an empty list rather than none.
    records.Give();
    for (const T& value : values)
        records.push_back(std::make_shared<T>(value));
    return records;
}

}

static const Handles countableItems(Operations::UserCountableItemsOp,
                                    [](Player& player, const UserCountableItemsRequest&,
                                       UserCountableItemsResponse& response) {
                                        response.CountableItems = Records(player.Get<WalletState>().Items);
                                    });

static const Handles getGyms(Operations::GetGymsOp,
                             [](Player& player, const GetGymsRequest&, GetGymsResponse& response) {
                                 response.GymTypes = player.Get<GymState>().Owned;
                             });

static const Handles getUserGymInfo(Operations::GetUserGymInfoOp,
                                    [](Player& player, const GetUserGymInfoRequest&, GetUserGymInfoResponse& response) {
                                        response.StorageGymTypeId = player.Get<GymState>().Current;
                                    });

static const Handles getGymItems(Operations::GetGymItemsOp,
                                 [](Player& player, const GetGymItemsRequest&, GetGymItemsResponse& response) {
                                     response.GymItems = Records(player.Get<GymState>().Items);
                                 });

static const Handles redDots(Operations::GetRedDotNotificationsDataOp,
                             [](Player&, const GetRedDotNotificationsDataRequest&,
                                GetRedDotNotificationsDataResponse& response) {
                                 auto data = std::make_shared<RedDotNotificationsDataDTO>();
                                 // Names each type with a count of 0, so that the client finds an
                                 // entry whichever type it looks up.
                                 for (const RedDotType type : Enumeration::Values<RedDotType>())
                                     data->RedDotNotifications[type] = 0;
                                 response.RedDotNotificationsDataDto = data;
                             });

static const Handles loginBatch(Operations::LoginBatchOp, [](Player& player, const LoginBatchRequest&,
                                                             LoginBatchResponse& response) {
    response.ServerId = "local";
    response.Fighters = RecordList<FighterSimpleDTO>(player.Get<RosterState>().Fighters);
    response.GymItems = Records(player.Get<GymState>().Items);
    response.GymTrainers = Records(player.Get<GymState>().Trainers);
    response.UserQuests = Records(player.Get<QuestState>().Quests);
    response.Trainings = Records(player.Get<TrainingState>().Trainings);
    response.RestingFighters.Give();
    const auto& bonuses = player.Get<BonusState>();
    response.UnlockedAssets = bonuses.UnlockedAssets;
    response.UserChests.Give();
    // An opened chest is stored as its bare type; the record for the client wants a number as
    // well, and gets 1.
    for (const ChestType chest : bonuses.OpenedChests)
        response.UserChests.push_back(std::make_shared<UserChestDTO>(UserChestDTO{chest, 1}));
    response.IronSourceOfferwallCommissionDTOs.Give();
    response.AdImpressions.Give();
    response.DailyMilestonesReward.Give();
    response.PurchaseHistory.Give();
    response.ClaimedGrowthFundRewards = bonuses.ClaimedGrowthFundRewards;
    response.JoinedSocials.Give();
    // Turns the list of channels into a map: a channel that was joined has the value 1, and one
    // that was not has no entry.
    for (const UserAction channel : bonuses.JoinedSocials)
        response.JoinedSocials[static_cast<std::uint8_t>(channel)] = 1;
    // Whole division by 86400 seconds makes a day's number of the time: 172805 gives day 2, and so
    // does each second up to 259199.
    response.PurchasedFocusPoints = player.Get<MentalTrainingState>().PurchasesOn(player.Server().CustomNow() / 86400);
    const std::int64_t completed = player.Get<AccountState>().OnboardingCompletedTicks;
    // 0 stands for an onboarding that is not completed. The field is then left unset, so that the
    // client does not take 0 for a time.
    if (completed != 0) response.OnboardingCompletionTimeUTCTicks = completed;
    // Twenty days, or 1728000 seconds, counted from this login and not stored.
    response.ArenaSeasonEnd = player.Server().CustomNow() + 20 * 86400;
});

}
