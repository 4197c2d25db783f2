#include "client/devtools/scenes/views/TestFight.h"

#include "base/core/Log.h"
#include "base/ui/Label.h"
#include "base/ui/TextInput.h"
#include "client/devtools/scenes/GameLoader.h"
#include "client/fighters/FighterChoice.h"
#include "client/fighters/NavigationBundlesHelper.h"
#include "client/fights/FightManager.h"
#include "client/gym/Gym.h"

#include <charconv>

namespace tolvex {

DESCRIBE(TestFight) {
    d.Base<Component>()
        .Field("myFighters", &TestFight::myFighters)
        .Field("myOpponents", &TestFight::myOpponents)
        .Field("myFighterInputfield", &TestFight::myFighterInputfield)
        .Field("myOpponentInputfield", &TestFight::myOpponentInputfield)
        .Field("status", &TestFight::status)
        .Handler("StartTestFight", &TestFight::StartTestFight)
        .Handler("OpenFighterInfo", &TestFight::OpenFighterInfo)
        .Handler("OpenOpponentInfo", &TestFight::OpenOpponentInfo);
}

namespace {

std::int64_t Chosen(const ui::TextInput& typed, const ui::ListView& list) {
    std::int64_t id = 0;
    const std::string& text = typed.Value();
    std::from_chars(text.data(), text.data() + text.size(), id);
    return id != 0 ? id : list.Chosen();
}

}

void TestFight::Started() {
    GameLoader::Instance().StartFullLoading(false, {this, &TestFight::ShowFighters});
}

void TestFight::ShowFighters() {
    std::vector<FighterSelectElementData> entries;
    for (const FighterPointer& fighter : Gym::Current()->OwnedFighters())
        entries.push_back({fighter, FighterSelectMode::FighterSelectUnranked});
    for (ui::ListView* list : {myFighters.Get(), myOpponents.Get()}) {
        list->OnPressed += {list, [list](ui::ListRow& row) { list->Choose(row.Id()); }};
        list->Show(entries);
    }
    if (entries.size() < 2) return;
    myFighters->Choose(entries[0].Fighter->ID());
    myOpponents->Choose(entries[1].Fighter->ID());
}

void TestFight::Tell(const std::string& trouble) {
    Log::e(trouble);
    status->SetText(trouble);
}

void TestFight::Fetch(const Pair& next) {
    const std::int64_t fighter = Chosen(*myFighterInputfield, *myFighters);
    const std::int64_t opponent = Chosen(*myOpponentInputfield, *myOpponents);
    if (fighter == opponent)
        return Tell("The Fighter and the Opponent share the same ID, there must be two different Fighters");
    const auto loaded = [this, next](const Gym::Fighters& both) {
        if (both.size() != 2) return Tell("Could not batch fighters from IDs");
        next(both[0], both[1]);
    };
    Gym::CompleteFighterFromIDs({fighter, opponent}, {this, loaded},
                                {this, [this](std::int16_t) { Tell("Could not batch fighters from server"); }});
}

void TestFight::StartTestFight() {
    Fetch({this, [](const FighterPointer& fighter, const FighterPointer& opponent) {
               FightManager::Instance().StartFight(
                   {.Fighter = fighter, .Opponent = opponent, .Category = FightCategory::QuickFightFriendly});
           }});
}

void TestFight::OpenFighterInfo() {
    Fetch({this, [](const FighterPointer& fighter, const FighterPointer&) {
               NavigationBundlesHelper::OpenFighterInfoBundleScreens(fighter);
           }});
}

void TestFight::OpenOpponentInfo() {
    Fetch({this, [](const FighterPointer&, const FighterPointer& opponent) {
               if (opponent->IsInMyGym()) return NavigationBundlesHelper::OpenFighterInfoBundleScreens(opponent);
               NavigationBundlesHelper::OpenOpponentInfoLimited(opponent, FightCategory::QuickFightFriendly, false);
           }});
}

}
