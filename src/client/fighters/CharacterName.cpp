/*
 * Finds a name through the first row of the characters table with this fighter ID, not by row ID.
 */
#include "client/fighters/CharacterName.h"

#include "shared/data/Storage.h"
#include "shared/tables/CharactersGSI.h"

namespace tolvex {

std::string CharacterName(std::int64_t fighterId) {
    if (fighterId == 0) return ""; // the narrator's, who never fights
    const auto row = Storage::GetGrid<CharactersGSI>()->First(&CharactersGRSI::FighterId, fighterId);
    return row ? row->Name() : "";
}

}
