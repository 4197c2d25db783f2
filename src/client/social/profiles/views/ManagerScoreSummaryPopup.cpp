/*
 * Shows the player's manager score as an animated total, a pie chart and a list of factor rows,
 * with a button that swaps the points for an explanation of the weights. Refresh fills the header
 * from the current user, adds up the points in Subject() and ends on the points page. Both pages
 * sort their entries highest first and write into the same factorItems, so Init and Explain each
 * have to reset what the other left on a row. The other two buttons hide the popup before they
 * open their own target.
 */
#include "client/social/profiles/views/ManagerScoreSummaryPopup.h"

#include "base/ui/Label.h"
#include "base/ui/Markup.h"
#include "base/ui/PieChart.h"
#include "base/ui/ProgressBar.h"
#include "base/ui/Sprite.h"
#include "client/hub/HubHooks.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/UserController.h"
#include "client/player/UserInfo.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/social/highscores/Screens.h"
#include "client/social/profiles/ManagerController.h"
#include "client/social/profiles/Screens.h"
#include "client/widgets/AvatarDisplay.h"
#include "client/widgets/NumberLerper.h"
#include "client/widgets/ProgressBarTweener.h"
#include "shared/data/Storage.h"
#include "shared/tables/ManagerScoreFactorsGSI.h"
#include "texts/Common.h"
#include "texts/Popups.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(ManagerScoreFactorItem, Component) {
    FIELDS(factorIcon, factorName, factorValue, running, bar);
}
DESCRIBE(ManagerScoreSummaryPopup, PopupPanel) {
    FIELDS(managerAvatar, managerName, gymName, managerTotalScoreLabel, topManagerButton, explanationButtonLabel,
           shares, factorItems);
    HANDLERS(OnExplanationButton, OnTopManager, OnChangeAvatar);
}

namespace {

// The result is null when the table has no row for the factor. ShowFactors tests for that before
// it passes a factor on to a row.
auto RowOf(ManagerScoreFactors factor) {
    return Storage::GetGrid<ManagerScoreFactorsGSI>()->Get(static_cast<std::uint8_t>(factor));
}

// The highest first; equal values keep their order.
using Entries = std::vector<std::pair<ManagerScoreFactors, std::int32_t>>;
// Takes the entries by value, so the caller's list changes only if it was moved in. For example,
// points of 10, 40 and 10 become 40, 10, 10, with the two tens in their first order.
Entries Sorted(Entries entries) {
    std::ranges::stable_sort(entries, std::ranges::greater(), &Entries::value_type::second);
    return entries;
}

}

FILL_HOOK(ShowManagerScore, &ManagerController::GetManagerScoreSummary);

// Factors may share a picture, as the talent factors do. A value without a case leaves the switch
// and gets the empty name at the end.
std::string ManagerScoreFactorItem::GetSpriteName(ManagerScoreFactors factor) {
    using enum ManagerScoreFactors;
    switch (factor) {
    case gymTier:
        return "Gym";
    case championBelts:
        return "Crown";
    case tournamentBelts:
        return "Medal";
    case unlockedEpicTalents:
    case unlockedRareTalents:
    case unlockedCommonTalents:
        return "Brain";
    case fightersLevels:
        return "Fighters";
    case trophies:
        return "Trophy";
    case fightClubs:
        return "Fire";
    case campaignLevels:
        return "Campaign";
    case prestige:
        return "Camera";
    case arenaDivisionsReached:
        return "Arena";
    }
    return "";
}

// Needs a factor that has a table row, because the name is read from it unchecked.
void ManagerScoreFactorItem::Init(ManagerScoreFactors factor, std::int32_t points, std::int32_t most, Color slice) {
    constexpr float seconds = 0.8F;
    factorIcon->SetSpriteName(GetSpriteName(factor));
    factorName->SetText(RowOf(factor)->Name());
    running->StartLerp(0, points);
    // Explain hides the bar, so it must be shown again when the player comes back to the points
    // page.
    bar->Object().SetActive(true);
    bar->GetComponent<ui::ProgressBar>()->foreground->SetColor(slice);
    // The bar fills relative to the highest factor: 50 points with a highest of 200 fill a quarter
    // of it, and the highest factor fills it whole. When no factor has points, most is 0, and the
    // lower limit of 1 prevents a division by zero.
    bar->TweenToValue(0, static_cast<float>(points) / static_cast<float>(std::max(most, 1)), seconds);
    factorValue->SetColor(ui::Ink::Named(points > 0 ? "text" : "disabled"));
}

// Reuses a row that Init has filled. The count that Init started may still be running, so it is
// stopped before the weight is written.
void ManagerScoreFactorItem::Explain(ManagerScoreFactors factor, std::int32_t weight) {
    factorIcon->SetSpriteName(GetSpriteName(factor));
    factorName->SetText(RowOf(factor)->Description());
    running->StopLerp();
    factorValue->SetText(Game_Common::XUnits(GlobalizationServiceFormatter::NumberToString(weight)));
    factorValue->SetColor(ui::Ink::Named("accent"));
    bar->Object().SetActive(false);
}

void ManagerScoreSummaryPopup::Refresh() {
    const UserInfo& user = *UserController::User();
    managerAvatar->SetTexture(user.SelectedAvatarID(), false);
    // Names are escaped so that characters in them aren't read as label markup.
    managerName->SetText(ui::Markup::Escape(user.ManagerName));
    gymName->SetText(ui::Markup::Escape(user.GymName));
    // Hidden when the ranking is already among the open screens, which keeps the player from
    // opening it a second time from here.
    topManagerButton->SetActive(!ScreensManager::Instance().ContainsScreenType(Screens::Manager_HighScore_TopManager));
    std::int32_t sum = 0;
    for (const auto& [factor, points] : Subject())
        sum += points;
    managerTotalScoreLabel->StartLerp(0, sum);
    // The flag is reset together with the page. Otherwise a refresh during the explanation would
    // show the points while the next press of the button showed them again.
    showingExplanation = false;
    ShowFactors();
}

void ManagerScoreSummaryPopup::ShowFactors() {
    explanationButtonLabel->SetText(Screens_Popup_ManagerScoreSummary::Explanation);
    Entries factors;
    // Factors without a table row are dropped here, since Init couldn't name them. Their points
    // still count in the total that Refresh shows.
    for (const auto& [factor, points] : Subject())
        if (RowOf(static_cast<ManagerScoreFactors>(factor)))
            factors.emplace_back(static_cast<ManagerScoreFactors>(factor), points);
    factors = Sorted(std::move(factors));
    std::vector<std::int32_t> points;
    std::ranges::transform(factors, std::back_inserter(points), &Entries::value_type::second);
    // The chart gets the points in the same order as the rows, so index i means the same factor in
    // ColorOf, points and factorItems.
    shares->Setup(points);
    // Stops at the shorter list. After the sort, front() is the highest value, and with no factors
    // the body never runs, so front() isn't read from an empty list.
    for (std::size_t i = 0; i < std::min(factors.size(), factorItems.size()); ++i)
        factorItems[i]->Init(factors[i].first, points[i], points.front(), shares->ColorOf(i));
}

void ManagerScoreSummaryPopup::ShowExplanation() {
    explanationButtonLabel->SetText(Screens_Popup_ManagerScoreSummary::BackToSummary);
    Entries weights;
    // The weights come from the table and not from Subject(), so a factor for which the player has
    // no entry is explained too.
    for (const auto& [factor, row] : Storage::GetGrid<ManagerScoreFactorsGSI>()->Values())
        weights.emplace_back(static_cast<ManagerScoreFactors>(factor), row->Points);
    weights = Sorted(std::move(weights));
    for (std::size_t i = 0; i < std::min(weights.size(), factorItems.size()); ++i)
        factorItems[i]->Explain(weights[i].first, weights[i].second);
}

void ManagerScoreSummaryPopup::OnExplanationButton() {
    showingExplanation = !showingExplanation;
    if (showingExplanation)
        ShowExplanation();
    else
        ShowFactors();
}

void ManagerScoreSummaryPopup::OnTopManager() {
    Hide();
    ScreensManager::Instance().Open(Screens::Manager_HighScore_TopManager);
}

void ManagerScoreSummaryPopup::OnChangeAvatar() {
    Hide();
    PopupSystem::Instance().Show(Popups::AvatarSelection);
}

}
