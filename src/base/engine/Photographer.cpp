/*
 * Works through a queue of picture orders, one at a time. Take starts the Work routine for the
 * first order, and Work awaits Photograph for each order in turn. The studio exists only while a
 * picture is being made, and is reset after each one and when the component is hidden.
 */
#include "base/engine/Photographer.h"

#include "base/core/Files.h"
#include "base/core/Log.h"
#include "base/core/Process.h"
#include "base/core/ThreadPool.h"
#include "base/engine/Stage.h"
#include "base/engine/backend/PictureFiles.h"

namespace tolvex {

DESCRIBE(Photographer, Component) {}

void Photographer::Take(Order order) {
    if (!ActiveAndEnabled()) return; // tells the caller that there is no picture
    orders.push_back(std::move(order));
    // With more than one order, Work is already running and will reach this one.
    if (orders.size() == 1) StartRoutine(Work());
}

void Photographer::Hidden() {
    studio.reset();
    const auto dropped = std::exchange(orders, {}); // their callers may order again
}

std::shared_ptr<RenderTexture> Photographer::Begin(const Order& order) {
    SceneObject* const model = order.make ? order.make() : nullptr;
    if (!model) return nullptr;
    try {
        studio.emplace(order.studio);
    } catch (const std::exception& error) {
        Log::ex(error.what(), error, LogGroup::Assets);
        // The studio has not taken over the model yet, so nothing else would remove it.
        model->Destroy();
        return nullptr;
    }
    studio->Invite(model);
    auto picture = std::make_shared<RenderTexture>(order.width, order.height);
    picture->everyFrame = false;
    studio->SetPicture(picture);
    return picture;
}

Routine Photographer::Work() {
    while (!orders.empty()) {
        try {
            co_await Photograph(orders.front());
        } catch (...) { // the other orders don't depend on this one
            LogCaughtError("a picture");
            studio.reset();
        }
        // Hidden may have emptied the queue while the picture was in progress.
        if (!orders.empty()) orders.pop_front();
    }
}

// Takes the order by value, because Hidden can destroy the queued one while this routine waits.
Routine Photographer::Photograph(Order order) {
    const auto picture = Begin(order);
    if (!picture) {
        order.done(nullptr);
        co_return;
    }
    co_await NextFrame();
    if (order.pose && studio->Model()) order.pose(*studio->Model());
    // Waits at least one frame after posing, and longer while the stage is still preparing.
    do {
        co_await NextFrame();
    } while (Stage::Get().IsPreparing());
    studio->GetCamera().Render();
    co_await NextFrame();
    const Pixels pixels = picture->Read();
    if (!order.file.empty()) Keep(pixels, order.file);
    co_await NextFrame();
    studio.reset();
    order.done(std::make_shared<Texture>(pixels));
}

// Both values move into the task, so the thread needs nothing from this component.
void Photographer::Keep(Pixels pixels, std::filesystem::path file) {
    Process::Get<ThreadPool>().Run([pixels = std::move(pixels), file = std::move(file)](const std::stop_token&) {
        Files::Write(file, WritePng(pixels));
    });
}

}
