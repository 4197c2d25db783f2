/*
 * Measures requests and background jobs of a game server that runs inside the benchmark's own
 * process, in worlds of different sizes. Each world has its own temporary data folder and a frozen
 * clock, so time passes only when a benchmark advances it. Requests go straight to the operation's
 * handler within a transaction, without HTTP. The benchmarks of jobs first build a situation and
 * work off what is already due, then jump over the moment of interest and let the free function
 * CatchUp run the jobs turn by turn. Building the world stays outside the timed loops.
 */
#include "base/core/DeviceClock.h"
#include "base/core/Files.h"
#include "base/core/Process.h"
#include "server/arena/ArenaLeague.h"
#include "server/arena/Championship.h"
#include "server/events/EventScores.h"
#include "server/events/GameEvents.h"
#include "server/fighters/Roster.h"
#include "server/fights/Matchmaking.h"
#include "server/foundation/Adds.h"
#include "server/foundation/CurrentTask.h"
#include "server/foundation/GameServer.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Transaction.h"
#include "server/player/Account.h"
#include "server/player/Teams.h"
#include "server/quests/QuestBook.h"
#include "server/tables/Fight.h"
#include "server/tables/Fighter.h"
#include "server/tables/Manager.h"
#include "server/tournaments/Trees.h"
#include "shared/data/Storage.h"
#include "shared/messages/Arena.h"
#include "shared/messages/FighterRecords.h"
#include "shared/messages/Fights.h"
#include "shared/messages/GameEvents.h"
#include "shared/messages/Highscores.h"
#include "shared/messages/Login.h"
#include "shared/messages/ManagerProfile.h"
#include "shared/messages/Operations.h"
#include "shared/tables/GameEventGSI.h"
#include "shared/tables/QuestGSI.h"
#include "support/Folders.h"
#include "support/TempFolder.h"

#include <algorithm>
#include <benchmark/benchmark.h>
#include <chrono>
#include <ctime>

namespace tolvex::server {
namespace {

// A server with this many server-made managers and one seasoned player.
struct FullWorld {
    // The order matters: the settings must be in the folder and the clock must stand still before
    // the server is created. The managers come next, then the player, and the jobs that are due by
    // then are worked off here so that they don't fall into the measurement.
    explicit FullWorld(std::int64_t managers, const std::string& settings = "{}") {
        Files::Write(folder.Path() / "settings.json", settings);
        DeviceClock::Freeze(DateTime::Utc(2026, 6, 1, 12));
        server.emplace(GameServer::Options{.dataFolder = folder.Path(), .shareFolder = InBuild("share")});
        Transact([&](Transaction& tx) { Adds<Population, Transaction>::To(tx, {static_cast<int>(managers)}); });
        Transact([&](Transaction& tx) {
            player = server->GetStore().AddAccount("veteranGuest", tx.Now());
            Accounts::Begin(tx.PlayerOf(player));
        });
        server->CatchUp(std::chrono::minutes(5));
        // The first fighter of the roster stands for the player in the requests that need one.
        Transact([&](Transaction& tx) { fighter = Roster::All(tx.PlayerOf(player)).front()->Id; });
    }
    // The clock belongs to the process and not to the world, so two worlds can't live side by side
    // with different times.
    ~FullWorld() { DeviceClock::Release(); }

    template<class F>
    void Transact(F action) {
        server->Transact(INT32_MAX, action);
    }
    // The operation alone decides the type Request. std::type_identity_t keeps the second
    // parameter out of the deduction, which lets callers pass a braced list such as {.SkipIndex =
    // 5}.
    template<class Request, class Response>
    Response Ask(const Operation<Request, Response>& operation, const std::type_identity_t<Request>& request) {
        Response response;
        // Request and response pass through dictionaries as they would for a real handler call, so
        // the time of both conversions is part of the result.
        Transact([&](Transaction& tx) {
            response = ServerOperationMapper::Get<Response>((*OperationTable::Find(operation.Code()))(
                tx.PlayerOf(player), ServerOperationMapper::ToDictionary(request)));
        });
        return response;
    }

    // Members are destroyed in reverse order: the server goes first, then its folder, then the
    // process it runs in. Keep this order when adding members.
    Process process;
    TempFolder folder;
    // Optional because it can be created only after the constructor has written the settings.
    std::optional<GameServer> server;
    std::int64_t player = 0;
    std::int64_t fighter = 0;
};

template<class F>
void Measure(benchmark::State& state, F ask) {
    // One world serves all iterations of a run, so whatever a request changes is still there for
    // the next one. The library may call the benchmark several times to find the number of
    // iterations, and each call builds a new world.
    FullWorld world(state.range(0));
    for (auto _ : state)
        ask(world);
}

void Login(benchmark::State& state) {
    Measure(state, [](FullWorld& world) { world.Ask(Operations::LoginBatchOp, {}); });
}
void RankingPage(benchmark::State& state) {
    Measure(state, [](FullWorld& world) {
        // Skips 5 and takes 20, which are the places 6 to 25.
        world.Ask(Operations::GetHighscoresOp, {.SkipIndex = 5, .TakeCount = 20, .Type = HighscoreType::TopManagers});
    });
}
void OwnPlaces(benchmark::State& state) {
    Measure(state, [](FullWorld& world) { world.Ask(Operations::GetHighscoreRanksOp, {}); });
}
void ManagersByName(benchmark::State& state) {
    Measure(state, [](FullWorld& world) {
        ManagerProfileInfoRequest request;
        request.Query = "Ma";
        world.Ask(Operations::ManagerProfileInfoOp, request);
    });
}
void FindOpponent(benchmark::State& state) {
    Measure(state, [](FullWorld& world) {
        world.Ask(Operations::GetFighterOpponentOp,
                  {.FightCategory = FightCategory::QuickFightUnranked, .FighterId = world.fighter});
    });
}
void History(benchmark::State& state) {
    Measure(state, [](FullWorld& world) {
        FightHistoryRequest request;
        request.TakeCount = 20;
        world.Ask(Operations::FightHistoryOp, request);
    });
}
// Includes packing and saving the record.
void AskForFight(benchmark::State& state) {
    Measure(state, [](FullWorld& world) {
        DeviceClock::Advance(TimeSpan::FromHours(3));
        // The measured time covers the search as well as the fight. The search has to find
        // somebody, since the opponent's id goes into the second request.
        const auto found = world.Ask(Operations::GetFighterOpponentOp,
                                     {.FightCategory = FightCategory::QuickFightUnranked, .FighterId = world.fighter});
        world.Ask(Operations::FightOp, {.FightCategory = FightCategory::QuickFightUnranked,
                                        .FighterId = world.fighter,
                                        .OpponentId = found.FightOpponent->Id});
    });
}

// The second day of an event with server-made managers.
struct WorldInEvent : FullWorld {
    explicit WorldInEvent(std::int64_t managers, GameEventType type = GameEventType::Training) : FullWorld(managers) {
        // Has to happen before the jump below, while the event is still ahead.
        if (type == GameEventType::ChampionshipDivision) Register();
        const auto row = Storage::GetGrid<GameEventGSI>()->First(&GameEventGRSI::Type, type);
        const DateTime now = CustomDate::ToDateTime(server->CustomNow());
        // 30 hours after the start are 6 hours into the second day. If the next event begins in 48
        // hours, the clock jumps by 78. The catch-up then runs the jobs of all that time, and only
        // after it can RunningEvent find the event.
        DeviceClock::Advance(row->GetNextInstance(now) - now + TimeSpan::FromHours(30));
        server->CatchUp(std::chrono::minutes(5));
        // Reports a deed of the player during the event, before the ranking is asked for.
        Train();
        Transact([&](Transaction& tx) { event = RunningEvent(tx, type)->Id; });
    }
    // Registers the player's fighters, since only participants have a place to calculate.
    void Register() {
        // The loop doesn't stop at a match, so the last fighter with points is the one to
        // register. If none has points, the first of the roster stays. The request follows in a
        // transaction of its own.
        Transact([&](Transaction& tx) {
            for (const Fighter* own : Roster::All(tx.PlayerOf(player)))
                if (Championship::PointsOf(*own)) fighter = own->Id;
        });
        Ask(Operations::ChangeGcRegistrationOp, {.FighterId = fighter, .IsRegistered = true});
    }
    void Train() {
        Transact([&](Transaction& tx) {
            EventScores::Report(tx.PlayerOf(player), GameEventTaskType::SkillPointTrained, 5);
        });
    }
    std::int64_t event = 0;
};

// For managers, teams or fighters.
template<GameEventType type>
void RankingOfEvent(benchmark::State& state) {
    WorldInEvent world(state.range(0), type);
    for (auto _ : state)
        world.Ask(Operations::GetGameEventToplistOp, {.GameEventInstanceId = world.event});
}
void PointsInEvents(benchmark::State& state) {
    WorldInEvent world(state.range(0));
    for (auto _ : state)
        world.Train();
}

// A player with this many quests trains a fighter.
void DeedAmongQuests(benchmark::State& state) {
    FullWorld world(0);
    world.Transact([&](Transaction& tx) {
        Player& player = tx.PlayerOf(world.player);
        QuestBook book(player);
        for (const UserQuestDTO& quest : book.All())
            book.Remove(quest.StorageQuestId);
        constexpr std::int16_t betterMachines = 1202; // makes the server check the player's gym each time
        // Written before the others, so it is among the quests for any number. With 20 wanted, the
        // loop adds quests until 19 others are open beside it.
        book.Write({.QuestStatus = QuestStatus::InProgress, .StorageQuestId = betterMachines});
        for (const auto& [id, row] : Storage::GetGrid<QuestGSI>()->Values())
            if (std::ssize(book.Open()) < state.range(0))
                book.Write({.QuestStatus = QuestStatus::InProgress, .StorageQuestId = id});
    });
    for (auto _ : state)
        world.Transact([&](Transaction& tx) {
            Player& player = tx.PlayerOf(world.player);
            Deeds::Report(player, QuestAction::TrainFighter, 1, 1);
            // Part of the timed transaction, so the work at the end of a request counts as well.
            EndRequest(player);
        });
}

// The caller chooses what is measured: CLOCK_MONOTONIC gives the time that passes, including
// waits, while CLOCK_THREAD_CPUTIME_ID gives only the work of the calling thread.
double Milliseconds(clockid_t clock) {
    timespec now{};
    clock_gettime(clock, &now);
    return static_cast<double>(now.tv_sec) * 1e3 + static_cast<double>(now.tv_nsec) / 1e6;
}

// Runs all jobs that are due while the player sends requests and the server makes its backup. A request waits for one
// turn of a job at most. On a busy machine only CPU time counts.
void CatchUp(benchmark::State& state, FullWorld& world) {
    world.server->GetStore().Copies().Keep();
    double longest = 0;
    double longestWork = 0;
    double longestAnswer = 0;
    int turns = 0;
    // The server reports true once nothing is due any more. At least one turn runs, even if there
    // was nothing to do from the beginning.
    for (bool isMore = true; isMore; ++turns) {
        const double begin = Milliseconds(CLOCK_MONOTONIC);
        const double workBegin = Milliseconds(CLOCK_THREAD_CPUTIME_ID);
        // With no time to spend, the server returns after one turn. The calls with minutes
        // elsewhere work off everything in one go, which would hide how long a single turn takes.
        isMore = !world.server->CatchUp(std::chrono::seconds(0));
        // The label names the job of the turn that was longest by the wall clock. The longest turn
        // by processor time can be another one.
        if (const double turn = Milliseconds(CLOCK_MONOTONIC) - begin; turn > longest) {
            longest = turn;
            state.SetLabel(Process::Get<CurrentTask>().Name());
        }
        // Ends the measurement of the turn and begins that of the answer.
        const double answerBegin = Milliseconds(CLOCK_THREAD_CPUTIME_ID);
        longestWork = std::max(longestWork, answerBegin - workBegin);
        // A request follows the turns 0, 10, 20 and so on. With 25 turns there are three requests,
        // and the first turn is always followed by one.
        if (turns % 10 != 0) continue;
        world.Ask(Operations::LoginBatchOp, {});
        longestAnswer = std::max(longestAnswer, Milliseconds(CLOCK_THREAD_CPUTIME_ID) - answerBegin);
    }
    // Counters are overwritten by each call, so they describe the last iteration only.
    state.counters["turns"] = turns;
    state.counters["longestTurnMs"] = longest;
    state.counters["longestTurnOfProcessorMs"] = longestWork;
    state.counters["longestAnswerOfProcessorMs"] = longestAnswer;
}

// This many players' fighters change their division.
void MondayOfTheArena(benchmark::State& state) {
    FullWorld world(10000);
    // From here on the server takes the made-up managers for players, and their fighters enter the
    // arena like those of players.
    world.Transact([](Transaction& tx) { tx.GetDatabase().Run("UPDATE managers SET IsMadeUp = 0"); });
    const auto count = [&] {
        auto row = world.server->GetStore().GetDatabase().Query("SELECT count(*) FROM arenaMembers");
        return row.Next() ? row.Number(0) : 0;
    };
    // Asks the table for the count each time, since an id without a fighter adds no member. The
    // world must hold enough fighters who can enter, as only the count ends the loop.
    for (std::int64_t id = 1; count() < state.range(0); ++id)
        world.Transact([&](Transaction& tx) {
            if (const Fighter* fighter = tx.Read<Fighter>(id)) ArenaLeague::Enter(tx, *fighter);
        });
    // All their fights are over.
    world.Transact([](Transaction& tx) {
        tx.GetDatabase().Run("DELETE FROM jobs WHERE Kind = 'ArenaRound'");
        // Spreads the points evenly over 0 to 7: the ids 1, 2 and 3 get 7, 6 and 5, and id 8 gets
        // 0. Any eight ids in a row have eight different results, so members differ in points.
        for (const ArenaMember* member : tx.ReadAll<ArenaMember>(""))
            tx.Change<ArenaMember>(member->Id)->Points = static_cast<std::int32_t>(member->Id * 7 % 8);
    });
    const DateTime now = CustomDate::ToDateTime(world.server->CustomNow());
    const DateTime monday = CustomDate::ToDateTime(ArenaLeague::SeasonEnd(world.server->CustomNow()));
    // Stops one minute before the season ends, so that the jobs of the days before are done
    // outside the timing. The two minutes in the loop then lead to one minute after the end.
    DeviceClock::Advance(monday - now - TimeSpan::FromMinutes(1));
    world.server->CatchUp(std::chrono::minutes(5));
    for (auto _ : state) {
        DeviceClock::Advance(TimeSpan::FromMinutes(2));
        CatchUp(state, world);
    }
}

// The fights of this many tournaments are due in the same second, with a player in every place.
void NoonOfTheWeek(benchmark::State& state) {
    constexpr std::int32_t hour = 3600;
    FullWorld world(10000);
    world.Transact([](Transaction& tx) { tx.GetDatabase().Run("UPDATE managers SET IsMadeUp = 0"); });
    // One start for all tournaments, an hour ahead. The loop's two hours lead to one hour after
    // it.
    const std::int32_t noon = world.server->CustomNow() + hour;
    for (std::int32_t i = 0; i < state.range(0); ++i)
        world.Transact([&](Transaction& tx) {
            // Weight classes go round from 1 to 8, so the ninth tournament is in class 1 again.
            // Strength rises by 10 each time: 200 tournaments reach from 500 to 2,490.
            Tournament& tree = Trees::Plant(tx, {.Category = FightCategory::OfficialTournament,
                                                 .Participants = 32,
                                                 .WeightClass = static_cast<std::uint8_t>(1 + i % 8),
                                                 .FighterLevel = 10,
                                                 .Strength = 500 + 10 * i});
            // All 32 places are filled before the draw, and the draw comes before the start is
            // set.
            Trees::FillUp(tx, tree, tree.Participants);
            Trees::Draw(tx, tree);
            Trees::Begin(tx, tree, noon);
        });
    for (auto _ : state) {
        DeviceClock::Advance(TimeSpan::FromHours(2));
        CatchUp(state, world);
    }
}

void AMonthAway(benchmark::State& state) {
    FullWorld world(state.range(0));
    for (auto _ : state) {
        // Everything that became due in 30 days waits at once, as after a server that was switched
        // off for a month.
        DeviceClock::Advance(TimeSpan::FromDays(30));
        CatchUp(state, world);
    }
}

// This many records of fights, 500 MB for 10,000, are a month old on the same day.
void OldRecords(benchmark::State& state) {
    FullWorld world(10);
    const std::string packed(50'000, 'x');
    world.Transact([&](Transaction& tx) {
        for (std::int64_t i = 0; i < state.range(0); ++i) {
            const Fight& fight = tx.Add(Fight());
            // The clock stands still during the loop, so all records carry the same time and reach
            // each age together.
            tx.GetDatabase().Run("INSERT INTO records VALUES (?, ?, ?)", fight.Id, tx.Now(), Blob{packed});
        }
    });
    // The records are now 30 days, 23 hours and 59 minutes old, and the other jobs of the month
    // get done before the timing. The day in the loop takes the records past 31 days.
    DeviceClock::Advance(TimeSpan::FromDays(31) - TimeSpan::FromMinutes(1));
    world.server->CatchUp(std::chrono::minutes(5));
    for (auto _ : state) {
        DeviceClock::Advance(TimeSpan::FromDays(1));
        CatchUp(state, world);
    }
}

// The evening before a season's qualification. All managers have a team.
struct WorldOfTeams : FullWorld {
    static constexpr std::int64_t membersOfATeam = 8;
    // Lets fighters of any level take part in team fights, so that low-level managers don't leave
    // gaps in the teams.
    static constexpr const char* beginnersToo =
        R"({"values": {"FightCategoryGating": {"TeamVsTeam": {"MinFighterLevel": "0"}}}})";

    explicit WorldOfTeams(std::int64_t teams) : FullWorld(membersOfATeam * teams, beginnersToo) {
        Transact([&](Transaction& tx) {
            // The world already has teams up to this id, and new ones follow until the number
            // asked for is reached. This needs more teams than there are already, and ids that go
            // up by one, because the loop works out each id instead of reading it from the added
            // team.
            const auto last = tx.ReadAll<Team>("ORDER BY Id DESC LIMIT 1").front()->Id;
            std::int64_t place = 0;
            tx.Change<Manager>(player)->TeamId = last; // a player can watch
            for (const Manager* manager : tx.ReadAll<Manager>("WHERE TeamId = 0 AND IsMadeUp")) {
                // Deals the managers out like cards. With 10 teams present and 1,000 wanted, 990
                // are new: places 0 to 989 create the teams 11 to 1000 and give each its first
                // member, and place 990 returns to team 11 as the second. A team is thus added
                // before anybody joins it.
                const std::int64_t team = last + 1 + place % (teams - last);
                if (place < teams - last) tx.Add(Team{.Name = "Team " + std::to_string(team)});
                tx.Change<Manager>(manager->Id)->TeamId = team;
                Teams::Place(tx, team, manager->Id, 0, static_cast<std::size_t>(place / (teams - last)));
                ++place;
            }
        });
        GoTo(DateTime::Utc(2026, 6, 17, 12));
        server->CatchUp(std::chrono::minutes(20));
    }
    // Takes the moment to arrive at, not a span, so calling it twice with the same time moves the
    // clock once.
    static void GoTo(DateTime time) { DeviceClock::Advance(time - DateTime::UtcNow()); }
    // The text goes right behind FROM, so it may bring its own WHERE.
    double Count(const std::string& rows) {
        auto found = server->GetStore().GetDatabase().Query("SELECT count(*) FROM " + rows);
        return found.Next() ? static_cast<double>(found.Number(0)) : 0;
    }
};

// Draws the matchups, runs all fights in the same second, and draws the next ones.
void AnEveningOfTeams(benchmark::State& state) {
    constexpr double longestWait = 50; // in ms
    WorldOfTeams world(state.range(0));
    for (auto _ : state) {
        // 37 hours after the noon at which the constructor stopped. All jobs in between fall into
        // the measurement.
        WorldOfTeams::GoTo(DateTime::Utc(2026, 6, 19, 1));
        CatchUp(state, world);
    }
    // Restricted to the newest instance, so teams of an earlier season are not counted.
    state.counters["teams"] =
        world.Count("seasonTeams WHERE TakesPart AND InstanceId = (SELECT max(Id) FROM eventInstances"
                    " WHERE EventId = 19)");
    state.counters["fights"] = world.Count("fights WHERE Category = 47 AND State > 0");
    // Reads the counter that CatchUp has set, so it must stay behind the loop. A turn with 60 ms
    // of work makes the run an error, while one that merely waited for a busy machine doesn't.
    if (state.counters["longestTurnOfProcessorMs"] > longestWait) state.SkipWithError("Somebody waits too long.");
}

// The same request with 10 and with 10,000 managers shows whether its cost grows with the world.
BENCHMARK(Login)->Arg(10)->Arg(10000)->Unit(benchmark::kMicrosecond);
BENCHMARK(RankingPage)->Arg(10)->Arg(10000)->Unit(benchmark::kMicrosecond);
BENCHMARK(OwnPlaces)->Arg(10)->Arg(10000)->Unit(benchmark::kMicrosecond);
BENCHMARK(ManagersByName)->Arg(10)->Arg(10000)->Unit(benchmark::kMicrosecond);
BENCHMARK(FindOpponent)->Arg(10)->Arg(10000)->Unit(benchmark::kMicrosecond);
BENCHMARK(History)->Arg(10)->Arg(10000)->Unit(benchmark::kMicrosecond);
BENCHMARK(RankingOfEvent<GameEventType::Training>)->Arg(10)->Arg(10000)->Unit(benchmark::kMicrosecond);
BENCHMARK(RankingOfEvent<GameEventType::TeamFightclub>)->Arg(10)->Arg(10000)->Unit(benchmark::kMicrosecond);
BENCHMARK(RankingOfEvent<GameEventType::ChampionshipDivision>)->Arg(10)->Arg(10000)->Unit(benchmark::kMicrosecond);
BENCHMARK(RankingOfEvent<GameEventType::Gladiator>)->Arg(10)->Arg(10000)->Unit(benchmark::kMicrosecond);
BENCHMARK(PointsInEvents)->Arg(10)->Arg(10000)->Unit(benchmark::kMicrosecond);
BENCHMARK(DeedAmongQuests)->Arg(20)->Arg(288)->Unit(benchmark::kMicrosecond);
BENCHMARK(AskForFight)->Arg(10)->Arg(10000)->Unit(benchmark::kMicrosecond);
BENCHMARK(AMonthAway)->Arg(10)->Arg(600)->Arg(10000)->Unit(benchmark::kMillisecond)->Iterations(1);
// This benchmark and those below get one iteration, since their records, teams, members or
// tournaments are prepared once before the loop.
BENCHMARK(OldRecords)->Arg(10000)->Unit(benchmark::kMillisecond)->Iterations(1);
BENCHMARK(AnEveningOfTeams)->Arg(1000)->Unit(benchmark::kMillisecond)->Iterations(1);
BENCHMARK(MondayOfTheArena)->Arg(10000)->Unit(benchmark::kMillisecond)->Iterations(1);
BENCHMARK(NoonOfTheWeek)->Arg(200)->Unit(benchmark::kMillisecond)->Iterations(1);
}
}
