/*
 * Mirrors the components on the stage as objects in Ogre's scene and decides which of them the
 * next rendering shows. Follow adds and removes counterparts, Prepare uploads meshes as far as the
 * budget allows, and Update passes on the changes. Visibility depends on three shared states,
 * `joins`, `shown` and `entered`, and ChooseVisible has to run after a change to one of them.
 * Watch reduces what a view shows to a fingerprint.
 */
#include "base/engine/backend/drawing/Cast.h"

#include "base/engine/SceneObject.h"
#include "base/engine/World.h"

#include <algorithm>

namespace tolvex {

namespace {

// Creates and removes the rendered counterparts of visible components. `make` returns null for other kinds.
template<class Drawn, class Shown, class Make>
void Match(std::map<const Component*, std::unique_ptr<Drawn>>& drawn, const std::vector<Shown*>& stage, Make make) {
    // Old entries go first. The keys are addresses, so a new component at the address of a deleted
    // one would otherwise count as already drawn.
    std::erase_if(drawn, [](const auto& entry) {
        const auto& owner = entry.second->Owner();
        return !owner || !owner->ActiveAndEnabled();
    });
    for (Shown* shown : stage)
        if (!drawn.contains(shown))
            if (auto counterpart = make(*shown)) drawn.emplace(shown, std::move(counterpart));
}

// Without a studio, all components count.
bool IsIn(const SceneObject* studio, const Component& component) {
    const SceneObject* object = studio ? &component.Object() : nullptr;
    // Climbs until it meets the studio or runs out of parents, so the studio object itself counts
    // as inside. Without a studio, both sides of the comparison are null and the result is true.
    while (object && object != studio)
        object = object->Parent();
    return object == studio;
}

}

void Cast::Follow(Surfaces& surfaces) {
    const Stage& stage = Stage::Get();
    Match(bodies, stage.renderers, [&](Renderer& renderer) -> std::unique_ptr<Body> {
        auto* const mesh = dynamic_cast<MeshRenderer*>(&renderer);
        if (!mesh) return nullptr;
        const bool needsCoarse = stage.NeedsCoarseMeshes() && !dynamic_cast<const SkinnedRenderer*>(mesh);
        // Skinned meshes are announced as fine even if the stage needs coarse ones. Prepare waits
        // for the announced meshes.
        Mesh::Announce(mesh->mesh.Path(), needsCoarse ? Mesh::Detail::Coarse : Mesh::Detail::Fine);
        for (const auto& material : mesh->materials)
            if (material) surfaces.Announce(*material.Get());
        return std::make_unique<Body>(*mesh, scene);
    });
    Match(clouds, stage.renderers, [this](Renderer& renderer) {
        auto* const effect = dynamic_cast<ParticleEffect*>(&renderer);
        return effect ? std::make_unique<Cloud>(*effect, scene) : nullptr;
    });
    Match(lamps, stage.lights, [this](const Light& light) { return std::make_unique<Lamp>(light, scene); });
    Match(views, stage.cameras, [this](const Camera& camera) { return std::make_unique<View>(camera, scene); });
    for (const Camera* camera : stage.cameras)
        if (camera->widgets) surfaces.Announce(*camera->widgets);
}

bool Cast::Prepare(Budget& budget) {
    if (!Mesh::AreAnnouncedLoaded(budget.End())) return false;
    for (const auto& [owner, body] : bodies) {
        if (body->IsPrepared()) continue;
        // Asked only for bodies that still need an upload, so that prepared ones don't use up the
        // one step that a late budget grants.
        if (!budget.Allows()) return false;
        body->Prepare(meshes);
    }
    Mesh::ForgetAnnounced();
    return true;
}

void Cast::Update(Surfaces& surfaces, Shaders::Detail detail, bool mayJoin) {
    // Rendering may have ended inside a studio. This also lights the lamps for the normal cameras
    // again.
    Enter(nullptr);
    std::vector<const SceneObject*> studios;
    for (const Camera* camera : Stage::Get().cameras)
        if (camera->studio) studios.push_back(camera->studio.Get());
    for (const auto& [owner, body] : bodies) {
        body->Update(meshes, surfaces, detail);
        // Must be known before the blocks are updated, because a body in a studio can't be joined.
        body->isInStudio =
            std::ranges::any_of(studios, [&](const SceneObject* studio) { return IsIn(studio, *owner); });
    }
    const LampLight light(Stage::Get().lights);
    lampLight.Follow(light.State());
    joins = mayJoin && lampLight.IsAtRest();
    if (joins) blocks.Update(bodies, surfaces, light);
    for (const auto& [owner, cloud] : clouds)
        cloud->Update(surfaces);
    for (const auto& [owner, lamp] : lamps)
        lamp->Update();
    for (const auto& [owner, view] : views)
        view->Update(surfaces);
    // Needed even if Enter had nothing to do, because `joins` and the state of the bodies may have
    // changed.
    ChooseVisible();
}

std::vector<View*> Cast::ViewsOf(const RenderTexture* target) const {
    std::vector<View*> found;
    // `at` throws for a camera without a view, so Follow must have run since the camera came on
    // stage.
    for (const Camera* camera : Stage::Get().cameras)
        if (camera->target.get() == target) found.push_back(views.at(camera).get());
    // Cameras of equal depth keep their stage order: depths 1, 0, 1 give the second, the first,
    // then the third.
    std::ranges::stable_sort(found, {}, [](const View* view) { return view->Owner()->depth; });
    return found;
}

View* Cast::Find(const Camera& camera) const {
    const auto found = views.find(&camera);
    return found == views.end() ? nullptr : found->second.get();
}

void Cast::Dress(Surfaces& surfaces, Shaders::Detail detail) {
    for (const auto& [owner, body] : bodies)
        body->Dress(surfaces, detail);
}

void Cast::ShowOnly(Part part) {
    shown = part;
    ChooseVisible();
}

void Cast::Enter(const SceneObject* studio) {
    if (entered == studio) return;
    entered = studio;
    ChooseVisible();
    for (const auto& [owner, lamp] : lamps)
        lamp->SetLit(IsIn(studio, *owner));
}

void Cast::ChooseVisible() {
    const bool inBlocks = ShowsBlocks();
    blocks.SetVisible(inBlocks);
    for (const auto& [owner, body] : bodies) {
        // While blocks are shown, the bodies that can be part of one are hidden, or they would be
        // drawn twice. For the backdrop passes, `onBackdrop` alone splits the bodies into two
        // groups.
        const bool isShown =
            shown == Part::All ? !inBlocks || !body->CanBeJoined() : body->onBackdrop == (shown == Part::Still);
        body->setVisible(isShown && IsIn(entered, *owner));
    }
    // Particles are never part of the backdrop.
    for (const auto& [owner, cloud] : clouds)
        cloud->setVisible(shown != Part::Still && IsIn(entered, *owner));
}

const Surroundings& Cast::SurroundingsOf(const SceneObject* studio, LayerMask seen) {
    static const Surroundings usual;
    const auto& stage = Stage::Get().surroundings;
    const auto found = std::ranges::find_if(stage.rbegin(), stage.rend(), [&](const Surroundings* one) {
        return (MaskOf(one->Object().GetLayer()) & seen) != 0 && IsIn(studio, *one);
    });
    return found == stage.rend() ? usual : **found; // the latest one
}

void Cast::Watch(View& view) const {
    const SceneObject* const studio = view.Owner()->studio.Get();
    const LayerMask layers = view.Owner()->layers;
    const auto isSeen = [&](const auto& entry) {
        // Clouds get these flags from their layer in Cloud::Update, so Watch relies on a preceding
        // Update.
        return (entry.second->getVisibilityFlags() & layers) != 0 && IsIn(studio, *entry.first);
    };
    const bool showsParticles =
        std::ranges::any_of(clouds, [&](const auto& entry) { return !entry.second->IsEmpty() && isSeen(entry); });
    view.showsObjects = showsParticles || std::ranges::any_of(bodies, isSeen);

    Fingerprint now;
    view.AddTo(now);
    view.AddWidgetsTo(now);
    if (view.showsObjects) {
        // The view has already added itself, so no views are passed and only lamps and
        // surroundings count here.
        now.Add(Scenery({}));
        now.Add(joins);
        // In these cases a body looks different once it rests, so coming to rest must change the
        // fingerprint too.
        const bool isDrawnDifferentlyAtRest = joins || !Stage::Get().dynamicShadows;
        // Objects of other layers may cast shadows.
        for (const auto& [owner, body] : bodies) {
            if (!IsIn(studio, *owner)) continue;
            body->AddLookTo(now);
            if (isDrawnDifferentlyAtRest) now.Add(body->IsStill());
        }
    }
    // The frame number differs in each frame, so the content never counts as unchanged.
    if (showsParticles) now.Add(World::Current().GetTime().FrameNumber()); // they always move
    view.content.Follow(now);
}

Fingerprint Cast::Scenery(std::span<View* const> seen) const {
    Fingerprint sum;
    for (const View* view : seen)
        view->AddTo(sum);
    // Lamps of all studios count, so a change to one of them affects the sum for unrelated views
    // too.
    for (const auto& [owner, lamp] : lamps)
        lamp->AddTo(sum);
    for (const Surroundings* air : Stage::Get().surroundings) {
        sum.Add(std::array{air->above, air->below, air->fog});
        sum.Add(std::array{air->fogStart, air->fogEnd});
    }
    return sum;
}

}
