#pragma once

#include "base/core/Describe.h"
#include "base/core/OrderedMap.h"
#include "shared/enums/MoveOutcomeEnum.h"

namespace tolvex {

// A pair of clips: how a move looks, and how the other takes it.
struct FightMoveVariationData {
    std::string Name;     // of both clips
    float Length = 0;     // in seconds
    float ImpactTime = 0; // a share of the length; 0 when there is no blow

    std::string AttackerAnimName() const { return Name.empty() ? "" : Name + "_attacker"; }
    std::string DefenderAnimName() const { return Name.empty() ? "" : Name + "_defender"; }

    DESCRIBED(FightMoveVariationData)
};

// All that a move can look like which comes to the same.
struct FightMoveData {
    std::string Name; // "standing_quickjab_success_standing"
    std::vector<FightMoveVariationData> Anims;

    std::uint8_t StartSituation() const;
    std::uint8_t Move() const;
    MoveOutcomeEnum Outcome() const;
    std::uint8_t EndSituation() const;

    // The last one for numbers beyond the end; an empty one if there is none at all.
    const FightMoveVariationData& GetAnimationVariation(std::int32_t variation) const;

    DESCRIBED(FightMoveData)
};

// Every motion of two who fight, by what the server tells of a step. The tool that makes the motions writes it.
class FightMoveDataContainer {
public:
    FightMoveDataContainer() = default;
    explicit FightMoveDataContainer(std::string_view json);

    OrderedMap<std::string, FightMoveData> FightMovesData;

    DESCRIBED(FightMoveDataContainer)
};

enum class MoveSituation : std::uint8_t { Standing, Clinch, Ground };

namespace AnimationEnums {

MoveSituation GetMoveSituation(std::uint8_t situationID);

}

class AnimationMoveList {
public:
    // Read when it is first asked for.
    static const FightMoveDataContainer& data();

    // By names as the tables have them; an empty entry if there is none.
    static const FightMoveData& GetFightMoveData(std::string_view startSituation, std::string_view moveName,
                                                 std::string_view result, std::string_view endSituation);
    // Wherever it begins and ends.
    static std::vector<const FightMoveData*> GetFightMoveDataByMoveAndOutcome(std::string_view moveName,
                                                                              std::string_view outcome);
};

}
