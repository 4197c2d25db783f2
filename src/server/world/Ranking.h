#pragma once

#include "shared/enums/HighscoreType.h"

#include <cstdint>
#include <string>
#include <vector>

namespace tolvex::server {

class Database;

// Lists of who has how many points, the best first. A place is found by the numbers of those in each band of points, and
// so costs the same among ten as among ten thousand.
class Ranking {
public:
    // What is ranked, and among whom: everybody, those of a region, or those of a country.
    enum class Of : std::uint8_t { Gyms = 1, Managers = 2, Fighters = 3, Teams = 4, Gladiators = 5 };
    static Ranking Worldwide(Database& database, Of of) { return {database, of, 0}; }
    static Ranking OfRegion(Database& database, Of of, std::uint8_t region) { return {database, of, 1000 + region}; }
    static Ranking OfCountry(Database& database, Of of, std::uint8_t nationality) {
        return {database, of, 2000 + nationality};
    }

    // Fighters by their rating.
    static Ranking OfClass(Database& database, std::uint8_t weightClass) {
        return {database, Of::Fighters, weightClass};
    }

    // Teams by their members' trophies, or by what they have won together.
    static Ranking OfTeams(Database& database, HighscoreType by) {
        return {database, Of::Teams, static_cast<std::int32_t>(by)};
    }

    // Those of the last season, by what they have reached in it; 0 for all weight classes.
    static Ranking OfGladiators(Database& database, std::uint8_t weightClass = 0) {
        return {database, Of::Gladiators, weightClass};
    }

    void Put(std::int64_t who, std::int32_t points);
    void Remove(std::int64_t who);
    void Clear();

    // From 1 on; 0 for somebody who is not in it. Of equals the older one is ahead.
    std::int64_t PlaceOf(std::int64_t who) const;
    std::int32_t PointsOf(std::int64_t who) const;
    std::int64_t Size() const;
    std::vector<std::int64_t> Page(std::int64_t from, std::int64_t count) const;
    // All whose managers stand in that other ranking, as in that of a region; or a manager's friends and himself.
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
