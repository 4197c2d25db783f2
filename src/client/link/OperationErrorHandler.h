#pragma once

#include "base/core/Delegate.h"
#include "base/core/LocalizedTerm.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/CustomErrorCode.h"

#include <cstdint>
#include <string>

namespace tolvex {

// Messages for the player about failed operations.
class OperationErrorHandler {
public:
    // If funds are missing, the popup shows the price and offers the shop.
    static void SimpleMessageShowPopup(std::int16_t errorCode, const Delegate<>& okCallback,
                                       const ItemIdCounts& cost = {});
    static void SimpleMessageShowPopup(std::int16_t errorCode) { SimpleMessageShowPopup(errorCode, {}); }
    static void SimpleMessageShowPopup(CustomErrorCode errorCode, const ItemIdCounts& cost = {}) {
        SimpleMessageShowPopup(static_cast<std::int16_t>(errorCode), {}, cost);
    }

    // Every code has a text.
    static std::string GetErrorMessage(std::int16_t code);
    // `refused` if the server has refused the operation with this code. After other failures, such as a lost response,
    // nobody knows whether it was carried out.
    static std::string GetErrorMessage(std::int16_t code, CustomErrorCode refusal, const LocalizedTerm& refused);
};

}
