#include "base/engine/Photographer.h"

#include "base/core/Files.h"
#include "base/core/Log.h"
#include "base/core/Process.h"
#include "base/core/ThreadPool.h"
#include "base/engine/backend/PictureFiles.h"

namespace tolvex {

DESCRIBE(Photographer) {
    d.Base<Component>();
}

void Photographer::Take(Order order) {
    orders.push_back(std::move(order));
    if (orders.size() == 1) StartRoutine(Work());
}

Routine Photographer::Work() {
    for (; !orders.empty(); orders.pop_front()) {
        const Order order = orders.front();
        SceneObject* const model = order.make ? order.make() : nullptr;
        if (!model) {
            order.done(nullptr);
            continue;
        }
        studio.emplace(order.studio);
        studio->Invite(model);
        const auto picture = std::make_shared<RenderTexture>(order.width, order.height);
        picture->everyFrame = false;
        studio->SetPicture(picture);
        co_await NextFrame();
        if (order.pose && studio->Model()) order.pose(*studio->Model());
        co_await NextFrame();
        studio->GetCamera().Render();
        co_await NextFrame();
        const auto texture = std::make_shared<Texture>(picture->Read());
        if (!order.file.empty()) Keep(texture->Read(), order.file);
        co_await NextFrame();
        studio.reset();
        order.done(texture);
    }
}

void Photographer::Keep(Pixels pixels, std::filesystem::path file) {
    Process::Get<ThreadPool>().Run([pixels = std::move(pixels), file = std::move(file)](const std::stop_token&) {
        Files::Write(file, WritePng(pixels));
    });
}

}
