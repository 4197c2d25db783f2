/*
 * Builds an index from starting situation, move, outcome and ending situation to animations, and
 * writes it as JSON. The constructor loads the situation names, header included, so that an index
 * equals a row number. Each added duel is filed under two outcomes, and variations with the same
 * key share an entry. Saving only reads what was added before.
 */
#include "tools/fighters/duel/Catalogue.h"

#include "base/core/Csv.h"
#include "base/core/Files.h"
#include "base/core/Json.h"
#include "base/core/Text.h"

#include <algorithm>

namespace tolvex {

namespace {

constexpr std::size_t knockedOut = 3; // the row of the situation after a knockout

std::string KeyOf(std::string_view name) {
    return Text::ToLower(Text::Replace(name, " ", ""));
}

}

Catalogue::Catalogue(const std::filesystem::path& file) {
    const auto text = Files::Read(file);
    if (!text) throw std::runtime_error("Cannot read " + file.string());
    for (const Csv::Row& row : Csv::Parse(*text))
        situations.push_back(KeyOf(row.at(1).Text)); // row 0 is the header
}

void Catalogue::Add(const Duel& duel) {
    // A knockout ends in its own row, whatever situation the duel names as its end.
    const int end = duel.KnocksOut() ? int(knockedOut) : duel.to.situation->rows[std::size_t(duel.to.swap)];
    const bool works = duel.wish.Is("hit") || duel.KnocksOut();
    for (const char* outcome : works ? std::array{"success", "crit"} : std::array{"miss", "block"})
        Add(duel, outcome, end);
}

void Catalogue::Add(const Duel& duel, const char* outcome, int end) {
    const int start = duel.from.situation->rows[std::size_t(duel.from.swap)];
    const std::string key = situations.at(std::size_t(start)) + "_" + KeyOf(duel.wish.move->name) + "_" + outcome +
                            "_" + situations.at(std::size_t(end));
    // A linear search in a vector keeps the entries in the order of their first duel.
    auto entry = std::ranges::find(entries, key, &decltype(entries)::value_type::first);
    if (entry == entries.end()) entry = entries.insert(entry, {key, {}});
    // The impact is a fraction of the length: a hit at 0.6 in a duel of 1.5 gives 0.4.
    entry->second.push_back({duel.wish.Name(), duel.length, duel.hit / duel.length});
}

void Catalogue::Save(const std::filesystem::path& file) const {
    Json::Object moves;
    for (const auto& [key, variations] : entries) {
        Json::Array anims;
        for (const Variation& one : variations)
            anims.emplace_back(
                Json::Object{{"Name", one.name}, {"Length", double(one.length)}, {"ImpactTime", double(one.impact)}});
        moves.push_back({key, Json::Object{{"Anims", std::move(anims)}}});
    }
    Files::Write(file, Json(Json::Object{{"FightMovesData", std::move(moves)}}).Dump());
}

}
