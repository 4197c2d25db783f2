/*
 * Plays gladiator seasons and recruiting through the client's controllers and screens, with
 * answers from the fixture's server. PassTurn moves the clock to a point around the next start or
 * end of a season and loads the events again; Design and Press walk through the recruiting screens
 * by their buttons. The first test follows which season is shown and whether it counts as new. The
 * second leaves a recruit half finished, starts two others, goes back and signs the first.
 */
#include "client/gladiator/GladiatorController.h"

#include "base/ui/Button.h"
#include "base/ui/ListView.h"
#include "base/ui/TextInput.h"
#include "client/appearance/Screens.h"
#include "client/fighters/RosterScreens.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/gladiator/Screens.h"
#include "client/gym/Gym.h"
#include "client/player/GameMoments.h"
#include "client/player/UserGymData.h"
#include "client/recruiting/Screens.h"
#include "client/recruiting/views/FighterPathElement.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/tables/CustomRecruitSkillsPresetsGSI.h"
#include "shared/tables/WeightClassGSI.h"
#include "support/GameClient.h"

namespace tolvex {
namespace {

struct GladiatorSeasonTest : GameClient {
    // Advances the clock to this many seconds after the next start or end of a season.
    void PassTurn(std::int64_t seconds) {
        const auto turn = GladiatorController::NextTurn();
        // A failed ASSERT only leaves this helper, so the callers wrap it in
        // ASSERT_NO_FATAL_FAILURE to stop as well.
        ASSERT_TRUE(turn);
        // Negative seconds stop before the turn: -86400 means one day ahead of it.
        Advance(static_cast<std::int64_t>(ServerDateTime::LeftUntil(*turn).TotalSeconds()) + seconds,
                R"(, "managers": 0)");
        std::optional<bool> loaded;
        // Moving the clock isn't enough; the events are requested again and the world is stepped
        // until an answer, good or bad, has come.
        GameEventController::Instance().GetCurrentGameEvents({this, [&](bool worked) { loaded = worked; }}, true);
        ASSERT_TRUE(StepUntil([&] { return loaded.has_value(); }));
    }

    static ScreensManager& Pages() { return ScreensManager::Instance(); }
    // On the popup, or else on the screen.
    template<class T>
    static T& Part(const std::string& name) {
        const PopupPanel* const popup = PopupSystem::Instance().CurrentShowingPopup();
        // The object and its component must exist, because both are dereferenced without a check.
        return *(popup ? popup->Object() : Pages().CurrentScreen()->Object()).FindDeepChild(name)->GetComponent<T>();
    }
    void Press(const std::string& button, VekScreen_Type leadsTo) {
        // Calls the button's handler directly, then waits for the screen, which doesn't have to
        // change in the same frame.
        Part<ui::Button>(button).onClick();
        ASSERT_TRUE(StepUntil([&] { return Pages().CurrentScreenTypeIs(leadsTo); })) << button;
        world->Run(0.2);
    }
    // Up to the last step before signing.
    void Design(const std::string& lastName) {
        PopupSystem::Instance().Show(Popups::CustomFighterPopup);
        // Both steps use a button named "proceed": first the one on the popup, then the one on the
        // screen. The popup must be gone by then, or Part would still search in it.
        ASSERT_NO_FATAL_FAILURE(Press("proceed", Screens::Recruit_CustomizationScreen));
        Part<ui::TextInput>("lastName").SetValue(lastName);
        ASSERT_NO_FATAL_FAILURE(Press("proceed", Screens::Recruit_ChooseFighterPathScreen));
    }
};

}

// The next season is announced two days before it starts; its ranking is still empty.
TEST_F(GladiatorSeasonTest, TheLastSeasonStaysUntilTheNextBegins) {
    Login("captain");
    LoginBatchReceived(Ask(Operations::LoginBatchOp));
    // From a pause this moves into a season, so the next call passes the end of one in either
    // case, and the test goes on between two seasons.
    if (!GladiatorController::IsSeasonOn()) ASSERT_NO_FATAL_FAILURE(PassTurn(60));
    ASSERT_NO_FATAL_FAILURE(PassTurn(60));
    const std::int64_t last = GladiatorController::gladiatorData()->InstanceID();
    constexpr std::int64_t day = 86400;
    ASSERT_NO_FATAL_FAILURE(PassTurn(-day));
    // The next season is already announced but has no ranking yet, so the controller keeps showing
    // the last one, although the new one already counts as new.
    EXPECT_FALSE(GameEventController::Instance().GetGameEventData(GameEventType::Gladiator)->HasBackendData());
    EXPECT_EQ(GladiatorController::gladiatorData()->InstanceID(), last);
    EXPECT_TRUE(GladiatorController::IsSeasonNew());
    GladiatorController::MarkSeasonSeen();
    EXPECT_FALSE(GladiatorController::IsSeasonNew());
    ASSERT_NO_FATAL_FAILURE(PassTurn(60));
    EXPECT_NE(GladiatorController::gladiatorData()->InstanceID(), last);
    // This passes the end of the season marked as seen before its start; the mark must last
    // through all of it.
    ASSERT_NO_FATAL_FAILURE(PassTurn(60));
    EXPECT_FALSE(GladiatorController::IsSeasonNew()) << "the season was already seen";
    ASSERT_NO_FATAL_FAILURE(PassTurn(-day));
    EXPECT_TRUE(GladiatorController::IsSeasonNew());
}

// The player follows links in the middle of recruiting, and returns.
TEST_F(GladiatorSeasonTest, AGladiatorAndAnotherRecruitLeaveTheFirstRecruitAlone) {
    VekServiceRegistar::RegisterAndRunAllServices();
    Application::Get().SetScreen({1920, 1080});
    Login("veteran");
    LoginBatchReceived(Ask(Operations::LoginBatchOp));
    UserController::UserGymData()->UpdateOwnedGyms(Ask(Operations::GetGymsOp));
    UserController::UserGymData()->SetChosenGym(Ask(Operations::GetUserGymInfoOp).StorageGymTypeId);
    // The registration has to happen between two seasons, so a running one is passed first. The
    // PassTurn after it goes to one minute after the next start.
    if (GladiatorController::IsSeasonOn()) ASSERT_NO_FATAL_FAILURE(PassTurn(60));
    Ask(Operations::RegisterForGladiatorEventOp);
    ASSERT_NO_FATAL_FAILURE(PassTurn(60));

    Pages().Open(Screens::Roster_Index);
    ASSERT_NO_FATAL_FAILURE(Design("Pemberton"));
    auto& paths = Part<ui::ListView>("paths");
    // Picks the second path; its background and skills are compared with the signed fighter at the
    // end.
    paths.RowAt(1)->Press();
    const auto past = paths.EntryAt<FighterPath>(1);
    // A copy and not a reference, so a change made to this recruit by the later ones would show in
    // the comparison.
    const AppearanceData look =
        dynamic_cast<ScreenOf<RecruitPointer>&>(*Pages().CurrentScreen()).Subject()->AppearanceData;

    // The second recruit gets as far as the same screen and is left there unsigned. The gladiator
    // is then started from a popup on top of it.
    Pages().Open(Screens::Roster_Index);
    ASSERT_NO_FATAL_FAILURE(Design("Keller"));
    Pages().Open(Screens::Gladiator_GladiatorScreen);
    PopupSystem::Instance().Show(Popups::RecruitGladiatorPopup);
    ASSERT_NO_FATAL_FAILURE(Press("proceed", Screens::Recruit_CustomizationScreen));
    ASSERT_NO_FATAL_FAILURE(Press("proceed", Screens::Gladiator_GladiatorScreen));

    for (int step = 0; step < 4; ++step) // gladiators; past, looks and roster of the second recruit
        Pages().OpenPreviousBundleScreen();
    // This is the path screen of the first recruit again, with the path chosen there before the
    // detour.
    ASSERT_TRUE(Pages().CurrentScreenTypeIs(Screens::Recruit_ChooseFighterPathScreen));
    // Counted just before signing, so the difference of one belongs to this recruit alone.
    const std::size_t before = Gym::Current()->AllFighters().Size();
    ASSERT_NO_FATAL_FAILURE(Press("choose", Screens::Roster_Index));
    EXPECT_EQ(Gym::Current()->AllFighters().Size(), before + 1);
    // Kept in a variable, because the iterator found below points into this list.
    const auto fighters = Gym::Current()->OwnedFighters();
    const auto signedOne = std::ranges::find(fighters, "Pemberton", &FighterInfo::LastName);
    ASSERT_NE(signedOne, fighters.end());
    EXPECT_EQ((*signedOne)->GetAppearanceData().GetAssetIds(), look.GetAssetIds());
    EXPECT_EQ((*signedOne)->WeightclassID(),
              WeightClassGSIExt::GetWeightClassId(*Storage::GetGrid<WeightClassGSI>(), look.Weight));
    EXPECT_EQ((*signedOne)->RecruitBackground(), past.background);
    // The fighter's total must be the sum of the points that the chosen path gives for its skills.
    std::int32_t sum = 0;
    for (const auto& [skill, points] : past.row->SkillIdValue)
        sum += points;
    EXPECT_EQ((*signedOne)->fighterSimpleDTO()->SumSkills, sum);
}
}
