/*
 * Assigns a numeric code to the members of the discipline messages, which the protocol code uses
 * as the key of the value. A description that names a base, such as BaseRequest or BaseResponse,
 * lists only what the message adds to it. Codes belong to one message, so the same member name can
 * have another code elsewhere. A member added to a struct needs an entry here too, and changing an
 * existing code changes the message format for both sides.
 */
#include "shared/messages/Disciplines.h"

#include "shared/messages/Items.h"

namespace tolvex {

DESCRIBE(DisciplineStatDTO) {
    MEMBER(1, Id);
    MEMBER(2, UserDisciplineId);
    MEMBER(3, DisciplineStatId);
    MEMBER(4, Value);
}

DESCRIBE(DisciplineDTO) {
    MEMBER(1, Id);
    MEMBER(2, DisciplineId);
    MEMBER(3, Rarity);
    MEMBER(4, Level);
    MEMBER(5, Stats, Optional);
    // The Optional mark does not follow from the C++ type: Temporary is a plain bool with the
    // mark, while FighterDisciplineDTO::Rarity is a std::optional without it.
    MEMBER(6, Temporary, Optional);
    MEMBER(7, DeleteId, Optional);
    MEMBER(8, Store, Optional);
    MEMBER(9, Locked, Optional);
    MEMBER(10, DormantUntil, Optional);
    MEMBER(11, TotalDormant, Optional);
}

DESCRIBE(FighterDisciplineDTO) {
    MEMBER(1, FighterId);
    MEMBER(2, SlotId);
    MEMBER(3, DisciplineId);
    MEMBER(4, DisciplineStorageId);
    MEMBER(5, Rarity);
}

DESCRIBE(GetDisciplinesRequest, BaseRequest) {}

DESCRIBE(GetDisciplinesResponse, BaseResponse) {
    MEMBER(1, Disciplines);
    MEMBER(2, RefreshDisciplineStoreCount);
    MEMBER(3, PurchasedRerollTokens);
}

DESCRIBE(GetDisciplinesInfoRequest, BaseRequest) {
    MEMBER(1, DisciplinesIds);
}

DESCRIBE(GetDisciplinesInfoResponse, BaseResponse) {
    MEMBER(1, Disciplines);
}

DESCRIBE(DisciplinePullRequest, BaseRequest) {
    MEMBER(1, Rarity);
    MEMBER(2, Pull10);
    MEMBER(3, PullWithCredit);
}

DESCRIBE(DisciplinePullResponse, BaseResponse) {
    MEMBER(1, NewDisciplinesDto);
    MEMBER(2, LegendaryPullsCount, Optional);
}

DESCRIBE(DisciplineAssignRequest, BaseRequest) {
    MEMBER(1, FighterId);
    MEMBER(2, Slot);
    MEMBER(3, DisciplineId);
}

DESCRIBE(DisciplineAssignResponse, BaseResponse) {}

DESCRIBE(DisciplineUpgradeRequest, BaseRequest) {
    MEMBER(1, DisciplineId);
}

DESCRIBE(DisciplineUpgradeResponse, BaseResponse) {}

DESCRIBE(DisciplineStatBoostRequest, BaseRequest) {
    MEMBER(1, DisciplineId);
    MEMBER(2, StatId);
}

DESCRIBE(DisciplineStatBoostResponse, BaseResponse) {}

DESCRIBE(DisciplineRerollRequest, BaseRequest) {
    MEMBER(1, DisciplineId);
    MEMBER(2, StatId);
}

DESCRIBE(DisciplineRerollResponse, BaseResponse) {
    MEMBER(1, OldDisciplineDto);
    // Code 2 is left out, so codes can't be derived from the position in the list. Renumbering
    // this member to 2 would change the format.
    MEMBER(3, NewDisciplines, Optional);
}

DESCRIBE(DisciplineKeepRequest, BaseRequest) {
    MEMBER(1, KeepDisciplineId);
    MEMBER(2, DiscardDisciplineId);
}

DESCRIBE(DisciplineKeepResponse, BaseResponse) {}

DESCRIBE(DisciplineRecycleRequest, BaseRequest) {
    // Both members are optional because a request names its cards in one of two ways, by this id
    // or by the list under code 2.
    MEMBER(1, DisciplineId, Optional);
    MEMBER(2, DisciplineIds, Optional);
}

DESCRIBE(DisciplineRecycleResponse, BaseResponse) {
    // The header only forward-declares CountableItemDTO, the element type of this list; the full
    // type comes from Items.h.
    MEMBER(1, DismantlingValue);
}

DESCRIBE(LockUnlockDisciplineRequest, BaseRequest) {
    MEMBER(1, DisciplineId);
    MEMBER(2, Locked, Optional);
}

DESCRIBE(LockUnlockDisciplineResponse, BaseResponse) {}

DESCRIBE(RefreshDisciplineStoreRequest, BaseRequest) {}

DESCRIBE(RefreshDisciplineStoreResponse, BaseResponse) {
    // The count comes first here and the cards second, the reverse of codes 1 and 2 in
    // GetDisciplinesResponse.
    MEMBER(1, RefreshDisciplineStoreCount);
    MEMBER(2, Disciplines);
}

DESCRIBE(BuyDisciplineFromStoreRequest, BaseRequest) {
    MEMBER(1, DisciplineId);
    MEMBER(2, SecondPrice);
}

DESCRIBE(BuyDisciplineFromStoreResponse, BaseResponse) {}

DESCRIBE(BuyRerollTokensRequest, BaseRequest) {
    MEMBER(1, SecondPrice);
}

DESCRIBE(BuyRerollTokensResponse, BaseResponse) {
    MEMBER(1, PurchasedRerollTokens);
}

DESCRIBE(BuyDisciplineCommonKnowledgeScrollsRequest, BaseRequest) {
    MEMBER(1, CommonKnowledgeScrollsCount);
    MEMBER(2, Pull10, Optional);
}

DESCRIBE(BuyDisciplineCommonKnowledgeScrollsResponse, BaseResponse) {}

DESCRIBE(ReadDisciplineScrollRequest, BaseRequest) {}

DESCRIBE(ReadDisciplineScrollResponse, BaseResponse) {}

}
