#pragma once

#include "server/foundation/Player.h"
#include "server/store/Table.h"
#include "shared/enums/CustomEventCode.h"
#include "shared/protocol/ServerOperationMapper.h"

#include <optional>
#include <unordered_map>

namespace tolvex::server {

// One request or job. It returns the same object for a manager or row each time and writes all of them at the end.
// Changes to other managers are sent to them as events after everything is written; if the work throws, everything is
// rolled back.
class Transaction {
public:
    explicit Transaction(GameServer& server);
    ~Transaction();
    Transaction(const Transaction&) = delete;

    GameServer& Server() const { return server; }
    Database& GetDatabase() const { return database; }
    // In seconds since 2000. Constant during the transaction; for a job, the time when it was due.
    std::int32_t Now() const { return now; }
    // The player already has what this request is about to do. It may not take a price or hold a fight.
    bool MustBeFree = false;

    Player& PlayerOf(std::int64_t manager);
    Parts& World() { return world; }

    // Reads a row of a class that has its own table. Null if the id doesn't exist.
    template<class T>
    const T* Read(std::int64_t id) {
        return static_cast<const T*>(Hold(T::Rows(), id, Use::Seen));
    }
    template<class T>
    T* Change(std::int64_t id) {
        return static_cast<T*>(Hold(T::Rows(), id, Use::Changed));
    }
    // Rows that match a condition, with the changes made so far: ReadAll<Fighter>("WHERE UserId = ? ORDER BY Id",
    // manager).
    template<class T, class... Values>
    std::vector<const T*> ReadAll(std::string_view condition, const Values&... values) {
        const Table& table = T::Rows();
        WriteRows(table);
        std::vector<const T*> found;
        for (auto rows = database.Query(table.Select() + std::string(condition), values...); rows.Next();)
            found.push_back(static_cast<const T*>(Hold(table, rows)));
        return found;
    }
    // The first of these rows, or null.
    template<class T, class... Values>
    const T* ReadFirst(std::string_view condition, const Values&... values) {
        const auto found = ReadAll<T>(std::string(condition) + " LIMIT 1", values...);
        return found.empty() ? nullptr : found.front();
    }
    // Adds a row with the next free id.
    template<class T>
    T& Add(T row) {
        auto held = std::make_shared<T>(std::move(row));
        T& added = *held;
        Add(T::Rows(), std::move(held));
        return added;
    }
    // For a new row that the caller writes itself.
    template<class T>
    std::int64_t TakeId() {
        return TakeId(T::Rows());
    }
    template<class T>
    void Remove(std::int64_t id) {
        Remove(T::Rows(), id);
    }

    // Sends an event to one or more managers, on all their connections.
    template<Described T>
    void Push(std::int64_t manager, CustomEventCode code, const T& record) {
        Push(std::vector{manager}, code, record);
    }
    template<Described T>
    void Push(std::vector<std::int64_t> managers, CustomEventCode code, const T& record) {
        pushes.push_back({std::move(managers), code, ServerOperationMapper::ToDictionary(record)});
    }
    template<Described T>
    void PushToAll(CustomEventCode code, const T& record) {
        pushes.push_back({std::nullopt, code, ServerOperationMapper::ToDictionary(record)});
    }

    // Writes all changes made so far.
    void Write();
    // Call this after the store is written. `asker` already gets their changes with the response.
    void SendPushes(std::int64_t asker = 0);
    // Only the changed values of a manager.
    static ParameterDictionary ChangesOf(const Player& player);

private:
    enum class Use : std::uint8_t { Seen, Changed, Removed };
    struct Row {
        std::shared_ptr<void> value;
        Use use = Use::Seen;
    };
    struct Event {
        std::optional<std::vector<std::int64_t>> managers; // everybody if empty
        CustomEventCode code;
        ParameterDictionary parameters;
    };

    void* Hold(const Table& table, std::int64_t id, Use use);
    void* Hold(const Table& table, const Database::Rows& rows);
    std::int64_t LastIdOf(const Table& table) const;
    std::int64_t TakeId(const Table& table);
    void Add(const Table& table, std::shared_ptr<void> row);
    void Remove(const Table& table, std::int64_t id);
    void WriteRows(const Table& table);

    GameServer& server;
    Database& database;
    std::int32_t now;
    Parts world;
    std::unordered_map<std::int64_t, std::unique_ptr<Player>> players;
    std::unordered_map<const Table*, std::unordered_map<std::int64_t, Row>> held;
    std::unordered_map<const Table*, std::int64_t> lastIds;
    std::vector<Event> pushes;
};

}
