/*
 * Looks for an opponent, shows both fighters and hands the pairing to FightManager.
 * LookForOpponent, started by Init, and the paid NextOpponent both lock the buttons and send a
 * request; their answers meet in OnFindOpponent or OnFailToFindOpponent. `opponent` keeps the last
 * one found, also while another is looked for, so a failed search can fall back on it. The buttons
 * may be unlocked only when it is set, because Fight puts it into the pairing.
 */
#include "client/fights/views/QuickFightFound.h"

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "base/ui/Markup.h"
#include "base/ui/Sprite.h"
#include "base/ui/TweenAlpha.h"
#include "client/appearance/FighterFigure.h"
#include "client/arena/FighterRanks.h"
#include "client/fights/views/TaleOfTheTape.h"
#include "client/fights/widgets/TrophyStake.h"
#include "client/fights/widgets/Verdict.h"
#include "client/link/Ask.h"
#include "client/player/DisplayTexts.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/screens/PopupSystem.h"
#include "client/widgets/SingleCurrencyDisplay.h"
#include "shared/data/Storage.h"
#include "shared/messages/Operations.h"
#include "shared/tables/QuickFightGSI.h"
#include "texts/Common.h"
#include "texts/Fights.h"
#include "texts/Popups.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(QuickFightFound, VekScreen) {
    FIELDS(tape, fighterFigure, opponentFigure, opponentEnters, stake, rankLabel, managerFrom, managerName, headToHead,
           nextPrice, fight, next, found, topDivisionDisclaimer, topDivisionNote);
    HANDLERS(Fight, NextOpponent);
}

void QuickFightFound::Init() {
    VekScreen::Init();
    fighterFigure->GetComponentInChildren<FighterFigure>(Inactive::Include)
        ->Show(AppearanceData(*Subject().Fighter->fighterSimpleDTO()->Info));
    nextPrice->Init(Storage::GetGrid<QuickFightGSI>()->NextOpponentPrice);
    next->Object().SetActive(Subject().Category == FightCategory::QuickFightUnranked); // others get one opponent
    LookForOpponent();
}

void QuickFightFound::RefreshScreen() {
    ChangeCrossPanelTitle(Screens_Titles::opponentFound, Balance::IsShown);
}

// During a search neither button can be pressed and the opponent's part of the screen is hidden,
// so a second request can't be started from here.
void QuickFightFound::Lock(bool isLooking) {
    fight->SetInteractable(!isLooking);
    next->SetInteractable(!isLooking);
    found->SetActive(!isLooking);
}

void QuickFightFound::LookForOpponent() {
    Lock(true);
    // Read when the request is sent and captured by value, so the answer is paired with the
    // division the fighter had at that time.
    const std::int32_t division = Subject().Fighter->fighterSimpleDTO()->Division;
    const auto answered = [this, division](const GetFighterOpponentResponse& response) {
        OnFindOpponent(OpponentFoundWrapper(response, division));
    };
    Ask(Operations::GetFighterOpponentOp, {.FightCategory = Subject().Category, .FighterId = Subject().Fighter->ID()},
        {.answered = {this, answered},
         .failed = {this, &QuickFightFound::OnFailToFindOpponent},
         .failure = Failure::IsSilent,
         .during = PopupSystem::Instance().CoverWithLoading(Screens_Popup::fight_lookingForOpponents)});
}

void QuickFightFound::NextOpponent() {
    const ItemIdCounts& price = Storage::GetGrid<QuickFightGSI>()->NextOpponentPrice;
    // The price is checked before the lock, so a player who can't pay keeps the present opponent
    // and the use of both buttons.
    if (!UserController::UserEconomy().CheckIfCanBuyWithPopup(price)) return;
    Lock(true);
    const std::int32_t division = Subject().Fighter->fighterSimpleDTO()->Division;
    const auto answered = [this, division](const NextFighterOpponentResponse& response) {
        OnFindOpponent(OpponentFoundWrapper(response, division));
    };
    Ask(Operations::NextFighterOpponentOp, {.FightCategory = Subject().Category, .FighterId = Subject().Fighter->ID()},
        {.answered = {this, answered},
         .failed = {this, &QuickFightFound::OnFailToFindOpponent},
         .failure = Failure::IsSilent,
         .during = PopupSystem::Instance().CoverWithLoading(Screens_Popup::fight_lookingForOpponents)});
}

namespace {

// From red for a stronger opponent, over yellow, to green.
Color ColorOfChance(double chance) {
    // Maps a strength from 0 to 1 onto a color byte from 72 to 221, so 0.5 gives 146. Strengths
    // outside that range are clamped.
    const auto part = [](double strength) {
        return static_cast<int>(72 + (221 - 72) * std::clamp(strength, 0.0, 1.0));
    };
    // Red stays full up to a chance of 0.5 and then falls, while green rises up to 0.5 and then
    // stays full. A chance of 0 gives 221, 72, 72; 0.5 gives 221, 221, 72; and 1 gives 72, 221,
    // 72.
    return Color::FromBytes(part(2 - 2 * chance), part(2 * chance), 72);
}

}

void QuickFightFound::ShowRank(const OpponentFoundWrapper& found) {
    const bool isRanked = Subject().Category == FightCategory::QuickFightRanked;
    // Hidden until the rank arrives, so that the previous opponent's rank isn't shown beside the
    // new one.
    rankLabel->Object().SetActive(false);
    stake->Object().SetActive(isRanked);
    if (!isRanked) return;
    stake->Init(found);
    rankLabel->SetColor(ColorOfChance(found.GetNormalizedDifficulty()));
    // The ID is fixed at the time of asking, while `opponent` is read when the answer comes. If
    // another opponent has been found in between, the two differ and the late rank is dropped. A
    // rank below 1 leaves the label hidden.
    const auto arrived = [this, id = opponent->ID()](const RankDTO& rank) {
        if (opponent->ID() != id || rank.RestrictedWeightRank < 1) return;
        rankLabel->SetText(Util::ToRankPosString(rank.RestrictedWeightRank));
        rankLabel->Object().SetActive(true);
    };
    FighterRanks::Instance().GetFighterRank(opponent->ID(), {this, arrived});
}

void QuickFightFound::OnFindOpponent(const OpponentFoundWrapper& answer) {
    // An answer without an opponent leaves the buttons locked. The player either searches again or
    // leaves the screen.
    if (!answer.opponentSimpleDTO)
        return PopupSystem::Instance().ShowConfirmationPopup(Screens_Popup::CouldntFindOpponents,
                                                             {this, &QuickFightFound::LookForOpponent},
                                                             {this, &QuickFightFound::OnBack});
    // Has to be set before ShowRank, which asks for the rank by this ID, and before the buttons
    // are unlocked.
    opponent = std::make_shared<FighterInfo>(answer.opponentSimpleDTO);
    Lock(false);
    opponentFigure->GetComponentInChildren<FighterFigure>(Inactive::Include)
        ->Show(AppearanceData(*answer.opponentSimpleDTO->Info));
    // The animation may already have run for an earlier opponent, so it is set back before it
    // plays.
    opponentEnters->ResetToBeginning();
    opponentEnters->PlayForward();
    tape->Show(Util::GetDisplayName(Subject().Category), *Subject().Fighter->fighterSimpleDTO(),
               *answer.opponentSimpleDTO);
    ShowRank(answer);
    // Escaped, so that markup characters in a manager's name appear as plain text.
    managerName->SetText(ui::Markup::Escape(Util::UppercaseFirst(answer.ManagerName)));
    managerFrom->SetSpriteName(Util::FlagSpriteName(answer.ManagerNationalityID));
    FightManager::Instance().SetLatestRankedOpponent(Subject().Fighter->ID(), answer);
    headToHead->SetText(HeadToHead(*Subject().Fighter, *opponent));
    constexpr std::int64_t topDivisionTreshold = 10;
    // Ranks 1 to 10 count as the top, in ranked fights only. A rank of 0 or less doesn't pass,
    // though it is below the limit.
    const bool isAmongTheBest = Subject().Category == FightCategory::QuickFightRanked && answer.SelfRank > 0 &&
                                answer.SelfRank <= topDivisionTreshold;
    topDivisionDisclaimer->SetActive(isAmongTheBest);
    if (isAmongTheBest) topDivisionNote->SetText(Screens_QuickFight::AmongTheBest(answer.SelfRank));
}

void QuickFightFound::OnFailToFindOpponent(std::int16_t errorCode) {
    if (opponent) Lock(false); // the previous opponent is still available
    // Confirming starts a search through LookForOpponent, even if the paid one failed. Declining
    // leaves the screen only if there is no opponent to fall back on.
    PopupSystem::Instance().ShowConfirmationPopup(OperationErrorHandler::GetErrorMessage(errorCode),
                                                  {this, &QuickFightFound::LookForOpponent},
                                                  opponent ? Delegate<>() : Delegate<>(this, &QuickFightFound::OnBack));
}

void QuickFightFound::Fight() {
    // A copy gets the opponent, so the screen's own subject stays as it was.
    Pairing pairing = Subject();
    pairing.Opponent = opponent;
    FightManager::Instance().PrepareFight(pairing);
}

}
