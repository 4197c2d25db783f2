/*
 * Builds talent and discipline slots by copying the fields of their message records.
 */
#include "client/fighters/FighterSlots.h"

#include "shared/messages/Disciplines.h"
#include "shared/messages/FighterProgress.h"

namespace tolvex {

FighterTalentSlot::FighterTalentSlot(const FighterTalentDTO& record)
    : TalentID(record.TalentId),
      Type(static_cast<TalentType>(record.TalentSlot)),
      FighterID(record.FighterId),
      FreeChange(record.FreeChange) {}

FighterDisciplineSlot::FighterDisciplineSlot(const FighterDisciplineDTO& record)
    : FighterId(record.FighterId),
      SlotId(record.SlotId),
      DisciplineStorageId(record.DisciplineStorageId),
      Rarity(record.Rarity) {
    // A record with ID 0 has no card, so DisciplineId stays empty instead of holding 0.
    if (record.DisciplineId != 0) DisciplineId = record.DisciplineId;
}

}
