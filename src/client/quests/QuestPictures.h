#pragma once

#include "shared/enums/QuestAction.h"

namespace tolvex {

// A picture of an object that represents the quest's action.
const char* PictureOf(QuestAction action);

}
