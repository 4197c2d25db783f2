#include "client/fights/views/FightOpponentTypeSelect.h"

#include "client/fighters/FighterChoice.h"
#include "client/fighters/FighterHelper.h"
#include "client/fights/FightManager.h"
#include "client/gym/Gym.h"
#include "client/screens/NavigationPanelHelper.h"
#include "client/screens/ScreensManager.h"
#include "texts/Common.h"
#include "texts/Fighters.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(FightOpponentTypeSelect) {
    d.Base<VekScreen>()
        .Handler("OnQuickFight", &FightOpponentTypeSelect::OnQuickFight)
        .Handler("OnFriendlyFight", &FightOpponentTypeSelect::OnFriendlyFight)
        .Handler("OnSparring", &FightOpponentTypeSelect::OnSparring);
}

void FightOpponentTypeSelect::RefreshScreen() {
    NavigationPanelHelper::ChangeCrossPanelTitle(Screens_Titles::fight, false);
}

void FightOpponentTypeSelect::OnQuickFight() {
    const auto chosen = [](const FighterPointer& fighter) {
        if (!FightManager::IsReady(fighter)) return;
        ScreensManager::Instance().Open(VekScreen_Type::Fight_Quick_QuickfightFound, Pairing{.Fighter = fighter});
    };
    ScreensManager::Instance().Open(VekScreen_Type::Fight_Quick_FighterSelect,
                                    FighterChoice{.title = Screens_Titles::fighterSelect, .onChosen = chosen});
}

void FightOpponentTypeSelect::OnFriendlyFight() {
    ScreensManager::Instance().Open(VekScreen_Type::Fight_Quick_FriendToFightScreen);
}

// Two of the player's own, who must be of one weight class.
void FightOpponentTypeSelect::OnSparring() {
    const auto chosen = [](const FighterPointer& partner) { ChooseAgainst(partner); };
    ScreensManager::Instance().Open(
        VekScreen_Type::Fight_Quick_SparringFighterSelect,
        FighterChoice{.title = Screens_FighterSelect::ChooseSparringPartner, .onChosen = chosen});
}

void FightOpponentTypeSelect::ChooseAgainst(const FighterPointer& opponent) {
    // The list keeps what it asks for as long as it is open.
    struct Against : Trackable {
        FighterPointer opponent;
        std::vector<FighterPointer> Fighters() const {
            auto fighters = Gym::Current()->GetFightersInWeightClass(opponent->WeightclassID());
            std::erase_if(fighters, [this](const FighterPointer& own) { return own->ID() == opponent->ID(); });
            return fighters;
        }
        void Choose(const FighterPointer& own) const {
            if (!FightManager::IsReady(own)) return;
            FightManager::Instance().PrepareFight(
                {.Fighter = own, .Opponent = opponent, .Category = FightCategory::QuickFightFriendly});
        }
    };
    const auto against = std::make_shared<Against>();
    against->opponent = opponent;
    ScreensManager::Instance().Open(VekScreen_Type::Fight_Quick_FighterSelect,
                                    FighterChoice{.title = Screens_Titles::fighterSelect,
                                                  .fighters = {against, &Against::Fighters},
                                                  .onChosen = {against, &Against::Choose},
                                                  .whenEmpty = Screens_FighterSelect::NoFightersInThisWeightclass(
                                                      FighterHelper::WeightClassString(opponent->WeightclassID()))});
}

}
