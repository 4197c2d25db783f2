/*
 * Declares the data of discipline cards and the request and response pairs that list, pull,
 * assign, upgrade, reroll, recycle, lock and buy them. Card ids are 64 bits wide and table row ids
 * 32, which helps where a member name alone is ambiguous. A response without members of its own
 * carries only what BaseResponse holds, so changed cards have to be taken from another message. A
 * reroll is described by two pairs: DisciplineRerollResponse offers cards to choose from, and
 * DisciplineKeepRequest names one to keep and one to discard.
 */
#pragma once

#include "shared/protocol/BaseRequest.h"
#include "shared/protocol/BaseResponse.h"
#include "shared/protocol/Record.h"

#include <cstdint>
#include <optional>
#include <vector>

namespace tolvex {

// A forward declaration keeps Items.h out of this header. Code that works with the items in
// DismantlingValue has to include it.
struct CountableItemDTO;

struct DisciplineStatDTO {
    // Id of this stat entry. It is 64 bits wide, as is StatId in the boost and reroll requests,
    // whereas DisciplineStatId below has only 32 bits.
    std::int64_t Id = 0;
    std::int64_t UserDisciplineId = 0; // id of the card
    std::int32_t DisciplineStatId = 0; // id of the table row
    double Value = 0;

    DESCRIBED(DisciplineStatDTO)
};

// A card that the player owns.
struct DisciplineDTO {
    std::int64_t Id = 0;           // id of the card
    std::int32_t DisciplineId = 0; // id of the table row
    std::int32_t Rarity = 0;
    std::int32_t Level = 0;
    RecordList<DisciplineStatDTO> Stats;
    bool Temporary = false;
    std::optional<std::int64_t> DeleteId;
    bool Store = false;
    bool Locked = false;
    // An end point, while TotalDormant is a length. An empty optional stays distinct from a time
    // of 0.
    std::optional<std::int32_t> DormantUntil;
    std::int32_t TotalDormant = 0; // how long the card is dormant after it is unequipped

    DESCRIBED(DisciplineDTO)
};

struct FighterDisciplineDTO {
    std::int64_t FighterId = 0;
    std::int32_t SlotId = 0;
    // Not the same thing as DisciplineDTO::DisciplineId, which is the table row. To find the owned
    // card for a fighter's slot, compare this member with DisciplineDTO::Id.
    std::int64_t DisciplineId = 0;                   // id of the card
    std::optional<std::int32_t> DisciplineStorageId; // id of the table row
    std::optional<std::int32_t> Rarity;

    DESCRIBED(FighterDisciplineDTO)
};

struct GetDisciplinesRequest : BaseRequest {
    DESCRIBED(GetDisciplinesRequest)
};

struct GetDisciplinesResponse : BaseResponse {
    RecordList<DisciplineDTO> Disciplines;
    std::int32_t RefreshDisciplineStoreCount = 0;
    std::int32_t PurchasedRerollTokens = 0;

    DESCRIBED(GetDisciplinesResponse)
};

struct GetDisciplinesInfoRequest : BaseRequest {
    std::vector<std::int64_t> DisciplinesIds;

    DESCRIBED(GetDisciplinesInfoRequest)
};

struct GetDisciplinesInfoResponse : BaseResponse {
    RecordList<DisciplineDTO> Disciplines;

    DESCRIBED(GetDisciplinesInfoResponse)
};

struct DisciplinePullRequest : BaseRequest {
    // Narrower than the 32-bit DisciplineDTO::Rarity, so a value copied from a card is converted
    // and must not exceed 32767.
    std::int16_t Rarity = 0;
    bool Pull10 = false;
    bool PullWithCredit = false;

    DESCRIBED(DisciplinePullRequest)
};

struct DisciplinePullResponse : BaseResponse {
    RecordList<DisciplineDTO> NewDisciplinesDto;
    // Test for a value before reading it: an empty optional means that no count came, which
    // differs from a count of 0.
    std::optional<std::int32_t> LegendaryPullsCount;

    DESCRIBED(DisciplinePullResponse)
};

struct DisciplineAssignRequest : BaseRequest {
    std::int64_t FighterId = 0;
    // One byte, against 32 bits for FighterDisciplineDTO::SlotId, so only slots 0 to 255 can be
    // requested.
    std::uint8_t Slot = 0;
    std::int64_t DisciplineId = 0;

    DESCRIBED(DisciplineAssignRequest)
};

struct DisciplineAssignResponse : BaseResponse {
    DESCRIBED(DisciplineAssignResponse)
};

struct DisciplineUpgradeRequest : BaseRequest {
    std::int64_t DisciplineId = 0;

    DESCRIBED(DisciplineUpgradeRequest)
};

struct DisciplineUpgradeResponse : BaseResponse {
    DESCRIBED(DisciplineUpgradeResponse)
};

struct DisciplineStatBoostRequest : BaseRequest {
    std::int64_t DisciplineId = 0;
    std::int64_t StatId = 0;

    DESCRIBED(DisciplineStatBoostRequest)
};

struct DisciplineStatBoostResponse : BaseResponse {
    DESCRIBED(DisciplineStatBoostResponse)
};

struct DisciplineRerollRequest : BaseRequest {
    std::int64_t DisciplineId = 0;
    std::int64_t StatId = 0;

    DESCRIBED(DisciplineRerollRequest)
};

struct DisciplineRerollResponse : BaseResponse {
    Record<DisciplineDTO> OldDisciplineDto;
    RecordList<DisciplineDTO> NewDisciplines; // the cards to choose from

    DESCRIBED(DisciplineRerollResponse)
};

struct DisciplineKeepRequest : BaseRequest {
    std::int64_t KeepDisciplineId = 0;
    std::int64_t DiscardDisciplineId = 0;

    DESCRIBED(DisciplineKeepRequest)
};

struct DisciplineKeepResponse : BaseResponse {
    DESCRIBED(DisciplineKeepResponse)
};

// Covers one card or several. For card 55 alone, DisciplineId is 55; for cards 55 and 56,
// DisciplineId stays 0 and DisciplineIds holds both.
struct DisciplineRecycleRequest : BaseRequest {
    std::int64_t DisciplineId = 0; // 0: DisciplineIds contains the cards
    Nullable<std::vector<std::int64_t>> DisciplineIds;

    DESCRIBED(DisciplineRecycleRequest)
};

struct DisciplineRecycleResponse : BaseResponse {
    RecordList<CountableItemDTO> DismantlingValue;

    DESCRIBED(DisciplineRecycleResponse)
};

struct LockUnlockDisciplineRequest : BaseRequest {
    std::int64_t DisciplineId = 0;
    // Holds three cases, so check for a value first: an empty optional flips the state, while
    // false asks for unlocked whatever the state was.
    std::optional<bool> Locked; // the wanted state; the other one if missing

    DESCRIBED(LockUnlockDisciplineRequest)
};

struct LockUnlockDisciplineResponse : BaseResponse {
    DESCRIBED(LockUnlockDisciplineResponse)
};

struct RefreshDisciplineStoreRequest : BaseRequest {
    DESCRIBED(RefreshDisciplineStoreRequest)
};

struct RefreshDisciplineStoreResponse : BaseResponse {
    std::int32_t RefreshDisciplineStoreCount = 0;
    RecordList<DisciplineDTO> Disciplines;

    DESCRIBED(RefreshDisciplineStoreResponse)
};

struct BuyDisciplineFromStoreRequest : BaseRequest {
    std::int64_t DisciplineId = 0;
    // False unless set, so the second price has to be asked for explicitly.
    bool SecondPrice = false;

    DESCRIBED(BuyDisciplineFromStoreRequest)
};

struct BuyDisciplineFromStoreResponse : BaseResponse {
    DESCRIBED(BuyDisciplineFromStoreResponse)
};

struct BuyRerollTokensRequest : BaseRequest {
    bool SecondPrice = false;

    DESCRIBED(BuyRerollTokensRequest)
};

struct BuyRerollTokensResponse : BaseResponse {
    std::int32_t PurchasedRerollTokens = 0;

    DESCRIBED(BuyRerollTokensResponse)
};

struct BuyDisciplineCommonKnowledgeScrollsRequest : BaseRequest {
    std::int32_t CommonKnowledgeScrollsCount = 0;
    // Independent of the count above: setting it does not change CommonKnowledgeScrollsCount, so
    // the sender fills in both.
    bool Pull10 = false;

    DESCRIBED(BuyDisciplineCommonKnowledgeScrollsRequest)
};

struct BuyDisciplineCommonKnowledgeScrollsResponse : BaseResponse {
    DESCRIBED(BuyDisciplineCommonKnowledgeScrollsResponse)
};

struct ReadDisciplineScrollRequest : BaseRequest {
    DESCRIBED(ReadDisciplineScrollRequest)
};

struct ReadDisciplineScrollResponse : BaseResponse {
    DESCRIBED(ReadDisciplineScrollResponse)
};

}
