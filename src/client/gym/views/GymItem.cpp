/*
 * Shows one bought item on the gym floor and what happens to it: placement, training and upgrades.
 * Created builds the colliders and measures the height that effects use, and Init has to supply
 * the bought item before training or the upgrade checks read it. SetSpot moves the object and
 * turns just the model, while Hover and Land shift the model and Frame animates it in between.
 * Placement marks and the upgrade pulse share the tint, and isMarked decides which of them wins.
 */
#include "client/gym/views/GymItem.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "base/core/RandomGenerator.h"
#include "base/engine/ParticleEffect.h"
#include "base/engine/Renderer.h"
#include "base/engine/Template.h"
#include "base/engine/World.h"
#include "base/engine/animation/SkinnedRenderer.h"
#include "base/engine/sound/AudioSource.h"
#include "client/device/audio/AudioManager.h"
#include "client/device/resources/AssetsLoader.h"
#include "client/foundation/ClientStorageConfig.h"
#include "client/gym/ItemGSIExt.h"
#include "client/gym/ItemsTrainingData.h"
#include "client/gym/views/GymItemTrainingFight.h"
#include "client/gym/views/GymWorkout.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "shared/data/Storage.h"
#include "shared/enums/AllSkillsEnum.h"

#include <algorithm>
#include <cmath>
#include <utility>
#include <vector>

namespace tolvex {

namespace {

constexpr float LiftedBy = 0.55F;
constexpr float Bobbing = 0.07F;
constexpr double EffectLasts = 5;

}

DESCRIBE(GymItem, Component) {
    FIELDS(width, height, model);
}

void GymItem::Created() {
    selectionGrid = Object().GetOrAddComponent<ItemGridSelection>();
    AddCollider();
}

// The collider matches the visible model, so that flat mats don't catch touches meant for fighters on them. It also
// covers the item's cells, where only training fighters can stand.
void GymItem::AddCollider() {
    const auto* const renderer = model->GetComponentInChildren<Renderer>(Inactive::Include);
    const auto* const solid = dynamic_cast<const MeshRenderer*>(renderer);
    const auto* const moving = dynamic_cast<const SkinnedRenderer*>(renderer);
    // Static and skinned renderers are separate classes with their own mesh field, so the type
    // decides where to read it. Without a mesh there are no colliders, and top stays 0.
    const Mesh* const mesh = solid ? solid->mesh.Get().get() : moving ? moving->mesh.Get().get() : nullptr;
    if (!mesh) return;
    const Bounds bounds = mesh->GetBounds();
    top = bounds.Center().y + bounds.Size().y / 2;
    auto* const collider = model->AddComponent<BoxCollider>();
    collider->SetCenter(bounds.Center());
    collider->SetSize(bounds.Size());
    constexpr float thickness = 0.1F;
    auto* const cells = model->AddComponent<BoxCollider>();
    cells->SetCenter({0, thickness / 2, 0});
    cells->SetSize({static_cast<float>(width), thickness, static_cast<float>(height)});
}

// Tests the meshes themselves, because the box colliders also cover empty space around the model.
std::optional<float> GymItem::HitBy(const Ray& ray) const {
    std::optional<float> nearest;
    for (MeshRenderer* part : model->GetComponentsInChildren<MeshRenderer>()) {
        const auto distance = part->HitBy(ray);
        if (distance && (!nearest || *distance < *nearest)) nearest = distance;
    }
    return nearest;
}

void GymItem::Init(GymItemPointer item) {
    boughtItem = std::move(item);
}

GridArea GymItem::SizeOf(std::int16_t itemId, GymSpot where) {
    // The size is known only to the template's component, so an instance is made just to measure
    // it and destroyed at once. If none is made, the result is built from the corner alone.
    const GymItem* const item = TemplateOf<GymItem>(AssetsLoader::ItemTemplate(itemId)).Make();
    if (!item) return {where.corner};
    const GridArea area = item->AreaAt(where);
    item->Object().Destroy();
    return area;
}

GridArea GymItem::AreaAt(GymSpot where) const {
    return GridArea::At(where, width, height);
}

std::optional<GymSpot> GymItem::FreeSpotNear(const GymGrid& grid, Vector2 place) const {
    const std::vector<GymSpot> free = grid.FreeSpots(width, height);
    // The minimum below needs at least one element. Among equally near spots, the first in the
    // list wins.
    if (free.empty()) return std::nullopt;
    return std::ranges::min(free, {}, [&](GymSpot spot) { return (GymGrid::MiddleOf(AreaAt(spot)) - place).Length(); });
}

void GymItem::SetSpot(GymSpot value) {
    // Stored first, because Area() reads it.
    spot = value;
    const Vector2 middle = GymGrid::MiddleOf(Area());
    Object().SetLocalPosition({middle.x, 0, middle.y});
    model->SetLocalRotation(Quaternion::FromAxis({0, 1, 0}, 90.F * static_cast<float>(spot.turns)));
}

// Quiet, because there are many machines, and with an offset, so that they don't sound in sync.
void GymItem::StartSound() {
    const auto row = boughtItem->ItemGRSI();
    // Without a table row this is false, so the item sounds like martial equipment. Strength
    // matters just for body equipment.
    const bool isForBody = row && row->ItemCategory() == ItemCategory::GymEquipment;
    const bool isForStrength =
        row && std::ranges::find(row->TrainingTypeIds, static_cast<std::uint8_t>(AllSkillsEnum::Strength)) !=
                   row->TrainingTypeIds.end();
    const AudioManager& audio = AudioManager::Instance();
    auto* const source = model->AddComponent<AudioSource>();
    source->clip = audio.GetItemClip(!isForBody      ? AudioItemGroup::MARTIAL
                                     : isForStrength ? AudioItemGroup::STRENGTH
                                                     : AudioItemGroup::CARDIO);
    source->group = audio.AudioMixerGroupItem();
    source->loop = true;
    source->spatialBlend = 1;
    source->minDistance = 8;
    source->maxDistance = 32;
    source->pitch = static_cast<float>(0.9 + 0.2 * CustomRandom::Random().NextDouble());
    source->Play();
    if (const auto clip = source->clip.Get())
        source->SetPlayTime(clip->Length() * static_cast<float>(CustomRandom::Random().NextDouble()));
}

void GymItem::PutFighterOnTraining(const FighterInfo& fighter, std::uint8_t trainingType) {
    StartSound();
    const GymItemAnimationData* const data = GymItemsTrainingAnimationData::Of(boughtItem->ID());
    if (data && data->IsFightType) {
        auto* const sparring = model->AddComponent<GymItemTrainingFight>();
        sparring->PutOnTraining(fighter, trainingType);
        trainee = sparring->Attacker();
        return;
    }
    // An item without animations for this training has its sound running already, but gets no
    // trainee here.
    const auto* const ways = data ? data->TrainingTypeVariations.Find(trainingType) : nullptr;
    if (!ways || ways->empty()) {
        Log::e(Format("There is no animation for training {0} at item {1}", trainingType, boughtItem->ID()));
        return;
    }
    auto* const workout = model->AddComponent<GymWorkout>();
    workout->Begin(fighter, *data, trainingType);
    trainee = workout->Trainee();
}

void GymItem::Hover() {
    // A repeated call while raised must not reset the time, or the bobbing would jump.
    if (!isLanded) return;
    isLanded = false;
    hovering = 0;
}

void GymItem::Land() {
    // Dust and sound need a preceding Hover, so an item that already stands on the floor lands
    // silently.
    if (!isLanded) {
        RaiseDust();
        AudioManager::Instance().PlaySound(GymSound::Designer_PlaceItem);
    }
    isLanded = true;
    model->SetLocalPosition({});
}

void GymItem::Frame() {
    if (fxWhileUpgrading && !isMarked) Blink();
    if (isLanded) return;
    hovering += World::Current().GetTime().Delta();
    // Moves between 0.48 and 0.62 above the item's object, with a full swing in about 1.6 seconds.
    model->SetLocalPosition({0, LiftedBy + Bobbing * std::sin(hovering * 4), 0});
}

// Pulses in green during an upgrade.
void GymItem::Blink() {
    constexpr double blinkSpeed = 0.5; // per second
    const Color from = Color::FromBytes(120, 255, 140);
    const Color to = Color::FromBytes(105, 219, 140);
    // Runs from 0 to 2 in 4 seconds and is folded into a rise and a fall: at second 3 it is 1.5,
    // which gives a share of 0.5.
    const auto progress = static_cast<float>(std::fmod(World::Current().GetTime().Now() * blinkSpeed, 2));
    const float share = progress > 1 ? 2 - progress : progress;
    // The cubic eases both ends, so a share of 0.25 counts as about 0.16 and the pulse slows down
    // near each colour.
    Tint(Lerp(from, to, share * share * (3 - 2 * share)));
}

void GymItem::Tint(Color color, Color glow) {
    for (Renderer* part : model->GetComponentsInChildren<Renderer>()) {
        part->OwnMaterial().SetColor("_Color", color);
        part->OwnMaterial().SetColor("_Glow", glow);
    }
}

void GymItem::Mark(Color color, float glow) {
    // Stops Blink, which would otherwise overwrite the mark's colour in the next frame.
    isMarked = true;
    const float strength = glow > 0 ? 1 : 0.45F; // with more, brown things without glow turn black
    Tint(Lerp(Color(), color, strength), {color.r, color.g, color.b, glow});
    selectionGrid->Show(Area().width, Area().height, color, ItemGridSelection::Arrows::Shown);
}

void GymItem::Unmark() {
    isMarked = false;
    Tint({});
    selectionGrid->Hide();
}

void GymItem::SetSelected(bool value) {
    if (value)
        selectionGrid->Show(Area().width, Area().height, Color::FromBytes(255, 194, 75),
                            ItemGridSelection::Arrows::Hidden);
    else
        selectionGrid->Hide();
}

// Larger items raise more dust in a larger area.
void GymItem::RaiseDust() {
    constexpr int large = 36; // cells
    const int cells = width * height;
    auto* const dust = TemplateOf<ParticleEffect>("Gyms/Stuff/PlacementDust").Make(&Object());
    // A 2 by 3 item has 6 cells and gets 1.5 times the radius; from 36 cells on, the factor stays
    // at 4.
    dust->radius *= 1 + 3 * std::min(static_cast<float>(cells) / large, 1.F);
    dust->Emit(cells < large ? 15 : 90);
    dust->Object().DestroyAfter(EffectLasts);
}

SceneObject* GymItem::ShowEffect(const char* name) {
    SceneObject* const effect = Template::Get(std::string("Gyms/Stuff/") + name)->Make(&Object());
    // Halfway up the model. The parent is the item's own object, so the effect neither turns nor
    // bobs with the model.
    effect->SetLocalPosition({0, top / 2, 0});
    return effect;
}

void GymItem::CheckUpgradingFX() {
    const bool isUpgrading = boughtItem->ReadyDate().has_value();
    // An item that isn't upgrading at its first check stops here, so it gets no completion effect.
    if (isUpgrading == static_cast<bool>(fxWhileUpgrading)) return;
    if (isUpgrading) {
        fxWhileUpgrading = ShowEffect("ItemUpgradingFX");
    } else {
        fxWhileUpgrading->Destroy();
        // Removes the green left by the last Blink, unless a placement mark owns the colour now;
        // then Unmark resets it later.
        if (!isMarked) Tint({});
        ShowEffect("UpgradeItemFX")->DestroyAfter(EffectLasts);
    }
}

void GymItem::CheckUpgradability(bool onlyIfNew) {
    const auto row = boughtItem->ItemGRSI();
    const auto next = row ? Storage::GetGrid<ItemGSI>()->GetNextUpgradeItem(*row) : nullptr;
    const bool can =
        next && boughtItem->CanUpgrade() && UserController::UserEconomy().CanBuy(ItemGSIExt::GetItemPrice(*next));
    // Stored before the return, so that the next call compares with this result. With onlyIfNew,
    // sparks appear just when the answer turns from no to yes, for example once the player can
    // afford the next tier.
    const bool could = std::exchange(isUpgradable, can);
    if (!can || (could && onlyIfNew)) return;
    SceneObject* const sparks = ShowEffect("UpgradableGymItemFX");
    const auto seconds = ClientStorageConfig::GetConfigValue<float>(ClientConfigType::SecondsToShowItemUpgradeFX);
    sparks->GetComponent<ParticleEffect>()->duration = seconds;
    // The object outlives the sparks' duration by EffectLasts, so that the last particles aren't
    // cut off.
    sparks->DestroyAfter(seconds + EffectLasts);
}

}
