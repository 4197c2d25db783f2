/*
 * Holds the player's fighters by ID, answers queries about them and applies the server's changes.
 * Changes arrive through the hooks at the end, which look the fighter up in the current gym and
 * alter the object in place, so whoever holds a pointer sees the new data. Simple records go
 * through UpdateOrAddFighter, and OnFighterUpdated follows once per batch. The static loaders
 * request records of any fighters and deliver them later through callbacks bound to the session's
 * gym. Queries are computed from the map at each call, so there is no cache to refresh.
 */
#include "client/gym/GymFighters.h"

#include "base/core/Guarded.h"
#include "base/core/Log.h"
#include "client/fighters/FighterHelper.h"
#include "client/fighters/FighterHooks.h"
#include "client/gym/Gym.h"
#include "client/link/Ask.h"
#include "client/link/PropertyChanges.h"
#include "client/player/GladiatorHooks.h"
#include "client/player/ManagerPerksController.h"
#include "client/player/UserController.h"
#include "client/player/UserGymData.h"
#include "shared/data/Storage.h"
#include "shared/messages/Disciplines.h"
#include "shared/messages/Fighters.h"
#include "shared/messages/Operations.h"
#include "shared/tables/FightCategoryGatingGSI.h"
#include "shared/tables/GymTierGSI.h"
#include "shared/tables/GymTypeGSI.h"
#include "shared/tables/WeightClassGSI.h"

#include <algorithm>

namespace tolvex {

namespace {

// Keeps the order of the map, and the result shares the gym's fighter objects instead of copying
// them.
template<class Test>
GymFighters::Fighters Those(const GymFighters::ById& fighters, const Test& test) {
    GymFighters::Fighters chosen;
    for (const auto& [id, fighter] : fighters)
        if (test(*fighter)) chosen.push_back(fighter);
    return chosen;
}

template<class Test>
bool Any(const GymFighters::ById& fighters, const Test& test) {
    return std::ranges::any_of(fighters, [&](const auto& one) { return test(*one.second); });
}

// Passes each change to its fighter.
template<class Record>
void ForFighters(const std::vector<Record>& changes,
                 void (*change)(FighterInfo&, const typename Record::element_type&)) {
    // A change for an unknown fighter is logged and skipped, and the remaining ones still apply.
    // Callers need a loaded gym, because Gym::Current is null before login.
    for (const auto& one : changes) {
        if (const FighterPointer fighter = Gym::Current()->GetFighter(one->FighterId))
            change(*fighter, *one);
        else
            Log::e("Received a change for fighter " + std::to_string(one->FighterId) + ", who is not in the gym.");
    }
}

}

// The caller gets a share of the fighter, which keeps the object alive even if the gym drops it
// later.
FighterPointer GymFighters::GetFighter(std::int64_t id) const {
    const FighterPointer* const held = fighters.Find(id);
    return held ? *held : nullptr;
}

// Compares the level first, then the sum of skills, both descending. Fighters with (level, sum) of
// (5, 40), (7, 10) and (5, 60) come out as (7, 10), (5, 60), (5, 40). The stable sort leaves full
// ties in order of acquisition.
GymFighters::Fighters GymFighters::OwnedFighters() const {
    Fighters owned = Those(fighters, [](const FighterInfo&) { return true; });
    std::ranges::stable_sort(owned, std::greater(), [](const FighterPointer& fighter) {
        return std::pair(fighter->Level(), fighter->fighterSimpleDTO()->SumSkills);
    });
    return owned;
}

// In the order of OwnedFighters, strongest first.
std::vector<std::int64_t> GymFighters::OwnedFighterIDs() const {
    std::vector<std::int64_t> ids;
    for (const FighterPointer& fighter : OwnedFighters())
        ids.push_back(fighter->ID());
    return ids;
}

// Returns 0 while the gym data, the gym's row or its tier is missing. IsRosterFull is then true
// even without fighters.
std::int32_t GymFighters::MaxRoster() const {
    const UserGymData* const owned = UserController::UserGymData();
    const auto gym = owned ? Storage::GetGrid<GymTypeGSI>()->Get(owned->CurrentGymId) : nullptr;
    const auto tier = gym ? gym->GymTierGRSI() : nullptr;
    return tier ? tier->MaxRoster + static_cast<std::int32_t>(VipRewardValue(VipRewardType::RosterSize)) : 0;
}

std::int32_t GymFighters::PlayerFightersLevelSum() const {
    std::int32_t sum = 0;
    for (const auto& [id, fighter] : fighters)
        sum += fighter->Level();
    return sum;
}

std::uint8_t GymFighters::HighestFighterLevel() const {
    std::uint8_t highest = 0;
    for (const auto& [id, fighter] : fighters)
        highest = std::max(highest, fighter->Level());
    return highest;
}

// Without a gating row the requirement is 0, which every level meets.
std::uint8_t GymFighters::ArenaLevelRequirement() {
    const auto gating = Storage::GetGrid<FightCategoryGatingGSI>()->Get(FightCategory::QuickFightRanked);
    return gating ? gating->MinFighterLevel : 0;
}

// Together with IsGrandChampionshipFighter this splits the fighters who reach the minimum level:
// each belongs to exactly one of the two groups. Those below it belong to neither.
bool GymFighters::IsArenaFighter(const FighterInfo& fighter) {
    return fighter.Level() >= ArenaLevelRequirement() && !fighter.IsHighestDivision();
}

bool GymFighters::IsGrandChampionshipFighter(const FighterInfo& fighter) {
    return fighter.Level() >= ArenaLevelRequirement() && fighter.IsHighestDivision();
}

GymFighters::Fighters GymFighters::GetArenaFighters() const {
    return Those(fighters, &IsArenaFighter);
}

GymFighters::Fighters GymFighters::GetGrandChampionshipFighters() const {
    return Those(fighters, &IsGrandChampionshipFighter);
}

// Ignores the level, so it can be true while GetGrandChampionshipFighters is empty.
bool GymFighters::HasGCFighter() const {
    return Any(fighters, [](const FighterInfo& fighter) { return fighter.IsHighestDivision(); });
}

std::int32_t GymFighters::AmountInWeightClass(std::uint8_t weightClass) const {
    return static_cast<std::int32_t>(GetFightersInWeightClass(weightClass).size());
}

// Filters the sorted list instead of the map, so the strongest of the class comes first.
GymFighters::Fighters GymFighters::GetFightersInWeightClass(std::uint8_t weightClass) const {
    Fighters chosen = OwnedFighters();
    std::erase_if(chosen, [&](const FighterPointer& fighter) { return fighter->WeightclassID() != weightClass; });
    return chosen;
}

WeightClassHelper::Amounts GymFighters::AmountsByWeightClass() const {
    WeightClassHelper::Amounts amounts;
    for (const auto& [id, fighter] : fighters)
        ++amounts[fighter->WeightclassID()];
    return amounts;
}

std::vector<std::uint8_t> GymFighters::GetAllTheLowestWeightClasses() const {
    return WeightClassHelper::OpenToRecruits(AmountsByWeightClass());
}

// The binary search needs the classes in ascending order. If OpenToRecruits returned them in
// another order, a class in the list could be missed.
bool GymFighters::IsTheLowestPopulatedWeightClass(std::uint8_t weightClass) const {
    return std::ranges::binary_search(GetAllTheLowestWeightClasses(), weightClass);
}

bool GymFighters::HasAnyFighterAvailableToAssignPoints() const {
    return Any(fighters, &FighterHelper::IsAllowedToShowUnassignedSkillsButton);
}

// A gladiator's record goes to UpdateGladiator and never enters the map. A known fighter gets the
// new record in its existing object, and only an unknown ID creates one. No event is raised here;
// callers do that after their last record.
void GymFighters::UpdateOrAddFighter(const Record<FighterSimpleDTO>& record) {
    if (record->Role == FighterRole::Gladiator) return UpdateGladiator(record);
    if (const FighterPointer held = GetFighter(record->Id))
        held->SetFighterSimpleDTO(record);
    else
        fighters[record->Id] = std::make_shared<FighterInfo>(record);
}

// First carries over the objects of fighters that are still listed, then lets UpdateGymFighters
// fill in the records. With 1, 2 and 3 held and 2, 3 and 4 received, 2 and 3 keep their objects, 1
// is dropped and 4 is created.
void GymFighters::SetGymFighters(std::span<const Record<FighterSimpleDTO>> all) {
    ById kept;
    for (const auto& record : all)
        if (FighterPointer held = GetFighter(record->Id)) kept[record->Id] = std::move(held);
    // The swap comes before the update, so listeners to OnFighterUpdated no longer find the
    // dropped fighters.
    fighters = std::move(kept);
    UpdateGymFighters(all);
}

void GymFighters::UpdateGymFighters(std::span<const Record<FighterSimpleDTO>> changed) {
    // Guarded wraps each record and not the whole loop, and the event waits until the last one is
    // done.
    for (const auto& record : changed)
        Guarded("a fighter", [&] { UpdateOrAddFighter(record); });
    OnFighterUpdated();
}

// Unknown IDs are skipped, so deleting a fighter twice does no harm. The event follows even if
// nothing was removed.
void GymFighters::DeleteFighters(std::span<const std::int64_t> ids) {
    for (const std::int64_t id : ids) {
        const FighterPointer fighter = GetFighter(id);
        if (!fighter) continue;
        Log::i("DeleteFighter id: " + std::to_string(id), LogGroup::Gym);
        // The fighter's cards become available to others.
        for (const auto& [slot, discipline] : fighter->Disciplines()) {
            // The change is reported as the old slot and a copy without its discipline. The
            // fighter's own slots stay untouched, because the loop is still reading them.
            FighterDisciplineSlot freed = discipline;
            freed.DisciplineId.reset();
            FighterDisciplineChanged(&discipline, freed);
        }
        // Erased only after its slots are reported, so code reacting to those reports can still
        // look the fighter up.
        fighters.Erase(id);
    }
    OnFighterUpdated();
}

// Sets the same team on every fighter, without raising OnFighterUpdated itself.
void GymFighters::UpdateOwnedFightersTeamData(std::int64_t teamId, const std::string& teamTag) {
    for (const auto& [id, fighter] : fighters)
        fighter->UpdateFighterTeamData(teamId, teamTag);
}

namespace {

// Drops responses after a change of the account.
Trackable* Asker() {
    // The static loaders have no object of their own, so their callbacks are bound to the
    // session's gym.
    return &Session::Get<Gym>();
}

}

void GymFighters::BatchLoadFightersSimpleData(std::vector<std::int64_t> ids, const Delegate<const Fighters&>& onLoaded,
                                              const FailCallback& onFail) {
    if (ids.empty()) return onLoaded({});
    // Captures by value, because the answer arrives after this function has returned. For the same
    // reason the IDs are copied into the request and not moved.
    const auto received = [=](const FighterSimpleResponse& response) {
        Fighters loaded;
        // Walks the requested IDs and not the response, so each result stands at the index of its
        // ID. Asking for 7, 8 and 9 and receiving 9 and 7 gives 7, null, 9.
        for (const std::int64_t id : ids) {
            const auto record = std::ranges::find_if(response.Fighters, [&](const auto& one) { return one->Id == id; });
            loaded.push_back(record == response.Fighters.end() ? nullptr : std::make_shared<FighterInfo>(*record));
        }
        onLoaded(loaded);
    };
    Ask(Operations::FighterSimpleOp, {.FighterIds = ids},
        {.answered = {Asker(), received}, .failed = onFail, .failure = Failure::IsSilent});
}

// The result can be shorter than the list of IDs, so callers must match by fighter ID and not by
// index.
void GymFighters::CompleteFighterFromIDs(std::vector<std::int64_t> ids, const Delegate<const Fighters&>& onLoaded,
                                         const FailCallback& onFail) {
    if (ids.empty()) return onLoaded({});
    const auto received = [=](const FighterFullResponse& response) {
        Fighters loaded;
        for (const std::int64_t id : ids) {
            const auto full = std::ranges::find_if(response.Fighters, [&](const auto& one) { return one->Id == id; });
            // A fighter counts as known only if both parts of the record arrived, since the code
            // below uses both.
            if (full == response.Fighters.end() || !(*full)->SimpleInfo || !(*full)->AdditionalInfo) {
                Log::e("The server does not know fighter " + std::to_string(id) + ".");
                continue;
            }
            // The player's own fighter is updated in place, so its holders see the new data. This
            // path raises no OnFighterUpdated.
            FighterPointer fighter = Session::Get<Gym>().GetFighter(id);
            if (fighter) {
                fighter->SetFighterSimpleDTO((*full)->SimpleInfo);
                fighter->SetFighterAdditionalDTO((*full)->AdditionalInfo);
            } else {
                // Other fighters get a new object, which is not added to the gym.
                fighter = std::make_shared<FighterInfo>((*full)->SimpleInfo, (*full)->AdditionalInfo);
            }
            loaded.push_back(std::move(fighter));
        }
        onLoaded(loaded);
    };
    Ask(Operations::FighterFullOp, {.FighterIds = ids},
        {.answered = {Asker(), received}, .failed = onFail, .failure = Failure::IsSilent});
}

// The list must not contain null. Results of BatchLoadFightersSimpleData can, so remove the
// unknown fighters before passing them on.
void GymFighters::BatchLoadAdditionals(const Fighters& fighters, const Delegate<>& onLoaded, const FailCallback& onFail,
                                       bool force) {
    std::vector<std::int64_t> ids;
    for (const FighterPointer& fighter : fighters)
        if (force || fighter->NeedsFighterAdditional()) ids.push_back(fighter->ID());
    if (ids.empty()) return onLoaded();
    // Writes into the very objects that were passed in, whether the player owns them or not; the
    // captured list keeps them alive until the answer. A fighter without a record in the answer
    // stays as it was, and onLoaded still runs.
    const auto received = [=](const FighterAdditionalResponse& response) {
        for (const FighterPointer& fighter : fighters)
            for (const FighterAdditionalDTO& record : response.Fighters)
                if (record.Id == fighter->ID())
                    fighter->SetFighterAdditionalDTO(std::make_shared<FighterAdditionalDTO>(record));
        onLoaded();
    };
    Ask(Operations::FighterAdditionalOp, {.FighterIds = std::move(ids)},
        {.answered = {Asker(), received}, .failed = onFail, .failure = Failure::IsSilent});
}

// Fighters the player doesn't own are dropped before the request. If none remain, the loader
// answers at once, and the event and onLoaded still follow.
void GymFighters::ReloadGymFightersSimpleData(std::span<const std::int64_t> ids, const Delegate<>& onLoaded) {
    std::vector<std::int64_t> own(ids.begin(), ids.end());
    std::erase_if(own, [&](std::int64_t id) { return !IsFighterOwned(id); });
    const auto received = [=, this](const Fighters& loaded) {
        // Ownership is checked again, because a fighter may have been deleted while the request
        // was running and UpdateOrAddFighter would add it back. Only the record of the loaded
        // object is used; the gym keeps its own object.
        for (const FighterPointer& fighter : loaded)
            if (fighter && IsFighterOwned(fighter->ID())) UpdateOrAddFighter(fighter->fighterSimpleDTO());
        OnFighterUpdated();
        onLoaded();
    };
    BatchLoadFightersSimpleData(std::move(own), {this, received});
}

// Joins both outcomes in one callback: 0 for success, otherwise the failure code.
FILL_HOOK(LoadFighterAdditionals, [](const std::vector<FighterPointer>& fighters, const Delegate<std::int16_t>& done) {
    GymFighters::BatchLoadAdditionals(fighters, {Asker(), [done] { done(0); }},
                                      {Asker(), [done](std::int16_t code) { done(code); }});
});
FILL_HOOK(UpdateFighters,
          [](const ChangedRecords<FighterSimpleDTO>& fighters) { Gym::Current()->UpdateGymFighters(fighters); });
FILL_HOOK(DeleteFighters, [](const DeletedIds& ids) { Gym::Current()->DeleteFighters(ids); });
// Tactics come grouped by game plan. Those of fighters outside the gym are skipped without a log
// entry, unlike in ForFighters.
FILL_HOOK(UpdateFighterTactics, [](const OrderedMap<std::string, ChangedRecords<FighterTacticDTO>>& byGameplan) {
    for (const auto& [gameplan, tactics] : byGameplan)
        for (const auto& tactic : tactics)
            if (const FighterPointer fighter = Gym::Current()->GetFighter(tactic->FighterId))
                fighter->UpdateTactics(gameplan, tactic->StorageTacticId, tactic->Priority);
});
FILL_HOOK(UpdateFighterTalents, [](const ChangedRecords<FighterTalentDTO>& talents) {
    ForFighters(talents, [](FighterInfo& fighter, const FighterTalentDTO& talent) { fighter.UpdateTalents(talent); });
});
// Gladiators aren't in the gym's map, so their skills are sorted out first. Otherwise ForFighters
// would log each as an unknown fighter and drop the change.
FILL_HOOK(UpdateFighterSkills, [](const ChangedRecords<FighterSkillFullDTO>& skills) {
    ChangedRecords<FighterSkillFullDTO> own;
    for (const auto& skill : skills)
        if (IsGladiatorFighter(skill->FighterId))
            UpdateGladiatorSkill(*skill);
        else
            own.push_back(skill);
    ForFighters(own, [](FighterInfo& fighter, const FighterSkillFullDTO& skill) { fighter.UpdateSkills(skill); });
});
// A move statistic is dropped while the fighter's additional data isn't loaded.
FILL_HOOK(UpdateMoveStatistics, [](const ChangedRecords<FighterMoveStatisticDTO>& moves) {
    ForFighters(moves, [](FighterInfo& fighter, const FighterMoveStatisticDTO& move) {
        if (fighter.FighterAdditionalDTO()) fighter.UpdateStatistic(move);
    });
});
// Result statistics belong to the simple record, so they apply without the additional data.
FILL_HOOK(UpdateResultStatistics, [](const ChangedRecords<FighterResultStatisticDTO>& results) {
    for (const auto& result : results)
        if (const FighterPointer fighter = Gym::Current()->GetFighter(result->FighterId))
            fighter->fighterSimpleDTO()->UpdateResultStatistics(result);
        else
            Log::e("Can't find the fighter with id " + std::to_string(result->FighterId) + " for update statistics");
});
// Only the coaching perk matters here, and it can change before a gym exists. The data is just
// marked as outdated; no request is sent.
FILL_HOOK(ManagerPerkChanged, [](ManagerPerks perk) {
    if (perk != ManagerPerks::perk_coaching_experience || !Gym::Current()) return;
    for (const auto& [id, fighter] : Gym::Current()->AllFighters())
        fighter->MarkFighterAdditionalOutdated();
});
FILL_HOOK(UpdateFighterDisciplines, [](const ChangedRecords<FighterDisciplineDTO>& disciplines) {
    ForFighters(disciplines, [](FighterInfo& fighter, const FighterDisciplineDTO& discipline) {
        fighter.UpdateDisciplines(discipline);
    });
});

}
