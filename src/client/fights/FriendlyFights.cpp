/*
 * Leads the player through two lists to a friendly fight. `ChooseFighterOf` requests a manager's
 * fighters and `ChooseAmong` lists them; the pick goes to `ChooseAgainst`, which lists the
 * player's own fighters and hands the pair to `FightManager`. Each list gets its fighters from a
 * small shared object, so the data outlives the function that opened the screen.
 */
#include "client/fights/FriendlyFights.h"

#include "client/fighters/FighterChoice.h"
#include "client/fights/FightManager.h"
#include "client/fights/Screens.h"
#include "client/gym/Gym.h"
#include "client/link/Ask.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/training/FighterStatus.h"
#include "shared/messages/Fighters.h"
#include "shared/messages/Friends.h"
#include "shared/messages/Operations.h"
#include "texts/Common.h"
#include "texts/Fighters.h"
#include "texts/Popups.h"

namespace tolvex {

using namespace ScriptLocalization;

namespace {

void ChooseAmong(const FriendsFightersResponse& response) {
    // Checked before the empty list, so that hidden fighters are not reported as having none.
    if (response.IsPrivate) return PopupSystem::Instance().ShowMessagePopup(Screens_Popup::friends_fightersArePrivate);
    if (response.Fighters.empty()) return PopupSystem::Instance().ShowMessagePopup(Screens_Popup::friends_noFighters);
    struct Theirs : Trackable {
        std::vector<FighterPointer> all;
        std::vector<FighterPointer> Fighters() const { return all; }
    };
    const auto theirs = std::make_shared<Theirs>();
    for (const auto& fighter : response.Fighters)
        theirs->all.push_back(std::make_shared<FighterInfo>(fighter));
    const auto chosen = [](const FighterPointer& opponent) { FriendlyFights::ChooseAgainst(opponent); };
    ScreensManager::Instance().Open(Screens::Fight_Quick_FriendlyFighterSelect,
                                    FighterChoice{.title = Screens_Titles::friendFighterSelect,
                                                  .mode = FighterSelectMode::OpponentSelectionFriend,
                                                  .fighters = {theirs, &Theirs::Fighters},
                                                  .onChosen = chosen});
}

}

void FriendlyFights::ChooseFighterOf(std::int64_t manager, const Delegate<>& answered) {
    FriendsFightersRequest request;
    request.UserIds.Emplace().push_back(manager);
    // The caller's delegate is only a reference here, so a shared copy is kept for the reply,
    // which both handlers use.
    const auto callback = std::make_shared<Delegate<>>(answered);
    const auto received = [callback](const FriendsFightersResponse& response) {
        (*callback)();
        // Comes after the callback, so the caller has finished its waiting state before a popup or
        // list opens.
        ChooseAmong(response);
    };
    // A failed request also runs the callback, but opens nothing.
    Ask(Operations::FriendsFightersOp, request,
        {.answered = {callback, received}, .failed = {callback, [callback](std::int16_t) { (*callback)(); }}});
}

void FriendlyFights::ChooseAgainst(const FighterPointer& opponent) {
    // The list keeps this object alive while it is open.
    struct Against : Trackable {
        FighterPointer opponent;
        std::vector<FighterPointer> Fighters() const {
            // Needs a current gym. This is a local copy, so the removal below leaves the gym's own
            // list alone.
            auto fighters = Gym::Current()->OwnedFighters();
            // Compares IDs, not pointers, because the opponent may be a separate object for the
            // same fighter. A fighter can't be matched with itself.
            std::erase_if(fighters, [this](const FighterPointer& own) { return own->ID() == opponent->ID(); });
            return fighters;
        }
        void Choose(const FighterPointer& own) const {
            // An own fighter that is not rested or not ready ends the choice here, and no fight is
            // prepared.
            if (!IsRested(own) || !FightManager::IsReady(own, FightCategory::QuickFightFriendly)) return;
            FightManager::Instance().PrepareFight(
                {.Fighter = own, .Opponent = opponent, .Category = FightCategory::QuickFightFriendly});
        }
    };
    const auto against = std::make_shared<Against>();
    against->opponent = opponent;
    ScreensManager::Instance().Open(Screens::Fight_Quick_FighterSelect,
                                    FighterChoice{.title = Screens_Titles::fighterSelect,
                                                  .fighters = {against, &Against::Fighters},
                                                  .onChosen = {against, &Against::Choose}});
}

}
