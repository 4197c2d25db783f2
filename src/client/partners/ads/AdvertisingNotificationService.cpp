/*
 * Collects offerwall rewards and shows them one popup at a time while the player is on a suitable
 * screen. Rewards come from the login batch and from a network event, and both go through Queue.
 * DisplayOfferwallRewardPopup decides whether one may appear now and schedules ShowNext; it is
 * tried again after new rewards, after a change of screen and through the callback given to each
 * reward popup. The lock flag ensures that only one ShowNext is scheduled at a time.
 */
#include "client/partners/ads/AdvertisingNotificationService.h"

#include "client/foundation/IFrameHookService.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/gym/EquipmentScreens.h"
#include "client/gym/Screens.h"
#include "client/gym/visit/Screens.h"
#include "client/link/CustomNetwork.h"
#include "client/partners/ads/Screens.h"
#include "client/player/GameMoments.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/Screens.h"
#include "client/screens/ScreensManager.h"
#include "client/shop/Screens.h"
#include "client/social/chat/Screens.h"
#include "client/social/friends/Screens.h"
#include "shared/data/ItemIdCount.h"
#include "shared/messages/Items.h"
#include "shared/messages/Login.h"
#include "shared/protocol/ServerOperationMapper.h"

#include <algorithm>
#include <array>

namespace tolvex {

namespace {

// Whether a reward may appear on the current screen.
bool IsQuiet() {
    using namespace Screens;
    // On a screen that isn't listed, rewards stay in the queue until the player moves to a listed
    // one. A new screen therefore shows none until it is added here.
    static constexpr VekScreen_Type screenWhitelist[]{Main,
                                                      Design_Inventory,
                                                      Shop_IndexFirst,
                                                      Shop_IndexSecond,
                                                      Shop_Bank,
                                                      Shop_Item_BankInfoCredits,
                                                      Shop_Item_BankInfoCash,
                                                      Shop_Item_FacilityInfo,
                                                      Shop_Item_StaffInfo,
                                                      Shop_Item_GymItemInfo,
                                                      Shop_Trainers,
                                                      Shop_EquipmentCategories,
                                                      Shop_Equipments,
                                                      Shop_Gyms,
                                                      Social_Friends,
                                                      Social_Chat,
                                                      Social_GymVisit};
    return ScreensManager::Instance().CurrentScreenTypeIsOneOf(screenWhitelist);
}

}

OFFER_SERVICE(IAdvertisingNotificationService, AdvertisingNotificationService);

TAKE_PART(LoginBatchReceived, FeatureStage::Partners, [](const LoginBatchResponse& response) {
    if (auto* const told = Service::TryGet<IAdvertisingNotificationService>())
        told->AddAdResults(response.IronSourceOfferwallCommissionDTOs);
});

void AdvertisingNotificationService::Enable() {
    offerwallCommissions.clear();
    ScreensManager::Instance().currentScreenChanged += {this, &AdvertisingNotificationService::ScreenChanged};
    CustomNetwork::SubscribeEvent(CustomEventCode::IronSourceOfferwallCommission,
                                  {this, [this](const ParameterDictionary& parameters) {
                                       AddAdResult(
                                           ServerOperationMapper::Get<IronSourceOfferwallCommissionDTO>(parameters));
                                   }});
}

void AdvertisingNotificationService::Disable() {
    // A ShowNext that is already scheduled then finds nothing to show and only releases the lock.
    offerwallCommissions.clear();
    ScreensManager::Instance().currentScreenChanged -= {this, &AdvertisingNotificationService::ScreenChanged};
}

// The same reward can arrive with the login batch and as an event, so an Id that is still waiting
// isn't added again.
void AdvertisingNotificationService::Queue(const IronSourceOfferwallCommissionDTO& commission) {
    const auto held = std::ranges::find(offerwallCommissions, commission.Id, &IronSourceOfferwallCommissionDTO::Id);
    if (held == offerwallCommissions.end()) offerwallCommissions.push_back(commission);
}

void AdvertisingNotificationService::AddAdResult(const IronSourceOfferwallCommissionDTO& commission) {
    Queue(commission);
    DisplayOfferwallRewardPopup();
}

// Queues the whole batch first and asks for a popup once; the remaining rewards follow as each
// popup's callback runs.
void AdvertisingNotificationService::AddAdResults(const RecordList<IronSourceOfferwallCommissionDTO>& commissions) {
    for (const auto& commission : commissions)
        Queue(*commission);
    DisplayOfferwallRewardPopup();
}

void AdvertisingNotificationService::DisplayOfferwallRewardPopup() {
    // The lock must be the last condition, so that it is taken only if ShowNext really gets
    // scheduled. Taken earlier, it would stay set on an unsuitable screen or with an empty queue,
    // and no reward could appear any more.
    if (offerwallCommissions.empty() || !IsQuiet() || std::exchange(displayRewardPopupRoutineLock, true)) return;
    Service::Get<IFrameHookService>().DelayInvokeOneFrame({this, &AdvertisingNotificationService::ShowNext});
}

// Shows the next reward. If another popup is open, the reward waits until it is closed.
void AdvertisingNotificationService::ShowNext() {
    // Released before the checks, so that each way out of this method leaves room for another
    // attempt.
    displayRewardPopupRoutineLock = false;
    PopupSystem& popups = PopupSystem::Instance();
    // Disable may have emptied the queue since this call was scheduled.
    if (offerwallCommissions.empty()) return;
    // Tries again a second later through DisplayOfferwallRewardPopup and not directly, because the
    // player may have moved to an unsuitable screen by then.
    if (popups.IsShowingPopup())
        return Service::Get<IFrameHookService>().DelayInvoke(
            1, {this, &AdvertisingNotificationService::DisplayOfferwallRewardPopup});
    ItemIdCounts items;
    for (const auto& item : offerwallCommissions.front().RewardedCountableItems)
        items.emplace_back(item->BaseItemId, item->Count);
    // Removed only after its items were copied, since front refers to the entry itself, and before
    // the popup opens, so that the popup's callback finds the next reward.
    offerwallCommissions.pop_front();
    popups.Show(Popups::OfferwallRewardPopup, items,
                {this, &AdvertisingNotificationService::DisplayOfferwallRewardPopup});
}

}
