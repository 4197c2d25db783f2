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

// One pairing in a tree, whoever meets there.
class TournamentBracketElementBase : public Component {
public:
    std::int32_t BracketSeed = 0;
    std::vector<Ref<TournamentBracketElementBase>> linkedPreviousBrackets; // whose winners come here
    Delegate<TournamentBracketElementBase&> onTap;                         // not while nobody is there

    virtual TournamentBracketElementState CurrentState() const = 0;
    virtual void ToggleExpanded(bool expanded) = 0;

    virtual std::optional<std::int64_t> Winner() const = 0;
    // Whose ways to here are shown once it is tapped.
    virtual std::vector<std::int64_t> Followed() const;
    virtual bool IsPlayers(std::int64_t participant) const = 0;

    void OnTap();

    DESCRIBED(TournamentBracketElementBase)
};

// One of the two who meet, or the place that waits for him.
class TournamentBracketSide : public Component {
public:
    void Show(const std::optional<std::int64_t>& fighter, const Record<FighterInfoDTO>& info,
              std::optional<bool> hasWon);

    DESCRIBED(TournamentBracketSide)

private:
    Ref<ui::Label> name;
    Ref<FighterPortrait> face;
    Ref<SceneObject> mine;
    std::string winnerInk = "text";
};

// Two fighters. They come close when it is chosen.
class TournamentBracketElement : public TournamentBracketElementBase {
public:
    // Null for one that nobody has reached yet.
    void UpdateData(const BracketPointer& bracket);
    const BracketPointer& Bracket() const { return shown; }

    TournamentBracketElementState CurrentState() const override { return StateOf(shown.get()); }
    void ToggleExpanded(bool expanded) override;
    std::optional<std::int64_t> Winner() const override;
    bool IsPlayers(std::int64_t participant) const override;

    DESCRIBED(TournamentBracketElement)

protected:
    virtual void ShowWinner(std::optional<bool> /*isFirst*/) {}

private:
    Ref<TournamentBracketSide> first, second, nearFirst, nearSecond;
    Ref<SceneObject> edgeGlow, live, faces;
    BracketPointer shown;
};

// The last one: both stand there from the beginning, and gold is for the winner.
class TournamentFinalBracketElement : public TournamentBracketElement {
public:
    void ToggleExpanded(bool expanded) override;

    DESCRIBED(TournamentFinalBracketElement)

protected:
    void ShowWinner(std::optional<bool> isFirst) override;

private:
    Ref<SceneObject> firstFighterWinnerFX, secondFighterWinnerFX, details;
};

}
