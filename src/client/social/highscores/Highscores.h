#pragma once

#include "base/ui/Page.h"
#include "client/link/INetworkService.h"
#include "shared/enums/HighscoreType.h"
#include "shared/messages/Highscores.h"

namespace tolvex {

// The users that a ranking compares, and where it begins.
struct HighscoreFilter {
    static constexpr std::uint8_t Country = 0; // the player's own
    static constexpr std::uint8_t Anywhere = 255;

    std::uint8_t region = Anywhere; // or a region's ID
    enum class Kind : std::uint8_t { TopRanks = 0, YourRank = 1, Friends = 2 };
    Kind kind = Kind::TopRanks;
};

// The player's ranks in the world, in their region and in their country; 0 without a rank.
struct UserRanks {
    std::int64_t world = 0;
    std::int64_t region = 0;
    std::int64_t country = 0;
};

class Highscores {
public:
    static void Load(HighscoreType type, HighscoreFilter filter, const UserRanks& ranks, const ui::Page& page);
    // The first 99 fighters of a weight class in one response, or the player's own fighters at any rank.
    static void LoadFighters(std::uint8_t weightClass, HighscoreFilter filter, const ui::Page& page);
    static void LoadRanks(HighscoreType type, const Delegate<const UserRanks&>& onLoaded, const FailCallback& onFail);

    // The start of a list that has this rank in third place; 0 for higher ranks.
    static std::int32_t BeginningAround(std::int64_t rank);
    // The start of a page for this filter: around the player's own rank if the filter asks for it.
    static std::int32_t GetModifiedStartValue(HighscoreFilter filter, const UserRanks& ranks, std::int32_t startPlace);
};

}
