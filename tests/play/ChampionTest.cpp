// Temporary
#include "PlayedGame.h"

#include "client/appearance/FighterLook.h"
#include "client/fighters/NavigationBundlesHelper.h"
#include "client/gym/Gym.h"
#include "client/startup/CredentialStorage.h"

namespace tolvex {
namespace {

struct ChampionTest : PlayedGame {};

// The device id is written before StartAgreed, so the game starts with "veteran" as its device.
TEST_F(ChampionTest, Shown) {
    OpenWorld();
    Preferences::Get().Open(Application::Get().dataFolder / "preferences.db");
    CredentialStorage::Write("DeviceId", "veteran");
    StartAgreed();
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    const auto fighter = Gym::Current()->OwnedFighters().front();
    GymFighters::LoadSingleAdditionalDTO(fighter, {}, {});
    // The additional data arrives some time after the request, and the copy made further down
    // dereferences this pointer.
    ASSERT_TRUE(StepUntil([&] { return fighter->FighterAdditionalDTO() != nullptr; }));
    // Changes go into a copy, which is handed over as a new record. The fighter's own data stays
    // as it is until UpdateGymFighters gets the list.
    FighterSimpleDTO simple = *fighter->fighterSimpleDTO();
    simple.LatestFighterTournamentWins.Give();
    for (const auto c : {FightCategory::QuickFightRanked, FightCategory::FightClub})
        simple.LatestFighterTournamentWins.push_back(std::make_shared<LatestFighterTournamentWinDTO>(LatestFighterTournamentWinDTO{.FightCategory = c}));
    const std::vector<Record<FighterSimpleDTO>> changed{std::make_shared<FighterSimpleDTO>(simple)};
    Gym::Current()->UpdateGymFighters(changed);
    auto additional = std::make_shared<tolvex::FighterAdditionalDTO>(*fighter->FighterAdditionalDTO());
    additional->FighterTournamentTierStatistics.Give();
    // Four entries of three wins each, so 12 in total. They are set before the information screens
    // open, so that these find them.
    for (const auto c : {FightCategory::QuickFightRanked, FightCategory::FightClub, FightCategory::TeamVsTeam, FightCategory::OfficialTournament})
        additional->FighterTournamentTierStatistics.push_back(std::make_shared<FighterTournamentTierStatisticDTO>(FighterTournamentTierStatisticDTO{.TournamentTierWins = 3, .TournamentFightCategory = c}));
    fighter->SetFighterAdditionalDTO(additional);
    NavigationBundlesHelper::OpenFighterInfoBundleScreens(fighter);
    world->Run(1);
    std::cerr << "stuff " << fighter->GetAppearanceData().AvailableWearableStuff.size() << "\n";
    // One line for each look: name, number of trophies, address of the belt, layer of the belt and
    // layer of the look. A belt layer of -1 means that there is no object called "Belt".
    for (const FighterLook* look : world->FindComponents<FighterLook>()) {
        std::cerr << look->Object().Name() << " " << look->trophies.size() << " " << look->Object().Find("Belt") << " " << (look->Object().Find("Belt") ? int(look->Object().Find("Belt")->GetLayer()) : -1) << " " << int(look->Object().GetLayer()) << "\n";
    }
    Photograph("champion");
}

}
}
