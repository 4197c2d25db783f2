#pragma once

#include "base/engine/Component.h"
#include "client/appearance/FighterPortrait.h"
#include "client/tournaments/TournamentBracketsCache.h"

namespace tolvex {

namespace ui {
class Label;
}

// The state of a bracket in the tree.
ENUMERATION(TournamentBracketElementState, std::int32_t, Empty = 0, Filling = 1, Filled = 2, Waiting = 3, Live = 4,
            RecentlyFinished = 5, Dated = 6, Dead = 7);

TournamentBracketElementState StateOf(const TournamentBracketDTO* bracket);

// Base class of a pairing in a tree, for all kinds of participants.
class TournamentBracketElementBase : public Component {
public:
    std::int32_t BracketSeed = 0;
    std::vector<Ref<TournamentBracketElementBase>> linkedPreviousBrackets; // their winners meet in this pairing
    Delegate<TournamentBracketElementBase&> onTap;                         // not called while the pairing is empty

    virtual TournamentBracketElementState CurrentState() const = 0;
    virtual void ToggleExpanded(bool expanded) = 0;

    virtual std::optional<std::int64_t> Winner() const = 0;
    // The participants whose path to this pairing is highlighted after a tap.
    virtual std::vector<std::int64_t> Followed() const;
    virtual bool IsPlayers(std::int64_t participant) const = 0;

    void OnTap();

    DESCRIBED(TournamentBracketElementBase)
};

// One of the two fighters, or the placeholder for them.
class TournamentBracketSide : public Component {
public:
    void Show(const std::optional<std::int64_t>& fighter, const Record<FighterInfoDTO>& info,
              std::optional<bool> hasWon);

    DESCRIBED(TournamentBracketSide)

private:
    Ref<ui::Label> name;
    Ref<FighterPortrait> face;
    Ref<SceneObject> mine;
    static constexpr float fontSize = 28;
    std::string winnerInk = "text";
    float winnerFontSize = fontSize;
};

// A pairing of two fighters. It expands when selected.
class TournamentBracketElement : public TournamentBracketElementBase {
public:
    // Null for a pairing that no fighter has reached yet.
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
    std::vector<Ref<SceneObject>> edgeGlow, liveIndicator; // for each size of the pairing
    Ref<SceneObject> versus, faces;
    BracketPointer shown;
};

// The final: always expanded, with a gold frame for the winner.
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
