/*
 * Lists the moves of one skill and plays the chosen one on the fighter's own figure. Refresh
 * builds the lines from the skill's current value and the value before, then looks for a new move
 * among them. A new move plays at once; otherwise the skill itself is previewed until the player
 * presses a row. Both ways of playing a move end in SetAndPlayAnimationsForMove.
 */
#include "client/fighters/views/FightMoveUnlockedDisplayPopup.h"

#include "base/ui/Ink.h"
#include "client/fighters/SkillData.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "shared/data/Storage.h"
#include "shared/tables/MoveGSI.h"
#include "texts/Fighters.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(MoveItemElement, ui::ListRow) {
    FIELDS(name, state, damageFact, damage, points, check);
}
DESCRIBE(FightMoveUnlockedDisplayPopup, PopupPanel) {
    FIELDS(preview, gold, occasion, moveName, icon, skillName, points, moves);
}

void MoveItemElement::Fill(const MoveLine& move) {
    name->SetText(move.name);
    name->SetColor(ui::Ink::Named(move.isLearned ? "text" : "secondary"));
    check->Object().SetActive(move.isLearned);
    damageFact->SetActive(move.damage > 0);
    damage->SetText(GlobalizationServiceFormatter::NumberToString(move.damage));
    points->SetText(GlobalizationServiceFormatter::NumberToString(move.points));
    // New is tested first, so a move that is both new and learned reads as new.
    if (move.isNew)
        state->SetText(Screens_MoveList::NewMove);
    else if (move.isLearned)
        state->SetText(Screens_MoveList::Unlocked);
    else
        state->SetText(Screens_MoveList::UnlocksAt(GlobalizationServiceFormatter::NumberToString(move.needed)));
    state->SetColor(ui::Ink::Named(move.isNew ? "accent" : "secondary"));
}

void FightMoveUnlockedDisplayPopup::Refresh() {
    const FighterInfo& fighter = *Subject().fighter;
    const SkillData skill(Subject().skill, fighter.GetSkillValue(Subject().skill));
    icon->SetSpriteName("skills_icon_" + std::to_string(static_cast<int>(skill.Skill)));
    skillName->SetText(skill.GetName());
    points->SetText(GlobalizationServiceFormatter::NumberToString(skill.Value));
    std::vector<MoveLine> lines = MovesOfSkill(skill.Skill, skill.Value, Subject().before);
    const auto learned = std::ranges::find_if(lines, &MoveLine::isNew);
    const bool isNew = learned != lines.end();
    gold->SetActive(isNew);
    occasion->SetText(isNew ? Screens_MoveList::LearnedNow : Screens_MoveList::SelectAMove);
    const Delegate<ui::ListRow&> play(this, &FightMoveUnlockedDisplayPopup::MovePressed);
    // Refresh can run again on the same list; removing first keeps one press from being handled
    // twice.
    moves->OnPressed -= play;
    moves->OnPressed += play;
    moves->Clear();
    moves->Show(lines);
    // Scroll to the most recently learned move.
    const auto next = isNew ? learned + 1 : std::ranges::find(lines, false, &MoveLine::isLearned);
    // Without a new move, next is the first unlearned line: with three learned moves it is index
    // 3, so the list goes to index 2. With none learned, -1 is raised to 0. With a new move,
    // adding and subtracting one gives that move's own index.
    moves->GoTo(std::max(static_cast<int>(next - lines.begin()) - 1, 0), 0.5F);
    if (isNew) return SetAndPlayAnimationsForMove(*learned);
    // Nothing is chosen yet, so a name left from an earlier move is cleared.
    moveName->SetText("");
    moves->Choose(0);
    preview->DisplaySkill(fighter.GetAppearanceData(), skill.Skill);
}

void FightMoveUnlockedDisplayPopup::MovePressed(ui::ListRow& row) {
    SetAndPlayAnimationsForMove(moves->EntryAt<MoveLine>(row.Index()));
}

void FightMoveUnlockedDisplayPopup::SetAndPlayAnimationsForMove(const MoveLine& move) {
    moves->Choose(move.Id);
    moveName->SetText(move.name);
    preview->DisplayMove(Subject().fighter->GetAppearanceData(), *Storage::GetGrid<MoveGSI>()->Get(move.Id));
}

}
