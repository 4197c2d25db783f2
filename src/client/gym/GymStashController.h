#pragma once

#include "client/link/Ask.h"
#include "shared/messages/GymStash.h"
#include "shared/rules/GymHelper.h"

namespace tolvex {

ENUMERATION(GymStashRarity, std::int32_t, Basic = 1, Rare = 2, VeryRare = 3);

// The gym's passive income. The server stores it; between responses, the client calculates it from the last known
// values.
class GymStashController : public Trackable {
public:
    using Amounts = GymHelper::Amounts;

    static constexpr int MaxPointsCap = 10; // distributed among the currencies

    // Call when the player's state has arrived.
    static void Begin();
    // Requests current values. The old ones stay until the response.
    static void GetGymStash(const Delegate<>& done = {}, Failure failure = Failure::IsSilent);
    static bool HasInitialStashValues() { return Get().isKnown; }
    static Amounts CurrentStash();
    static bool HasItemsToCollect();
    static bool IsGymEmpty() { return Get().placed.empty(); } // an empty gym earns nothing
    static const Amounts& ItemPriority() { return Get().priority; }

    static float GetCurrentStashFillProgress();
    static DateTime GetStashCapTime();
    static GymStashRarity GetCurrentStashRarity();
    static std::string GetStashIconSpriteName(); // depends on amount and rarity
    // True if the player can choose the gym's income for the first time and hasn't done so yet.
    static bool ShowGymStashHighlight();
    // After a collection, the cash box disappears from the gym until this time.
    static DateTime GetStashIconTime();
    static bool ShowGymStashIcon();

    // The amount in a full stash.
    static double CalculateFullStashItemsYield(CurrencyType currency, std::optional<double> priority = {});
    // The income of the gym and its items in this time.
    static double CalculateYield(CurrencyType currency, TimeSpan time);
    static double CalculateFullGymStashCashYield(std::optional<std::uint8_t> gym = {});
    static double GetGymCashPerHour(std::uint8_t gym);
    // How much the gym's items increase its income: decorations and, in the best gym, fully upgraded equipment.
    static int GetTotalGenerationPower();
    static int GetMaximumGenerationPower();
    // The gym tier that unlocks this currency; 0 for none.
    static int GetGymTierUnlocked(CurrencyType currency);
    static bool IsUnlocked(CurrencyType currency);

    // The callback receives the collected amounts, or nothing.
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
    std::vector<std::int16_t> placed; // items included in the calculation
    Amounts stash;
    Amounts priority;
    DateTime lastCalculated;
    DateTime lastCollected;
};

}
