/*
 * Describes the fight messages by member number and holds the methods that read a fight: checked
 * access to rounds and steps, and the rules for who won. A replay is walked from
 * FightDTO::GetRound to FightRoundDTO::GetStep, and either can return null, so test the round
 * before asking it for a step. The win checks match an id with RedId and BlueId and then look at
 * FightResult.
 */
#include "shared/messages/Fights.h"

#include "base/core/CommonLog.h"
#include "shared/messages/FighterRecords.h"
#include "shared/messages/Items.h"
#include "shared/messages/Teams.h"

namespace tolvex {

DESCRIBE(FightStepStatsDTO) {
    MEMBER(1, Energy);
    MEMBER(2, Health);
    MEMBER(3, InDaze);
    MEMBER(4, Initiative);
    MEMBER(5, IsRed);
    MEMBER(6, SituationId);
    MEMBER(7, Submission);
    MEMBER(8, SubmissionLevel);
    MEMBER(9, HealthMax);
}

DESCRIBE(FightStepDTO) {
    MEMBER(1, Damage, Optional);
    MEMBER(2, IsCombo);
    MEMBER(3, MoveOutcomeTypeId);
    MEMBER(4, Stats);
    MEMBER(5, Step);
    MEMBER(6, StorageMoveId);
}

DESCRIBE(FightRoundDTO) {
    MEMBER(1, BlueScore, Optional);
    MEMBER(2, FightSteps);
    MEMBER(3, Number);
    MEMBER(4, RedScore, Optional);
    MEMBER(5, Time);
}

FightStepDTO* FightRoundDTO::GetStep(std::int32_t stepN) const {
    // The std::cmp functions compare by value. A plain comparison with size() would first turn -1
    // into a huge unsigned number. With 3 steps, indexes 0 to 2 pass, while -1 and 3 are logged
    // and give null.
    if (std::cmp_less(stepN, 0) || std::cmp_greater_equal(stepN, FightSteps.size())) {
        CommonLog::LogError("Step number exceeds the container index");
        return nullptr;
    }
    // A bare pointer that doesn't keep the step alive, so don't hold it longer than the round.
    return FightSteps[static_cast<std::size_t>(stepN)].get();
}

DESCRIBE(FightSimpleDTO) {
    MEMBER(1, BlueId);
    MEMBER(2, Date);
    MEMBER(3, Id);
    MEMBER(4, FightResult, Optional);
    MEMBER(5, RedId);
    MEMBER(6, WinTypeId);
    MEMBER(7, RedMaxHp);
    MEMBER(8, BlueMaxHp);
    MEMBER(9, FightTime);
}

// Own numbers start at 15, above the 1 to 9 of FightSimpleDTO, so they can't collide with
// inherited ones. FightHistoryDTO starts at 15 as well, which is no clash because neither type
// derives from the other.
DESCRIBE(FightDTO, FightSimpleDTO) {
    MEMBER(15, Rounds);
    MEMBER(16, RedFighter, Optional);
    MEMBER(17, BlueFighter, Optional);
    MEMBER(18, RedTeam, Optional);
    MEMBER(19, BlueTeam, Optional);
}

// The index is a position in Rounds that counts from 0. It isn't compared with the Number field of
// a round.
FightRoundDTO* FightDTO::GetRound(std::int32_t roundN) const {
    if (std::cmp_less(roundN, 0) || std::cmp_greater_equal(roundN, Rounds.size())) {
        CommonLog::LogError("Wrong get round index");
        return nullptr;
    }
    return Rounds[static_cast<std::size_t>(roundN)].get();
}

// A draw has no winner, even if FightResult names one.
bool FightDTO::IsFighterWinner(std::int64_t fighterId) const {
    if (WinTypeId == FightResultTypesEnum::Draw) return false;
    // The tolvex:: prefix is needed because the field FightResult hides the enum of the same name.
    // With RedId 7, BlueId 9 and RedWinner, id 7 returns true here, and id 9 goes on to the next
    // line and fails there on the result.
    if (fighterId == RedId && FightResult == tolvex::FightResult::RedWinner) return true;
    return fighterId == BlueId && FightResult == tolvex::FightResult::BlueWinner;
}

DESCRIBE(FightScoreDTO) {
    MEMBER(1, BlueScore, Optional);
    MEMBER(2, RedScore, Optional);
    MEMBER(3, IsBlueLastWinner, Optional);
}

DESCRIBE(FightHistoryDTO, FightSimpleDTO) {
    MEMBER(15, BlueName);
    MEMBER(16, RedName);
    MEMBER(17, OpponentManagerName, Optional);
    MEMBER(18, OpponentUserId, Optional);
    MEMBER(19, FightCategory);
    MEMBER(20, HasRecord, Optional);
    MEMBER(21, Score, Optional);
    MEMBER(22, WeightClass, Optional);
    MEMBER(23, RedRankDifference);
    MEMBER(24, BlueRankDifference);
    MEMBER(25, RedDivision);
    MEMBER(26, BlueDivision);
    MEMBER(27, RedTeamId, Optional);
    MEMBER(28, RedTeamTag, Optional);
    MEMBER(29, BlueTeamId, Optional);
    MEMBER(30, BlueTeamTag, Optional);
}

bool FightHistoryDTO::IsUndecidedBossFight() const {
    // Both parts must hold: a win on points in another category gives false, and so does a team
    // challenge that ended in another way.
    return FightCategory == tolvex::FightCategory::TeamChallenge &&
           (WinTypeId == FightResultTypesEnum::Points || WinTypeId == FightResultTypesEnum::Draw);
}

std::uint8_t FightHistoryDTO::OwnerWon(std::int64_t ownerId) const {
    using Result = tolvex::FightResult;
    // These cases have to leave first. The next line would report a tie as a defeat for both
    // sides, and would treat an id that is not red's as blue's. The id is matched with the two
    // fighter ids, so pass a fighter id here, not a user id.
    if (FightResult == Result::Tie || (ownerId != RedId && ownerId != BlueId)) return 0;
    // Picks the result that would be a win for this side and compares. With RedId 7, BlueId 9 and
    // BlueWinner, id 7 gets 2 and id 9 gets 1.
    return FightResult == (ownerId == RedId ? Result::RedWinner : Result::BlueWinner) ? 1 : 2;
}

DESCRIBE(GetFighterOpponentRequest, BaseRequest) {
    MEMBER(1, FightCategory);
    MEMBER(2, FighterId);
    MEMBER(3, OpponentFighterId, Optional);
}

DESCRIBE(NextFighterOpponentRequest, BaseRequest) {
    MEMBER(1, FightCategory);
    MEMBER(2, FighterId);
}

DESCRIBE(NextFighterOpponentResponse, BaseResponse) {
    MEMBER(1, FightOpponent);
    MEMBER(3, SelfRank);
    MEMBER(4, TotalFighters);
    MEMBER(5, OpponentMMR);
    MEMBER(6, SelfMMR);
    MEMBER(7, Score);
    MEMBER(8, ManageName);
    MEMBER(9, GymName);
    MEMBER(10, NationalityId);
    MEMBER(11, WinRatingChange);
    MEMBER(12, LoseRatingChange);
}

// Number 2 fills the gap that NextFighterOpponentResponse leaves between 1 and 3. A field added to
// that base must not take it.
DESCRIBE(GetFighterOpponentResponse, NextFighterOpponentResponse) {
    MEMBER(2, FighterRank);
}

DESCRIBE(FightRequest, BaseRequest) {
    MEMBER(1, FightCategory);
    MEMBER(2, IsRematch);
    MEMBER(3, FighterId);
    MEMBER(4, OpponentId, Optional);
    MEMBER(5, Tactics, Optional);
}

DESCRIBE(FightResponse, BaseResponse) {
    MEMBER(1, CountableItems, Optional);
    MEMBER(2, Fight);
    MEMBER(3, RankDifference);
    MEMBER(6, OpponentRankDifference);
}

DESCRIBE(FightDataRequest, BaseRequest) {
    MEMBER(1, FightId);
}

DESCRIBE(AddExtraFightRewardsRequest, BaseRequest) {
    MEMBER(1, FightId);
}

DESCRIBE(AddExtraFightRewardsResponse, BaseResponse) {
    MEMBER(1, CountableItems, Optional);
}

DESCRIBE(FightHistoryRequest, BaseRequest) {
    MEMBER(1, FighterId, Optional);
    MEMBER(2, SkipIndex);
    MEMBER(3, TakeCount);
    MEMBER(4, UserId, Optional);
    MEMBER(5, FightCategory, Optional);
}

DESCRIBE(FightHistoryResponse, BaseResponse) {
    MEMBER(1, Fights);
    MEMBER(2, FighterIds, Optional);
}

}
