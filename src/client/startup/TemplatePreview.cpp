/*
 * Shows a single template or a whole scene outside the normal course of the game. Show makes the
 * template below the UI root and then looks at what it contains: a widget stays there before a
 * plain background, while a 3D object is detached and, if it has no camera, gets lamps and a
 * camera placed by its measured size. OpenScene instead loads the shipped tables and sets up the
 * screens before it loads the scene.
 */
#include "client/startup/TemplatePreview.h"

#include "base/core/Files.h"
#include "base/engine/Camera.h"
#include "base/engine/Light.h"
#include "base/engine/Renderer.h"
#include "base/engine/SceneLoader.h"
#include "base/engine/Template.h"
#include "base/ui/Area.h"
#include "client/device/assets/AssetsDatabase.h"
#include "client/device/quality/GameQualitySettings.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/link/StorageClient.h"
#include "client/screens/ScreensManager.h"
#include "shared/data/IndexedObject.h"

#include <algorithm>

namespace tolvex::TemplatePreview {

namespace {

// The bounds in world space of everything visible below an object.
Bounds BoundsOf(const SceneObject& shown) {
    // Stays at its default value when there is no mesh below the object.
    Bounds bounds;
    bool first = true;
    for (const MeshRenderer* renderer : shown.GetComponentsInChildren<MeshRenderer>()) {
        if (!renderer->mesh) continue;
        const Bounds own = renderer->mesh->GetBounds();
        for (int corner = 0; corner < 8; ++corner) {
            // Each bit of `corner` picks one side of an axis: 5 is binary 101, so x and z are the
            // lowest and y is the highest. All eight corners are needed, because a rotation can
            // make any of them the outermost in the world.
            const Vector3 at = renderer->Object().ToWorld({corner & 1 ? own.lowest.x : own.highest.x,
                                                           corner & 2 ? own.lowest.y : own.highest.y,
                                                           corner & 4 ? own.lowest.z : own.highest.z});
            // The first corner starts the box. Otherwise the default value of `bounds` would count
            // as a part of the object.
            if (first) bounds = {at, at};
            first = false;
            bounds.lowest = {std::min(bounds.lowest.x, at.x), std::min(bounds.lowest.y, at.y),
                             std::min(bounds.lowest.z, at.z)};
            bounds.highest = {std::max(bounds.highest.x, at.x), std::max(bounds.highest.y, at.y),
                              std::max(bounds.highest.z, at.z)};
        }
    }
    return bounds;
}

Camera* MakeGround() {
    auto* camera = SceneObject::Make("Preview camera")->AddComponent<Camera>();
    camera->depth = -100;
    camera->background = *Color::FromText("0E1116");
    return camera;
}

void LightUp(const SceneObject& shown) {
    struct Lamp {
        Vector3 rotation;
        const char* color;
        float intensity;
    };
    // The second, weaker lamp shines from another direction, so the side turned away from the
    // first isn't left dark.
    for (const Lamp& lamp : {Lamp{{50, -30, 0}, "FFF1DC", 1.1F}, Lamp{{20, 120, 0}, "8FB0FF", 0.5F}}) {
        auto* light = SceneObject::Make("Preview lamp")->AddComponent<Light>();
        light->Object().SetRotation(Quaternion::FromEuler(lamp.rotation));
        light->color = *Color::FromText(lamp.color);
        light->intensity = lamp.intensity;
    }
    Camera* camera = MakeGround();
    camera->fieldOfView = 30;
    const Bounds bounds = BoundsOf(shown);
    // Half the diagonal is the radius of a sphere around the object, and 15 degrees is half the
    // field of view, so the sphere just fits between the edges. A size of 2 x 2 x 1 has a diagonal
    // of 3, and 1.5 / 0.259 gives a distance of about 5.8. Change both angles together. The
    // minimum keeps the camera off tiny or empty objects.
    const float distance = std::max(bounds.Size().Length() / 2 / std::sin(15 / 180.F * Pi), 0.5F);
    // The viewing direction, from the camera to the object, which is why it is subtracted from the
    // center.
    const Vector3 way = Quaternion::FromEuler({15, 20, 0}) * Vector3(0, 0, 1);
    camera->Object().SetPosition(bounds.Center() - way * distance);
    camera->Object().LookAt(bounds.Center());
}

// Hair and clothes, from the same file as the local server.
void LoadShippedCatalogue() {
    // Starts from the program's own location, so the working directory doesn't matter.
    const auto program = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    const auto bytes = Files::Read(program / "../share/data/assets.bin");
    if (!bytes) throw std::runtime_error("The game's catalogue file is missing");
    AssetsDatabase::SetCatalogue(std::make_shared<AssetCatalogue>(IndexedObject::Read<ZeroAssetDatabaseDTO>(*bytes)));
}

}

void OpenScene(const std::string& name) {
    VekServiceRegistar::RegisterAndRunAllServices();
    StorageClient::LoadShippedData();
    LoadShippedCatalogue();
    ScreensManager::Setup();
    // The services, tables and screens manager are ready by now, so that the scene's objects can
    // use them. An unknown name throws only here, after the services have started.
    if (!SceneLoader::Load(name)) throw std::invalid_argument("there is no scene " + name);
    ScreensManager::Instance().HideBackMask();
    Application::Get().isReady = true;
}

void Show(const std::string& path) {
    VekServiceRegistar::RegisterAndRunAllServices();
    // Screenshots need the same quality on all machines.
    if (const auto best = GameQualitySettings::Load(QualitySettingLevels::HIGH)) best->Apply();
    const auto wanted = Template::Get(path);
    if (!wanted) throw std::runtime_error("There is no template " + path + " that can be shown.");
    SceneObject* root = Template::Get("UI Root")->Make();
    SceneObject* shown = wanted->Make(root, Template::Sample::Fill);
    // Inactive areas count too, so a widget that starts hidden isn't taken for a 3D object.
    if (shown->GetComponentInChildren<ui::Area>(Inactive::Include)) {
        MakeGround();
        return;
    }
    shown->SetParent(nullptr);
    shown->SetLayerRecursively(Layer::Default);
    // A template with its own camera keeps its own view, and gets no lamps either.
    if (!shown->GetComponentInChildren<Camera>()) LightUp(*shown);
}

}
