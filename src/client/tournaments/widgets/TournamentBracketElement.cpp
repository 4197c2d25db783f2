/*
 * Shows one pairing of a tournament tree and derives its state from the bracket data and the
 * server clock. UpdateData keeps the bracket, passes the fighters to the sides and hands the
 * result to ShowWinner, which the final overrides for its effects. The kept bracket later answers
 * CurrentState and Winner, so both follow the last update. Expanding runs UpdateData again,
 * because the large faces are filled only while they are visible.
 */
#include "client/tournaments/widgets/TournamentBracketElement.h"

#include "base/core/ServerDateTime.h"
#include "base/ui/Ink.h"
#include "base/ui/Label.h"
#include "base/ui/Markup.h"
#include "base/ui/TouchArea.h"
#include "base/ui/Widget.h"
#include "client/gym/Gym.h"

namespace tolvex {

DESCRIBE(TournamentBracketElementBase, Component) {
    HANDLERS(OnTap);
}

DESCRIBE(TournamentBracketSide, Component) {
    FIELDS(name, face, mine, winnerInk, winnerFontSize);
}

DESCRIBE(TournamentBracketElement, TournamentBracketElementBase) {
    FIELDS(first, second);
    OPTIONAL_FIELDS(nearFirst, nearSecond);
    FIELDS(edgeGlow, liveIndicator, versus);
    OPTIONAL_FIELDS(faces);
}

DESCRIBE(TournamentFinalBracketElement, TournamentBracketElement) {
    FIELDS(firstFighterWinnerFX, secondFighterWinnerFX, details);
}

// The order of the checks matters, since each one relies on the earlier ones. With both fighters
// known and a round at 18:00 UTC today, the state is Waiting at 17:00, Live at 18:05 without a
// winner, RecentlyFinished once there is one, and Dated after the UTC day has changed. Dead is
// never returned here.
TournamentBracketElementState StateOf(const TournamentBracketDTO* bracket) {
    using enum TournamentBracketElementState;
    if (!bracket || (!bracket->FirstFighterId && !bracket->SecondFighterId)) return Empty;
    if (!bracket->FirstFighterId || !bracket->SecondFighterId || !bracket->NextRound) return Filling;
    const ServerDateTime next(*bracket->NextRound);
    const bool isToday = next.BeginOfDay() == ServerDateTime::UtcBeginOfDay().DateTime;
    if (!next.TimeHasExpired()) return isToday ? Waiting : Filled;
    if (!bracket->WinnerFighterId) return Live;
    return isToday ? RecentlyFinished : Dated;
}

void TournamentBracketElementBase::OnTap() {
    using enum TournamentBracketElementState;
    // The state is computed at the moment of the tap, because it changes with the clock and not
    // just with new data.
    if (CurrentState() != Empty && CurrentState() != Dead) onTap(*this);
}

std::vector<std::int64_t> TournamentBracketElementBase::Followed() const {
    const auto winner = Winner();
    // Nothing is followed until the pairing has a winner.
    return winner ? std::vector{*winner} : std::vector<std::int64_t>();
}

void TournamentBracketElement::UpdateData(const BracketPointer& bracket) {
    shown = bracket;
    const auto state = StateOf(bracket.get());
    const bool isLive = state == TournamentBracketElementState::Live;
    for (const Ref<SceneObject>& glow : edgeGlow)
        glow->SetActive(isLive || state == TournamentBracketElementState::Waiting);
    for (const Ref<SceneObject>& indicator : liveIndicator)
        indicator->SetActive(isLive);
    // Stands in for a missing bracket, so the code below clears both sides without null checks.
    const TournamentBracketDTO empty;
    const TournamentBracketDTO& data = bracket ? *bracket : empty;
    versus->SetActive(data.FirstFighterId && data.SecondFighterId);
    // Has three results: empty while there is no winner, otherwise true or false. With winner 7
    // and fighters 7 and 9, the first side gets true and the second false.
    const auto hasWon = [&](const std::optional<std::int64_t>& fighter) -> std::optional<bool> {
        if (!data.WinnerFighterId) return std::nullopt;
        return data.WinnerFighterId == fighter;
    };
    // The near sides are updated only while the faces are active. ToggleExpanded therefore has to
    // activate the faces before it calls UpdateData.
    const bool isNear = faces && faces->ActiveSelf();
    for (TournamentBracketSide* side : {first.Get(), isNear ? nearFirst.Get() : nullptr})
        if (side) side->Show(data.FirstFighterId, data.FirstFighterInfo, hasWon(data.FirstFighterId));
    for (TournamentBracketSide* side : {second.Get(), isNear ? nearSecond.Get() : nullptr})
        if (side) side->Show(data.SecondFighterId, data.SecondFighterInfo, hasWon(data.SecondFighterId));
    ShowWinner(hasWon(data.FirstFighterId));
}

void TournamentBracketSide::Show(const std::optional<std::int64_t>& fighter, const Record<FighterInfoDTO>& info,
                                 std::optional<bool> hasWon) {
    // An empty result doesn't equal false, so nobody is dimmed before the fight is decided.
    const bool isOut = hasWon == false;
    const bool isMine = fighter && !isOut && Gym::Current() && Gym::Current()->IsFighterOwned(*fighter);
    name->SetText(info ? ui::Markup::Escape(info->FullName()) : "");
    // The first match wins: a loser is grey even if the player owns them, and the player's own
    // winner gets the accent color instead of the winner's ink.
    name->SetColor(ui::Ink::Named(isOut ? "disabled" : isMine ? "onAccent" : hasWon == true ? winnerInk : "text"));
    name->SetFontSize(hasWon == true ? winnerFontSize : fontSize);
    mine->SetActive(isMine);
    face->SetAlpha(isOut ? 0.5F : 1);
    // The portrait needs both the id and the info. Clearing it removes the face of a fighter shown
    // earlier.
    if (fighter && info)
        face->Show(AppearanceData(*fighter, *info));
    else
        face->Clear();
}

void TournamentBracketElement::ToggleExpanded(bool expanded) {
    faces->SetActive(expanded);
    // Half of the extra size goes to each side of the touch area. If the faces are 400 wide and
    // the pairing 300, the padding is 50.
    const Vector2 more = faces->GetComponent<ui::Widget>()->Size() - GetComponent<ui::Widget>()->Size();
    GetComponent<ui::TouchArea>()->padding = expanded ? more * 0.5F : Vector2();
    UpdateData(shown);
}

std::optional<std::int64_t> TournamentBracketElement::Winner() const {
    return shown ? shown->WinnerFighterId : std::nullopt;
}

bool TournamentBracketElement::IsPlayers(std::int64_t participant) const {
    return Gym::Current() && Gym::Current()->IsFighterOwned(participant);
}

void TournamentFinalBracketElement::ToggleExpanded(bool expanded) {
    details->SetActive(expanded);
}

void TournamentFinalBracketElement::ShowWinner(std::optional<bool> isFirst) {
    // Without a winner neither comparison is true, so both effects are switched off.
    firstFighterWinnerFX->SetActive(isFirst == true);
    secondFighterWinnerFX->SetActive(isFirst == false);
}

}
