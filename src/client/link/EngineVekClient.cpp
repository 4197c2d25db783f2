/*
 * Sends the game's operations over HTTP and receives the server's events through a second
 * connection. An operation goes from Send and Start to the pool, where it is written, and through
 * the HTTP handler back to the pool, where ReadAnswer reads it. Complete then runs in the
 * foreground and queues the callbacks and property changes in the dispatcher, which HandleFrame
 * runs. The login, the durations, the event connection and the pool are shared between threads,
 * each under its own lock. Whenever changes may have been missed, HandleReturn starts a reload.
 */
#include "client/link/EngineVekClient.h"

#include "base/core/Awaited.h"
#include "base/core/Compression.h"
#include "base/core/CustomDate.h"
#include "base/core/DeviceClock.h"
#include "base/core/Errors.h"
#include "base/core/Files.h"
#include "base/core/Json.h"
#include "base/core/Log.h"
#include "base/core/MainThread.h"
#include "base/core/Process.h"
#include "base/core/RandomGenerator.h"
#include "base/core/SecureRandom.h"
#include "base/core/ServerDateTime.h"
#include "base/engine/Application.h"
#include "base/engine/World.h"
#include "client/foundation/ApplicationInfo.h"
#include "client/foundation/BuildInfo.h"
#include "client/foundation/DevTools.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/link/CustomNetwork.h"
#include "client/link/LastTold.h"
#include "client/link/LinkHooks.h"
#include "client/link/PropertyChanges.h"
#include "shared/enums/CustomErrorCode.h"
#include "shared/enums/CustomEventCode.h"
#include "shared/enums/CustomOperationCode.h"
#include "shared/enums/CustomParameterCode.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/protocol/Repeatable.h"
#include "shared/protocol/WireBinaryByteProtocolV16.h"

#include <array>
#include <cstdio>
#include <span>
#include <utility>

namespace tolvex {

OFFER_SERVICE(INetworkService, EngineVekClient);

namespace {

constexpr const char* RequestIdHeader = "Request-Id";
// Given to Unpack with each body: 64 times 2 to the power of 20, or 67,108,864 bytes.
constexpr std::size_t MaximumMessage = std::size_t{64} << 20;
constexpr double SecondsToReplaceStuckConnection = 30;
constexpr double MinutesAwayToReload = 2;
// Multiplied by the factor in the options. A gap of exactly this length still counts as short.
constexpr double SecondsWithoutEventsToReload = 10;
constexpr int ErrorsOfALostConnection = 5;

template<class Code>
constexpr std::uint8_t Key(Code code) {
    return static_cast<std::uint8_t>(code);
}

// A view and not a copy, so the text must outlive it. ReadAnswer keeps the unpacked body in a
// variable for this reason.
std::span<const std::uint8_t> Bytes(const std::string& text) {
    return {reinterpret_cast<const std::uint8_t*>(text.data()), text.size()};
}

std::string Unpacked(const HttpAnswer& answer) {
    const std::string* encoding = FindHeader(answer.headers, "Content-Encoding");
    return Unpack(answer.body, encoding ? PackingOf(*encoding) : Packing::None, MaximumMessage);
}

bool Has(const OperationResponse& response, CustomErrorCode code) {
    return response.ReturnCode == static_cast<std::int16_t>(code);
}

// True without a readable response. The server may still have carried out the request.
bool IsLost(const OperationResponse& response) {
    using enum CustomErrorCode;
    return Has(response, ClientOperationCancelled) || Has(response, ClientResponseException) ||
           Has(response, ClientParsingResponseError);
}

// Expects the month before the day, and takes the time as UTC. All six numbers must be there, or
// there is no time. One digit is enough for a number: 9:5:0 becomes T09:05:00Z.
std::optional<DateTime> ReadMaintenanceTime(const std::string& text) {
    int month = 0, day = 0, year = 0, hour = 0, minute = 0, second = 0;
    if (std::sscanf(text.c_str(), "%2d/%2d/%4d %2d:%2d:%2d", &month, &day, &year, &hour, &minute, &second) != 6)
        return std::nullopt;
    // The widths in the scan limit the result to 20 characters and the final zero, so it fits.
    std::array<char, 32> iso{};
    std::snprintf(iso.data(), iso.size(), "%04d-%02d-%02dT%02d:%02d:%02dZ", year, month, day, hour, minute, second);
    return DateTime::FromText(iso.data());
}

}

EngineVekClient::Options EngineVekClient::Options::OfThisProgram() {
    const auto build = BuildInfo::Current();
    return {.deployment = DeploymentSettings::Current(),
            .branch = DevTools::ChosenServer(),
            .dataFolder = Application::Get().dataFolder,
            .clientBranch = build ? build->BuildBranch : "",
            .clientVersion = ApplicationInfo::Version(),
            .times = {.shortestAttempt = DeploymentSettings::Current().patience}};
}

EngineVekClient::EngineVekClient(Options given)
    : options(std::move(given)),
      setups(std::make_shared<VekServerSetupFactory>(options.deployment)),
      cache(options.dataFolder),
      pool(std::make_unique<ThreadPool>(4)),
      transport(std::make_unique<HttpTransport>(HttpTransport::Settings{.trusted = options.deployment.trusted})),
      handler(std::make_unique<VekHttpHandler>(
          *transport, setups, options.times,
          VekHttpHandler::Reports{
              .message = [](std::string text) { WriteLog(std::move(text), false); },
              .error = [](std::string text) { WriteLog(std::move(text), true); },
              .unreachable = [this](const std::string& path, const std::string&) { ReportExchange(path, false, 0); }})),
      webSockets(std::make_unique<WebSocketClient>(options.deployment.trusted)) {
    SetServer(options.branch);
    // HandleFrame drives the dispatcher, so the callbacks of responses and events wait for this
    // event.
    World::Current().OnServerResult += {this, &EngineVekClient::HandleFrame};
    Application::Get().OnPause += {this, &EngineVekClient::HandlePause};
    Log::i("Vek client starting ClientBranch:" + options.clientBranch + " ClientVersion:" + options.clientVersion +
               " ServerId:" + GetActiveUri(),
           LogGroup::Http);
}

EngineVekClient::~EngineVekClient() {
    EndLife();
    // Users end before what they use: work on the pool, then the event connection, then the transport.
    std::unique_ptr<ThreadPool> ending;
    {
        // Work that is still running may call OnPool, which takes the same lock. The pool is
        // therefore only moved out under the lock and ends after it is released; from then on
        // OnPool finds no pool.
        const std::scoped_lock guard(poolLock);
        ending = std::move(pool);
    }
    ending.reset();
    if (eventConnection) eventConnection->Stop();
    webSockets.reset();
    transport.reset();
}

// Drops the work once the destructor has taken the pool, so nothing may depend on it being run.
// The lock keeps the pool in place during the call to Run.
void EngineVekClient::OnPool(std::function<void()> work) {
    const std::scoped_lock guard(poolLock);
    if (pool) pool->Run([work = std::move(work)](const std::stop_token&) { work(); });
}

// Also called from pool threads, so it hands the text to the main thread instead of logging at
// once. The message appears a little later than the event that it describes.
void EngineVekClient::WriteLog(std::string message, bool isError) {
    MainThread::Post([message = std::move(message), isError] {
        if (isError)
            Log::e(message);
        else
            Log::i(message, LogGroup::Http);
    });
}

void EngineVekClient::GetFeatures(const ClientDeviceInfoRequestV2DTO& deviceInfo,
                                  Delegate<const DeviceFeaturesResponseV2&> onSuccess,
                                  Delegate<std::optional<int>> onFail) {
    Post("DeviceFeaturesV2/GetFeatureList", ToJson(deviceInfo).Dump(),
         {this, [=](const HttpAnswer& answer) {
              const bool answered = answer.outcome == HttpAnswer::Outcome::Answered;
              // The caller gets the HTTP status if the server answered, and no number if no answer
              // came.
              if (!answer.Succeeded()) return onFail(answered ? std::optional(answer.status) : std::nullopt);
              DeviceFeaturesResponseV2 response;
              // A body that can't be read is only logged. `onSuccess` still follows, with default
              // values for whatever was not read.
              try {
                  FromJson(Json::Parse(Unpacked(answer)), response);
              } catch (const std::exception& error) {
                  Log::ex("Downloading features exception", error);
              }
              onSuccess(response);
          }});
}

void EngineVekClient::Connect() {
    OnStartConnecting();
}

void EngineVekClient::Disconnect() {
    WriteLog("Disconnect", false);
    // Forgets a gap that began before, so that its length isn't measured up to some later
    // connection.
    withoutEventsSince.reset();
    {
        const std::scoped_lock guard(eventLock);
        if (eventConnection) eventConnection->Stop();
    }
    OnDisconnected.RaiseEach();
}

std::int64_t EngineVekClient::AverageOperationMilliseconds() const {
    const std::scoped_lock guard(durationsLock);
    std::int64_t sum = 0;
    for (std::int64_t duration : timeOperationResponseDurations)
        sum += duration;
    const auto count = static_cast<std::int64_t>(timeOperationResponseDurations.size());
    // Adds half of the divisor to round to the nearest number instead of down. The durations 40,
    // 41 and 44 have the sum 125: (250 + 3) / 6 gives 42, where 125 / 3 would give 41. There must
    // be at least one duration; ReportExchange adds one before it removes the oldest.
    return (2 * sum + count) / (2 * count);
}

std::int64_t EngineVekClient::LastOperationMilliseconds() const {
    const std::scoped_lock guard(durationsLock);
    return timeOperationResponseDurations.back();
}

// The next requests use the current player's login. False when it can't be written: they then belong to no player.
bool EngineVekClient::RefreshAuthString() {
    std::string current;
    bool isWritten = true;
    try {
        current = AuthStringFactory();
    } catch (const std::exception& error) {
        Log::ex("The login cannot be written", error, LogGroup::Login);
        isWritten = false;
    }
    // After an exception `current` is empty, so the login of the previous player doesn't stay in
    // use. The factory has run before the lock is taken, so other threads wait only for the
    // assignment.
    const std::scoped_lock guard(authLock);
    authString = std::move(current);
    return isWritten;
}

HttpHeaders EngineVekClient::StandardHeaders() {
    const std::scoped_lock guard(authLock);
    return {{"Authdata", authString},
            {"ClientBranch", options.clientBranch},
            {"ClientVersion", options.clientVersion},
            {"Accept-Encoding", "br"},
            // The same for every retry of a request, so that the server carries it out only once.
            {RequestIdHeader, SecureRandom::Hex(16)}};
}

// An operation consists of a start action, the exchange on other threads, and a completion action that queues the rest.
void EngineVekClient::Send(OperationCall call) {
    // Shared, because the copies of the lambdas on several threads all need the same call until
    // its last step has run.
    QueueForegroundTask([this, kept = std::make_shared<OperationCall>(std::move(call))] { Start(kept); });
}

void EngineVekClient::Start(const std::shared_ptr<OperationCall>& call) {
    // Noted here in the foreground, before the work changes threads. The user's id keeps the
    // actions of two players apart, and the turn lets ProcessHeaders recognise a response that was
    // overtaken by a later one.
    call->userId = Session::UserId();
    call->turn = ++lastTurn;
    // Nothing is sent without a login. The response is made up here, so `isNews` is false:
    // ProcessBan would otherwise take the missing ban code as the end of a ban.
    if (!RefreshAuthString())
        return Complete(call,
                        Failed(call->code, static_cast<std::int16_t>(CustomErrorCode::ClientParsingResponseError),
                               "Login", "It cannot be written."),
                        false);
    // Created now, so that the request belongs to this player even if another one logs in.
    OnPool([this, call, awaited = Awaited(), headers = StandardHeaders()] {
        const std::string path = options.deployment.operationPath + "/" + Enumeration::Name(call->code);
        // Every outcome on the pool returns to the foreground this way. ProcessHeaders is
        // evaluated before Complete begins, and its result tells Complete whether the ban state
        // may be updated.
        const auto finish = [this, call](OperationResponse response, HttpHeaders headers) {
            QueueForegroundTask([this, call, response = std::move(response), headers = std::move(headers)] {
                Complete(call, response, ProcessHeaders(headers, call->turn));
            });
        };
        std::vector<std::uint8_t> message;
        try {
            // The outer code is the same for all requests. The operation itself travels as a
            // parameter, and ReadAnswer looks for the same parameter in the response.
            OperationRequest request{Key(CustomOperationCode::ExtendedOperations), call->writeRequest()};
            request.Parameters.Set(Key(CustomParameterCode::RealOperationCode), static_cast<std::int32_t>(call->code));
            message = WireBinaryByteProtocolV16::Serialize(request);
        } catch (const std::exception& error) {
            // Nothing was sent. With empty headers ProcessHeaders returns false, so the
            // maintenance, version and ban states stay as they are.
            return finish(Failed(call->code, static_cast<std::int16_t>(CustomErrorCode::ClientParsingResponseError),
                                 "Request", error.what()),
                          {});
        }
        VekHttpHandler::Exchange exchange{
            .method = "POST", .uri = path, .headers = headers, .body = std::string(message.begin(), message.end())};
        std::optional<LostActions::Attempt> action;
        if (!IsRepeatable(call->code)) {
            // An action is recognised by its player and its exact bytes: for player 7 the key is
            // "7 " and then the body. The id of the attempt replaces the random one from
            // StandardHeaders, so LostActions decides under which id the server sees the action.
            action = lostActions.Begin(std::to_string(call->userId) + " " + *exchange.body);
            for (auto& [name, value] : exchange.headers)
                if (name == RequestIdHeader) value = action->id;
            if (action->isRepeated) exchange.headers.emplace_back("Tried-Again", "1");
        }
        handler->Send(std::move(exchange), [this, call, path, finish, awaited, action](HttpAnswer answer) {
            // The handler's callback only queues this, so that unpacking and parsing take place on
            // the pool.
            OnPool([this, call, path, finish, awaited, action, answer = std::move(answer)] {
                ReportExchange("/" + path, answer.outcome == HttpAnswer::Outcome::Answered, answer.seconds);
                OperationResponse response = ReadAnswer(call->code, path, answer);
                // The action ends when the server has carried it out, now or earlier. After any
                // other result it stays noted, because it may still be tried again.
                if (action && (response.ReturnCode == 0 || Has(response, CustomErrorCode::AlreadyDone)))
                    lostActions.End(*action);
                finish(std::move(response), answer.headers);
            });
        });
    });
}

// Builds a response in the same form as one from the server, so that Complete and HandleFailure
// need no separate path for errors that arise on the client.
OperationResponse EngineVekClient::Failed(ExtendedOperationCode operation, std::int16_t code, const std::string& kind,
                                          const std::string& detail) const {
    OperationResponse response;
    response.OperationCode = Key(CustomOperationCode::ExtendedOperations);
    response.ReturnCode = code;
    response.DebugMessage = "activeUrl=" + GetActiveUri() + "; exceptionType=" + kind + "; detail=" + detail;
    response.Parameters.Set(Key(CustomParameterCode::RealOperationCode), static_cast<std::int32_t>(operation));
    return response;
}

// Tells three failures apart: no answer, a status without success, and a body that can't be read.
// Complete depends on this: without an answer it asks for a reload even after a request that is
// repeatable, and in the other two cases only after an action.
OperationResponse EngineVekClient::ReadAnswer(ExtendedOperationCode code, const std::string& path,
                                              const HttpAnswer& answer) {
    const auto failed = [&](CustomErrorCode error, const std::string& kind, const std::string& detail) {
        return Failed(code, static_cast<std::int16_t>(error), kind, detail);
    };
    if (answer.outcome != HttpAnswer::Outcome::Answered) {
        WriteLog("Operation canceled (non-fatal) op=" + Enumeration::Name(code) + " path=" + path + " " + answer.error,
                 true);
        return failed(CustomErrorCode::ClientOperationCancelled, "OperationCanceled", answer.error);
    }
    if (!answer.Succeeded()) {
        const std::string status = std::to_string(answer.status);
        WriteLog("ClientResponseException op=" + Enumeration::Name(code) + " path=" + path +
                     " activeUrl=" + GetActiveUri() + " exceptionType=HttpStatusCode detail=" + status,
                 true);
        return failed(CustomErrorCode::ClientResponseException, "HttpStatusCode", status);
    }
    // A successful status shows that the server can be reached, so this is the moment to open the
    // event connection or replace a dead one.
    CheckEventHeartBeat();
    try {
        const std::string body = Unpacked(answer);
        // A message may parse and still be something else. It only counts with the common outer
        // code and the parameter that names the real operation.
        const auto response = WireBinaryByteProtocolV16::TryParseOperationResponse(Bytes(body));
        if (response && response->OperationCode == Key(CustomOperationCode::ExtendedOperations) &&
            response->Parameters.Contains(Key(CustomParameterCode::RealOperationCode)))
            return *response;
    } catch (const std::exception& error) {
        return failed(CustomErrorCode::ClientParsingResponseError, "Unpack", error.what());
    }
    return failed(CustomErrorCode::ClientParsingResponseError, "Parse", "The answer is not an operation response.");
}

// The steps enter the dispatcher as one group: the response's handler, `onSuccess`, the changed
// properties, `onSettled`, and the check of the server's state. The caller therefore sees the
// response before its changes are applied, and `onSettled` runs after them.
void EngineVekClient::Complete(const std::shared_ptr<OperationCall>& call, const OperationResponse& response,
                               bool isNews) {
    if (isNews) ProcessBan(response);
    if (!IsLost(response)) {
        // The server can be heard again, so anything missed earlier is reloaded now. AlreadyDone
        // means that an earlier attempt succeeded, and its response with the changes may not have
        // arrived.
        if (mayHaveMissedChanges || Has(response, CustomErrorCode::AlreadyDone)) HandleReturn(true);
    } else if (Has(response, CustomErrorCode::ClientOperationCancelled) || !IsRepeatable(call->code)) {
        // The server may have taken a price. Any response reloads the player's data, so this asks for one at once.
        mayHaveMissedChanges = true;
        // Time itself is left out, or each lost Time request would send the next one.
        if (call->code != ExtendedOperationCode::Time) SendOperationRequest(Operations::TimeOp, {});
    }
    std::vector<std::function<void()>> steps;
    if (response.ReturnCode != 0) {
        HandleFailure(*call, response);
    } else {
        try {
            // The response is read here, but the function that this returns runs later, from the
            // dispatcher. If reading throws, neither it nor `onSuccess` is queued, and the caller
            // hears of a failure instead.
            if (auto handle = call->readResponse(response.Parameters)) steps.push_back(std::move(handle));
            if (call->onSuccess) steps.emplace_back([call] { call->onSuccess(); });
        } catch (const std::exception& error) {
            HandleFailure(*call,
                          Failed(call->code, static_cast<std::int16_t>(CustomErrorCode::ClientParsingResponseError),
                                 "Record", error.what()));
        }
    }
    // Stands outside the branches above, because a response with an error code can carry changes
    // too.
    if (auto apply = ChangesOf(response.Parameters)) steps.push_back(std::move(apply));
    if (response.ReturnCode == 0 && call->onSettled) steps.emplace_back([call] { call->onSettled(); });
    steps.emplace_back([] { CheckServerState(); });
    dispatcher.Enqueue(std::move(steps));
}

void EngineVekClient::HandleFailure(const OperationCall& call, const OperationResponse& response) {
    WriteLog(Enumeration::Name(call.code) + " failed: " + response.DebugMessage, true);
    // Copies the callback and the code, so the task doesn't depend on the two references. It
    // doesn't wait in the dispatcher behind the steps of other responses.
    if (call.onFail) QueueForegroundTask([onFail = call.onFail, code = response.ReturnCode] { onFail(code); });
}

void EngineVekClient::ProcessBan(const OperationResponse& response) {
    // Any response without the ban code lifts the ban. That is why Complete leaves out responses
    // that were overtaken: a late one could undo a newer ban.
    IsBanned = Has(response, CustomErrorCode::AppAuthBanned);
    if (!IsBanned) return;
    const WireValue* until = response.Parameters.Find(Key(CustomParameterCode::BannedTo));
    const auto* seconds = until ? until->As<std::int32_t>() : nullptr;
    // If the end is missing or has another type, the player is banned without a known end.
    BannedUntil = seconds ? std::optional(CustomDate::ToDateTime(*seconds)) : std::nullopt;
}

// Returns an empty function if there are no changes, so callers test it before they queue it. The
// changes are copied, because the function runs after the parameters may be gone.
std::function<void()> EngineVekClient::ChangesOf(const ParameterDictionary& parameters) {
    const WireValue* value = parameters.Find(Key(CustomParameterCode::ChangedProperties));
    const auto* changes = value ? value->As<ParameterDictionary>() : nullptr;
    if (!changes) return {};
    return [changes = *changes] { PropertyChanges::Apply(changes); };
}

// Takes the server's state from the headers: maintenance and version. Called when the game handles the response.
bool EngineVekClient::ProcessHeaders(const HttpHeaders& headers, std::uint64_t turn) {
    // Turns count requests in the order in which they were started. If the response to turn 8 was
    // handled first, the one to turn 7 is ignored, since it may describe an older state.
    if (headers.empty() || turn < newestTurnHeard) return false;
    newestTurnHeard = turn;
    const std::string* until = FindHeader(headers, "Maintenence");
    const std::string* message = FindHeader(headers, "MaintenanceMessage");
    const std::string* version = FindHeader(headers, "VersionStatus");
    // A missing header also says something: a response without it ends the maintenance and clears
    // the message.
    MaintenanceUntil = until ? ReadMaintenanceTime(*until) : std::nullopt;
    MaintenanceMessage = until && message ? *message : "";
    // Without this header the last known status stays. An empty value means Ok, and a name that
    // can't be parsed becomes Unspecified.
    if (!version) return true;
    const auto status = Enumeration::Parse<tolvex::VersionStatus>(*version);
    VersionStatus = version->empty() ? tolvex::VersionStatus::Ok : status.value_or(tolvex::VersionStatus::Unspecified);
    return true;
}

// Called after each response and each failed attempt. Ignores everything except operations. The game is only told about
// lost and restored connections.
void EngineVekClient::ReportExchange(const std::string& path, bool answered, double seconds) {
    if (path.find(options.deployment.operationPath + "/") == std::string::npos) return;
    const bool isTime = path.ends_with("/Time");
    if (!answered) {
        // The first five failures in a row pass without a report. The sixth and each later one
        // report the loss, until an answer sets the count back to 0.
        if (++connectionErrorsCount <= ErrorsOfALostConnection) return;
        return QueueForegroundTask([this, isTime] {
            if (isTime) return HandleServerSilent();
            Disconnect();
            HandleConnectionLost();
        });
    }
    if (isTime) {
        const std::scoped_lock guard(durationsLock);
        // Takes half of the round trip as the time for one way: 0.25 seconds become 250 / 2 = 125
        // milliseconds. Only the last three values are kept, so the average follows the current
        // connection.
        timeOperationResponseDurations.push_back(static_cast<std::int64_t>(seconds * 1000) / 2);
        if (timeOperationResponseDurations.size() > 3) timeOperationResponseDurations.pop_front();
    }
    // The exchange lets only one thread see the count, so a return is handled once. After 3 errors
    // the game hears of the return without a reload, unless changes may have been missed; after 6
    // it always reloads.
    if (const int errors = connectionErrorsCount.exchange(0))
        QueueForegroundTask([this, errors] { HandleReturn(mayHaveMissedChanges || errors > ErrorsOfALostConnection); });
}

void EngineVekClient::HandleReturn(bool resync) {
    // Cleared before the call below, so that a loss noted during that call isn't forgotten.
    mayHaveMissedChanges = false;
    if (resync) Session::Get<LastTold>().moments.clear();
    HandleConnectionRestored(resync);
}

// Reloads the game's data after a long time without events, because the server doesn't send missed events again. `at`
// is the time when the connection changed: a slow game may hear of the loss and the return in the same moment.
void EngineVekClient::HandleEvents(bool arrive, TimeSpan at) {
    if (!arrive) {
        withoutEventsSince = at;
        return OnDisconnected.RaiseEach(); // from now on, the client may miss changes
    }
    const auto since = std::exchange(withoutEventsSince, std::nullopt);
    // With a factor of 1, a gap of 8 seconds only sets `hasReturned`, while 12 seconds lead to a
    // reload. The first connection has no gap before it and does neither. PostEventData uses the
    // flag if the server then says that it was offline.
    hasReturned = since && (at - *since).TotalSeconds() <= SecondsWithoutEventsToReload * options.times.factor;
    if (!since || hasReturned) return;
    // The reload below covers the earlier errors too. Without this, the next answer would make
    // ReportExchange handle the same return again.
    connectionErrorsCount = 0;
    HandleReturn(true);
}

void EngineVekClient::HandlePause(bool paused) {
    if (paused) {
        applicationPauseDateTime = CustomDate::ServerNow();
        return;
    }
    // Without a pause before it, there is no start from which to measure.
    if (!applicationPauseDateTime) return;
    HandleAbsence(ServerDateTime::PassedFrom(*applicationPauseDateTime));
    applicationPauseDateTime.reset();
}

// Also notices that the machine has slept: its clock has then jumped between two frames.
void EngineVekClient::HandleFrame() {
    const DateTime now = DateTime::UtcNow();
    // Stores the new time in the same step, so a jump counts for one frame only. Normal frames are
    // far below the limit; three minutes of sleep exceed it and cause a reload.
    HandleAbsence(now - std::exchange(lastFrame, now));
    dispatcher.Run(World::Current().GetTime().RealDelta());
}

void EngineVekClient::HandleAbsence(TimeSpan time) {
    // An absence of exactly two minutes is not yet long enough. HandlePause and HandleFrame both
    // measure against this limit.
    if (time.TotalMinutes() <= MinutesAwayToReload) return;
    Log::i("Reloading game data, since application was on the background for " + std::to_string(time.TotalMinutes()));
    QueueForegroundTask([this] {
        connectionErrorsCount = 0;
        HandleReturn(true);
    });
}

void EngineVekClient::CheckEventHeartBeat() {
    // Reads the login anew at each call. The connection gets this function too, and so sees the
    // login of that moment instead of a copy from its creation.
    const auto authdata = [this] {
        const std::scoped_lock guard(authLock);
        return authString;
    };
    const std::string current = authdata();
    // Without a login there is no player to receive events for.
    if (current.find_first_not_of(" \t") == std::string::npos) return;
    // Several pool threads may read answers at once. The lock joins the test and the replacement,
    // so that two threads don't each open a connection.
    const std::scoped_lock guard(eventLock);
    // A late response may have opened a connection for a player who has left.
    if (eventConnection && !eventConnection->IsStopped() && !eventConnection->IsForeignTo(current) &&
        !eventConnection->IsStuck(SecondsToReplaceStuckConnection * options.times.factor))
        return;
    WriteLog("Connect to server events", false);
    // The old connection stops before the new one starts, or both could deliver events.
    if (eventConnection) eventConnection->Stop();
    eventConnection = std::make_shared<VekClientEventConnection>(
        *webSockets,
        VekClientEventConnection::Surroundings{
            .origin = [this] { return handler->ServerSetup()->OriginAdress; },
            .authdata = authdata,
            .message = [this](const std::string& message) { PostEventData(message); },
            .changed =
                [this](bool open) {
                    QueueForegroundTask([this, open, at = DeviceClock::Uptime()] { HandleEvents(open, at); });
                },
            .log = [](std::string text) { WriteLog(std::move(text), false); },
            .logError = [](std::string text) { WriteLog(std::move(text), true); },
            .after = [this](double seconds,
                            std::function<void()> action) { transport->After(seconds, std::move(action)); },
            .pause = 1 * options.times.factor});
    eventConnection->ConnectEvents();
}

void EngineVekClient::PostEventData(const std::string& message) {
    const auto event = WireBinaryByteProtocolV16::TryParseEventData(Bytes(message));
    if (!event) return WriteLog("An event could not be read.", true);
    const auto code = static_cast<CustomEventCode>(event->Code);
    WriteLog(Enumeration::Name(code), false);
    // The server was offline, so it can't repeat what this game has missed.
    if (code == CustomEventCode::GameServerOffline)
        return QueueForegroundTask([this] {
            // A short gap was let pass by HandleEvents without a reload, which is not enough if
            // the server itself was offline. The exchange clears the flag, so a second such event
            // doesn't reload again.
            if (std::exchange(hasReturned, false)) HandleReturn(true);
        });
    // As in Complete, the steps are queued as one group. The changes come first, so that
    // subscribers to the event already find the new values.
    std::vector<std::function<void()>> steps;
    if (code == CustomEventCode::CustomPropertiesChanged)
        steps.emplace_back([parameters = event->Parameters] { PropertyChanges::Apply(parameters); });
    if (auto apply = ChangesOf(event->Parameters)) steps.push_back(std::move(apply));
    steps.emplace_back([code, parameters = event->Parameters] { CustomNetwork::OnEvent(code, parameters); });
    dispatcher.Enqueue(std::move(steps));
}

void EngineVekClient::Post(const std::string& path, std::string json, Delegate<const HttpAnswer&> done) {
    // Unlike Start, this goes on if the login can't be written; the request then has an empty
    // Authdata header.
    RefreshAuthString();
    HttpHeaders headers = StandardHeaders();
    headers.emplace_back("Content-Type", "application/json");
    handler->Send(
        {.method = "POST", .uri = path, .headers = std::move(headers), .body = std::move(json), .progress = {}},
        [this, done = std::move(done), turn = ++lastTurn, awaited = Awaited()](HttpAnswer answer) {
            QueueForegroundTask([this, done, turn, answer = std::make_shared<HttpAnswer>(std::move(answer))] {
                if (answer->outcome == HttpAnswer::Outcome::Answered) ProcessHeaders(answer->headers, turn);
                // Runs after every outcome, so the callback must check the answer itself, as
                // GetFeatures does.
                done(*answer);
            });
        });
}

// The state of one load, shared by its two tries and the lambdas on their way between threads.
struct EngineVekClient::Download {
    std::string name;
    std::string url;
    // Runs on the pool. A null result or an exception makes the try fail.
    Decode decode;
    Decoded done;
    Progress progress;
    bool isSecondTry = false;
    Awaited awaited{};
};

void EngineVekClient::LoadResource(std::string name, std::string url, Decode decode, Decoded done, Progress progress) {
    // Fetch finishes on the pool, so the caller's callback is wrapped to run in the foreground.
    const Decoded queued = [this, done = std::move(done)](const std::shared_ptr<void>& value,
                                                          const std::string& version) {
        QueueForegroundTask([=] { done(value, version); });
    };
    // The name also identifies the copy in the cache, so one that isn't plain is refused before
    // the cache or the server sees it. The caller still gets its callback, with null and version
    // "0".
    if (!Files::IsPlainName(name)) {
        WriteLog("There can be no resource " + name, true);
        return queued(nullptr, "0");
    }
    auto download = std::make_shared<Download>(
        Download{std::move(name), std::move(url), std::move(decode), queued, std::move(progress)});
    RefreshAuthString();
    OnPool([this, download] { Fetch(download, cache.Version(download->name)); });
}

// Caches a response. If this fails, the game still uses the response, and fetches it again the next time.
void EngineVekClient::Keep(const std::string& name, const HttpAnswer& answer) {
    try {
        cache.Write(name, answer);
    } catch (const std::exception& error) {
        WriteLog("The copy of " + name + " could not be kept. " + error.what(), true);
    }
}

// Tells the server which version is cached. After a success the new body is used; after any other
// outcome the cached copy is used, if there is one.
void EngineVekClient::Fetch(const std::shared_ptr<Download>& download, const std::string& version) {
    VekHttpHandler::Exchange exchange{
        .uri = download->url + "?version=" + version, .headers = StandardHeaders(), .progress = download->progress};
    handler->Send(std::move(exchange), [this, download, turn = ++lastTurn](HttpAnswer answer) {
        OnPool([this, download, turn, answer = std::move(answer)] {
            if (answer.outcome == HttpAnswer::Outcome::Answered)
                QueueForegroundTask([this, turn, headers = answer.headers] { ProcessHeaders(headers, turn); });
            std::shared_ptr<void> value;
            std::string version;
            try {
                if (answer.Succeeded()) {
                    version = ResponseCache::VersionOf(answer);
                    // Decoding comes before Keep, so a body that makes it throw doesn't replace
                    // the cached copy.
                    value = download->decode(Unpacked(answer));
                    Keep(download->name, answer);
                } else if (const auto bytes = cache.Read(download->name)) {
                    version = cache.Version(download->name);
                    value = download->decode(*bytes);
                }
            } catch (const std::exception& error) {
                WriteLog("Loading failed with error " + std::string(error.what()) + "\nretrying", true);
            }
            if (value) return download->done(value, version);
            // The exchange returns false the first time and true afterwards, so there is one more
            // try at most. It sends version "0" instead of the cached one, because the copy may be
            // what could not be decoded.
            if (!std::exchange(download->isSecondTry, true)) return Fetch(download, "0");
            WriteLog("Failed to load " + download->name, true);
            download->done(nullptr, "0");
        });
    });
}

}
