// Writes a room's template: ambient light, fog, lamps, and objects hanging from the ceiling.
#include "Room.h"

#include "tools/furniture/Reading.h"

#include <algorithm>
#include <cmath>
#include <sstream>

namespace tolvex {

namespace {

std::ostream& operator<<(std::ostream& text, Vector3 numbers) {
    return text << numbers.x << ' ' << numbers.y << ' ' << numbers.z;
}

// A colour and its strength, as listed in a description's `light`.
struct Shine {
    // Copied into the template as it was written, without a check.
    std::string color;
    float strength;
};

struct Lamp {
    std::string name;
    Vector3 position;
    Vector3 rotation;
    Shine shine;
    float range;
    float angle = 0; // 0: shines in all directions
    bool shadows = false;
};

// The angle alone decides the type: above 0 the lamp is a spot and writes its angle, otherwise it
// is a point light.
std::ostream& operator<<(std::ostream& text, const Lamp& lamp) {
    text << "    " << lamp.name << "Light: { is: Light, type: " << (lamp.angle > 0 ? "Spot" : "Point")
         << ", position: " << lamp.position << ", rotation: " << lamp.rotation << ", color: " << lamp.shine.color
         << ", intensity: " << lamp.shine.strength << ", range: " << lamp.range;
    if (lamp.angle > 0) text << ", spotAngle: " << lamp.angle;
    if (lamp.shadows) text << ", shadows: true";
    return text << " }\n";
}

}

// Call MakeMesh first: it fills the list of materials, which holds only the fixtures' one before
// that.
std::string Room::MakeTemplate(const std::string& name) const {
    std::ostringstream text;
    // Four significant digits, so 12.3456 becomes 12.35. This also holds for the methods below, as
    // they write to the same stream.
    text.precision(4);
    const auto air = ReadWords(said["air"], 5); // light from above and below, and the fog's colour, start and end
    text << name << ":\n  is: Surroundings\n  above: " << air[0] << "\n  below: " << air[1] << "\n  fog: " << air[2]
         << "\n  fogStart: " << air[3] << "\n  fogEnd: " << air[4]
         << "\n  children:\n    room: { is: MeshRenderer, mesh: Rooms/" << name << "Room, ";
    WriteMaterials(text);
    text << ", castShadows: false }\n";
    WriteLamps(text);
    WriteHanging(text);
    return text.str();
}

// Leaves out surroundings, lamps and hanging objects, but lists the same materials.
std::string Room::MakeModelTemplate(const std::string& name) const {
    std::ostringstream text;
    text << name << ": { is: MeshRenderer, mesh: Rooms/Models/" << name << "Room, ";
    WriteMaterials(text);
    text << " }\n";
    return text.str();
}

void Room::WriteMaterials(std::ostream& text) const {
    text << "materials: [";
    // The order must stay that of PartOf, because each position is the number of a part in the
    // mesh.
    for (std::size_t i = 0; i < materials.size(); ++i)
        text << (i ? ", " : "") << materials[i];
    text << ']';
}

void Room::WriteLamps(std::ostream& text) const {
    const auto light = ReadWords(said["light"], 6);
    // The six words form three pairs, so shine(1) reads words 2 and 3. A strength that isn't a
    // number makes std::stof throw.
    const auto shine = [&](std::size_t i) { return Shine{light[i * 2], std::stof(light[i * 2 + 1])}; };
    const Shine above = shine(0);
    const Shine lamps = shine(1);
    const Shine wall = shine(2);
    const float across = float(width) / 2;
    const float along = float(depth) / 2;
    // Depth counts more than width. A room of 12 by 10 gives the larger of 14 and 16.8, and so a
    // lamp height of about 5.4.
    const float size = std::max(float(width) + 2, (float(depth) + 2) * 1.4F);
    const float top = std::max(5.2F, size * 0.32F);
    // Shines from the front; otherwise, the floor would reflect it into the camera.
    const float lean = 0.34F;
    // The lamp is moved forward by top * lean and tilted by the matching angle, about 71 degrees
    // down. Its beam thus meets the floor 0.8 in front of the middle at whatever height it hangs.
    text << Lamp{"main",
                 {across - size * 0.05F, top, along - top * lean - 0.8F},
                 {90 - std::atan(lean) * 180 / Pi, 0, 0},
                 above,
                 top * 2.8F,
                 124,
                 true};
    // One lamp up to a width of 6, two from 7, and three from 14.
    const int count = std::clamp(width / 7 + 1, 1, 3);
    for (int i = 0; i < count; ++i) {
        // Each lamp hangs in the middle of an equal share: two lamps in a width of 12 are at 3 and
        // 9.
        const float x = float(width) * (float(i) + 0.5F) / float(count);
        text << Lamp{"lamp" + std::to_string(i + 1), {x, 4.8F, float(depth) * 0.62F}, {82, 0, 0}, lamps, 11, 124};
    }
    // Takes the main lamp's colour, but a fixed strength.
    text << Lamp{"front", {across + 3, 6.5F, -6}, {30, -12, 0}, {above.color, 1.2F}, size * 1.25F, 96};
    if (said["ground"])
        text << Lamp{"outer",    {across, 9, float(depth) + lane + 0.5F},
                     {24, 0, 0}, {said["outside"].as<std::string>("9FB8F0"), 2.4F},
                     46,         128};
    const int behind = width > 14 ? 2 : 1;
    for (int i = 0; i < behind; ++i) {
        const float x = float(width) * (float(i) + 0.5F) / float(behind);
        // No angle is given, so these shine in all directions.
        text << Lamp{"wall" + std::to_string(i + 1), {x, height * 0.72F, float(depth) - 1.6F}, {}, wall, 15};
    }
}

// Uses an even number, so that no lamp hides what hangs in the middle of the wall.
void Room::WriteHanging(std::ostream& text) const {
    if (!said["hang"]) return;
    const auto hang = ReadWords(said["hang"], 2); // a template and its height
    // A width of 12 gives 4 objects, at 1.5, 4.5, 7.5 and 10.5. Even the narrowest room gets two.
    const int count = std::max(1, (width + 4) / 8) * 2;
    for (int i = 0; i < count; ++i)
        text << "    hanging" << i + 1 << ": { use: " << hang[0] << ", position: "
             << Vector3(float(width) * (float(i) + 0.5F) / float(count), std::stof(hang[1]), float(depth) - 0.2F)
             << " }\n";
}

}
