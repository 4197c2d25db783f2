#pragma once

#include "base/core/Completion.h"
#include "client/fighters/FighterInfo.h"
#include "client/screens/Screen.h"
#include "shared/enums/FightCategory.h"

namespace tolvex {

class VekScreen;

// In whose company a fighter is looked at. It decides which pages he has and what they tell.
ENUMERATION(InfoBundleType, std::int32_t, ROSTER = 0, UNRANKEDPVP = 1, RANKEDPVP = 2, PVE = 3, LIMITED = 4,
            VISITPLAYER = 5, TVT = 6, GLADIATOR = 7);

// What all pages of a fighter are about.
struct FighterVisit {
    InfoBundleType kind = InfoBundleType::ROSTER;
    FighterPointer fighter;
    FighterPointer opponent{}; // whom he is about to fight
    FightCategory category = FightCategory::None;
    bool hidesTalents = false;
    bool planIsClosed = false;
    bool beginsFight = false; // with a button that lies over the pages, in place of their main one
    bool isApplicant = false; // for his team's line-up
    VekScreen_Type firstPage = Screens::NotDefined; // else the first that he has

    // The first page introduces the one whom the player does not know.
    const FighterPointer& Introduced() const { return opponent ? opponent : fighter; }
    bool IsOwn() const { return kind == InfoBundleType::ROSTER; }
    bool IsBeforeFight() const;
    std::vector<VekScreen_Type> Pages() const; // as far as the player may have them
    std::string Title() const;
    bool HasTabs() const { return !IsBeforeFight(); }
    std::string TabOf(VekScreen_Type page) const;
    // A secret of the other manager, unless he is on the player's team or the campaign made him up.
    bool TalentsAreSecret() const;
};

// A fight that is about to begin.
struct FightAhead {
    FighterPointer fighter; // the player's own
    FighterPointer opponent;
    FightCategory category = FightCategory::QuickFightFriendly;
    std::optional<std::int32_t> seconds{}; // until it begins by itself; else the player begins it
    // When it is held, whether he is ready or not. Plans are closed, and the last seconds run down over the screen.
    std::optional<DateTime> date{};
    // The player is ready or the time is up: he leaves these pages while his plan is on its way to the server.
    Delegate<> ready{};
    // Once the plan is there.
    Delegate<> begin{};
    Delegate<bool> opened{}; // whether the pages could be opened
};

// The way to a fighter's pages, which are swiped through. What they lack of him is loaded before.
class NavigationBundlesHelper {
public:
    static void OpenFighterInfoBundleScreens(const FighterPointer& fighter);
    static void OpenOpponentInfoLimited(const FighterPointer& fighter, FightCategory category, bool hidesTalents);
    static void OpenVistedPlayerfighterInfoLimited(const FighterPointer& fighter);
    static void OpenGladiatorFighterInfo(const FighterPointer& fighter);
    static void OpenMentalTraining(const FighterPointer& fighter); // alone, without his other pages
    static void OpenPreFightInfoBundleScreens(const FightAhead& fight);
    static void Open(const FighterVisit& visit, const Delegate<bool>& opened = {});
    // For a fight that is agreed: the bar counts down to the moment when plans are closed.
    static void OpenUntilPlansClose(const FighterVisit& visit, DateTime closing, const Delegate<>& onClosed,
                                    const Delegate<bool>& opened = {});

    // A page that stands alone, or before a fight, has a title in place of tabs.
    static void ShowPageTitle(const VekScreen& page, const std::string& title);

private:
    static void ShowReadyButton(const FightAhead& fight);
    static void Begin(const FightAhead& fight);
};

}
