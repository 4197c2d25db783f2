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

// The sheet of one official tournament, a column for each day. It is about the tournament's id.
class TournamentBracketsScreen : public ScreenOf<std::int64_t> {
public:
    void Init() override;
    void RefreshScreen() override;
    void Hidden() override;

    void OnFindMyFighter();

    DESCRIBED(TournamentBracketsScreen)

private:
    void Load(bool findsFighter);
    void UpdateStatusDisplay(const TournamentBracketsCache& brackets);
    void HandleBracket(const TournamentBracketDTO& bracket);
    void OpenDetails(const BracketPointer& bracket);

    std::int32_t stageFound = 0; // where the player's fighter was shown; when he comes further, the view goes along
    Ref<TournamentTree> tree;
    Ref<ui::Label> nowLiveLabel;
    Ref<RealtimeTimer> timeLeftTimer;
    Ref<MultiCurrencyDisplay> prizeDisplay;
    Ref<SceneObject> prize;
};

}
