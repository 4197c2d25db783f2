#pragma once

#include "client/screens/views/VekScreen.h"
#include "client/tournaments/OfficialTournaments.h"

namespace tolvex {

class MultiCurrencyDisplay;
class RealtimeTimer;
class TournamentTree;
namespace ui {
class Label;
}

// The brackets of one official tournament, with a column for each day. The subject is the tournament's id.
class TournamentBracketsScreen : public ScreenOf<std::int64_t> {
public:
    void Init() override;
    void RefreshScreen() override;
    void Hidden() override;

    void OnFindMyFighter();

    DESCRIBED(TournamentBracketsScreen)

private:
    void Load(bool findsFighter);
    void Reload() { Load(false); }
    void Ignore(); // stops listening to news
    void UpdateStatusDisplay(const TournamentBracketsCache& brackets);
    void HandleBracket(const TournamentBracketDTO& bracket);
    void HandleStage(std::int32_t) { Reload(); }
    void OpenDetails(const BracketPointer& bracket);

    std::int32_t stageFound = 0; // the stage of the player's fighter; when it changes, the view scrolls along
    Ref<TournamentTree> tree;
    Ref<ui::Label> nowLiveLabel;
    Ref<RealtimeTimer> timeLeftTimer;
    Ref<MultiCurrencyDisplay> prizeDisplay;
    Ref<SceneObject> prize;
};

}
