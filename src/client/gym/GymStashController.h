#pragma once

#include "client/link/Ask.h"
#include "shared/messages/GymStash.h"
#include "shared/rules/GymHelper.h"

namespace tolvex {

ENUMERATION(GymStashRarity, std::int32_t, Basic = 1, Rare = 2, VeryRare = 3);

// What the player's gym earns by itself. The server keeps it; in between this works out the same from the last it told.
class GymStashController : public Trackable {
public:
    using Amounts = GymHelper::Amounts;

    static constexpr int MaxPointsCap = 10; // that are spread over the currencies

    // The player's state has arrived.
    static void Begin();
    // Asks for it anew. The old one stays until the answer.
    static void GetGymStash(const Delegate<>& done = {}, Failure failure = Failure::IsSilent);
    static bool HasInitialStashValues() { return Get().isKnown; }
    static Amounts CurrentStash();
    static bool HasItemsToCollect();
    static const Amounts& ItemPriority() { return Get().priority; }

    static float GetCurrentStashFillProgress();
    static DateTime GetStashCapTime();
    static GymStashRarity GetCurrentStashRarity();
    static std::string GetStashIconSpriteName(); // as full and as precious as it is
    // He can choose for the first time what his gym brings in, and does not know it yet.
    static bool ShowGymStashHighlight();
    // There is something, and the last time is a while ago.
    static bool ShowGymStashIcon();

    // What a full one holds.
    static double CalculateFullStashItemsYield(CurrencyType currency, std::optional<double> priority = {});
    // What all that stands in the gym, and the gym itself, would bring in so long.
    static double CalculateYield(CurrencyType currency, TimeSpan time);
    static double CalculateFullGymStashCashYield(std::optional<std::uint8_t> gym = {});
    static double GetGymCashPerHour(std::uint8_t gym);
    // How strongly the items in the gym add to what it earns: decorations and, in the best gym that there is, machines that
    // are at their best.
    static int GetTotalGenerationPower();
    static int GetMaximumGenerationPower();
    // The gym tier that brings it; 0 for none.
    static int GetGymTierUnlocked(CurrencyType currency);
    static bool IsUnlocked(CurrencyType currency);

    // Hears what was paid, or nothing.
    static void CollectGymStash(const Delegate<const ItemIdCounts&>& collected, const Delegate<>& failed,
                                bool isBoosted = false);
    static void SetGymStashPriority(const Amounts& priority, const Delegate<>& done);

private:
    static GymStashController& Get();
    static int CalculateItemsPower(bool decorations);
    static GymHelper::Owner Owner();
    static double CalculateItemsYield(CurrencyType currency, TimeSpan time, std::optional<double> priority = {});
    void HandleItems();
    void Take(const GetGymstashResponse& response);
    void KeepUnCollectedStash();

    bool isKnown = false;
    std::vector<std::int16_t> placed; // what it counts with
    Amounts stash;
    Amounts priority;
    DateTime lastCalculated;
    DateTime lastCollected;
};

}
