#include "server/Operations.h"
#include "shared/messages/Chat.h"
#include "shared/messages/Operations.h"

namespace tolvex::server {

// Nobody writes here yet: every channel that the player asks about has been read.
static const Handles unread(Operations::GetUnreadMessageCountsOp,
                            [](Player&, const GetUnreadMessageCountsRequest& request,
                               GetUnreadMessageCountsResponse& response) {
                                response.ChannelMessageCounts.Give();
                                for (const auto& [channel, read] : request.ChannelReadDates)
                                    response.ChannelMessageCounts[channel] = 0;
                            });

}
