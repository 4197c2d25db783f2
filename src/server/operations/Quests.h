#pragma once

#include "base/core/Describe.h"
#include "shared/messages/Quests.h"

#include <vector>

namespace tolvex::server {

struct QuestState {
    std::vector<UserQuestDTO> Quests;
    DESCRIBED(QuestState)
};

}
