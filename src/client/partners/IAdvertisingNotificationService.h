#pragma once

#include "shared/protocol/Record.h"

namespace tolvex {

struct IronSourceOfferwallCommissionDTO;

// Shows the player rewards from partners, one after the other, on screens where this doesn't disturb.
class IAdvertisingNotificationService {
public:
    virtual ~IAdvertisingNotificationService() = default;
    virtual void AddAdResult(const IronSourceOfferwallCommissionDTO& offerwallCommissionDTO) = 0;
    virtual void AddAdResults(const RecordList<IronSourceOfferwallCommissionDTO>& offerwallCommissionDTOs) = 0;
};

}
