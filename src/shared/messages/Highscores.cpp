#include "shared/messages/Highscores.h"

namespace tolvex {

DESCRIBE(HighscoreDTO) {
    d.Member(1, "Id", &HighscoreDTO::Id)
        .Member(2, "ManagerName", &HighscoreDTO::ManagerName)
        .Member(3, "Name", &HighscoreDTO::Name)
        .Member(4, "NatonalityId", &HighscoreDTO::NatonalityId)
        .Member(5, "Rank", &HighscoreDTO::Rank, Optional)
        .Member(6, "Score", &HighscoreDTO::Score)
        .Member(7, "Stats", &HighscoreDTO::Stats)
        .Member(8, "SumSkills", &HighscoreDTO::SumSkills, Optional)
        .Member(9, "TeamId", &HighscoreDTO::TeamId, Optional)
        .Member(10, "TeamTag", &HighscoreDTO::TeamTag, Optional)
        .Member(17, "World", &HighscoreDTO::World, Optional);
}

DESCRIBE(TeamHighscoreDTO) {
    d.Base<HighscoreDTO>()
        .Member(11, "TeamFlag", &TeamHighscoreDTO::TeamFlag, Optional)
        .Member(12, "TeamBadgeIcon", &TeamHighscoreDTO::TeamBadgeIcon, Optional)
        .Member(13, "TeamBadgeColor", &TeamHighscoreDTO::TeamBadgeColor, Optional)
        .Member(14, "TeamBadgeBackground", &TeamHighscoreDTO::TeamBadgeBackground, Optional)
        .Member(15, "TeamName", &TeamHighscoreDTO::TeamName)
        .Member(16, "TvtChampion", &TeamHighscoreDTO::TvtChampion);
}

DESCRIBE(GetHighscoresRequest) {
    d.Base<BaseRequest>()
        .Member(1, "Gender", &GetHighscoresRequest::Gender, Optional)
        .Member(2, "MyOnly", &GetHighscoresRequest::MyOnly, Optional)
        .Member(3, "Period", &GetHighscoresRequest::Period, Optional)
        .Member(4, "Region", &GetHighscoresRequest::Region, Optional)
        .Member(5, "Nationality", &GetHighscoresRequest::Nationality, Optional)
        .Member(6, "SkipIndex", &GetHighscoresRequest::SkipIndex)
        .Member(7, "TakeCount", &GetHighscoresRequest::TakeCount)
        .Member(8, "Type", &GetHighscoresRequest::Type)
        .Member(9, "WeightClass", &GetHighscoresRequest::WeightClass, Optional)
        .Member(10, "Friends", &GetHighscoresRequest::Friends, Optional);
}

DESCRIBE(GetHighscoresResponse) {
    d.Base<BaseResponse>().Member(1, "List", &GetHighscoresResponse::List);
}

DESCRIBE(GetHighscoreRanksRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(GetHighscoreRanksResponse) {
    d.Base<BaseResponse>()
        .Member(1, "TopGymRank", &GetHighscoreRanksResponse::TopGymRank, Optional)
        .Member(2, "TopLocalGymRank", &GetHighscoreRanksResponse::TopLocalGymRank, Optional)
        .Member(3, "TopLocalManagerRank", &GetHighscoreRanksResponse::TopLocalManagerRank, Optional)
        .Member(4, "TopManagerRank", &GetHighscoreRanksResponse::TopManagerRank, Optional)
        .Member(5, "TopRegionGymRank", &GetHighscoreRanksResponse::TopRegionGymRank, Optional)
        .Member(6, "TopRegionManagerRank", &GetHighscoreRanksResponse::TopRegionManagerRank, Optional)
        .Member(7, "TopTeamRank", &GetHighscoreRanksResponse::TopTeamRank, Optional)
        .Member(8, "TopTeamFightclubRank", &GetHighscoreRanksResponse::TopTeamFightclubRank, Optional)
        .Member(9, "TopTeamOfficialTournamentRank", &GetHighscoreRanksResponse::TopTeamOfficialTournamentRank, Optional)
        .Member(10, "TopTeamGranChampionRank", &GetHighscoreRanksResponse::TopTeamGranChampionRank, Optional)
        .Member(11, "TopTeamTeamVsTeamRank", &GetHighscoreRanksResponse::TopTeamTeamVsTeamRank, Optional);
}

}
