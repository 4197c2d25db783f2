#include "PlayedGame.h"

#include "client/appearance/FighterFigure.h"
#include "client/appearance/FighterPortrait.h"
#include "client/appearance/IconManager.h"
#include "client/gym/Gym.h"

#include <algorithm>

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
    // Side by side, as a list of fighters would show them.
    void ShowAll() {
        portraits.clear();
        SceneObject& panel = ScreensManager::Instance().Object();
        float place = -500;
        for (const auto& [id, fighter] : Gym::Current()->AllFighters()) {
            SceneObject* const made = Template::Get("GUI/Kit/Portrait")->Make(&panel);
            made->SetLocalPosition({place += 260, 0, 0});
            portraits.emplace_back(made->Find("face")->GetComponent<FighterPortrait>());
            portraits.back()->Show(LookOf(fighter));
        }
    }
    bool AreAllThere() const {
        return std::ranges::all_of(portraits, [](const auto& portrait) { return portrait->GetTexture() != nullptr; });
    }
    static std::size_t FilesOnDisk() { return IconManager::GetAllPersistentIconIDs(IconType::FighterFace).size(); }
};

TEST_F(PortraitTest, AreTakenOnceAndThereAgainAfterARestart) {
    EnterGym();
    ShowAll();
    ASSERT_GT(portraits.size(), 1U);
    EXPECT_FALSE(AreAllThere());
    ASSERT_TRUE(StepUntil([&] { return AreAllThere() && FilesOnDisk() == portraits.size(); }));
    Photograph("portraits");
    EXPECT_NE(portraits[0]->GetTexture()->Read().bytes, portraits[1]->GetTexture()->Read().bytes);

    EnterGym();
    ShowAll();
    EXPECT_TRUE(AreAllThere()) << "nothing is left to wait for";
    EXPECT_TRUE(IconManager::Instance().IsRequestQueueEmpty()) << "and nothing to draw";

    AppearanceData shaved = LookOf(Gym::Current()->AllFighters().begin()->second);
    shaved.AddOrUpdateAssetCollection(AssetEntryType::Hair, {});
    portraits[0]->Show(shaved);
    EXPECT_FALSE(portraits[0]->GetTexture()) << "not with yesterday's hair";
    EXPECT_TRUE(StepUntil([&] { return AreAllThere(); }));
}

}
}
