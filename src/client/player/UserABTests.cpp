/*
 * Defines the A/B tests as constants and finds them by name. GetTest searches only the list from
 * AllTests, so a new test needs both a definition and an entry there. Callers get pointers to
 * these constants, not copies.
 */
#include "client/player/UserABTests.h"

#include "base/core/Text.h"

#include <array>

namespace tolvex {

using enum ConfigTypes;

// Unlike the other tests it sets no ConfigType, so that field keeps the default from UserAbTest.
// The same goes for every field that a definition leaves out.
const UserAbTest UserABTests::PriceTaxonomyTest{.suffix = "pricetaxonomy_test",
                                                .CohortStorageKeys = {StorageKeyType::Iap}};
// The suffix and the ConfigTypes value are spelled alike but are independent; renaming one doesn't
// change the other.
const UserAbTest UserABTests::DisplayArenaProgressionTest{.suffix = "display_arena_progression_test",
                                                          .ConfigType = display_arena_progression_test,
                                                          .CohortStorageKeys = {StorageKeyType::Configs}};
const UserAbTest UserABTests::NewRecruitingFlowTest{.suffix = "new_recruiting_flow_test",
                                                    .ConfigType = new_recruiting_flow_test,
                                                    .CohortStorageKeys = {StorageKeyType::Configs}};
const UserAbTest UserABTests::IndividualPackageTest{.suffix = "individual_package_test",
                                                    .ConfigType = individual_package_test,
                                                    .CohortStorageKeys = {StorageKeyType::Configs}};
const UserAbTest UserABTests::MorviskSurveyTest{
    .suffix = "morvisk_survey_test", .ConfigType = morvisk_survey_test, .CohortStorageKeys = {StorageKeyType::Configs}};
// The only test here that sets UsesEcpmCohortStorage; IsEcpmTest alone doesn't set it, as the next
// definition shows.
const UserAbTest UserABTests::FirstOfferPriceScalingTest{.suffix = "first_offer_price_scaling_test",
                                                         .ConfigType = first_offer_price_scaling_test,
                                                         .IsEcpmTest = true,
                                                         .UsesEcpmCohortStorage = true,
                                                         .DeactivateOnPurchasingAny = false,
                                                         .CohortStorageKeys = {StorageKeyType::Iap}};
const UserAbTest UserABTests::AdsWatchingIncentiveTest{.suffix = "ads_watching_incentive_test",
                                                       .ConfigType = ads_watching_incentive_test,
                                                       .IsEcpmTest = true,
                                                       .CohortStorageKeys = {StorageKeyType::Quests}};
// Names no storage keys, so CohortStorageKeys keeps its default, as in the last two tests.
const UserAbTest UserABTests::AdPerkTest{
    .suffix = "ad_perk_test", .ConfigType = ad_perk_test, .IsEcpmTest = true, .DeactivateOnPurchasingAny = false};
const UserAbTest UserABTests::KeyPackBreakdownTest{.suffix = "key_pack_breakdown_test",
                                                   .ConfigType = key_pack_breakdown_test,
                                                   .CohortStorageKeys = {StorageKeyType::Iap}};
const UserAbTest UserABTests::FlyingObjectsTest{
    .suffix = "flying_objects_test", .ConfigType = flying_objects_test, .IsEcpmTest = true};
const UserAbTest UserABTests::RewardedInterstitialTest{
    .suffix = "rewarded_interstitial_test", .ConfigType = rewarded_interstitial_test, .IsEcpmTest = true};

std::span<const UserAbTest* const> UserABTests::AllTests() {
    // Static, because the returned span only refers to the array and must outlive the call. The
    // size has to match the entries: with 12 and only 11 entries the last pointer would be null,
    // and GetTest would dereference it.
    static constexpr std::array<const UserAbTest*, 11> all{
        &PriceTaxonomyTest,    &DisplayArenaProgressionTest, &NewRecruitingFlowTest,    &IndividualPackageTest,
        &MorviskSurveyTest,    &FirstOfferPriceScalingTest,  &AdsWatchingIncentiveTest, &AdPerkTest,
        &KeyPackBreakdownTest, &FlyingObjectsTest,           &RewardedInterstitialTest};
    return all;
}

// Upper and lower case don't matter. The first match in the order of AllTests wins, and an unknown
// name gives null, which callers must check.
const UserAbTest* UserABTests::GetTest(std::string_view name) {
    for (const UserAbTest* test : AllTests())
        if (Text::EqualsIgnoringCase(test->Name(), name)) return test;
    return nullptr;
}

std::string UserABTests::BuildCohortName(std::string_view suffix) {
    // For example, "ad_perk_test" becomes "ab_ad_perk_test". The suffix is made a string first
    // because a string literal and a string_view can't be joined with +.
    return "ab_" + std::string(suffix);
}

}
