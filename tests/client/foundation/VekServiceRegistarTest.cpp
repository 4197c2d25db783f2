/*
 * Lets the registrar register and start the client's services, then rebuilds from the log what
 * happened and compares it with the registrar's table. Rows offered in this build must be
 * registered and the others reported as missing, both in table order. Of the constructed services,
 * those that start by themselves must follow that order too.
 */
#include "client/foundation/VekServiceRegistar.h"
#include "base/core/Log.h"
#include "base/engine/World.h"
#include "client/foundation/IFrameHookService.h"

#include <gmock/gmock.h>

namespace tolvex {
namespace {

TEST(VekServiceRegistarTest, StartsAllServicesOfThisBuildInTableOrder) {
    World world;
    Log::Reset();
    VekServiceRegistar::RegisterAndRunAllServices();

    std::vector<std::string> registered;
    std::vector<std::string> missing;
    std::vector<std::string> constructed;
    for (const auto& entry : Log::GetAllLogs()) {
        // Returns a word of the message, counted from 0 and ended by a space, a dot or the end of
        // the text. In "Constructing Service IBell. Self Start" number 2 is "IBell".
        const auto word = [&](std::size_t number) {
            std::size_t at = 0;
            for (; number > 0; --number)
                at = entry->message.find(' ', at) + 1;
            const std::string found = entry->message.substr(at, entry->message.find_first_of(" .", at) - at);
            return found;
        };
        if (entry->message.starts_with("Registering service tolvex."))
            registered.push_back(entry->message.substr(entry->message.find('.') + 1));
        if (entry->message.find("is missing") != std::string::npos) missing.push_back(word(1));
        if (entry->message.starts_with("Constructing Service")) constructed.push_back(word(2));
    }

    std::vector<std::string> offered;
    std::vector<std::string> started;
    std::vector<std::string> absent;
    for (const auto& row : VekServiceRegistar::Rows()) {
        const std::string name(row.serviceInterface);
        (VekServiceRegistar::IsOffered(row) ? offered : absent).push_back(name);
        // A row with a scope waits for that scope, and a row marked WhenAsked for a request, so
        // neither has to be constructed by now.
        const bool starts = row.start != VekServiceRegistar::Row::Start::WhenAsked && !row.scope;
        if (starts && VekServiceRegistar::IsOffered(row)) started.push_back(name);
    }
    EXPECT_EQ(VekServiceRegistar::Rows().size(), 28);
    // Without these two names, the comparisons below would also pass if nothing were offered at
    // all.
    EXPECT_THAT(offered, testing::IsSupersetOf({"IFrameHookService", "IGameNotificationService"}));
    EXPECT_EQ(registered, offered);
    EXPECT_EQ(missing, absent);
    // Other services may be created in between, because a starting service requests them.
    std::erase_if(constructed,
                  [&](const std::string& name) { return std::ranges::find(started, name) == started.end(); });
    EXPECT_EQ(constructed, started);
    EXPECT_TRUE(Service::ContainsService<IFrameHookService>());
}

}
}
