#pragma once

#include "client/foundation/Service.h"
#include "client/link/INetworkService.h"
#include "client/link/OperationErrorHandler.h"

namespace tolvex {

// Whether the player is told why something failed, after the caller.
enum class Failure : bool { IsTold, IsSilent };

// What follows a question to the server. `answered` and then `settled`, or else `failed`, are called once each.
template<class Response>
struct Answering {
    Delegate<const Response&> answered;
    Delegate<> settled; // some frames later, when the player's state holds what the answer changed
    FailCallback failed;
    Failure failure = Failure::IsTold;
    std::shared_ptr<const void> during; // a cover or a lock, let go when all is over
};

// The one way to ask the server for something:
//   Ask(Operations::UnlockTalentOp, {.TalentId = id}, {.answered = {this, &Talents::Unlocked}, .during = cover});
template<class Request, class Response>
void Ask(const Operation<Request, Response>& operation, std::type_identity_t<Request> request = {},
         std::type_identity_t<Answering<Response>> then = {}) {
    const auto kept = std::make_shared<Answering<Response>>(std::move(then));
    const auto tell = [kept](std::int16_t errorCode) {
        kept->failed(errorCode);
        if (kept->failure == Failure::IsTold) OperationErrorHandler::SimpleMessageShowPopup(errorCode);
    };
    Service::Get<INetworkService>().SendOperationRequest(operation, std::move(request), kept->answered, {kept, tell},
                                                         {}, {kept, [kept] { kept->settled(); }});
}

// For whoever needs the answer alone, as the page of a list does: Ask(…, page.Takes(&GetHighscoresResponse::List));
template<class Request, class Response>
void Ask(const Operation<Request, Response>& operation, std::type_identity_t<Request> request,
         std::type_identity_t<Delegate<const Response&>> answered) {
    Ask(operation, std::move(request), Answering<Response>{.answered = std::move(answered)});
}

}
