#pragma once

#include "server/foundation/Adds.h"
#include "server/foundation/Player.h"
#include "shared/enums/CustomErrorCode.h"
#include "shared/enums/CustomEventCode.h"
#include "shared/protocol/Operation.h"
#include "shared/protocol/ServerOperationMapper.h"

#include <algorithm>
#include <exception>
#include <ranges>
#include <vector>

namespace tolvex::server {

// Rejects an operation: its changes are rolled back and the client gets the code.
struct Refusal : std::exception {
    explicit Refusal(CustomErrorCode code) : code(code), text("Refused: " + Enumeration::Name(code)) {}
    const char* what() const noexcept override { return text.c_str(); }
    CustomErrorCode code;
    std::string text;
};

// The handlers of all operations. Each feature defines its own:
//
//   static const Handles startTraining(
//       Operations::StartTrainingOp,
//       [](Player& player, const StartTrainingRequest& request, StartTrainingResponse& response) { … });
//
// Any exception except Refusal returns the operation's own error code.
class OperationTable {
public:
    using Handler = std::function<ParameterDictionary(Player&, const ParameterDictionary& request)>;

    static void Add(ExtendedOperationCode code, Handler handler);
    static const Handler* Find(ExtendedOperationCode code);
};

// The first of the ids or names that a request asks about, each once. Everybody waits while the server answers one
// player, so nobody can ask about thousands.
template<std::ranges::input_range Asked>
auto FewOf(const Asked& asked) {
    constexpr std::size_t most = 200;
    std::vector<std::ranges::range_value_t<Asked>> few;
    for (const auto& one : asked) {
        if (few.size() == most) break;
        if (std::ranges::find(few, one) == few.end()) few.push_back(one);
    }
    return few;
}

template<class Request, class Response>
struct Handles {
    using Function = void (*)(Player&, const Request&, Response&);

    Handles(const Operation<Request, Response>& operation, std::type_identity_t<Function> handle) {
        OperationTable::Add(operation.Code(), [handle](Player& player, const ParameterDictionary& parameters) {
            const auto request = ServerOperationMapper::Get<Request>(parameters);
            Response response;
            handle(player, request, response);
            EndRequest(player);
            return ServerOperationMapper::ToDictionary(response);
        });
    }
};

}
