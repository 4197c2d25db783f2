/*
 * Checks the built game data itself: badges, pack prices and the sources of clothes. The fixture
 * loads the storage and the asset database, then derives a price in credits for each thing that is
 * sold on its own. Worth adds up a pack with those prices, and CreditsFor says how many credits
 * the same money buys, which is what the pack is compared with. Products reads the cohorts member,
 * so whoever changes it changes the shop that the later calls see.
 */
#include "base/core/Files.h"
#include "base/core/Process.h"
#include "shared/data/IndexedObject.h"
#include "shared/data/Storage.h"
#include "shared/messages/AssetDatabase.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/tables/BankItemGSI.h"
#include "shared/tables/BonusFighterSetupGSI.h"
#include "shared/tables/CampaignMilestoneRewardsGSI.h"
#include "shared/tables/ChestGSI.h"
#include "shared/tables/CohortOverrideGSI.h"
#include "shared/tables/DisciplineCostsGSI.h"
#include "shared/tables/GameEventMilestoneRewardGSI.h"
#include "shared/tables/GameEventToplistRewardGSI.h"
#include "shared/tables/GrowthFundRewardGSI.h"
#include "shared/tables/GymTierGSI.h"
#include "shared/tables/IapGSI.h"
#include "shared/tables/QuestGSI.h"
#include "shared/tables/SubscriptionGSI.h"
#include "shared/tables/VipLevelRewardGSI.h"
#include "support/Folders.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <set>

namespace tolvex {
namespace {

// Compares what the shop says with what the same shop asks for the same goods. Everything is counted in credits.
struct ShopPricesTest : testing::Test {
    // As a member it is constructed before the body of the constructor loads any data, and it
    // lives as long as the test.
    Process process;
    // Keyed by the piece's id. Lookups use at(), so a table that names an unknown piece fails the
    // test with an exception.
    std::map<std::int32_t, ZeroAssetEntryDTO> clothes;
    std::map<CurrencyType, double> prices; // the lowest for one piece; things that are not sold count nothing
    Cohorts cohorts;                       // the test group whose prices are checked

    ShopPricesTest() {
        Storage::LoadStorageData(Files::Read(InBuild("share/data/storage.blob")).value(), 1);
        // Naming the data member directly keeps the temporary database alive for the whole loop.
        for (const ZeroAssetEntryDTO& entry :
             IndexedObject::Read<ZeroAssetDatabaseDTO>(Files::Read(InBuild("share/data/assets.bin")).value())
                 .AssetEntries)
            clothes[entry.Id] = entry;
        // This needs the tables that were loaded above.
        FindPrices();
    }

    // Prices come from the shop without cohorts and are found only once. Packs of each test group
    // are therefore valued with the same prices.
    void FindPrices() {
        prices = {{CurrencyType::Credits, 1}};
        // Keeps the lowest price: 100 credits for 50 pieces gives 2, and a later offer of 150 for
        // 100 lowers it to 1.5.
        const auto sold = [&](CurrencyType thing, double price) {
            const auto [known, isNew] = prices.try_emplace(thing, price);
            if (!isNew) known->second = std::min(known->second, price);
        };
        // Only packs with a single kind of item tell the price of one piece. The conversion to
        // double keeps the fraction that a division of integers would drop.
        for (const auto& [id, row] : Storage::GetGrid<IapGSI>()->Values())
            if (row->PriceCredits > 0 && row->ItemContents.size() == 1)
                sold(row->ItemContents.front().CurrencyType(),
                     static_cast<double>(row->PriceCredits) / row->ItemContents.front().Count);
        // The price buys several points at once, so it is divided by their number.
        sold(CurrencyType::QiPoints, static_cast<double>(ConfigHelper::Get(ConfigTypes::buy_focus_point_price) /
                                                         ConfigHelper::Get(ConfigTypes::focus_point_bought_reward)));
        // A legendary scroll brings a card that is also in the card store.
        sold(CurrencyType::DisciplineLegendaryKnowledgeScrolls,
             Storage::GetGrid<DisciplineCostsGSI>()->Of(DisciplineRarity::Legendary, 1)->StoreBuyCost2.front().Count);
    }

    // Cash is converted at the best rate that the bank offers for the tier. If 10 credits buy 1000
    // cash, 500 cash is worth 5 credits. This needs at least one bank item that gives cash. Items
    // without a known price add nothing, so the sum is a lower bound.
    double Worth(const ItemIdCounts& items, int tier) const {
        double cashForCredit = 0;
        for (const auto& [id, row] : Storage::GetGrid<BankItemGSI>()->Values())
            cashForCredit = std::max(cashForCredit,
                                     static_cast<double>(CountOf(row->GetScaledResources(tier), CurrencyType::Cash)) /
                                         CountOf(row->Price, CurrencyType::Credits));
        double sum = 0;
        for (const ItemIdCount& item : items)
            if (item.CurrencyType() == CurrencyType::Cash)
                sum += item.Count / cashForCredit;
            else if (const auto price = prices.find(item.CurrencyType()); price != prices.end())
                sum += item.Count * price->second;
        return sum;
    }

    // Adds the clothes, the daily rewards of a subscription and the steps of a growth fund to the
    // items that are handed over at once.
    double Worth(std::int32_t id, const IapGRSI& pack, int tier) const {
        double sum = Worth(pack.GetScaledResources(0, tier), tier);
        // A piece that is not published has no shop price to compare with and adds nothing. For
        // the others the credit price and the converted cash price are added together.
        for (const std::int32_t piece : pack.AssetContents)
            if (const ZeroAssetEntryDTO& entry = clothes.at(piece); entry.Published)
                sum += entry.CreditPrice + Worth({{CurrencyType::Cash, entry.CashPrice}}, tier);
        // A subscription of 30 days with 10 credits a day adds 300.
        if (const auto daily = Storage::GetGrid<SubscriptionGSI>()->First(&SubscriptionGRSI::IapId, id))
            sum += daily->Duration * Worth(daily->DailyReward, tier);
        // Steps that require no unlock are left out of the sum.
        if (pack.Type == IapType::GrowthFund)
            for (const auto& [key, step] : Storage::GetGrid<GrowthFundRewardGSI>()->Values())
                if (step->IapId == id && step->RequiredUnlock != 0) sum += Worth(step->Reward, tier);
        return sum;
    }

    // The credits that the same money buys, in the best pack that costs no more.
    double CreditsFor(double money) const {
        // Zero means that no credit pack is affordable yet. In that case the rate of the cheapest
        // pack is used. If 5 dollars buy 500 credits and 10 dollars buy 1200, then 7 dollars count
        // as 700, 10 dollars as 1200 and 2 dollars as 200.
        double most = 0;
        double cheapest = 1e9;
        double ofCheapest = 0;
        for (const auto& [id, row] : Products()->Values()) {
            if (row->Type != IapType::Credit) continue;
            const double price = row->ReferencePriceUSD.ToDouble();
            const double each = CountOf(row->ItemContents, CurrencyType::Credits) / price;
            if (price <= money) most = std::max(most, each);
            if (price < cheapest) std::tie(cheapest, ofCheapest) = std::pair(price, each);
        }
        return money * (most > 0 ? most : ofCheapest);
    }

    std::shared_ptr<IapGSI> Products() const { return Storage::GetGrid<IapGSI>(cohorts); }

    // Returns the count of the first matching entry, or 0 if the currency is missing.
    static std::int32_t CountOf(const ItemIdCounts& items, CurrencyType currency) {
        const auto found = std::ranges::find(items, currency, &ItemIdCount::CurrencyType);
        return found == items.end() ? 0 : found->Count;
    }

    // Calls `check` with each pack of goods that is sold for money, for each test group and gym tier.
    template<class F>
    void ForEachPack(F check) {
        // The empty name stands for players without a group. The set leaves each group once,
        // however many overrides it has.
        std::set<std::string> groups{""};
        for (const auto& [key, change] : Storage::GetGrid<CohortOverrideGSI>()->Values())
            groups.insert(change->Cohort);
        for (const std::string& group : groups) {
            // The member has to be set before the packs are read and has to stay set during
            // `check`, so that CreditsFor compares a pack with the credit packs of the same group.
            cohorts = group.empty() ? Cohorts() : Cohorts{group};
            for (const auto& [id, pack] : Products()->Values())
                for (const std::uint8_t tier : Storage::GetGrid<GymTierGSI>()->Keys()) {
                    // Passes and the end of advertisements have no price in credits.
                    if (!pack->CostsMoney() || pack->IsDisabled || pack->Type == IapType::SeasonalFightPass ||
                        pack->Type == IapType::AdRemovalOTP)
                        continue;
                    SCOPED_TRACE(std::to_string(id) + " " + pack->LocKey + ", gym tier " + std::to_string(tier) + " " +
                                 group);
                    check(id, *pack, tier);
                }
        }
    }
};

// A badge may promise less than the pack gives but not more. Packs whose badge carries no number
// to check fall through to the default.
TEST_F(ShopPricesTest, EachBadgeIsTrue) {
    // Takes the first credit pack in the table as the smallest one. It is looked up anew for each
    // use because its price can differ between test groups.
    const auto smallest = [&] {
        const auto row = Products()->First(&IapGRSI::Type, IapType::Credit);
        return CountOf(row->ItemContents, CurrencyType::Credits) / row->ReferencePriceUSD.ToDouble();
    };
    ForEachPack([&](std::int32_t id, const IapGRSI& pack, int tier) {
        const double price = pack.ReferencePriceUSD.ToDouble();
        const double worth = Worth(id, pack, tier);
        const double usual = CreditsFor(price);
        switch (pack.DiscountType) {
        case IapDiscountType::Discount:
        case IapDiscountType::DiscountAndBestValue:
            // If the goods are worth 200 credits and the money buys 150, the discount is 1 - 150 /
            // 200, so a badge of up to 25 percent passes.
            EXPECT_GE(1 - usual / worth, pack.DiscountValue / 100);
            break;
        case IapDiscountType::ValueMultiplied:
        case IapDiscountType::ValueMultipliedAndBestValue:
            // Here the badge holds a factor and not a percentage: goods worth 300 against 150
            // allow a value of up to 2.
            EXPECT_GE(worth / usual, pack.DiscountValue);
            break;
        case IapDiscountType::ValueAddedAndPercentage:
            // This badge is measured against the smallest credit pack, not the best affordable
            // one. With 120 credits per dollar against 100, it may say at most 20 percent.
            EXPECT_GE(worth / price / smallest() - 1, pack.DiscountValue / 100);
            break;
        default:
            break;
        }
    });
}

TEST_F(ShopPricesTest, NoPackHoldsLessThanTheCreditsForTheSameMoney) {
    ForEachPack([&](std::int32_t id, const IapGRSI& pack, int tier) {
        // The factor leaves room for rounding errors. A credit pack can be compared with its own
        // rate, which was divided by the price and multiplied again.
        EXPECT_GE(Worth(id, pack, tier), CreditsFor(pack.ReferencePriceUSD.ToDouble()) * 0.9999);
    });
}

// Among packs that lie side by side, the dearer one gives more for the money, and only the best one says so.
TEST_F(ShopPricesTest, TheDearerPackIsTheBetterDeal) {
    // The generated comparison goes through the members in this order, so price has to stay first
    // for the sort below. At equal prices the offer that gives less comes first, which keeps such
    // a pair from failing.
    struct Offer {
        double price = 0;
        double perDollar = 0;
        bool isBest = false;
        std::string name;
        auto operator<=>(const Offer&) const = default;
    };
    // Offers come and go with the date, so each day from 1 January 2027 is checked at noon, 366 in
    // all. The cohorts stay empty, which means the regular shop.
    for (int day = 0; day < 366; ++day) {
        const DateTime now = DateTime::Utc(2027, 1, 1, 12) + TimeSpan::FromDays(day);
        for (const int tier : {1, 8}) {
            // Packs with clothes get a shelf of their own, so they are not compared with packs
            // that hold only items.
            std::map<std::tuple<IapType, IapDisplayLocation, bool>, std::vector<Offer>> shelves;
            for (const auto& [id, pack] : Products()->Values()) {
                if (!pack->CostsMoney() || pack->DisplayLocation == IapDisplayLocation::None ||
                    pack->Type == IapType::SeasonalFightPass || !pack->IsOngoing(now))
                    continue;
                const double price = pack->ReferencePriceUSD.ToDouble();
                const bool isBest = pack->DiscountType == IapDiscountType::BestValue ||
                                    pack->DiscountType == IapDiscountType::DiscountAndBestValue ||
                                    pack->DiscountType == IapDiscountType::ValueMultipliedAndBestValue;
                shelves[{pack->Type, pack->DisplayLocation, !pack->AssetContents.empty()}].push_back(
                    {price, Worth(id, *pack, tier) / price, isBest, pack->LocKey});
            }
            for (auto& [place, offers] : shelves) {
                std::ranges::sort(offers);
                // A shelf with one offer has no pair and passes. The badge is checked on the
                // cheaper neighbour, so only the last and dearest offer can claim to be the best,
                // but it does not have to.
                for (std::size_t i = 1; i < offers.size(); ++i) {
                    SCOPED_TRACE(offers[i].name + " beside " + offers[i - 1].name + " on " + now.ToText());
                    EXPECT_GE(offers[i].perDollar, offers[i - 1].perDollar);
                    EXPECT_FALSE(offers[i - 1].isBest);
                }
            }
        }
    }
}

// Each piece of clothing has one source. So players are never offered or awarded what the game gives them anyway.
TEST_F(ShopPricesTest, SoldAndWonClothesComeFromNowhereElse) {
    // The names are kept in a set, so a piece in two packs of the shop still has one source.
    // Events and VIP levels carry their number in the name, so the same piece in two events counts
    // as two sources.
    std::map<std::int32_t, std::set<std::string>> sources;
    // Pieces that were noted as exclusive by at least one source. They must not be for sale in the
    // wardrobe either.
    std::set<std::int32_t> onlyWon;
    const auto note = [&](const std::string& source, const std::vector<std::int32_t>& pieces, bool isExclusive) {
        for (const std::int32_t piece : pieces) {
            sources[piece].insert(source);
            if (isExclusive) onlyWon.insert(piece);
        }
    };
    for (const auto& [id, row] : Storage::GetGrid<QuestGSI>()->Values())
        note("quest", row->RewardCustomizationItems, false);
    for (const auto& [id, row] : Storage::GetGrid<ChestGSI>()->Values())
        note("chest", row->RewardCustomizationItems, false);
    for (const auto& [id, row] : Storage::GetGrid<CampaignMilestoneRewardsGSI>()->Values())
        note("campaign", row->RewardCustomizationItems, false);
    for (const auto& [id, row] : Storage::GetGrid<IapGSI>()->Values())
        note("shop", row->AssetContents, false);
    for (const auto& [id, row] : Storage::GetGrid<GameEventMilestoneRewardGSI>()->Values())
        note("fight pass", row->PremiumAssetContents, true);
    for (const auto& [id, row] : Storage::GetGrid<GameEventToplistRewardGSI>()->Values())
        note("event " + std::to_string(row->EventId), row->AssetContents, true);
    for (const auto& [id, row] : Storage::GetGrid<VipLevelRewardGSI>()->Values())
        if (row->RewardType == VipRewardType::CosmeticItem)
            note("VIP " + std::to_string(row->VipLevel), row->GetValueAsAssets(), true);
    std::vector<std::int32_t> ofFighters;
    // Pieces that unlock by themselves may be part of a bonus fighter. They are filtered out here,
    // as they would otherwise count as exclusive to it.
    for (const auto& [id, row] : Storage::GetGrid<BonusFighterSetupGSI>()->Values())
        std::ranges::copy_if(row->Assets, std::back_inserter(ofFighters),
                             [&](std::int32_t piece) { return !clothes.at(piece).AutoUnlock; });
    note("bonus fighter", ofFighters, true);

    // Without enough exclusive pieces the loop over them would prove little, and with empty tables
    // it would pass without checking anything.
    EXPECT_GT(onlyWon.size(), 20U);
    for (const auto& [piece, from] : sources)
        EXPECT_EQ(from.size(), 1U) << clothes.at(piece).Name << " from " << testing::PrintToString(from);
    for (const std::int32_t piece : onlyWon)
        EXPECT_FALSE(clothes.at(piece).Published) << clothes.at(piece).Name << " is also in the wardrobe's shop";
}

// The fighter is a gift for buyers of the vault's packs.
TEST_F(ShopPricesTest, TheVaultIsOpenWhileItsFighterIsPromised) {
    // One setting is a text such as "1d" and the other a number of seconds, so both are turned
    // into time spans first. With "1d" the fighter may be promised for at most 86400 seconds.
    EXPECT_GE(ConfigHelper::GetTimeSpan(ConfigTypes::otp_avaliable_time),
              TimeSpan::FromSeconds(ConfigHelper::Get(ConfigTypes::otp_bonus_fighter_validity_time)));
}

}
}
