#include "client/gladiator/GladiatorController.h"
#include "client/player/GameMoments.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "support/GameClient.h"

namespace tolvex {
namespace {

struct GladiatorSeasonTest : GameClient {
    // Advances the clock to this many seconds after the next start or end of a season.
    void PassTurn(std::int64_t seconds) {
        const auto turn = GladiatorController::NextTurn();
        ASSERT_TRUE(turn);
        Advance(static_cast<std::int64_t>(ServerDateTime::LeftUntil(*turn).TotalSeconds()) + seconds,
                R"(, "managers": 0)");
        std::optional<bool> loaded;
        GameEventController::Instance().GetCurrentGameEvents({this, [&](bool worked) { loaded = worked; }}, true);
        ASSERT_TRUE(StepUntil([&] { return loaded.has_value(); }));
    }
};

}

// The next season is announced two days before it starts; its ranking is still empty.
TEST_F(GladiatorSeasonTest, TheLastSeasonStaysUntilTheNextBegins) {
    Login("captain");
    LoginBatchReceived(Ask(Operations::LoginBatchOp));
    if (!GladiatorController::IsSeasonOn()) ASSERT_NO_FATAL_FAILURE(PassTurn(60));
    ASSERT_NO_FATAL_FAILURE(PassTurn(60));
    const std::int64_t last = GladiatorController::gladiatorData()->InstanceID();
    constexpr std::int64_t day = 86400;
    ASSERT_NO_FATAL_FAILURE(PassTurn(-day));
    EXPECT_FALSE(GameEventController::Instance().GetGameEventData(GameEventType::Gladiator)->HasBackendData());
    EXPECT_EQ(GladiatorController::gladiatorData()->InstanceID(), last);
    EXPECT_TRUE(GladiatorController::IsSeasonNew());
    GladiatorController::MarkSeasonSeen();
    EXPECT_FALSE(GladiatorController::IsSeasonNew());
    ASSERT_NO_FATAL_FAILURE(PassTurn(60));
    EXPECT_NE(GladiatorController::gladiatorData()->InstanceID(), last);
    ASSERT_NO_FATAL_FAILURE(PassTurn(60));
    EXPECT_FALSE(GladiatorController::IsSeasonNew()) << "the season was already seen";
    ASSERT_NO_FATAL_FAILURE(PassTurn(-day));
    EXPECT_TRUE(GladiatorController::IsSeasonNew());
}

}
