/*
 * Maps skills and tactics to the moves that demonstrate them, in two independent switches without
 * any state. The enumerations use different names for related things, so each pair is written out
 * instead of being converted by number. Values without a case end in the calm idle move, so
 * callers always get something to show.
 */
#include "client/fighters/ShownMoves.h"

namespace tolvex {

using enum UI_Fighter_Moves;

UI_Fighter_Moves GetMoveFromSkill(AllSkillsEnum skill) {
    switch (skill) {
    case AllSkillsEnum::Clinchwork:
        return CLINCHWORK;
    case AllSkillsEnum::Punches:
        return PUNCH;
    case AllSkillsEnum::Elbows:
        return ELBOW;
    case AllSkillsEnum::Agility:
        return AGILITY;
    case AllSkillsEnum::Condition:
        return CONDITIONING;
    case AllSkillsEnum::Strength:
        return STRENGTH;
    case AllSkillsEnum::GroundGrapplingPositions:
        return GRAPPLING;
    case AllSkillsEnum::AdvancedSubmissionDefenseandEscape:
        return SUBMISSIONDEFENSE;
    case AllSkillsEnum::Takedown:
        return TAKEDOWN;
    case AllSkillsEnum::TakedownDefense:
        return TAKEDOWNDEFENSE;
    case AllSkillsEnum::Submissions:
        return SUBMISSION;
    case AllSkillsEnum::StrikeDefense:
        return STRIKEDEFENSE;
    case AllSkillsEnum::KneesDefense:
        return KNEEDEFENSE;
    case AllSkillsEnum::KickDefense:
        return KICKDEFENSE;
    case AllSkillsEnum::LowKicks:
        return LOWKICK;
    case AllSkillsEnum::HighKicks:
        return HIGHKICK;
    case AllSkillsEnum::Knees:
        return KNEE;
    // Generic ends here, as does any skill added later, until it gets its own case.
    default:
        return IDLE_CALM_COLLECTION;
    }
}

// The position decides the move: StandingPunches gives PUNCH, ClinchPunches gives CLINCHPUNCH and
// GroundPunches gives GROUNDPUNCH. Standing tactics share their move with the matching skill, as
// StandingKnees does with Knees, so a change to one switch may call for the same change in the
// other.
UI_Fighter_Moves GetMoveFromTactic(AllTacticsEnum tactic) {
    switch (tactic) {
    case AllTacticsEnum::StandingTakedown:
        return TAKEDOWN;
    case AllTacticsEnum::StandingPunches:
        return PUNCH;
    case AllTacticsEnum::ClinchPunches:
        return CLINCHPUNCH;
    case AllTacticsEnum::GoIntoClinch:
        return CLINCHWORK;
    case AllTacticsEnum::GetOffTheGround:
        return STANDUP;
    case AllTacticsEnum::Submission:
        return SUBMISSION;
    case AllTacticsEnum::LowKicks:
        return LOWKICK;
    case AllTacticsEnum::StandingKnees:
        return KNEE;
    case AllTacticsEnum::ClinchTakedown:
        return CLINCHTAKEDOWN;
    case AllTacticsEnum::ClinchElbows:
        return CLINCHELBOW;
    case AllTacticsEnum::GetOutOfClinch:
        return GETOUTOFCLINCH;
    case AllTacticsEnum::HighKicks:
        return HIGHKICK;
    case AllTacticsEnum::GroundPunches:
        return GROUNDPUNCH;
    case AllTacticsEnum::GroundElbows:
        return GROUNDELBOW;
    case AllTacticsEnum::ClinchKnees:
        return CLINCHKNEE;
    default:
        return IDLE_CALM_COLLECTION;
    }
}

}
