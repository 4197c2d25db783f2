/*
 * Supplies the rules that light the red dots for unseen private and team messages, by asking the
 * chat service. Without that service both stay dark.
 */
#include "client/foundation/Service.h"
#include "client/player/UserController.h"
#include "client/player/UserTeam.h"
#include "client/screens/NotificationManager.h"
#include "client/social/chat/IChatService.h"

namespace tolvex {

static const RedDotRule privateMessages(NotificationTypes::NewPrivateMessages, [] {
    auto* const chat = Service::TryGet<IChatService>();
    return chat && chat->HasUnseenPrivateMessages();
});

static const RedDotRule teamMessages(NotificationTypes::NewTeamMessages, [] {
    auto* const chat = Service::TryGet<IChatService>();
    // User data is checked first, because UserTeam depends on it.
    return chat && UserController::HasUserData() && UserController::UserTeam().IsOnTeam() &&
           chat->HasUnseenTeamMessages();
});

}
