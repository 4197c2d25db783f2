/*
 * Warns about unassigned skill points and, when the player agrees, leads to the page where they
 * are spent. Both questions about the player's own fighter share one dialog and one route: after
 * the confirmation the fighter must be free, then the pages that are already open move to the
 * skills, or new ones open. The variant for an opponent only informs and passes on the caller's
 * callback.
 */
#include "client/fighters/PopupHelper.h"

#include "base/ui/Markup.h"
#include "client/fighters/FighterHelper.h"
#include "client/fighters/FighterHooks.h"
#include "client/fighters/NavigationBundlesHelper.h"
#include "client/fighters/PageScreens.h"
#include "client/player/DisplayTexts.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/VekBundleScreens.h"
#include "texts/Fights.h"
#include "texts/Popups.h"
#include "texts/Training.h"

namespace tolvex {

using namespace ScriptLocalization;

namespace {

void AskToHandOut(const std::string& question, const Delegate<>& onConfirm) {
    PopupSystem::Instance().ShowConfirmationPopup(question, onConfirm, {}, {.yesNo = true});
}

// Escaped because the name goes into a message text, where its characters must not act as markup.
std::string NameOf(const FighterPointer& fighter) {
    return ui::Markup::Escape(fighter->GetFullName());
}

// Null unless this fighter's pages are open.
VekBundleScreens* PagesOf(const FighterPointer& fighter) {
    VekBundleScreens* const pages = ScreensManager::Instance().CurrentBundle();
    // The cast gives null both without a bundle and for a page with another kind of subject, so
    // neither needs its own check.
    const auto* const page = dynamic_cast<const ScreenOf<FighterVisit>*>(pages ? pages->CurrentScreen() : nullptr);
    const bool isFightersPage = page && page->Subject().IsOwn() && page->Subject().fighter == fighter;
    return isFightersPage && pages->HoldsScreen(Screens::Fighter_Skills) ? pages : nullptr;
}

void GoToPointDistribution(const FighterPointer& fighter) {
    // Handles the direct result of the check below and is also handed to it as a callback. False
    // ends the route silently.
    const auto open = [fighter](bool isFree) {
        if (!isFree) return;
        if (VekBundleScreens* const pages = PagesOf(fighter)) return pages->CenterOnScreenType(Screens::Fighter_Skills);
        // The kind stays at its default, ROSTER, which PagesOf requires to recognise these pages
        // later.
        NavigationBundlesHelper::Open({.fighter = fighter, .firstPage = Screens::Fighter_Skills});
    };
    open(IsFreeForSkillpoints(fighter, {fighter.get(), open}));
}

}

void PopupHelper::ShowUnassignedSkillpointsPopup(const FighterPointer& fighter, FightCategory category) {
    if (!FighterHelper::WillBeAllowedToAssignOrResetSkillpoints(*fighter))
        return PopupSystem::Instance().ShowMessagePopup(Screens_Popup::CantAssignResetSkillpoints);
    AskToHandOut(Util::GetDisplayName(category) + "\n\n" +
                     Screens_Fight::FighterHasUnassignedSkillPoints(NameOf(fighter)),
                 {fighter.get(), [fighter] { GoToPointDistribution(fighter); }});
}

void PopupHelper::ShowUnassignedSkillpointsPopupForOpponent(const FighterPointer& opponent, FightCategory category,
                                                            const Delegate<>& onOkay) {
    PopupSystem::Instance().ShowMessagePopup(
        Screens_Fight::OpponentFighterHasUnassignedSkillPoints(Util::GetDisplayName(category), NameOf(opponent)),
        onOkay);
}

void PopupHelper::ShowUnassignedSkillpointsPopupForTraining(const FighterPointer& fighter) {
    AskToHandOut(Screens_TrainingScreen::FighterHasUnassignedSkillPoints(NameOf(fighter)),
                 {fighter.get(), [fighter] { GoToPointDistribution(fighter); }});
}

}
