#include "client/startup/SceneService.h"

#include "base/engine/Resources.h"
#include "base/engine/SceneLoader.h"
#include "client/foundation/VekServiceRegistar.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

int arenasThatAFightEntered = 0;
FILL_HOOK(ArenaSceneLoaded, [](int) { ++arenasThatAFightEntered; });

struct SceneServiceTest : testing::Test, Trackable {
    World world;
    std::string heard;

    SceneServiceTest() {
        Resources::Get().ReadIndex(BUILD_FOLDER "/share/resources.index");
        arenasThatAFightEntered = 0;
    }
    void Offer(const std::string& scene) {
        Resources::Get().Add("Scenes/" + scene, SOURCE_FOLDER "/tests/client/startup/Empty.yaml");
    }
    ISceneService& Scenes() {
        if (!Service::TryGet<ISceneService>()) VekServiceRegistar::RegisterAndRunAllServices();
        return Service::Get<ISceneService>();
    }
    Delegate<> Note(const std::string& what) {
        return {this, [this, what] { heard += what + " "; }};
    }
    void LoadArena(int id) { Scenes().LoadFightArena(id, Note(std::to_string(id)), Note("no" + std::to_string(id)), false); }
};

TEST_F(SceneServiceTest, TellsWhatIsSeen) {
    Offer("Gym_2");
    Offer("FightClubVoid");
    Scenes().OnSceneTypeChanged += {this, [this](SceneType before, SceneType after) {
                                        heard += Enumeration::Name(before) + ">" + Enumeration::Name(after) + " ";
                                    }};
    Scenes().LoadGymScene(2, Note("gym"), Note("no gym"));
    EXPECT_EQ(heard, "");
    world.Run(0.1);
    Scenes().LoadFightClubVoid(Note("void"), Note("no void"));
    world.Run(0.1);
    Scenes().LoadGymScene(77, Note("gym"), Note("no gym"));
    world.Run(0.1);
    EXPECT_EQ(heard, "gym Unknown>Gym void Gym>FightClubVoid no gym ");
    EXPECT_EQ(Scenes().currentSceneType(), SceneType::FightClubVoid);
}

TEST_F(SceneServiceTest, LoadsOneArenaForAllWhoWait) {
    Offer("Arena1");
    LoadArena(1);
    LoadArena(2);
    world.Run(0.1);
    EXPECT_EQ(heard, "1 2 ");
    EXPECT_EQ(arenasThatAFightEntered, 1);
    LoadArena(1);
    EXPECT_EQ(heard, "1 2 1 ") << "it is there already";
    EXPECT_EQ(arenasThatAFightEntered, 1);
}

TEST_F(SceneServiceTest, AnswersEverybodyWhenThereIsNoArena) {
    LoadArena(1);
    LoadArena(2);
    world.Run(0.1);
    EXPECT_EQ(heard, "no1 no2 ");
}

}
}
