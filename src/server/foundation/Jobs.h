#pragma once

#include "base/core/Describe.h"

#include <cstdint>
#include <deque>
#include <functional>
#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace tolvex::server {

class Database;
class GameServer;
class Player;
class Transaction;

// Work that runs at a set time, whether anybody plays or not.
struct Job {
    std::int64_t Id = 0;
    std::int32_t Due = 0; // in seconds since 2000; while the job runs, it is the server's time
    std::string Kind;
    std::int64_t Subject = 0; // the id of the object that the job is about
    std::string Argument;
    std::int32_t Every = 0; // seconds between repetitions; 0 for a single run
    std::int64_t Progress = 0;
    bool IsUnfinished = false; // runs again at once to continue

    // Splits long work into turns, so that requests in between don't wait. `ids` is a query for one column of ascending
    // ids. Its first placeholder stands for the last id that is done, the others for `values`:
    //
    //   job.ForEach(tx, "SELECT Id FROM fighters WHERE Id > ? ORDER BY Id", [&](std::int64_t id) { … });
    //
    // True when all ids are done: then run the work that belongs at the end.
    bool ForEach(Transaction& tx, std::string_view ids, const std::function<void(std::int64_t id)>& handle,
                 std::initializer_list<std::int64_t> values = {});
    // The same for all players, without server-made managers and deleted accounts.
    bool ForEachPlayer(Transaction& tx, const std::function<void(Player& player)>& handle);
};

// A kind of job. Each feature defines its own:
//
//   static const JobKind payDay("ArenaPayDay", [](Transaction& tx, Job& job) { … });
//   payDay.Plan(tx, due, season);
//
// When the server was off for a week, all missed jobs run in order. A job that throws is rolled back and retried; after
// the fifth failure it is put aside.
class JobKind {
public:
    using Function = void (*)(Transaction& tx, Job& job);
    // When a repeated job was due several times: run it each time, or only the last time.
    enum class Missed : bool { Each, OnlyTheLast };

    JobKind(std::string name, Function run, Missed missed = Missed::Each);
    JobKind(const JobKind&) = delete;

    // Each subject has at most one job of a kind: a new plan replaces the old one.
    void Plan(Transaction& tx, std::int32_t due, std::int64_t subject = 0, std::string_view argument = {}) const;
    void Repeat(Transaction& tx, std::int32_t first, std::int32_t every, std::int64_t subject = 0,
                std::string_view argument = {}) const;
    void Cancel(Transaction& tx, std::int64_t subject = 0) const;
    // With any argument, or only with the given one.
    bool IsPlanned(Transaction& tx, std::int64_t subject = 0,
                   std::optional<std::string_view> argument = std::nullopt) const;

    static const JobKind* Find(std::string_view name);

private:
    friend class Jobs;
    std::string name;
    Function run;
    Missed missed;
};

// Runs the jobs that are due, one at a time.
class Jobs {
public:
    struct Run {
        std::string Kind;
        std::int64_t Subject = 0;
        std::int32_t Due = 0;
        std::string Error;
        DESCRIBED(Run)
    };

    Jobs(GameServer& server, Database& database) : server(server), database(database) {}

    // The time of the next job.
    std::optional<std::int32_t> NextDue();
    // Runs one job if one is due by `now`.
    bool RunNext(std::int32_t now);

    // The latest runs, for tests and debugging, and the jobs put aside after repeated errors.
    const std::deque<Run>& Log() const { return log; }
    std::vector<Run> PutAside();

private:
    std::optional<Job> Next();
    void ComeBack(const Job& job);

    GameServer& server;
    Database& database;
    std::deque<Run> log;
};

}
