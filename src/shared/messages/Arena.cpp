/*
 * Binds the members of the arena messages to the numeric codes that identify them in a message.
 * The codes are the contract between both ends: a field can move within its struct without effect
 * here, but giving it another code changes the message. Requests and responses also name their
 * base type in DESCRIBE, while the plain DTOs describe only themselves. The included headers
 * complete the record types that the arena header merely forward-declares.
 */
#include "shared/messages/Arena.h"

#include "shared/messages/FighterRecords.h"
#include "shared/messages/Fights.h"
#include "shared/messages/Items.h"

namespace tolvex {

DESCRIBE(RankDTO) {
    MEMBER(1, Id);
    MEMBER(2, OpenWeightRating);
    MEMBER(3, RestrictedWeightRating);
    MEMBER(4, OpenWeightRank);
    MEMBER(5, RestrictedWeightRank);
    // SumSkills is a plain integer with no empty state, so once read, a sum that was left out
    // looks the same as a sum of 0.
    MEMBER(6, SumSkills, Optional);
}

DESCRIBE(GcWinnerDTO) {
    MEMBER(1, Id);
    MEMBER(2, ManagerName);
    MEMBER(3, Name);
    MEMBER(4, NatonalityId);
    MEMBER(5, TeamId, Optional);
    MEMBER(6, TeamTag, Optional);
    MEMBER(7, WeightClass);
    MEMBER(8, Gender);
    MEMBER(9, SkinType);
    MEMBER(10, AssetIds, Optional);
    MEMBER(11, AssetColors);
    MEMBER(12, BeltCount);
    MEMBER(13, Userid);
    MEMBER(14, Wegiht);
    MEMBER(15, Height, Optional);
    MEMBER(16, Age, Optional);
}

DESCRIBE(ArenaMatchupChangedDTO) {
    MEMBER(1, FighterId);
}

DESCRIBE(ArenaSeasonEndedDTO) {
    MEMBER(1, NewSeasonEnd);
}

DESCRIBE(ArenaTypeInfoDTO) {
    MEMBER(1, TypeId);
    MEMBER(2, Status);
    MEMBER(3, StorageCampaignTierId, Optional);
    MEMBER(4, UnlockingFighterName, Optional);
}

DESCRIBE(GetArenaSeasonMatchupsRequest, BaseRequest) {
    MEMBER(1, FighterId);
}

DESCRIBE(GetArenaSeasonMatchupsResponse, BaseResponse) {
    MEMBER(1, Score);
    MEMBER(2, Dates);
    MEMBER(3, Fighters);
    MEMBER(4, Group);
    // LastFightId and LastFightDuration can be empty, yet neither is marked Optional. The mark and
    // the std::optional type are set independently, so check both when changing a member.
    MEMBER(5, LastFightId);
    MEMBER(6, LastFightDuration);
    MEMBER(7, NextFighter);
    MEMBER(8, FighterNames);
}

DESCRIBE(GetArenaSeasonFightHistoryRequest, BaseRequest) {
    MEMBER(1, FighterId);
}

DESCRIBE(GetArenaSeasonFightHistoryResponse, BaseResponse) {
    MEMBER(1, Fights);
    MEMBER(2, FighterIds, Optional);
}

DESCRIBE(NotifyArenaFightPreparationRequest, BaseRequest) {
    MEMBER(1, OpponentId);
}

// Has no members of its own, so a reply carries just what BaseResponse describes.
DESCRIBE(NotifyArenaFightPreparationResponse, BaseResponse) {}

DESCRIBE(CollectArenaEloMilestoneRewardsRequest, BaseRequest) {
    MEMBER(1, MilestoneId);
}

DESCRIBE(CollectArenaEloMilestoneRewardsResponse, BaseResponse) {
    MEMBER(1, CountableItems);
}

DESCRIBE(BuyChampionshipTicketRequest, BaseRequest) {
    MEMBER(1, FighterId);
}

DESCRIBE(BuyChampionshipTicketResponse, BaseResponse) {}

DESCRIBE(ChangeGcRegistrationRequest, BaseRequest) {
    MEMBER(1, FighterId);
    MEMBER(2, IsRegistered);
}

DESCRIBE(ChangeGcRegistrationResponse, BaseResponse) {}

DESCRIBE(GetGcWinnersRequest, BaseRequest) {}

DESCRIBE(GetGcWinnersResponse, BaseResponse) {
    MEMBER(1, Winners);
    MEMBER(2, Season);
}

DESCRIBE(ListRankingsRequest, BaseRequest) {
    MEMBER(1, FighterIds, Optional);
    MEMBER(2, UserId);
    MEMBER(3, WeightclassRankOnly);
}

DESCRIBE(ListRankingsResponse, BaseResponse) {
    MEMBER(1, FighterRanks);
}

}
