#pragma once

#include "base/core/Delegate.h"
#include "base/core/Json.h"

#include <string>

namespace tolvex {

// Requests to partners' services: help desk, advertisements, payment. `path` names the partner and the step:
// "HelpDesk/Articles". `done` is called once, on the main thread; with null when no response came or the partner
// refused.
namespace PartnerLink {

// Makes one attempt in the background, without the player's login.
void Ask(const std::string& path, const Json& question, const Delegate<const Json*>& done = {});
// For partners that confirm the player's payments or actions to the game server. Sends the player's login, and retries
// as long as other requests of the game.
void AskAsPlayer(const std::string& path, const Json& question, const Delegate<const Json*>& done);

// AskAsPlayer<PaymentAnswer>("PaymentDesk/Pay", request, …). An unreadable response counts as none.
template<Described Answer, Described Request>
void AskAsPlayer(const std::string& path, const Request& request, const Delegate<const Answer*>& done) {
    const auto kept = std::make_shared<Delegate<const Answer*>>(done);
    AskAsPlayer(path, ToJson(request), {kept, [kept](const Json* told) {
                                            std::optional<Answer> answer;
                                            try {
                                                if (told) answer = FromJson<Answer>(*told);
                                            } catch (const std::exception&) {
                                            }
                                            (*kept)(answer ? &*answer : nullptr);
                                        }});
}

}

}
