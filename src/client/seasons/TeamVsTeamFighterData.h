#pragma once

#include "base/core/CustomDate.h"
#include "client/fighters/FighterInfo.h"
#include "client/player/DTOWrapper.h"
#include "shared/messages/TeamVsTeam.h"

namespace tolvex {

// A fighter whom his manager has offered to the team, and how far he has come.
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
    // Somebody has loaded more of him.
    void UpdateFighterInfo(const FighterPointer& fresh) { fighter = fresh; }

    std::int32_t Slot() const { return WrappedDTO()->Slot; } // the weight class in which he may fight
    std::int32_t Hp() const { return WrappedDTO()->Hp; }
    float Health() const;                                            // what is left of it, from 0 to 1
    std::int32_t Cooldown() const { return WrappedDTO()->Cooldown; } // for how many matches he still rests
    bool IsResting() const { return Cooldown() > 0; }
    std::string ManagerName() const { return WrappedDTO()->ManagerName; }
    std::int64_t ManagerId() const { return WrappedDTO()->Fighter->UserId.value_or(0); }
    DateTime LastSignificantUpdate() const { return CustomDate::ToDateTime(WrappedDTO()->LastSignificantUpdate); }

private:
    FighterPointer fighter;
};

using TeamFighterPointer = std::shared_ptr<TeamVsTeamFighterData>;
using TeamFighters = std::vector<TeamFighterPointer>;

// The fighters of these records. Those who are held already stay the same objects, and whoever is not named is gone.
TeamFighters UpdatedRoster(const TeamFighters& held, const RecordList<TeamVsTeamFighterDTO>& records);

}
