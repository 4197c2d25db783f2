/*
 * Creates a scene tree from a template and puts its objects, camera and lights on the
 * ScreenCapture layer; models that join through Invite get the same layer and become children of
 * the root.
 */
#include "base/engine/Studio.h"

#include "base/engine/Light.h"

#include <stdexcept>

namespace tolvex {

Studio::Studio(const std::string& path) {
    const auto content = Template::Get(path);
    root = content ? content->Make() : nullptr;
    camera = root ? root->GetComponentInChildren<Camera>(Inactive::Include) : nullptr;
    if (!camera) {
        // The destructor doesn't run when a constructor throws, so the tree must be destroyed
        // here.
        if (root) root->Destroy();
        throw std::runtime_error("There is no studio " + path + " with a camera.");
    }
    root->KeepAcrossScenes();
    root->SetLayerRecursively(Layer::ScreenCapture);
    camera->studio = root.Get();
    camera->layers = Layer::ScreenCapture;
    for (Light* lamp : root->GetComponentsInChildren<Light>(Inactive::Include))
        lamp->layers = Layer::ScreenCapture;
}

Studio::~Studio() {
    if (root) root->Destroy();
}

void Studio::Invite(SceneObject* newcomer) {
    // Without this check, inviting the current model again would destroy it.
    if (newcomer == model.Get()) return;
    if (model) model->Destroy();
    model = newcomer;
    if (!newcomer) return;
    newcomer->SetParent(root.Get());
    newcomer->SetLayerRecursively(Layer::ScreenCapture);
}

}
