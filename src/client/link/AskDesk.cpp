/*
 * Posts JSON through the game's network client and calls `done` with the parsed answer, or with
 * null if there is no such client, no success or no valid JSON.
 */
#include "client/link/AskDesk.h"

#include "client/foundation/Service.h"
#include "client/link/EngineVekClient.h"

namespace tolvex {

void SendToDesk(const std::string& path, const Json& wish, const Delegate<const Json*>& done) {
    auto* const server = dynamic_cast<EngineVekClient*>(Service::TryGet<INetworkService>());
    if (!server) return done(nullptr);
    const auto kept = std::make_shared<Delegate<const Json*>>(done);
    server->SendPlain({.method = "POST", .uri = path, .headers = {}, .body = wish.Dump(), .progress = {}},
                      {kept, [kept](const HttpAnswer& answer) {
                           if (!answer.Succeeded()) return (*kept)(nullptr);
                           // The pointer is only valid during the callback. The callback runs
                           // outside the `try`, so its own exception can't call it again.
                           Json told;
                           try {
                               told = Json::Parse(answer.body);
                           } catch (const std::exception&) {
                               return (*kept)(nullptr);
                           }
                           (*kept)(&told);
                       }});
}

}
