/*
 * Keeps one object for each manager and row that a request or job touches, and carries the changes
 * to SQLite and to the clients. Lookups go through `Hold`, which marks a row as seen or changed,
 * while `Remove` marks it as removed. `Write` then stores the players' private state, the world's
 * state and the changed rows. `SendPushes` turns the players' `Changes` into events and empties
 * the queue of other events.
 */
#include "server/foundation/Transaction.h"

#include "server/foundation/GameServer.h"
#include "shared/messages/ChangeMoment.h"
#include "shared/messages/ChangeProperties.h"

#include <algorithm>

namespace tolvex::server {

// The last ids that new rows got, by table. SQLite's own count includes computed rows, and the newest row may be gone.
struct GivenIds {
    OrderedMap<std::string, std::int64_t> Last;
    DESCRIBED(GivenIds)
};

DESCRIBE(GivenIds) {
    FIELDS(Last);
}

Transaction::Transaction(GameServer& server)
    : server(server), database(server.GetStore().GetDatabase()), now(server.CustomNow()), world(server.GetStore(), 0) {}

Transaction::~Transaction() = default;

Player& Transaction::PlayerOf(std::int64_t manager) {
    auto& player = players[manager];
    if (!player) player = std::make_unique<Player>(*this, manager);
    return *player;
}

// A row that isn't in the database may still be made by its table from the id. The mark only
// rises, from seen to changed to removed, so a later read can't cancel a change.
void* Transaction::Hold(const Table& table, std::int64_t id, Use use) {
    auto& rows = held[&table];
    auto found = rows.find(id);
    if (found == rows.end()) {
        auto read = database.Query(table.Select() + "WHERE Id = ?", id);
        auto row = read.Next() ? table.Read(read, now) : table.Make(id);
        if (!row) return nullptr;
        found = rows.emplace(id, Row{std::move(row)}).first;
    }
    Row& row = found->second;
    if (row.use == Use::Removed) return nullptr;
    row.use = std::max(row.use, use);
    return row.value.get();
}

// An object that is already held wins over the row from the query, so earlier pointers and new
// ones lead to the same data.
void* Transaction::Hold(const Table& table, const Database::Rows& rows) {
    Row& row = held[&table][rows.Number(0)];
    if (!row.value) row.value = table.Read(rows, now);
    return row.value.get();
}

// Once a computed row is stored, SQLite would continue with the ids after it.
std::int64_t Transaction::LastIdOf(const Table& table) const {
    auto last = database.Query("SELECT seq FROM sqlite_sequence WHERE name = ?", table.Name());
    if (!last.Next()) return 0;
    if (last.Number(0) < Table::FirstComputedId) return last.Number(0);
    auto largest = database.Query("SELECT max(Id) FROM " + table.Name() + " WHERE Id < ?", Table::FirstComputedId);
    return largest.Next() ? largest.Number(0) : 0;
}

// Asks the database once per table, then counts in memory, as added rows aren't stored yet. With
// computed rows, if the last stored id is 7 and the last given one is 9, this takes max(8, 10) =
// 10.
std::int64_t Transaction::TakeId(const Table& table) {
    std::int64_t& last = lastIds[&table];
    if (last == 0) last = LastIdOf(table);
    ++last;
    if (!table.HasComputedRows()) return last;
    std::int64_t& given = world.Get<GivenIds>().Last[table.Name()];
    return given = last = std::max(last, given + 1);
}

void Transaction::Add(const Table& table, std::shared_ptr<void> row) {
    const std::int64_t id = TakeId(table);
    table.IdOf(row.get()) = id;
    held[&table][id] = {std::move(row), Use::Changed};
}

void Transaction::Remove(const Table& table, std::int64_t id) {
    // The row is deleted at once. The mark stops `Hold` from reading or making it again.
    database.Run("DELETE FROM " + table.Name() + " WHERE Id = ?", id);
    held[&table][id].use = Use::Removed;
}

void Transaction::WriteRows(const Table& table) {
    // Rows stay marked as changed, because callers still hold pointers to them. Each further call
    // writes them again.
    for (const auto& [id, row] : held[&table])
        if (row.use == Use::Changed) table.Write(database, row.value.get());
}

void Transaction::Write() {
    for (const auto& [id, player] : players)
        player->Write();
    world.Write();
    // Must follow the players, whose `Write` can load managers into `held` and would disturb this
    // loop.
    for (const auto& [table, rows] : held)
        WriteRows(*table);
}

void Transaction::SendPushes(std::int64_t asker) {
    using enum CustomEventCode;
    const auto Code = [](CustomEventCode code) { return static_cast<int>(code); };
    for (const auto& [id, player] : players) {
        if (id == asker || !server.Online().Reaches(id)) continue;
        ParameterDictionary changes = ChangesOf(*player);
        if (!changes.Empty()) server.Online().Send({&id, 1}, Code(CustomPropertiesChanged), std::move(changes));
    }
    for (Event& event : std::exchange(pushes, {}))
        if (event.managers)
            server.Online().Send(*event.managers, Code(event.code), std::move(event.parameters));
        else
            server.Online().SendToLogin("", Code(event.code), std::move(event.parameters));
}

ParameterDictionary Transaction::ChangesOf(const Player& player) {
    // Not all of these are null: without changes, each response would still report a number.
    static const ParameterDictionary unchanged = ServerOperationMapper::ToDictionary(ChangePropertiesDTO{});
    ParameterDictionary changes;
    for (const auto& [member, value] : ServerOperationMapper::ToDictionary(player.Changes))
        if (const WireValue* initial = unchanged.Find(member); !initial || !(value == *initial))
            changes.Add(member, value);
    // The two values below would make the dictionary look changed, so they are added only after
    // this check.
    if (changes.Empty()) return changes;
    changes.Add(ChangeMoment, player.Tx.Server().Moment());
    changes.Add(ChangedPlayer, player.Id());
    return changes;
}

}
