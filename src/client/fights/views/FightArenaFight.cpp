/*
 * Runs the display during a fight: clock, announcements, names of moves, damage numbers and the
 * buttons for speed, camera and exit. A round passes through SetRound, StartClock and StopClock,
 * and Frame counts down in between. Frame also removes announcements and move names when their own
 * timers, `wordLeft` and `callLeft`, run out. ShowStep feeds each step of the fight to both
 * fighters' panels and decides what else is worth showing.
 */
#include "client/fights/views/FightArenaFight.h"

#include "base/core/Format.h"
#include "base/core/Texts.h"
#include "client/device/audio/AudioManager.h"
#include "client/fights/FightManager.h"
#include "client/fights/views/ArenaVisit.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/seasons/MatchupEvening.h"
#include "client/widgets/ButtonText.h"
#include "texts/Fights.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(FightArenaFight, VekScreen) {
    FIELDS(roundLabel, timeLabel, bell, word, call, damageNumber, damageNumbers, speed, cameraControl, exitFight,
           leftFighter, rightFighter, numbersLeave, calls, latePresses);
    HANDLERS(OnToggleSpeed, OnToggleCameraControl, OnExit);
}

namespace {

constexpr const char* speedPreference = "fightSpeed";

// Fights that take place at a fixed time may be left at once. The others are skipped to their result.
bool MayBeLeft(const FightWrapper& fight) {
    using enum FightCategory;
    constexpr std::array scheduled{FightClub, OfficialTournament, PrivateTournament, TeamVsTeam};
    return !fight.IsReplay &&
           (std::ranges::count(scheduled, fight.FightCategory) > 0 || FightManager::Instance().IsArenaFight());
}

}

void FightArenaFight::Init() {
    VekScreen::Init();
    cameraSign = cameraControl->Find("icon")->GetComponent<ui::Sprite>();
    const FightWrapper& fight = *Subject()->Wrapper();
    const bool leftIsRed = fight.IsLeftRed();
    leftFighter->Init(Subject()->Left(), leftIsRed ? fight.FightData->RedTeam : fight.FightData->BlueTeam);
    rightFighter->Init(Subject()->Right(), leftIsRed ? fight.FightData->BlueTeam : fight.FightData->RedTeam);
    if (MayBeLeft(fight)) SetButtonText(*exitFight, Screens_Fight::forceExitFight);
    // Goes through the toggle so that the fight's speed, the stored preference and the button's
    // text change together.
    if (UserPlayerPrefs::GetFloat(speedPreference) > 1) OnToggleSpeed();
}

void FightArenaFight::SetRound(Fight::RoundNumbers round, std::int32_t seconds) {
    const std::string name = Format(Texts::Get("Game/Fight/round"), round.currentRound + 1, round.maxRounds);
    roundLabel->SetText(name);
    ShowWord(*bell, name, 1.2F);
    ShowTime(seconds);
    leftFighter->StartNewRound(round.currentRound == 0);
    rightFighter->StartNewRound(round.currentRound == 0);
    // The button that ends the break is in the same place as the one that skips the fight.
    latePresses->Begin();
}

void FightArenaFight::StartClock(std::int32_t seconds) {
    AudioManager::Instance().PlaySFXInFight(FightRoundSituationSound::RoundStart);
    // The time left is worked out from this moment rather than summed up frame by frame, so no
    // error builds up over a round.
    clockBegan = World::Current().GetTime().Now();
    roundSeconds = seconds;
    isClockStoped = false;
}

void FightArenaFight::StopClock() {
    // The flag is set in any case, so a second call does nothing and the closing sound plays once.
    // If a fighter ended the fight early, the clock stays at the time it shows.
    if (std::exchange(isClockStoped, true) || !IsTimeUp()) return;
    ShowTime(0); // the last frame may have come slightly before the bell
    AudioManager::Instance().PlaySFXInFight(FightRoundSituationSound::RoundEnd);
}

void FightArenaFight::ShowTime(double left) {
    // Rounded up, so 9.2 seconds left show as 10, and 0 appears only when the time is really over.
    // Negative values count as 0.
    const auto seconds = static_cast<std::int32_t>(std::ceil(std::max(0.0, left)));
    // Frame calls this continuously. Leaving early when the number is unchanged keeps the warning
    // sound from repeating during its second.
    if (seconds == shownSeconds) return;
    constexpr std::int32_t almostOver = 10;
    if (seconds == almostOver && !isClockStoped)
        AudioManager::Instance().PlaySFXInFight(FightRoundSituationSound::RoundAlmostOver);
    shownSeconds = seconds;
    // For example, 125 seconds become 02:05.
    timeLabel->SetText(Format("{0:00}:{1:00}", seconds / 60, seconds % 60));
}

void FightArenaFight::ShowStep(const FightStep& step) {
    // The panels take in every step, including those that miss and end the method below.
    leftFighter->UpdateStats(step);
    rightFighter->UpdateStats(step);
    constexpr float seen = 1;
    const bool lands = step.MoveOutcome >= MoveOutcomeEnum::Crit;
    // A landed step without damage is still named if it leaves the defender with a submission
    // level, as a hold can.
    if (!lands || (step.Damage < 1 && step.DefenderStats().SubmissionLevel == 0)) return;
    callLeft = seen;
    const bool byPlayer = step.AttackerID() == Subject()->Left().ID();
    call->SetText(step.MoveGRSI->Name());
    call->SetAlignment(byPlayer ? ui::TextAlignment::Left : ui::TextAlignment::Right);
    call->SetGradient(*Color::FromText("FFFFFF"), *Color::FromText(byPlayer ? "FF6A4A" : "5AA2FF"));
    if (step.Damage < 1) return;
    const auto headOf = [&](bool player) {
        return Subject()->FighterObject(player)->GetComponent<FighterController>()->Head();
    };
    // The struck fighter's head comes first, then the attacker's. Steps below 1 damage have
    // returned by now and get no number.
    damageNumber.Make(damageNumbers.Get())->Show(step, headOf(!byPlayer), headOf(byPlayer), Subject()->Cameras());
}

void FightArenaFight::ShowWord(ui::Label& label, const std::string& text, float seconds) {
    // Clears both labels first, so a bell text and a word are never up together. It also resets
    // `wordLeft` and shows the round label again, so both have to be set after it.
    HideWords();
    call->SetText(""); // a long name would reach the word
    label.SetText(text);
    roundLabel->Object().SetActive(&label != bell.Get()); // they would touch
    wordLeft = seconds;
}

void FightArenaFight::HideWords() {
    bell->SetText("");
    word->SetText("");
    roundLabel->Object().SetActive(true);
    wordLeft = 0;
}

void FightArenaFight::MakeRoomForWinner() {
    speed->Object().SetActive(false);
    cameraControl->SetActive(false);
    calls->SetActive(false); // the fight is over
    numbersLeave->TweenAllForward(ui::Tweeners::Listed);
    HideWords();
}

// False if a fighter has ended the fight early.
bool FightArenaFight::IsTimeUp() const {
    // A round before the last one can only have ended by time. In the last, a points win or a draw
    // means that the clock ran out.
    return !Subject()->IsLastRound() || Subject()->Data().IsPointsWinOrDraw();
}

void FightArenaFight::DisplayRoundOverMessage() {
    const FightData& fight = Subject()->Data();
    const char* const term = IsTimeUp()                                   ? "Game/Fight/timeUp"
                             : fight.IsSubmissionWin()                    ? "Game/Fight/submission"
                             : fight.WinType == FightResultTypesEnum::TKO ? "Game/Fight/tko"
                                                                          : "Game/Fight/ko";
    // The end of time is announced briefly in the bell's label, an early finish for 3 seconds in
    // the other. What is neither a submission nor a TKO is called a KO.
    ShowWord(IsTimeUp() ? *bell : *word, Texts::Get(term) + "!", IsTimeUp() ? 1.1F : 3.F);
}

void FightArenaFight::OnToggleSpeed() {
    Fight& fight = *Subject();
    fight.SetFightSpeed(fight.FightSpeed() > 1 ? 1.F : 2.F);
    UserPlayerPrefs::SetFloat(speedPreference, fight.FightSpeed());
    // The button offers the speed that the next press gives, not the current one.
    speed->Object().GetComponentInChildren<ui::Label>(Inactive::Include)->SetText(fight.FightSpeed() > 1 ? "×1" : "×2");
}

void FightArenaFight::OnToggleCameraControl() {
    AutoArenaCameraControl& cameras = Subject()->Cameras();
    const bool isInHand = cameras.Mode() == ArenaCameraControlMode::Manual;
    cameras.SetCameraMode(isInHand ? ArenaCameraControlMode::Automatic : ArenaCameraControlMode::Manual);
}

void FightArenaFight::OnExit() {
    const FightWrapper& fight = *Subject()->Wrapper();
    // Has to come before the next check, which accepts team matches too but would leave by another
    // way. Replays pass both checks and skip to the result.
    if (fight.FightCategory == FightCategory::TeamVsTeam && !fight.IsReplay) return MatchupEvening::Instance().Leave();
    if (MayBeLeft(fight)) return ArenaVisit::Instance().Leave(Subject()->WayOut());
    Subject()->ResultAfterSkip();
}

void FightArenaFight::Frame() {
    const float seconds = World::Current().GetTime().RealDelta();
    const bool isInHand = Subject()->Cameras().Mode() == ArenaCameraControlMode::Manual;
    // Read from the cameras in every frame, so the sign also follows changes of the mode that
    // didn't come from this button.
    cameraSign->SetSpriteName(isInHand ? "Camera" : "Turn");
    if (!isClockStoped) ShowTime(roundSeconds - (World::Current().GetTime().Now() - clockBegan));
    // Zero means that nothing is waiting to be removed, so the first comparison makes the cleanup
    // run once, in the frame where the timer runs out.
    if (wordLeft > 0 && (wordLeft -= seconds) <= 0) HideWords();
    if (callLeft > 0 && (callLeft -= seconds) <= 0) call->SetText("");
}

}
