#pragma once

#include "client/widgets/JudgeScore.h"
#include "shared/messages/Fights.h"

#include <span>

namespace tolvex {

// What the judges gave, in a fight that they had to decide; false when it needed none.
bool ShowVerdict(const FightDTO& fight, std::span<const Ref<JudgeScore>> elements);

}
