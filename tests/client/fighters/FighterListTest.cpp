/*
 * Opens the fighter selection of a logged-in player and checks the state text and the order of the
 * fighters. The constructor sets up services, texts, screen size and login, then copies one ready
 * fighter that the tests may change. StateIn opens the screen with just that fighter and returns
 * its state text. The order test opens the screen itself with two fighters and reads the list
 * entries directly.
 */
#include "base/core/Texts.h"
#include "base/engine/Application.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "client/fighters/FighterChoice.h"
#include "client/fighters/views/FighterSelect.h"
#include "client/fights/Screens.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/gym/Gym.h"
#include "client/language/LanguageSource.h"
#include "client/player/GameMoments.h"
#include "client/screens/ScreensManager.h"
#include "client/training/FighterStatus.h"
#include "support/GameClient.h"

#include <algorithm>

namespace tolvex {
namespace {

struct FighterListTest : GameClient {
    FighterPointer fighter;

    FighterListTest() {
        VekServiceRegistar::RegisterAndRunAllServices(); // for the league pay
        Texts::SetProvider(std::make_shared<LanguageSource>("LocKitLanguages"));
        Application::Get().SetScreen({1920, 1080});
        Login("veteran");
        LoginBatchReceived(Ask(Operations::LoginBatchOp));
        const auto all = Gym::Current()->OwnedFighters();
        // The player of this login must own a ready fighter, because the iterator is dereferenced
        // at once.
        const FighterPointer own = *std::ranges::find(
            all, FighterStatus::Kind::Ready, [](const FighterPointer& one) { return FighterStatus::Of(*one).kind; });
        // A copy, because the server's updates know nothing of the activities that the test sets.
        fighter = std::make_shared<FighterInfo>(std::make_shared<FighterSimpleDTO>(*own->fighterSimpleDTO()));
    }
    // Opens a new selection screen on each call, so flags set before the call count. If no text
    // appears in time, it returns an empty string and the caller's comparison fails.
    std::string StateIn(FighterSelectMode mode) {
        const SceneObject& list =
            ScreensManager::Instance()
                .Open(Screens::Fight_Quick_FighterSelect,
                      FighterChoice{.mode = mode, .fighters = {this, [this] { return std::vector{fighter}; }}})
                ->Object();
        std::string state;
        StepUntil(
            [&] {
                // The label may not exist in the first steps; that counts as empty text and the
                // wait goes on.
                const SceneObject* const label = list.FindDeepChild("doing");
                state = label ? label->GetComponent<ui::Label>()->Text() : "";
                return !state.empty();
            },
            5);
        return state;
    }
};

TEST_F(FighterListTest, TellsWhetherAFighterInTheFightClubIsFree) {
    using enum FighterSelectMode;
    fighter->SetActivityFlag(ActivityStateType::Fightclub, true);
    EXPECT_EQ(FighterStatus::Of(*fighter).Text(), "Fight club");
    EXPECT_EQ(StateIn(FighterSelectUnranked), "Fight club");
    EXPECT_EQ(StateIn(TrainingSelection), "Available");
    fighter->SetActivityFlag(ActivityStateType::Training, true);
    // With both flags set the fight club decides the text. The training alone, two lines below,
    // doesn't block a fight.
    EXPECT_EQ(StateIn(FighterSelectUnranked), "Fight club");
    fighter->SetActivityFlag(ActivityStateType::Fightclub, false);
    EXPECT_EQ(StateIn(FighterSelectUnranked), "Available") << "a training ends for a fight";
}

// Otherwise the next press would reach another fighter.
TEST_F(FighterListTest, KeepsItsOrderUntilItIsSortedAgain) {
    const auto weaker = std::make_shared<FighterInfo>(std::make_shared<FighterSimpleDTO>(*fighter->fighterSimpleDTO()));
    weaker->fighterSimpleDTO()->Id = 1;
    // One skill point less is what puts this fighter second, although choices lists it first.
    --weaker->fighterSimpleDTO()->SumSkills;
    const auto choices = [&] { return std::vector{weaker, fighter}; };
    VekScreen* const page =
        ScreensManager::Instance().Open(Screens::Fight_Quick_FighterSelect, FighterChoice{.fighters = {this, choices}});
    const auto first = [page] {
        const auto* const list = page->Object().FindDeepChild("fighters")->GetComponent<ui::ListView>();
        return list->EntryAt<FighterSelectElementData>(0).Fighter;
    };
    EXPECT_EQ(first(), fighter);
    // Now it leads by one point (-1 + 2), but an update of the gym must not move it up.
    weaker->fighterSimpleDTO()->SumSkills += 2; // from a training
    Gym::Current()->OnFighterUpdated();
    EXPECT_EQ(first(), fighter);
    dynamic_cast<FighterSelect&>(*page).SortFighters(FighterSelectSorting::BySkillPointsDescending);
    EXPECT_EQ(first(), weaker);
}

}
}
