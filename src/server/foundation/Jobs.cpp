/*
 * Keeps planned jobs in a database table and runs them one at a time, in the order of their due
 * times. A row holds the name of its kind, under which the function to run is registered. RunNext
 * takes the earliest row and, in one transaction, deletes it, runs the function and puts the job
 * back if it repeats or has more to do. Failures are counted in the row; after five, the job stays
 * in the table but is passed over.
 */
#include "server/foundation/Jobs.h"

#include "base/core/Process.h"
#include "server/foundation/CurrentTask.h"
#include "server/foundation/GameServer.h"
#include "server/foundation/Transaction.h"
#include "server/tables/Manager.h"

#include <chrono>
#include <iostream>
#include <map>

namespace tolvex::server {

DESCRIBE(Jobs::Run) {
    FIELDS(Kind, Subject, Due, Error);
}

namespace {

constexpr int MostFailures = 5;
constexpr std::size_t LongestLog = 1000;
constexpr std::chrono::milliseconds Turn{2}; // writing the changes takes several times as long

// A static inside a function exists from its first use, so kinds that are global variables can
// register before this file's own globals are set up.
std::map<std::string, const JobKind*, std::less<>>& Kinds() {
    static std::map<std::string, const JobKind*, std::less<>> kinds;
    return kinds;
}

}

// Handles at most 100 ids in a turn and stops early when the time is up, but not before the first
// one. `ids` must select the ids above its first parameter, which is Progress, in ascending order.
// True comes only from a turn that finds nothing: 250 quick ids take turns of 100, 100, 50 and 0.
bool Job::ForEach(Transaction& tx, std::string_view ids, const std::function<void(std::int64_t)>& handle,
                  std::initializer_list<std::int64_t> values) {
    const auto end = std::chrono::steady_clock::now() + Turn;
    std::vector<std::int64_t> next;
    // Read the ids first, since `handle` may change the rows of the query.
    {
        auto rows = tx.GetDatabase().Query(std::string(ids) + " LIMIT 100", Progress);
        for (const std::int64_t value : values)
            rows.Bind(value);
        while (rows.Next())
            next.push_back(rows.Number(0));
    }
    for (const std::int64_t id : next) {
        handle(id);
        Progress = id;
        IsUnfinished = std::chrono::steady_clock::now() > end;
        if (IsUnfinished) return false;
    }
    IsUnfinished = !next.empty();
    return next.empty();
}

bool Job::ForEachPlayer(Transaction& tx, const std::function<void(Player&)>& handle) {
    return ForEach(tx, "SELECT Id FROM managers WHERE NOT IsMadeUp AND Id > ? ORDER BY Id", [&](std::int64_t id) {
        // An account without a gym was deleted.
        if (tx.Read<Manager>(id)->Gym != 0) handle(tx.PlayerOf(id));
    });
}

// Rows refer to a kind by its name, so renaming one makes its planned jobs fail. The registered
// address must stay valid while jobs can run.
JobKind::JobKind(std::string name, Function run, Missed missed) : name(std::move(name)), run(run), missed(missed) {
    if (!Kinds().emplace(this->name, this).second) throw std::logic_error("Two kinds of jobs are named " + this->name);
}

const JobKind* JobKind::Find(std::string_view name) {
    const auto found = Kinds().find(name);
    return found == Kinds().end() ? nullptr : found->second;
}

void JobKind::Plan(Transaction& tx, std::int32_t due, std::int64_t subject, std::string_view argument) const {
    Repeat(tx, due, 0, subject, argument);
}

void JobKind::Repeat(Transaction& tx, std::int32_t first, std::int32_t every, std::int64_t subject,
                     std::string_view argument) const {
    tx.GetDatabase().Run(
        "INSERT OR REPLACE INTO jobs (Due, Kind, Subject, Argument, Every, Progress) VALUES (?, ?, ?, ?, ?, 0)", first,
        name, subject, argument, every);
}

void JobKind::Cancel(Transaction& tx, std::int64_t subject) const {
    tx.GetDatabase().Run("DELETE FROM jobs WHERE Kind = ? AND Subject = ?", name, subject);
}

// A job's own row is gone while it runs, so it doesn't count then; nor does a row with too many
// failures.
bool JobKind::IsPlanned(Transaction& tx, std::int64_t subject, std::optional<std::string_view> argument) const {
    auto planned = tx.GetDatabase().Query("SELECT Argument FROM jobs WHERE Kind = ? AND Subject = ? AND Failures < ?",
                                          name, subject, MostFailures);
    return planned.Next() && (!argument || planned.Text(0) == *argument);
}

std::optional<std::int32_t> Jobs::NextDue() {
    auto row = database.Query("SELECT Due FROM jobs WHERE Failures < ? ORDER BY Due, Id LIMIT 1", MostFailures);
    return row.Next() ? std::optional(static_cast<std::int32_t>(row.Number(0))) : std::nullopt;
}

std::optional<Job> Jobs::Next() {
    auto row = database.Query("SELECT Id, Due, Kind, Subject, Argument, Every, Progress FROM jobs WHERE Failures < ?"
                              " ORDER BY Due, Id LIMIT 1",
                              MostFailures);
    if (!row.Next()) return std::nullopt;
    return Job{.Id = row.Number(0),
               .Due = static_cast<std::int32_t>(row.Number(1)),
               .Kind = row.Text(2),
               .Subject = row.Number(3),
               .Argument = row.Text(4),
               .Every = static_cast<std::int32_t>(row.Number(5)),
               .Progress = row.Number(6)};
}

// An unfinished job keeps its due time and progress. A finished one that repeats moves on from its
// due time, not from now: 1000 becomes 1600 if `Every` is 600. If the job planned a conflicting
// row while it ran, that row wins.
void Jobs::ComeBack(const Job& job) {
    if (!job.IsUnfinished && job.Every == 0) return;
    const std::int32_t due = job.IsUnfinished ? job.Due : job.Due + job.Every;
    // Keeps the old id, so that jobs due at the same time keep their order.
    database.Run(
        "INSERT OR IGNORE INTO jobs (Id, Due, Kind, Subject, Argument, Every, Progress) VALUES (?, ?, ?, ?, ?, ?, ?)",
        job.Id, due, job.Kind, job.Subject, job.Argument, job.Every, job.IsUnfinished ? job.Progress : 0);
}

std::vector<Jobs::Run> Jobs::PutAside() {
    std::vector<Run> aside;
    for (auto rows = database.Query("SELECT Kind, Subject, Due, Error FROM jobs WHERE Failures >= ?", MostFailures);
         rows.Next();)
        aside.push_back({rows.Text(0), rows.Number(1), static_cast<std::int32_t>(rows.Number(2)), rows.Text(3)});
    return aside;
}

bool Jobs::RunNext(std::int32_t now) {
    auto job = Next();
    if (!job || job->Due > now) return false;
    const JobKind* kind = JobKind::Find(job->Kind);
    Run run{job->Kind, job->Subject, job->Due, {}};
    try {
        if (!kind) throw std::runtime_error("Unknown kind of job.");
        // Skips missed repetitions: due at 1000, every 600 and now 3000, the job moves to 2800 and
        // runs in a later call. One that is half done finishes first.
        if (kind->missed == JobKind::Missed::OnlyTheLast && job->Every > 0 && now - job->Due >= job->Every &&
            job->Progress == 0) {
            // Other jobs that are due before the last repetition run first.
            const std::int32_t last = job->Due + (now - job->Due) / job->Every * job->Every;
            database.InTransaction([&] { database.Run("UPDATE jobs SET Due = ? WHERE Id = ?", last, job->Id); });
            return true;
        }
        // The limit keeps a late job from seeing a later time than it was planned for. If it
        // fails, its row is still there to count the failure.
        server.Transact(job->Due, [&](Transaction& tx) {
            // Delete the job before it runs, since it may plan itself again.
            database.Run("DELETE FROM jobs WHERE Id = ?", job->Id);
            Process::Get<CurrentTask>().Begin(job->Kind, job->Subject);
            kind->run(tx, *job);
            ComeBack(*job);
        });
    } catch (const StoreError&) {
        throw; // not the job's fault: it runs when the store is writable again
    } catch (const std::exception& error) {
        // The due time stays, so the next call tries the same job again, unless an earlier one was
        // added.
        run.Error = error.what();
        std::cerr << "The job " << job->Kind << ' ' << job->Subject << " failed: " << run.Error << '\n';
        database.InTransaction([&] {
            database.Run("UPDATE jobs SET Failures = Failures + 1, Error = ? WHERE Id = ?", run.Error, job->Id);
        });
    }
    log.push_back(std::move(run));
    if (log.size() > LongestLog) log.pop_front();
    return true;
}

}
