#pragma once

#include "base/core/Completion.h"
#include "base/engine/Component.h"
#include "base/engine/Studio.h"

#include <deque>
#include <filesystem>
#include <functional>
#include <optional>

namespace tolvex {

// Renders pictures one after another. Each takes five frames, to keep every frame short: create the model, pose it,
// render it, read it back, and remove it while a thread writes the file.
class Photographer : public Component {
public:
    struct Order {
        std::string studio = "Studio/Face";
        int width = 350;
        int height = 350;
        std::function<SceneObject*()> make; // null result: there will be no picture
        std::function<void(SceneObject&)> pose;
        std::filesystem::path file;                // a PNG file; empty: not saved
        Completion<std::shared_ptr<Texture>> done; // null if there is no picture
    };
    void Take(Order order);
    bool IsBusy() const { return !orders.empty(); }

    // Tells all waiting callers that there is no picture.
    void Hidden() override;

    DESCRIBED(Photographer)

private:
    // Null if there is no model.
    std::shared_ptr<RenderTexture> Begin(const Order& order);
    Routine Work();
    Routine Photograph(Order order);
    static void Keep(Pixels pixels, std::filesystem::path file);

    std::deque<Order> orders; // the first one is in progress
    std::optional<Studio> studio;
};

}
