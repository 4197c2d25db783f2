/*
 * Declares a service that holds offerwall rewards until they can be shown. New rewards and changes
 * of screen lead to the same private method, which decides whether a popup may appear.
 */
#pragma once

#include "client/foundation/Service.h"
#include "client/partners/IAdvertisingNotificationService.h"
#include "client/screens/Screen.h"
#include "shared/messages/Advertising.h"

#include <deque>

namespace tolvex {

class AdvertisingNotificationService : public IAdvertisingNotificationService,
                                       public IServiceBase,
                                       public IServiceScope,
                                       public Trackable {
public:
    /* Runs while the queue and the other members still exist, because they are destroyed after the
       destructor's body. */
    ~AdvertisingNotificationService() override { EndLife(); }

    void AddAdResult(const IronSourceOfferwallCommissionDTO& offerwallCommissionDTO) override;
    void AddAdResults(const RecordList<IronSourceOfferwallCommissionDTO>& offerwallCommissionDTOs) override;

    void Initialise() override {}
    void Enable() override;
    void Disable() override;

private:
    void Queue(const IronSourceOfferwallCommissionDTO& commission);
    void ScreenChanged(VekScreen_Type) { DisplayOfferwallRewardPopup(); }
    void DisplayOfferwallRewardPopup();
    void ShowNext();

    /* The oldest reward is at the front, and each Id is held at most once. */
    std::deque<IronSourceOfferwallCommissionDTO> offerwallCommissions;
    /* True from the scheduling of ShowNext until it runs. */
    bool displayRewardPopupRoutineLock = false;
};

}
