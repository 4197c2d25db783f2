#include "client/disciplines/widgets/DisciplineDetails.h"

#include "base/ui/Ink.h"
#include "base/ui/TweenScale.h"
#include "client/device/audio/AudioManager.h"
#include "texts/Disciplines.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(DisciplineStatDisplay, ui::ListRow) {
    FIELDS(statName, statValue);
}
DESCRIBE(DisciplineDetails, Component) {
    OPTIONAL_FIELDS(display);
    FIELDS(typeName, rarity, effectFrom, effect, stats);
}

void DisciplineStatDisplay::Fill(const ShownStat& entry) {
    const bool isAtTop = entry.isUnlocked && entry.stat.IsMaxedOut();
    statName->SetText(entry.stat.GetStatNameString(true));
    statName->SetColor(ui::Ink::Named(entry.isUnlocked ? "text" : "disabled"));
    statValue->SetText(
        entry.isUnlocked ? entry.stat.GetStatValueString()
                         : Screens_DisciplinesCollectionScreen::StatsRerquiredLevel(entry.stat.RequiredLevelToUnlock));
    statValue->SetColor(ui::Ink::Named(!entry.isUnlocked ? "disabled" : isAtTop ? "accent" : "text"));
}

void DisciplineStatDisplay::Reveal() {
    Object().SetLocalScale({1.08F, 1.08F, 1});
    ui::TweenScale::Begin(Object(), 0.5F, {1, 1, 1})->method = ui::TweenMethod::Overshoot;
    AudioManager::Instance().PlaySound(UISound::QuestCollected);
}

void DisciplineDetails::Started() {
    stats->OnPressed += {this, [this](ui::ListRow& row) { OnStatPressed(row.Id()); }};
}

void DisciplineDetails::Reveal(std::int64_t statId) {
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
    effect->SetText(card.GetDisciplineTypeDescription(std::max(card.Level, effectLevel)));
    effect->SetAlpha(card.Level < effectLevel ? 0.3F : 1);
    effectFrom->Object().SetActive(card.Level < effectLevel);
    effectFrom->SetText(Screens_Disciplines::DisciplineEffectHeaderLocked(card.GetDisciplineTypeName(), effectLevel));
    std::vector<ShownStat> lines;
    for (const auto& [level, stat] : card.DisciplineStats)
        lines.push_back({stat.Id, stat, card.Level >= level});
    stats->Show(std::move(lines));
}

}
