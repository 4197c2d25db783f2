/*
 * Marks the cells of an item with tiles and four arrows made from templates. Show rebuilds them
 * through Lay only when the size differs from the last one, and otherwise just colours and
 * switches the existing parts. Hide keeps the parts for a later Show.
 */
#include "client/gym/views/ItemGridSelection.h"

#include "base/engine/Renderer.h"
#include "base/engine/Template.h"

namespace tolvex {

DESCRIBE(ItemGridSelection, Component) {}

void ItemGridSelection::Show(int width, int height, Color color, Arrows arrows) {
    if (width != shownWidth || height != shownHeight) Lay(width, height);
    // Lay puts the arrows last, so lower indexes are cells.
    const std::size_t cells = parts.size() - 4;
    for (std::size_t i = 0; i < parts.size(); ++i) {
        parts[i]->SetActive(i < cells || arrows == Arrows::Shown);
        parts[i]->GetComponent<Renderer>()->OwnMaterial().SetColor("_Color", color);
    }
}

void ItemGridSelection::Hide() {
    for (const Ref<SceneObject>& part : parts)
        part->SetActive(false);
}

void ItemGridSelection::Lay(int width, int height) {
    for (const Ref<SceneObject>& part : parts)
        part->Destroy();
    parts.clear();
    shownWidth = width;
    shownHeight = height;
    // Centres the cells on this object: a width of 3 gives cell middles at -1, 0 and 1.
    const Vector2 half{static_cast<float>(width) / 2, static_cast<float>(height) / 2};
    for (int x = 0; x < width; ++x)
        for (int y = 0; y < height; ++y)
            Put("GridCell", {static_cast<float>(x) + 0.5F - half.x, 0, static_cast<float>(y) + 0.5F - half.y}, 0);
    // Beyond the outer edge, so at 1.9 for a width of 3.
    constexpr float away = 0.4F;
    Put("MoveArrow", {half.x + away, 0, 0}, 0);
    Put("MoveArrow", {0, 0, -half.y - away}, 90);
    Put("MoveArrow", {-half.x - away, 0, 0}, 180);
    Put("MoveArrow", {0, 0, half.y + away}, 270);
}

void ItemGridSelection::Put(const char* what, Vector3 place, float turn) {
    SceneObject* const part = Template::Get(std::string("Gyms/Stuff/") + what)->Make(&Object());
    part->SetLocalPosition(place);
    part->SetLocalRotation(Quaternion::FromAxis({0, 1, 0}, turn));
    parts.emplace_back(part);
}

}
