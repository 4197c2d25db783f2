#pragma once

#include "base/core/DeviceClock.h"
#include "base/core/Files.h"
#include "base/core/Process.h"
#include "server/foundation/GameServer.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Transaction.h"
#include "server/player/Account.h"
#include "server/player/Wallet.h"
#include "shared/data/Storage.h"
#include "shared/protocol/Repeatable.h"
#include "shared/protocol/WireBinaryByteProtocolV16.h"
#include "shared/tables/GameEventGSI.h"
#include "support/Folders.h"
#include "support/TempFolder.h"

#include <gtest/gtest.h>
#include <limits>
#include <map>
#include <optional>
#include <string>
#include <tuple>
#include <utility>

namespace tolvex::server {

// A server in the test's own process, with its database and jobs but without connections. New players have completed
// the tutorial. Time stands still, so that a test has the same result on every day.
struct StoredWorld : testing::Test {
    std::optional<Process> process;
    TempFolder folder;
    std::optional<GameServer> server;
    bool repeatsRequests = true; // see Ask; false for tests with very many requests

    StoredWorld() { DeviceClock::Freeze(DateTime::Utc(2026, 6, 1, 12)); } // a Monday
    ~StoredWorld() override { DeviceClock::Release(); }

    // No job may fail in any test.
    void TearDown() override {
        if (!server) return;
        for (const Jobs::Run& failed : Jobs(*server, server->GetStore().GetDatabase()).PutAside())
            ADD_FAILURE() << failed.Kind << ' ' << failed.Subject << ": " << failed.Error;
    }

    // The next start of an event in this world's first summer. Tests call this before they create the server, to set
    // its clock.
    static DateTime NextBeginOf(GameEventType type) {
        Process process;
        Storage::LoadStorageData(Files::Read(InBuild("share/data/storage.blob")).value(), 1);
        const auto row = Storage::GetGrid<GameEventGSI>()->First(&GameEventGRSI::Type, type);
        return row->GetNextInstance(DateTime::Utc(2026, 6, 1));
    }

    // Starts the server, or restarts it with the same folder, and runs all due jobs.
    GameServer& Open() {
        server.reset();
        process.reset();
        const auto settings = folder / "settings.json";
        if (!std::filesystem::exists(settings)) Files::Write(settings, R"({"tutorialDone": true})");
        if (!makesOwnWorld && !std::filesystem::exists(folder / "server.db"))
            std::filesystem::copy(NewWorld(Files::Read(settings).value()), folder.Path(),
                                  std::filesystem::copy_options::recursive |
                                      std::filesystem::copy_options::overwrite_existing);
        process.emplace();
        server.emplace(OptionsFor(folder.Path()));
        CatchUp();
        return *server;
    }

    void CatchUp() { CatchUp(*server); }

    // Runs one unit of work, like a request or a job, and returns its result.
    template<class F>
    auto Transact(F action) {
        constexpr std::int32_t never = std::numeric_limits<std::int32_t>::max();
        if constexpr (std::is_void_v<std::invoke_result_t<F, Transaction&>>) {
            server->Transact(never, action);
        } else {
            std::optional<std::invoke_result_t<F, Transaction&>> result;
            server->Transact(never, [&](Transaction& tx) { result.emplace(action(tx)); });
            return *std::move(result);
        }
    }

    // How many of an item a manager has.
    std::int32_t Owned(std::int64_t manager, CurrencyType item) {
        return Transact([&](Transaction& tx) { return Wallet::Count(tx.PlayerOf(manager), item); });
    }

    // The response to a manager's request; throws a Refusal. Each request is sent twice, as after a lost response, and
    // the second one must change nothing. Like the client, this repeats the id of requests that aren't repeatable.
    template<class Request, class Response>
    Response Ask(std::int64_t manager, const Operation<Request, Response>& operation,
                 const std::type_identity_t<Request>& request) {
        const bool hasId = repeatsRequests && !IsRepeatable(operation.Code());
        const std::string id = hasId ? "request " + std::to_string(++requests) : "";
        const ParameterDictionary parameters = ServerOperationMapper::ToDictionary(request);
        const std::string answer = Send(manager, id, operation, parameters, false);
        if (repeatsRequests) {
            const std::int64_t before = server->GetStore().GetDatabase().ChangedRows();
            const std::string again = Send(manager, id, operation, parameters, true);
            EXPECT_EQ(server->GetStore().GetDatabase().ChangedRows(), before)
                << operation.CodeName() << " changes something each time, so it must not be Repeatable";
            EXPECT_TRUE(id.empty() || again == answer) << operation.CodeName() << " gives another response";
        }
        const auto* bytes = reinterpret_cast<const std::uint8_t*>(answer.data());
        const auto read = WireBinaryByteProtocolV16::TryParseOperationResponse({bytes, answer.size()});
        return ServerOperationMapper::Get<Response>(read.value().Parameters);
    }

    std::int64_t AddManager(const std::string& login) {
        std::int64_t id = 0;
        Transact([&](Transaction& tx) {
            id = server->GetStore().AddAccount(login, tx.Now());
            Accounts::Begin(tx.PlayerOf(id));
        });
        return id;
    }

    // The features that players get with the chapters of the story.
    void Unlock(std::int64_t manager, std::initializer_list<Unlocks> features) {
        Transact([&](Transaction& tx) {
            for (const Unlocks feature : features)
                Features::Unlock(tx.PlayerOf(manager), static_cast<std::int32_t>(feature));
        });
    }

protected:
    // For tests of the store: the server creates the world in the test's folder, as it does for players.
    bool makesOwnWorld = false;

private:
    int requests = 0; // sent so far

    std::string Send(std::int64_t manager, const std::string& id, const BaseOperation& operation,
                     const ParameterDictionary& parameters, bool isRepeated) {
        const auto* handler = OperationTable::Find(operation.Code());
        if (!handler) throw std::logic_error("Nobody answers this operation.");
        const auto carryOut = [&](Transaction& tx) {
            Player& player = tx.PlayerOf(manager);
            const auto answer =
                WireBinaryByteProtocolV16::Serialize(OperationResponse{.Parameters = (*handler)(player, parameters)});
            EXPECT_TRUE(!isRepeated || !id.empty() || Transaction::ChangesOf(player).Empty())
                << operation.CodeName() << " reports changes each time: " << Transaction::ChangesOf(player).ToText();
            return std::string(answer.begin(), answer.end());
        };
        return server->AnswerOnce(std::to_string(manager), id, std::numeric_limits<std::int32_t>::max(), carryOut);
    }
    static GameServer::Options OptionsFor(const std::filesystem::path& folder) {
        return {.dataFolder = folder, .shareFolder = InBuild("share"), .seed = 1 + GTEST_FLAG_GET(random_seed)};
    }
    static void CatchUp(GameServer& server) {
        while (!server.CatchUp(std::chrono::minutes(1))) {
        }
    }
    // Creating a world takes longer than most tests. So each program creates only one for the same time and settings,
    // and the tests get copies.
    static std::filesystem::path NewWorld(const std::string& settings) {
        static std::map<std::tuple<std::int64_t, std::int32_t, std::string>, TempFolder> made;
        const auto [world, isNew] = made.try_emplace({DateTime::UtcNow().Ticks, GTEST_FLAG_GET(random_seed), settings});
        if (isNew) {
            Files::Write(world->second / "settings.json", settings);
            const Process process;
            GameServer server(OptionsFor(world->second.Path()));
            CatchUp(server);
        }
        return world->second.Path();
    }
};

}
