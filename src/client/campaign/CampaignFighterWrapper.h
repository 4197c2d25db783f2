/*
 * Gives campaign code read access to an opponent's record, including stage, weight class and
 * whether the player has won.
 */
#pragma once

#include "client/fighters/FighterInfo.h"
#include "shared/messages/Campaign.h"

namespace tolvex {

// An opponent on the ladder of a weight class.
class CampaignFighterWrapper {
public:
    explicit CampaignFighterWrapper(Record<CampaignFighter2SimpleDTO> record);

    // The reference points into this wrapper, so it must not outlive it; copy the record to keep
    // it.
    const Record<CampaignFighter2SimpleDTO>& FighterSimple2DTO() const { return record; }
    std::int64_t FighterID() const { return record->Id; }
    std::int32_t Stage() const { return record->Stage; }
    std::uint8_t WeightClass() const { return record->Weightclass; }
    bool IsBeaten() const { return record->Defeated; }
    bool IsBoss() const;
    std::string FighterName() const;

private:
    Record<CampaignFighter2SimpleDTO> record;
};

}
