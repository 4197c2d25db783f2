#include "base/engine/backend/drawing/Drawing.h"

#include "base/core/Log.h"
#include "base/engine/Application.h"
#include "base/engine/SceneObject.h"
#include "base/engine/backend/drawing/Convert.h"

#include <OgreFrameListener.h>
#include <OgreGpuProgramManager.h>
#include <OgreHardwarePixelBuffer.h>
#include <OgreLogManager.h>
#include <OgreRenderSystem.h>
#include <OgreRenderTexture.h>
#include <OgreRenderWindow.h>
#include <OgreResourceGroupManager.h>
#include <OgreRoot.h>
#include <OgreSceneManager.h>
#include <OgreViewport.h>
#include <algorithm>

namespace tolvex {

namespace {

constexpr const char* plugin = "/usr/lib/x86_64-linux-gnu/OGRE/RenderSystem_GL3Plus";

constexpr std::uint16_t shadowSize = 2048;

// Warnings and errors go to the game's log, the rest nowhere.
struct Listener : Ogre::LogListener {
    void messageLogged(const Ogre::String& message, Ogre::LogMessageLevel level, bool, const Ogre::String&,
                       bool& skip) override {
        skip = true;
        if (level >= Ogre::LML_CRITICAL)
            Log::e(message, LogGroup::Assets);
        else if (level >= Ogre::LML_WARNING)
            Log::w(message, LogGroup::Assets);
    }
};

// What was drawn is multiplied with its alpha, and pictures in files are not.
void DivideByAlpha(Pixels& pixels) {
    for (std::size_t i = 0; i < pixels.bytes.size(); i += 4) {
        const int alpha = pixels.bytes[i + 3];
        if (alpha == 0 || alpha == 255) continue;
        for (std::size_t part = i; part < i + 3; ++part)
            pixels.bytes[part] =
                static_cast<std::uint8_t>(std::min(255, (pixels.bytes[part] * 255 + alpha / 2) / alpha));
    }
}

Shaders::Detail UsualDetail() {
    return Stage::Get().plain ? Shaders::Detail::Plain : Shaders::Detail::Full;
}

// Brings the drawn counterparts into line with the components that stand on the stage.
template<class Drawn, class Shown, class Make>
void Match(std::map<const Component*, std::unique_ptr<Drawn>>& drawn, const std::vector<Shown*>& stage, Make make) {
    std::erase_if(drawn, [](const auto& entry) {
        const auto& owner = entry.second->Owner();
        return !owner || !owner->ActiveAndEnabled();
    });
    for (Shown* shown : stage) {
        auto& counterpart = drawn[shown];
        if (!counterpart) counterpart = make(*shown);
    }
    std::erase_if(drawn, [](const auto& entry) { return !entry.second; });
}

}

struct Drawing::Library {
    Listener listener;
    Ogre::LogManager logs;
    std::unique_ptr<Ogre::Root> root;
    Ogre::RenderWindow* window = nullptr;
    Ogre::SceneManager* scene = nullptr;
    Ogre::GpuSharedParametersPtr surroundings;

    Library(std::uintptr_t parent, int width, int height, int samples) {
        logs.createLog("", true, false, true)->addListener(&listener);
        root = std::make_unique<Ogre::Root>("", "", "");
        root->loadPlugin(plugin);
        root->setRenderSystem(root->getAvailableRenderers().front());
        root->initialise(false);
        const Ogre::NameValuePairList options{
            {"parentWindowHandle", std::to_string(parent)}, {"FSAA", std::to_string(samples)}, {"vsync", "true"}};
        window = root->createRenderWindow("window", static_cast<unsigned>(width), static_cast<unsigned>(height), false,
                                          &options);
        window->setAutoUpdated(false);
        // The library insists on its own programs for shadow volumes before it makes any shadow.
        Ogre::ResourceGroupManager& resources = Ogre::ResourceGroupManager::getSingleton();
        resources.addResourceLocation("/usr/share/OGRE/Media/ShadowVolume", "FileSystem", Ogre::RGN_INTERNAL);
        resources.initialiseResourceGroup(Ogre::RGN_INTERNAL);
        scene = root->createSceneManager();
        surroundings = Ogre::GpuProgramManager::getSingleton().createSharedParameters("surroundings");
        surroundings->addConstantDefinition("ground_light", Ogre::GCT_FLOAT4);
    }
};

Drawing::Drawing(std::uintptr_t window, int width, int height, int samples)
    : library(std::make_unique<Library>(window, width, height, samples)),
      pictures(std::make_unique<Pictures>()),
      surfaces(std::make_unique<Surfaces>(*pictures)),
      enlarger(std::make_unique<Enlarger>(*library->root, samples)),
      backdrop(std::make_unique<Backdrop>(samples)) {
    Ogre::SceneManager& scene = *library->scene;
    scene.setShadowTechnique(Ogre::SHADOWTYPE_TEXTURE_ADDITIVE_INTEGRATED);
    scene.setShadowTextureSettings(shadowSize, 1, Ogre::PF_DEPTH32);
    scene.setShadowTextureSelfShadow(true);
    scene.setShadowCasterRenderBackFaces(false);
    scene.setShadowTextureCasterMaterial(surfaces->Find(shadowCaster));
    Stage::Get().device = this;
}

Drawing::~Drawing() {
    Stage::Get().device = nullptr;
}

void Drawing::Resize(int width, int height) {
    library->window->resize(static_cast<unsigned>(width), static_cast<unsigned>(height));
    library->window->windowMovedOrResized();
}

std::string Drawing::DeviceName() const {
    return library->root->getRenderSystem()->getCapabilities()->getDeviceName();
}

void Drawing::Update(Shaders::Detail detail) {
    const Stage& stage = Stage::Get();
    surfaces->SetDetail(detail);
    Ogre::SceneManager& scene = *library->scene;
    Match(bodies, stage.renderers, [&](Renderer& renderer) {
        auto* const mesh = dynamic_cast<MeshRenderer*>(&renderer);
        return mesh ? std::make_unique<Body>(*mesh, scene) : nullptr;
    });
    Match(clouds, stage.renderers, [&](Renderer& renderer) {
        auto* const effect = dynamic_cast<ParticleEffect*>(&renderer);
        return effect ? std::make_unique<Cloud>(*effect, scene) : nullptr;
    });
    Match(lamps, stage.lights, [&](const Light& light) { return std::make_unique<Lamp>(light, scene); });
    Match(views, stage.cameras, [&](const Camera& camera) { return std::make_unique<View>(camera, scene); });

    for (const auto& [owner, body] : bodies)
        body->Update(meshes, *surfaces);
    for (const auto& [owner, cloud] : clouds)
        cloud->Update(*surfaces);
    for (const auto& [owner, lamp] : lamps)
        lamp->Update();
    for (const auto& [owner, view] : views)
        view->Update(*surfaces);
    pictures->UpdateGlyphs();
}

// A camera finds itself in the surroundings that came last into view on a layer that it sees.
void Drawing::UpdateSurroundings(LayerMask seen) {
    const Surroundings usual;
    const auto& stage = Stage::Get().surroundings;
    const auto found = std::ranges::find_if(stage.rbegin(), stage.rend(), [&](const Surroundings* one) {
        return (MaskOf(one->Object().GetLayer()) & seen) != 0;
    });
    const Surroundings& now = found == stage.rend() ? usual : **found;
    library->scene->setAmbientLight(ToOgre(now.above));
    library->scene->setFog(Ogre::FOG_LINEAR, ToOgre(now.fog), 0, now.fogStart, now.fogEnd);
    const float ground[] = {now.below.r, now.below.g, now.below.b, 1};
    library->surroundings->setNamedConstant("ground_light", ground, 4);
}

std::vector<View*> Drawing::ViewsOf(const RenderTexture* target) const {
    std::vector<View*> found;
    for (const Camera* camera : Stage::Get().cameras)
        if (camera->target.get() == target) found.push_back(views.at(camera).get());
    std::ranges::stable_sort(found, {}, [](const View* view) { return view->Owner()->depth; });
    return found;
}

Ogre::RenderTarget& Drawing::TargetOf(const std::shared_ptr<const Texture>& texture) {
    return *pictures->Find(texture, Pictures::Alpha::Straight)->getBuffer()->getRenderTarget();
}

void Drawing::Draw(Ogre::RenderTarget& target, std::span<View* const> drawn, const Ogre::ColourValue& background,
                   const Ogre::MaterialPtr& cover, std::size_t overCover) {
    target.removeAllViewports();
    // What no camera covers would show whatever the memory holds.
    target.addViewport(nullptr)->clear(Ogre::FBT_COLOUR | Ogre::FBT_DEPTH, background);
    target.removeAllViewports();
    if (cover) enlarger->AddTo(target, cover);
    for (std::size_t i = 0; i < drawn.size(); ++i)
        drawn[i]->AddTo(target, static_cast<int>(i) + 1,
                        {.clears = i >= overCover, .shadows = surfaces->GetDetail() == Shaders::Detail::Full});
    target._beginUpdate();
    for (unsigned short i = 0; i < target.getNumViewports(); ++i) {
        Ogre::Viewport* const viewport = target.getViewport(i);
        UpdateSurroundings(viewport->getVisibilityMask());
        target._updateViewport(viewport, true);
    }
    target._endUpdate();
    target.swapBuffers();
    target.removeAllViewports();
}

void Drawing::Paint(const std::shared_ptr<RenderTexture>& picture, const std::shared_ptr<Material>& look) {
    const bool mipmaps = picture->GetDetail() == Texture::Detail::Mipmaps;
    if (mipmaps && (!scratch || scratch->Width() != picture->Width() || scratch->Height() != picture->Height()))
        scratch = std::make_shared<RenderTexture>(picture->Width(), picture->Height(), 0);
    Ogre::RenderTarget& target = TargetOf(mipmaps ? scratch : picture);
    target.removeAllViewports();
    enlarger->AddTo(target, surfaces->Find(look));
    target.update();
    target.removeAllViewports();
    // The library makes the smaller copies only when it copies.
    if (mipmaps)
        pictures->Find(picture, Pictures::Alpha::Straight)
            ->getBuffer()
            ->blit(pictures->Find(scratch, Pictures::Alpha::Straight)->getBuffer());
}

// On slow devices the world behind the widgets is drawn smaller. The widgets stay sharp.
void Drawing::DrawScreen(Ogre::RenderTarget& screen) {
    const std::vector<View*> shown = ViewsOf(nullptr);
    const std::span all(shown);
    const auto world = static_cast<std::size_t>(std::ranges::find_if(shown, &View::ShowsWidgets) - shown.begin());
    if (Stage::Get().plain && world > 0 && DrawOverBackdrop(screen, all, world)) return;
    const auto width = static_cast<float>(screen.getWidth());
    const auto height = static_cast<float>(screen.getHeight());
    const auto wanted = static_cast<float>(Stage::Get().renderHeight);
    const float scale = wanted / std::min(width, height);
    if (wanted < 1 || scale >= 1 || world == 0) return Draw(screen, all, Ogre::ColourValue::Black);
    const auto& picture = enlarger->Picture(static_cast<int>(width * scale), static_cast<int>(height * scale));
    Draw(TargetOf(picture), all.first(world), Ogre::ColourValue::Black);
    Draw(screen, all.subspan(world), Ogre::ColourValue::Black, surfaces->Find(enlarger->Look()));
}

Fingerprint Drawing::Scenery(std::span<View* const> world) const {
    Fingerprint sum;
    for (const View* view : world)
        view->AddTo(sum);
    for (const auto& [owner, lamp] : lamps)
        lamp->AddTo(sum);
    for (const Surroundings* air : Stage::Get().surroundings) {
        sum.Add(std::array{air->above, air->below, air->fog});
        sum.Add(std::array{air->fogStart, air->fogEnd});
    }
    return sum;
}

void Drawing::ShowOnly(Part part) {
    for (const auto& [owner, body] : bodies)
        body->setVisible(part == Part::All || body->onBackdrop == (part == Part::Still));
    for (const auto& [owner, cloud] : clouds)
        cloud->setVisible(part != Part::Still);
}

bool Drawing::DrawOverBackdrop(Ogre::RenderTarget& screen, std::span<View* const> views, std::size_t world) {
    constexpr int framesOfRest = 3;
    const auto settle = [](Settling& part, const Fingerprint& now) {
        part.frames = part.state == now ? part.frames + 1 : 0;
        part.state = now;
    };
    settle(scenery, Scenery(views.first(world)));
    Fingerprint drawn = scenery.state;
    Fingerprint still = scenery.state;
    for (const auto& [owner, body] : bodies) {
        if (body->onBackdrop) body->AddTo(drawn);
        if (body->IsStill()) body->AddTo(still);
    }
    settle(furniture, still);
    const auto width = static_cast<int>(screen.getWidth());
    const auto height = static_cast<int>(screen.getHeight());
    const bool valid = backdrop->Shows(drawn, width, height);
    if (!valid && scenery.frames < framesOfRest) return false;
    // What no longer stands where it is seen has to go at once; what came to rest can wait until nothing else does.
    if (!valid || (still != drawn && furniture.frames >= framesOfRest)) {
        for (const auto& [owner, body] : bodies)
            body->onBackdrop = body->IsStill();
        backdrop->Begin(still, width, height);
        DrawBackdrop(views.first(world));
    }
    ShowOnly(Part::Moving);
    Draw(screen, views, Ogre::ColourValue::Black, backdrop->Surface(*surfaces), world);
    ShowOnly(Part::All);
    return true;
}

// It is drawn seldom, and so with all detail.
void Drawing::DrawBackdrop(std::span<View* const> world) {
    ShowOnly(Part::Still);
    for (const auto& [owner, body] : bodies)
        body->UseCoarseMesh(false);
    Draw(backdrop->Depths(), world, Ogre::ColourValue::Black);
    surfaces->SetDetail(Shaders::Detail::Full);
    for (const auto& [owner, body] : bodies)
        body->TakeSurfaces(*surfaces);
    Draw(backdrop->Colors(), world, Ogre::ColourValue::Black);
    surfaces->SetDetail(Shaders::Detail::Plain);
    for (const auto& [owner, body] : bodies) {
        body->TakeSurfaces(*surfaces);
        body->UseCoarseMesh(true);
    }
}

void Drawing::DrawTextures() {
    std::vector<std::shared_ptr<RenderTexture>> targets;
    for (const Camera* camera : Stage::Get().cameras)
        if (camera->target && camera->target->everyFrame && std::ranges::find(targets, camera->target) == targets.end())
            targets.push_back(camera->target);
    for (const auto& target : targets)
        Draw(TargetOf(target), ViewsOf(target.get()), Ogre::ColourValue::ZERO);
}

void Drawing::FinishFrame(float seconds) {
    Ogre::FrameEvent event{seconds, seconds};
    library->root->_fireFrameRenderingQueued(event);
    library->root->_fireFrameEnded(event);
}

void Drawing::DrawFrame(float seconds) {
    Ogre::FrameEvent event{seconds, seconds};
    library->root->_fireFrameStarted(event);
    Update(UsualDetail());
    DrawTextures();
    DrawScreen(*library->window);
    FinishFrame(seconds);
    pictures->ForgetUnused();
    surfaces->ForgetUnused();
}

void Drawing::PassFrame(float seconds) {
    Ogre::FrameEvent event{seconds, seconds};
    library->root->_fireFrameStarted(event);
    FinishFrame(seconds);
}

Pixels Drawing::Shoot() {
    const Vector2 size = Application::Get().screenSize;
    const auto picture = std::make_shared<RenderTexture>(static_cast<int>(size.x), static_cast<int>(size.y));
    Update(UsualDetail());
    DrawTextures();
    DrawScreen(TargetOf(picture));
    FinishFrame(0);
    return Read(*picture);
}

void Drawing::Render(Camera& camera) {
    // What is drawn once and kept may take its time.
    Update(Shaders::Detail::Full);
    const auto found = views.find(&camera);
    if (found == views.end()) return;
    View* const view = found->second.get();
    Draw(camera.target ? TargetOf(camera.target) : *library->window, std::span(&view, 1), Ogre::ColourValue::ZERO);
    // The library keeps which lights reach what until the next frame.
    FinishFrame(0);
}

Pixels Drawing::Read(const RenderTexture& texture) {
    Pixels pixels(texture.Width(), texture.Height());
    const Ogre::PixelBox box(static_cast<std::uint32_t>(pixels.width), static_cast<std::uint32_t>(pixels.height), 1,
                             Ogre::PF_BYTE_RGBA, pixels.bytes.data());
    pictures->Find(texture.shared_from_this(), Pictures::Alpha::Straight)->getBuffer()->blitToMemory(box);
    DivideByAlpha(pixels);
    return pixels;
}

}
