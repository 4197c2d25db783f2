#include "shared/messages/Items.h"

namespace tolvex {

DESCRIBE(CountableItemDTO) {
    d.Member(1, "BaseItemId", &CountableItemDTO::BaseItemId)
        .Member(2, "Count", &CountableItemDTO::Count)
        .Member(3, "RegeneratedAt", &CountableItemDTO::RegeneratedAt, Optional)
        .Member(4, "Bonus", &CountableItemDTO::Bonus, Optional);
}

ItemIdCounts CountableItemDTO::ToItemIdCountArray(const RecordList<CountableItemDTO>& items) {
    ItemIdCounts counts;
    for (const auto& item : items)
        counts.push_back(item->ConvertToItemIdCount());
    return counts;
}

std::vector<Record<CountableItemDTO>> CountableItemDTO::FromItemIdCountArray(const ItemIdCounts& counts) {
    std::vector<Record<CountableItemDTO>> items;
    for (const ItemIdCount& count : counts)
        items.push_back(std::make_shared<CountableItemDTO>(
            CountableItemDTO{.BaseItemId = count.ItemId, .Count = count.Count, .Bonus = count.Bonus}));
    return items;
}

DESCRIBE(UserCountableItemsRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(UserCountableItemsResponse) {
    d.Base<BaseResponse>().Member(1, "CountableItems", &UserCountableItemsResponse::CountableItems);
}

DESCRIBE(UseItemsRequest) {
    d.Base<BaseRequest>()
        .Member(1, "ItemId", &UseItemsRequest::ItemId)
        .Member(2, "Count", &UseItemsRequest::Count)
        .Member(3, "Target", &UseItemsRequest::Target);
}

DESCRIBE(UseItemsResponse) {
    d.Base<BaseResponse>().Member(1, "CountableItems", &UseItemsResponse::CountableItems);
}

}
