/*
 * Holds one offered fighter's record next to a FighterInfo that outlives it, and merges new
 * records into a held roster. Known fighters are updated in place, so other holders of their
 * pointers see the new data.
 */
#include "client/seasons/TeamVsTeamFighterData.h"

#include <algorithm>

namespace tolvex {

TeamVsTeamFighterData::TeamVsTeamFighterData(Record<TeamVsTeamFighterDTO> record)
    : DTOWrapper(record), Status(record->Status), fighter(std::make_shared<tolvex::FighterInfo>(record->Fighter)) {}

void TeamVsTeamFighterData::Update(Record<TeamVsTeamFighterDTO> record) {
    Status = record->Status;
    fighter->SetFighterSimpleDTO(record->Fighter);
    // Comes last because it moves the record away, which the lines above still read.
    DTOWrapper::Update(std::move(record));
}

float TeamVsTeamFighterData::Health() const {
    // At least 1 avoids a division by zero; 30 of 120 gives 0.25.
    const std::int32_t most = std::max(fighter->fighterSimpleDTO()->MaxHealth, 1);
    return std::clamp(static_cast<float>(Hp()) / static_cast<float>(most), 0.F, 1.F);
}

TeamFighters UpdatedRoster(const TeamFighters& held, const RecordList<TeamVsTeamFighterDTO>& records) {
    TeamFighters roster;
    for (const auto& record : records) {
        // A record without a Fighter has no ID to match, so it is left out.
        if (!record->Fighter) continue;
        const auto known = std::ranges::find(held, record->Fighter->Id, &TeamVsTeamFighterData::ID);
        if (known == held.end()) {
            roster.push_back(std::make_shared<TeamVsTeamFighterData>(record));
        } else {
            (*known)->Update(record);
            roster.push_back(*known);
        }
    }
    return roster;
}

}
