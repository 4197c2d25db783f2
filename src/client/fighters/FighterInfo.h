#pragma once

#include "base/core/Event.h"
#include "client/appearance/AppearanceData.h"
#include "client/fighters/FighterSlots.h"
#include "client/fighters/PrefightFighterInfo.h"
#include "shared/data/GridStorageItem.h"
#include "shared/enums/ActivityStateType.h"
#include "shared/enums/AllSkillsEnum.h"
#include "shared/messages/FighterProgress.h"
#include "shared/messages/FighterRecords.h"

#include <map>
#include <memory>
#include <span>
#include <vector>

namespace tolvex {

struct LeagueDivisionsGRSI;
struct StaminaLevelCapGRSI;

// A fighter's background, chosen by their manager.
ENUMERATION(FighterRecruitBackground, std::int32_t, None = 0, Wrestling = 1, BJJ = 2, Taekwondo = 3, Kickboxing = 4,
            MuayThaiElbows = 5, MuayThaiKnees = 6);

// A fighter as known to the server. The simple record always exists; the additional one is loaded when skills, game
// plans or statistics are needed. Fighters in the player's gym keep the same object. This class has no game logic: it
// only changes with the server's records.
class FighterInfo : public Trackable {
public:
    using Gameplan = std::map<std::uint8_t, std::uint8_t>; // points by tactic

    // By skill: attempted and defended moves.
    using MoveStatistics = std::map<std::uint8_t, std::vector<FighterMoveStatisticDTO>>;

    FighterInfo() = default;
    explicit FighterInfo(Record<FighterSimpleDTO> simple, Record<tolvex::FighterAdditionalDTO> additional = {});

    Event<const FighterInfo&> OnFighterUpdated; // either record has changed
    Event<const FighterInfo&> OnDtoUpdated;     // the simple record has changed
    Event<const FighterInfo&> OnStaminaUpdated; // …and with it the stamina
    Event<const FighterInfo&> OnGCPromoted;     // …and the fighter has reached the highest division

    const Record<FighterSimpleDTO>& fighterSimpleDTO() const { return simple; }
    void SetFighterSimpleDTO(Record<FighterSimpleDTO> record);
    const Record<tolvex::FighterAdditionalDTO>& FighterAdditionalDTO() const { return additional; }
    void SetFighterAdditionalDTO(Record<tolvex::FighterAdditionalDTO> record);
    // Whether the additional record must be loaded, or loaded again.
    bool NeedsFighterAdditional() const { return !additional || isAdditionalOutdated; }
    void MarkFighterAdditionalOutdated() { isAdditionalOutdated = true; }

    std::int64_t ID() const { return simple->Id; }
    const std::string& FirstName() const { return firstName; }
    const std::string& LastName() const { return lastName; }
    std::string GetFullName() const { return firstName + " " + lastName; }
    std::uint8_t WeightclassID() const;
    FighterRecruitBackground RecruitBackground() const;
    bool IsInMyGym() const;
    AppearanceData GetAppearanceData() const;

    static std::vector<std::uint8_t> GetAvailableNationalities();
    static std::vector<std::int16_t> GetAvailableCities(std::uint8_t nationalityId);

    std::uint8_t Level() const;
    bool IsMaxLevelByRealLevel() const;   // by the highest skill points ever reached
    bool IsMaxLevelBySkillPoints() const; // by the current skill points
    bool HasUnassignedSkillpoints() const { return simple->UnassignedFighterSkillPoints.value_or(0) > 0; }
    // Changes made by the latest simple record.
    bool IsLevelUp = false;
    std::optional<std::int32_t> LastSumSkills; // before their last change
    std::optional<std::int32_t> LastMaxSumSkills;
    void ResetSkillData();

    const std::vector<FighterSkillDTO>& Skills() const { return skills; }
    std::int32_t GetSkillValue(AllSkillsEnum skill) const;
    // This skill's share of the sum of several skills, from 0 to 1.
    float GetSkillPercentageAccordingToOtherSkills(AllSkillsEnum desired, std::span<const AllSkillsEnum> among) const;
    void UpdateSkills(const FighterSkillDTO& changed);

    // Stamina grows over time, calculated from the server's last value and time.
    std::int32_t Stamina() const;
    std::int32_t StaminaMaxCap() const;
    double GetCurrentStamina() const;
    // Nothing if stamina is full.
    std::optional<std::int32_t> SecondsToNextStaminaPoint() const;

    std::int32_t CurrentActivityState() const { return simple->ActivityState; }
    void SetCurrentActivityState(std::int32_t state);
    void SetActivityFlag(ActivityStateType flag, bool on);
    bool IsIn(ActivityStateType activity) const;
    bool IsTraining() const { return IsIn(ActivityStateType::Training); }
    bool IsResting() const { return IsIn(ActivityStateType::Resting); }
    bool IsInTournament() const { return IsIn(ActivityStateType::Tournament); }
    bool IsInFightClub() const { return IsIn(ActivityStateType::Fightclub); }
    bool IsSpecificallyInOfficialTournament() const { return IsIn(ActivityStateType::OfficialTournament); }
    bool IsInPrivateTournament() const { return IsIn(ActivityStateType::PrivateTournament); }
    bool IsLockedInTvTFight() const { return IsIn(ActivityStateType::TvTLockIn); }
    bool IsTVTActive() const { return IsIn(ActivityStateType::TvTActive); }
    bool IsTVTPassive() const { return IsIn(ActivityStateType::TvTPassive); }
    bool IsAvailable() const { return !IsResting() && !IsTraining(); }
    bool HasTrainingPointsToCollect() const;

    // By name. GetTactic returns this plan, or "Default" if it doesn't exist; edits change the fighter.
    const std::map<std::string, Gameplan>& Tactics() const { return tactics; }
    Gameplan& GetTactic(const std::string& key);
    void UpdateTactics(const std::string& gameplan, std::uint8_t tacticId, std::uint8_t priority);

    // Only unlocked slots.
    const std::map<TalentType, FighterTalentSlot>& Talents() const { return talents; }
    void UpdateTalents(const FighterTalentDTO& talent);
    const std::map<std::int32_t, FighterDisciplineSlot>& Disciplines() const { return disciplines; }
    void UpdateDisciplines(const FighterDisciplineDTO& discipline);
    bool IsDisplinesUnlocked() const { return !disciplines.empty(); }

    // Empty until mental training is loaded. Sorted by level, highest first.
    const std::vector<Record<FighterAbilityDTO>>& FighterAbilities() const { return abilities; }
    void SetFighterAbilities(std::vector<Record<FighterAbilityDTO>> loaded);

    const MoveStatistics& Statistics() const { return statistics; }
    void UpdateStatistic(const FighterMoveStatisticDTO& move);

    std::int32_t Division() const { return simple->Division; }
    RowPointer<LeagueDivisionsGRSI> CurrentDivisionData() const;
    RowPointer<LeagueDivisionsGRSI> PreFightDivisionData() const; // the current one if the fighter wasn't matched
    double TrophiesAmount() const;
    bool IsHighestDivision() const;
    bool IsFighterPromotedToNextDivision() const;
    // Empty until an opponent is found.
    std::optional<PrefightFighterInfo> Prefight;

    bool IsReigningGrandChampion() const;
    GcFighterRegistrationStatus GrandChampionRegistrationStatus() const { return simple->GcRegistrationStatus; }
    std::int32_t GrandChampionTickets() const { return simple->GrandChampionTickets; }
    bool HasGCTickets() const { return GrandChampionTickets() > 0; }
    std::int32_t GCPurchasesLeft() const { return simple->TimesLeftToBuyGrandChampionTickets; }
    bool HasGCPurchasesLeft() const { return GCPurchasesLeft() > 0; }

    std::int64_t TeamID() const { return simple->TeamId; }
    bool IsInATeam() const { return TeamID() != 0; }
    void UpdateFighterTeamData(std::int64_t teamId, const std::string& teamTag);
    // The remaining entries for the team's competitions. 0 or less: none.
    std::int32_t FightClubEntriesLeft() const;
    std::int32_t TeamTournamentEntriesLeft() const;

private:
    Record<FighterSimpleDTO> simple;
    Record<tolvex::FighterAdditionalDTO> additional;
    bool isAdditionalOutdated = false;
    std::string firstName;
    std::string lastName;
    std::vector<FighterSkillDTO> skills;
    std::map<std::string, Gameplan> tactics;
    std::map<TalentType, FighterTalentSlot> talents;
    std::map<std::int32_t, FighterDisciplineSlot> disciplines;
    std::vector<Record<FighterAbilityDTO>> abilities;
    MoveStatistics statistics;
};

using FighterPointer = std::shared_ptr<FighterInfo>;

}
