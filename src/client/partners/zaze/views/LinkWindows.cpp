/*
 * Shows the link's reward in the generic reward popup, and fills the hook through which other code
 * asks for a link code.
 */
#include "client/partners/zaze/views/LinkWindows.h"

#include "client/foundation/Service.h"
#include "client/partners/zaze/IZazeConnectService.h"
#include "client/screens/PopupSystem.h"
#include "client/widgets/GenericRewardPopup.h"
#include "client/widgets/WidgetHooks.h"

namespace tolvex {

bool ShowLinkReward(const ItemIdCounts& items) {
    return PopupSystem::Instance().Show(Popups::GenericRewardPopup, ReceivedReward{items}) != nullptr;
}

FILL_HOOK(GetZazeLinkCode, [](const Delegate<const std::string&>& onSuccess, const Delegate<CustomErrorCode>& onError) {
    // Looks the service up on each call, so it needn't exist when the hook is filled.
    Service::Get<IZazeConnectService>().GetZazeLinkCode(onSuccess, onError);
});

}
