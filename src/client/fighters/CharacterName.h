#pragma once

#include <cstdint>
#include <string>

namespace tolvex {

// The name of a story's character in the player's language, or an empty text for other fighters. The server's records
// have only the English one.
std::string CharacterName(std::int64_t fighterId);

}
