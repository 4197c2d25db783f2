#pragma once

#include "base/core/Guarded.h"
#include "client/link/Ask.h"
#include "shared/enums/CustomErrorCode.h"

namespace tolvex {

// For a request that many callers wait for: `done` always runs once, so that nobody waits forever. It gets false if the
// request failed or its response could not be read.
//   Ask(Operations::FriendsOp, {.UserId = id}, ReadFirst<FriendsResponse>({this, &…::HandleFriends}, {this, &…::Tell}));
template<class Response>
Answering<Response> ReadFirst(const Delegate<const Response&>& read, const Delegate<bool>& done,
                              Failure failure = Failure::IsTold) {
    const auto kept = std::make_shared<Delegate<bool>>(done);
    const auto answered = [kept, read, failure](const Response& response) {
        const bool isRead = Guarded("a response", [&] { read(response); });
        (*kept)(isRead);
        if (!isRead && failure == Failure::IsTold)
            OperationErrorHandler::SimpleMessageShowPopup(
                static_cast<std::int16_t>(CustomErrorCode::ClientParsingResponseError));
    };
    return {
        .answered = {kept, answered}, .failed = {kept, [kept](std::int16_t) { (*kept)(false); }}, .failure = failure};
}

}
