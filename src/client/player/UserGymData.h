#pragma once

#include "base/core/Hooks.h"
#include "shared/enums/GymTemplateType.h"

#include <cstdint>
#include <optional>
#include <vector>

namespace tolvex {

struct GetGymsResponse;

// The gym scene of the tutorial; nothing when none is running.
HOOK(TutorialGymScene, hub, std::optional<GymTemplateType>());

// Which gyms the player owns, and which one he uses.
class UserGymData {
public:
    std::vector<std::uint8_t> OwnedGyms;
    std::uint8_t CurrentGymId = 0;

    GymTemplateType CurrentGymType() const;
    // An id that is none is logged, and the first gym taken.
    void SetChosenGym(std::optional<std::uint8_t> gymId);
    // Whoever owns none has the first gym of the table.
    void UpdateOwnedGyms(const GetGymsResponse& response);

    // 0 when he owns none that is known.
    std::uint8_t HighestGymTier() const;
    // Of all gyms; nothing when there are none.
    static std::optional<std::uint8_t> HighestGymTierCanBeReached();
    bool HighestGymTierReached() const { return HighestGymTier() == HighestGymTierCanBeReached(); }
    std::int32_t CurrentGymGenerativeFloorspace() const;
    // Whether that much prestige is enough for a gym of this tier or a higher one.
    static bool IsGymTierUnlocked(std::uint8_t tier, std::int32_t currentPrestigePoints);
};

}
