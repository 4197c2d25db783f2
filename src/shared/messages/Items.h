/*
 * Declares the item record shared by several messages, the query for a user's balances and the
 * request to use items. The conversions let other code work with ItemIdCount values instead of
 * message records.
 */
#pragma once

#include "shared/protocol/BaseRequest.h"
#include "shared/protocol/BaseResponse.h"
#include "shared/protocol/Record.h"

#include "shared/data/ItemIdCount.h"
#include <cstdint>
#include <optional>

namespace tolvex {

// Must stay an aggregate without constructors, as FromItemIdCountArray fills it with designated
// initializers. These also require BaseItemId, Count and Bonus to keep their order.
struct CountableItemDTO {
    std::int16_t BaseItemId = 0; // for currencies, the CurrencyType
    std::int32_t Count = 0;
    std::optional<std::int32_t> RegeneratedAt;
    std::optional<std::int32_t> Bonus;

    ItemIdCount ConvertToItemIdCount() const { return {BaseItemId, Count, Bonus}; }
    static ItemIdCounts ToItemIdCountArray(const RecordList<CountableItemDTO>& items);
    static std::vector<Record<CountableItemDTO>> FromItemIdCountArray(const ItemIdCounts& counts);

    DESCRIBED(CountableItemDTO)
};

struct UserCountableItemsRequest : BaseRequest {
    DESCRIBED(UserCountableItemsRequest)
};

struct UserCountableItemsResponse : BaseResponse {
    RecordList<CountableItemDTO> CountableItems;
    std::int64_t Moment = 0; // when these were the balances, like ChangeMoment; 0 from older servers

    DESCRIBED(UserCountableItemsResponse)
};

struct UseItemsRequest : BaseRequest {
    std::int16_t ItemId = 0;
    std::int32_t Count = 0;
    std::int64_t Target = 0;

    DESCRIBED(UseItemsRequest)
};

// Returns item records like UserCountableItemsResponse but declares no Moment, so it doesn't say
// by itself when the counts applied.
struct UseItemsResponse : BaseResponse {
    RecordList<CountableItemDTO> CountableItems;

    DESCRIBED(UseItemsResponse)
};

}
