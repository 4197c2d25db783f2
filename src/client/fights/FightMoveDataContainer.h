#pragma once

#include "base/core/Describe.h"
#include "base/core/OrderedMap.h"
#include "shared/enums/MoveOutcomeEnum.h"

namespace tolvex {

// A pair of clips: the attacker's move and the opponent's reaction.
struct FightMoveVariationData {
    std::string Name;     // of both clips
    float Length = 0;     // in seconds
    float ImpactTime = 0; // fraction of the length; 0 when there is no hit

    std::string AttackerAnimName() const { return Name.empty() ? "" : Name + "_attacker"; }
    std::string DefenderAnimName() const { return Name.empty() ? "" : Name + "_defender"; }

    DESCRIBED(FightMoveVariationData)
};

// All animations of a move that have the same outcome.
struct FightMoveData {
    std::string Name; // "standing_quickjab_success_standing"
    std::vector<FightMoveVariationData> Anims;

    std::uint8_t StartSituation() const;
    std::uint8_t Move() const;
    MoveOutcomeEnum Outcome() const;
    std::uint8_t EndSituation() const;

    // Returns the last one for numbers beyond the end, and an empty one if there is none.
    const FightMoveVariationData& GetAnimationVariation(std::int32_t variation) const;

    DESCRIBED(FightMoveData)
};

// All fight animations, indexed by the data of a server step. Written by the animation tool.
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
    // As names are written in the keys: in lower case and without blanks.
    static std::string KeyOf(std::string_view name);
    // Loaded on first use.
    static const FightMoveDataContainer& data();

    // Uses the names from the tables; returns an empty entry if there is none.
    static const FightMoveData& GetFightMoveData(std::string_view startSituation, std::string_view moveName,
                                                 std::string_view result, std::string_view endSituation);
    // For all start and end situations.
    static std::vector<const FightMoveData*> GetFightMoveDataByMoveAndOutcome(std::string_view moveName,
                                                                              std::string_view outcome);
};

}
