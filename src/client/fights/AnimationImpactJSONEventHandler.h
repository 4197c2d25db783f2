#pragma once

#include "base/core/Describe.h"

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace tolvex {

// When the blow of a motion lands, a share of its length, where somebody has set it by eye. It takes the place of what was
// computed with the motion. The times are kept in `ImpactTimes.json` of the data folder; as `Fights/ImpactTimes` among the
// assets they hold for everybody.
class AnimationImpactJSONEventHandler {
public:
    static AnimationImpactJSONEventHandler& Get();
    AnimationImpactJSONEventHandler();

    // By the attacker's clip, whatever the case of its name.
    std::optional<float> GetImpactTime(std::string_view animation) const;
    // Fights know it from the next start on. Throws when the disk refuses.
    void SaveImpactData(std::string_view animation, float time);

private:
    std::map<std::string, float> shipped;
    std::map<std::string, float> saved;
};

}
