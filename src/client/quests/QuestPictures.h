#pragma once

#include "shared/enums/QuestAction.h"

namespace tolvex {

// A real thing that stands for what a quest asks for.
const char* PictureOf(QuestAction action);

}
