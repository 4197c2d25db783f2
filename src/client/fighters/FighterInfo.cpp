/*
 * Keeps one fighter's state, unpacked from two server records into names, skills, game plans,
 * slots and statistics. A new simple record refreshes names and slots, works out what changed,
 * marks the additional record as outdated and raises events. A new additional record rebuilds
 * skills, plans and statistics and clears that mark. The small update methods edit single entries
 * and raise none of this class's events themselves. Many getters read the simple record without a
 * check, so it must be set before they are called.
 */
#include "client/fighters/FighterInfo.h"

#include "base/core/CustomDate.h"
#include "base/core/Log.h"
#include "base/core/Numbers.h"
#include "client/appearance/AppearanceHooks.h"
#include "client/device/assets/AssetEntry.h"
#include "client/fighters/CharacterName.h"
#include "client/fighters/FighterHooks.h"
#include "client/fighters/IFighterService.h"
#include "client/fighters/Stamina.h"
#include "client/foundation/Constant.h"
#include "client/foundation/Service.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "shared/data/Storage.h"
#include "shared/messages/Disciplines.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/FighterActivityHelper.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/rules/TacticConstants.h"
#include "shared/tables/CityGSI.h"
#include "shared/tables/LeagueDivisionsGSI.h"
#include "shared/tables/WeightClassGSI.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace tolvex {

namespace {

// Within a skill, situation and defended flag identify an entry. With 3 successes held and 2 in
// the move, the result is 2 when overwriting and 5 otherwise.
void Add(FighterInfo::MoveStatistics& statistics, const FighterMoveStatisticDTO& move, bool overwrite) {
    auto& ofSkill = statistics[move.SkillId];
    const auto held = std::ranges::find_if(ofSkill, [&](const FighterMoveStatisticDTO& one) {
        return one.SituationId == move.SituationId && one.IsDefended == move.IsDefended;
    });
    if (held == ofSkill.end()) return ofSkill.push_back(move);
    held->Successes = move.Successes + (overwrite ? 0 : held->Successes);
    held->Failures = move.Failures + (overwrite ? 0 : held->Failures);
}

RowPointer<LeagueDivisionsGRSI> DivisionOf(std::int32_t division) {
    return Storage::GetGrid<LeagueDivisionsGSI>()->Get(division);
}

std::int32_t EntriesLeft(ConfigTypes limit, std::int32_t joins) {
    // Not limited to zero: a limit of 5 with 6 joins gives -1.
    return ConfigHelper::GetInt(limit) - joins;
}

// The last word becomes the last name, which some texts use alone.
void TranslateName(FighterSimpleDTO& record) {
    const std::string name = CharacterName(record.Id);
    if (name.empty()) return;
    // Without a space, rfind returns the largest possible number, which min turns into the name's
    // length. So "One Two Three" splits into "One Two" and "Three", while "One" becomes a last
    // name with an empty first name.
    const std::size_t before = std::min(name.rfind(' '), name.size());
    record.Info->FirstName = before < name.size() ? name.substr(0, before) : "";
    record.Info->LastName = before < name.size() ? name.substr(before + 1) : name;
}

}

// The simple record goes first because setting it marks the additional one as outdated. In the
// other order, a fighter given both would ask for a reload at once.
FighterInfo::FighterInfo(Record<FighterSimpleDTO> simple, Record<tolvex::FighterAdditionalDTO> additional) {
    if (simple) SetFighterSimpleDTO(std::move(simple));
    if (additional) SetFighterAdditionalDTO(std::move(additional));
}

void FighterInfo::SetFighterSimpleDTO(Record<FighterSimpleDTO> record) {
    // Both values are calculated from the current record, so they must be read before it is
    // replaced. Without a previous record the fighter counts as already in the highest division,
    // so that the first load isn't reported as a promotion.
    const std::int32_t staminaBefore = simple ? Stamina() : 0;
    const bool wasHighest = !simple || IsHighestDivision();
    // Throws if the record is incomplete, so the fighter keeps the previous one.
    TranslateName(*record);
    // Read after the translation, which writes the character's name into the record itself.
    firstName = record->Info->FirstName;
    lastName = record->Info->LastName;
    const Record<FighterSimpleDTO> before = std::exchange(simple, std::move(record));
    // If the record doesn't include talents, keep the current slots.
    if (!simple->FighterTalents.IsMissing()) {
        talents.clear();
        for (const auto& talent : simple->FighterTalents)
            UpdateTalents(*talent);
    }
    if (!simple->FighterDisciplines.IsMissing())
        std::erase_if(disciplines, [&](const auto& slot) {
            return std::ranges::none_of(simple->FighterDisciplines,
                                        [&](const auto& named) { return named->SlotId == slot.first; });
        });
    for (const auto& discipline : simple->FighterDisciplines)
        UpdateDisciplines(*discipline);

    // Compares whole points. On the first record, any stamina other than 0 counts as a change.
    if (Stamina() != staminaBefore) OnStaminaUpdated(*this);
    if (!wasHighest && IsHighestDivision()) OnGCPromoted(*this);
    // Keeps the value from before the latest change; records that repeat a value don't move it. If
    // 100, 120, 120 and 130 arrive in turn, the last value is 100 after each of the first three
    // and 120 after the fourth.
    const auto remember = [&](std::optional<std::int32_t>& last, std::int32_t FighterSimpleDTO::* points) {
        if (!last)
            last = *simple.*points;
        else if (before && *before.*points != *simple.*points)
            last = *before.*points;
    };
    remember(LastSumSkills, &FighterSimpleDTO::SumSkills);
    remember(LastMaxSumSkills, &FighterSimpleDTO::MaxSumSkills);
    if (before) {
        // Level() already reads the new record here. The next record with an unchanged level sets
        // this back to false.
        IsLevelUp = FighterSkillHelper::GetFighterLevel(before->MaxSumSkills) < Level();
        // A new level allows more entries, so the manager must be warned again before the last one.
        if (IsLevelUp)
            for (const char* warned : {Constant::PlayerPref::FighterLevelWhenSeeingWarningEntryLimitTeamFightClubPopup,
                                       Constant::PlayerPref::FighterLevelWhenSeeingWarningEntryLimitTeamOTPopup})
                UserPlayerPrefs::SetString(warned, "");
    }
    // Set before the two events below, so that their listeners see that the additional record must
    // be loaded again. The stamina and promotion events come earlier, before this mark and the
    // last values are updated.
    isAdditionalOutdated = true;
    OnDtoUpdated(*this);
    OnFighterUpdated(*this);
}

void FighterInfo::SetFighterAdditionalDTO(Record<tolvex::FighterAdditionalDTO> record) {
    additional = std::move(record);
    skills.clear();
    tactics.clear();
    // The moves below are added to what is held, so without this a second load would count them
    // twice.
    statistics.clear();
    // The generic skill is left out, so looping over Skills() doesn't meet it, and GetSkillValue()
    // finds it only if UpdateSkills() has added it.
    for (const auto& skill : additional->FighterSkills)
        if (skill->SkillId != static_cast<std::uint8_t>(AllSkillsEnum::Generic)) skills.push_back(*skill);
    for (const auto& [gameplan, all] : additional->FighterTactics) {
        Gameplan& plan = tactics[gameplan];
        for (const auto& tactic : all)
            plan[tactic->StorageTacticId] = tactic->Priority;
    }
    for (const auto& move : additional->FightMoveStatistics)
        Add(statistics, *move, false);
    // Must follow the loops above: anything put into the plans earlier would be cleared or
    // overwritten. It comes before the event, so listeners see the final plans.
    if (const auto* const service = Service::TryGet<IFighterService>()) service->RestoreUnsavedTactics(*this);
    isAdditionalOutdated = false;
    OnFighterUpdated(*this);
}

std::uint8_t FighterInfo::WeightclassID() const {
    return WeightClassGSIExt::GetWeightClassId(*Storage::GetGrid<WeightClassGSI>(), simple->Info->Weight);
}

FighterRecruitBackground FighterInfo::RecruitBackground() const {
    return static_cast<FighterRecruitBackground>(simple->FighterBackgroundId);
}

bool FighterInfo::IsInMyGym() const {
    return IsFighterOwned(ID());
}

AppearanceData FighterInfo::GetAppearanceData() const {
    AppearanceData look(ID(), *simple->Info);
    look.SetupAvailableWearableStuff(simple->LatestFighterTournamentWins);
    return look;
}

// Several cities can share a nationality. Each is listed once, in the order of its first city.
std::vector<std::uint8_t> FighterInfo::GetAvailableNationalities() {
    std::vector<std::uint8_t> nationalities;
    for (const auto& [id, city] : Storage::GetGrid<CityGSI>()->Values())
        if (std::ranges::find(nationalities, city->NationalityId) == nationalities.end())
            nationalities.push_back(city->NationalityId);
    return nationalities;
}

std::vector<std::int16_t> FighterInfo::GetAvailableCities(std::uint8_t nationalityId) {
    std::vector<std::int16_t> cities;
    for (const auto& [id, city] : Storage::GetGrid<CityGSI>()->Values())
        if (city->NationalityId == nationalityId) cities.push_back(id);
    return cities;
}

std::uint8_t FighterInfo::Level() const {
    return simple ? FighterSkillHelper::GetFighterLevel(simple->MaxSumSkills) : 1;
}

bool FighterInfo::IsMaxLevelByRealLevel() const {
    return FighterSkillHelper::IsMaxLevel(simple->MaxSumSkills);
}

bool FighterInfo::IsMaxLevelBySkillPoints() const {
    // Unassigned points count as if they were assigned: 300 with 10 unassigned is tested as 310.
    return FighterSkillHelper::IsMaxLevel(simple->SumSkills + simple->UnassignedFighterSkillPoints.value_or(0));
}

// The next simple record then fills both with its own values, so it shows no difference.
void FighterInfo::ResetSkillData() {
    LastSumSkills.reset();
    LastMaxSumSkills.reset();
}

std::int32_t FighterInfo::GetSkillValue(AllSkillsEnum skill) const {
    const auto held = std::ranges::find(skills, static_cast<std::uint8_t>(skill), &FighterSkillDTO::SkillId);
    if (held != skills.end()) return held->SkillPoints;
    // Also reached when the additional record hasn't been loaded yet, since the skill list is
    // empty until then.
    Log::e("Fighter " + std::to_string(ID()) + " has no skill " + Enumeration::Name(skill) + ".", LogGroup::Ui);
    return 0;
}

float FighterInfo::GetSkillPercentageAccordingToOtherSkills(AllSkillsEnum desired,
                                                            std::span<const AllSkillsEnum> among) const {
    std::int32_t sum = 0;
    for (const AllSkillsEnum skill : among)
        sum += GetSkillValue(skill);
    // A sum of 0 would mean a division by zero. With 30, 50 and 20, the share of the first is 0.3.
    // The desired skill should be among the others, or the result can exceed 1.
    return sum == 0 ? 0 : static_cast<float>(GetSkillValue(desired)) / static_cast<float>(sum);
}

void FighterInfo::UpdateSkills(const FighterSkillDTO& changed) {
    const auto held = std::ranges::find(skills, changed.SkillId, &FighterSkillDTO::SkillId);
    if (held == skills.end())
        skills.push_back(changed);
    else
        held->SkillPoints = changed.SkillPoints;
}

double FighterInfo::GetCurrentStamina() const {
    return StaminaNow(Level(), simple->LastStaminaValue, CustomDate::ToDateTime(simple->StaminaRecalculationDate));
}

std::int32_t FighterInfo::Stamina() const {
    return Numbers::ToInt32(GetCurrentStamina());
}

std::int32_t FighterInfo::StaminaMaxCap() const {
    return Numbers::ToInt32(simple->MaxStaminaCap);
}

std::optional<std::int32_t> FighterInfo::SecondsToNextStaminaPoint() const {
    const double now = GetCurrentStamina();
    const double next = std::floor(now) + 1;
    const double perMinute = StaminaPerMinute(Level());
    // Also keeps a rate of 0 from being divided by below. With a cap of 100, a stamina of 99.5
    // still has a next point, but 100 doesn't.
    if (next > StaminaMaxCap() || perMinute <= 0) return std::nullopt;
    // At 41.25 with 0.5 points per minute, the next point is 42, and 0.75 / 0.5 * 60 gives 90
    // seconds.
    return Numbers::Saturate<std::int32_t>(std::ceil((next - now) / perMinute * 60));
}

void FighterInfo::SetCurrentActivityState(std::int32_t state) {
    simple->ActivityState = state;
}

void FighterInfo::SetActivityFlag(ActivityStateType flag, bool on) {
    const auto bit = static_cast<std::int32_t>(flag);
    // Changes one bit and keeps the other activities. The state lives in the simple record, so the
    // next record replaces it.
    SetCurrentActivityState(on ? CurrentActivityState() | bit : CurrentActivityState() & ~bit);
}

bool FighterInfo::IsIn(ActivityStateType activity) const {
    return FighterActivityHelper::IsInActivity(CurrentActivityState(), activity);
}

bool FighterInfo::HasTrainingPointsToCollect() const {
    // An unknown time counts as 1 second, so as not finished. Less than a full second left counts
    // as finished.
    return IsTraining() && SecondsOfTrainingLeft(ID()).value_or(1) < 1;
}

FighterInfo::Gameplan& FighterInfo::GetTactic(const std::string& key) {
    const auto plan = tactics.find(key);
    // Creates an empty default plan if there is none. The result is a reference, so editing it
    // after asking for an unknown name changes the default plan, whereas UpdateTactics() creates
    // the named one.
    return plan == tactics.end() ? tactics[std::string(TacticConstants::Default)] : plan->second;
}

void FighterInfo::UpdateTactics(const std::string& gameplan, std::uint8_t tacticId, std::uint8_t priority) {
    tactics[gameplan][tacticId] = priority;
}

void FighterInfo::UpdateTalents(const FighterTalentDTO& talent) {
    const FighterTalentSlot slot(talent);
    // There is one slot per type, so a later talent of the same type replaces the earlier one.
    talents[slot.Type] = slot;
}

void FighterInfo::UpdateDisciplines(const FighterDisciplineDTO& discipline) {
    const auto held = disciplines.find(discipline.SlotId);
    // Copied, because the assignment below overwrites the held slot before the hook is called.
    const auto before = held == disciplines.end() ? std::nullopt : std::optional(held->second);
    const FighterDisciplineSlot& now = disciplines[discipline.SlotId] = FighterDisciplineSlot(discipline);
    FighterDisciplineChanged(before ? &*before : nullptr, now);
}

void FighterInfo::SetFighterAbilities(std::vector<Record<FighterAbilityDTO>> loaded) {
    abilities = std::move(loaded);
    // Stable, so abilities of the same level keep the order in which they were loaded.
    std::ranges::stable_sort(abilities, std::greater(), [](const auto& ability) { return ability->LevelId; });
}

void FighterInfo::UpdateStatistic(const FighterMoveStatisticDTO& move) {
    // Replaces the counts of the matching entry instead of adding to them, so the move must carry
    // totals.
    Add(statistics, move, true);
}

RowPointer<LeagueDivisionsGRSI> FighterInfo::CurrentDivisionData() const {
    return DivisionOf(Division());
}

RowPointer<LeagueDivisionsGRSI> FighterInfo::PreFightDivisionData() const {
    return DivisionOf(Prefight ? Prefight->Division : Division());
}

double FighterInfo::TrophiesAmount() const {
    const auto division = CurrentDivisionData();
    // A division without a row counts as 0 trophies.
    return division ? division->Trophies : 0;
}

bool FighterInfo::IsHighestDivision() const {
    // The largest possible number of trophies finds the top division, so no ID is fixed here.
    // Without a result, no fighter counts as highest.
    const auto highest = Storage::GetGrid<LeagueDivisionsGSI>()->GetFighterDivision(std::numeric_limits<double>::max());
    return highest && TrophiesAmount() >= highest->Trophies;
}

bool FighterInfo::IsFighterPromotedToNextDivision() const {
    const auto before = PreFightDivisionData();
    // Without a prefight, both sides use the current division, so the strict comparison gives
    // false.
    return before && TrophiesAmount() > before->Trophies;
}

bool FighterInfo::IsReigningGrandChampion() const {
    return std::ranges::any_of(simple->LatestFighterTournamentWins,
                               [](const auto& win) { return win->FightCategory == FightCategory::QuickFightRanked; });
}

void FighterInfo::UpdateFighterTeamData(std::int64_t teamId, const std::string& teamTag) {
    // Written into the simple record without an event, and replaced by the next record.
    simple->TeamId = teamId;
    simple->TeamTag = teamTag;
}

std::int32_t FighterInfo::FightClubEntriesLeft() const {
    return EntriesLeft(ConfigTypes::fighter_team_fightclub_joins_limit, simple->TeamFightClubJoins);
}

std::int32_t FighterInfo::TeamTournamentEntriesLeft() const {
    return EntriesLeft(ConfigTypes::fighter_team_official_tournament_joins_limit, simple->TeamOfficialTournamentJoins);
}

}
