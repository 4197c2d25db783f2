#pragma once

#include "base/engine/UiDrawList.h"
#include "base/engine/backend/drawing/Fingerprint.h"
#include "base/engine/backend/drawing/Pictures.h"
#include "base/engine/backend/drawing/Shaders.h"

#include <OgreMaterial.h>
#include <map>

namespace tolvex {

// The game's materials on the GPU.
class Surfaces {
public:
    explicit Surfaces(Pictures& pictures) : pictures(pictures) {}

    // Starts decoding textures that are needed soon.
    void Announce(const Material& material);
    void Announce(const UiDrawList& widgets);
    // The standard material for null.
    const Ogre::MaterialPtr& Find(const std::shared_ptr<Material>& material, Shaders::Form form = Shaders::Form::Rigid,
                                  Shaders::Detail detail = Shaders::Detail::Full);
    // Whether the texture is mapped to each side of an object in metres.
    bool IsTiled(const std::shared_ptr<Material>& material);
    // Plain: for draw calls without text.
    const Ogre::MaterialPtr& FindForWidgets(const UiState& state, Shaders::Detail detail = Shaders::Detail::Full);
    // Adds the values of a surface and the content of its textures.
    static void AddTo(Fingerprint& sum, const Ogre::Material& surface);

    // Call once per frame, with its duration.
    void ForgetUnused(float seconds);

private:
    struct Held {
        std::weak_ptr<const Material> material;
        std::weak_ptr<const Texture> texture;
        std::uint64_t revision = 0;
        std::string shader;
        Ogre::MaterialPtr device;
        double shown = 0; // for widgets: the time when it was last needed
    };
    using WidgetKey = std::tuple<const Material*, const Texture*, Shaders::Detail>;

    Ogre::MaterialPtr Make(const Shader& shader);
    static void Remove(const Held& entry);
    void SetValues(Ogre::Pass& pass, const Shader& shader, const Material& material, Pictures::Alpha alpha);

    Pictures& pictures;
    Shaders shaders;
    std::shared_ptr<Material> plain = std::make_shared<Material>("Standard");
    std::shared_ptr<Material> bendingCaster = std::make_shared<Material>("ShadowCaster");
    std::map<std::tuple<const Material*, Shaders::Form, Shaders::Detail>, Held> held;
    const std::array<std::shared_ptr<Material>, 2> looks{std::make_shared<Material>("Widgets"),
                                                         std::make_shared<Material>("WidgetsAdd")};
    std::shared_ptr<const Texture> noTexture = std::make_shared<Texture>(Pixels());
    std::map<WidgetKey, Held> widgets;
    int made = 0;
    double now = 0; // in seconds
};

}
