#pragma once

#include "shared/protocol/Record.h"

namespace tolvex {

struct IronSourceOfferwallCommissionDTO;

// Tells the player what partners have paid him, one after the other, where it does not disturb him.
class IAdvertisingNotificationService {
public:
    virtual ~IAdvertisingNotificationService() = default;
    virtual void AddAdResult(const IronSourceOfferwallCommissionDTO& offerwallCommissionDTO) = 0;
    virtual void AddAdResults(const RecordList<IronSourceOfferwallCommissionDTO>& offerwallCommissionDTOs) = 0;
};

}
