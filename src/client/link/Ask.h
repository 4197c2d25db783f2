#pragma once

#include "client/foundation/PopupHooks.h"
#include "client/foundation/Service.h"
#include "client/link/INetworkService.h"
#include "client/link/LinkHooks.h"
#include "client/link/OperationErrorHandler.h"
#include "shared/protocol/Repeatable.h"

namespace tolvex {

// Whether the player sees why a request failed, after the caller was told. If the request only reads, they see it only
// while the page that they were on is still open: they no longer need its data.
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

// For `during`, if the player doesn't wait for the action. All others are covered with the loading sign, so that nobody
// presses the button again.
inline const std::shared_ptr<const void> InBackground = std::make_shared<char>();

// Sends a request to the server. All features use it:
//   Ask(Operations::FriendsOp, {.UserId = id}, {.answered = {this, &FriendsController::HandleFriends}, .during = cover});
template<class Request, class Response>
void Ask(const Operation<Request, Response>& operation, std::type_identity_t<Request> request = {},
         std::type_identity_t<Answering<Response>> then = {}) {
    const auto kept = std::make_shared<Answering<Response>>(std::move(then));
    const bool isAction = !IsRepeatable(operation.Code());
    if (isAction && !kept->during) kept->during = CoverWithLoading();
    const auto tell = [kept, isAction, page = Ref(OpenPage())](std::int16_t errorCode) {
        const bool concernsPlayer = isAction || page == OpenPage(); // `failed` may close the page
        kept->failed(errorCode);
        if (concernsPlayer && kept->failure == Failure::IsTold)
            OperationErrorHandler::SimpleMessageShowPopup(errorCode);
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
