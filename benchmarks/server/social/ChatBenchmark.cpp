/*
 * Measures how long one transaction that posts a chat message takes when one or a thousand
 * connections are open. The setup starts a server on a temporary folder and then adds, for each
 * listener, an account that joins the channel and a socket that only counts the bytes sent to it.
 * The timed loop posts as the account that was added last. After the loop, a socket that received
 * nothing turns the result into an error.
 */
#include "base/core/Process.h"
#include "server/foundation/GameServer.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Transaction.h"
#include "server/social/Chat.h"
#include "shared/messages/Chat.h"
#include "shared/messages/Operations.h"
#include "support/Folders.h"
#include "support/TempFolder.h"

#include <benchmark/benchmark.h>

namespace tolvex::server {
namespace {

// Sends one message to all listeners.
void MessageToAll(benchmark::State& state) {
    struct Listener : EventSocket {
        void Send(std::string message) override { heard += message.size(); }
        void Close() override {}
        std::size_t heard = 0;
    };
    Process process;
    const TempFolder folder;
    GameServer server({.dataFolder = folder.Path(), .shareFolder = InBuild("share")});
    const auto transact = [&](auto act) { server.Transact(INT32_MAX, act); };
    auto& connections = const_cast<Connections&>(server.Online());
    std::vector<std::shared_ptr<Listener>> listeners;
    JoinChatChannelRequest everybody;
    everybody.Channels = {std::string(Chat::Everybody)};
    std::int64_t speaker = 0;
    for (std::int64_t i = 0; i < state.range(0); ++i) {
        const std::string login = "listener" + std::to_string(i);
        // The account is stored under the login plus "Guest", while the authdata of the socket
        // below carries the login without it. Adding and joining share one transaction, and the
        // connection is opened after it.
        transact([&](Transaction& asked) {
            speaker = server.GetStore().AddAccount(login + "Guest", asked.Now());
            (*OperationTable::Find(Operations::JoinChatChannelOp.Code()))(
                asked.PlayerOf(speaker), ServerOperationMapper::ToDictionary(everybody));
        });
        auto& listener = *listeners.emplace_back(std::make_shared<Listener>());
        listener.authdata = "0|device|" + login + "|token|||";
        connections.Open(listeners.back());
    }
    for (auto _ : state)
        transact([&](Transaction& said) {
            Chat::Post(said, speaker, std::string(Chat::Everybody), "Our heavyweight is on a diet.");
        });
    // Checked after the timed loop, so it costs no measured time.
    for (const auto& listener : listeners)
        if (listener->heard == 0) state.SkipWithError("Somebody heard nothing.");
}

BENCHMARK(MessageToAll)->Arg(1)->Arg(1000)->Unit(benchmark::kMicrosecond);

}
}
