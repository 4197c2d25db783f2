/*
 * Answers the game's HTTP requests and runs the world's due jobs on one database and one clock.
 * HandleRequest passes a request to the downloads, to Operate or to AskPartner; operations and
 * partner calls change data through Transact, which sends pushes after the database transaction.
 * RunJobs works through due jobs one at a time, and WakeForNextJob plans its next run. The
 * constructor prepares the files and opens the store, and StartWorld catches up on overdue jobs
 * before Run starts the network loop.
 */
#include "server/foundation/GameServer.h"

#include "base/core/DeviceClock.h"
#include "base/core/Errors.h"
#include "base/core/Files.h"
#include "base/core/Guarded.h"
#include "base/core/Hashing.h"
#include "base/core/Process.h"
#include "base/core/SecureRandom.h"
#include "base/core/Text.h"
#include "server/foundation/Adds.h"
#include "server/foundation/Certificate.h"
#include "server/foundation/CurrentTask.h"
#include "server/foundation/Operations.h"
#include "server/foundation/OtherValues.h"
#include "server/foundation/PartnerEnd.h"
#include "server/foundation/Phrases.h"
#include "server/foundation/Transaction.h"
#include "server/foundation/Tries.h"
#include "server/foundation/Worlds.h"
#include "shared/data/Storage.h"
#include "shared/enums/CustomOperationCode.h"
#include "shared/enums/CustomParameterCode.h"
#include "shared/messages/DeviceFeatures.h"
#include "shared/protocol/Repeatable.h"
#include "shared/protocol/WireBinaryByteProtocolV16.h"
#include "shared/tables/DeviceInfoGSI.h"

#include <algorithm>
#include <array>
#include <chrono>
#include <iostream>
#include <utility>

namespace tolvex::server {

namespace {

constexpr std::string_view OperationFolder = "/GameRequest/";
// The value of `wakesAt` when RunJobs is already scheduled. Scheduling it for each response would delay everybody.
constexpr std::int32_t AtOnce = 1;
constexpr std::size_t LongestOperation = std::size_t{64} << 10;
constexpr int FreeRequests = 200;            // for accounts and codes; then the address has to wait
constexpr std::int32_t ShortestAbsence = 60; // in seconds; a manager's LastSeen is saved at most this often
// Seconds until a player tries again after a lost response: the game needs a minute to give up. Later, much may have
// changed by itself: the fight club that the player has joined may be over.
constexpr std::int32_t Patience = 120;

// Players see the results of these actions only in their data, which the game has loaded again after a lost response. If
// the server repeated the response, a second press would do nothing that they can see.
constexpr std::array SeenOnlyInData{ExtendedOperationCode::UpgradeFighterAbility, ExtendedOperationCode::BuyFocusPoint,
                                    ExtendedOperationCode::BuyStamina, ExtendedOperationCode::UseItems,
                                    ExtendedOperationCode::AddorUpgradeManagerPerk};

template<class Code>
constexpr std::uint8_t Key(Code code) {
    return static_cast<std::uint8_t>(code);
}

std::string ToText(const std::vector<std::uint8_t>& bytes) {
    return {bytes.begin(), bytes.end()};
}

HttpServer StartNetwork(const GameServer::Options& options, HttpServer::Handlers handlers) {
    const auto key = options.dataFolder / "certificate.key";
    const auto certificate = EnsureCertificate(options.dataFolder / "certificate.pem", key, options.address);
    return {options.port, certificate, key, std::move(handlers), options.address};
}

// This must be the same name that Downloads loads for /SyncStorage: the constructor replaces that
// entry, and another spelling would leave the plain file in use.
constexpr auto StaticData = "data/storage.blob";

// A missing settings.json counts as an empty object, so callers can look for their keys without a
// special case.
Json SettingsIn(const std::filesystem::path& folder) {
    const auto settings = Files::Read(folder / "settings.json");
    return settings ? Json::Parse(*settings) : Json(Json::Object{});
}

// Prepared and the constructor both use this result, so the server calculates with the same
// adjusted data that clients download.
std::string StaticDataFor(const GameServer::Options& options) {
    const auto data = Files::Read(options.shareFolder / StaticData);
    if (!data) throw std::runtime_error("There is no static data in " + options.shareFolder.string());
    const Json settings = SettingsIn(options.dataFolder);
    const Json* values = settings.Find("values");
    return values ? WithOtherValues(*data, *values) : *data;
}

// Loads what everything else needs: the static data and the data folder.
const GameServer::Options& Prepared(const GameServer::Options& options) {
    // This has to run before the lock, the secret and the store, which need the data folder made
    // here. It returns its argument so that the initializer list can call it.
    Storage::LoadStorageData(StaticDataFor(options), 1);
    Adds<GameFiles, const std::filesystem::path>::To(options.shareFolder, {});
    Process::Get<Phrases>().Find(options.shareFolder / "texts" / "LocKitLanguages");
    Files::MakePrivateFolder(options.dataFolder);
    PartnerEnd::Files() = options.dataFolder;
    if (!options.clock.empty()) DeviceClock::Share(options.clock);
    return options;
}

// Created at the first start and saved beside the store, for the server's operator.
std::string SecretIn(const std::filesystem::path& folder) {
    constexpr std::size_t bytes = 16;
    const auto file = folder / "administrators.secret";
    const std::string kept(Text::Trim(Files::Read(file).value_or("")));
    // 16 bytes are 32 hexadecimal digits, and Trim has removed the line break. A file of another
    // length, such as an empty one, is replaced by a new secret.
    if (kept.size() == 2 * bytes) return kept;
    const std::string made = SecureRandom::Hex(bytes);
    // On a full disk the secret isn't saved: it is valid until the server ends, and nobody knows it.
    Guarded("keeping the administrators' secret",
            [&] { Files::Write(file, made + "\n", Files::Readers::OnlyTheUser); });
    return made;
}

// Converts a number, a text or a list of them from a lever.
WireValue ToWire(const Json& json) {
    if (json.IsBool()) return json.AsBool();
    if (json.IsWhole() && !std::in_range<std::int32_t>(json.AsInteger())) return json.AsInteger(); // a date
    // The range decides the type: 17 becomes a 32-bit integer here, while 5000000000 was returned
    // as a 64-bit one above.
    if (json.IsWhole()) return static_cast<std::int32_t>(json.AsInteger());
    if (json.IsNumber()) return json.AsDouble();
    if (json.IsText()) return json.AsText();
    if (json.IsNull()) return {};
    // The names of an object's members become the keys of the dictionary, so they must be numbers:
    // {"5": true} sets key 5. For a name such as "x" std::stoi throws, and PullLevers answers 400.
    if (json.IsObject()) {
        ParameterDictionary parameters;
        for (const auto& [name, value] : json.Members())
            parameters.Set(static_cast<std::uint8_t>(std::stoi(name)), ToWire(value));
        return parameters;
    }
    WireValue::ObjectArray elements;
    for (const Json& element : json.Elements())
        elements.push_back(ToWire(element));
    return elements;
}

OperationResponse Failure(ExtendedOperationCode operation, std::int16_t code, std::string message) {
    OperationResponse response{.OperationCode = Key(CustomOperationCode::ExtendedOperations),
                               .ReturnCode = code,
                               .DebugMessage = std::move(message)};
    response.Parameters.Set(Key(CustomParameterCode::RealOperationCode), static_cast<std::int32_t>(operation));
    return response;
}

// Requests that the client sends before it has an account.
bool IsForEverybody(ExtendedOperationCode code) {
    using enum ExtendedOperationCode;
    return code == Time || code == UserInfo || code == GetEmailOtp || code == VerifyEmailWithOtp;
}

// Features that the static data turns off.
DeviceFeaturesResponseV2 FindBlockedFeatures() {
    DeviceFeaturesResponseV2 response;
    for (const auto [feature, row] : Storage::GetGrid<DeviceInfoGSI>()->Values())
        if (!row->Enabled) response.BlockedFeatures.emplace_back(feature);
    return response;
}

// The store knows a login by its id followed by the name of its kind. The callers have no kind, so
// each is tried, and the first with an account wins.
std::optional<std::int64_t> FindAccountOf(Store& store, const std::string& login) {
    for (const LoginInfoKind kind : Enumeration::Values<LoginInfoKind>())
        if (const auto account = store.FindAccount(login + Enumeration::Name(kind))) return account;
    return std::nullopt;
}

}

// C++ initializes members in the order of their declaration, and that order matters: Prepared
// makes the data folder, the lock keeps other servers out, and only then are the secret and the
// database opened. The network comes last, because its handlers use the other members.
GameServer::GameServer(const Options& options)
    : options(Prepared(options)),
      lock(options.dataFolder),
      secret(SecretIn(options.dataFolder)),
      store(options.dataFolder / "server.db", options.progress),
      clock(store.GetDatabase()),
      jobs(*this, store.GetDatabase()),
      downloads(options.shareFolder),
      versions(Settings()),
      connections([this](const std::string& authdata) { return FindAccount(authdata); },
                  [this] { return clock.Coming(); }),
      network(StartNetwork(
          options,
          {
              .request = [this](const Request& request, const Responder& respond) { HandleRequest(request, respond); },
              .opened = [this](const std::shared_ptr<EventSocket>& socket) { connections.Open(socket); },
              .closed =
                  [this](const std::shared_ptr<EventSocket>& socket) {
                      // The socket is removed first, so that Has finds only the manager's other
                      // connections. While one is left, the player doesn't count as gone.
                      connections.Close(socket);
                      const auto manager = FindAccount(socket->authdata);
                      if (!manager || connections.Has(*manager)) return;
                      seen.erase(*manager); // save the time of the disconnect
                      Notice(*manager);
                  },
          })) {
    downloads.Replace(StaticData, StaticDataFor(options));
    auto& task = Process::Get<CurrentTask>();
    if (options.seed) task.Seed(*options.seed);
    task.Begin("Start", 0);
    StartWorld();
}

void GameServer::StartWorld() {
    // Adds may move the beginning of a new world. If one sets begin.Time an hour after now, the
    // clock skips 3600 seconds; without a change it skips 0.
    if (store.WasEmpty()) {
        const std::int32_t now = clock.Coming();
        WorldBegin begin{now};
        Adds<WorldBegin, const Json>::To(Settings(), begin);
        clock.Skip(begin.Time - now);
    }
    // A new world has no jobs that are due.
    Transact(store.WasEmpty() ? clock.Coming() : clock.Seconds(), [&](Transaction& tx) {
        if (!store.Lost().empty()) {
            // New managers must not get the ids of players whose own rows are lost.
            tx.GetDatabase().Run("INSERT OR IGNORE INTO managers (Id) SELECT account FROM logins UNION"
                                 " SELECT account FROM parts WHERE account <> 0");
            Adds<StoreRepair, Transaction>::To(tx, {});
        }
        Adds<ServerStart, Transaction>::To(tx, {.IsNewWorld = store.WasEmpty()});
    });
    // Players who came in now would play in the past, where events and tasks end within seconds.
    const std::int64_t begin = jobs.NextDue().value_or(0);
    // CatchUp works for about a second at a time, so that the log can be copied and the progress
    // reported between the rounds.
    while (!CatchUp(std::chrono::seconds(1))) {
        // SQLite's log would grow by gigabytes: it is only used anew if all of it was copied and nobody writes.
        store.GetDatabase().Run("PRAGMA wal_checkpoint(PASSIVE)");
        // At least 1, because it is the divisor below. With begin 1000, now 5000 and the next job
        // at 2000, 1000 of 4000 seconds are done, which is reported as 25 percent.
        const std::int64_t away = std::max<std::int64_t>(clock.Coming() - begin, 1);
        const std::int64_t done = std::min(jobs.NextDue().value_or(0) - begin, away);
        if (options.catchingUp) options.catchingUp(static_cast<int>(100 * done / away));
    }
    RunJobs();
    store.EndRepair(); // last, because the player hears of the repair when the server is ready
}

// True means that no job is due any more. The time is checked only after a job, so each call with
// due jobs makes progress, and a long job may exceed `longest`.
bool GameServer::CatchUp(std::chrono::seconds longest) {
    const auto end = std::chrono::steady_clock::now() + longest;
    while (jobs.RunNext(clock.Coming()))
        if (std::chrono::steady_clock::now() > end) return false;
    return true;
}

// NoticeSleep sets caughtUpAt to the moment when it noticed the gap, and this holds until the
// world's clock reaches it. RunJobs later sets it back to 0, which makes this false.
bool GameServer::IsCatchingUp() {
    return clock.Seconds() < caughtUpAt;
}

// Plans itself again 60 seconds after each attempt. Both handlers keep the exception from leaving,
// so a failed backup doesn't end the series.
void GameServer::KeepBackup() {
    constexpr double pause = 60;
    try {
        store.Copies().Keep();
    } catch (const StoreError& error) {
        std::cerr << error.what() << '\n';
        HandleStoreError(error);
    } catch (const std::exception& error) {
        std::cerr << "No new backup: " << error.what() << '\n';
    }
    network.After(pause, [this] { KeepBackup(); });
}

void GameServer::Run() {
    constexpr double busyBegin = 10; // seconds; the game that started this server is still loading
    network.After(store.Copies().HasGap() ? 0 : busyBegin, [this] { KeepBackup(); });
    network.Run();
    // HandleStoreError notes the damage and stops the network; once the loop has ended, the caller
    // of Run gets the error here.
    if (damage) throw *damage;
}

Json GameServer::Settings() const {
    return SettingsIn(options.dataFolder);
}

std::string GameServer::Greeting() const {
    const std::string& address = options.address;
    const std::string host = address == HttpServer::ThisMachine       ? "localhost"
                             : address.find(':') == std::string::npos ? address
                                                                      : "[" + address + "]";
    std::string greeting = "Ready on https://" + host + ":" + std::to_string(Port());
    if (store.WasEmpty()) greeting += " | new world";
    if (const auto time = store.RestoredTo()) greeting += " | restored: " + time->ToText();
    if (!store.Lost().empty()) greeting += " | lost: " + Text::Join(store.Lost(), ", ");
    if (!store.DamagedFile().empty()) greeting += " | damaged: " + store.DamagedFile();
    return greeting;
}

// Errors with another cause leave the server running. On damage the error is kept for Run to
// throw, and Stop ends the network loop.
void GameServer::HandleStoreError(const StoreError& error) {
    if (error.Why() != StoreError::Cause::Damaged) return;
    damage = error;
    store.Distrust();
    Stop();
}

// A manager without an entry starts from 0, so the first notice is saved. After a save at 1000, a
// notice at 1059 is skipped and one at 1060 is saved. The time is remembered before the write, so
// a failed write isn't tried again at the very next request.
void GameServer::Notice(std::int64_t manager) {
    std::int32_t& last = seen[manager];
    const std::int32_t now = clock.Coming();
    if (manager == 0 || now - last < ShortestAbsence) return;
    last = now;
    try {
        store.GetDatabase().InTransaction(
            [&] { store.GetDatabase().Run("UPDATE managers SET LastSeen = ? WHERE Id = ?", last, manager); });
    } catch (const StoreError& error) {
        std::cerr << error.what() << '\n'; // requests that only read still work
    }
}

// Requests pass the due time of the next job as the limit for the clock, or INT32_MAX if there is
// none. If the action throws, the exception leaves before any push is sent, so players don't hear
// of a change that wasn't saved.
void GameServer::Transact(std::int32_t limit, const std::function<void(Transaction&)>& action, const Asker& asker) {
    clock.Advance(limit);
    store.GetDatabase().WaitForDisk(asker.isPayment);
    Transaction tx(*this);
    // Comparing this with the count after tx.Write tells whether anything was written. If not,
    // neither the answer nor the clock is saved, and a repeated request that only reads is carried
    // out again.
    const std::int64_t before = store.GetDatabase().ChangedRows();
    store.GetDatabase().InTransaction([&] {
        action(tx);
        tx.Write();
        // Requests that only read must work on a full disk.
        if (store.GetDatabase().ChangedRows() == before) return;
        // The answer is saved in the same transaction as the change, so after a crash either both
        // exist or neither.
        if (asker.keepAnswer) asker.keepAnswer();
        clock.Write();
    });
    if (store.HaveLoginsChanged()) connections.IdentifyAgain();
    tx.SendPushes(asker.manager);
    // The response only reaches the device that asked.
    if (asker.manager == 0 || asker.device.empty() || !connections.HasBeside(asker.manager, asker.device)) return;
    if (ParameterDictionary changes = Transaction::ChangesOf(tx.PlayerOf(asker.manager)); !changes.Empty())
        connections.Send({&asker.manager, 1}, static_cast<int>(CustomEventCode::CustomPropertiesChanged),
                         std::move(changes), asker.device);
}

// After the machine has slept or its clock has jumped forward, the jobs are overdue, as after a start.
void GameServer::NoticeSleep() {
    constexpr std::int32_t shortestSleep = 300; // in seconds; a server that is awake looks at its jobs every minute
    const std::int32_t now = clock.Coming();
    // Time that was skipped on purpose is subtracted, so a lever that passes a day isn't taken for
    // sleep. If two looks lie 400 seconds apart, caughtUpAt becomes now, and jobs due before it
    // count as old.
    const std::int32_t look = now - clock.Skipped();
    if (look - std::exchange(lastLook, look) > shortestSleep) caughtUpAt = now;
}

// Returns the kept answer when a request comes again, so that its action doesn't run twice. If the
// client tries again and the request is no longer the manager's last action of the past 120
// seconds, the action runs anew with MustBeFree set. Requests without an id are carried out each
// time.
std::string GameServer::AnswerOnce(const std::string& login, const std::string& requestId, std::int32_t limit,
                                   const std::function<std::string(Transaction&)>& action, Asker asker) {
    std::string answer;
    bool isDone = false;
    if (!requestId.empty()) {
        auto held = store.FindAnswer(login, requestId);
        // For example, A was done at 1000 and B at 1050. If A is tried again at 1100, the last
        // action is B, so A's kept answer isn't returned.
        isDone = held && asker.triesAgain && asker.manager != 0 &&
                 store.LastAction(asker.manager, clock.Coming() - Patience) != requestId;
        if (held && !isDone) return *std::move(held);
        // Capturing by reference works because Transact calls this before AnswerOnce returns, and
        // after carryOut has filled `answer`. Requests that are no action are kept under 0, so
        // they don't count as the manager's last action.
        asker.keepAnswer = [&] {
            store.KeepAnswer(login, requestId, answer, asker.isAction ? asker.manager : 0, clock.Coming());
        };
    }
    const auto carryOut = [&](Transaction& tx) {
        tx.MustBeFree = isDone;
        answer = action(tx);
    };
    try {
        Transact(limit, carryOut, asker);
    } catch (const Refusal&) {
        // The reason may be what the request itself has changed: the trainer is hired, the opponent has fought. Only
        // purchases know by themselves that they were delivered, and the game then closes the paid order.
        if (isDone && !asker.isPayment) throw Refusal(CustomErrorCode::AlreadyDone);
        throw;
    }
    return answer;
}

// Runs at most one due job and then plans itself again at once, so that requests get their turn
// between jobs. Only when nothing is due are the waiting answers sent and the next timer planned.
void GameServer::RunJobs() {
    wakesAt = 0;
    NoticeSleep();
    try {
        // Connections are muted while a job runs that was due before caughtUpAt. As soon as the
        // next job is newer, or there is none, the exchange clears caughtUpAt, so Renew is called
        // once and not at each later run.
        const bool isOld = jobs.NextDue().value_or(INT32_MAX) < caughtUpAt;
        if (!isOld && std::exchange(caughtUpAt, 0) != 0) connections.Renew();
        connections.Mute(isOld);
        const bool hasRun = jobs.RunNext(clock.Coming());
        connections.Mute(false);
        if (hasRun) {
            wakesAt = AtOnce;
            return network.After(0, [this] { RunJobs(); });
        }
    } catch (const StoreError& error) {
        connections.Mute(false);
        std::cerr << error.what() << '\n';
        HandleStoreError(error);
        // The run is tried again after a second, and AtOnce keeps WakeForNextJob from planning
        // another one meanwhile.
        wakesAt = AtOnce;
        return network.After(1, [this] { RunJobs(); });
    }
    // The list is emptied before the first answer is sent, so a new entry can't change the list
    // that is being walked through.
    for (const auto& answer : std::exchange(whenAllIsDone, {}))
        answer();
    WakeForNextJob();
}

// Plans a run for the next due job, but at most 60 seconds ahead. At 1000 with a job at 1500 it
// plans 1060; a call at 1010 would give 1070, so the timer for 1060 stays. If a job for 1030 is
// added, a timer for 1030 takes its place.
void GameServer::WakeForNextJob() {
    // The machine may sleep or its clock may change, so the waiting time is only an estimate.
    constexpr std::int32_t longestSleep = 60;
    const std::int32_t now = clock.Coming();
    const std::int32_t due = std::min(jobs.NextDue().value_or(INT32_MAX), now + longestSleep);
    const bool isLate = wakesAt != AtOnce && wakesAt < now; // the machine has slept
    if (wakesAt != 0 && wakesAt <= due && !isLate) return;
    wakesAt = due;
    // A test moves its clock at any speed, so the server looks at it often.
    constexpr double shortSleep = 0.01;
    // Replaced timers aren't cancelled. An outdated one finds another value in wakesAt and does
    // nothing.
    network.After(options.clock.empty() ? std::max(due - now, 0) : shortSleep, [this, due] {
        if (wakesAt == due) RunJobs();
    });
}

bool GameServer::IsAdministrator(std::int64_t manager) {
    return std::ranges::any_of(options.administrators, [&](const std::string& login) {
        return !login.empty() && FindAccountOf(store, login) == manager;
    });
}

// An email login needs a token that the store knows. Another login with the id of an administrator
// has to bring the administrators' secret as its access token.
bool GameServer::IsGenuine(const AuthData& login) {
    if (login.LoginInfoKind == LoginInfoKind::Email) return store.HasToken(login.LoginId, login.AccessToken);
    const bool isAdministrator = std::ranges::count(options.administrators, login.LoginId) > 0;
    return !isAdministrator || Hashing::CompareHashSecurely(login.AccessToken, secret);
}

void GameServer::KeepMail(const std::string& letters) const {
    Files::Write(options.dataFolder / "mail.txt", letters, Files::Readers::OnlyTheUser);
}

void GameServer::ForgetMail() const {
    std::error_code isMissing;
    std::filesystem::remove(options.dataFolder / "mail.txt", isMissing);
}

// The test paths come first, because levers must stay reachable while others are pulled. After
// that a caught lever can drop, close, delay or alter the answer, and the first branch that fits
// the path makes it.
void GameServer::HandleRequest(const Request& request, const Responder& respond) {
    if (request.path == "/levers" || request.path == "/jobs") {
        if (auto refusal = RefuseToTest(request)) return respond(*std::move(refusal));
        return request.path == "/jobs" ? respond(ListJobs()) : PullLevers(request, respond);
    }
    const bool caught = levers.Catch(request.path);
    // Both lines leave before the request is carried out, so it changes nothing in the store.
    if (caught && levers.silent) return;
    if (caught && levers.close) return respond.Close();

    // With a delay this runs after HandleRequest has returned, so the request and the responder
    // are copied. The levers are copied too: pulling others during the delay must not change what
    // happens to a request already caught.
    const auto answer = [this, request, respond, caught, pulled = levers] {
        Answer made;
        if (caught && pulled.status)
            made = {.status = *pulled.status,
                    .contentType = "text/plain",
                    .body = *pulled.status == 304 ? "" : "A lever was pulled."};
        else if (auto download = downloads.Find(request))
            made = std::move(*download);
        else if (request.path.starts_with(OperationFolder))
            made = Operate(request, caught ? pulled.code : std::nullopt);
        else if (request.path.starts_with(PartnerEnd::Folder))
            made = AskPartner(request);
        else if (request.path == "/DeviceFeaturesV2/GetFeatureList")
            made = {.contentType = "application/json", .body = ToJson(FindBlockedFeatures()).Dump()};
        else
            made = {.status = 404, .contentType = "text/plain", .body = "This address does not exist."};
        // These levers change the answer after the request was carried out, so the effects of an
        // operation stay, whatever the client receives.
        if (caught && pulled.body) made.body = *pulled.body;
        if (caught && pulled.sentPart < 1) made.sentPart = pulled.sentPart;
        if (caught && !pulled.location.empty()) made.headers.emplace_back("Location", pulled.location);
        const std::string status = Enumeration::Name(versions.Compare(request.clientVersion));
        made.headers.emplace_back("VersionStatus", levers.version.empty() ? status : levers.version);
        // If there is time to skip, the answer waits until the jobs that have become due are done.
        // The exchange clears the value, so the next request doesn't skip it again.
        if (skippedTime == 0) return Respond(std::move(made), respond);
        clock.Skip(std::exchange(skippedTime, 0));
        RespondWhenAllIsDone(std::move(made), respond);
    };
    // The lever gives milliseconds and After takes seconds: 250 becomes 0.25.
    if (caught && levers.delay > 0)
        network.After(levers.delay / 1000.0, answer);
    else
        answer();
}

std::optional<Answer> GameServer::RefuseToTest(const Request& request) const {
    if (!options.hasLevers)
        return Answer{.status = 404, .contentType = "text/plain", .body = "This server has no levers."};
    if (!Hashing::CompareHashSecurely(request.authdata, secret))
        return Answer{.status = 401, .contentType = "text/plain", .body = "Levers need the administrators' secret."};
    return std::nullopt;
}

void GameServer::PullLevers(const Request& request, const Responder& respond) {
    try {
        levers = Levers::Parse(request.body);
        Process::Get<CurrentTask>().Begin("Levers", 0);
        // Push, deed and pass happen once: the exchange takes them out of the levers that stay in
        // force for later requests.
        if (const auto push = std::exchange(levers.push, std::nullopt)) {
            const WireValue parameters = ToWire(push->parameters);
            const auto* dictionary = parameters.As<ParameterDictionary>();
            connections.SendToLogin(push->to, push->code, dictionary ? *dictionary : ParameterDictionary());
        }
        if (auto deed = std::exchange(levers.deed, std::nullopt)) {
            const auto account = FindAccountOf(store, deed->to);
            if (!account) throw FormatError("There is no login " + deed->to + ".");
            Transact(jobs.NextDue().value_or(INT32_MAX), [&](Transaction& tx) {
                Player& player = tx.PlayerOf(*account);
                Adds<Levers::Deed>::To(player, *deed);
                EndRequest(player);
            });
        }
        // The jump comes after the deed, which so still happens in the old time. The answer below
        // then waits for the jobs that have become due.
        if (const auto pass = std::exchange(levers.pass, std::nullopt)) clock.Skip(*pass);
        if (levers.managers)
            Transact(jobs.NextDue().value_or(INT32_MAX),
                     [&](Transaction& tx) { Adds<Population, Transaction>::To(tx, {*levers.managers}); });
        RespondWhenAllIsDone({.contentType = "text/plain"}, respond);
    } catch (const std::exception& error) {
        respond({.status = 400, .contentType = "text/plain", .body = error.what()});
    }
}

// Queues the answer for RunJobs, which sends it when no job is due. If a run is already planned at
// once, that one will do it; otherwise RunJobs is called here.
void GameServer::RespondWhenAllIsDone(Answer answer, const Responder& respond) {
    whenAllIsDone.push_back([this, answer = std::move(answer), respond] { Respond(answer, respond); });
    if (wakesAt != AtOnce) RunJobs();
}

// Reads the levers of this moment, not the copy made in HandleRequest, so the maintenance headers
// also appear on answers that were waiting.
void GameServer::Respond(Answer answer, const Responder& respond) {
    if (!levers.maintenance.empty()) {
        answer.headers.emplace_back("Maintenence", levers.maintenance);
        answer.headers.emplace_back("MaintenanceMessage", levers.maintenanceMessage);
    }
    respond(std::move(answer));
}

// Reads the operation from path and body, runs it through AnswerOnce and packs the result. A
// malformed request or login gets an HTTP error status, while refusals and errors of the operation
// itself are sent as operation responses with a code.
Answer GameServer::Operate(const Request& request, std::optional<int> forcedCode) {
    // All players wait while the server handles a request, so its length is limited.
    if (request.body.size() > LongestOperation)
        return {.status = 413, .contentType = "text/plain", .body = "The request is too long."};
    const auto code = Enumeration::Parse<ExtendedOperationCode>(request.path.substr(OperationFolder.size()));
    const auto* bytes = reinterpret_cast<const std::uint8_t*>(request.body.data());
    const auto message = WireBinaryByteProtocolV16::TryParseOperationRequest({bytes, request.body.size()});
    if (!code || !message) return {.status = 400, .contentType = "text/plain", .body = "This is not an operation."};

    AuthData login;
    try {
        login = AuthData::Parse(request.authdata);
        login.Validate();
    } catch (const std::exception& error) {
        return {.status = 401, .contentType = "text/plain", .body = error.what()};
    }

    std::string answer;
    // Anybody can send the login of another player, but can't prove it.
    const bool isGenuine = IsGenuine(login);
    // 0 stands for a login that is unproven or has no account yet.
    const std::int64_t manager = isGenuine ? store.FindAccount(login.CacheKey()).value_or(0) : 0;
    Notice(manager);
    const auto carryOut = [&](Transaction& tx) {
        const auto response = forcedCode ? Failure(*code, static_cast<std::int16_t>(*forcedCode), "A lever was pulled.")
                                         : CarryOut(tx, login, request.client, *code, message->Parameters);
        // The player's other devices still show the account that this one has deleted or left.
        if (*code == ExtendedOperationCode::ResetGameData ||
            (*code == ExtendedOperationCode::UserInfo && store.FindAccount(login.CacheKey()) != manager))
            connections.Send({&manager, 1}, static_cast<int>(CustomEventCode::PropertiesChanged), {}, login.DeviceId);
        return ToText(WireBinaryByteProtocolV16::Serialize(response));
    };
    // The game also reports the value of advertisements when the player has done nothing. So this report must not count
    // as the player's last action, whose lost response the server would repeat.
    const bool isAction = !IsRepeatable(*code) && *code != ExtendedOperationCode::TrackUserEcpm;
    try {
        // Thrown inside the try block, so that the client gets an operation response with this
        // code instead of an HTTP error.
        if (!isGenuine) throw Refusal(CustomErrorCode::AppAuthSecretExpired);
        if (request.triesAgain && std::ranges::count(SeenOnlyInData, *code) > 0 &&
            store.FindAnswer(login.CacheKey(), request.requestId))
            throw Refusal(CustomErrorCode::AlreadyDone);
        answer = AnswerOnce(login.CacheKey(), request.requestId, jobs.NextDue().value_or(INT32_MAX), carryOut,
                            {.manager = manager,
                             .device = login.DeviceId,
                             .isAction = isAction,
                             .triesAgain = request.triesAgain,
                             .isPayment = *code == ExtendedOperationCode::Purchase});
        // The operation may have added a job that is due before the planned timer.
        WakeForNextJob();
    } catch (const Refusal& refusal) {
        answer = ToText(WireBinaryByteProtocolV16::Serialize(
            Failure(*code, static_cast<std::int16_t>(refusal.code), Enumeration::Name(refusal.code))));
    } catch (const std::exception& error) {
        if (const auto* storeError = dynamic_cast<const StoreError*>(&error)) HandleStoreError(*storeError);
        std::cerr << Enumeration::Name(*code) << ": " << error.what() << '\n';
        // An operation has its own code for unexpected errors; without an entry for it the code is
        // InvalidOperation.
        const BaseOperation* operation = BaseOperation::Find(*code);
        const auto known = operation ? operation->ErrorCode() : CustomErrorCode::InvalidOperation;
        answer = ToText(
            WireBinaryByteProtocolV16::Serialize(Failure(*code, static_cast<std::int16_t>(known), error.what())));
    }

    Answer made;
    const Packing packing = PackingOf(request.acceptEncoding);
    made.body = Pack(answer, packing, 4);
    if (packing != Packing::None) made.headers.emplace_back("Content-Encoding", NameOf(packing));
    return made;
}

// Partners that know players need a login with an account; for the others the visitor keeps its
// default values. Like operations, the call runs in Transact with the next due job as the limit.
Answer GameServer::AskPartner(const Request& request) {
    const PartnerEnd::Call call = PartnerEnd::Find(request.path);
    if (!call.partner) return {.status = 404, .contentType = "text/plain", .body = "There is no such partner."};
    PartnerEnd::Visitor visitor;
    if (call.partner->KnowsPlayers()) {
        const auto manager = FindAccount(request.authdata);
        if (!manager)
            return {.status = 401, .contentType = "text/plain", .body = "The partner does not know this login."};
        visitor = {.device = KeptLogin::DigestOf(AuthData::Parse(request.authdata).DeviceId), .manager = *manager};
    }
    try {
        const Json asked = Json::Parse(request.body);
        Process::Get<CurrentTask>().Begin(request.path.substr(PartnerEnd::Folder.size()), visitor.manager);
        Json answer;
        Transact(jobs.NextDue().value_or(INT32_MAX),
                 [&](Transaction& tx) { answer = call.partner->Answer(tx, visitor, call.step, asked); },
                 {.isPayment = call.partner->KnowsPlayers()});
        WakeForNextJob();
        // With this lever the payment is carried out and saved, but sentPart is 0.0 instead of
        // 1.0, so the client doesn't learn of it.
        const bool isUntold = call.step == "Pay" && levers.payment == Levers::Payment::Untold;
        return {
            .contentType = "application/json", .headers = {}, .body = answer.Dump(), .sentPart = isUntold ? 0.0 : 1.0};
    } catch (const StoreError& error) {
        HandleStoreError(error);
        return {.status = 500, .contentType = "text/plain", .body = error.what()};
    } catch (const std::exception& error) {
        return {.status = 400, .contentType = "text/plain", .body = error.what()};
    }
}

// Runs within the transaction that Transact has opened, so what Enter and the handler write is
// saved together.
OperationResponse GameServer::CarryOut(Transaction& tx, const AuthData& login, const std::string& client,
                                       ExtendedOperationCode code, const ParameterDictionary& parameters) {
    if (levers.ban) {
        OperationResponse response = Failure(code, static_cast<std::int16_t>(CustomErrorCode::AppAuthBanned), "Banned");
        if (*levers.ban > 0) response.Parameters.Set(Key(CustomParameterCode::BannedTo), *levers.ban);
        return response;
    }
    const auto* handler = OperationTable::Find(code);
    if (!handler) throw Refusal(CustomErrorCode::InvalidOperation);

    auto account = store.FindAccount(login.CacheKey());
    if (!account && !IsForEverybody(code)) throw Refusal(CustomErrorCode::AppAuthFailedNoUser);
    // Anyone can make up new logins, so the limit for new accounts and sign-in codes applies to the client's address.
    const bool hasCost = code == ExtendedOperationCode::UserInfo ? !account : code != ExtendedOperationCode::Time;
    // UserInfo counts only if the login has no account yet, Time doesn't count, and the two email
    // operations count each time. This comes before Enter, so the attempt is counted before an
    // account is made.
    if (IsForEverybody(code) && hasCost) Tries::Take({"from " + client}, CustomNow(), FreeRequests);
    if (code == ExtendedOperationCode::UserInfo) account = Worlds::Enter(store, login, CustomNow());

    // Time and the two email operations can come here without an account; they then work with
    // player 0.
    Player& player = tx.PlayerOf(account.value_or(0));
    Process::Get<CurrentTask>().Begin(code == ExtendedOperationCode::Purchase ? "iap" : Enumeration::Name(code),
                                      player.Id());
    OperationResponse response{.OperationCode = Key(CustomOperationCode::ExtendedOperations)};
    response.Parameters = (*handler)(player, parameters);
    // Set after the handler has run, because its result replaces the whole dictionary.
    response.Parameters.Set(Key(CustomParameterCode::RealOperationCode), static_cast<std::int32_t>(code));
    const ParameterDictionary changes = Transaction::ChangesOf(player);
    if (!changes.Empty()) response.Parameters.Set(Key(CustomParameterCode::ChangedProperties), changes);
    return response;
}

// An unproven login gives the same empty result as an unknown one, so callers such as the
// connections treat both as having no account.
std::optional<std::int64_t> GameServer::FindAccount(const std::string& authdata) {
    const AuthData login = AuthData::Parse(authdata);
    return IsGenuine(login) ? store.FindAccount(login.CacheKey()) : std::nullopt;
}

Answer GameServer::ListJobs() {
    const auto list = [](const auto& runs) {
        Json listed(Json::Array{});
        for (const Jobs::Run& run : runs)
            listed.Append(ToJson(run));
        return listed;
    };
    const Json answer(Json::Object{{"Done", list(jobs.Log())}, {"PutAside", list(jobs.PutAside())}});
    return {.contentType = "application/json", .body = answer.Dump()};
}

}
