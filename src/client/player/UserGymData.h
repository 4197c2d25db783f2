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

// The gyms that the player owns, and the one in use.
class UserGymData {
public:
    std::vector<std::uint8_t> OwnedGyms;
    std::uint8_t CurrentGymId = 0;

    GymTemplateType CurrentGymType() const;
    // An unknown id is logged and replaced by the first gym.
    void SetChosenGym(std::optional<std::uint8_t> gymId);
    // Players who own no gym get the first one of the table.
    void UpdateOwnedGyms(const GetGymsResponse& response);

    // 0 when the player owns no known gym.
    std::uint8_t HighestGymTier() const;
    // The highest tier of all gyms; nothing when there are none.
    static std::optional<std::uint8_t> HighestGymTierCanBeReached();
    bool HighestGymTierReached() const { return HighestGymTier() == HighestGymTierCanBeReached(); }
    std::int32_t CurrentGymGenerativeFloorspace() const;
    // Whether this prestige is enough for a gym of this tier or a higher one.
    static bool IsGymTierUnlocked(std::uint8_t tier, std::int32_t currentPrestigePoints);
};

}
