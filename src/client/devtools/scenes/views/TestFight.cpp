/*
 * Determines two fighters and passes them to an action: a fight or an information screen. The
 * three buttons share Fetch, which turns typed IDs or list choices into loaded fighters and calls
 * the given delegate once it has both; the problems it detects go to Tell instead. The lists fill
 * after GameLoader has finished, and choosing a fighter refills the opponents. Meanwhile Frame
 * shows the page only while no game screen is stacked.
 */
#include "client/devtools/scenes/views/TestFight.h"

#include "base/core/Log.h"
#include "base/ui/Label.h"
#include "base/ui/TextInput.h"
#include "client/devtools/scenes/GameLoader.h"
#include "client/fighters/FighterChoice.h"
#include "client/fighters/NavigationBundlesHelper.h"
#include "client/fighters/PageScreens.h"
#include "client/fights/FightManager.h"
#include "client/gym/Gym.h"
#include "client/link/Ask.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/TitleWithCross.h"
#include "client/screens/views/VekBundleScreens.h"
#include "shared/messages/Fights.h"
#include "shared/messages/Operations.h"

#include <charconv>

namespace tolvex {

DESCRIBE(TestFight, Component) {
    FIELDS(page, myFighters, myOpponents, myFighterInputfield, myOpponentInputfield, status);
    HANDLERS(StartTestFight, OpenFighterInfo, OpenOpponentInfo);
}

namespace {

std::vector<FighterSelectElementData> ToChoose(const Gym::Fighters& fighters) {
    std::vector<FighterSelectElementData> entries;
    for (const FighterPointer& fighter : fighters)
        entries.push_back({fighter, FighterSelectMode::FighterSelectUnranked});
    return entries;
}

// A typed number wins over the list. Empty text, text without a leading number and numbers too
// large for 64 bits leave the ID at 0, as does a typed 0, and then the list decides. "12abc"
// counts as 12.
std::int64_t Chosen(const ui::TextInput& typed, const ui::ListView& list) {
    std::int64_t id = 0;
    const std::string& text = typed.Value();
    std::from_chars(text.data(), text.data() + text.size(), id);
    return id != 0 ? id : list.Chosen();
}

}

void TestFight::Started() {
    // Pressing a fighter goes through the component's own Choose, because the opponents depend on
    // him; pressing an opponent only marks the row.
    myFighters->OnPressed += {this, [this](ui::ListRow& row) { Choose(row.Id()); }};
    myOpponents->OnPressed += {this, [this](ui::ListRow& row) { myOpponents->Choose(row.Id()); }};
    myFighters->Show({this, &TestFight::LoadFighters});
}

// The game's screens replace the page until they are closed.
void TestFight::Frame() {
    const ScreensManager& screens = ScreensManager::Instance();
    page->SetActive(screens.StackedBundles() == 0);
    // The game itself offers no way back from its first page.
    if (screens.CurrentScreenTypeIs(Screens::Fighter_Information))
        screens.CurrentBundle()->GetOrCreateTitleWithCross().SetBackButtonVisible(true);
}

void TestFight::LoadFighters(ui::Page page) {
    const auto loaded = [this, page] {
        const auto owned = Gym::Current()->OwnedFighters();
        page.Add(ToChoose(owned), static_cast<int>(owned.size()));
        // Chooses the first fighter so that opponents appear at once. An empty gym has no front
        // element, hence the check.
        if (!owned.empty()) Choose(owned.front()->ID());
    };
    GameLoader::Instance().StartFullLoading(false, {this, loaded});
}

// Opponents need the same weight class.
void TestFight::Choose(std::int64_t fighterId) {
    myFighters->Choose(fighterId);
    auto equals = Gym::Current()->GetFightersInWeightClass(Gym::Current()->GetFighter(fighterId)->WeightclassID());
    // The fighter belongs to his own weight class and would otherwise be offered as his own
    // opponent, a pair that Fetch refuses.
    std::erase_if(equals, [&](const FighterPointer& other) { return other->ID() == fighterId; });
    myOpponents->Clear();
    // Forgets the previous opponent, who may have another weight class. Until a new one is chosen
    // or typed, Fetch sees 0 and asks the server.
    myOpponents->Choose(0);
    myOpponents->Show(ToChoose(equals));
}

void TestFight::Tell(const std::string& trouble) {
    Log::e(trouble);
    status->SetText(trouble);
}

void TestFight::Fetch(const Pair& next) {
    const std::int64_t fighter = Chosen(*myFighterInputfield, *myFighters);
    const std::int64_t opponent = Chosen(*myOpponentInputfield, *myOpponents);
    // 0 means neither typed nor chosen. This comes before the comparison, so a missing opponent is
    // never reported as an equal ID.
    if (opponent == 0) return FindOpponent(fighter, next);
    if (fighter == opponent)
        return Tell("The Fighter and the Opponent share the same ID, there must be two different Fighters");
    const auto loaded = [this, next](const Gym::Fighters& both) {
        // Fewer than two results would make the access below invalid. The results are taken in the
        // order of the request: first the fighter, then the opponent.
        if (both.size() != 2) return Tell("Could not batch fighters from IDs");
        next(both[0], both[1]);
    };
    Gym::CompleteFighterFromIDs({fighter, opponent}, {this, loaded},
                                {this, [this](std::int16_t) { Tell("Could not batch fighters from server"); }});
}

// Lets the server find an opponent.
void TestFight::FindOpponent(std::int64_t fighterId, const Pair& next) {
    // Looks only in the player's gym, so an ID that the gym does not know ends here with a
    // message. The pointer is captured below, so the fighter is still at hand when the answer
    // arrives.
    const FighterPointer fighter = Gym::Current()->GetFighter(fighterId);
    if (!fighter) return Tell("Could not batch fighters from IDs");
    const auto found = [this, fighter, next](const GetFighterOpponentResponse& response) {
        if (!response.FightOpponent) return Tell("No opponent was found for this fighter");
        next(fighter, std::make_shared<FighterInfo>(response.FightOpponent));
    };
    Ask(Operations::GetFighterOpponentOp, {.FightCategory = FightCategory::QuickFightUnranked, .FighterId = fighterId},
        {.answered = {this, found}});
}

void TestFight::StartTestFight() {
    Fetch({this, [](const FighterPointer& fighter, const FighterPointer& opponent) {
               // Fights inside the gym are friendly; an opponent from outside, such as one found
               // by the server, gets an unranked quick fight.
               const auto category =
                   opponent->IsInMyGym() ? FightCategory::QuickFightFriendly : FightCategory::QuickFightUnranked;
               FightManager::Instance().StartFight({.Fighter = fighter, .Opponent = opponent, .Category = category});
           }});
}

void TestFight::OpenFighterInfo() {
    // The opponent is fetched although he is not shown, so two equal IDs give the message here as
    // well, not a screen.
    Fetch({this, [](const FighterPointer& fighter, const FighterPointer&) {
               NavigationBundlesHelper::OpenFighterInfoBundleScreens(fighter);
           }});
}

void TestFight::OpenOpponentInfo() {
    Fetch({this, [](const FighterPointer&, const FighterPointer& opponent) {
               // Own fighters get the full screens, others only the limited ones.
               if (opponent->IsInMyGym()) return NavigationBundlesHelper::OpenFighterInfoBundleScreens(opponent);
               NavigationBundlesHelper::OpenOpponentInfoLimited(opponent, FightCategory::QuickFightFriendly, false);
           }});
}

}
