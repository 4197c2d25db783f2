/*
 * Opens popups one after another for a player with a loaded gym and checks that showing them logs
 * no error and that nothing covers their closing button. The test enters the gym, counts errors
 * from then on and builds a list that pairs each popup's name with the subject it is shown with.
 * One loop shows an entry, lets the world run, checks it and hides whatever is open before the
 * next.
 */
#include "PlayedGame.h"

#include "base/ui/Button.h"
#include "client/disciplines/DisciplinesController.h"
#include "client/disciplines/views/DisciplinesScrollsHelpPopup.h"
#include "client/events/GameEventController.h"
#include "client/fightclubs/views/JoinFightClubPopup.h"
#include "client/fighters/MovesShown.h"
#include "client/fighters/SkillExplained.h"
#include "client/fighters/StaminaRefill.h"
#include "client/fighters/views/ExceedingTicketsPopup.h"
#include "client/fights/views/TrainerTipsPopup.h"
#include "client/gym/Gym.h"
#include "client/gym/NewGym.h"
#include "client/gym/views/StashCurrencyRow.h"
#include "client/language/LocKitLocalizationTranslations.h"
#include "client/player/UserController.h"
#include "client/seasons/views/SeasonRewards.h"
#include "client/settings/NameKind.h"
#include "client/social/teams/views/TeamBadgeCustomization.h"
#include "client/tournaments/views/JoinTournamentPopup.h"
#include "client/tournaments/views/TournamentClaimFX.h"
#include "client/widgets/GenericCurrencyBuyPopup.h"
#include "client/widgets/GenericRewardPopup.h"

#include <atomic>

namespace tolvex {
namespace {

using PopupsTest = PlayedGame;

// Most of these popups rarely appear.
TEST_F(PopupsTest, AllOpenWithAPlayer) {
    EnterGymAs("veteran");
    // Errors logged during the start or this first run don't count, because the subscription comes
    // only afterwards.
    world->Run(1);
    // Atomic because a log entry may come from another thread than the one that runs the test.
    std::atomic<int> errors = 0;
    for (const LogCategory level : {LogCategory::Error, LogCategory::Exception})
        Log::Subscribe(level, {this, [&](const LogEntry&) { ++errors; }});

    // The account must own at least one fighter and one item, because the first of each becomes
    // the subject of entries below.
    const FighterPointer fighter = Gym::Current()->OwnedFighters().front();
    bool isLoaded = false;
    GymFighters::LoadSingleAdditionalDTO(fighter, {this, [&] { isLoaded = true; }});
    // The callback reports the end of loading, so the popups below get the fighter only after its
    // additional data has arrived.
    ASSERT_TRUE(StepUntil([&] { return isLoaded; }));
    const GymItemPointer item = Gym::Current()->Items().PairAt(0).second;
    const std::uint8_t weightClass = fighter->WeightclassID();
    const ItemIdCounts items{{CurrencyType::Cash, 12'000}, {CurrencyType::Credits, 30}};
    const ItemIdCount cash(CurrencyType::Cash, 12'000);
    std::vector<std::pair<std::string, Subject>> all{
        {"AdPerksPopup", {}},
        {"ArenaDivisionUpPopup", fighter},
        {"AssetPreviewPopup", std::vector<std::int32_t>{5011}},
        {"AvatarSelection", {}},
        {"BaseStatCapReachedPopup", fighter},
        {"BonusFighterPopup", {}},
        {"CurrencyInfoPopup", CurrencyType::Prestige},
        {"CustomFighterPopup", {}},
        {"DailyGiftPopup", {}},
        {"DeleteAccountPanel", {}},
        {"ExceedingTicketsPopup", ExceedingTickets{{fighter}, {}}},
        {"FightClubEventTicketPopup", weightClass},
        {"FightLossImprovmentPopup", fighter},
        {"FightMoveUnlockedDisplayPopup", MovesShown{AllSkillsEnum::Punches, fighter}},
        {"FightPassObjectivesPopup", {}},
        {"FighterRewardInfo", GameEventType::ChampionshipDivision},
        {"FighterTalentsDetails", fighter},
        {"FriendsSearch", {}},
        {"GCDivisionUpPopup", fighter},
        {"GenericCurrencyBuyPopup", CurrencyPurchase{cash, {CurrencyType::Credits, 5}, {}}},
        {"GenericRewardPopup", ReceivedReward{.items = items}},
        {"GetGladiatorSerumPopup", {}},
        {"GrandChampionRegistrationPopup", weightClass},
        {"GymItemUpgradePopup", item},
        {"GymProgressInfo", NewGym{1, 2, 1}},
        {"GymStashPopup", false},
        {"GymStashSettingsPopup", {}},
        {"GymStashYieldInfo", StashCurrency::All().front()},
        {"GymsUnlockedPopup", std::vector<std::uint8_t>{2, 3}},
        {"JoinFightClubPopup", FightClubEntrance{fighter}},
        {"JoinGrandChampionPopup", fighter},
        {"JoinTournamentPopup", TournamentEntrance{fighter, {}}},
        {"LevelUpPopup", fighter},
        {"ManagerJourneyProgressPopup", {}},
        {"ManagerJourneyUnlockedPopup", std::vector{Unlocks::Teams, Unlocks::FightClub}},
        {"ManagerProfile", UserController::CurrentOrLastUserID()},
        {"ManagerScoreSummaryPopup", OrderedMap<std::uint8_t, std::int32_t>()},
        {"MassRecyclePopup", {}},
        {"MemberInfo", {}},
        {"OffersCoolDownInfoPopup", {}},
        {"OfferwallRewardPopup", items},
        {"OnboardingCompletedPopup", {}},
        {"PrestigeInfoPopup", {}},
        {"RecruitGladiatorPopup", {}},
        {"RecruitSuccessPopup", fighter},
        {"RefillStaminaPopup", StaminaRefill{fighter}},
        {"SettingsAccountPanel", {}},
        {"SkillsExplanationPopup", SkillExplained{AllSkillsEnum::Punches, fighter}},
        {"SocialMediaSignPopup", {}},
        {"SuccessPopupWithRenderTexture", item->ID()},
        {"TVTRewardsPopup", ClaimedSeasonReward{items, 3}},
        {"TeamBadgeCustomization", TeamBadgeCustomizationSession{}},
        {"TeamFlagSelection", FlagChoice{}},
        {"TournamentClaimFX", TournamentClaim{fighter, true, 3, items, 5}},
        {"VideoRewardsPopup", {}},
        {"VipUnlockedPopup", std::int32_t{3}},
        {"WorldChoosePopup", {}},
    };
    for (const NameKind kind : {NameKind::Manager, NameKind::Gym})
        all.emplace_back("ChangeNamePopup", kind);
    // The values come from the enumeration itself, so a new one gets its entry without a change to
    // this test.
    for (const auto type : Enumeration::Values<DisciplinesScrollsPopupType>())
        all.emplace_back("DisciplinesScrollsHelpPopup", type);
    for (const auto feature : Enumeration::Values<LocKitLocalizationFeatureTranslationKey>())
        all.emplace_back("FeatureInformationPopup", feature);
    for (const auto tip : Enumeration::Values<TrainerTipsActivateType>())
        all.emplace_back("TrainerTipsPopup", TrainerTips{{tip}, fighter, 910'001});

    for (const auto& [name, subject] : all) {
        SCOPED_TRACE(name);
        const Ref<PopupPanel> popup = PopupSystem::Instance().Show(name, subject);
        // A popup that can't be shown ends the whole test, so the entries after it aren't tried.
        ASSERT_TRUE(popup);
        world->Run(0.2);
        // Reads the count and resets it in one step, so that no error is lost in between and the
        // next popup starts from zero.
        EXPECT_EQ(errors.exchange(0), 0);
        // The popup is tested again because it may have gone while the world ran. Without a cross
        // that holds a button, the check is left out.
        const SceneObject* const cross = popup ? popup->Object().FindDeepChild("cross") : nullptr;
        if (const auto* const close = cross ? cross->GetComponentInChildren<ui::Button>() : nullptr) {
            // Finds what a click at the button's place would hit and climbs from there towards the
            // button. A hit on an icon directly inside the button arrives after one step; a hit on
            // a panel that lies over it climbs past the root, ends at null and fails.
            const SceneObject* pressed = ui::Pointers::Get().ObjectAt(Driver::PlaceOf(close->Object()));
            while (pressed && pressed != &close->Object())
                pressed = pressed->Parent();
            EXPECT_TRUE(pressed) << "something covers the button that closes it";
        }
        // Hiding one popup may bring up another, so this goes on until none is current. The world
        // doesn't run in between, so Hide has to take effect at once.
        while (PopupPanel* const open = PopupSystem::Instance().CurrentShowingPopup())
            open->Hide();
    }
}

}
}
