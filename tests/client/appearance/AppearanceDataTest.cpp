/*
 * Checks how a fighter's looks are read from the server's record, changed, priced, randomized and
 * finally shown on a model. Most tests start from the one sample record and turn it into an
 * AppearanceData; the later ones build a fighter from that and look at its meshes, shapes and
 * bones. The fixture loads the game tables and the asset catalogue first, because asset ids mean
 * nothing without them. A second, barer fixture leaves the catalogue out to test looks that are
 * created too early.
 */
#include "client/appearance/AppearanceData.h"

#include "base/core/Files.h"
#include "base/core/Log.h"
#include "base/engine/Template.h"
#include "base/engine/animation/SkinnedRenderer.h"
#include "client/appearance/AnimatorCommunicator.h"
#include "client/appearance/AppearanceGuru.h"
#include "client/appearance/ArmRoom.h"
#include "client/appearance/CustomizationSession.h"
#include "client/appearance/FighterModelController.h"
#include "client/foundation/VekServiceRegistar.h"
#include "shared/data/IndexedObject.h"
#include "shared/data/Storage.h"
#include "shared/tables/NameGeneratorGSI.h"
#include "support/Folders.h"

#include <gmock/gmock.h>

namespace tolvex {
namespace {

constexpr std::int32_t Braids = 5043;
constexpr std::int32_t Mohawk = 5044;
constexpr std::int32_t Beard = 5047;
constexpr std::int32_t Shorts = 5002;

struct AppearanceDataTest : testing::Test {
    World world;

    AppearanceDataTest() {
        Storage::LoadStorageData(Files::Read(InBuild("share/data/storage.blob")).value(), 1);
        BringCatalogue();
    }
    static void BringCatalogue() {
        AssetsDatabase::SetCatalogue(std::make_shared<AssetCatalogue>(
            IndexedObject::Read<ZeroAssetDatabaseDTO>(Files::Read(InBuild("share/data/assets.bin")).value())));
    }
    // The log is shared between tests, and one of them provokes an error on purpose.
    ~AppearanceDataTest() override { Log::Reset(); }

    static FighterInfoDTO Record() {
        FighterInfoDTO info;
        info.Age = 28;
        info.Height = 181;
        info.Weight = 84;
        info.Gender = 1;
        info.SkinType = 4;
        // Deliberately untidy: two hairs, of which the later one wins, and 77777, an id that is
        // dropped when the assets are looked up.
        info.AssetIds = std::vector<std::int32_t>{Braids, Shorts, 77777, Mohawk};
        // As a signed number this colour is 4278190080 - 4294967296 = -16777216, which is how it
        // appears in the UID.
        info.AssetColors[static_cast<std::uint8_t>(AssetEntryType::Hair)] = static_cast<std::int32_t>(0xFF000000);
        return info;
    }
};

TEST_F(AppearanceDataTest, ReadsTheServersRecordAndBuildsTheUID) {
    AppearanceData look(7, Record());
    // The UID starts with skin 4, weight 84, gender 1 and hair 5044, and ends with height 181 and
    // age 28. Parts without a value keep their underscores, so the later parts stay in place.
    EXPECT_EQ(look.AppearanceUID(), "4_84_1_5044__-16777216_0_5002____0_181_28") << "the last hair is used";
    look.Weight = 84.5F;
    // A height and age of zero are left out of the UID altogether, so it now ends with the stance.
    look.Height = look.Age = 0;
    look.StanceID = 3;
    EXPECT_EQ(look.AppearanceUID(), "4_84.5_1_5044__-16777216_0_5002____3");

    FighterInfoDTO odd = Record();
    // A skin type out of range falls back to American and logs an error, and gender 0 is taken for
    // a man. A bad record still yields a usable look.
    odd.SkinType = 12;
    odd.Gender = 0;
    EXPECT_EQ(AppearanceData(odd).SkinType, SkinTypes::American);
    EXPECT_TRUE(AppearanceData(odd).IsMale);
    EXPECT_EQ(Log::GetAllLogs().back()->logCategory, LogCategory::Error);
}

struct EarlyLookTest : testing::Test {
    World world;
};

TEST_F(EarlyLookTest, HasNoClothesBeforeTheCatalogueIsLoaded) {
    // The look is made while its ids can't be looked up yet. It must keep them and resolve them on
    // a later call, instead of settling for an empty result.
    const AppearanceData look(AppearanceDataTest::Record());
    EXPECT_TRUE(look.GetAssetIds().empty());
    AppearanceDataTest::BringCatalogue();
    EXPECT_THAT(look.GetAssetIds(), testing::ElementsAre(Mohawk, Shorts));
}

TEST_F(AppearanceDataTest, RemovingHairLeavesABaldHead) {
    AppearanceData look(Record());
    look.AddOrUpdateAssetCollection(AssetEntryType::Beard, Beard);
    EXPECT_EQ(look.GetColoredAssets().Size(), 2U);
    // Nothing removes the beard here; the change of sex alone must hide it from the coloured
    // assets.
    look.IsMale = false;
    EXPECT_FALSE(look.GetColoredAssets().Contains(static_cast<std::uint8_t>(AssetEntryType::Beard)));
    for (const auto slot : {AssetEntryType::Hair, AssetEntryType::Pants, AssetEntryType::Beard})
        look.AddOrUpdateAssetCollection(slot, {});
    // An empty id clears a slot. Hair is the exception: clearing it puts the bald head there, so
    // the list isn't empty.
    EXPECT_THAT(look.GetAssetIds(), testing::ElementsAre(AppearanceGuru::BaldHead()));
}

// A style without its own picture for a gender is shown on the person of its template.
TEST_F(AppearanceDataTest, MenChooseHairFromPicturesOfMenAndWomenOfWomen) {
    for (const bool isMale : {true, false}) {
        const auto styles = AssetsDatabase::GetAssetEntries(AssetEntryType::Hair, isMale, true);
        EXPECT_GT(styles.size(), 10U);
        for (const AssetEntryPointer& style : styles) {
            const SceneObject* const wearer = Template::Get(style->AssetLocation)->Make();
            // The body mesh of the template tells whose head the style is pictured on.
            const bool showsMan = wearer->Find("body")->GetComponent<SkinnedRenderer>()->mesh.Path() == "Models/Man";
            const AssetVariant* const own = style->FindVariant(isMale ? "male_thumbnail" : "female_thumbnail");
            // A women's style on a male template passes only if it has a female_thumbnail with a
            // file, and the other way round for men.
            EXPECT_TRUE(showsMan == isMale || (own && own->HasFile())) << style->AssetLocation;
        }
    }
}

TEST_F(AppearanceDataTest, OnlyHairThatIsWornCostsItsColor) {
    const auto priceOfColor = [](std::vector<std::int32_t> worn) {
        FighterInfoDTO info = Record();
        info.AssetIds = std::move(worn);
        // The session gets the worn assets as its starting point, so the new hair colour is the
        // only change that can cost anything.
        CustomizationSession session({.fighterId = 1, .who = {AppearanceData(info), info}});
        session.ChangeColor(AssetEntryType::Hair, {1, 0, 0, 1});
        return session.GetTotalPrice().size();
    };
    EXPECT_EQ(priceOfColor({Mohawk}), 1U);
    // The bald head sits in the hair slot too, so a check for a filled slot would not be enough to
    // keep the colour free.
    EXPECT_EQ(priceOfColor({AppearanceGuru::BaldHead()}), 0U);
}

TEST_F(AppearanceDataTest, ShowsTheHighestRankingBelt) {
    using enum FightCategory;
    using enum WearableStuffType;
    const std::vector<std::pair<std::vector<FightCategory>, std::vector<WearableStuffType>>> cases{
        {{PrivateTournament, QuickFightRanked, FightClub}, {Medal}}, // private tournaments give no belt
        {{OfficialTournament, QuickFightRanked}, {GrandBelt}},
        {{FightClub, OfficialTournament, TeamVsTeam}, {TvTBelt, Medal}},
        {{}, {}},
    };
    for (const auto& [won, worn] : cases) {
        RecordList<LatestFighterTournamentWinDTO> wins;
        // A list made this way but left without tournaments takes the old belt off, as the last
        // case shows, whereas the {} passed below leaves it alone.
        wins.Emplace();
        for (const FightCategory category : won) {
            wins.push_back(std::make_shared<LatestFighterTournamentWinDTO>());
            wins.back()->FightCategory = category;
        }
        AppearanceData look;
        // Starting with a belt that no case expects shows that the wins replace the old list and
        // don't add to it.
        look.AvailableWearableStuff = {BigBelt};
        look.SetupAvailableWearableStuff({});
        EXPECT_THAT(look.AvailableWearableStuff, testing::ElementsAre(BigBelt)) << "without wins, nothing changes";
        look.SetupAvailableWearableStuff(wins);
        EXPECT_EQ(look.AvailableWearableStuff, worn);
    }
}

TEST_F(AppearanceDataTest, RandomLooksDifferAndAreValid) {
    std::set<std::string> looks;
    for (int i = 0; i < 100; ++i) {
        const AppearanceData look = AppearanceGuru::GetRandomAppearanceForWeightClass(4);
        EXPECT_TRUE(look.IsMale);
        EXPECT_GT(look.Weight, 65);
        EXPECT_LT(look.Weight, 70);
        EXPECT_TRUE(look.HasAsset(AppearanceGuru::memberAssetID));
        EXPECT_TRUE(look.GetAssetEntry(AssetEntryType::Hair));
        looks.insert(look.AppearanceUID());
    }
    // The looks are random, so up to four repeats in a hundred are tolerated.
    EXPECT_GT(looks.size(), 95U);
}

TEST_F(AppearanceDataTest, ASparringPartnerIsSomebodyElseOfTheSameSize) {
    const AppearanceData look(Record());
    std::set<SkinTypes> skins;
    // Were the eight skins equally likely, 200 draws would miss one of them about twice in a
    // hundred billion runs, so the exact count below doesn't make the test flaky.
    for (int i = 0; i < 200; ++i) {
        const AppearanceData partner = AppearanceGuru::GetSparringPartner(look);
        EXPECT_EQ(std::tuple(partner.IsMale, partner.Weight, partner.Height), std::tuple(true, 84.F, 181));
        skins.insert(partner.SkinType);
    }
    EXPECT_EQ(skins.size(), 8U) << "all except the fighter's own";
    EXPECT_FALSE(skins.contains(look.SkinType));
}

TEST_F(AppearanceDataTest, ANewFighterGetsANameAndACityAndKeepsTheirFace) {
    const AppearanceData look = AppearanceGuru::GetRandomAppearance({.isMale = false});
    CustomizationWrapper somebody = CustomizationWrapper::WithRandomNameAndCity(look);
    EXPECT_EQ(somebody.Gender, 2);
    EXPECT_EQ(somebody.Height, look.Height);
    EXPECT_EQ(somebody.Age, look.Age);
    EXPECT_FALSE(somebody.FirstName.empty());
    EXPECT_NE(somebody.CityId, 0);

    somebody.AppearanceData.AddOrUpdateAssetCollection(AssetEntryType::Pants, Shorts);
    // Randomize changes the object in place, so the comparison needs a copy taken beforehand.
    const CustomizationWrapper before = somebody;
    somebody.Randomize();
    EXPECT_NE(somebody, before);
    EXPECT_EQ(somebody.AppearanceData.BeardColor, before.AppearanceData.BeardColor) << "women have no beard";
    // The dice may change much else, but not the trousers chosen by hand.
    EXPECT_EQ(somebody.AppearanceData.GetAssetEntryID(AssetEntryType::Pants), Shorts);
}

TEST_F(AppearanceDataTest, TheDiceDrawANameOfTheFightersNewCountry) {
    CustomizationWrapper fighter(AppearanceData(Record()), Record());
    const auto names = Storage::GetGrid<NameGeneratorGSI>();
    for (int throws = 0; throws < 20; ++throws) {
        fighter.Randomize();
        // The nationality is read after the throw, since Randomize may change it, and the name has
        // to fit the new one. The sum is zero only if neither the male nor the common names
        // contain it.
        const auto usual = names->Get({fighter.NationalityId, 1});
        EXPECT_TRUE(std::ranges::count(usual->MaleName, fighter.FirstName) +
                    std::ranges::count(usual->CommonName, fighter.FirstName))
            << fighter.FirstName << " from " << static_cast<int>(fighter.NationalityId);
    }
}

TEST_F(AppearanceDataTest, LooksTheSameInBothLevelsOfDetail) {
    const auto parts = [&](SceneObject* fighter, const char* name) {
        // The fighter has only just been made; a step of the world lets its look take effect
        // before a part is read.
        world.Step(0.01);
        return fighter->Find(name)->GetComponent<SkinnedRenderer>();
    };
    const AppearanceData look(Record());
    SceneObject* const near = FighterModelController::CreateFighter(look);
    SceneObject* const far = FighterModelController::CreateGymFighter(look);
    EXPECT_EQ(parts(near, "body")->shapes, parts(far, "body")->shapes);
    EXPECT_EQ(parts(near, "hair")->mesh.Path(), "Models/ManHairMohawk");
    EXPECT_EQ(parts(far, "hair")->mesh.Path(), "Models/Coarse/ManHairMohawk");
    FighterInfoDTO brother = Record();
    // Only the age differs, so it must by itself be enough to alter the body's shapes.
    ++brother.Age;
    EXPECT_NE(parts(FighterModelController::CreateFighter(AppearanceData(brother)), "body")->shapes,
              parts(near, "body")->shapes);
}

TEST_F(AppearanceDataTest, BaldPeopleHaveEyebrowsInTheirUsualColour) {
    FighterInfoDTO bald = Record();
    bald.AssetIds = std::vector<std::int32_t>{};
    bald.AssetColors = {};
    FighterInfoDTO storedWithWhite = bald;
    storedWithWhite.AssetIds = std::vector{AppearanceGuru::BaldHead()};
    // As a colour, -1 has all its bits set, which is opaque white.
    storedWithWhite.AssetColors[static_cast<std::uint8_t>(AssetEntryType::Hair)] = -1;
    for (const FighterInfoDTO& info : {bald, storedWithWhite}) {
        SceneObject* const fighter = FighterModelController::CreateFighter(AppearanceData(info));
        world.Step(0.01);
        const auto& skin = fighter->Find("body")->GetComponent<SkinnedRenderer>()->materials[0];
        const Color brows = skin->GetColor("_HairColor");
        // White would add up to 3, so a sum below 2 shows that the stored white didn't reach the
        // eyebrows.
        EXPECT_LT(brows.r + brows.g + brows.b, 2);
    }
}

TEST_F(AppearanceDataTest, ArmsHangBesideABroadWaist) {
    FighterInfoDTO info = Record();
    info.Weight = 130;
    SceneObject* const fighter = FighterModelController::CreateFighter(AppearanceData(info));
    fighter->GetComponent<Animator>()->Play("Breathing");
    // With the animation frozen, both measurements see the same pose, and only ArmRoom can move
    // the hands between them.
    fighter->GetComponent<Animator>()->speed = 0;
    const auto betweenHands = [&] {
        world.Run(0.1);
        const Vector3 left = fighter->FindDeepChild("LeftHand")->Position();
        return (left - fighter->FindDeepChild("RightHand")->Position()).Length();
    };
    const float beside = betweenHands();
    fighter->GetComponent<ArmRoom>()->wider = 0;
    EXPECT_GT(beside, betweenHands() + 0.02F);
}

TEST_F(AppearanceDataTest, FightersDoWhatTheyWereToldBeforeTheyWereSeen) {
    VekServiceRegistar::RegisterAndRunAllServices();
    SceneObject* const place = SceneObject::Make("place");
    SceneObject* const fighter = FighterModelController::CreateFighter(AppearanceData(Record()), place);
    fighter->AddComponent<AnimatorCommunicator>()->DisplayMove(UI_Fighter_Moves::TAKEDOWN);
    // The move was requested before the world first ran, and switching the parent off and on must
    // not lose it.
    place->SetActive(false);
    place->SetActive(true);
    world.Run(0.5);
    EXPECT_EQ(fighter->GetComponent<Animator>()->CurrentState().name, "TAKEDOWN");
}

TEST_F(AppearanceDataTest, ChangingClothesKeepsTheBody) {
    AppearanceData look(Record());
    SceneObject* const fighter = FighterModelController::CreateFighter(look);
    const auto reach = [&] {
        world.Run(0.1);
        return fighter->FindDeepChild("LeftArm")->LocalPosition().Length();
    };
    const float before = reach();
    look.AddOrUpdateAssetCollection(AssetEntryType::Hair, Braids);
    // Several updates in a row reveal a change that adds up: an arm pushed out a little by each
    // update would end up at three times the distance.
    for (int i = 0; i < 3; ++i)
        FighterModelController::Update(*fighter, look);
    EXPECT_FLOAT_EQ(reach(), before);
    EXPECT_EQ(fighter->Find("hair")->GetComponent<SkinnedRenderer>()->mesh.Path(), "Models/ManHairBraids");
}

}
}
