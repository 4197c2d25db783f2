#include "client/fights/views/ArenaFighterOutfitter.h"

#include "base/engine/Template.h"
#include "base/engine/animation/Animator.h"
#include "base/engine/animation/SkinnedRenderer.h"
#include "client/appearance/FighterLook.h"
#include "shared/enums/GenderType.h"

#include <algorithm>
#include <array>

namespace tolvex {

namespace {

// Where somebody comes from, as the game's table has it, and whom of those that can be drawn he resembles.
Origin OriginOf(std::uint8_t ethnicity) {
    constexpr std::array origins{Origin::American, Origin::White,   Origin::Croatian, Origin::Asian,
                                 Origin::Japanese, Origin::Asian,   Origin::Croatian, Origin::Brazilian,
                                 Origin::Asian,    Origin::Nigerian};
    return origins[std::min<std::size_t>(ethnicity, origins.size() - 1)];
}

std::string HairOf(std::int32_t seed, bool isWoman) {
    constexpr std::array men{"Quiff", "Short", "Curls", "SidePart", "Mohawk", "Fade", "Cornrows"};
    constexpr std::array women{"Ponytail", "Braids", "Bun", "Cornrows", "Bob"};
    const auto place = static_cast<std::size_t>(seed);
    return isWoman ? women[place % women.size()] : men[place % men.size()];
}

void Colour(const SceneObject& fighter, const char* part, Color color) {
    if (SceneObject* worn = fighter.Find(part)) worn->GetComponent<SkinnedRenderer>()->colors.at(0) = color;
}

}

SceneObject* OutfitFighter(const FighterInfo& fighter, bool isRedCorner, SceneObject* parent) {
    const auto& info = fighter.fighterSimpleDTO()->Info;
    const bool isWoman = info && info->Gender == static_cast<std::uint8_t>(GenderType::Female);
    SceneObject* const made = Template::Get(isWoman ? "Fighters/Woman" : "Fighters/Man")->Make(parent);
    made->GetComponent<Animator>()->SetController(
        AnimatorController::Get(isWoman ? "Animators/FightingWoman" : "Animators/FightingMan"));
    auto* const look = made->AddComponent<FighterLook>();
    look->seed = static_cast<std::int32_t>(fighter.ID() % 100000) + 1;
    look->origin = OriginOf(info ? info->EthnicityId : 0);
    const float weight = info ? info->Weight : 70;
    look->heavy = std::clamp((weight - 84) / 40, 0.F, 1.F);
    look->strong = 0.65F;
    look->hair = HairOf(look->seed, isWoman);
    const Color corner = isRedCorner ? Color::FromBytes(0xB3, 0x20, 0x1F) : Color::FromBytes(0x23, 0x50, 0xA8);
    Colour(*made, "gloves", corner);
    Colour(*made, "shorts", corner);
    return made;
}

}
