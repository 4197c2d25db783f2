#pragma once

#include "shared/enums/HighscoreType.h"

#include <cstdint>
#include <string>
#include <vector>

namespace tolvex::server {

class Database;

// Leaderboards, the best first. A place is calculated from the number of entries in each band of points, so that the
// cost hardly depends on their total.
class Ranking {
public:
    // The kind of entry. There are lists for everybody, for a region, and for a country.
    enum class Of : std::uint8_t { Gyms = 1, Managers = 2, Fighters = 3, Teams = 4, Gladiators = 5 };
    static Ranking Worldwide(Database& database, Of of) { return {database, of, 0}; }
    static Ranking OfRegion(Database& database, Of of, std::uint8_t region) { return {database, of, 1000 + region}; }
    static Ranking OfCountry(Database& database, Of of, std::uint8_t nationality) {
        return {database, of, 2000 + nationality};
    }

    // Fighters by rating.
    static Ranking OfClass(Database& database, std::uint8_t weightClass) {
        return {database, Of::Fighters, weightClass};
    }

    // Teams by their members' trophies, or by their common wins.
    static Ranking OfTeams(Database& database, HighscoreType by) {
        return {database, Of::Teams, static_cast<std::int32_t>(by)};
    }

    // The gladiators of the last season by their results; 0 for all weight classes.
    static Ranking OfGladiators(Database& database, std::uint8_t weightClass = 0) {
        return {database, Of::Gladiators, weightClass};
    }

    void Put(std::int64_t who, std::int32_t points);
    void Remove(std::int64_t who);
    void Clear();

    // From 1; 0 if `who` isn't listed. For equal points, the older entry is ahead.
    std::int64_t PlaceOf(std::int64_t who) const;
    std::int32_t PointsOf(std::int64_t who) const;
    std::int64_t Size() const;
    std::vector<std::int64_t> Page(std::int64_t from, std::int64_t count) const;
    // All entries whose managers are in another list, such as that of a region; or those of a manager and their
    // friends.
    std::vector<std::int64_t> OfManagersIn(const Ranking& managers) const;
    std::vector<std::int64_t> OfFriends(std::int64_t manager) const;

private:
    Ranking(Database& database, Of of, std::int32_t among)
        : database(database), board(static_cast<std::int32_t>(of) * 10000 + among) {}

    void Count(std::int32_t band, int more);
    std::vector<std::int64_t> OfOwners(const std::string& owners, std::int64_t key) const;

    Database& database;
    std::int32_t board;
};

}
