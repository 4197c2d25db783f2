#pragma once

#include "client/foundation/Service.h"
#include "client/link/INetworkService.h"
#include "client/link/OperationErrorHandler.h"

namespace tolvex {

// Whether the player sees why a request failed, after the caller was told.
enum class Failure : bool { IsTold, IsSilent };

// Callbacks for the end of a request. Either `answered` and then `settled`, or `failed`, are called once each.
template<class Response>
struct Answering {
    Delegate<const Response&> answered;
    Delegate<> settled; // some frames later, when the player's state contains the response's changes
    FailCallback failed;
    Failure failure = Failure::IsTold;
    std::shared_ptr<const void> during; // a loading cover or a lock, released at the very end
};

// Sends a request to the server. All features use it:
//   Ask(Operations::FriendsOp, {.UserId = id}, {.answered = {this, &FriendsController::HandleFriends}, .during = cover});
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

// For callers that only need the response, such as a page of a list: Ask(…, page.Takes(&GetHighscoresResponse::List));
template<class Request, class Response>
void Ask(const Operation<Request, Response>& operation, std::type_identity_t<Request> request,
         std::type_identity_t<Delegate<const Response&>> answered) {
    Ask(operation, std::move(request), Answering<Response>{.answered = std::move(answered)});
}

}
