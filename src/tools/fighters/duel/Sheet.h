#pragma once

#include "base/engine/Mesh.h"
#include "base/engine/Texture.h"
#include "tools/fighters/duel/Fighter.h"

namespace tolvex {

// A part of a fighter, with a colour for each part of its mesh.
struct Suit {
    std::shared_ptr<Mesh> mesh;
    std::vector<Color> colors;
};

struct View {
    float yaw = -80, pitch = 7;
    Vector3 middle{0, 0.9F, 0};
    float height = 2.0F; // in metres
};

// Renders small pictures of fighters side by side, without a window.
class Sheet {
public:
    Sheet(int columns, int rows, int width, int height);
    // Starts the next picture, which only shows the floor.
    void Begin(int column, int row, View view);
    void Draw(const Suit& suit, const Anatomy& anatomy, const Placed& placed);
    // Draws an object with coloured corners. `bones` are its matrices.
    void Draw(const Mesh& mesh, const std::vector<Rows>& bones);
    // Shows the animation's progress at the bottom.
    void Bar(float part, Color color);
    void Save(const std::string& file) const;

private:
    struct Corner {
        float x, y, z;
        Vector3 normal;
    };
    // Calls `draw` for each pixel of a triangle with its distance and the weights of the second and third corner.
    template<class Draw>
    void Fill(const Corner& a, const Corner& b, const Corner& c, Draw draw);
    void Triangle(const Corner& a, const Corner& b, const Corner& c, Color color);
    void Shadow(const Corner& a, const Corner& b, const Corner& c);
    Corner Project(Vector3 place, Vector3 normal = {}) const;

    int columns, rows, width, height;
    int left = 0, top = 0;
    View view;
    Quaternion turn;
    std::vector<Color> picture;
    std::vector<float> depth;
    std::vector<bool> shadow;
};

}
