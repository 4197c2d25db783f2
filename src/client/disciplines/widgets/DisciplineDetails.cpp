/*
 * Fills the details of one card: its type, rarity, effect and a list of stats. Init turns the
 * card's stats into ShownStat entries for the list, whose rows draw themselves in Fill. The stat's
 * id travels with its entry, so a press and Reveal both refer to a stat by that number.
 */
#include "client/disciplines/widgets/DisciplineDetails.h"

#include "base/ui/Ink.h"
#include "base/ui/TweenScale.h"
#include "client/device/audio/AudioManager.h"
#include "texts/Disciplines.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(DisciplineStatDisplay, ui::ListRow) {
    FIELDS(statName, statValue, lockedIndicator);
}
DESCRIBE(DisciplineDetails, Component) {
    OPTIONAL_FIELDS(display);
    FIELDS(showHiddenStats, typeName, rarity, effectHeader, effect, stats);
}

void DisciplineStatDisplay::Fill(const ShownStat& entry) {
    // A locked row gives the required level in place of the name and leaves the value empty. The
    // texts, colours and indicator are set in both cases, so a row that is filled again keeps
    // nothing of its former entry.
    statName->SetText(entry.isUnlocked ? entry.stat.GetStatNameString(true)
                                       : std::string(Screens_DisciplinesCollectionScreen::StatsRerquiredLevel(
                                             entry.stat.RequiredLevelToUnlock)));
    statName->SetColor(ui::Ink::Named(entry.isUnlocked ? "text" : "disabled"));
    statValue->SetText(entry.isUnlocked ? entry.stat.GetStatValueString() : "");
    statValue->SetColor(ui::Ink::Named(entry.stat.IsMaxedOut() ? "accent" : "text"));
    lockedIndicator->SetActive(!entry.isUnlocked);
}

void DisciplineStatDisplay::Reveal() {
    // The jump to 108% gives the tween something to undo: it brings the row back to its normal
    // size in half a second.
    Object().SetLocalScale({1.08F, 1.08F, 1});
    ui::TweenScale::Begin(Object(), 0.5F, {1, 1, 1})->method = ui::TweenMethod::Overshoot;
    AudioManager::Instance().PlaySound(UISound::QuestCollected);
}

void DisciplineDetails::Started() {
    stats->OnPressed += {this, [this](ui::ListRow& row) { OnStatPressed(row.Id()); }};
}

void DisciplineDetails::Reveal(std::int64_t statId) {
    // Does nothing for a stat without a row, such as a locked one while showHiddenStats is off.
    for (const auto& row : stats->Rows())
        if (row->Id() == statId) row->GetComponent<DisciplineStatDisplay>()->Reveal();
}

void DisciplineDetails::Init(const UserDiscipline& card) {
    if (display) display->Display(card);
    typeName->SetText(card.GetDisciplineTypeName());
    rarity->SetText(card.RarityName());
    rarity->SetColor(ui::Ink::Named(RarityColor(card.Rarity)));
    // A card below the required level shows its future effect.
    const std::int32_t effectLevel = card.EffectLevel();
    // With an effect level of 4, a card of level 2 describes level 4, faded and under the locked
    // header. A card of level 5 describes level 5 at full strength.
    effect->SetText(card.GetDisciplineTypeDescription(std::max(card.Level, effectLevel)));
    effect->SetAlpha(card.Level < effectLevel ? 0.3F : 1);
    effectHeader->SetText(
        card.Level < effectLevel
            ? Screens_Disciplines::DisciplineEffectHeaderLocked(card.GetDisciplineTypeName(), effectLevel)
            : Screens_Disciplines::DisciplineEffectHeaderUnlocked(card.GetDisciplineTypeName()));
    std::vector<ShownStat> lines;
    // For a card of level 3 with stats at levels 1 and 5, this gives two rows, the second locked.
    // Without showHiddenStats, only the first remains.
    for (const auto& [level, stat] : card.DisciplineStats)
        if (showHiddenStats || card.Level >= level) lines.push_back({stat.Id, stat, card.Level >= level});
    stats->Show(std::move(lines));
}

}
