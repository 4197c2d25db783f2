#pragma once

#include "base/ui/Page.h"
#include "shared/enums/HighscoreType.h"
#include "shared/messages/Highscores.h"

namespace tolvex {

// Whom a ranking compares, and where it begins.
struct HighscoreFilter {
    static constexpr std::uint8_t Country = 0; // the player's own
    static constexpr std::uint8_t Anywhere = 255;

    std::uint8_t region = Anywhere; // or the id of a region
    enum class Kind : std::uint8_t { TopRanks = 0, YourRank = 1, Friends = 2 };
    Kind kind = Kind::TopRanks;
};

// The player's places in the whole world, in his region and in his country; 0 where he has none.
struct UserRanks {
    std::int64_t world = 0;
    std::int64_t region = 0;
    std::int64_t country = 0;
};

class Highscores {
public:
    static void Load(HighscoreType type, HighscoreFilter filter, const UserRanks& ranks, const ui::Page& page);
    // The first hundred but one of a weight class, all at once; or the player's own, wherever they stand.
    static void LoadFighters(std::uint8_t weightClass, HighscoreFilter filter, const ui::Page& page);
    // A failure leads back from the screen.
    static void LoadRanks(HighscoreType type, const Delegate<const UserRanks&>& onLoaded);

    // Where a list begins whose third place is this one, unless it stands higher.
    static std::int32_t BeginningAround(std::int64_t rank);
    // Where a page of this filter begins: around the player's own place, if it is about him.
    static std::int32_t GetModifiedStartValue(HighscoreFilter filter, const UserRanks& ranks, std::int32_t startPlace);
};

}
