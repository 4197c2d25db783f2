#pragma once

#include "client/appearance/AppearanceData.h"

namespace tolvex {

// Makes people of their looks. Whoever is seen as a fighter comes from here, so that he is the same man everywhere.
// They stand in their place without moving until somebody tells their Animator how.
class FighterModelController {
public:
    // For closeness: in the arena, on screens and portraits.
    static SceneObject* CreateFighter(const AppearanceData& look, SceneObject* parent = nullptr);
    // With few triangles, for many at once.
    static SceneObject* CreateGymFighter(const AppearanceData& look, SceneObject* parent = nullptr);
    // Brings all that he wears to the device, so that he is dressed at once when he is made. Whoever holds the pictures until
    // then does not read them again; false when some did not come.
    using Clothes = std::vector<std::shared_ptr<Texture>>;
    static void FetchClothes(const AppearanceData& look, const Delegate<bool, std::shared_ptr<Clothes>>& done);

    // Gives somebody who was made for the gym all the detail of the others, as long as he is not dressed yet.
    static void BringNear(SceneObject& fighter);

    // Dresses somebody anew who was made here. He keeps his sex.
    static void Update(SceneObject& fighter, const AppearanceData& look);
    // Shows him as somebody who is only thought, and may stand there one day.
    static void MakeShade(SceneObject& fighter, Color color);
    // He stands aside, where little light falls.
    static void Darken(SceneObject& fighter);
};

}
