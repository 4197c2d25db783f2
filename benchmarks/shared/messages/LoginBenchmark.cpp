/*
 * Compares the binary protocol with JSON for one large login response, in time and in size, for
 * both encoding and decoding. MakeLogin builds the same data for all four benchmarks. The binary
 * path turns the response into a dictionary of parameters and wraps it in an operation response,
 * while the JSON path converts it to a JSON value and then to text. Each benchmark prepares its
 * input before the timed loop and reports the size after it.
 */
#include "shared/messages/Disciplines.h"
#include "shared/messages/FighterProgress.h"
#include "shared/messages/FighterRecords.h"
#include "shared/messages/Gym.h"
#include "shared/messages/Login.h"
#include "shared/messages/Quests.h"

#include "base/core/Json.h"
#include "shared/protocol/ServerOperationMapper.h"
#include "shared/protocol/WireBinaryByteProtocolV16.h"

#include <benchmark/benchmark.h>

namespace tolvex {
namespace {

namespace Protocol = WireBinaryByteProtocolV16;

// Builds a fighter whose content depends only on the id, so that sizes are the same in each run.
// It has seven statistics, with values from 12 to 84, and a talent and a discipline for each of
// four slots.
Record<FighterSimpleDTO> MakeFighter(std::int64_t id) {
    auto fighter = std::make_shared<FighterSimpleDTO>();
    fighter->Id = id;
    fighter->Info = std::make_shared<FighterInfoDTO>(FighterInfoDTO{.FirstName = "Maximilian",
                                                                    .LastName = "Featherstone",
                                                                    .AssetIds = {101, 202, 303, 404, 505, 606},
                                                                    .AssetColors = {{1, 0x112233}, {2, 0x445566}}});
    auto statistics = std::make_shared<FighterStatisticsSimpleDTO>();
    for (std::uint8_t kind = 1; kind <= 7; ++kind)
        statistics->FightResultStatistics.push_back(
            std::make_shared<FighterResultStatisticDTO>(FighterResultStatisticDTO{
                .FighterId = id, .ResultType = static_cast<FightResultStatisticTypesEnum>(kind), .Value = 12 * kind}));
    fighter->Records = {statistics};
    for (std::uint8_t slot = 0; slot < 4; ++slot) {
        auto talent = std::make_shared<FighterTalentDTO>();
        talent->TalentSlot = slot;
        talent->FighterId = id;
        fighter->FighterTalents.push_back(talent);
        fighter->FighterDisciplines.push_back(
            std::make_shared<FighterDisciplineDTO>(FighterDisciplineDTO{.FighterId = id, .SlotId = slot}));
    }
    fighter->TeamTag = "IRON";
    return fighter;
}

// The lists multiply: 30 fighters bring 210 statistics, 120 talents and 120 disciplines, in
// addition to the gym items, quests and assets below.
LoginBatchResponse MakeLogin() {
    LoginBatchResponse login;
    for (std::int64_t id = 1; id <= 30; ++id)
        login.Fighters.push_back(MakeFighter(id));
    for (std::int64_t id = 1; id <= 60; ++id)
        login.GymItems.push_back(std::make_shared<GymItemDTO>(GymItemDTO{.Id = id, .PositionX = std::uint8_t{3}}));
    for (std::int16_t id = 1; id <= 100; ++id)
        login.UserQuests.push_back(std::make_shared<UserQuestDTO>(UserQuestDTO{.Progress = 5, .StorageQuestId = id}));
    for (std::int32_t id = 1; id <= 500; ++id)
        login.UnlockedAssets.push_back(id);
    return login;
}

// Covers both steps of the binary path, the mapping to parameters and the writing of bytes, so
// EncodeLogin measures their sum.
std::vector<std::uint8_t> Encode(const LoginBatchResponse& login) {
    return Protocol::Serialize(OperationResponse{218, 0, "", ServerOperationMapper::ToDictionary(login)});
}

// Call it after the timed loop, when the number of iterations is final. The library turns the
// total into a rate: 1,000 iterations of 20,000 bytes count as 20,000,000 bytes. The size of a
// single message is reported separately.
void CountBytes(benchmark::State& state, std::size_t size) {
    state.SetBytesProcessed(static_cast<std::int64_t>(state.iterations() * size));
    state.counters["size"] = static_cast<double>(size);
}

// The response is built once, outside the timing. The additional encoding after the loop only
// finds the size and is not timed either.
void EncodeLogin(benchmark::State& state) {
    const LoginBatchResponse login = MakeLogin();
    for (auto _ : state)
        benchmark::DoNotOptimize(Encode(login));
    CountBytes(state, Encode(login).size());
}
BENCHMARK(EncodeLogin)->Unit(benchmark::kMicrosecond);

// Each iteration parses the bytes anew, so the parameters can be moved out of the response instead
// of copied. Both parsing and mapping to the typed response are measured.
void DecodeLogin(benchmark::State& state) {
    const auto bytes = Encode(MakeLogin());
    for (auto _ : state) {
        auto response = Protocol::TryParseOperationResponse(bytes);
        benchmark::DoNotOptimize(ServerOperationMapper::Get<LoginBatchResponse>(std::move(response->Parameters)));
    }
    CountBytes(state, bytes.size());
}
BENCHMARK(DecodeLogin)->Unit(benchmark::kMicrosecond);

// Building the JSON value and writing it as text are measured together, as the counterpart of
// EncodeLogin.
void EncodeLoginAsJson(benchmark::State& state) {
    const LoginBatchResponse login = MakeLogin();
    for (auto _ : state)
        benchmark::DoNotOptimize(ToJson(login).Dump());
    CountBytes(state, ToJson(login).Dump().size());
}
BENCHMARK(EncodeLoginAsJson)->Unit(benchmark::kMicrosecond);

// Measures parsing the text and filling the typed response, as the counterpart of DecodeLogin.
void DecodeLoginFromJson(benchmark::State& state) {
    const std::string text = ToJson(MakeLogin()).Dump();
    for (auto _ : state)
        benchmark::DoNotOptimize(FromJson<LoginBatchResponse>(Json::Parse(text)));
    CountBytes(state, text.size());
}
BENCHMARK(DecodeLoginFromJson)->Unit(benchmark::kMicrosecond);

}
}
