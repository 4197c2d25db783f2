#pragma once

#include "base/engine/Component.h"
#include "client/appearance/FighterPortrait.h"
#include "client/tournaments/TournamentBracketsCache.h"

namespace tolvex {

namespace ui {
class Label;
}

// How far a bracket is, for those who look at the whole tree.
ENUMERATION(TournamentBracketElementState, std::int32_t, Empty = 0, Filling = 1, Filled = 2, Waiting = 3, Live = 4,
            RecentlyFinished = 5, Dated = 6, Dead = 7);

TournamentBracketElementState StateOf(const TournamentBracketDTO* bracket);

// One pairing in the tree: two names, and their faces when it is chosen.
class TournamentBracketElement : public Component {
public:
    std::int32_t BracketSeed = 0;
    Delegate<TournamentBracketElement&> onTap;

    // Null for one that nobody has reached yet.
    void UpdateData(const BracketPointer& bracket);
    virtual void ToggleExpanded(bool expanded);
    const BracketPointer& Bracket() const { return shown; }

    void OnTap();

    DESCRIBED(TournamentBracketElement)

protected:
    virtual void ShowWinner(std::optional<bool> /*isFirst*/) {}

private:
    struct Side {
        Ref<ui::Label> name;
        Ref<FighterPortrait> face;
    };
    static void ShowSide(const Side& side, const std::optional<std::int64_t>& fighter,
                         const Record<FighterInfoDTO>& info, std::optional<bool> hasWon);

    Ref<ui::Label> firstName, secondName;
    Ref<FighterPortrait> firstFace, secondFace;
    Ref<SceneObject> edgeGlow, live, faces;
    BracketPointer shown;
};

// The last one: both stand there from the beginning, and gold is for the winner.
class TournamentFinalBracketElement : public TournamentBracketElement {
public:
    void ToggleExpanded(bool /*expanded*/) override {}

    DESCRIBED(TournamentFinalBracketElement)

protected:
    void ShowWinner(std::optional<bool> isFirst) override;

private:
    Ref<SceneObject> firstFighterWinnerFX, secondFighterWinnerFX;
};

}
