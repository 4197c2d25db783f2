/*
 * Lets 200 simulated players send HTTP requests to a local server at once and reports how long the
 * answers take. Each player is a chain of callbacks: an answer stores its time and sends that
 * player's next request, so at most 200 requests are under way. One round with a single request
 * per player runs first, and its times are thrown away. The times of all later rounds gather in
 * one list, which is sorted after the last round to read the percentiles.
 */
#include "client/link/HttpTransport.h"
#include "shared/enums/CustomOperationCode.h"
#include "shared/enums/CustomParameterCode.h"
#include "shared/enums/ExtendedOperationCode.h"
#include "shared/protocol/WireBinaryByteProtocolV16.h"
#include "support/LocalServer.h"

#include <algorithm>
#include <atomic>
#include <benchmark/benchmark.h>
#include <latch>
#include <mutex>

namespace tolvex {
namespace {

constexpr int Players = 200;
constexpr int Transports = 8; // threads; the players share their connections

// Players who send the next request as soon as they get a response.
class Crowd {
public:
    explicit Crowd(const LocalServer& server) : url(server.Url() + "/GameRequest/") {
        // 200 / 8 gives 25 connections per transport. AskNext picks the transport by player % 8,
        // which also makes 25 players for each, one per connection.
        for (int i = 0; i < Transports; ++i)
            transports.push_back(std::make_unique<HttpTransport>(
                HttpTransport::Settings{.trusted = server.Certificate(), .connectionsPerHost = Players / Transports}));
    }

    // Each player sends all of these requests in order.
    void Ask(const std::vector<ExtendedOperationCode>& operations) {
        std::latch finished(Players);
        for (int player = 0; player < Players; ++player)
            AskNext(player, operations, 0, finished);
        // The callbacks hold references to the latch and to the operations, so Ask must not return
        // before every chain has ended.
        finished.wait();
    }

    std::vector<double> milliseconds;
    std::atomic<int> failures = 0;

private:
    void AskNext(int player, const std::vector<ExtendedOperationCode>& operations, std::size_t next,
                 std::latch& finished) {
        if (next == operations.size()) return finished.count_down();
        OperationRequest request{static_cast<std::uint8_t>(CustomOperationCode::ExtendedOperations), {}};
        request.Parameters.Set(static_cast<std::uint8_t>(CustomParameterCode::RealOperationCode),
                               static_cast<std::int32_t>(operations[next]));
        const auto body = WireBinaryByteProtocolV16::Serialize(request);
        const std::string name = "player" + std::to_string(player);
        transports[static_cast<std::size_t>(player % Transports)]->Send(
            {.method = "POST",
             .url = url + Enumeration::Name(operations[next]),
             .headers = {{"Authdata", "0|" + name + "|" + name + "|token|||"},
                         {"Request-Id", name + "-" + std::to_string(requests++)},
                         {"Accept-Encoding", "br"}},
             .body = std::string(body.begin(), body.end())},
            [this, player, &operations, next, &finished](const HttpAnswer& answer) {
                // A failed request is counted and timed like the others, and the chain goes on. If
                // it stopped here, the latch would never reach zero and Ask would wait forever.
                if (!answer.Succeeded()) ++failures;
                {
                    // Answers of different transports can arrive on different threads. The guard
                    // ends before AskNext, so nobody waits for the list while a request is sent.
                    const std::scoped_lock guard(lock);
                    milliseconds.push_back(answer.seconds * 1000);
                }
                AskNext(player, operations, next + 1, finished);
            });
    }

    std::string url;
    std::mutex lock;
    std::atomic<int> requests = 0;
    std::vector<std::unique_ptr<HttpTransport>> transports;
};

void TwoHundredPlayersAtOnce(benchmark::State& state) {
    using enum ExtendedOperationCode;
    const LocalServer server;
    Crowd crowd(server);
    crowd.Ask({UserInfo});
    crowd.milliseconds.clear();
    const std::vector<ExtendedOperationCode> visit{Time,       UserInfo, UserCountableItems, GetGyms, GetUserGymInfo,
                                                   LoginBatch, Time,     GetClientData};
    for (auto _ : state)
        crowd.Ask(visit);
    auto& times = crowd.milliseconds;
    std::ranges::sort(times);
    state.SetItemsProcessed(static_cast<std::int64_t>(times.size()));
    // Five rounds of 8 requests by 200 players make 8,000 times: the median is at index 4000, the
    // slowest hundredth begins at 7920.
    state.counters["medianMs"] = times[times.size() / 2];
    state.counters["slowestHundredthMs"] = times[times.size() * 99 / 100];
    state.counters["slowestMs"] = times.back();
    state.counters["failures"] = crowd.failures.load();
}
BENCHMARK(TwoHundredPlayersAtOnce)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(5);

}
}
