/*
 * Starts each kind of fight from one screen. Quick fights and sparring both open a fighter
 * selection and hand it a callback that goes on with the chosen fighter, while friendly fights
 * open their own screen directly. No choice is stored here; it travels in the callback.
 */
#include "client/fights/views/FightOpponentTypeSelect.h"

#include "base/ui/Button.h"
#include "client/fighters/FighterChoice.h"
#include "client/fights/FightManager.h"
#include "client/fights/FriendlyFights.h"
#include "client/fights/Screens.h"
#include "client/gym/Gym.h"
#include "client/screens/ScreensManager.h"
#include "client/training/FighterStatus.h"
#include "texts/Common.h"
#include "texts/Fighters.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(FightOpponentTypeSelect, VekScreen) {
    FIELDS(sparring);
    HANDLERS(OnQuickFight, OnFriendlyFight, OnSparring);
}

void FightOpponentTypeSelect::RefreshScreen() {
    ChangeCrossPanelTitle(Screens_Titles::fight);
    // Sparring takes two different fighters of the same gym, so the button stays disabled with
    // none or one.
    sparring->SetInteractable(Gym::Current()->OwnedFighters().size() > 1);
}

void FightOpponentTypeSelect::OnQuickFight() {
    const auto chosen = [](const FighterPointer& fighter) {
        // IsReady isn't called for a fighter who fails IsRested. If either check fails, the next
        // screen isn't opened.
        if (!IsRested(fighter) || !FightManager::IsReady(fighter, FightCategory::QuickFightUnranked)) return;
        ScreensManager::Instance().Open(Screens::Fight_Quick_QuickfightFound, Pairing{.Fighter = fighter});
    };
    ScreensManager::Instance().Open(Screens::Fight_Quick_FighterSelect,
                                    FighterChoice{.title = Screens_Titles::fighterSelect, .onChosen = chosen});
}

void FightOpponentTypeSelect::OnFriendlyFight() {
    ScreensManager::Instance().Open(Screens::Fight_Quick_FriendToFightScreen);
}

// Between two of the player's own fighters.
void FightOpponentTypeSelect::OnSparring() {
    // Captures nothing, so it doesn't depend on this screen still existing when a partner is
    // chosen.
    const auto chosen = [](const FighterPointer& partner) { FriendlyFights::ChooseAgainst(partner); };
    ScreensManager::Instance().Open(Screens::Fight_Quick_SparringFighterSelect,
                                    FighterChoice{.title = Screens_FighterSelect::ChooseSparringPartner,
                                                  .mode = FighterSelectMode::OpponentSelectionSelf,
                                                  .onChosen = chosen});
}

}
