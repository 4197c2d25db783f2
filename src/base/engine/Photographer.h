#pragma once

#include "base/core/Completion.h"
#include "base/engine/Component.h"
#include "base/engine/Studio.h"

#include <deque>
#include <filesystem>
#include <functional>
#include <optional>

namespace tolvex {

// Takes pictures one after the other. Each takes five frames, so that none of them is held up: the model is made, poses, is
// drawn, is read back, and leaves while a thread writes the file.
class Photographer : public Component {
public:
    struct Order {
        std::string studio = "Studio/Face";
        int width = 350;
        int height = 350;
        std::function<SceneObject*()> make; // null: there will be no picture
        std::function<void(SceneObject&)> pose;
        std::filesystem::path file;                // a PNG; empty: nobody keeps it
        Completion<std::shared_ptr<Texture>> done; // null when there is no picture
    };
    void Take(Order order);
    bool IsBusy() const { return !orders.empty(); }

    // Whoever waits for a picture hears that there is none.
    void Hidden() override;

    DESCRIBED(Photographer)

private:
    // Null when nobody comes.
    std::shared_ptr<RenderTexture> Begin(const Order& order);
    Routine Work();
    static void Keep(Pixels pixels, std::filesystem::path file);

    std::deque<Order> orders; // the first is being worked on
    std::optional<Studio> studio;
};

}
