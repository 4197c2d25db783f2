/*
 * Registers the handlers of two operations that a client uses for its start data, each as a static
 * object whose constructor enters it in the OperationTable. Both first fill the response with
 * plain values and then pass it to Adds, so that features can change it.
 */
#include "server/foundation/Adds.h"
#include "server/foundation/Operations.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/messages/RedDots.h"

namespace tolvex::server {

// Default values, to which the features add their own data.
static const Handles redDots(Operations::GetRedDotNotificationsDataOp,
                             [](Player& player, const GetRedDotNotificationsDataRequest&,
                                GetRedDotNotificationsDataResponse& response) {
                                 auto data = std::make_shared<RedDotNotificationsDataDTO>();
                                 // Every type gets an entry, even if no feature has anything to
                                 // report. This must come before Adds, or the zeros would
                                 // overwrite the counts of the features.
                                 for (const RedDotType type : Enumeration::Values<RedDotType>())
                                     data->RedDotNotifications[type] = 0;
                                 Adds<RedDotNotificationsDataDTO>::To(player, *data);
                                 response.RedDotNotificationsDataDto = data;
                             });

static const Handles loginBatch(Operations::LoginBatchOp,
                                [](Player& player, const LoginBatchRequest&, LoginBatchResponse& response) {
                                    response.ServerId = "local";
                                    // Creates the reward before the features see the response.
                                    response.DailyMilestonesReward.Emplace();
                                    Adds<LoginBatchResponse>::To(player, response);
                                });

}
