#pragma once

#include "base/core/Describe.h"

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace tolvex {

// Manually set impact times of animations, as a fraction of the length. They override the computed times. They are
// saved in `ImpactTimes.json` in the data folder; as the asset `Fights/ImpactTimes` they apply to all players.
class AnimationImpactJSONEventHandler {
public:
    static AnimationImpactJSONEventHandler& Get();
    AnimationImpactJSONEventHandler();

    // Looks up the attacker's clip; ignores case.
    std::optional<float> GetImpactTime(std::string_view animation) const;
    // Fights use it after the next start. Throws when the file can't be written.
    void SaveImpactData(std::string_view animation, float time);

private:
    std::map<std::string, float> shipped;
    std::map<std::string, float> saved;
};

}
