#include "PlayedGame.h"

#include "client/startup/AccountManager.h"

namespace tolvex {
namespace {

struct CityTest : PlayedGame {
    void EnterCity() {
        ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
        world->Run(1);
        Click("openCityMap");
        world->Run(0.2);
        Photograph("clouds");
        world->Run(1);
    }
};

TEST_F(CityTest, TellsWhatAHouseIsAndLeadsThere) {
    StartAgreed();
    EnterCity();
    Photograph("city-locked");
    Click("openGymView");
    world->Run(1.5);
    EXPECT_TRUE(IsShown("openCityMap"));
}

}
}
