/*
 * Posts JSON questions to partners' servers and hands the caller either the parsed reply or null.
 * Ask goes straight out over this code's own transport; AskAsPlayer goes through the game's
 * network service. Both end in Tell, which turns an unsuccessful or unreadable answer into null,
 * so callers handle a single kind of failure.
 */
#include "client/partners/PartnerLink.h"

#include "base/core/Awaited.h"
#include "base/core/Errors.h"
#include "base/core/Log.h"
#include "base/core/MainThread.h"
#include "base/core/Process.h"
#include "client/foundation/Service.h"
#include "client/link/HttpTransport.h"
#include "client/link/INetworkService.h"
#include "client/link/VekServerSetupFactory.h"
#include "client/partners/SDKSettings.h"

namespace tolvex {

namespace {

constexpr auto Folder = "Partners/";
constexpr double LongestWait = 10; // in seconds
// 4 shifted left by 20 bits is 4,194,304, that is 4 MiB.
constexpr std::uint64_t LongestAnswer = std::uint64_t{4} << 20;

struct Transport : HttpTransport {
    Transport() : HttpTransport({.trusted = {}, .connectionsPerHost = 16}) {}
};

// The parsed reply lives in this call's frame, so the pointer given to `done` is valid only while
// `done` runs. A receiver that needs the data later must copy it.
void Tell(const std::string& path, const HttpAnswer& answer, const Delegate<const Json*>& done) {
    if (!answer.Succeeded()) {
        Log::i("No answer to " + path + ": " + (answer.status ? std::to_string(answer.status) : answer.error),
               LogGroup::Services);
        return done(nullptr);
    }
    Json told;
    try {
        told = Json::Parse(answer.body);
    } catch (const FormatError& error) {
        Log::w("The partner's answer to " + path + " is unreadable: " + error.what(), LogGroup::Services);
        return done(nullptr);
    }
    done(&told);
}

}

void PartnerLink::Ask(const std::string& path, const Json& question, const Delegate<const Json*>& done) {
    const DeploymentSettings& deployment = DeploymentSettings::Current();
    const std::string& partners = SDKSettings::CurrentSettings().partnersURL;
    Process::Get<Transport>().Send(
        {.method = "POST",
         .url = (partners.empty() ? deployment.liveOrigin : partners) + "/" + Folder + path,
         .headers = {{"Content-Type", "application/json"}},
         .body = question.Dump(),
         .trusted = deployment.trusted,
         .connectLimit = LongestWait,
         .headerLimit = LongestWait,
         .stallLimit = LongestWait,
         .maximumBody = LongestAnswer,
         .progress = {}},
        [path, done, awaited = Awaited()](HttpAnswer answer) {
            // The answer moves into shared storage, so it outlives the transport's callback and
            // copies of the posted lambda don't copy the body.
            MainThread::Post(
                [path, done, kept = std::make_shared<HttpAnswer>(std::move(answer))] { Tell(path, *kept, done); });
        });
}

void PartnerLink::AskAsPlayer(const std::string& path, const Json& question, const Delegate<const Json*>& done) {
    auto* const network = Service::TryGet<INetworkService>();
    // Here `done` runs before AskAsPlayer returns, so callers must have their state ready
    // beforehand.
    if (!network) return done(nullptr);
    const auto kept = std::make_shared<Delegate<const Json*>>(done);
    network->Post(Folder + path, question.Dump(),
                  {kept, [path, kept](const HttpAnswer& answer) { Tell(path, answer, *kept); }});
}

}
