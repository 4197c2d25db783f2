/*
 * Declares the fighter records, from names and looks to results, status updates and the combined
 * FighterFullDTO. FighterSimpleDTO is the central one: it holds the data for lists and offers win
 * counts computed from Records on each call. FighterAdditionalDTO has the larger details apart,
 * and both carry the fighter's id so that they can be matched. Status updates arrive per fighter
 * and bring statistics in the same form that UpdateResultStatistics takes.
 */
#pragma once

#include "base/core/OrderedMap.h"
#include "shared/enums/FightCategory.h"
#include "shared/enums/FightResultStatisticTypesEnum.h"
#include "shared/enums/FighterRole.h"
#include "shared/enums/GcFighterRegistrationStatus.h"
#include "shared/enums/TournamentTierType.h"
#include "shared/protocol/As.h"
#include "shared/protocol/Record.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace tolvex {

// These types are only declared, which avoids including their headers here. Code that looks inside
// the talents, disciplines, tactics, skills or training has to include them.
struct FighterDisciplineDTO;
struct FighterSkillDTO;
struct FighterTacticDTO;
struct FighterTalentDTO;
struct TrainingDTO;

struct LatestFighterTournamentWinDTO {
    std::int64_t TournamentId = 0;
    TournamentTierType TournamentTier{};
    std::int32_t FinishedAt = 0;
    tolvex::FightCategory FightCategory{};

    DESCRIBED(LatestFighterTournamentWinDTO)
};

struct FighterTournamentTierStatisticDTO {
    TournamentTierType TournamentTier{};
    std::int32_t TournamentTierWins = 0;
    std::int32_t TournamentTierLosses = 0;
    FightCategory TournamentFightCategory{};

    DESCRIBED(FighterTournamentTierStatisticDTO)
};

struct FighterResultStatisticDTO {
    std::int64_t FighterId = 0;
    // Stored with one byte beside the enum. It converts to the enum when read, so it can be
    // compared directly with the enum's values.
    As<FightResultStatisticTypesEnum, std::uint8_t> ResultType;
    // Part of a statistic's identity, along with the kind and the fighter. KoTkoWins, PointsWins
    // and SubmissionWins count only entries with 0 here.
    std::uint8_t Type = 0;
    std::int32_t Value = 0;

    DESCRIBED(FighterResultStatisticDTO)
};

struct FighterStatisticsSimpleDTO {
    RecordList<FighterResultStatisticDTO> FightResultStatistics;

    DESCRIBED(FighterStatisticsSimpleDTO)
};

struct FighterMoveStatisticDTO {
    std::int32_t Failures = 0;
    std::int64_t FighterId = 0;
    std::uint8_t SkillId = 0;
    std::uint8_t SituationId = 0;
    std::int32_t Successes = 0;
    std::uint8_t Type = 0;
    bool IsDefended = false; // counts defenses against the move

    DESCRIBED(FighterMoveStatisticDTO)
};

struct FighterInfoDTO {
    std::uint8_t Age = 0;
    std::int16_t CityId = 0;
    std::uint8_t EthnicityId = 0;
    std::string FirstName;
    // A single byte, so the height must stay at 255 or below.
    std::uint8_t Height = 0;
    std::string LastName;
    std::uint8_t NatonalityId = 0;
    float Weight = 0;
    std::uint8_t Gender = 0;
    std::uint8_t SkinType = 0;
    Nullable<std::vector<std::int32_t>> AssetIds;
    OrderedMap<std::uint8_t, std::int32_t> AssetColors; // by appearance slot
    RecordList<LatestFighterTournamentWinDTO> LatestFighterTournamentWin;
    // An empty optional means no mesh was given and remains distinct from mesh 0.
    std::optional<std::int32_t> CustomMesh;

    // Puts the space in even if a part is empty: an empty first name gives a result that starts
    // with a space.
    std::string FullName() const { return FirstName + " " + LastName; }

    DESCRIBED(FighterInfoDTO)
};

// GetWinsPercentage unpacks this struct by position and GetWDLCount fills it in declaration order,
// so swapping members would mix up the counts.
struct FightCounts {
    std::int32_t Wins = 0;
    std::int32_t Draws = 0;
    std::int32_t Losses = 0;
};

// The data of a fighter for rosters, fights and lists.
struct FighterSimpleDTO {
    Nullable<std::string> Association;
    std::int64_t Id = 0;
    Record<FighterInfoDTO> Info;
    // Still has a code in the description without the Optional mark, so it remains part of the
    // format.
    bool IsRecruited = false; // no longer used; always true
    RecordList<FighterStatisticsSimpleDTO> Records;
    std::int32_t MaxHealth = 0;
    std::int32_t MaxEnergy = 0;
    bool GVGFighter = false;
    // Several flags can be set at once, so test single bits instead of comparing the whole number.
    std::int32_t ActivityState = 0; // flags of ActivityStateType
    std::int32_t LastTrainingTime = 0;
    std::int32_t RestedSurplus = 0;
    RecordList<LatestFighterTournamentWinDTO> LatestFighterTournamentWins;
    std::int32_t SumSkills = 0;
    // Empty when no user is given, whereas TeamId below is a plain number that starts at 0.
    std::optional<std::int64_t> UserId;
    std::optional<std::int32_t> UnassignedFighterSkillPoints;
    std::optional<std::int32_t> FreeFighterResetExpireDate;
    // A snapshot, not the current stamina: whoever needs today's value has to work it out from the
    // time passed since that date.
    double LastStaminaValue = 0; // the value at StaminaRecalculationDate
    std::int32_t StaminaRecalculationDate = 0;
    std::int32_t LastFightclubDate = 0;
    double MaxStaminaCap = 0;
    double BonusStaminaRecoverySpeed = 0;
    std::int32_t SumBaseStats = 0;
    RecordList<FighterTalentDTO> FighterTalents;
    RecordList<FighterDisciplineDTO> FighterDisciplines;
    std::int32_t Division = 0;
    std::int64_t TeamId = 0;
    Nullable<std::string> TeamTag;
    std::int32_t FighterBackgroundId = 0;
    std::int32_t GrandChampionTickets = 0;
    std::int32_t TimesLeftToBuyGrandChampionTickets = 0;
    std::int32_t MaxSumSkills = 0;
    std::optional<std::int32_t> FreeFighterMentalResetExpireDate;
    std::int32_t PreviousDivision = 0;
    GcFighterRegistrationStatus GcRegistrationStatus{};
    std::int32_t TeamOfficialTournamentJoins = 0;
    std::int32_t TeamFightClubJoins = 0;
    FighterRole Role{};

    // Wins by every method.
    std::int32_t GetWinsCount() const;
    std::int32_t KoTkoWins() const;
    std::int32_t PointsWins() const;
    std::int32_t SubmissionWins() const;
    FightCounts GetWDLCount() const;
    // From 0 to 1, rounded to four decimals.
    float GetWinsPercentage() const;
    // Replaces all equal statistics with the new value, or adds it if there is none.
    void UpdateResultStatistics(const Record<FighterResultStatisticDTO>& statistic);

    DESCRIBED(FighterSimpleDTO)
};

// The additional data of a fighter, which screens load on demand.
struct FighterAdditionalDTO {
    std::int64_t Id = 0;
    // Each game plan name leads to a list of its own, so the same tactic can appear under several
    // plans with different priorities.
    Nullable<OrderedMap<std::string, std::vector<Record<FighterTacticDTO>>>>
        FighterTactics; // by the name of the game plan
    RecordList<FighterTournamentTierStatisticDTO> FighterTournamentTierStatistics;
    RecordList<FighterMoveStatisticDTO> FightMoveStatistics;
    RecordList<FighterSkillDTO> FighterSkills;

    DESCRIBED(FighterAdditionalDTO)
};

struct FighterFullDTO {
    std::int64_t Id = 0;
    // Loaded apart from AdditionalInfo in other messages, so each part carries its own Id, which
    // should equal the one above.
    Record<FighterSimpleDTO> SimpleInfo;
    Record<FighterAdditionalDTO> AdditionalInfo;

    DESCRIBED(FighterFullDTO)
};

struct RestingFighterDTO {
    std::int64_t FighterId = 0;
    std::int32_t FinishedAt = 0;

    DESCRIBED(RestingFighterDTO)
};

// One change for one fighter. The activity flags are a plain member, while the resting and
// training records and the statistics are marked Optional in the description, so check for them
// before use.
struct FighterStatusUpdatesDTO {
    std::int64_t FighterId = 0;
    std::int32_t FighterActivity = 0; // flags of ActivityStateType
    Record<RestingFighterDTO> FighterResting;
    RecordList<FighterResultStatisticDTO> FighterResultStatistics;
    Record<TrainingDTO> FighterTraining;

    bool IsLocked() const;

    DESCRIBED(FighterStatusUpdatesDTO)
};

struct TeamStatusUpdatesDTO {
    // One entry for each update; find the fighter by the entry's FighterId and not by its
    // position.
    RecordList<FighterStatusUpdatesDTO> FighterStatusUpdates;

    DESCRIBED(TeamStatusUpdatesDTO)
};

}
