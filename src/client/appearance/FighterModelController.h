#pragma once

#include "base/engine/SceneObject.h"
#include "base/engine/Texture.h"
#include "client/appearance/AppearanceData.h"

namespace tolvex {

// Creates people from their looks. All visible fighters are created here, so that they look the same everywhere. They
// don't move until their Animator is controlled.
class FighterModelController {
public:
    // For close views: arena, screens and portraits.
    static SceneObject* CreateFighter(const AppearanceData& look, SceneObject* parent = nullptr);
    // With few triangles, for many people at once.
    static SceneObject* CreateGymFighter(const AppearanceData& look, SceneObject* parent = nullptr);
    // Downloads and loads all clothes, so that a new fighter is dressed at once. Keep the textures until then, so that
    // they aren't loaded twice. The callback receives false if some are missing.
    using Clothes = std::vector<std::shared_ptr<Texture>>;
    static void FetchClothes(const AppearanceData& look, const Delegate<bool, std::shared_ptr<Clothes>>& done);

    // Gives a gym fighter full detail. Only works before the fighter is dressed.
    static void BringNear(SceneObject& fighter);

    // Updates the look of a person created here. The sex can't change.
    static void Update(SceneObject& fighter, const AppearanceData& look);
    // Shows the fighter as a plain silhouette, for a place that is still free.
    static void MakeShade(SceneObject& fighter, Color color);
    // Shows the person in dim light, in the background.
    static void Darken(SceneObject& fighter);
};

}
