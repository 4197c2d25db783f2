#include "base/core/Json.h"
#include "client/link/HttpTransport.h"
#include "client/link/RepeatedActions.h"
#include "shared/enums/CustomOperationCode.h"
#include "shared/enums/CustomParameterCode.h"
#include "shared/messages/Disciplines.h"
#include "shared/messages/FighterRecords.h"
#include "shared/messages/Gym.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/protocol/ServerOperationMapper.h"
#include "shared/protocol/WireBinaryByteProtocolV16.h"
#include "support/LocalServer.h"

#include <array>
#include <future>
#include <gtest/gtest.h>
#include <map>
#include <random>

namespace tolvex {
namespace {

// Fills requests so that some of them are possible: their ids belong to things that the player has.
class PossibleRequests {
public:
    std::map<std::string, std::vector<std::int64_t>> ids; // by a part of the members' names

    ParameterDictionary For(const BaseOperation& operation) {
        const Description& type = operation.RequestType();
        const std::shared_ptr<void> request(type.Create(), [&](void* object) { type.Destroy(object); });
        for (const Member& member : type.Members())
            if (const Json value = ValueOf(*member.type, member.name); !value.IsNull())
                FromJson(value, *member.type, member.In(request.get()));
        return ServerOperationMapper::ToDictionary(type, request.get());
    }

private:
    Json ValueOf(const Type& type, std::string_view name) {
        switch (type.kind) {
        case Kind::Bool:
            return Below(2) == 0;
        case Kind::Float:
        case Kind::Double:
            return static_cast<double>(Below(100));
        case Kind::Text:
            return "Name " + std::to_string(Below(1000));
        case Kind::Enumeration: {
            const auto& entries = type.names().Entries();
            return entries[Below(entries.size())].name;
        }
        case Kind::Optional:
        case Kind::Pointer:
            return Below(3) == 0 ? Json() : ValueOf(*type.element, name);
        case Kind::List:
            return Json::Array{ValueOf(*type.element, name)};
        case Kind::Map:
            return Json::Object{{ValueOf(*type.key, name).ToText(), ValueOf(*type.element, name)}};
        case Kind::Record: {
            Json::Object members;
            for (const Member& member : type.record().Members())
                if (Json value = ValueOf(*member.type, member.name); !value.IsNull())
                    members.push_back({std::string(member.name), std::move(value)});
            return members;
        }
        case Kind::Value:
        case Kind::Reference:
            return {};
        default:
            return NumberOf(type, name);
        }
    }
    std::int64_t NumberOf(const Type& type, std::string_view name) {
        if (type.size == sizeof(std::int64_t))
            for (const auto& [part, known] : ids)
                if (name.find(part) != std::string_view::npos && !known.empty()) return known[Below(known.size())];
        constexpr std::array<std::size_t, 4> limits{3, 10, 50, 120};
        return static_cast<std::int64_t>(Below(limits[Below(limits.size())]));
    }
    std::size_t Below(std::size_t limit) { return random() % limit; }

    std::mt19937 random{7};
};

struct RepeatedRequestTest : testing::Test {
    LocalServer server;
    HttpTransport transport{{.trusted = server.Certificate()}};
    PossibleRequests requests;

    OperationResponse Send(const BaseOperation& operation, ParameterDictionary parameters = {},
                           const std::string& id = "") {
        parameters.Set(static_cast<std::uint8_t>(CustomParameterCode::RealOperationCode),
                       static_cast<std::int32_t>(operation.Code()));
        const auto body = WireBinaryByteProtocolV16::Serialize(OperationRequest{
            static_cast<std::uint8_t>(CustomOperationCode::ExtendedOperations), std::move(parameters)});
        std::promise<HttpAnswer> promise;
        transport.Send({.method = "POST",
                        .url = server.Url() + "/GameRequest/" + operation.CodeName(),
                        .headers = {{"Authdata", "0|device|captain|token|||"}, {"Request-Id", id}},
                        .body = std::string(body.begin(), body.end())},
                       [&](HttpAnswer given) { promise.set_value(std::move(given)); });
        const HttpAnswer answer = promise.get_future().get();
        const auto* bytes = reinterpret_cast<const std::uint8_t*>(answer.body.data());
        const auto response = WireBinaryByteProtocolV16::TryParseOperationResponse({bytes, answer.body.size()});
        EXPECT_TRUE(response) << operation.CodeName() << ' ' << answer.status << ' ' << answer.error;
        return response.value_or(OperationResponse{.ReturnCode = -1});
    }
    // All that the game shows of the player after a login.
    std::string State() {
        std::string state;
        for (const BaseOperation* part : std::initializer_list<const BaseOperation*>{
                 &Operations::UserCountableItemsOp, &Operations::UserInfoOp, &Operations::LoginBatchOp}) {
            OperationResponse response = Send(*part);
            const auto list = [&](const char* name, const auto& records) {
                auto& ids = requests.ids[name];
                ids.clear();
                for (const auto& record : records)
                    ids.push_back(record->Id);
            };
            if (part == &Operations::UserInfoOp)
                list("Discipline", ServerOperationMapper::Get<UserInfoResponse>(response.Parameters).UserDisciplines);
            if (part == &Operations::LoginBatchOp) {
                const auto batch = ServerOperationMapper::Get<LoginBatchResponse>(response.Parameters);
                list("Fighter", batch.Fighters);
                list("Item", batch.GymItems);
            }
            response.Parameters.Set(static_cast<std::uint8_t>(CustomParameterCode::ChangedProperties), {});
            state += response.Parameters.ToText() + "\n";
        }
        return state;
    }
};

// After a lost response, the client sends the same request again: with the same id if it counts each time. Many random
// requests are refused; those that are accepted show what a forgotten or wrong `Repeatable` would do.
TEST_F(RepeatedRequestTest, ChangesNothingFurther) {
    State(); // creates the player
    std::string before = State();
    int changing = 0;
    for (const BaseOperation* operation : BaseOperation::All()) {
        // The first deletes the player, the second changes the server's time.
        if (operation->Code() == ExtendedOperationCode::ResetGameData ||
            operation->Code() == ExtendedOperationCode::AdminAccount)
            continue;
        const bool counts = RepeatedActions::Include(operation->Code());
        bool isChecked = false;
        for (int i = 0; i < 8 && !isChecked; ++i) {
            const ParameterDictionary request = requests.For(*operation);
            const std::string id = operation->CodeName() + std::to_string(i);
            if (Send(*operation, request, id).ReturnCode != 0) continue;
            const std::string after = State();
            EXPECT_EQ(Send(*operation, request, counts ? id : id + " again").ReturnCode, 0) << operation->CodeName();
            EXPECT_EQ(State(), after) << operation->CodeName();
            isChecked = !counts || after != before;
            changing += after != before;
            before = after;
        }
    }
    EXPECT_GT(changing, 20) << "the requests fit nothing that the player has";
}

}
}
