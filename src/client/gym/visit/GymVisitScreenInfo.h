#pragma once

#include "client/fighters/FighterInfo.h"
#include "client/gym/GymBoughtItem.h"
#include "shared/enums/GymTemplateType.h"
#include "shared/messages/Gym.h"
#include "shared/messages/ManagerProfile.h"
#include "shared/messages/Training.h"

#include <vector>

namespace tolvex {

// Another manager's gym, as it was at the start of the visit.
class GymVisitScreenInfo {
public:
    GymVisitScreenInfo(const Record<ManagerProfileInfoDTO>& profile, const GymInfoResponse& gym);

    std::int64_t ManagerID;
    Record<tolvex::ManagerProfileInfoDTO> ManagerProfileInfoDTO;
    GymTemplateType GymType;
    OrderedMap<std::int64_t, GymItemPointer> BoughtItems;
    std::vector<FighterPointer> Fighters;
    bool OpenedFromDeepLink = false;

    // Nothing if there is no training, or it has ended.
    std::optional<TrainingDTO> TrainingAt(std::int64_t boughtItemId) const;
    bool IsTraining(std::int64_t fighterId) const;
    FighterPointer GetFighter(std::int64_t id) const;

private:
    RecordList<TrainingDTO> trainings;
};

using GymVisitPointer = std::shared_ptr<const GymVisitScreenInfo>;

}
