#pragma once

#include "server/Player.h"
#include "shared/enums/CustomErrorCode.h"
#include "shared/enums/CustomEventCode.h"
#include "shared/enums/ExtendedOperationCode.h"
#include "shared/protocol/ServerOperationMapper.h"

#include <exception>

namespace tolvex::server {

// An operation says no: nothing of it stays, and the client hears the code.
struct Refusal : std::exception {
    explicit Refusal(CustomErrorCode code) : code(code) {}
    const char* what() const noexcept override { return "The operation was refused."; }
    CustomErrorCode code;
};

// How the server carries out each operation. A feature's file lists its own:
//
//   static const Handles<Operations::StartTraining> startTraining([](Player& player, const StartTrainingRequest& request,
//                                                                    StartTrainingResponse& response) { … });
class OperationTable {
public:
    using Handler = std::function<ParameterDictionary(Player&, const ParameterDictionary& request)>;

    static void Add(ExtendedOperationCode code, Handler handler);
    static const Handler* Find(ExtendedOperationCode code);
};

template<class Operation>
struct Handles {
    using Request = typename Operation::Request;
    using Response = typename Operation::Response;

    explicit Handles(void (*handle)(Player&, const Request&, Response&)) {
        OperationTable::Add(Operation::Code, [handle](Player& player, const ParameterDictionary& parameters) {
            const auto request = ServerOperationMapper::Get<Request>(parameters);
            Response response;
            handle(player, request, response);
            return ServerOperationMapper::ToDictionary(response);
        });
    }
};

}
