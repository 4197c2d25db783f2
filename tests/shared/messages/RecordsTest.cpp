/*
 * Sends random records through the whole path of an operation response and checks that they arrive
 * unchanged. Records selects the descriptions to test and Make creates an object for each of them;
 * the object is filled, turned into a dictionary, serialized, parsed and mapped to a second
 * object. The dictionaries of both objects must then be equal.
 */
#include "shared/messages/RandomValues.h"

#include "shared/protocol/ServerOperationMapper.h"
#include "shared/protocol/WireBinaryByteProtocolV16.h"

#include <gtest/gtest.h>

#include <memory>

namespace tolvex {
namespace {

namespace Protocol = WireBinaryByteProtocolV16;

std::vector<const Description*> Records() {
    std::vector<const Description*> records;
    for (const Description* description : Description::All()) {
        const std::string_view name = description->Name();
        const bool isRecord = name.ends_with("Request") || name.ends_with("Response") || name.ends_with("DTO");
        const auto& members = description->Members();
        // Records without members are tested too; the check for emptiness must come first, as
        // front() needs an element. A negative code on the first member excludes the record.
        if (isRecord && !name.starts_with("Zero") && (members.empty() || members.front().code >= 0))
            records.push_back(description);
    }
    return records;
}

// The deleter keeps a reference to the description, which must therefore outlive the returned
// pointer.
auto Make(const Description& description) {
    return std::unique_ptr<void, std::function<void(void*)>>(description.Create(),
                                                             [&](void* record) { description.Destroy(record); });
}

TEST(Records, AreUnchangedAfterSending) {
    // The fixed seed repeats the same values in each run, so a failure can be reproduced.
    RandomValues random(7);
    const auto records = Records();
    EXPECT_GE(records.size(), 540U);
    for (const Description* description : records) {
        for (int i = 0; i < 5; ++i) {
            const auto sent = Make(*description);
            random.FillRecord(*description, sent.get());
            const ParameterDictionary parameters = ServerOperationMapper::ToDictionary(*description, sent.get());
            // Missing values must be written as well: a record with three members gives three
            // parameters, even if two of them are null.
            ASSERT_EQ(parameters.Size(), description->Members().size()) << description->Name();

            const auto response =
                Protocol::TryParseOperationResponse(Protocol::Serialize(OperationResponse{218, 0, "", parameters}));
            ASSERT_TRUE(response) << description->Name();
            const auto received = Make(*description);
            ServerOperationMapper::SetObjectFromDictionary(response->Parameters, *description, received.get());
            ASSERT_EQ(ServerOperationMapper::ToDictionary(*description, received.get()), parameters)
                << description->Name() << parameters.ToText();
        }
    }
}

}
}
