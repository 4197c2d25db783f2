#include "shared/messages/ChangeProperties.h"

#include "shared/messages/Disciplines.h"
#include "shared/messages/FighterProgress.h"
#include "shared/messages/FighterRecords.h"
#include "shared/messages/Gym.h"
#include "shared/messages/Items.h"
#include "shared/messages/Login.h"
#include "shared/messages/Quests.h"
#include "shared/messages/Rewards.h"
#include "shared/messages/Training.h"

namespace tolvex {

DESCRIBE(ChangePropertiesDTO) {
    d.Member(1, "AddedGymType", &ChangePropertiesDTO::AddedGymType, Optional)
        .Member(2, "AddedRestingFighters", &ChangePropertiesDTO::AddedRestingFighters, Optional)
        .Member(3, "ChangedCountableItems", &ChangePropertiesDTO::ChangedCountableItems, Optional)
        .Member(5, "ChangedFighters", &ChangePropertiesDTO::ChangedFighters, Optional)
        .Member(6, "ChangedFighterSkills", &ChangePropertiesDTO::ChangedFighterSkills, Optional)
        .Member(7, "ChangedFighterStatistics", &ChangePropertiesDTO::ChangedFighterStatistics, Optional)
        .Member(8, "ChangedFighterTactics", &ChangePropertiesDTO::ChangedFighterTactics, Optional)
        .Member(9, "ChangedFighterTalents", &ChangePropertiesDTO::ChangedFighterTalents, Optional)
        .Member(10, "ChangedGym", &ChangePropertiesDTO::ChangedGym, Optional)
        .Member(11, "ChangedGymItems", &ChangePropertiesDTO::ChangedGymItems, Optional)
        .Member(12, "ChangedGymTrainers", &ChangePropertiesDTO::ChangedGymTrainers, Optional)
        .Member(13, "ChangedTrainings", &ChangePropertiesDTO::ChangedTrainings, Optional)
        .Member(14, "ChangedUserQuests", &ChangePropertiesDTO::ChangedUserQuests, Optional)
        .Member(15, "DeletedFighterIds", &ChangePropertiesDTO::DeletedFighterIds, Optional)
        .Member(16, "DeletedGymItemIds", &ChangePropertiesDTO::DeletedGymItemIds, Optional)
        .Member(17, "DeletedTrainingFighterIds", &ChangePropertiesDTO::DeletedTrainingFighterIds, Optional)
        .Member(18, "ChangedFighterMoveStatistics", &ChangePropertiesDTO::ChangedFighterMoveStatistics, Optional)
        .Member(19, "DeletedGymTrainerIds", &ChangePropertiesDTO::DeletedGymTrainerIds, Optional)
        .Member(20, "ChangedUserDailyMilestones", &ChangePropertiesDTO::ChangedUserDailyMilestones, Optional)
        .Member(21, "ChangedFighterDisciplines", &ChangePropertiesDTO::ChangedFighterDisciplines, Optional)
        .Member(22, "ChangedUserDisciplines", &ChangePropertiesDTO::ChangedUserDisciplines, Optional)
        .Member(23, "ChangedUserUnlocks", &ChangePropertiesDTO::ChangedUserUnlocks, Optional)
        .Member(24, "EventScoreUpdated", &ChangePropertiesDTO::EventScoreUpdated, Optional)
        .Member(25, "ChangedUnlocks", &ChangePropertiesDTO::ChangedUnlocks, Optional)
        .Member(26, "ArenaEloPointsUpdated", &ChangePropertiesDTO::ArenaEloPointsUpdated, Optional);
}

}
