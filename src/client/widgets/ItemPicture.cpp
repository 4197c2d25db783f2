/*
 * Shows a rendered picture of an item and keeps it in an album shared by the whole process. Show
 * uses the album's picture if there is one, or else orders one from the shared photographer, who
 * gets the model through MakeModel. MakeModel and MakeGym both rely on Fit, which sizes and
 * centers a model by its BoxCollider.
 */
#include "client/widgets/ItemPicture.h"

#include "base/core/Process.h"
#include "base/engine/Photographer.h"
#include "base/engine/Renderer.h"
#include "base/engine/Texture.h"
#include "base/engine/World.h"
#include "base/engine/physics/Collider.h"
#include "base/ui/Picture.h"
#include "client/device/resources/AssetsLoader.h"

#include <algorithm>
#include <map>

namespace tolvex {

namespace {

constexpr int Size = 320;

struct Album {
    std::map<std::int16_t, std::shared_ptr<Texture>> pictures;
    Ref<Photographer> photographer;
};

Photographer& GetPhotographer() {
    auto& album = Process::Get<Album>();
    if (!album.photographer) {
        SceneObject* const object = SceneObject::Make("ItemPhotographer");
        object->KeepAcrossScenes();
        album.photographer = object->AddComponent<Photographer>();
    }
    return *album.photographer;
}

void Fit(SceneObject& model, float room) {
    if (const auto* const collider = model.GetComponentInChildren<BoxCollider>(Inactive::Include)) {
        const Vector3 size = collider->Size();
        // Part of the depth counts towards width and height because the turned model shows its
        // side. A size of 1 x 2 x 1 in a room of 2.9 gives 2.9 / 2.35, about 1.23. The 0.1
        // prevents division by zero for an empty box.
        const float scale = room / std::max({size.x + size.z * 0.6F, size.y + size.z * 0.35F, 0.1F});
        model.SetLocalScale({scale, scale, scale});
    }
    // Must follow the scaling, because TurnModel uses the scale to center the model.
    ItemPicture::TurnModel(model, 28);
}

}

DESCRIBE(ItemPicture, Component) {
    FIELDS(item);
}

void ItemPicture::Started() {
    if (item != 0) Show(item);
}

SceneObject* ItemPicture::MakeModel(std::int16_t itemId) {
    const auto found = Template::Get(AssetsLoader::ItemTemplate(itemId));
    if (!found) return nullptr;
    SceneObject* const item = found->Make();
    Fit(*item, 2.9F);
    return item;
}

SceneObject* ItemPicture::MakeGym(std::uint8_t gymId) {
    SceneObject* const gym = Template::Get("Rooms/Models/Gym_" + std::to_string(gymId))->Make();
    const Bounds bounds = gym->GetComponent<MeshRenderer>()->mesh->GetBounds();
    // Fit measures a BoxCollider, so the room gets one from the bounds of its mesh.
    auto* const box = gym->AddComponent<BoxCollider>();
    box->SetCenter(bounds.Center());
    box->SetSize(bounds.Size());
    Fit(*gym, 3.9F);
    return gym;
}

void ItemPicture::TurnModel(SceneObject& item, float angle) {
    item.SetLocalRotation(Quaternion::FromAxis({0, 1, 0}, angle));
    // Moves the collider's rotated and scaled center to a fixed point, so the model turns in
    // place. Only the x scale is read, which requires equal scaling on all axes.
    if (const auto* const collider = item.GetComponentInChildren<BoxCollider>(Inactive::Include))
        item.SetLocalPosition(item.LocalRotation() * collider->Center() * -item.LocalScale().x + Vector3(0, 0.95F, 0));
}

void ItemPicture::Show(std::int16_t itemId) {
    // Since shown starts at 0, item 0 on a new widget does nothing.
    if (shown == itemId) return;
    shown = itemId;
    auto* const picture = GetComponent<ui::Picture>();
    auto& pictures = Process::Get<Album>().pictures;
    const auto known = pictures.find(itemId);
    // Clears the previous item's picture while a new one is being taken.
    picture->SetTexture(known == pictures.end() ? nullptr : known->second);
    if (known != pictures.end()) return;
    // A picture that arrives late still goes into the album, but is displayed only if the widget
    // has not moved on to another item. If none was taken, showing the same item again does not
    // retry, because shown already matches.
    const Delegate<std::shared_ptr<Texture>> show(this, [this, itemId](const std::shared_ptr<Texture>& taken) {
        if (!taken) return;
        Process::Get<Album>().pictures[itemId] = taken;
        if (shown == itemId) GetComponent<ui::Picture>()->SetTexture(taken);
    });
    GetPhotographer().Take({.studio = "Studio/Thing",
                            .width = Size,
                            .height = Size,
                            .make = [itemId] { return MakeModel(itemId); },
                            .done = {show, nullptr}});
}

}
