/*
 * Keeps each leaderboard in two tables: one row per entry, and the number of members in each band
 * of points. Changes to entries update both tables, and these must stay in step, because places,
 * sizes and pages are calculated from the counts. The lists for friends or regions skip the counts
 * and join the entries with a set of owners instead.
 */
#include "server/store/Ranking.h"

#include "server/store/Database.h"
#include "shared/enums/FriendStatusType.h"

#include <algorithm>
#include <cmath>
#include <optional>

namespace tolvex::server {

namespace {

// About sixteen bands for each doubling of points, so that all bands stay small.
std::int32_t BandOf(std::int32_t points) {
    // Never falls as points rise, so sorting by band and then by points equals sorting by points.
    // 0 points give band 0, 3 give 32 and 100 give 106. Negative points share band 0. Stored bands
    // come from this formula, so changing it requires rebuilding both tables.
    return static_cast<std::int32_t>(16 * std::log2(std::max(points, 0) + 1.0));
}

}

// A band whose last member leaves keeps its row with 0 members, which doesn't affect the sums.
void Ranking::Count(std::int32_t band, int more) {
    database.Run("INSERT INTO rankingBands (Board, Band, Members) VALUES (?1, ?2, ?3)"
                 " ON CONFLICT (Board, Band) DO UPDATE SET Members = Members + ?3",
                 board, band, more);
}

void Ranking::Remove(std::int64_t who) {
    auto held = database.Query("SELECT Band FROM rankings WHERE Board = ? AND Who = ?", board, who);
    if (!held.Next()) return;
    Count(static_cast<std::int32_t>(held.Number(0)), -1);
    database.Run("DELETE FROM rankings WHERE Board = ? AND Who = ?", board, who);
}

void Ranking::Clear() {
    database.Run("DELETE FROM rankings WHERE Board = ?", board);
    database.Run("DELETE FROM rankingBands WHERE Board = ?", board);
}

void Ranking::Put(std::int64_t who, std::int32_t points) {
    const std::int32_t band = BandOf(points);
    std::optional<std::int64_t> before;
    {
        // The block ends this query before its row is replaced.
        auto held = database.Query("SELECT Band, Points FROM rankings WHERE Board = ? AND Who = ?", board, who);
        if (held.Next()) {
            if (held.Number(1) == points) return;
            before = held.Number(0);
        }
    }
    database.Run("INSERT OR REPLACE INTO rankings (Board, Who, Band, Points) VALUES (?, ?, ?, ?)", board, who, band,
                 points);
    // A new entry has no earlier band, so it never returns here. Going from 100 to 101 points
    // stays in band 106 and leaves the counts alone; 110 points move the entry to band 108.
    if (before == band) return;
    if (before) Count(static_cast<std::int32_t>(*before), -1);
    Count(band, 1);
}

// With 40 members in higher bands and 3 entries ahead in the same band, the place is 44.
std::int64_t Ranking::PlaceOf(std::int64_t who) const {
    auto held = database.Query("SELECT Band, Points FROM rankings WHERE Board = ? AND Who = ?", board, who);
    if (!held.Next()) return 0;
    const std::int64_t band = held.Number(0);
    auto above =
        database.Query("SELECT COALESCE(SUM(Members), 0) FROM rankingBands WHERE Board = ? AND Band > ?", board, band);
    auto beside = database.Query("SELECT COUNT(*) FROM rankings WHERE Board = ?1 AND Band = ?2"
                                 " AND (Points > ?3 OR (Points = ?3 AND Who < ?4))",
                                 board, band, held.Number(1), who);
    above.Next();
    beside.Next();
    return above.Number(0) + beside.Number(0) + 1;
}

// An entry with 0 points and a missing one look the same here; PlaceOf tells them apart.
std::int32_t Ranking::PointsOf(std::int64_t who) const {
    auto held = database.Query("SELECT Points FROM rankings WHERE Board = ? AND Who = ?", board, who);
    return held.Next() ? static_cast<std::int32_t>(held.Number(0)) : 0;
}

std::int64_t Ranking::Size() const {
    auto all = database.Query("SELECT COALESCE(SUM(Members), 0) FROM rankingBands WHERE Board = ?", board);
    all.Next();
    return all.Number(0);
}

// `from` counts from 0. If the bands hold 5, 10 and 20 members, 12 skips the first band and starts
// 7 entries into the second. Past the end, `band` stays -1, which matches no row.
std::vector<std::int64_t> Ranking::Page(std::int64_t from, std::int64_t count) const {
    std::int64_t skipped = 0;
    std::int64_t band = -1; // the band in which the page begins
    for (auto bands =
             database.Query("SELECT Band, Members FROM rankingBands WHERE Board = ? ORDER BY Band DESC", board);
         band < 0 && bands.Next();) {
        if (skipped + bands.Number(1) > from)
            band = bands.Number(0);
        else
            skipped += bands.Number(1);
    }
    std::vector<std::int64_t> page;
    for (auto rows = database.Query("SELECT Who FROM rankings WHERE Board = ? AND Band <= ?"
                                    " ORDER BY Band DESC, Points DESC, Who LIMIT ? OFFSET ?",
                                    board, band, count, from - skipped);
         rows.Next();)
        page.push_back(rows.Number(0));
    return page;
}

// Starts with the owners, since they are few compared with all entries.
std::vector<std::int64_t> Ranking::OfOwners(const std::string& owners, std::int64_t key) const {
    const bool isOfFighters = board / 10000 == static_cast<std::int32_t>(Of::Fighters);
    // SQLite keeps the order of tables in a CROSS JOIN. `owners` must name its column Owner and
    // may use `key` as ?2.
    const std::string ranked = isOfFighters ? " CROSS JOIN fighters f ON f.UserId = Owner"
                                              " CROSS JOIN rankings r ON r.Board = ?1 AND r.Who = f.Id"
                                            : " CROSS JOIN rankings r ON r.Board = ?1 AND r.Who = Owner";
    std::vector<std::int64_t> all;
    for (auto rows = database.Query(
             "SELECT r.Who FROM (" + owners + ")" + ranked + " ORDER BY r.Band DESC, r.Points DESC, r.Who", board, key);
         rows.Next();)
        all.push_back(rows.Number(0));
    return all;
}

std::vector<std::int64_t> Ranking::OfManagersIn(const Ranking& managers) const {
    return OfOwners("SELECT Who AS Owner FROM rankings WHERE Board = ?2", managers.board);
}

std::vector<std::int64_t> Ranking::OfFriends(std::int64_t manager) const {
    static const std::string accepted = std::to_string(static_cast<int>(FriendStatusType::Accepted));
    // UNION adds the manager to their own list.
    return OfOwners("SELECT OtherId AS Owner FROM relations WHERE UserId = ?2 AND Status = " + accepted +
                        " UNION SELECT ?2",
                    manager);
}

}
