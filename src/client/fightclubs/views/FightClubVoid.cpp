/*
 * Lays the flat display of one club over its 3D hall: names, energy bars, stage names, the
 * countdown and the player's prize. RefreshScreen subscribes to the club and asks for its data.
 * The reply and the club's events lead to ShowClub, which first passes the club to
 * FightClubWorldParent and then fills slots from the corners that the hall worked out. LateFrame
 * keeps the slots and stage names at their places while the hall moves. Texts, buttons and the
 * prize don't need the hall, so UpdateUIElements can also run by itself.
 */
#include "client/fightclubs/views/FightClubVoid.h"

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "base/ui/Markup.h"
#include "base/ui/ProgressBar.h"
#include "base/ui/UICamera.h"
#include "client/fightclubs/Screens.h"
#include "client/fighters/NavigationBundlesHelper.h"
#include "client/fighters/PageScreens.h"
#include "client/fights/FightManager.h"
#include "client/foundation/IFrameHookService.h"
#include "client/foundation/Service.h"
#include "client/link/EventsConnected.h"
#include "client/player/DisplayTexts.h"
#include "client/player/UserController.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/VekBundleScreens.h"
#include "client/startup/ISceneService.h"
#include "client/widgets/FightCountdown.h"
#include "client/widgets/GenericRewardPopup.h"
#include "client/widgets/MultiCurrencyDisplay.h"
#include "client/widgets/RealtimeTimer.h"
#include "shared/enums/FightClubStageName.h"
#include "texts/Tournaments.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;
using TournamentController::FightClub;

DESCRIBE(FightClubFighterSlot, Component) {
    FIELDS(firstNameLabel, lastNameLabel, healthBar, winnerGlow, highlight, loadingWheel);
}
DESCRIBE(FightClubVoid, VekScreen) {
    FIELDS(waitingForStagelabel, waitingForStageSubTitle, NextFightTimer, gameplanButtonObj, slots, prize, claim);
    HANDLERS(OnClaim, OnOpenGameplan);
}

// A corner is one side of a bracket, so isFirst picks the fields of the first or the second
// fighter throughout. The bracket must be set.
void FightClubFighterSlot::Show(const FightClubWorldParent::Corner& corner, bool isUserFighter) {
    const TournamentBracketDTO& bracket = *corner.bracket;
    const auto& info = corner.isFirst ? bracket.FirstFighterInfo : bracket.SecondFighterInfo;
    const bool isBeaten = corner.status == FightClubSlotStatus::Beaten;
    // Escaping makes markup characters in a name appear as plain text. Without fighter info both
    // labels become empty rather than keeping an earlier name.
    firstNameLabel->SetText(ui::Markup::Escape(info ? info->FirstName : ""));
    lastNameLabel->SetText(ui::Markup::Escape(info ? info->LastName : ""));
    firstNameLabel->SetColor(ui::Ink::Named(isUserFighter ? "accent" : "secondary"));
    lastNameLabel->SetAlpha(isBeaten ? 0.4F : 1);
    const float health = corner.isFirst ? bracket.FirstFightterHealth : bracket.SecondFightterHealth;
    const float most = corner.isFirst ? bracket.FirstFightterHealthMax : bracket.SecondFightterHealthMax;
    // Stages count from 0, so fighters in the first row have no bar. It also goes away once the
    // bracket has a winner.
    healthBar->Object().SetActive(corner.stage > 0 && !isBeaten && !bracket.WinnerFighterId);
    // The lower limit of 1 avoids a division by zero when no maximum is known: 0 of 0 gives 0,
    // while 45 of 60 gives 0.75.
    healthBar->SetValue(health / std::max(most, 1.F));
    winnerGlow->SetActive(corner.status == FightClubSlotStatus::WaitingToMoveOn ||
                          corner.status == FightClubSlotStatus::Winner);
    highlight->SetActive(!isBeaten);
    loadingWheel->SetActive(false);
}

// Show doesn't run for the slots of free corners, so apart from the bar they keep the look of
// their template.
void FightClubFighterSlot::ShowAwaited() {
    healthBar->Object().SetActive(false);
}

// Entering and leaving

bool FightClubVoid::IsSceneLoaded() const {
    const auto* const hall = FightClubWorldParent::ActiveInstance();
    // A hall that hasn't shown a club yet counts as loaded for this one. A hall that shows another
    // club doesn't, because its figures belong to that club.
    return hall && hall->ShownClub().value_or(Subject()->Id()) == Subject()->Id();
}

void FightClubVoid::LoadScene(const Delegate<>& onLoaded) {
    // Captures nothing, so it doesn't depend on this screen still being there when loading fails.
    const auto failed = [] {
        FightManager::Instance().LeaveArena();
        PopupSystem::Instance().ShowMessagePopup(Screens_FightClub::FailedJoinFightClub);
    };
    Service::Get<ISceneService>().LoadFightClubVoid(onLoaded, failed);
}

void FightClubVoid::OnBack() {
    FightManager::Instance().LeaveArenaFor(Screens::Fight_FightClub_FightClubSelectionWatch);
}

// Display

void FightClubVoid::RefreshScreen() {
    VekScreen::RefreshScreen();
    ChangeCrossPanelTitle(Screens_FightClub::FightClub);
    // Ends a wait that OnOpenGameplan may have left behind: its condition becomes true, and
    // comeBack then finds the flag cleared and does nothing.
    isPlanning = false;
    Follow(true);
    FetchBrackets();
}

void FightClubVoid::Hidden() {
    Follow(false);
    VekScreen::Hidden();
}

void FightClubVoid::Follow(bool follows) {
    const FightClub::ClubPointer& club = Subject();
    if (!club) return;
    // Handlers are removed before they are added, so repeated calls of RefreshScreen leave each
    // one subscribed once. Otherwise one event would redraw the club several times.
    club->OnBracketUpdated -= {this, &FightClubVoid::HandleBracket};
    club->OnFightClubActiveStageChange -= {this, &FightClubVoid::ShowClub};
    club->OnTimeToFightStage -= {this, &FightClubVoid::HandleTime};
    FightClub::Instance().OnParticipantUpdated -= {this, &FightClubVoid::HandleParticipant};
    OnEventsConnected() -= {this, &FightClubVoid::FetchBrackets};
    if (!follows) return;
    FightClub::Instance().OnParticipantUpdated += {this, &FightClubVoid::HandleParticipant};
    // A new connection fetches the brackets again instead of relying on the events alone to bring
    // the display up to date.
    OnEventsConnected() += {this, &FightClubVoid::FetchBrackets};
    club->OnBracketUpdated += {this, &FightClubVoid::HandleBracket};
    club->OnFightClubActiveStageChange += {this, &FightClubVoid::ShowClub};
    club->OnTimeToFightStage += {this, &FightClubVoid::HandleTime};
}

// Sends two independent requests, whose replies may come in either order. The club's data redraws
// everything, while the participants matter just for the texts and the prize, so their reply runs
// UpdateUIElements alone.
void FightClubVoid::FetchBrackets() {
    const auto show = [this](const FightClub::ClubPointer& club) {
        ShowClub();
        // The callback holds its own copy of the club pointer and is bound to FightClub, so it
        // doesn't use this screen. It is queued after ShowClub, which lets the hall take in the
        // club first.
        CallLater({&FightClub::Instance(), [club] { FightClub::Instance().OpenMissedFight(*club); }}, 0);
    };
    FightClub::Instance().GetFightClubData(Subject()->Id(), {this, show}, {this, &FightClubVoid::CloseAfterError});
    FightClub::Instance().CreateClubsAndParticipants({this, [this](bool) { UpdateUIElements(); }});
}

void FightClubVoid::ShowClub() {
    FightClubWorldParent* const world = FightClubWorldParent::ActiveInstance();
    if (!world) return;
    const FightClubTournament& club = *Subject();
    // Must come before the rest: Show fills the corners and free places read below, and sets the
    // number of stages from which MoveToStage works out the camera distance.
    world->Show(club);
    // With a winner this is the index after the last stage, such as 3 for a club of 3 stages.
    // While the player's fighter has an active bracket it is their current stage, which counts
    // from 1, so stage 2 becomes index 1. Other viewers see the latest stage that has been set up.
    world->MoveToStage(club.GetWinner()                     ? club.Stages().size()
                       : club.GetHighestActiveUserBracket() ? static_cast<std::size_t>(club.CurrentStage() - 1)
                                                            : club.GetHighestInitializedStageIndex());
    // Slots are kept by fighter id, so one slot follows a fighter from stage to stage.
    for (const auto& [fighter, corner] : world->Corners())
        SlotFor(slotOfFighter, fighter).Show(corner, club.UserFighter() && club.UserFighter()->ID() == fighter);
    for (const auto& [place, figure] : world->Awaited())
        SlotFor(awaitedSlots, place).ShowAwaited();
    ShowStageNames();
    UpdateUIElements();
}

template<class Id>
FightClubFighterSlot& FightClubVoid::SlotFor(std::map<Id, Ref<SceneObject>>& known, const Id& id) {
    // A new id first gets an empty entry, which the next line fills through this reference. For a
    // known id the existing slot is used again, so redrawing creates no duplicates.
    Ref<SceneObject>& slot = known[id];
    if (!slot) slot = Template::Get("GUI/Widgets/FightClubFighterSlot")->Make(slots.Get());
    return *slot->GetComponent<FightClubFighterSlot>();
}

void FightClubVoid::ShowStageNames() {
    while (stageNames.size() < Subject()->Stages().size()) {
        SceneObject* const name = Template::Get("GUI/Widgets/FightClubStageName")->Make(slots.Get());
        // The label is stored before its text is chosen, because the size of the list then equals
        // the stage number counted from 1: the first label gets the name of stage 1. Later calls
        // add nothing until the club has more stages than labels.
        stageNames.emplace_back(name);
        name->GetComponent<ui::Label>()->SetText(
            Util::GetLocalizedFightClubStageString(static_cast<FightClubStageName>(stageNames.size())));
    }
}

void FightClubVoid::UpdateUIElements() {
    const FightClub::ClubPointer& club = Subject();
    const auto next = club->GetNextFightTime();
    // True while the player's fighter can still fight here: they take part, aren't eliminated, and
    // the club has no winner yet.
    const bool isIn = club->UserFighter() && !club->IsUserEliminated() && !club->Winner();
    const bool isRecruiting = club->State() == TournamentState::Recruitment;
    const bool countsDown = isIn && !isRecruiting && next && !ServerDateTime::TimeHasExpired(*next);
    NextFightTimer->Object().SetActive(countsDown);
    if (countsDown) {
        const ServerDateTime fight(*next);
        // The fight time is copied into the callback, since `next` is gone by the time it runs.
        const Delegate<> announce(this, [this, fight] { BundleScreens()->ActivateCountdown(fight.DateTime); });
        NextFightTimer->StartupNewCountdown(fight, {}, {{FightCountdown::Seconds, announce}});
    }
    // During recruitment the text compares the sign-ups with the number of places. Every stage
    // halves the field, so 3 stages need 1 << 3 = 8 fighters.
    waitingForStagelabel->SetText(
        isRecruiting ? Screens_FightClub::Forming(club->SignedUpParticipants(), 1 << club->TotalStages())
                     : Util::GetLocalizedFightClubStageString(static_cast<FightClubStageName>(club->CurrentStage())));
    waitingForStagelabel->Object().SetActive(!club->IsUserEliminated() && !club->Winner());
    waitingForStageSubTitle->SetText(Screens_FightClub::ActiveStageHeader);
    waitingForStageSubTitle->Object().SetActive(!isRecruiting && isIn);
    gameplanButtonObj->SetActive(isIn);
    // Must stay last: for a fighter whose placement is final it shows the stage label again, which
    // was hidden above, and replaces both texts.
    ShowResult();
}

// Shows the final placement of the player's fighter, once it is certain, and their prize.
void FightClubVoid::ShowResult() {
    const FightClub::ClubPointer& club = Subject();
    const FighterPointer fighter = club->UserFighter();
    const Participant participant = fighter ? FightClub::Instance().GetParticipant(fighter->ID()) : nullptr;
    // The participant found for this fighter may belong to a different club or to none, and then
    // neither a prize nor a placement is shown here.
    const bool isHere = participant && participant->FightClubID == club->Id();
    const bool hasPrize = isHere && participant->ParticipationState == ParticipantStatus::WaitingForClaim;
    prize->Object().SetActive(hasPrize);
    claim->Object().SetActive(hasPrize);
    if (hasPrize) prize->InitWithInfoOnTap(FightClub::GetCurrentPlacementRewards(*participant));
    // Returning here keeps the texts that UpdateUIElements has just set. The prize was handled
    // before, since it depends on the participation state and not on these conditions.
    if (!isHere || !(club->IsUserEliminated() || club->DidUserWin())) return;
    waitingForStagelabel->Object().SetActive(true);
    waitingForStagelabel->SetText(participant->GetDescription(club.get()));
    // The winner gets just the description, as the second line is about being out.
    waitingForStageSubTitle->Object().SetActive(club->IsUserEliminated());
    waitingForStageSubTitle->SetText(Screens_FightClub::OutHeader(ui::Markup::Escape(fighter->LastName())));
}

void FightClubVoid::OnClaim() {
    // Blocks a second claim until the reply comes, whether it succeeds or not. UpdateUIElements
    // then decides anew if the button stays visible. The fighter and participant exist here
    // because the button is shown only with a prize, which requires both.
    claim->SetInteractable(false);
    ClaimPrize(FightClub::Instance().GetParticipant(Subject()->UserFighter()->ID()), {this, [this](bool) {
                                                                                          claim->SetInteractable(true);
                                                                                          UpdateUIElements();
                                                                                      }});
}

void FightClubVoid::ClaimPrize(const Participant& participant, const Delegate<bool>& done) {
    // Worked out before the request and kept by value, so the popup doesn't depend on what the
    // participant looks like after the claim.
    const ItemIdCounts rewards = FightClub::GetCurrentPlacementRewards(*participant);
    const auto claimed = [done, rewards](bool hasClaimed) {
        done(hasClaimed);
        if (hasClaimed)
            PopupSystem::Instance().Show(Popups::GenericRewardPopup,
                                         ReceivedReward{.items = rewards, .closesByItself = true, .secondsToRead = 5});
    };
    // The participant must have a club id. The reply is bound to FightClub rather than to a
    // screen, so the popup can appear even if the caller's screen has closed.
    FightClub::Instance().ClaimReward(*participant->FightClubID, {&FightClub::Instance(), claimed});
}

void FightClubVoid::LateFrame() {
    const FightClubWorldParent* const world = FightClubWorldParent::ActiveInstance();
    const ui::UICamera* const own = ui::UICamera::For(Object().GetLayer());
    if (!world || !own) return;
    // Takes a position from the hall's camera, where x and y run from 0 to 1 across the screen and
    // z is the size. An empty one hides the object.
    const auto put = [own](SceneObject& shown, const std::optional<Vector3>& seen) {
        constexpr float smallest = 0.7F; // to stay readable
        shown.SetActive(seen.has_value());
        if (!seen) return;
        // Both cameras share the 0 to 1 coordinates, so x and y carry over. The depth is the
        // object's own as seen by the UI camera, which keeps it on its plane.
        const Vector3 place = own->ViewportToWorld({seen->x, seen->y, own->WorldToViewport(shown.Position()).z});
        shown.SetPosition({place.x, place.y, shown.Position().z});
        // Things farther back shrink with their row, down to the limit: a size of 0.9 stays 0.9,
        // and 0.4 becomes 0.7.
        shown.SetLocalScale(Vector3(1, 1, 1) * std::max(seen->z, smallest));
    };
    for (const auto& [fighter, slot] : slotOfFighter) {
        const auto corner = world->Corners().find(fighter);
        // A slot outlives its corner and figure, so both are checked here each time.
        const bool isThere = corner != world->Corners().end() && corner->second.figure;
        put(*slot, isThere ? world->HeadOnScreen(corner->second.stage, *corner->second.figure) : std::nullopt);
    }
    for (const auto& [place, slot] : awaitedSlots) {
        const auto figure = world->Awaited().find(place);
        // The hall drops a free place once a fighter reaches it, which hides its slot here while
        // the fighter's own slot takes over.
        put(*slot, figure != world->Awaited().end() ? world->HeadOnScreen(place.first, *figure->second) : std::nullopt);
    }
    for (std::size_t i = 0; i < stageNames.size(); ++i)
        put(*stageNames[i], world->FootOnScreen(i));
    // UpdateUIElements turns the button on again whenever the fighter is still in, so this has to
    // be checked continually and not just once.
    if (MustCloseGameplan() && gameplanButtonObj->ActiveSelf()) gameplanButtonObj->SetActive(false);
}

bool FightClubVoid::MustCloseGameplan() const {
    constexpr double lastMoment = 6;
    // Without a known next fight nothing forces the plan to close. With one, exactly 6 seconds
    // left still allows it and 5.9 doesn't.
    const auto next = Subject()->GetNextFightTime();
    return next && ServerDateTime::LeftUntil(*next).TotalSeconds() < lastMoment;
}

// Closes the game plan in time for the fight.
void FightClubVoid::OnOpenGameplan() {
    // Must be set before the wait begins, whose condition is already met while the flag is false.
    isPlanning = true;
    const auto comeBack = [this] {
        // Clears the flag and returns to this bundle just when the plan was still open, so a
        // player who came back on their own isn't moved again.
        if (std::exchange(isPlanning, false)) ScreensManager::Instance().ReturnToBundle(*BundleScreens());
    };
    Service::Get<IFrameHookService>().WaitUntil({this, [this] { return !isPlanning || MustCloseGameplan(); }},
                                                {this, comeBack});
    NavigationBundlesHelper::Open({.kind = InfoBundleType::UNRANKEDPVP,
                                   .fighter = Subject()->UserFighter(),
                                   .category = FightCategory::FightClub,
                                   .firstPage = Screens::Fighter_Tactics_Tactics});
}

}
