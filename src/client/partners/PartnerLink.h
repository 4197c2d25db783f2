#pragma once

#include "base/core/Delegate.h"
#include "base/core/Json.h"

#include <string>

namespace tolvex {

// The way to the services of partners: help desk, advertisements, payment. `path` names partner and step:
// "HelpDesk/Articles". `done` is called once, on the main thread; with null when no answer came or the partner refused.
namespace PartnerLink {

// One attempt beside the game, which goes on whatever becomes of it. Nobody hears of the player's login.
void Ask(const std::string& path, const Json& question, const Delegate<const Json*>& done = {});
// For partners who vouch to the game server for what this player has paid or done: goes there with his login, and is
// tried as long as everything else that the game asks it.
void AskAsPlayer(const std::string& path, const Json& question, const Delegate<const Json*>& done);

// AskAsPlayer<PaymentAnswer>("PaymentDesk/Pay", request, …). An answer that cannot be read is none.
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
