#pragma once

#include "base/core/Describe.h"

#include <cstdint>
#include <deque>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace tolvex::server {

class Database;
class GameServer;
class Transaction;

// Something that happens by itself at a time, whether anybody plays or not.
struct Job {
    std::int64_t Id = 0;
    std::int32_t Due = 0; // in seconds since 2000; while the job runs, it is the server's time
    std::string Kind;
    std::int64_t Subject = 0; // what it is about
    std::string Argument;
    std::int32_t Every = 0; // seconds until it comes again; 0 for once
    std::int64_t Progress = 0;
    bool IsUnfinished = false; // it comes back at once to go on

    // Long work is done in turns, so that nobody who asks something meanwhile waits. `ids` is a query for one column of
    // rising ids, with a place for the one to begin behind:
    //
    //   job.ForEach(work, "SELECT Id FROM fighters WHERE Id > ? ORDER BY Id", [&](std::int64_t id) { … });
    //
    // True when the last one has been handled: what belongs to the end of the work follows then.
    bool ForEach(Transaction& work, std::string_view ids, const std::function<void(std::int64_t id)>& handle);
};

// A kind of job, as each feature lists its own:
//
//   static const JobKind payDay("ArenaPayDay", [](Transaction& work, Job& job) { … });
//   payDay.Plan(work, due, season);
//
// After a week without the server all that was due runs in order. A job that throws is rolled back and tried again; after
// the fifth time it is put aside.
class JobKind {
public:
    using Function = void (*)(Transaction& work, Job& job);
    // Of a repeated job that was due several times: all of them, or only the last, when nothing else counts.
    enum class Missed : bool { Each, OnlyTheLast };

    JobKind(std::string name, Function run, Missed missed = Missed::Each);
    JobKind(const JobKind&) = delete;

    // There is one job of a kind for each subject: a new plan takes the place of the old one.
    void Plan(Transaction& work, std::int32_t due, std::int64_t subject = 0, std::string_view argument = {}) const;
    void Repeat(Transaction& work, std::int32_t first, std::int32_t every, std::int64_t subject = 0,
                std::string_view argument = {}) const;
    void Cancel(Transaction& work, std::int64_t subject = 0) const;
    // With any argument, or with that one.
    bool IsPlanned(Transaction& work, std::int64_t subject = 0,
                   std::optional<std::string_view> argument = std::nullopt) const;

    const std::string& Name() const { return name; }
    static const JobKind* Find(std::string_view name);

private:
    friend class Jobs;
    std::string name;
    Function run;
    Missed missed;
};

// Runs what is due, one job at a time.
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

    // When the next one is due.
    std::optional<std::int32_t> NextDue();
    // Runs one, if one is due by `now`.
    bool RunNext(std::int32_t now);

    // The latest ones, for tests and for whoever looks for a fault; and those put aside, which tests expect to be none.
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
