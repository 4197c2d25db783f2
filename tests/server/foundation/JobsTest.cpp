/*
 * Plans jobs in a stored world, moves the device's clock, and checks which jobs run, in what order
 * and at what time of the world. The job kinds note their runs in `heard`, which lies outside the
 * database and so also keeps runs whose changes were undone. Planned jobs run when the server
 * opens, catches up or runs its loop. The last test kills child processes instead, and judges by
 * the database alone.
 */
#include "server/foundation/Jobs.h"

#include "base/core/DeviceClock.h"
#include "base/core/Seconds.h"
#include "server/player/Letters.h"
#include "server/player/Wallet.h"
#include "server/tables/Manager.h"
#include "support/StoredWorld.h"

#include <array>
#include <csignal>
#include <random>
#include <sys/wait.h>
#include <unistd.h>

namespace tolvex::server {

namespace {

std::vector<std::string> heard;

void Hear(Transaction& tx, Job& job) {
    // Notes how many whole days after its due time the job ran, by the clock of its transaction. A
    // job caught up days later still gives 0 if it runs at its own time.
    heard.push_back(job.Argument + "@" + std::to_string((tx.Now() - job.Due) / day));
}

const JobKind each("TestEach", Hear);
const JobKind last("TestLast", Hear, JobKind::Missed::OnlyTheLast);
// Sends a letter before it throws, so that a letter found afterwards would show that the
// transaction was not undone.
const JobKind failing("TestFailing", [](Transaction& tx, Job& job) {
    heard.push_back("failed");
    Letters::Send(tx, job.Subject, {});
    throw std::runtime_error("It cannot be done.");
});

const JobKind slow("TestSlow", [](Transaction&, Job&) { usleep(40'000); });
const JobKind missed("TestMissed", [](Transaction& tx, Job& job) {
    heard.push_back(tx.Server().IsCatchingUp() ? "missed" : "in time");
    // Moving the clock inside a job lets time pass while Run is working, without a second thread.
    if (job.Argument == "wait") DeviceClock::Advance(TimeSpan::FromMinutes(4));
    if (job.Argument == "stop") tx.Server().Stop();
});

// Pipes: the next run of the job writes to `begun`, and then waits for permission from `permitted`.
int begun = -1;
int permitted = -1;

// As at the end of a season: every player is paid and notified.
const JobKind payAll("TestPayAll", [](Transaction& tx, Job& job) {
    char permission = 0;
    // Tells the parent that a run has begun and waits for its leave. If the pipe is broken, the
    // child ends at once without paying anyone. In the parent `begun` stays -1, so its own run
    // doesn't wait.
    if (begun >= 0 && (write(begun, "!", 1) != 1 || read(permitted, &permission, 1) != 1)) _exit(1);
    // The query starts after a given Id and sorts by Id, so the walk can go on behind the last
    // manager reached.
    job.ForEach(tx, "SELECT Id FROM managers WHERE Id > ? AND IsMadeUp = 0 ORDER BY Id", [&](std::int64_t manager) {
        // Money and letter belong to the same transaction, so a kill leaves both or neither.
        Wallet::Give(tx.PlayerOf(manager), {{CurrencyType::Cash, 100}});
        Letters::Send(tx, manager, {});
    });
});

struct JobsTest : StoredWorld {
    JobsTest() {
        heard.clear();
        Open();
    }
};

}

// In 5.5 days `each` is due on days 2 and 4, and "once" on day 3. `last` is due on days 1 to 5 but
// only runs for day 5, which puts it at the end. A second plan with the same kind and subject
// replaces the first.
TEST_F(JobsTest, DueJobsRunInOrderAtTheirOwnTime) {
    Transact([](Transaction& tx) {
        last.Repeat(tx, tx.Now() + day, day, 0, "last");
        each.Repeat(tx, tx.Now() + 2 * day, 2 * day, 0, "each");
        each.Plan(tx, tx.Now() + 3 * day, 1, "replaced");
        each.Plan(tx, tx.Now() + 3 * day, 1, "once");
        each.Plan(tx, tx.Now() + 3 * day, 2, "cancelled");
        each.Cancel(tx, 2);
    });
    CatchUp();
    EXPECT_EQ(heard, std::vector<std::string>());
    DeviceClock::Advance(TimeSpan::FromDays(5.5));
    Open();
    EXPECT_EQ(heard, (std::vector<std::string>{"each@0", "once@0", "each@0", "last@0"}));
}

// Players who came in earlier would play in the past.
TEST_F(JobsTest, AfterALongAbsenceTheServerIsReadyWhenAllIsDone) {
    // Two days of hourly runs at 40 ms each take almost two seconds, which gives the server
    // progress to report.
    Transact([](Transaction& tx) { slow.Repeat(tx, tx.Now() + hour, hour); });
    server.reset();
    process.reset();
    DeviceClock::Advance(TimeSpan::FromDays(2));
    process.emplace();
    std::vector<int> shown;
    server.emplace(GameServer::Options{.dataFolder = folder.Path(),
                                       .shareFolder = InBuild("share"),
                                       .catchingUp = [&](int percent) { shown.push_back(percent); }});
    // The server has only been constructed, not run, so nothing may be due any more at this point.
    EXPECT_GT(Jobs(*server, server->GetStore().GetDatabase()).NextDue(), server->CustomNow());
    ASSERT_FALSE(shown.empty());
    EXPECT_TRUE(shown.front() > 0 && shown.back() <= 100);
}

TEST_F(JobsTest, AFailedJobChangesNothingAndIsSetAside) {
    const std::int64_t manager = AddManager("1Guest");
    Transact([&](Transaction& tx) {
        failing.Plan(tx, tx.Now(), manager);
        each.Plan(tx, tx.Now() + 1, 0, "next");
    });
    DeviceClock::Advance(TimeSpan::FromSeconds(2));
    CatchUp();
    // The job is tried five times before it is set aside, and it doesn't keep the next one from
    // running.
    EXPECT_EQ(heard, (std::vector<std::string>{"failed", "failed", "failed", "failed", "failed", "next@0"}));
    Transact([&](Transaction& tx) { EXPECT_TRUE(tx.ReadAll<Letter>("").empty()); });
    const auto aside = Jobs(*server, server->GetStore().GetDatabase()).PutAside();
    ASSERT_EQ(aside.size(), 1U);
    EXPECT_EQ(aside.front().Error, "It cannot be done.");
    Transact([&](Transaction& tx) { failing.Cancel(tx, manager); });
}

// Their news are old, so players don't hear of them.
TEST_F(JobsTest, JobsKnowThatTheMachineSleptWhenTheyWereDue) {
    constexpr std::int32_t hour = 3600;
    Transact([](Transaction& tx) { missed.Plan(tx, tx.Now() + 1, 1); });
    Open(); // the server looks at its jobs a second later
    Transact([](Transaction& tx) {
        // After the sleep of an hour this job is one second late and counts as missed. The next
        // one is due at that very moment, so it is in time, and it ends Run.
        missed.Plan(tx, tx.Now() + hour - 1, 2);
        missed.Plan(tx, tx.Now() + hour, 3, "stop");
    });
    DeviceClock::Advance(TimeSpan::FromSeconds(hour));
    server->Run();
    EXPECT_EQ(heard, (std::vector<std::string>{"missed", "missed", "in time"}));
}

TEST_F(JobsTest, JobsKnowThatTheServerHasFollowedAClockThatWasSetForward) {
    Transact([](Transaction& tx) {
        // The jobs at 0, 4 and 8 minutes each take four minutes, so the clock has been two hours
        // ahead for 12 minutes when they are done. The world has followed it by then, and the job
        // at one hour is found late.
        for (int i = 0; i < 3; ++i)
            missed.Plan(tx, tx.Now() + 4 * i * minute, i, "wait");
        missed.Plan(tx, tx.Now() + hour, 3, "stop");
    });
    DeviceClock::SetWrong(TimeSpan::FromHours(2));
    server->Run();
    EXPECT_EQ(heard, (std::vector<std::string>{"in time", "in time", "in time", "missed"}));
}

TEST_F(JobsTest, TheClockNeverGoesBack) {
    const DateTime before = server->Now();
    DeviceClock::Advance(TimeSpan::FromDays(-3));
    Open();
    EXPECT_GE(server->Now(), before);
    // Exactly 90 seconds after `before` means that the world stood still at the old time, and goes
    // on from there instead of waiting three days for the machine.
    DeviceClock::Advance(TimeSpan::FromSeconds(90));
    Transact([&](Transaction& tx) { EXPECT_EQ((tx.Server().Now() - before).TotalSeconds(), 90); });
}

TEST_F(JobsTest, TheWorldOnlyFollowsAClockThatStaysAhead) {
    const DateTime before = server->Now();
    int passed = 0;
    // Returns how many minutes the world has moved since the start of the test, while `passed`
    // counts those that really went by. The server gets to look at the clock in each minute.
    const auto passMinutes = [&](int minutes) {
        for (int i = 0; i < minutes; ++i, ++passed) {
            DeviceClock::Advance(TimeSpan::FromMinutes(1));
            CatchUp();
            Transact([](Transaction&) {});
        }
        return (server->Now() - before).TotalMinutes();
    };
    // A sleep counts in full, but two minutes of a wrong clock count for nothing, in either
    // direction. The first round expects 60 + 2 = 62 minutes and then 64.
    for (const int hours : {5, -5, 48}) {
        DeviceClock::Advance(TimeSpan::FromHours(1)); // the machine sleeps
        passed += 60;
        DeviceClock::SetWrong(TimeSpan::FromHours(hours));
        EXPECT_NEAR(passMinutes(2), passed, 0.01) << hours;
        DeviceClock::SetWrong({});
        EXPECT_NEAR(passMinutes(2), passed, 0.01) << hours;
    }
    DeviceClock::SetWrong(TimeSpan::FromHours(5));
    // After three rounds of 64 minutes and these 15, `passed` is 207, and the world has taken over
    // the five hours: 507.
    EXPECT_NEAR(passMinutes(15), passed + 5 * 60, 0.01);
    DeviceClock::SetWrong({});
    EXPECT_NEAR(passMinutes(1), passed + 5 * 60, 0.01) << "time never goes back";
}

// Even if the power fails at any moment, no player is paid or notified twice, and none is forgotten.
TEST_F(JobsTest, PayingAllPlayersSurvivesAKillAtAnyMoment) {
    constexpr int managers = 1000;
    Transact([&](Transaction& tx) {
        for (int i = 0; i < managers; ++i)
            tx.Change<Manager>(tx.Server().GetStore().AddAccount(std::to_string(i) + "Guest", tx.Now()))->Gym = 1;
        payAll.Plan(tx, tx.Now());
    });
    // The database must be closed before the fork, since an SQLite connection may not be carried
    // into a child process.
    server.reset();
    const auto paid = [&] {
        Database store(folder / "server.db");
        auto row = store.Query("SELECT count(*) FROM letters");
        row.Next();
        return row.Number(0);
    };

    std::mt19937 random(1);
    int killedInside = 0;
    for (int round = 0; round < 20; ++round) {
        std::array<int, 2> begins{}, permissions{};
        // Each call returns 0 or -1, so the sum is 0 only if both pipes exist.
        ASSERT_EQ(::pipe(begins.data()) + ::pipe(permissions.data()), 0);
        const pid_t child = fork();
        if (child == 0) {
            begun = begins[1];
            permitted = permissions[0];
            Open();
            _exit(0);
        }
        // With the parent's copy closed, read returns 0 once the child has ended. Later rounds, in
        // which there is nothing left to pay, would hang otherwise.
        close(begins[1]);
        // Lets one or two runs finish, and kills the server during the next one.
        char run = 0;
        for (int runs = 2 + round % 2; runs > 0 && read(begins[0], &run, 1) == 1; --runs)
            ASSERT_EQ(write(permissions[1], "!", 1), 1);
        // Up to 10 ms, so that the kill hits different moments of the run. The seed is fixed, but
        // the exact moment still depends on the machine.
        usleep(random() % 10'000);
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        for (const int end : {begins[0], permissions[0], permissions[1]})
            close(end);
        const auto count = paid();
        // Counts the rounds that stopped with some players paid and others not. Without at least
        // one, the test would have proved nothing.
        killedInside += count > 0 && count < managers;
    }
    Open();
    EXPECT_GT(killedInside, 0);
    Transact([&](Transaction& tx) {
        for (const Manager* manager : tx.ReadAll<Manager>("WHERE IsMadeUp = 0")) {
            EXPECT_EQ(Wallet::Count(tx.PlayerOf(manager->Id), CurrencyType::Cash), 100);
            EXPECT_EQ(tx.ReadAll<Letter>("WHERE UserId = ?", manager->Id).size(), 1U);
        }
    });
}

}
