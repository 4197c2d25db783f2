#pragma once

#include "client/link/Ask.h"

#include <functional>

namespace tolvex {

// Sends a request about the player's cards, and covers the screen even if it only loads new ones. `after` runs when the
// player's state is updated; then `done` receives whether it worked.
template<class Request, class Response>
void CardOrder(const Operation<Request, Response>& operation, std::type_identity_t<Request> request,
               const Delegate<bool>& done, std::type_identity_t<std::function<void(const Response&)>> after = {}) {
    struct Order {
        Delegate<bool> done;
        std::function<void(const Response&)> after;
        Response response;
        void Answered(const Response& given) { response = given; }
        void Settled() {
            if (after) after(response);
            done(true);
        }
        void Failed(std::int16_t) { done(false); }
    };
    const auto order = std::make_shared<Order>(Order{done, std::move(after), {}});
    Ask(operation, std::move(request),
        {.answered = {order, &Order::Answered},
         .settled = {order, &Order::Settled},
         .failed = {order, &Order::Failed},
         .during = CoverWithLoading()});
}

}
