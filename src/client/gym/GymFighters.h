#pragma once

#include "client/fighters/FighterInfo.h"
#include "client/link/INetworkService.h"
#include "shared/enums/FightCategory.h"

namespace tolvex {

struct WeightClassGRSI;

// The fighters of the player's gym, in the order in which they came. Whoever stays is the same object for as long as the
// player is logged in, so a screen may hold him.
class GymFighters : public Trackable {
public:
    using Fighters = std::vector<FighterPointer>;
    using ById = OrderedMap<std::int64_t, FighterPointer>;

    Event<> OnFighterUpdated; // somebody came, went or has a new simple record
    Event<const FighterSkillFullDTO&> OnChangedSkill;
    Event<> OnChangedSkills; // after several of them

    const ById& AllFighters() const { return fighters; }
    // Null when he is not here.
    FighterPointer GetFighter(std::int64_t id) const;
    bool IsFighterOwned(std::int64_t id) const { return fighters.Contains(id); }
    // The best first.
    Fighters OwnedFighters() const;
    std::vector<std::int64_t> OwnedFighterIDs() const;

    // How many there may be; it depends on the gym.
    std::int32_t MaxRoster() const;
    bool IsRosterFull() const { return static_cast<std::int32_t>(fighters.Size()) >= MaxRoster(); }
    std::int32_t PlayerFightersLevelSum() const;
    std::uint8_t HighestFighterLevel() const; // 0 without fighters

    // Ranked fights ask for a level; in the highest division a fighter leaves them for the championship.
    static std::uint8_t ArenaLevelRequirement();
    static bool IsArenaFighter(const FighterInfo& fighter);
    static bool IsGrandChampionshipFighter(const FighterInfo& fighter);
    Fighters GetArenaFighters() const;
    Fighters GetGrandChampionshipFighters() const;
    bool HasGCFighter() const; // also below that level

    std::int32_t AmountInWeightClass(std::uint8_t weightClass) const;
    Fighters GetFightersInWeightClass(std::uint8_t weightClass) const;
    // The classes in which the player has the fewest.
    std::vector<std::uint8_t> GetAllTheLowestWeightClasses() const;
    bool IsTheLowestPopulatedWeightClass(std::uint8_t weightClass) const;

    bool HasAnyFighterAvailableToAssignPoints() const;

    // What the server tells. The login names all who are here; those it leaves out are gone.
    void SetGymFighters(std::span<const Record<FighterSimpleDTO>> all);
    void UpdateGymFighters(std::span<const Record<FighterSimpleDTO>> changed);
    void DeleteFighters(std::span<const std::int64_t> ids);
    void UpdateOwnedFightersTeamData(std::int64_t teamId, const std::string& teamTag);

    // Records on demand, for anybody. Each ends with one of the two calls; the player is not told of a failure.
    // New models in the order of the ids; null for those whom nobody knows.
    static void BatchLoadFightersSimpleData(std::vector<std::int64_t> ids, const Delegate<const Fighters&>& onLoaded,
                                            const FailCallback& onFail = {});
    // The same with skills, game plans and statistics; whoever is unknown is left out, and one's own stay the same objects.
    static void CompleteFighterFromIDs(std::vector<std::int64_t> ids, const Delegate<const Fighters&>& onLoaded,
                                       const FailCallback& onFail = {});
    // What these fighters lack of that; at once when they lack nothing.
    static void BatchLoadAdditionals(const Fighters& fighters, const Delegate<>& onLoaded,
                                     const FailCallback& onFail = {}, bool force = false);
    static void LoadSingleAdditionalDTO(const FighterPointer& fighter, const Delegate<>& onLoaded,
                                        const FailCallback& onFail = {}) {
        BatchLoadAdditionals({fighter}, onLoaded, onFail);
    }
    // The newest simple records of the player's own fighters.
    void ReloadGymFightersSimpleData(std::span<const std::int64_t> ids, const Delegate<>& onLoaded,
                                     const FailCallback& onFail = {});

private:
    void UpdateOrAddFighter(const Record<FighterSimpleDTO>& record);

    ById fighters;
};

}
