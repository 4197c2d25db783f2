/*
 * Declares a screen that is opened with one tournament as its subject: Init builds the tree,
 * RefreshScreen subscribes to the controller and reloads, and Hidden ends the subscriptions.
 */
#pragma once

#include "client/privatetournaments/PrivateTournamentsController.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

class RealtimeTimer;
class SingleCurrencyDisplay;
class TournamentTree;
class ZoomListener;
namespace ui {
class Label;
}

// The tree of a private tournament, from both sides to the final in the middle.
class PrivateTournamentBracketsScreen : public ScreenOf<PrivateTournamentPointer> {
public:
    void Init() override;
    void RefreshScreen() override;
    void Hidden() override;
    bool MultiTouchEnabled() const override { return true; }

    void OnFindMyFighter();

    DESCRIBED(PrivateTournamentBracketsScreen)

private:
    // With findsFighter, the load covers the screen, tells the player about a failure and selects
    // their highest bracket. Without it, the load stays in the background.
    void Load(bool findsFighter);
    void UpdateStatusDisplay(const TournamentBracketsCache& brackets);
    void OnTournamentUpdate(std::int64_t tournament);
    void OnPrivateTournamentDeleted(std::int64_t id);
    void OpenDetails(const BracketPointer& bracket);

    Ref<TournamentTree> tree;
    Ref<ZoomListener> zoom;
    Ref<ui::Label> nowLiveLabel;
    Ref<RealtimeTimer> timeLeftTimer;
    Ref<SingleCurrencyDisplay> prizeDisplay;
    Ref<SceneObject> prize, findMyFighterButton;
};

}
