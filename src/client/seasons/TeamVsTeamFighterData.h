#pragma once

#include "base/core/CustomDate.h"
#include "client/fighters/FighterInfo.h"
#include "client/player/DTOWrapper.h"
#include "shared/messages/TeamVsTeam.h"

namespace tolvex {

// A fighter whom their manager has offered to the team, with the current status.
class TeamVsTeamFighterData : public DTOWrapper<TeamVsTeamFighterDTO> {
public:
    explicit TeamVsTeamFighterData(Record<TeamVsTeamFighterDTO> record);
    void Update(Record<TeamVsTeamFighterDTO> record) override;

    TeamVsTeamFighterStatus Status{};
    bool IsRegistered() const { return Status != TeamVsTeamFighterStatus::Unavailable; }
    bool IsInPassiveRoster() const { return Status >= TeamVsTeamFighterStatus::Accepted; }

    std::int64_t ID() const { return fighter->ID(); }
    std::uint8_t WeightClass() const { return fighter->WeightclassID(); }
    const FighterPointer& FighterInfo() const { return fighter; }
    // More data of the fighter was loaded.
    void UpdateFighterInfo(const FighterPointer& fresh) { fighter = fresh; }

    std::int32_t Slot() const { return WrappedDTO()->Slot; } // the fighter's weight class
    std::int32_t Hp() const { return WrappedDTO()->Hp; }
    float Health() const; // remaining health, from 0 to 1
    // The number of matches that the fighter still has to rest.
    std::int32_t Cooldown() const { return WrappedDTO()->Cooldown; }
    bool IsResting() const { return Cooldown() > 0; }
    std::string ManagerName() const { return WrappedDTO()->ManagerName; }
    std::int64_t ManagerId() const { return WrappedDTO()->Fighter->UserId.value_or(0); }
    DateTime LastSignificantUpdate() const { return CustomDate::ToDateTime(WrappedDTO()->LastSignificantUpdate); }

private:
    FighterPointer fighter;
};

using TeamFighterPointer = std::shared_ptr<TeamVsTeamFighterData>;
using TeamFighters = std::vector<TeamFighterPointer>;

// The fighters of these records. Known fighters keep their objects; fighters without a record are removed.
TeamFighters UpdatedRoster(const TeamFighters& held, const RecordList<TeamVsTeamFighterDTO>& records);

}
