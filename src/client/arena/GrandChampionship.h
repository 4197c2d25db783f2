#pragma once

#include "client/fighters/FighterInfo.h"
#include "client/player/CurrencyData.h"
#include "shared/messages/Arena.h"
#include "shared/tables/GrandChampionPackagesGSI.h"

#include <optional>
#include <vector>

namespace tolvex {

// The championship of the highest division: registration, tickets and fights.
class GrandChampionship : public Trackable {
public:
    static GrandChampionship& Instance();

    static bool IsGrandChampionshipOngoing();
    static DateTime GetCurrentChampionshipDivisionEndTime();
    static DateTime GetNextChampionshipDivisionStartTime();
    // The end of the last completed season; empty during the first.
    static std::optional<DateTime> LastSeasonEnd();
    // The end of this season, or the start of the next.
    static DateTime NextTurn();
    // The current season, or the next one.
    static std::optional<std::int32_t> GetGrandChampionSeasonNumber();

    // The player's own fighters in one weight class; 0 for all.
    using Fighters = std::vector<FighterPointer>;
    static Fighters GetGrandChampionFighters(std::uint8_t weightClass = 0);
    // The fighters in the slots: registered ones first, then suggested ones from the last season.
    static Fighters Contenders(std::uint8_t weightClass = 0);
    // Fighters who can still be registered now.
    static Fighters Candidates(std::uint8_t weightClass);
    static bool CheckGrandChampionAvailableRegister(std::uint8_t weightClass);
    static bool IsRegistrationAvailable(); // in any weight class

    // Tells the player that a season began or ended during the selection; the rules have changed, so the selection
    // starts again.
    void TellOfTurn();

    static constexpr int grandChampionAvailableSlotsPerWeightClass = 2;

    // Replaces `instead`, if given; `instead` keeps the slot when the registration fails.
    void Register(const FighterPointer& fighter, const Delegate<bool>& onComplete, const FighterPointer& instead = {});
    void Unregister(const FighterPointer& fighter, const Delegate<bool>& onComplete);

    static RowPointer<GrandChampionPackagesGRSI> GCTicketPackageStorageData();
    // `onComplete` always runs, with the result.
    void ProceedBuyGrandChampionshipTickets(std::int64_t fighterID, const Delegate<bool>& onComplete);

    // Shows an introduction to new players, then the popup with the tickets. False for an unregistered fighter.
    bool TryToStartGrandChampionFight(const FighterPointer& fighter, const Delegate<>& onPopupClose);
    // Finds an opponent for a fighter who has a ticket.
    static void FindOpponent(const FighterPointer& fighter);
    // Offers another fight to a fighter who has a ticket or can buy one.
    void FightOn(const FighterPointer& fighter);
    void ShowGrandChampionWinnersScreen(const Delegate<>& onClose = {});

private:
    void Change(std::int64_t fighterID, bool isRegistered, const Delegate<bool>& onComplete);
};

// The parameters of the winners' screen.
struct GrandChampionWinners {
    std::vector<Record<GcWinnerDTO>> Winners;
    std::int32_t Season = 0;
    Delegate<> OnClose;
};

}
