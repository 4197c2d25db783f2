#pragma once

#include "base/core/Delegate.h"
#include "base/core/Json.h"

#include <string>

namespace tolvex {

// Null when there is no answer that can be read.
void SendToDesk(const std::string& path, const Json& wish, const Delegate<const Json*>& done);

// Asks one of the game's partners, who answers beside the game server: AskDesk<PaymentAnswer>("PaymentDesk/Pay", request, …).
// The same as above for his null.
template<Described Answer, Described Request>
void AskDesk(const std::string& path, const Request& request, const Delegate<const Answer*>& done) {
    const auto kept = std::make_shared<Delegate<const Answer*>>(done);
    SendToDesk(path, ToJson(request), {kept, [kept](const Json* told) {
                                           std::optional<Answer> answer;
                                           try {
                                               if (told) answer = FromJson<Answer>(*told);
                                           } catch (const std::exception&) {
                                           }
                                           (*kept)(answer ? &*answer : nullptr);
                                       }});
}

}
