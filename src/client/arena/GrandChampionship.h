#pragma once

#include "client/fighters/FighterInfo.h"
#include "client/player/CurrencyData.h"
#include "shared/messages/Arena.h"
#include "shared/tables/GrandChampionPackagesGSI.h"

#include <optional>
#include <vector>

namespace tolvex {

// The championship of those who have reached the highest division: who is signed up, who may be, and the way to a fight.
class GrandChampionship : public Trackable {
public:
    static GrandChampionship& Instance();

    static bool IsGrandChampionshipOngoing();
    static DateTime GetCurrentChampionshipDivisionEndTime();
    static DateTime GetNextChampionshipDivisionStartTime();
    // Of the last season that is over; nothing during the first.
    static std::optional<DateTime> LastSeasonEnd();
    // When this season ends, or the next begins.
    static DateTime NextTurn();
    // Of the one that is on, or of the next one.
    static std::optional<std::int32_t> GetGrandChampionSeasonNumber();

    // The player's own, in one weight class; 0 for all.
    using Fighters = std::vector<FighterPointer>;
    static Fighters GetGrandChampionFighters(std::uint8_t weightClass = 0);
    // Those who fill its slots: signed up ones first, then those of last time, who are suggested.
    static Fighters Contenders(std::uint8_t weightClass = 0);
    // Those who could still be signed up now.
    static Fighters Candidates(std::uint8_t weightClass);
    static bool CheckGrandChampionAvailableRegister(std::uint8_t weightClass);
    static bool IsRegistrationAvailable(); // in any class

    // A season has begun or ended while he was choosing: other rules hold now, and he begins anew.
    void TellOfTurn();

    static constexpr int grandChampionAvailableSlotsPerWeightClass = 2;

    // In place of `instead`, when he is given: he keeps his slot when the other cannot have it.
    void Register(const FighterPointer& fighter, const Delegate<bool>& onComplete, const FighterPointer& instead = {});
    void Unregister(const FighterPointer& fighter, const Delegate<bool>& onComplete);

    static RowPointer<GrandChampionPackagesGRSI> GCTicketPackageStorageData();
    // Hears how it ended, whatever happens.
    void ProceedBuyGrandChampionshipTickets(std::int64_t fighterID, const Delegate<bool>& onComplete);

    // The welcome of who is new, then the popup with his tickets. False for who is not signed up.
    bool TryToStartGrandChampionFight(const FighterPointer& fighter, const Delegate<>& onPopupClose);
    // Looks for a rival for somebody who has a ticket.
    static void FindOpponent(const FighterPointer& fighter);
    void ShowGrandChampionWinnersScreen(const Delegate<>& onClose = {});

private:
    void Change(std::int64_t fighterID, bool isRegistered, const Delegate<bool>& onComplete);
};

// What the winners' screen is about.
struct GrandChampionWinners {
    std::vector<Record<GcWinnerDTO>> Winners;
    std::int32_t Season = 0;
    Delegate<> OnClose;
};

}
