/*
 * Takes each HTTP request through the levers to a download, an operation or the list of blocked
 * features, and sends events over the open sockets. An operation is parsed, its login checked, and
 * its handler run in a store transaction by CarryOut; the serialized response is kept under the
 * request's id, so that a repeat gets the same answer without a second run. Events for other
 * players gather in `pushes` while the work runs and go out after the transaction, or are dropped
 * if it failed. The levers are shared by all requests and can replace, delay or cut answers.
 */
#include "server/GameServer.h"

#include "base/core/CustomDate.h"
#include "base/core/Errors.h"
#include "base/core/Files.h"
#include "server/Certificate.h"
#include "server/Operations.h"
#include "server/PlayerState.h"
#include "server/operations/SignIn.h"
#include "shared/data/Storage.h"
#include "shared/enums/CustomOperationCode.h"
#include "shared/enums/CustomParameterCode.h"
#include "shared/messages/ChangeProperties.h"
#include "shared/messages/DeviceFeatures.h"
#include "shared/protocol/WireBinaryByteProtocolV16.h"
#include "shared/tables/DeviceInfoGSI.h"

#include <iostream>
#include <span>

namespace tolvex::server {

namespace {

constexpr std::string_view OperationFolder = "/GameRequest/";

template<class Code>
constexpr std::uint8_t Key(Code code) {
    return static_cast<std::uint8_t>(code);
}

std::string ToText(const std::vector<std::uint8_t>& bytes) {
    return {bytes.begin(), bytes.end()};
}

// The certificate and its key must exist before the server is constructed with their paths.
HttpServer StartNetwork(const GameServer::Options& options, HttpServer::Handlers handlers) {
    const auto certificate = options.dataFolder / "certificate.pem";
    const auto key = options.dataFolder / "certificate.key";
    EnsureCertificate(certificate, key);
    return {options.port, certificate, key, std::move(handlers)};
}

// Hands the folder back so that the constructor can create it within its initializer list, before
// the store opens its file there.
std::filesystem::path Made(const std::filesystem::path& folder) {
    std::filesystem::create_directories(folder);
    return folder;
}

// A number, a text or a list of them, as a lever names it.
WireValue ToWire(const Json& json) {
    if (json.IsBool()) return json.AsBool();
    // Whole numbers are tested before numbers in general, or 5 would go out as a double instead of
    // an int32.
    if (json.IsWhole()) return static_cast<std::int32_t>(json.AsInteger());
    if (json.IsNumber()) return json.AsDouble();
    if (json.IsText()) return json.AsText();
    if (json.IsNull()) return {};
    if (json.IsObject()) {
        ParameterDictionary parameters;
        // Member names are parameter keys in digits: {"5": "x"} sets parameter 5 to "x". A name
        // that doesn't begin with a number makes stoi throw, which PullLevers answers with 400.
        for (const auto& [name, value] : json.Members())
            parameters.Set(static_cast<std::uint8_t>(std::stoi(name)), ToWire(value));
        return parameters;
    }
    WireValue::ObjectArray elements;
    for (const Json& element : json.Elements())
        elements.push_back(ToWire(element));
    return elements;
}

// The operation code is ExtendedOperations for every failure, so the operation that was really
// asked for travels as a parameter.
OperationResponse Failure(ExtendedOperationCode operation, std::int16_t code, std::string message) {
    OperationResponse response{.OperationCode = Key(CustomOperationCode::ExtendedOperations),
                               .ReturnCode = code,
                               .DebugMessage = std::move(message)};
    response.Parameters.Set(Key(CustomParameterCode::RealOperationCode), static_cast<std::int32_t>(operation));
    return response;
}

// What the game asks before it has an account.
bool IsForEverybody(ExtendedOperationCode code) {
    using enum ExtendedOperationCode;
    return code == Time || code == UserInfo || code == GetEmailOtp || code == VerifyEmailWithOtp;
}

// What the table of features turns off.
DeviceFeaturesResponseV2 FindBlockedFeatures() {
    DeviceFeaturesResponseV2 response;
    for (const auto [feature, row] : Storage::GetGrid<DeviceInfoGSI>()->Values())
        if (!row->Enabled) response.BlockedFeatures.emplace_back(feature);
    return response;
}

}

GameServer::GameServer(const Options& options)
    : options(options),
      store(Made(options.dataFolder) / "server.db"),
      downloads(options.shareFolder),
      network(StartNetwork(
          options,
          {
              .request = [this](const Request& request, const Responder& respond) { HandleRequest(request, respond); },
              .opened = [this](const std::shared_ptr<EventSocket>& socket) { sockets.insert(socket); },
              .closed = [this](const std::shared_ptr<EventSocket>& socket) { sockets.erase(socket); },
          })) {
    // The server reads the same file that clients download as /SyncStorage, so both work with the
    // same tables. Without it there is no start.
    const auto data = Files::Read(options.shareFolder / "data" / "storage.blob");
    if (!data) throw std::runtime_error("There is no static data in " + options.shareFolder.string());
    Storage::LoadStorageData(*data, 1);
}

void GameServer::Begin(Player& player) {
    const auto settings = Files::Read(options.dataFolder / "settings.json");
    // Without a settings file the tutorial counts as done. The file is read for each new account,
    // so an edit holds from the next one on.
    const bool tutorialDone = !settings || Json::Parse(*settings)["tutorialDone"].AsBool();
    BeginAccount(player, player.Account().login.starts_with("veteran") ? Beginning::Seasoned : Beginning::New,
                 tutorialDone);
}

void GameServer::SendMail(const std::string& address, const std::string& text) const {
    Files::Write(options.dataFolder / "mail.txt", "To " + address + ":\n" + text + "\n", Files::Readers::OnlyTheUser);
}

DateTime GameServer::Now() const {
    // The lever counts in seconds: 3600 puts the server an hour ahead of the real time.
    return DateTime::UtcNow() + TimeSpan{levers.clock * TimeSpan::TicksPerSecond};
}
std::int32_t GameServer::CustomNow() const {
    return CustomDate::ToCustomDate(Now());
}

void GameServer::HandleRequest(const Request& request, const Responder& respond) {
    if (request.path == "/levers") return PullLevers(request, respond);
    // Catch uses up one of the lever's times, so it is called once and its result kept. "/levers"
    // itself is handled before, so that no lever can block the way to reset them.
    const bool caught = levers.Catch(request.path);
    if (caught && levers.silent) return;
    if (caught && levers.close) return respond.Close();

    // Everything is captured by value because a delayed answer runs after this method has
    // returned, when other levers may have been pulled. Respond, however, reads the levers of that
    // later moment.
    const auto answer = [this, request, respond, caught, pulled = levers] {
        Answer made;
        // A forced status goes before everything else, so the operation is not carried out at all.
        // A 304 must not have a body.
        if (caught && pulled.status)
            made = {.status = *pulled.status,
                    .contentType = "text/plain",
                    .body = *pulled.status == 304 ? "" : "A lever was pulled."};
        else if (auto download = downloads.Find(request))
            made = std::move(*download);
        else if (request.path.starts_with(OperationFolder))
            made = Operate(request, caught ? pulled.code : std::nullopt);
        else if (request.path == "/DeviceFeaturesV2/GetFeatureList")
            made = {.contentType = "application/json", .body = ToJson(FindBlockedFeatures()).Dump()};
        else
            made = {.status = 404, .contentType = "text/plain", .body = "There is nothing here."};
        if (caught) made.sentPart = pulled.sentPart;
        if (caught && !pulled.location.empty()) made.headers.emplace_back("Location", pulled.location);
        Respond(std::move(made), respond);
    };
    // The lever is in milliseconds: 1500 becomes 1.5. Dividing by 1000 as an integer would lose
    // the half second.
    if (caught && levers.delay > 0)
        network.After(levers.delay / 1000.0, answer);
    else
        answer();
}

void GameServer::PullLevers(const Request& request, const Responder& respond) {
    try {
        levers = Levers::Parse(request.body);
        // Taking the push out of the levers makes it happen once. If Parse throws, the old levers
        // stay in force.
        if (const auto push = std::exchange(levers.push, std::nullopt)) {
            const WireValue parameters = ToWire(push->parameters);
            const auto* dictionary = parameters.As<ParameterDictionary>();
            SendEvent(push->to, push->code, dictionary ? *dictionary : ParameterDictionary());
        }
        Respond({.contentType = "text/plain"}, respond);
    } catch (const std::exception& error) {
        respond({.status = 400, .contentType = "text/plain", .body = error.what()});
    }
}

void GameServer::Respond(Answer answer, const Responder& respond) {
    if (!levers.maintenance.empty()) {
        answer.headers.emplace_back("Maintenence", levers.maintenance);
        answer.headers.emplace_back("MaintenanceMessage", levers.maintenanceMessage);
    }
    answer.headers.emplace_back("VersionStatus", levers.version);
    respond(std::move(answer));
}

// A malformed operation ends in HTTP 400 and an unreadable login in 401. Later failures are
// answers in the game's own protocol, with a return code.
Answer GameServer::Operate(const Request& request, std::optional<int> forcedCode) {
    const auto code = Enumeration::Parse<ExtendedOperationCode>(request.path.substr(OperationFolder.size()));
    const auto* bytes = reinterpret_cast<const std::uint8_t*>(request.body.data());
    const auto message = WireBinaryByteProtocolV16::TryParseOperationRequest({bytes, request.body.size()});
    if (!code || !message) return {.status = 400, .contentType = "text/plain", .body = "This is no operation."};

    AuthData login;
    try {
        login = AuthData::Parse(request.authdata);
        login.Validate();
    } catch (const std::exception& error) {
        return {.status = 401, .contentType = "text/plain", .body = error.what()};
    }

    std::string answer;
    // A request without an id is never looked up or kept, so sending it again carries it out
    // again.
    const auto held = request.requestId.empty() ? std::nullopt : store.FindAnswer(login.CacheKey(), request.requestId);
    if (held) {
        answer = *held;
    } else {
        OperationResponse response;
        try {
            store.InTransaction([&] {
                response = forcedCode ? Failure(*code, static_cast<std::int16_t>(*forcedCode), "A lever was pulled.")
                                      : CarryOut(login, *code, message->Parameters);
                answer = ToText(WireBinaryByteProtocolV16::Serialize(response));
                // The answer is kept in the same transaction as the work, so that the two belong
                // together. A thrown failure never gets here and a repeat tries again, but a
                // returned one, such as a ban or a forced code, is kept.
                if (!request.requestId.empty()) store.KeepAnswer(login.CacheKey(), request.requestId, answer);
            });
        } catch (const Refusal& refusal) {
            response = Failure(*code, static_cast<std::int16_t>(refusal.code), Enumeration::Name(refusal.code));
        } catch (const std::exception& error) {
            std::cerr << Enumeration::Name(*code) << ": " << error.what() << '\n';
            // An unexpected error gets the operation's own error code, or InvalidOperation if the
            // operation isn't found.
            const BaseOperation* operation = BaseOperation::Find(*code);
            response = Failure(
                *code,
                static_cast<std::int16_t>(operation ? operation->ErrorCode() : CustomErrorCode::InvalidOperation),
                error.what());
        }
        // Events of failed work would tell others of something that didn't happen.
        if (response.ReturnCode != 0) pushes.clear();
        answer = ToText(WireBinaryByteProtocolV16::Serialize(response));
        SendPushes();
    }

    Answer made;
    const Packing packing = PackingOf(request.acceptEncoding);
    // Packed only now, because the kept answer is plain and a repeat may accept another packing.
    made.body = Pack(answer, packing, 4);
    if (packing != Packing::None) made.headers.emplace_back("Content-Encoding", NameOf(packing));
    return made;
}

OperationResponse GameServer::CarryOut(const AuthData& login, ExtendedOperationCode code,
                                       const ParameterDictionary& parameters) {
    if (levers.ban) {
        OperationResponse response = Failure(code, static_cast<std::int16_t>(CustomErrorCode::AppAuthBanned), "Banned");
        // A ban of 0 lasts for ever and is sent without an end.
        if (*levers.ban > 0) response.Parameters.Set(Key(CustomParameterCode::BannedTo), *levers.ban);
        return response;
    }
    const auto* handler = OperationTable::Find(code);
    if (!handler) throw Refusal(CustomErrorCode::InvalidOperation);

    // The refusals thrown from here on become return codes in Operate. The login is checked before
    // the account is looked up or made.
    if (!IsGenuine(store, login)) throw Refusal(CustomErrorCode::AppAuthSecretExpired);
    auto account = store.FindAccount(login.CacheKey());
    if (!account && !IsForEverybody(code)) throw Refusal(CustomErrorCode::AppAuthFailedNoUser);
    // Only UserInfo creates an account. The other operations open to everybody run with an empty
    // one.
    if (!account && code == ExtendedOperationCode::UserInfo) account = store.AddAccount(login.CacheKey(), CustomNow());

    Player player(*this, store, account.value_or(Store::Account{}));
    OperationResponse response{.OperationCode = Key(CustomOperationCode::ExtendedOperations)};
    response.Parameters = (*handler)(player, parameters);
    // Set after the handler, whose result replaces the whole dictionary.
    response.Parameters.Set(Key(CustomParameterCode::RealOperationCode), static_cast<std::int32_t>(code));
    ParameterDictionary changes;
    // A null means that the member hasn't changed, so only the others reach the client.
    for (const auto& [member, value] : ServerOperationMapper::ToDictionary(player.Changes))
        if (!value.IsNull()) changes.Add(member, value);
    if (!changes.Empty()) response.Parameters.Set(Key(CustomParameterCode::ChangedProperties), changes);
    // Comes after the handler, so one that throws writes nothing here.
    player.Write();
    return response;
}

void GameServer::SendPushes() {
    // The list is emptied before sending, so no event goes out twice. Those for an account without
    // an open socket are lost.
    for (const PendingPush& push : std::exchange(pushes, {})) {
        const auto message = ToText(
            WireBinaryByteProtocolV16::Serialize(EventData{static_cast<std::uint8_t>(push.code), push.parameters}));
        for (const auto& socket : sockets) {
            const AuthData login = AuthData::Parse(socket->authdata);
            // The account is looked up at the time of sending, because a login can move to another
            // account while its socket stays open.
            const auto account = store.FindAccount(login.CacheKey());
            if (account && account->id == push.account && IsGenuine(store, login)) socket->Send(message);
        }
    }
}

// Picks sockets by login id, not by account as SendPushes does. An empty login reaches all of
// them.
void GameServer::SendEvent(const std::string& login, int code, const ParameterDictionary& parameters) {
    const auto message =
        ToText(WireBinaryByteProtocolV16::Serialize(EventData{static_cast<std::uint8_t>(code), parameters}));
    for (const auto& socket : sockets)
        if (login.empty() || AuthData::Parse(socket->authdata).LoginId == login) socket->Send(message);
}

}
