#pragma once

#include "base/engine/Camera.h"
#include "base/engine/Template.h"

#include <memory>
#include <string>

namespace tolvex {

// A place that nobody else sees, made of a template with lamps and a camera, where somebody or something stands to be
// drawn into a picture. There may be many at once. It ends with this object, and who stands there with it.
class Studio {
public:
    // Throws when there is no such template, or no camera in it.
    explicit Studio(const std::string& path);
    ~Studio();
    Studio(const Studio&) = delete;
    Studio& operator=(const Studio&) = delete;

    // Takes the place of whoever stood there, who ends. None with null.
    void Invite(SceneObject* model);
    SceneObject* Model() const { return model.Get(); }
    Camera& GetCamera() const { return *camera; }
    SceneObject& Object() const { return *root; }
    // All of it, with who is in it. At the end of the world it may be gone before its owner.
    void SetActive(bool value) {
        if (root) root->SetActive(value);
    }

    // What its camera draws into from now on.
    void SetPicture(std::shared_ptr<RenderTexture> picture) { camera->target = std::move(picture); }

private:
    Ref<SceneObject> root;
    Ref<SceneObject> model;
    Ref<Camera> camera;
};

}
