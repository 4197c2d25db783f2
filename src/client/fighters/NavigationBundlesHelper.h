#pragma once

#include "base/core/Completion.h"
#include "client/fighters/FighterInfo.h"
#include "client/screens/Balance.h"
#include "client/screens/Screen.h"
#include "shared/enums/FightCategory.h"

namespace tolvex {

class VekScreen;

// Why a fighter's pages are open. Decides which pages are shown and what they contain.
ENUMERATION(InfoBundleType, std::int32_t, ROSTER = 0, UNRANKEDPVP = 1, RANKEDPVP = 2, PVE = 3, LIMITED = 4,
            VISITPLAYER = 5, TVT = 6, GLADIATOR = 7);

// The subject of all pages of a fighter.
struct FighterVisit {
    InfoBundleType kind = InfoBundleType::ROSTER;
    FighterPointer fighter;
    FighterPointer opponent{}; // in the upcoming fight
    FightCategory category = FightCategory::None;
    bool hidesTalents = false;
    bool planIsClosed = false;
    bool beginsFight = false; // with a button on top of the pages, which replaces their main button
    bool isApplicant = false; // for the team's line-up
    VekScreen_Type firstPage = Screens::NotDefined; // defaults to the first available page

    // The first page shows the opponent, if there is one.
    const FighterPointer& Introduced() const { return opponent ? opponent : fighter; }
    bool IsOwn() const { return kind == InfoBundleType::ROSTER; }
    bool IsBeforeFight() const;
    std::vector<VekScreen_Type> Pages() const; // that the player may see
    std::string TitleOf(VekScreen_Type page) const;
    // Another manager's talents are hidden, unless they are in the player's team. Campaign fighters are always visible.
    bool TalentsAreSecret() const;
};

// An upcoming fight.
struct FightAhead {
    FighterPointer fighter; // the player's own
    FighterPointer opponent;
    FightCategory category = FightCategory::QuickFightFriendly;
    std::optional<std::int32_t> seconds{}; // until it starts automatically; otherwise the player starts it
    // The fixed start time, whether or not the player is ready. Plans are then locked, and the last seconds are counted
    // down on the screen.
    std::optional<DateTime> date{};
    // The player is ready or the time is up: close the pages while the plan is being saved.
    Delegate<> ready{};
    // Runs when the plan is saved.
    Delegate<> begin{};
    Delegate<bool> opened{}; // whether the pages could be opened
};

// Opens a fighter's pages, which the player can swipe through. Missing data is loaded first.
class NavigationBundlesHelper {
public:
    static void OpenFighterInfoBundleScreens(const FighterPointer& fighter);
    static void OpenOpponentInfoLimited(const FighterPointer& fighter, FightCategory category, bool hidesTalents);
    static void OpenVistedPlayerfighterInfoLimited(const FighterPointer& fighter);
    static void OpenGladiatorFighterInfo(const FighterPointer& fighter);
    static void OpenMentalTraining(const FighterPointer& fighter); // without the fighter's other pages
    static void OpenPreFightInfoBundleScreens(const FightAhead& fight);
    static void Open(const FighterVisit& visit, const Delegate<bool>& opened = {});
    // For a scheduled fight: the title bar counts down to the time when plans are locked.
    static void OpenUntilPlansClose(const FighterVisit& visit, DateTime closing, const Delegate<>& onClosed,
                                    const Delegate<bool>& opened = {});

    // A single page has a title instead of tabs.
    static void ShowPageTitle(const VekScreen& page, const std::string& title, Balance balance = Balance::IsHidden);

private:
    static void ShowReadyButton(const FightAhead& fight);
    static void Begin(const FightAhead& fight);
};

}
