#pragma once

#include "client/fighters/FighterInfo.h"
#include "shared/data/ItemIdCount.h"
#include "shared/messages/Fights.h"

namespace tolvex {

// One fight, from the question for it until it has been shown. Left is the player's side.
class FightWrapper {
public:
    FightWrapper(FighterPointer left, FighterPointer right, Record<FightDTO> fight, tolvex::FightCategory category,
                 double leftTrophyChange, double rightTrophyChange, ItemIdCounts reward, bool isReplay,
                 std::int32_t arenaID);
    // In the arena that this kind of fight has.
    FightWrapper(FighterPointer left, FighterPointer right, const FightResponse& response,
                 tolvex::FightCategory category, bool isReplay = false);
    // Without a record, which was not loaded yet.
    FightWrapper(FighterPointer left, FighterPointer right, const FightHistoryDTO& history,
                 tolvex::FightCategory category, bool isReplay);
    static FightWrapper OfCampaign(FighterPointer left, FighterPointer right, Record<FightDTO> fight,
                                   std::int32_t arenaID, ItemIdCounts reward);

    FighterPointer LeftFighter;
    FighterPointer RightFighter;
    Record<FightDTO> FightData;
    tolvex::FightCategory FightCategory{};
    double LeftFighterTrophyChange = 0;
    double RightFighterTrophyChange = 0;
    ItemIdCounts Reward;
    bool IsReplay = false;
    std::int32_t ArenaID = 0;

    FightResultTypesEnum FightResultType() const { return FightData->WinTypeId; }
    // Whether the screens that led to it are gone when it is over.
    bool ShouldCloseScreensWhenEnteringFight() const;
    // Null when neither is the player's own.
    FighterPointer GetAnyOwnedFighter() const;
    // For whom the player shouts: the same, or his gladiator. Null when he only looks on.
    FighterPointer GetSupportedFighter() const;
    bool IsLeftRed() const { return FightData->IsFighterRed(LeftFighter->ID()); }
    // Nobody's after a tie.
    std::optional<std::int64_t> GetWinnerID() const;
};

}
