#include "shared/messages/Arena.h"

#include "shared/messages/FighterRecords.h"
#include "shared/messages/Fights.h"
#include "shared/messages/Items.h"

namespace tolvex {

DESCRIBE(RankDTO) {
    d.Member(1, "Id", &RankDTO::Id)
        .Member(2, "OpenWeightRating", &RankDTO::OpenWeightRating)
        .Member(3, "RestrictedWeightRating", &RankDTO::RestrictedWeightRating)
        .Member(4, "OpenWeightRank", &RankDTO::OpenWeightRank)
        .Member(5, "RestrictedWeightRank", &RankDTO::RestrictedWeightRank)
        .Member(6, "SumSkills", &RankDTO::SumSkills, Optional);
}

DESCRIBE(GcWinnerDTO) {
    d.Member(1, "Id", &GcWinnerDTO::Id)
        .Member(2, "ManagerName", &GcWinnerDTO::ManagerName)
        .Member(3, "Name", &GcWinnerDTO::Name)
        .Member(4, "NatonalityId", &GcWinnerDTO::NatonalityId)
        .Member(5, "TeamId", &GcWinnerDTO::TeamId, Optional)
        .Member(6, "TeamTag", &GcWinnerDTO::TeamTag, Optional)
        .Member(7, "WeightClass", &GcWinnerDTO::WeightClass)
        .Member(8, "Gender", &GcWinnerDTO::Gender)
        .Member(9, "SkinType", &GcWinnerDTO::SkinType)
        .Member(10, "AssetIds", &GcWinnerDTO::AssetIds, Optional)
        .Member(11, "AssetColors", &GcWinnerDTO::AssetColors)
        .Member(12, "BeltCount", &GcWinnerDTO::BeltCount)
        .Member(13, "Userid", &GcWinnerDTO::Userid)
        .Member(14, "Wegiht", &GcWinnerDTO::Wegiht)
        .Member(15, "Height", &GcWinnerDTO::Height, Optional)
        .Member(16, "Age", &GcWinnerDTO::Age, Optional);
}

DESCRIBE(ArenaMatchupChangedDTO) {
    d.Member(1, "FighterId", &ArenaMatchupChangedDTO::FighterId);
}

DESCRIBE(ArenaSeasonEndedDTO) {
    d.Member(1, "NewSeasonEnd", &ArenaSeasonEndedDTO::NewSeasonEnd);
}

DESCRIBE(ArenaTypeInfoDTO) {
    d.Member(1, "TypeId", &ArenaTypeInfoDTO::TypeId)
        .Member(2, "Status", &ArenaTypeInfoDTO::Status)
        .Member(3, "StorageCampaignTierId", &ArenaTypeInfoDTO::StorageCampaignTierId, Optional)
        .Member(4, "UnlockingFighterName", &ArenaTypeInfoDTO::UnlockingFighterName, Optional);
}

DESCRIBE(GetArenaSeasonMatchupsRequest) {
    d.Base<BaseRequest>().Member(1, "FighterId", &GetArenaSeasonMatchupsRequest::FighterId);
}

DESCRIBE(GetArenaSeasonMatchupsResponse) {
    d.Base<BaseResponse>()
        .Member(1, "Score", &GetArenaSeasonMatchupsResponse::Score)
        .Member(2, "Dates", &GetArenaSeasonMatchupsResponse::Dates)
        .Member(3, "Fighters", &GetArenaSeasonMatchupsResponse::Fighters)
        .Member(4, "Group", &GetArenaSeasonMatchupsResponse::Group)
        .Member(5, "LastFightId", &GetArenaSeasonMatchupsResponse::LastFightId)
        .Member(6, "LastFightDuration", &GetArenaSeasonMatchupsResponse::LastFightDuration)
        .Member(7, "NextFighter", &GetArenaSeasonMatchupsResponse::NextFighter)
        .Member(8, "FighterNames", &GetArenaSeasonMatchupsResponse::FighterNames);
}

DESCRIBE(GetArenaSeasonFightHistoryRequest) {
    d.Base<BaseRequest>().Member(1, "FighterId", &GetArenaSeasonFightHistoryRequest::FighterId);
}

DESCRIBE(GetArenaSeasonFightHistoryResponse) {
    d.Base<BaseResponse>()
        .Member(1, "Fights", &GetArenaSeasonFightHistoryResponse::Fights)
        .Member(2, "FighterIds", &GetArenaSeasonFightHistoryResponse::FighterIds, Optional);
}

DESCRIBE(NotifyArenaFightPreparationRequest) {
    d.Base<BaseRequest>().Member(1, "OpponentId", &NotifyArenaFightPreparationRequest::OpponentId);
}

DESCRIBE(NotifyArenaFightPreparationResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(CollectArenaEloMilestoneRewardsRequest) {
    d.Base<BaseRequest>().Member(1, "MilestoneId", &CollectArenaEloMilestoneRewardsRequest::MilestoneId);
}

DESCRIBE(CollectArenaEloMilestoneRewardsResponse) {
    d.Base<BaseResponse>().Member(1, "CountableItems", &CollectArenaEloMilestoneRewardsResponse::CountableItems);
}

DESCRIBE(BuyChampionshipTicketRequest) {
    d.Base<BaseRequest>().Member(1, "FighterId", &BuyChampionshipTicketRequest::FighterId);
}

DESCRIBE(BuyChampionshipTicketResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(ChangeGcRegistrationRequest) {
    d.Base<BaseRequest>()
        .Member(1, "FighterId", &ChangeGcRegistrationRequest::FighterId)
        .Member(2, "IsRegistered", &ChangeGcRegistrationRequest::IsRegistered);
}

DESCRIBE(ChangeGcRegistrationResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(GetGcWinnersRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(GetGcWinnersResponse) {
    d.Base<BaseResponse>()
        .Member(1, "Winners", &GetGcWinnersResponse::Winners)
        .Member(2, "Season", &GetGcWinnersResponse::Season);
}

DESCRIBE(ListRankingsRequest) {
    d.Base<BaseRequest>()
        .Member(1, "FighterIds", &ListRankingsRequest::FighterIds, Optional)
        .Member(2, "UserId", &ListRankingsRequest::UserId)
        .Member(3, "WeightclassRankOnly", &ListRankingsRequest::WeightclassRankOnly);
}

DESCRIBE(ListRankingsResponse) {
    d.Base<BaseResponse>().Member(1, "FighterRanks", &ListRankingsResponse::FighterRanks);
}

}
