/*
 * Describes the highscore messages, including a list entry that is split into a base and a derived
 * type. Since both parts describe one object, their member numbers come from one shared range.
 * Most filters of the request and all the ranks of GetHighscoreRanksResponse may be left out.
 */
#include "shared/messages/Highscores.h"

namespace tolvex {

DESCRIBE(HighscoreDTO) {
    MEMBER(1, Id);
    MEMBER(2, ManagerName);
    MEMBER(3, Name);
    MEMBER(4, NatonalityId);
    MEMBER(5, Rank, Optional);
    MEMBER(6, Score);
    MEMBER(7, Stats);
    MEMBER(8, SumSkills, Optional);
    MEMBER(9, TeamId, Optional);
    MEMBER(10, TeamTag, Optional);
    // The number jumps from 10 to 17 because TeamHighscoreDTO uses 11 to 16. A new member in
    // either type needs a number that is free in both, such as 18; reusing 11 here would clash
    // with TeamFlag.
    MEMBER(17, World, Optional);
}

DESCRIBE(TeamHighscoreDTO, HighscoreDTO) {
    MEMBER(11, TeamFlag, Optional);
    MEMBER(12, TeamBadgeIcon, Optional);
    MEMBER(13, TeamBadgeColor, Optional);
    MEMBER(14, TeamBadgeBackground, Optional);
    MEMBER(15, TeamName);
    MEMBER(16, TvtChampion);
}

DESCRIBE(GetHighscoresRequest, BaseRequest) {
    MEMBER(1, Gender, Optional);
    MEMBER(2, MyOnly, Optional);
    MEMBER(3, Period, Optional);
    MEMBER(4, Region, Optional);
    MEMBER(5, Nationality, Optional);
    MEMBER(6, SkipIndex);
    MEMBER(7, TakeCount);
    MEMBER(8, Type);
    MEMBER(9, WeightClass, Optional);
    MEMBER(10, Friends, Optional);
}

DESCRIBE(GetHighscoresResponse, BaseResponse) {
    MEMBER(1, List);
}

DESCRIBE(GetHighscoreRanksRequest, BaseRequest) {}

DESCRIBE(GetHighscoreRanksResponse, BaseResponse) {
    // Each rank may be missing and then keeps its default of 0, so 0 should be read as no rank
    // given.
    MEMBER(1, TopGymRank, Optional);
    MEMBER(2, TopLocalGymRank, Optional);
    MEMBER(3, TopLocalManagerRank, Optional);
    MEMBER(4, TopManagerRank, Optional);
    MEMBER(5, TopRegionGymRank, Optional);
    MEMBER(6, TopRegionManagerRank, Optional);
    MEMBER(7, TopTeamRank, Optional);
    MEMBER(8, TopTeamFightclubRank, Optional);
    MEMBER(9, TopTeamOfficialTournamentRank, Optional);
    MEMBER(10, TopTeamGranChampionRank, Optional);
    MEMBER(11, TopTeamTeamVsTeamRank, Optional);
}

}
