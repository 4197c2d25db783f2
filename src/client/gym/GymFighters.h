#pragma once

#include "client/fighters/FighterInfo.h"
#include "client/link/INetworkService.h"
#include "shared/enums/FightCategory.h"
#include "shared/rules/WeightClassHelper.h"

namespace tolvex {

struct WeightClassGRSI;

// The fighters in the player's gym, in order of acquisition. Each keeps the same object while the player is logged in,
// so screens can hold it.
class GymFighters : public Trackable {
public:
    using Fighters = std::vector<FighterPointer>;
    using ById = OrderedMap<std::int64_t, FighterPointer>;

    Event<> OnFighterUpdated; // a fighter was added, removed or has a new simple record

    const ById& AllFighters() const { return fighters; }
    // Null if the fighter isn't in this gym.
    FighterPointer GetFighter(std::int64_t id) const;
    bool IsFighterOwned(std::int64_t id) const { return fighters.Contains(id); }
    // Strongest first.
    Fighters OwnedFighters() const;
    std::vector<std::int64_t> OwnedFighterIDs() const;

    // The roster limit, which depends on the gym.
    std::int32_t MaxRoster() const;
    bool IsRosterFull() const { return static_cast<std::int32_t>(fighters.Size()) >= MaxRoster(); }
    std::int32_t PlayerFightersLevelSum() const;
    std::uint8_t HighestFighterLevel() const; // 0 without fighters

    // Ranked fights require a minimum level. In the highest division, fighters move on to the championship.
    static std::uint8_t ArenaLevelRequirement();
    static bool IsArenaFighter(const FighterInfo& fighter);
    static bool IsGrandChampionshipFighter(const FighterInfo& fighter);
    Fighters GetArenaFighters() const;
    Fighters GetGrandChampionshipFighters() const;
    bool HasGCFighter() const; // also below the minimum level

    WeightClassHelper::Amounts AmountsByWeightClass() const;
    std::int32_t AmountInWeightClass(std::uint8_t weightClass) const;
    Fighters GetFightersInWeightClass(std::uint8_t weightClass) const;
    // The weight classes with the fewest of the player's fighters.
    std::vector<std::uint8_t> GetAllTheLowestWeightClasses() const;
    bool IsTheLowestPopulatedWeightClass(std::uint8_t weightClass) const;

    bool HasAnyFighterAvailableToAssignPoints() const;

    // Updates from the server. SetGymFighters receives all fighters at login and removes missing ones.
    void SetGymFighters(std::span<const Record<FighterSimpleDTO>> all);
    void UpdateGymFighters(std::span<const Record<FighterSimpleDTO>> changed);
    void DeleteFighters(std::span<const std::int64_t> ids);
    void UpdateOwnedFightersTeamData(std::int64_t teamId, const std::string& teamTag);

    // Loads records of any fighters. Always calls one of the two callbacks; the player sees no error. Returns new
    // objects in the order of the IDs; null for unknown fighters.
    static void BatchLoadFightersSimpleData(std::vector<std::int64_t> ids, const Delegate<const Fighters&>& onLoaded,
                                            const FailCallback& onFail = {});
    // Also loads skills, game plans and statistics. Unknown fighters are left out; the player's own fighters keep their
    // objects.
    static void CompleteFighterFromIDs(std::vector<std::int64_t> ids, const Delegate<const Fighters&>& onLoaded,
                                       const FailCallback& onFail = {});
    // Loads this data if it is missing. Calls back immediately if nothing is missing.
    static void BatchLoadAdditionals(const Fighters& fighters, const Delegate<>& onLoaded,
                                     const FailCallback& onFail = {}, bool force = false);
    static void LoadSingleAdditionalDTO(const FighterPointer& fighter, const Delegate<>& onLoaded,
                                        const FailCallback& onFail = {}) {
        BatchLoadAdditionals({fighter}, onLoaded, onFail);
    }
    // Reloads simple records of the player's own fighters.
    void ReloadGymFightersSimpleData(std::span<const std::int64_t> ids, const Delegate<>& onLoaded);

private:
    void UpdateOrAddFighter(const Record<FighterSimpleDTO>& record);

    ById fighters;
};

}
