/*
 * Shows a fight from the history. RefreshScreen starts Load, which fetches both fighters and tries
 * again on failure. Show then sorts them into `left` and `right` and asks for the record, and
 * ShowFight fills the widgets from that record or, without one, from the fighters as they are now.
 * Both fighters must be set before ShowFight or the fighter and rematch handlers run, because
 * these use them without a test.
 */
#include "client/fights/views/FightInfo.h"

#include "base/core/CustomDate.h"
#include "base/ui/Label.h"
#include "base/ui/Markup.h"
#include "client/appearance/FighterFigure.h"
#include "client/fighters/NavigationBundlesHelper.h"
#include "client/fights/FightManager.h"
#include "client/fights/views/TaleOfTheTape.h"
#include "client/fights/widgets/Verdict.h"
#include "client/foundation/Service.h"
#include "client/gym/Gym.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/language/IGlobalizationService.h"
#include "client/link/Ask.h"
#include "client/player/DisplayTexts.h"
#include "client/player/GameLookups.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/views/TitleWithCross.h"
#include "client/screens/views/VekBundleScreens.h"
#include "client/social/profiles/Screens.h"
#include "client/startup/DeepLinkShare.h"
#include "client/widgets/SingleCurrencyDisplay.h"
#include "shared/messages/Operations.h"
#include "texts/Common.h"
#include "texts/Fights.h"

#include <algorithm>
#include <array>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(FightInfo, VekScreen) {
    FIELDS(tape, result, dateLabel, headToHead, leftFigure, rightFigure, replayButton, rematchButton, rematchPrice,
           managerButton, details);
    HANDLERS(OnReplay, RedFighterInfo, BlueFighterInfo, OnRematch, OnShare, ShowManagerInfo);
}

void FightInfo::RefreshScreen() {
    ChangeCrossPanelTitle(Util::GetDisplayName(Subject().entry->FightCategory));
    BundleScreens()->GetOrCreateTitleWithCross().SetCrossButtonVisible(!Subject().isVisit);
    // ShowFight activates `details`, so a refresh after that doesn't load again.
    if (!details->ActiveSelf()) Load();
}

void FightInfo::Load() {
    // The lambda holds the cover, so the cover is kept for as long as the callback is.
    const auto show = [this, cover = CoverScreen()](const std::vector<FighterPointer>& fighters) { Show(fighters); };
    GymFighters::CompleteFighterFromIDs({Subject().entry->RedId, Subject().entry->BlueId}, {this, show},
                                        {this, &FightInfo::HandleFailure});
}

void FightInfo::HandleFailure(std::int16_t errorCode) {
    constexpr int mostAttempts = 4;
    // Counts before comparing: the first three failures load again and the fourth closes the
    // screen, which makes four requests in all.
    ++loadAttempts < mostAttempts ? Load() : CloseAfterError(errorCode);
}

// The record shows both fighters as they were, also those who no longer exist.
void FightInfo::Show(const std::vector<FighterPointer>& fighters) {
    for (const FighterPointer& fighter : fighters)
        (fighter->ID() == Subject().entry->RedId ? left : right) = fighter;
    const auto loaded = [this](const FightResponse& response) {
        // Must come before `complete`, which fills a missing fighter from the record and so would
        // hide that one is gone.
        isOneNoMore = !left || !right;
        const auto complete = [](FighterPointer& fighter, const Record<FighterSimpleDTO>& then) {
            if (!fighter) fighter = std::make_shared<FighterInfo>(then);
            then->Association = fighter->fighterSimpleDTO()->Association; // records lack the gym and the team
            then->TeamTag = fighter->fighterSimpleDTO()->TeamTag;
        };
        complete(left, response.Fight->RedFighter);
        complete(right, response.Fight->BlueFighter);
        ShowFight(*response.Fight->RedFighter, *response.Fight->BlueFighter);
    };
    const auto failed = [this](std::int16_t) {
        // The lack of a record is fatal only if a fighter is missing too. With both present, the
        // screen shows them as they are today and hides the tape's numbers, which might differ
        // from those at the time of the fight.
        if (!left || !right) return CloseWithMessage(Screens_FightInfo::CantLoadFight);
        tape->HideNumbers();
        ShowFight(*left->fighterSimpleDTO(), *right->fighterSimpleDTO());
    };
    // Without a usable record no request is sent. `failed` ignores its code, so an empty one will
    // do.
    if (!HasRecord()) return failed({});
    Ask(Operations::FightDataOp, {.FightId = Subject().entry->Id},
        {.answered = {this, loaded}, .failed = {this, failed}, .failure = Failure::IsSilent, .during = CoverScreen()});
}

void FightInfo::ShowFight(const FighterSimpleDTO& red, const FighterSimpleDTO& blue) {
    const FightHistoryDTO& entry = *Subject().entry;
    details->SetActive(true);
    const auto pose = [](const Ref<SceneObject>& figure, const FighterPointer& fighter) {
        figure->GetComponentInChildren<FighterFigure>(Inactive::Include)
            ->Show(AppearanceData(*fighter->fighterSimpleDTO()->Info));
    };
    pose(leftFigure, left);
    pose(rightFigure, right);
    // A copy, so that the campaign label can replace the gym on the tape without changing the
    // record.
    FighterSimpleDTO opponent = blue;
    if (entry.FightCategory == FightCategory::Campaign) // where opponents have no gym
        opponent.Association = "(" + Screens_Titles::campain.Text() + ")";
    tape->Show("", red, opponent);

    // Any result other than Tie and RedWinner counts as a win for blue. An undecided boss fight
    // still gets a text, but its label is hidden.
    const FighterSimpleDTO* const winner = entry.FightResult == FightResult::Tie         ? nullptr
                                           : entry.FightResult == FightResult::RedWinner ? &red
                                                                                         : &blue;
    result->Object().SetActive(!entry.IsUndecidedBossFight());
    result->SetText(winner ? Format(Culture::Current(), "{0} · {1}", ui::Markup::Escape(winner->Info->FullName()),
                                    Util::LocalizedWinType(entry.WinTypeId))
                           : Game_Fight::draw.Text());
    const DateTime date = CustomDate::ToDateTime(entry.Date).ToLocal();
    const auto time = Service::Get<IGlobalizationService>().LocalizeToShortTime(date, false);
    dateLabel->SetText(GlobalizationServiceFormatter::FormatShortDate(date) + " · " + time.value_or(""));
    FightManager& fights = FightManager::Instance();
    // HeadToHead below receives only the fighters, so the score is handed to FightManager first.
    fights.SetFightScore(left->ID(), right->ID(), entry.Score);
    const bool isOwn = left->IsInMyGym() || right->IsInMyGym();
    const bool haveScore = isOwn && entry.Score && Util::IsQuickFight(entry.FightCategory) && !WasArenaFight();
    headToHead->Object().SetActive(haveScore);
    if (haveScore) headToHead->SetText(left->IsInMyGym() ? HeadToHead(*left, *right) : HeadToHead(*right, *left));
    managerButton->SetActive(TellsOfOpponent());
    replayButton->SetActive(HasRecord() && entry.FightCategory != FightCategory::Campaign);
    const FightWrapper fight(left, right, entry, entry.FightCategory, false);
    // Tests `isOneNoMore` first, because a fighter rebuilt from the record can't fight again.
    rematchButton->SetActive(!isOneNoMore && Util::IsQuickFight(entry.FightCategory) && fights.IsRematchAllowed(fight));
    const CurrencyData price = FightManager::GetRematchCost(entry.FightCategory);
    rematchPrice->Object().SetActive(price.Count() > 0);
    if (price.Count() > 0) rematchPrice->Init(price);
}

bool FightInfo::HasRecord() const {
    const FightHistoryDTO& entry = *Subject().entry;
    // The age includes fractions of a day and the limit is inclusive: 30.0 days still pass, 30.1
    // don't.
    const double age = (CustomDate::ServerNow() - CustomDate::ToDateTime(entry.Date)).TotalDays();
    return entry.HasRecord && age <= 30;
}

// In a league season, not in the championship.
bool FightInfo::WasArenaFight() const {
    // One fighter below the highest division is enough to make it a league fight. Reads both
    // fighters, so it may be called only after Show has set them.
    return Subject().entry->FightCategory == FightCategory::QuickFightRanked &&
           !(left->IsHighestDivision() && right->IsHighestDivision());
}

// Hides the opponent's details where both may soon meet again.
bool FightInfo::TellsOfOpponent() const {
    using enum FightCategory;
    constexpr std::array secret{FightClub, OfficialTournament, PrivateTournament};
    const FightHistoryDTO& entry = *Subject().entry;
    return entry.OpponentUserId && std::ranges::count(secret, entry.FightCategory) == 0 && !WasArenaFight();
}

void FightInfo::OpenFighterInfo(const FighterPointer& fighter) const {
    if (fighter->IsInMyGym()) return NavigationBundlesHelper::OpenFighterInfoBundleScreens(fighter);
    // For a fighter of another gym, nothing opens if the fight keeps the opponent secret, or if
    // either of the two fighters is gone.
    if (!isOneNoMore && TellsOfOpponent())
        NavigationBundlesHelper::OpenOpponentInfoLimited(fighter, Subject().entry->FightCategory, true);
}

void FightInfo::ShowManagerInfo() {
    // Needs an OpponentUserId. TellsOfOpponent tests for it before ShowFight makes the manager
    // button visible.
    PopupSystem::Instance().Show(Popups::ManagerProfile, *Subject().entry->OpponentUserId);
}

void FightInfo::OnReplay() {
    FightManager::Instance().LoadReplay(Subject().entry->Id, Subject().entry->FightCategory);
}

void FightInfo::OnShare() {
    DeepLinkShare::ShareFightHistory(Subject().entry->Id);
}

void FightInfo::OnRematch() {
    // If the left fighter isn't the player's, the right one is taken to be.
    const bool ownsLeft = left->IsInMyGym();
    const FighterPointer& own = ownsLeft ? left : right;
    if (FightManager::IsReady(own, Subject().entry->FightCategory))
        FightManager::Instance().StartRematch(own, ownsLeft ? right : left, Subject().entry->FightCategory);
}

}
