#pragma once

#include "base/engine/Camera.h"
#include "base/engine/Template.h"

#include <memory>
#include <string>

namespace tolvex {

// An isolated place with lights and a camera, created from a template, to render a model into a picture. Several can
// exist. It is destroyed with this object, together with its model.
class Studio {
public:
    // Throws if the template doesn't exist or has no camera.
    explicit Studio(const std::string& path);
    ~Studio();
    Studio(const Studio&) = delete;
    Studio& operator=(const Studio&) = delete;

    // Replaces and destroys the previous model. Null removes it.
    void Invite(SceneObject* model);
    SceneObject* Model() const { return model.Get(); }
    Camera& GetCamera() const { return *camera; }
    SceneObject& Object() const { return *root; }
    // Shows or hides the studio with its model. When the world ends, the root may be destroyed before its owner.
    void SetActive(bool value) {
        if (root) root->SetActive(value);
    }

    // Sets the texture that the camera renders into.
    void SetPicture(std::shared_ptr<RenderTexture> picture) { camera->target = std::move(picture); }

private:
    Ref<SceneObject> root;
    Ref<SceneObject> model;
    Ref<Camera> camera;
};

}
