/*
 * Drives Ogre by hand, one frame at a time, to fill an embedded window, render textures and
 * screenshots. DrawFrame first spends a limited time on preparation, then finishes queued
 * paintings, updates the objects, redraws changed textures and last the window. Window and
 * screenshot go through DrawScreen, which picks a route: over a kept backdrop, through a smaller
 * texture, or directly. These routes and the textures end in Draw, which reads the shared detail
 * level and the part of the cast that is currently shown, so code that changes either must set it
 * back.
 */
#include "base/engine/backend/drawing/Drawing.h"

#include "base/core/Log.h"
#include "base/engine/Application.h"
#include "base/engine/SceneObject.h"
#include "base/engine/backend/drawing/Convert.h"

#include <GL/gl.h>
#include <OgreDepthBuffer.h>
#include <OgreFrameListener.h>
#include <OgreGpuProgramManager.h>
#include <OgreHardwarePixelBuffer.h>
#include <OgreLogManager.h>
#include <OgreRenderQueueListener.h>
#include <OgreRenderSystem.h>
#include <OgreRenderTexture.h>
#include <OgreRenderWindow.h>
#include <OgreResourceGroupManager.h>
#include <OgreRoot.h>
#include <OgreSceneManager.h>
#include <OgreViewport.h>
#include <algorithm>
#include <stdexcept>

namespace tolvex {

namespace {

constexpr const char* plugin = OGRE_PLUGINS "/RenderSystem_GL3Plus";

// The shadow texture is square with 32 bits per pixel: 2048 * 2048 * 4 bytes make 16 MiB.
constexpr std::uint16_t shadowSize = 2048;

// Passes warnings and errors to the game's log, and drops all other messages.
struct Listener : Ogre::LogListener {
    void messageLogged(const Ogre::String& message, Ogre::LogMessageLevel level, bool, const Ogre::String&,
                       bool& skip) override {
        // Stops Ogre's own log from handling the message as well.
        skip = true;
        // Critical ranks above warning, so it must be tested first.
        if (level >= Ogre::LML_CRITICAL)
            Log::e(message, LogGroup::Assets);
        else if (level >= Ogre::LML_WARNING)
            Log::w(message, LogGroup::Assets);
    }
};

// Rendered colours are multiplied by alpha, but image files need original colours.
void DivideByAlpha(Pixels& pixels) {
    // Steps over whole RGBA pixels, so the number of bytes must be a multiple of 4.
    for (std::size_t i = 0; i < pixels.bytes.size(); i += 4) {
        const int alpha = pixels.bytes[i + 3];
        // Zero can't be a divisor, and 255 would leave the colours as they are.
        if (alpha == 0 || alpha == 255) continue;
        // Adding half of alpha rounds to the nearest value: colour 64 with alpha 128 becomes
        // (16320 + 64) / 128 = 128. Colour 200 with alpha 100 would become 510, so the result is
        // limited to 255.
        for (std::size_t part = i; part < i + 3; ++part)
            pixels.bytes[part] =
                static_cast<std::uint8_t>(std::min(255, (pixels.bytes[part] * 255 + alpha / 2) / alpha));
    }
}

}

// With software rendering, other cores can start with the blocks while this thread prepares the rest.
struct Starter : Ogre::RenderQueueListener {
    void renderQueueEnded(std::uint8_t group, const Ogre::String&, bool&) override {
        // Hands the commands collected so far to the driver without waiting for them to finish.
        if (group == Block::queueGroup) glFlush();
    }
};

// Members are destroyed in reverse order, so the root goes first, while the log manager and both
// listeners it may still call exist.
struct Drawing::Library {
    Starter starter;
    Listener listener;
    Ogre::LogManager logs;
    std::unique_ptr<Ogre::Root> root;
    Ogre::RenderWindow* window = nullptr;
    Ogre::SceneManager* scene = nullptr;
    Ogre::GpuSharedParametersPtr surroundings;

    Library(std::uintptr_t parent, int width, int height, int samples) {
        // The log manager must exist before the root, which would otherwise create its own. The
        // flags make this the default log, without debugger output and without a file.
        logs.createLog("", true, false, true)->addListener(&listener);
        root = std::make_unique<Ogre::Root>("", "", "");
        root->loadPlugin(plugin);
        root->setRenderSystem(root->getAvailableRenderers().front());
        // False means that Ogre opens no window of its own; the one below is placed inside the
        // parent window.
        root->initialise(false);
        const Ogre::NameValuePairList options{
            {"parentWindowHandle", std::to_string(parent)}, {"FSAA", std::to_string(samples)}, {"vsync", "true"}};
        try {
            window = root->createRenderWindow("window", static_cast<unsigned>(width), static_cast<unsigned>(height),
                                              false, &options);
        } catch (const Ogre::Exception&) {     // is in the log
            // An exception in a constructor still destroys the finished members, so the root has
            // to be given up before the throw.
            static_cast<void>(root.release()); // the library crashes when it is closed in this state
            throw std::runtime_error("Hollowgrip cannot draw on this display. It needs OpenGL 3.3, from the graphics "
                                     "card or from Mesa's software renderer.");
        }
        // The window is drawn only when Draw asks for it, not by Ogre's own update of all targets.
        window->setAutoUpdated(false);
        // The window has its own depth buffer, which the library doesn't manage.
        window->setDepthBufferPool(Ogre::DepthBuffer::POOL_NO_DEPTH);
        // The library only creates shadows if its own programs for shadow volumes are loaded.
        Ogre::ResourceGroupManager& resources = Ogre::ResourceGroupManager::getSingleton();
        resources.addResourceLocation("/usr/share/OGRE/Media/ShadowVolume", "FileSystem", Ogre::RGN_INTERNAL);
        resources.initialiseResourceGroup(Ogre::RGN_INTERNAL);
        scene = root->createSceneManager();
        scene->addRenderQueueListener(&starter);
        // Parameters that several shader programs can share under this name. Enter sets the value
        // before each view.
        surroundings = Ogre::GpuProgramManager::getSingleton().createSharedParameters("surroundings");
        surroundings->addConstantDefinition("ground_light", Ogre::GCT_FLOAT4);
    }
};

// The members are created in the order of their declaration in the class, so the library exists
// before the others use its root and scene. The materials for shadows and enlarging have
// initialisers there and are ready when the body runs.
Drawing::Drawing(std::uintptr_t window, int width, int height, int samples)
    : library(std::make_unique<Library>(window, width, height, samples)),
      pictures(std::make_unique<Pictures>(samples)),
      surfaces(std::make_unique<Surfaces>(*pictures)),
      cover(std::make_unique<Cover>(*library->root)),
      backdrop(std::make_unique<Backdrop>(samples)),
      cast(std::make_unique<Cast>(*library->scene)) {
    Ogre::SceneManager& scene = *library->scene;
    // Integrated means that the materials' own shaders read the shadow texture, instead of Ogre
    // adding passes for it.
    scene.setShadowTechnique(Ogre::SHADOWTYPE_TEXTURE_ADDITIVE_INTEGRATED);
    scene.setShadowTextureSettings(shadowSize, 1, Ogre::PF_DEPTH32);
    scene.setShadowTextureSelfShadow(true);
    scene.setShadowCasterRenderBackFaces(false);
    scene.setShadowTextureCasterMaterial(surfaces->Find(shadowCaster));
    // Without multisampling, finished pixels can be kept and copied back. Otherwise both pointers
    // stay null, which their users have to check.
    if (samples < 2) {
        underlay = std::make_unique<Underlay>();
        backdropCopy = std::make_unique<WindowCopy>(WindowCopy::Content::ColorsAndDepths);
    }
    // From here on, the game reaches this object through the stage.
    Stage::Get().device = this;
}

Drawing::~Drawing() {
    // Otherwise the stage would keep a pointer to a destroyed object.
    Stage::Get().device = nullptr;
}

void Drawing::Resize(int width, int height) {
    library->window->resize(static_cast<unsigned>(width), static_cast<unsigned>(height));
    library->window->windowMovedOrResized();
    Invalidate();
}

// The flag makes IsOutdated return true once and lets DrawFrame skip its preparation. The kept
// copies are dropped too, so the next picture is built from scratch.
void Drawing::Invalidate() {
    isExposed = true;
    if (underlay) underlay->Forget();
    if (backdropCopy) backdropCopy->Forget();
}

std::string Drawing::DeviceName() const {
    return library->root->getRenderSystem()->getCapabilities()->getDeviceName();
}

void Drawing::Update() {
    const Stage& stage = Stage::Get();
    Update(stage.plain ? Shaders::Detail::Plain : Shaders::Detail::Full, stage.NeedsCoarseMeshes());
}

// The detail level is stored because Draw later decides with it whether to use shadows.
void Drawing::Update(Shaders::Detail wanted, bool mayJoin) {
    detail = wanted;
    cast->Follow(*surfaces);
    cast->Update(*surfaces, detail, mayJoin);
    pictures->UpdateGlyphs();
}

// All cameras share one Ogre scene, so its light and fog must be set again before each view is
// drawn.
void Drawing::Enter(const Camera& camera) {
    cast->Enter(camera.studio.Get());
    const Surroundings& air = Cast::SurroundingsOf(camera.studio.Get(), camera.layers);
    library->scene->setAmbientLight(ToOgre(air.above));
    // The zero is the density, which linear fog doesn't use.
    library->scene->setFog(Ogre::FOG_LINEAR, ToOgre(air.fog), 0, air.fogStart, air.fogEnd);
    const float ground[] = {air.below.r, air.below.g, air.below.b, 1};
    library->surroundings->setNamedConstant("ground_light", ground, 4);
}

// Call this only when drawing follows: it counts as a change of the texture, and DrawTextures
// compares that count.
Ogre::RenderTarget& Drawing::TargetOf(const std::shared_ptr<const Texture>& texture) {
    const Ogre::TexturePtr& device = pictures->Find(texture, Pictures::Alpha::Straight);
    device->_dirtyState(); // its pixels are about to change
    return *device->getBuffer()->getRenderTarget();
}

// Draws the views in order, on top of an optional ground image. The first ground.views views add
// only moving objects to that image; the later ones are drawn whole. With ground.views = 1 and
// three views, view 0 neither clears nor has shadows, while views 1 and 2 clear and may have
// shadows.
void Drawing::Draw(Ogre::RenderTarget& target, std::span<View* const> views, const Ogre::ColourValue& background,
                   const Ground& ground, Underlay* underlay) {
    target.removeAllViewports();
    if (ground.copy) ground.copy->Resize(static_cast<int>(target.getWidth()), static_cast<int>(target.getHeight()));
    // If the copy could be put back, it already contains the ground, so both clearing and drawing
    // the ground are skipped.
    const bool isCopied = ground.copy && ground.copy->PutBack();
    // Clear areas without a camera, which would contain random data.
    if (!isCopied) target.addViewport(nullptr)->clear(Ogre::FBT_COLOUR | Ogre::FBT_DEPTH, background);
    target.removeAllViewports();
    target._beginUpdate();
    // The copy is taken before any view is drawn, so that it contains the ground alone.
    if (ground.surface && !isCopied) {
        target._updateViewport(cover->AddTo(target, ground.surface), true);
        if (ground.copy) ground.copy->Take();
    }
    // The underlay may let the loop start after the first views. After each view it is told how
    // many are finished.
    for (std::size_t i = underlay ? underlay->Begin(views, target) : 0; i < views.size(); ++i) {
        Enter(*views[i]->Owner());
        const bool whole = i >= ground.views; // otherwise only moving objects, without shadows
        const bool shadows = whole && detail == Shaders::Detail::Full && !cast->ShowsBlocks();
        const View::RenderOptions options{.clears = whole, .shadows = shadows};
        // Ogre rejects two viewports with the same Z order on one target, so each view gets its
        // own, starting at 1.
        target._updateViewport(views[i]->AddTo(target, static_cast<int>(i) + 1, options), true);
        if (underlay) underlay->Continue(i + 1);
    }
    target._endUpdate();
    // Presents the picture if the target is a window.
    target.swapBuffers();
    target.removeAllViewports();
}

// Only queues the work. The shared pointers keep the picture and the material alive until it is
// painted.
void Drawing::Paint(const std::shared_ptr<RenderTexture>& target, const std::shared_ptr<Material>& look) {
    surfaces->Announce(*look);
    paintings.push_back({target, look});
}

void Drawing::FinishPaintings() {
    for (; !paintings.empty(); paintings.pop_front())
        PaintNow(paintings.front());
}

// Paints directly into the picture, or, if it has mipmaps, into a scratch texture of the same size
// that is then copied.
void Drawing::PaintNow(const Painting& painting) {
    const auto& [picture, look] = painting;
    const bool mipmaps = picture->GetDetail() == Texture::Detail::Mipmaps;
    const auto scratch = mipmaps ? std::make_shared<RenderTexture>(picture->Width(), picture->Height(), 0) : nullptr;
    Ogre::RenderTarget& target = TargetOf(mipmaps ? scratch : picture);
    target.removeAllViewports();
    // Covering the area needs no depths, and without this Ogre would attach a depth buffer during
    // the update.
    target.setDepthBufferPool(Ogre::DepthBuffer::POOL_NO_DEPTH);
    cover->AddTo(target, surfaces->Find(look));
    target.update();
    target.removeAllViewports();
    target.setDepthBufferPool(Ogre::DepthBuffer::POOL_DEFAULT); // a camera may use the same device texture later
    // The library only creates mipmaps when it copies.
    if (!mipmaps) return;
    const Ogre::TexturePtr& device = pictures->Find(picture, Pictures::Alpha::Straight);
    device->getBuffer()->blit(pictures->Find(scratch, Pictures::Alpha::Straight)->getBuffer());
    // TargetOf has only marked the scratch texture as changed, so the picture itself is marked
    // here. DrawTextures notices the new count.
    device->_dirtyState();
}

void Drawing::DrawTextures() {
    std::vector<std::shared_ptr<RenderTexture>> targets;
    // Several cameras can share a texture, which must still be drawn only once per frame.
    for (const Camera* camera : Stage::Get().cameras)
        if (camera->target && camera->target->everyFrame && std::ranges::find(targets, camera->target) == targets.end())
            targets.push_back(camera->target);
    // Built anew in each call, so textures that no camera draws any more drop out of the record.
    std::map<Ogre::ResourceHandle, Drawn> drawn;
    for (const auto& target : targets) {
        const std::vector<View*> views = cast->ViewsOf(target.get());
        const Ogre::TexturePtr device = pictures->Find(target, Pictures::Alpha::Straight);
        Drawn now{.state = device->getStateCount()};
        for (View* view : views) {
            cast->Watch(*view);
            now.views.push_back(view->content.State());
        }
        // The record holds the count after the last drawing. If it was 7 and a painting has raised
        // it to 8, the texture is drawn again, even if its views show the same as before.
        const auto before = drawnTextures.find(device->getHandle());
        if (before == drawnTextures.end() || before->second != now)
            Draw(TargetOf(target), views, Ogre::ColourValue::ZERO);
        // Drawing has changed the count, so it is read again. With the earlier value, the texture
        // would look changed in the next frame.
        now.state = device->getStateCount();
        drawn[device->getHandle()] = std::move(now);
    }
    drawnTextures = std::move(drawn);
}

// Call this once per frame: it records the current content and resets the exposed flag.
bool Drawing::IsOutdated() {
    const Stage& stage = Stage::Get();
    Fingerprint now;
    // These settings change the picture without changing any view, so they belong to the
    // comparison.
    now.Add(std::array{stage.renderHeight, int{stage.dynamicShadows}, int{stage.plain}, int{stage.plainScenery}});
    bool showsObjects = false;
    for (View* view : cast->ViewsOf(nullptr)) {
        cast->Watch(*view);
        now.Add(view->content.State());
        showsObjects = showsObjects || view->showsObjects;
    }
    shown.Follow(now);
    // The backdrop gets more detail once the objects rest.
    const int enough = showsObjects ? Settling::framesOfRest + 1 : 1;
    // The exchange comes first so that the flag is reset in any case. If framesOfRest were 5, a
    // window with objects would be redrawn while the count is 0 to 5, one without objects only at
    // 0.
    return std::exchange(isExposed, false) || shown.Frames() < enough;
}

// On slow devices, the 3D world is rendered at a lower resolution. Widgets stay sharp.
void Drawing::DrawScreen(Ogre::RenderTarget& screen, Pace pace) {
    const std::vector<View*> views = cast->ViewsOf(nullptr);
    const std::span all(views);
    // Index of the first view with widgets, or the number of views if there is none. The split
    // relies on the world's views coming before the widgets.
    const auto world = static_cast<std::size_t>(std::ranges::find_if(views, &View::ShowsWidgets) - views.begin());
    if (!Stage::Get().dynamicShadows && world > 0 && DrawOverBackdrop(screen, all, world, pace)) return;

    const auto width = static_cast<float>(screen.getWidth());
    const auto height = static_cast<float>(screen.getHeight());
    const auto wanted = static_cast<float>(Stage::Get().renderHeight);
    // Relative to the shorter side, so that turning the window keeps the scale: 1280 x 720 with a
    // wanted height of 360 gives 0.5 and a world of 640 x 360; 720 x 1280 gives 360 x 640.
    const float scale = wanted / std::min(width, height);
    if (world == 0 && pace == Pace::Live) return Draw(screen, all, Ogre::ColourValue::Black, {}, underlay.get());
    // A wanted height below 1 means full resolution. The world is never enlarged beyond the size
    // of the screen.
    if (wanted < 1 || scale >= 1 || world == 0) return Draw(screen, all, Ogre::ColourValue::Black);
    const int smallWidth = static_cast<int>(width * scale);
    const int smallHeight = static_cast<int>(height * scale);
    // The texture is kept between frames. A new one must also be given to the material, which
    // would otherwise show the old one.
    if (!smallWorld || smallWorld->Width() != smallWidth || smallWorld->Height() != smallHeight) {
        smallWorld = std::make_shared<RenderTexture>(smallWidth, smallHeight, RenderTexture::likeWindow);
        enlarged->SetTexture("_MainTex", smallWorld);
    }
    Draw(TargetOf(smallWorld), all.first(world), Ogre::ColourValue::Black);
    // The enlarged world is the ground here. Zero ground views means that the widgets' views are
    // all drawn whole.
    Draw(screen, all.subspan(world), Ogre::ColourValue::Black, {surfaces->Find(enlarged), 0, nullptr});
}

bool Drawing::DrawOverBackdrop(Ogre::RenderTarget& screen, std::span<View* const> views, std::size_t world, Pace pace) {
    const Backdrop::State state = backdrop->Compare(*cast, views.first(world), screen);
    // A live frame leaves the work to the other routes in DrawScreen. A single picture goes on and
    // renders the backdrop just for itself.
    if (state == Backdrop::State::Useless && pace == Pace::Live) return false;
    if (state != Backdrop::State::Right) DrawBackdrop(views.first(world));
    // Must come after DrawBackdrop, which leaves only the still objects visible.
    cast->ShowOnly(Cast::Part::Moving);
    // The copy belongs to the window. A screenshot may have another size, and Draw would resize
    // the copy to fit it.
    WindowCopy* const copy = &screen == library->window ? backdropCopy.get() : nullptr;
    Draw(screen, views, Ogre::ColourValue::Black, {backdrop->Surface(*surfaces), world, copy});
    // Later drawings, such as those of textures, expect all objects.
    cast->ShowOnly(Cast::Part::All);
    return true;
}

// Draws the part of the world that doesn't move. This happens rarely, so it uses full detail.
void Drawing::DrawBackdrop(std::span<View* const> world) {
    // Renders the still objects twice, first for colours and then for depths. The usual detail
    // level is remembered, because the moving objects are drawn with it afterwards.
    const Shaders::Detail usual = std::exchange(detail, Shaders::Detail::Full);
    backdrop->Begin(*cast);
    // The copy shows the old backdrop, and Draw would put it back instead of the new one.
    if (backdropCopy) backdropCopy->Forget();
    cast->Dress(*surfaces, detail);
    cast->ShowOnly(Cast::Part::Still);
    Draw(backdrop->Colors(), world, Ogre::ColourValue::Black);
    cast->Dress(*surfaces, usual);
    detail = Shaders::Detail::Plain; // depths need no shadows
    Draw(backdrop->Depths(), world, Ogre::ColourValue::Black);
    detail = usual;
}

// Frames aren't run by Ogre's renderOneFrame, so its events are sent by hand. They also begin a
// new frame number, on which Ogre's caches depend.
void Drawing::FinishFrame(float seconds) {
    Ogre::FrameEvent event{seconds, seconds};
    library->root->_fireFrameRenderingQueued(event);
    library->root->_fireFrameEnded(event);
}

// Does as much as the time allows and returns true when the frame can be drawn. After more than a
// second of delay it returns true anyway, and the drawing itself has to create what is still
// missing.
bool Drawing::Prepare(Budget::Clock::time_point end) {
    constexpr std::chrono::seconds longest(1); // for a game that needs new textures all the time
    if (late && Budget::Clock::now() - *late > longest) return true;
    cast->Follow(*surfaces);
    for (const Camera* camera : Stage::Get().cameras)
        pictures->Announce(camera->target, Pictures::Alpha::Straight);
    for (const Painting& painting : paintings)
        pictures->Announce(painting.target, Pictures::Alpha::Straight);
    Budget budget(end, late.has_value());
    // The cast has its turn only once the pictures are complete.
    if (!pictures->Prepare(budget) || !cast->Prepare(budget)) return false;
    for (; !paintings.empty(); paintings.pop_front()) {
        // What isn't painted stays in the queue for the next call.
        if (!budget.Allows()) return false;
        PaintNow(paintings.front());
    }
    return PrepareBuffers(budget);
}

// Creates the depth buffers and shadows early: the library would create them all in the frame that draws.
bool Drawing::PrepareBuffers(Budget& budget) {
    // Each step first checks whether its result exists, so a call in the next frame continues
    // where this one stopped.
    for (const Camera* camera : Stage::Get().cameras) {
        if (!camera->target) continue;
        const Ogre::TexturePtr& texture = pictures->Find(camera->target, Pictures::Alpha::Straight);
        Ogre::RenderTarget& target = *texture->getBuffer()->getRenderTarget();
        if (target.getDepthBuffer()) continue;
        if (!budget.Allows()) return false;
        library->root->getRenderSystem()->setDepthBufferFor(&target);
    }
    // Also true without any cameras. Orthographic cameras need neither shadows nor a backdrop, so
    // both steps are skipped.
    if (std::ranges::all_of(Stage::Get().cameras, &Camera::orthographic)) return true;
    if (!hasShadows) {
        if (!budget.Allows()) return false;
        library->scene->getShadowTexture(0); // creates it
        hasShadows = true;
    }
    return PrepareBackdrop(budget);
}

bool Drawing::PrepareBackdrop(Budget& budget) {
    const auto showsWorld = [](const Camera* camera) {
        return !camera->target && !camera->widgets && !camera->orthographic;
    };
    // The same conditions under which DrawScreen can use a backdrop; otherwise its textures would
    // be created for nothing.
    if (Stage::Get().dynamicShadows || std::ranges::none_of(Stage::Get().cameras, showsWorld)) return true;
    const Ogre::uint32 width = library->window->getWidth();
    const Ogre::uint32 height = library->window->getHeight();
    if (!backdrop->HasSize(width, height)) {
        if (!budget.Allows()) return false;
        backdrop->Resize(width, height);
    }
    if (backdropCopy && !backdropCopy->HasSize(static_cast<int>(width), static_cast<int>(height))) {
        if (!budget.Allows()) return false;
        backdropCopy->Resize(static_cast<int>(width), static_cast<int>(height));
    }
    return true;
}

void Drawing::DrawFrame(float seconds, std::optional<Budget::Clock::time_point> end) {
    Ogre::FrameEvent event{seconds, seconds};
    library->root->_fireFrameStarted(event);
    // If the desktop has lost the window's old picture, nothing could be kept.
    if (end && !isExposed && !Prepare(*end)) {
        // Set only by the first unfinished frame, so that Prepare measures the whole delay.
        if (!late) late = Budget::Clock::now();
        return FinishFrame(seconds);
    }
    late.reset();
    // Paintings can be left over if the preparation was skipped or took too long.
    FinishPaintings();
    Update();
    // Comes before the window, whose objects may show these textures.
    DrawTextures();
    if (IsOutdated()) DrawScreen(*library->window, Pace::Live);
    FinishFrame(seconds);
    ForgetUnused(seconds);
}

// Paintings are still finished, so the queue can't grow while the window is hidden. The exposed
// flag stays as it is.
void Drawing::PassFrame(float seconds) {
    Ogre::FrameEvent event{seconds, seconds};
    library->root->_fireFrameStarted(event);
    late.reset();
    FinishPaintings();
    cast->Follow(*surfaces);
    FinishFrame(seconds);
    ForgetUnused(seconds);
}

void Drawing::ForgetUnused(float seconds) {
    pictures->ForgetUnused(seconds);
    surfaces->ForgetUnused(seconds);
}

// Draws without asking IsOutdated, so the window's own record of changes isn't touched.
Pixels Drawing::Shoot() {
    const Vector2 size = Application::Get().screenSize;
    const auto picture = std::make_shared<RenderTexture>(static_cast<int>(size.x), static_cast<int>(size.y));
    FinishPaintings();
    Update();
    DrawTextures();
    DrawScreen(TargetOf(picture), Pace::Patient);
    // Zero seconds, so that a screenshot doesn't advance time.
    FinishFrame(0);
    return Read(*picture);
}

void Drawing::Render(Camera& camera) {
    FinishPaintings();
    // A picture that is rendered only once can use full detail.
    Update(Shaders::Detail::Full, false);
    // Null if the cast has no view for this camera; its texture then keeps its content.
    View* const view = cast->Find(camera);
    if (!view) return;
    Draw(TargetOf(camera.target), std::span(&view, 1), Ogre::ColourValue::ZERO);
    // Start a new frame, because the library caches which lights reach which objects.
    FinishFrame(0);
}

Pixels Drawing::Read(const RenderTexture& texture) {
    // Otherwise a picture that is still waiting in the queue would be read with its old content.
    FinishPaintings();
    Pixels pixels(texture.Width(), texture.Height());
    // The box only points to the memory of the pixels, so the copy below writes straight into the
    // result.
    const Ogre::PixelBox box(static_cast<std::uint32_t>(pixels.width), static_cast<std::uint32_t>(pixels.height), 1,
                             Ogre::PF_BYTE_RGBA, pixels.bytes.data());
    // The texture must be owned by a shared pointer, or shared_from_this throws.
    pictures->Find(texture.shared_from_this(), Pictures::Alpha::Straight)->getBuffer()->blitToMemory(box);
    DivideByAlpha(pixels);
    return pixels;
}

}
