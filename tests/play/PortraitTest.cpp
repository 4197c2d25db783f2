/*
 * Checks the pictures that the game draws of fighters: that different looks and stances give
 * visibly different pictures, and that saved pictures are used again after a restart. The tests
 * fill the shared list of portraits, step the game until each has its texture, and then compare
 * pixels.
 */
#include "PlayedGame.h"

#include "base/core/RandomGenerator.h"
#include "client/appearance/AppearanceGuru.h"
#include "client/appearance/FighterPortrait.h"
#include "client/appearance/IconManager.h"
#include "client/gym/Gym.h"

#include <algorithm>
#include <cstdlib>

namespace tolvex {
namespace {

struct PortraitTest : PlayedGame {
    std::vector<Ref<FighterPortrait>> portraits;

    void EnterGym() {
        StartAgreed();
        ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    }
    static AppearanceData LookOf(const FighterPointer& fighter) {
        return {fighter->ID(), *fighter->fighterSimpleDTO()->Info};
    }
    // Shows the portraits side by side, like a list of fighters.
    void ShowAll() {
        // After a restart the old references belong to the previous game, so they go first.
        portraits.clear();
        SceneObject& panel = ScreensManager::Instance().Object();
        float place = -500;
        for (const auto& [id, fighter] : Gym::Current()->AllFighters()) {
            SceneObject* const made = Template::Get("GUI/Kit/Portrait")->Make(&panel);
            // The place moves on before it is used, so the portraits stand at -240, 20, 280 and so
            // on.
            made->SetLocalPosition({place += 260, 0, 0});
            portraits.emplace_back(made->Find("face")->GetComponent<FighterPortrait>());
            portraits.back()->Show(LookOf(fighter));
        }
    }
    // This is also true for an empty list, so a test has to make sure that there are portraits.
    bool AreAllThere() const {
        return std::ranges::all_of(portraits, [](const auto& portrait) { return portrait->GetTexture() != nullptr; });
    }
    static std::size_t FilesOnDisk() { return IconManager::GetAllPersistentIconIDs(IconType::FighterFace).size(); }
};

// The average difference of two pictures of the same size, from 0 to 255.
double Difference(const Texture& one, const Texture& other) {
    // Both pictures need equally many bytes, because the loop counts those of the first and reads
    // the second at the same index. Bytes 10, 250 against 20, 250 give (10 + 0) / 2 = 5.
    const Pixels a = one.Read();
    const Pixels b = other.Read();
    double sum = 0;
    for (std::size_t i = 0; i < a.bytes.size(); ++i)
        sum += std::abs(int{a.bytes[i]} - int{b.bytes[i]});
    return sum / static_cast<double>(a.bytes.size());
}

TEST_F(PortraitTest, DifferFromEachOther) {
    EnterGym();
    // Replacing the generator after the start gives the same eight looks in each run, however many
    // numbers the start has used.
    CustomRandom::Random() = RandomGenerator(9);
    std::vector<AppearanceData> people;
    for (int i = 0; i < 8; ++i)
        people.push_back(AppearanceGuru::GetRandomAppearance({.isMale = i % 2 == 0}));
    for (const AppearanceData& look : people) {
        SceneObject* const made = Template::Get("GUI/Kit/Portrait")->Make(&ScreensManager::Instance().Object());
        made->SetLocalPosition({-600 + 150 * static_cast<float>(portraits.size()), 0, 0});
        portraits.emplace_back(made->Find("face")->GetComponent<FighterPortrait>());
        portraits.back()->Show(look);
    }
    ASSERT_TRUE(StepUntil([&] { return AreAllThere(); }));
    Photograph("people");
    // Compares each pair once and no portrait with itself, so 8 portraits make 28 pairs.
    for (std::size_t i = 0; i < portraits.size(); ++i)
        for (std::size_t k = 0; k < i; ++k)
            EXPECT_GT(Difference(*portraits[i]->GetTexture(), *portraits[k]->GetTexture()), 2)
                << people[i].ToString() << "\n"
                << people[k].ToString();
}

// One picture for each stance of a team's bosses, and one for beaten bosses.
TEST_F(PortraitTest, BossesTakeTheirStance) {
    EnterGym();
    CustomRandom::Random() = RandomGenerator(9);
    AppearanceData look = AppearanceGuru::GetRandomAppearance({.isMale = true});
    // Only the stance changes, from -1 to 3, so the five pictures can differ only because of it.
    for (look.StanceID = -1; look.StanceID < 4; ++look.StanceID) {
        SceneObject* const made =
            Template::Get("GUI/Widgets/BossTeamChallengeElement")->Make(&ScreensManager::Instance().Object());
        made->SetLocalPosition({0, 240 - 120 * static_cast<float>(portraits.size()), 0});
        portraits.emplace_back(made->FindDeepChild("face")->GetComponent<FighterPortrait>());
        portraits.back()->Show(look);
    }
    ASSERT_TRUE(StepUntil([&] { return AreAllThere(); }));
    Photograph("stances");
    for (std::size_t i = 0; i < portraits.size(); ++i)
        for (std::size_t k = 0; k < i; ++k)
            EXPECT_GT(Difference(*portraits[i]->GetTexture(), *portraits[k]->GetTexture()), 2) << i << ", " << k;
}

TEST_F(PortraitTest, AreRenderedOnceAndKeptAfterARestart) {
    EnterGym();
    ShowAll();
    ASSERT_GT(portraits.size(), 1U);
    EXPECT_FALSE(AreAllThere());
    // Waits for the files too, because the portraits after the restart come from them. The count
    // must match exactly, one file for each fighter shown.
    ASSERT_TRUE(StepUntil([&] { return AreAllThere() && FilesOnDisk() == portraits.size(); }));
    Photograph("portraits");
    EXPECT_NE(portraits[0]->GetTexture()->Read().bytes, portraits[1]->GetTexture()->Read().bytes);

    EnterGym();
    ShowAll();
    // The game hasn't been stepped since ShowAll, so Show itself must have found the saved
    // pictures.
    EXPECT_TRUE(AreAllThere()) << "all portraits are saved";
    EXPECT_TRUE(IconManager::Instance().IsRequestQueueEmpty()) << "nothing is left to draw";

    // This is the fighter in portraits[0], because ShowAll walks the same collection from its
    // beginning.
    AppearanceData shaved = LookOf(Gym::Current()->AllFighters().begin()->second);
    shaved.AddOrUpdateAssetCollection(AssetEntryType::Hair, {});
    portraits[0]->Show(shaved);
    EXPECT_FALSE(portraits[0]->GetTexture()) << "the old hair is outdated";
    EXPECT_TRUE(StepUntil([&] { return AreAllThere(); }));
}

}
}
