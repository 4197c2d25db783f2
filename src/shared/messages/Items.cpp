/*
 * Describes the item messages and converts between the CountableItemDTO records they carry and the
 * ItemIdCounts used elsewhere.
 */
#include "shared/messages/Items.h"

namespace tolvex {

DESCRIBE(CountableItemDTO) {
    MEMBER(1, BaseItemId);
    MEMBER(2, Count);
    MEMBER(3, RegeneratedAt, Optional);
    MEMBER(4, Bonus, Optional);
}

// Copies the items one by one, keeping their order and any duplicates; counts of the same item are
// not added up. An empty list gives an empty result. Each record is dereferenced, so none may be
// null.
ItemIdCounts CountableItemDTO::ToItemIdCountArray(const RecordList<CountableItemDTO>& items) {
    ItemIdCounts counts;
    for (const auto& item : items)
        counts.push_back(item->ConvertToItemIdCount());
    return counts;
}

// Creates a new record for each count. RegeneratedAt is not named in the initializer and so stays
// empty, which means a round trip through ItemIdCounts loses it: {7, 3, RegeneratedAt 100, Bonus
// 2} comes back without the 100.
std::vector<Record<CountableItemDTO>> CountableItemDTO::FromItemIdCountArray(const ItemIdCounts& counts) {
    std::vector<Record<CountableItemDTO>> items;
    for (const ItemIdCount& count : counts)
        items.push_back(std::make_shared<CountableItemDTO>(
            CountableItemDTO{.BaseItemId = count.ItemId, .Count = count.Count, .Bonus = count.Bonus}));
    return items;
}

DESCRIBE(UserCountableItemsRequest, BaseRequest) {}

DESCRIBE(UserCountableItemsResponse, BaseResponse) {
    MEMBER(1, CountableItems);
    MEMBER(2, Moment);
}

DESCRIBE(UseItemsRequest, BaseRequest) {
    MEMBER(1, ItemId);
    MEMBER(2, Count);
    MEMBER(3, Target);
}

DESCRIBE(UseItemsResponse, BaseResponse) {
    MEMBER(1, CountableItems);
}

}
