/*
 * Feeds arbitrary bytes to the parsers of requests, events and responses. Requests and responses
 * that were read are written and read again by CheckRoundTrip, while Map turns the parameters of
 * events and responses into records and back. Exceptions from writing or mapping are an accepted
 * outcome; a changed message ends the process.
 */
#include "shared/messages/ChangeProperties.h"
#include "shared/messages/Fights.h"
#include "shared/messages/Login.h"
#include "shared/protocol/ServerOperationMapper.h"
#include "shared/protocol/WireBinaryByteProtocolV16.h"

#include <cstdio>
#include <cstdlib>

namespace tolvex {
namespace {

namespace Protocol = WireBinaryByteProtocolV16;

// A message that was read can be written, unless it uses formats that are only read; reading it again must give the
// same result.
template<class Message, class Parse>
void CheckRoundTrip(const Message& message, Parse parse) {
    std::vector<std::uint8_t> bytes;
    try {
        bytes = Protocol::Serialize(message);
    } catch (const std::exception&) {
        return;
    }
    const auto again = parse(bytes);
    // Comparing the bytes of the second writing also works for values such as NaN, which don't
    // equal themselves.
    if (again && Protocol::Serialize(*again) == bytes) return;
    std::fputs("A message changed on its way.\n", stderr);
    // Aborting is what makes the fuzzer record the input as a failure.
    std::abort();
}

template<class T>
void Map(const ParameterDictionary& parameters) {
    try {
        ServerOperationMapper::ToDictionary(ServerOperationMapper::Get<T>(parameters));
    } catch (const std::exception&) {
    }
}

}
}

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    using namespace tolvex;
    const std::span bytes(data, size);
    if (const auto request = Protocol::TryParseOperationRequest(bytes))
        CheckRoundTrip(*request, Protocol::TryParseOperationRequest);
    if (const auto event = Protocol::TryParseEventData(bytes)) Map<ChangePropertiesDTO>(event->Parameters);
    if (const auto response = Protocol::TryParseOperationResponse(bytes)) {
        CheckRoundTrip(*response, Protocol::TryParseOperationResponse);
        // The parity of the return code selects the record, so the input itself decides which one
        // is tried. A negative odd code gives -1, which also counts as true.
        response->ReturnCode % 2 ? Map<LoginBatchResponse>(response->Parameters)
                                 : Map<FightResponse>(response->Parameters);
    }
    return 0;
}
