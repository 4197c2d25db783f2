// The scenery behind the walls.
#include "Room.h"

#include "tools/furniture/Reading.h"

#include <algorithm>
#include <cmath>
#include <sstream>

namespace tolvex {

// Objects standing or hanging behind the wall. Positions are relative to the center of the back wall.
void Room::AddBeside(const YAML::Node& thing) {
    // The lane lies between the free cells and the wall, so with width 12 and depth 10 the origin
    // is (6, 0, 11).
    const Vector3 wall(float(width) / 2, 0, float(depth) + lane);
    const int repeat = thing["repeat"].as<int>(1);
    for (int i = 0; i < repeat; ++i)
        AddFixture(thing["use"].as<std::string>(),
                   {wall + ReadThree(thing["at"]) + ReadThree(thing["step"]) * float(i),
                    Quaternion::FromEuler({0, thing["turn"].as<float>(0), 0})},
                   thing["colors"]);
}

// The ground behind the walls, with streets and moving cars.
void Room::AddGround() {
    // AddHouses draws from the same `dice` afterwards, so changing how many numbers the cars take
    // also changes the houses.
    if (!said["ground"]) return;
    std::istringstream words(said["ground"].as<std::string>());
    float up = 0;
    int streets = 0;
    std::string finish;
    words >> up >> streets;
    // The finish is the whole rest of the text, because it can contain spaces.
    std::getline(words >> std::ws, finish);
    const float wall = float(depth) + lane;
    const float middle = float(width) / 2;
    const UiColor made = workshop.Finishes().Of(finish);
    constexpr float tile = 5;
    const float outside = middle + lane + 0.3F;
    // Rows run from far behind towards the camera. The last one with z > wall + tile has z = wall
    // + 5.3 and ends 0.3 behind the wall, so it may cover the full width. Nearer rows start at
    // `outside` and leave the room itself free.
    for (float z = wall + 70 + 0.3F; z > -tile; z -= tile)
        for (float x = z > wall + tile ? tile / 2 : outside + tile / 2; x < middle + 60; x += tile)
            for (const float side : {-1.F, 1.F})
                AddFlat({middle + side * x, up, z - tile / 2}, {tile, tile}, made);
    for (int i = 0; i < streets; ++i) {
        const float z = wall + 9 + 13 * float(i);
        for (float x = -30; x < float(width) + 30; x += Random(dice, 2, 6)) {
            const bool coming = Random(dice, 0, 1) < 0.5F;
            AddMade({0.7F, 0.06F, 0.3F}, {{x, up + 0.5F, z + (coming ? 1.4F : -1.4F)}, {}},
                    coming ? "light FFE9C0" : "light FF3A20");
        }
    }
}

// Houses at night behind the walls. Distant ones are hazier.
void Room::AddHouses(const YAML::Node& houses) {
    const auto tall = ReadNumbers(houses["tall"]);
    const auto away = ReadNumbers(houses["away"]);
    const float ground = houses["ground"].as<float>(0);
    const float storey = houses["storey"].as<float>(2.6F);
    const int count = houses["count"].as<int>();
    constexpr float windows = 24; // per texture, horizontally and vertically
    for (int i = 0; i < count; ++i) {
        const float far = Random(dice, away[0], away[1]);
        // The range widens with distance: width 10 and far 40 give 45 to either side of the
        // middle.
        const float spread = float(width) / 2 + far * 0.9F + 4;
        const Vector3 size(Random(dice, 6, 11), Random(dice, tall[0], tall[1]), Random(dice, 6, 10));
        // Each house stays at the center of its own share of the range. `far` is the distance to
        // its front, so half its depth is added.
        const Vector3 at(float(width) / 2 + Lerp(-spread, spread, (float(i) + 0.5F) / float(count)),
                         ground + size.y / 2, float(depth) + lane + far + size.z / 2);
        AddFlat(at + Vector3(0, size.y / 2, 0), {size.x, size.z}, workshop.Finishes().Of("house"));
        // Starts at a whole window of the texture, so that none is cut at the edge: 7.6 becomes
        // 7/24.
        const float left = std::floor(Random(dice, 0, windows)) / windows;
        const float top = std::floor(Random(dice, 0, windows)) / windows;
        // A height of 13 with storeys of 2.6 shows 5 rows, and even a very low house shows one.
        const float rows = std::max(1.F, std::round(size.y / storey)) / windows;
        // The haze factor is 1 up to a distance of 16.5, about 0.6 at 60, and 0.4 from 82.5 on.
        const float bright = Random(dice, 0.75F, 1) * std::clamp(1.15F - far / 110, 0.4F, 1.F);
        city.made = UiColor(Color(bright, bright, bright));
        // Only the front and the two sides are made, since the camera looks from the front.
        for (const float turn : {0.F, -90.F, 90.F}) {
            const float wide = turn == 0 ? size.x : size.z;
            Piece side;
            side.made = city.made;
            side.AddPrint({wide, size.y}, {left, top, std::max(1.F, std::round(wide / storey / 0.8F)) / windows, rows},
                          0);
            const Vector3 out =
                turn == 0 ? Vector3(0, 0, -size.z / 2) : Vector3((turn < 0 ? 1.F : -1.F) * size.x / 2, 0, 0);
            city.Join(side, {at + out, Quaternion::FromEuler({0, turn, 0}), {1, 1, 1}});
        }
    }
}

}
