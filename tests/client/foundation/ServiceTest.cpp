/*
 * Registers small services under their interfaces and checks when the registry creates, enables,
 * disables and replaces them. Bell adds a letter for each call it receives, so Ring() returns its
 * history, such as "iede". The rest is read from the log, whose messages are compared as complete
 * lists. Door and Porter cause trouble during their start, to show that it stays limited to one
 * service.
 */
#include "client/foundation/Service.h"
#include "base/core/Errors.h"
#include "base/core/Log.h"
#include "base/engine/World.h"

#include <gmock/gmock.h>

namespace tolvex {

struct IBell {
    virtual ~IBell() = default;
    virtual std::string Ring() = 0;
};
struct Bell : IBell, IServiceBase, IServiceScope {
    std::string did;
    void Initialise() override { did += "i"; }
    void Enable() override { did += "e"; }
    void Disable() override { did += "d"; }
    std::string Ring() override { return did; }
};
// Stands in for Bell once the service has been disabled; its answer tells which of the two classes
// was created.
struct SilentBell : Bell {
    std::string Ring() override { return "silence"; }
};
struct IDoor {
    virtual ~IDoor() = default;
};
// Requests itself while it starts, and then fails.
struct Door : IDoor, IServiceBase {
    void Initialise() override {
        // The registry must already know this instance while Initialise runs, or the request would
        // start a second Door, which would ask again, and so on.
        EXPECT_EQ(&Service::Get<IDoor>(), this);
        throw Error("stuck");
    }
};
// Requests another service of its scope while that scope starts.
struct IPorter {
    virtual ~IPorter() = default;
};
struct Porter : IPorter, IServiceBase {
    void Initialise() override { Service::Get<IBell>(); }
};

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct ServiceTest : testing::Test {
    World world;

    // The member world is built before this body runs, so messages from its construction don't
    // reach the tests.
    ServiceTest() { Log::Reset(); }

    // Keeps the order of the log. As the tests compare the whole list, an unexpected extra message
    // fails them too.
    static std::vector<std::string> Messages(LogCategory level) {
        std::vector<std::string> messages;
        for (const auto& entry : Log::GetAllLogs())
            if (entry->logCategory == level) messages.push_back(entry->message);
        return messages;
    }
    static void RegisterBell() {
        Service::RegisterService<IBell>()
            .ServiceClass<Bell>()
            .Disabled<SilentBell>()
            .EnableSelfStart()
            .Scope(Scope::GameData)
            .Register();
    }
};

TEST_F(ServiceTest, IsCreatedBeforeItsScopeAndEnabledWithIt) {
    RegisterBell();
    Service::RunServices();
    // The service exists and is initialised, but it isn't enabled while its scope is off.
    EXPECT_EQ(Service::Get<IBell>().Ring(), "i");
    Service::EnableScope(Scope::GameData);
    // A repeated call has no effect, neither on the bell nor in the log. The same holds for
    // disabling below, so the history is i, e, d, e and not longer.
    Service::EnableScope(Scope::GameData);
    EXPECT_EQ(Service::Get<IBell>().Ring(), "ie");
    Service::DisableScope(Scope::GameData);
    Service::DisableScope(Scope::GameData);
    Service::EnableScope(Scope::GameData);
    EXPECT_EQ(Service::Get<IBell>().Ring(), "iede");
    EXPECT_THAT(Messages(LogCategory::Info),
                ElementsAre(HasSubstr("Starting"), "Registering service tolvex.IBell",
                            "Constructing Service IBell. Self Start: True Scope: GameData", "Enabling scope: GameData",
                            "Enabing Service IBell. Self Start: True Scope: GameData", "Disabling scope: GameData",
                            "Disabling Service IBell. Self Start: True Scope: GameData", "Enabling scope: GameData",
                            "Enabing Service IBell. Self Start: True Scope: GameData"));
}

TEST_F(ServiceTest, IsEnabledImmediatelyInAnActiveScope) {
    Service::DisableScope(Scope::GameData);
    Service::EnableScope(Scope::GameData);
    // The scope is active before the service is registered. By the time Get answers, the bell has
    // been initialised and enabled, without another EnableScope.
    Service::RegisterService<IBell>().ServiceClass<Bell>().Scope(Scope::GameData).Register();
    EXPECT_EQ(Service::Get<IBell>().Ring(), "ie");
}

TEST_F(ServiceTest, CanBeReplacedAfterItWasDisabled) {
    // Each step meets a different state. Here nothing is registered, which gives a warning; the
    // second RegisterBell gives another and changes nothing. The next DisableService comes before
    // the service is created, so it works and Get creates SilentBell. The last one comes after
    // that and is an error.
    Service::DisableService<IBell>();
    RegisterBell();
    RegisterBell();
    Service::DisableService<IBell>();
    EXPECT_EQ(Service::Get<IBell>().Ring(), "silence");
    Service::DisableService<IBell>();
    EXPECT_THAT(Messages(LogCategory::Warning),
                ElementsAre("Unable to disable service tolvex.IBell as that service is not registered",
                            "Service tolvex.IBell already has been registered"));
    EXPECT_THAT(Messages(LogCategory::Error),
                ElementsAre("Unable to disable service tolvex.IBell as the service has already been created"));
}

TEST_F(ServiceTest, AFailedStartIsRememberedAndDoesNotStopOthers) {
    Service::RegisterService<IDoor>().ServiceClass<Door>().EnableSelfStart().Register();
    Service::RegisterService<IBell>().ServiceClass<Bell>().EnableSelfStart().Register();
    Service::RunServices();
    EXPECT_EQ(Service::Get<IBell>().Ring(), "i");
    // The failure alone is not reported as an error. The first Get afterwards reports it with its
    // reason, the second adds nothing, and neither throws.
    EXPECT_TRUE(Messages(LogCategory::Error).empty());
    Service::Get<IDoor>();
    Service::Get<IDoor>();
    EXPECT_THAT(Messages(LogCategory::Error), ElementsAre("Service IDoor is used although it could not start: stuck"));
}

TEST_F(ServiceTest, EachServiceOfAScopeStartsOnceEvenIfOthersFail) {
    Service::RegisterService<IDoor>().ServiceClass<Door>().EnableSelfStart().Scope(Scope::GameData).Register();
    Service::RegisterService<IPorter>().ServiceClass<Porter>().EnableSelfStart().Scope(Scope::GameData).Register();
    RegisterBell();
    // Door throws, and Porter requests the bell while the scope is still starting. The history
    // "ie" shows that the bell got each call once, although both Porter and the scope wanted it.
    Service::EnableScope(Scope::GameData);
    EXPECT_EQ(Service::Get<IBell>().Ring(), "ie");
    // Door's exception ends up in the log and doesn't leave EnableScope.
    EXPECT_THAT(Messages(LogCategory::Exception), ElementsAre(HasSubstr("the start of a service")));
}

TEST_F(ServiceTest, NamesAServiceThatIsNotRegistered) {
    // TryGet answers null for an unknown service, while Get throws and names the interface with
    // its namespace.
    EXPECT_EQ(Service::TryGet<IBell>(), nullptr);
    try {
        Service::Get<IBell>();
        ADD_FAILURE();
    } catch (const Error& error) {
        EXPECT_STREQ(error.what(),
                     "Unable to retrieve service tolvex.IBell as no service of that type has been registered");
    }
}

}
}
