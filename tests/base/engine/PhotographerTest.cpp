/*
 * Orders two pictures from a Photographer, the first with a model whose creation throws, and
 * checks that the second is still taken.
 */
#include "base/engine/Photographer.h"
#include "base/core/Files.h"
#include "base/engine/World.h"
#include "support/TempFolder.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

TEST(PhotographerTest, ContinuesAfterAPictureThatFails) {
    const TempFolder folder;
    World world;
    Files::Write(folder / "Booth.yaml", "Booth: { children: { camera: { is: Camera } } }");
    Resources::Get().Add("Booth", folder / "Booth.yaml");
    auto* const photographer = SceneObject::Make("Photographer")->AddComponent<Photographer>();
    std::vector<bool> taken;
    // Notes whether each order delivered a texture; a failed one must still call back, with null,
    // or its customer would wait forever.
    const Delegate<std::shared_ptr<Texture>> note(
        photographer, [&](const std::shared_ptr<Texture>& picture) { taken.push_back(picture != nullptr); });
    photographer->Take({.studio = "Booth",
                        .make = []() -> SceneObject* { throw std::runtime_error("The model is broken."); },
                        .done = {note, nullptr}});
    photographer->Take({.studio = "Booth", .make = [] { return SceneObject::Make("Model"); }, .done = {note, nullptr}});
    // Both orders are queued before the world runs, so the result {false, true} also shows that
    // they are answered in order.
    world.Run(0.5);
    EXPECT_EQ(taken, (std::vector{false, true}));
}

}
}
