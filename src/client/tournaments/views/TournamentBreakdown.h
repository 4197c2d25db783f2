/*
 * Declares the screen for a single bracket, which is its subject, with a display for both
 * fighters, a countdown, statistics and buttons to prepare or watch. Live and replay taps share
 * one path and differ in a single flag. The bracket, its fighters and a note of the fight asked
 * for are kept between calls.
 */
#pragma once

#include "base/engine/Template.h"
#include "client/fighters/FighterInfo.h"
#include "client/fights/widgets/BreakdownStatItem.h"
#include "client/screens/views/VekScreen.h"
#include "client/tournaments/TournamentBracketsCache.h"

namespace tolvex {

class FightInfoFighterDisplay;
class RealtimeTimer;

// One pairing of an official or private tournament: the date and the preparation, or the result.
class TournamentBreakdown : public ScreenOf<BracketPointer> {
public:
    void Init() override;
    void RefreshScreen() override;
    void Hidden() override;

    void OnPrepare();
    void OnWatchLive() { OnWatch(false); }
    void OnWatchReplay() { OnWatch(true); }

    DESCRIBED(TournamentBreakdown)

private:
    void LoadBracket();
    void OnBracketUpdated(const BracketPointer& updated);
    void HandleOfficial(const TournamentBracketDTO& updated);
    void HandlePrivate(std::int64_t tournament);
    void HandleDeleted(std::int64_t tournament);
    void LoadFighters();
    void LoadFight();
    void ShowSides(const FightDTO* fight);
    void SetupButtonsUI();
    // Takes the record by value because a coroutine keeps its parameters in its own frame; a
    // reference could dangle once the routine has been suspended.
    Routine ShowStatistics(Record<FightDTO> fight);
    void OpenFighterInfo(bool firstFighterTapped);
    void OnWatch(bool isReplay);
    // The player's own fighter in the pairing; null without one.
    FighterPointer OwnFighter() const;
    FighterPointer OpponentOf(const FighterInfo& own) const;

    Ref<FightInfoFighterDisplay> firstFighterDisplay, secondFighterDisplay;
    Ref<ui::Label> dateLabel, stageNameLabel, gameplanDisclamer;
    Ref<RealtimeTimer> timeLeftTimer;
    Ref<SceneObject> prepareButton, watchButton, replayButton, statsGrid;
    TemplateOf<BreakdownStatItem> statsTemplate;
    BracketPointer bracket;
    FighterPointer firstFighter, secondFighter;
    // Optionals keep a missing id apart from an id of 0.
    std::pair<std::optional<std::int64_t>, std::optional<std::int64_t>> askedFor;
    bool hasAskedForFight = false;
};

}
