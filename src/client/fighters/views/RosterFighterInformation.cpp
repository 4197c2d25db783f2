/*
 * Fills a list row with a fighter and keeps the changing part of it current. Fill stores the entry
 * in shown, which the other methods read, writes the texts and signs that wait for the next Fill,
 * and ends with ShowState for stamina, activity and the dot. ShowState also sets the time of the
 * next look, after which Frame calls it again. The entry's selection mode decides which parts
 * appear and what a press on the stamina does.
 */
#include "client/fighters/views/RosterFighterInformation.h"

#include "base/engine/World.h"
#include "base/ui/Ink.h"
#include "base/ui/Markup.h"
#include "client/arena/ArenaFightersPrefs.h"
#include "client/arena/GrandChampionship.h"
#include "client/arena/LeagueDivisionController.h"
#include "client/arena/Screens.h"
#include "client/arena/widgets/AdvancedLeagueDivisionIcon.h"
#include "client/fighters/FighterHelper.h"
#include "client/fighters/Screens.h"
#include "client/fighters/StaminaRefill.h"
#include "client/fighters/widgets/StaminaBar.h"
#include "client/foundation/FirstSteps.h"
#include "client/foundation/Service.h"
#include "client/gym/Gym.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/DisplayTexts.h"
#include "client/player/UserController.h"
#include "client/player/UserUnlocks.h"
#include "client/quests/IDailyRewardService.h"
#include "client/screens/PopupSystem.h"
#include "client/training/FighterStatus.h"
#include "client/widgets/MultiCurrencyDisplay.h"
#include "shared/rules/ConfigHelper.h"
#include "texts/Common.h"
#include "texts/Fighters.h"
#include "texts/Popups.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(RosterFighterInformation, ui::ListRow) {
    FIELDS(face, name, flag, note, level, division, strength, stamina, staminaCount, more, reason, doing, waits, dot,
           leaguePay, pay, tired, tickets, ticketsCount, buyTickets, locked, warning);
    HANDLERS(BuyGCTickets, RefillStaminaPressed);
}

void RosterFighterInformation::Fill(const FighterSelectElementData& entry) {
    // Must come first: the helpers called below take the fighter and the mode from shown, not from
    // the entry.
    shown = entry;
    const FighterInfo& fighter = *shown.Fighter;
    face->Show(fighter.GetAppearanceData());
    name->SetText(ui::Markup::Escape(fighter.GetFullName()));
    flag->SetSpriteName(Util::FlagSpriteName(fighter.fighterSimpleDTO()->Info->NatonalityId));
    note->SetText(Screens_Roster::WeightclassAndWeightFormatting(
        FighterHelper::WeightClassString(fighter.WeightclassID()),
        FighterHelper::GetWeightString(fighter.fighterSimpleDTO()->Info->Weight)));
    level->SetText(GlobalizationServiceFormatter::NumberToString(fighter.Level()));
    ShowDivision();
    SetupGCTicketsCount();
    // The mode is checked first, so other lists don't search the whole gym for each row.
    tired->SetActive(shown.SelectMode == FighterSelectMode::Roster && IsMostTired());
    locked->SetActive(fighter.IsLockedInTvTFight() && shown.SelectMode != FighterSelectMode::OpponentSelectionFriend);
    warning->SetActive(shown.WarnsOfPoints && fighter.HasUnassignedSkillpoints());
    // Other lists use an empty reward, which hides leaguePay.
    const ItemIdCounts earned = shown.SelectMode == FighterSelectMode::Roster
                                    ? Service::Get<IDailyRewardService>().GetFighterReward(fighter.ID())
                                    : ItemIdCounts();
    leaguePay->SetActive(!earned.empty());
    pay->Init(earned);
    ShowState();
}

// Hidden for beginners, whose division has no meaning yet.
void RosterFighterInformation::ShowDivision() {
    const FighterInfo& fighter = *shown.Fighter;
    // A fighter on level 1 has no icon, and during onboarding nobody has one.
    if (fighter.Level() < 2 || IsOnboardingRunning())
        division->Object().SetActive(false);
    else
        division->SetupIcon(shown.Fighter);
}

bool RosterFighterInformation::IsMostTired() const {
    const auto all = Gym::Current()->OwnedFighters();
    // Of several fighters with equally little stamina, the first one wins: with 10, 10 and 30,
    // only the first 10 is marked. In an empty gym the search ends at all.end(), which must not be
    // dereferenced.
    const auto least = std::ranges::min_element(all, {}, [](const FighterPointer& one) { return one->Stamina(); });
    return least != all.end() && *least == shown.Fighter;
}

void RosterFighterInformation::SetupGCTicketsCount() {
    const FighterInfo& fighter = *shown.Fighter;
    const bool isRanked = shown.SelectMode == FighterSelectMode::FighterSelectRanked;
    // Tickets appear only for the player's own fighters in the highest division, and only in the
    // roster or when choosing for a ranked fight.
    tickets->SetActive(fighter.IsHighestDivision() && fighter.IsInMyGym() &&
                       (isRanked || shown.SelectMode == FighterSelectMode::Roster));
    ticketsCount->SetText(Game_Common::Unit1OutOfUnit2(fighter.GrandChampionTickets(),
                                                       ConfigHelper::GetInt(ConfigTypes::champion_tickets_limit)));
    // Having no tickets is marked as bad only in the ranked selection; the roster shows the same
    // zero in the normal colour.
    ticketsCount->SetColor(ui::Ink::Named(isRanked && !fighter.HasGCTickets() ? "bad" : "text"));
    buyTickets->SetActive(!fighter.HasGCTickets() && fighter.HasGCPurchasesLeft() &&
                          GrandChampionship::IsGrandChampionshipOngoing());
}

// The player must claim league rewards first: they may contain tickets, which would be lost above the limit.
void RosterFighterInformation::BuyGCTickets() {
    if (Service::Get<IDailyRewardService>().HasUnClaimedReward())
        return PopupSystem::Instance().ShowMessagePopup(Screens_Popup::ClaimDailyRewardFirstPopup);
    PopupSystem::Instance().Show(Popups::JoinGrandChampionPopup, shown.Fighter);
}

// Remaining times change without an update of the list.
void RosterFighterInformation::Frame() {
    // A row that hasn't been filled has no fighter to show.
    if (!shown.Fighter || World::Current().GetTime().RealNow() < nextLook) return;
    ShowState();
}

namespace {

// Training doesn't keep a fighter from fights, and the fight club doesn't keep them from training.
FighterStatus StatusFor(const FighterSelectElementData& entry) {
    using enum FighterStatus::Kind;
    const FighterStatus status = FighterStatus::Of(*entry.Fighter);
    if (entry.SelectMode == FighterSelectMode::Roster) return status;
    if (entry.SelectMode == FighterSelectMode::TrainingSelection)
        return status.kind == InFightClub ? FighterStatus() : status;
    // Asks the fighter directly, because a status holds a single kind: if it said Training, the
    // next line would drop it and the fight club would go unnoticed.
    if (entry.Fighter->IsInFightClub()) return {.kind = InFightClub};
    return status.kind == Training ? FighterStatus() : status;
}

}

void RosterFighterInformation::ShowState() {
    // Set here and not in Frame, so that a Fill also puts off the next look by a second.
    nextLook = World::Current().GetTime().RealNow() + 1;
    const FighterInfo& fighter = *shown.Fighter;
    const bool isOwn = fighter.IsInMyGym();
    strength->SetActive(isOwn);
    more->SetActive(CanRefill());
    // For other gyms' fighters the bar keeps its old value, which is fine because strength,
    // switched off above, hides it.
    if (isOwn) StaminaBar::Show(*stamina, *staminaCount, fighter.Stamina(), fighter.StaminaMaxCap());
    const FighterStatus status = StatusFor(shown);
    doing->SetText(isOwn ? status.ShortText() : std::string());
    doing->SetColor(ui::Ink::Named(status.ColorName()));
    const bool isWaiting = isOwn && status.kind == FighterStatus::Kind::ReadyToCollect;
    // Back to the start before the tween is switched off, or it would stay at whatever alpha it
    // had reached. A fighter who is still waiting is left alone, so the updates each second don't
    // restart the blinking.
    if (!isWaiting) waits->SetAndApply(0);
    waits->SetEnabled(isWaiting);
    const std::string sign = isOwn ? status.Sign() : "";
    reason->Object().SetActive(!sign.empty());
    reason->SetSpriteName(sign);
    reason->SetColor(ui::Ink::Named(status.ColorName()));
    dot->SetActive(isOwn && NeedsAttention());
}

void RosterFighterInformation::RefillStaminaPressed() {
    // Where stamina can't be refilled, the press counts as one on the row itself.
    if (!CanRefill()) return Press();
    PopupSystem::Instance().Show(Popups::RefillStaminaPopup, StaminaRefill{shown.Fighter, true});
}

bool RosterFighterInformation::CanRefill() const {
    return shown.SelectMode == FighterSelectMode::Roster || shown.SelectMode == FighterSelectMode::TrainingSelection;
}

// Whether points, talent slots or card slots need the player's attention.
bool RosterFighterInformation::NeedsAttention() const {
    const FighterInfo& fighter = *shown.Fighter;
    if (CanRefill() && FighterHelper::IsAllowedToShowUnassignedSkillsButton(fighter)) return true;
    // In the ranked selection below the highest division, only an unseen game plan counts, so the
    // talent and card checks are never reached. Without a next fight with an open plan, there is
    // no dot.
    if (shown.SelectMode == FighterSelectMode::FighterSelectRanked && !fighter.IsHighestDivision()) {
        const auto next = LeagueDivisionController::NextFightWithOpenPlan();
        return next &&
               ArenaFightersPrefs::Instance().HasLastTimeUnSeenRedDotForSetGamePlanForFighter(fighter.ID(), next);
    }
    if (shown.SelectMode != FighterSelectMode::Roster) return false;
    const UserUnlocks& unlocks = UserController::UserUnlocks();
    const auto isFreeTalent = [](const auto& slot) {
        // An empty legendary slot doesn't count as something to fill.
        return slot.second.IsEmpty() && slot.first != TalentType::legendary;
    };
    // A DisciplineId of zero marks a slot without a card.
    const auto isFreeCard = [](const auto& slot) { return !slot.second.DisciplineId; };
    // Free slots count only once their feature is unlocked: with Talents locked and Disciplines
    // unlocked, a free card slot shows the dot, but a free talent slot doesn't.
    return (unlocks.IsUnlocked(Unlocks::Talents) && std::ranges::any_of(fighter.Talents(), isFreeTalent)) ||
           (unlocks.IsUnlocked(Unlocks::Disciplines) && std::ranges::any_of(fighter.Disciplines(), isFreeCard));
}

}
