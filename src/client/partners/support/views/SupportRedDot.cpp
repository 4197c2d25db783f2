#include "base/core/Process.h"
#include "client/foundation/Service.h"
#include "client/partners/support/ZenDeskService.h"
#include "client/partners/support/views/HelpWindows.h"
#include "client/player/GameMoments.h"
#include "client/screens/NotificationManager.h"
#include "shared/messages/Login.h"

// The red dot for answers that the player has not read.
namespace tolvex {

namespace {

struct Known : Trackable {
    bool hasNews = false;

    void Take(bool value) {
        hasNews = value;
        NotificationManager::Instance().TriggerNotification(NotificationTypes::NewZendeskMessages, hasNews);
    }
};

// The last known state. The desk is asked again, and its response updates the dot.
bool HasNews() {
    auto& known = Session::Get<Known>();
    if (auto* const desk = Service::TryGet<ICRMService>()) desk->HasUnreadMessages({&known, &Known::Take});
    return known.hasNews;
}

}

static const RedDotRule newMessages(NotificationTypes::NewZendeskMessages, &HasNews);

void RefreshSupportRedDot() {
    NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::NewZendeskMessages);
}

TAKE_PART(LoginBatchReceived, FeatureStage::Partners, [](const LoginBatchResponse& response) {
    auto* const desk = dynamic_cast<ZenDeskService*>(Service::TryGet<ICRMService>());
    if (desk && !response.ZenDeskAccessToken.empty()) desk->TakeToken(response.ZenDeskAccessToken);
});

}
