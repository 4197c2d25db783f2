#include "client/gym/views/GymFighter.h"

#include "base/engine/Template.h"
#include "client/appearance/FighterLook.h"
#include "shared/enums/GenderType.h"

#include <array>

namespace tolvex {

namespace {

// By the numbers of skin types, from light to dark.
constexpr std::array<const char*, 9> Skins{"F0C8A8", "E3B08C", "D9A07C", "C98F68", "B87C52",
                                           "9C6640", "7E5034", "63402A", "4A3022"};

// In the order of the table of ethnicities.
constexpr std::array Origins{Origin::White,    Origin::Croatian,  Origin::Croatian, Origin::Japanese, Origin::Asian,
                             Origin::Croatian, Origin::Brazilian, Origin::Asian,    Origin::Nigerian};

constexpr std::array<const char*, 5> MensHair{"Short", "Fade", "Quiff", "SidePart", "Curls"};
constexpr std::array<const char*, 4> WomensHair{"Ponytail", "Bun", "Braids", "Bob"};

template<class List>
auto Of(const List& list, std::size_t number) {
    return list[number % list.size()];
}

void Dress(FighterLook& look, const FighterInfo& fighter) {
    const FighterInfoDTO& info = *fighter.fighterSimpleDTO()->Info;
    const auto seed = static_cast<std::size_t>(fighter.ID());
    look.origin = Of(Origins, info.EthnicityId + Origins.size() - 1);
    look.skin = *Color::FromText(Of(Skins, info.SkinType + Skins.size() - 1));
    look.hair = GymFighter::IsWoman(fighter) ? Of(WomensHair, seed) : Of(MensHair, seed);
    look.pants = static_cast<std::int32_t>(seed % 5) + 1;
    look.strong = 0.35F + 0.1F * static_cast<float>(seed % 4);
    look.seed = static_cast<std::int32_t>(seed % 100000) + 1;
}

}

bool GymFighter::IsWoman(const FighterInfo& fighter) {
    return fighter.fighterSimpleDTO()->Info->Gender == static_cast<std::uint8_t>(GenderType::Female);
}

Animator* GymFighter::Make(const FighterInfo& fighter, Place place, SceneObject* parent) {
    const std::string body = IsWoman(fighter) ? "Woman" : "Man";
    const auto found = Template::Get("Fighters/Gym" + body);
    if (!found) return nullptr;
    SceneObject* const object = found->Make(parent);
    Dress(*object->GetOrAddComponent<FighterLook>(), fighter);
    auto* const animator = object->GetComponent<Animator>();
    if (place == Place::AtMachine) animator->SetController(AnimatorController::Get("Animators/" + body + "AtMachine"));
    return animator;
}

}
