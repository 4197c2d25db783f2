#pragma once

#include "shared/messages/Fights.h"

#include <string>

namespace tolvex::server {

// The packed form in which the store keeps the record of a fight.
std::string PackRecord(const FightDTO& record);
Record<FightDTO> UnpackRecord(const std::string& packed);

}
