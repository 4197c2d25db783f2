#include "Room.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <sstream>

namespace tolvex {

namespace {

constexpr float lane = 1;

std::vector<float> Numbers(const YAML::Node& node) {
    std::istringstream words(node.as<std::string>());
    std::vector<float> numbers;
    for (float number = 0; words >> number;)
        numbers.push_back(number);
    if (!words.eof() || numbers.empty()) throw std::runtime_error("these are no numbers: " + node.as<std::string>());
    return numbers;
}

std::vector<std::string> Words(const YAML::Node& node) {
    std::istringstream text(node.as<std::string>(""));
    std::vector<std::string> words;
    for (std::string word; text >> word;)
        words.push_back(word);
    return words;
}

Quaternion Turned(float x, float y) {
    return Quaternion::FromEuler({x, y, 0});
}

std::string Text(Vector3 v) {
    std::ostringstream text;
    text.precision(4);
    text << v.x << ' ' << v.y << ' ' << v.z;
    return text.str();
}

}

Room::Room(const YAML::Node& description, Workshop& workshop, Workshop::Detail detail)
    : said(description),
      workshop(workshop),
      detail(detail),
      width(int(Numbers(said["free"]).front())),
      depth(int(Numbers(said["free"]).back())),
      height(said["height"].as<float>()) {
    if (said["without"]) corner = {Numbers(said["without"]).front(), Numbers(said["without"]).back()};
    const float far = float(depth) + lane;
    const float right = float(width) + lane;
    workshop.Begin(said, said["tier"].as<int>());
    walls = {{"left", {-lane, 0, -2}, -90, far + 2},
             {"back", {-lane, 0, far}, 0, right + lane},
             {"right", {right, 0, far}, 90, far + 2}};
}

float Room::Random(float from, float to) {
    return from + (to - from) * float(dice() % 10007) / 10006.F;
}

bool Room::IsFree(int x, int z) const {
    const bool inCorner = x >= width - int(corner.x) && z >= depth - int(corner.y);
    return x >= 0 && z >= 0 && x < width && z < depth && !inCorner;
}

std::size_t Room::Surface(const std::string& text) {
    static const std::map<std::string, std::string> known{
        {"bricks", "BrickWall"},    {"concrete", "ConcreteFloor"}, {"rubber", "RubberFloor"}, {"planks", "WoodFloor"},
        {"steel", "PaintedSteel"},  {"tiles", "TiledWall"},        {"sheet", "SheetMetal"},   {"marble", "Marble"},
        {"plaster", "PlasterWall"}, {"canvas", "RingCanvas"}};
    std::istringstream words(text);
    std::string kind;
    std::string color;
    words >> kind >> color;
    if (!known.contains(kind)) throw std::runtime_error("no surface is called " + kind);
    shell.color = *Color::FromText(color);
    return PartOf("Materials/" + known.at(kind));
}

std::size_t Room::PartOf(const std::string& material) {
    const auto found = std::ranges::find(materials, material);
    if (found != materials.end()) return std::size_t(found - materials.begin());
    materials.push_back(material);
    return materials.size() - 1;
}

void Room::AddMade(Vector3 size, const MeshBuilder::Place& place, const std::string& finish) {
    Piece piece;
    piece.made = workshop.Finishes().Of(finish);
    piece.longestEdge = 1.2F;
    piece.AddBox(size, 0);
    fixtures.Join(piece, {place.position, place.rotation, {1, 1, 1}});
}

void Room::AddFixture(const std::string& name, const MeshBuilder::Place& place, const YAML::Node& colors) {
    YAML::Node thing;
    thing["colors"] = colors && colors.IsMap() ? colors : said["colors"];
    thing["shapes"][0]["use"] = name;
    Piece piece;
    piece.mesh = workshop.Make(thing, said["tier"].as<int>(), detail);
    fixtures.Join(piece, {place.position, place.rotation, {1, 1, 1}});
}

void Room::AddFlat(Vector3 middle, Vector2 size, UiColor made) {
    Piece line;
    line.made = made;
    line.AddPrint(size, {}, 0);
    fixtures.Join(line, {middle, Turned(90, 0), {1, 1, 1}});
}

void Room::AddFloor() {
    const std::size_t free = Surface(said["free floor"].as<std::string>());
    const Color freeColor = shell.color;
    const std::size_t round = Surface(said["floor"].as<std::string>());
    const Color roundColor = shell.color;
    const UiColor line = workshop.Finishes().Of(said["line"].as<std::string>("paint D9DEE6 0.3"));
    for (int z = -4; z <= depth; ++z)
        for (int x = -1; x <= width; ++x) {
            shell.part = IsFree(x, z) ? free : round;
            shell.color = IsFree(x, z) ? freeColor : roundColor;
            shell.place = {{float(x) + 0.5F, 0, float(z) + 0.5F}, {}};
            shell.AddPlane({1, 1});
            // A line round all that is free.
            if (x < width && IsFree(x, z) != IsFree(x + 1, z))
                AddFlat({float(x + 1), 0.004F, float(z) + 0.5F}, {0.07F, 1.07F}, line);
            if (z < depth && IsFree(x, z) != IsFree(x, z + 1))
                AddFlat({float(x) + 0.5F, 0.004F, float(z + 1)}, {1.07F, 0.07F}, line);
        }
}

// The corner that is not free is built over; the lane runs round it.
void Room::AddCorner() {
    if (corner.x <= 0) return;
    const Vector3 middle(float(width) + lane - corner.x / 2, height / 2, float(depth) + lane - corner.y / 2);
    shell.part = Surface(said["corner walls"].as<std::string>(said["walls"].as<std::string>()));
    shell.longestEdge = 0.8F;
    shell.place = {middle, {}};
    shell.AddBox({corner.x, height, corner.y}, 0.02F);
    if (said["corner"]) AddFixture(said["corner"].as<std::string>(), {{middle.x, 0, middle.z - corner.y / 2}, {}});
}

void Room::AddPanel(const Wall& wall, Span along, Span up) {
    if (along.right - along.left < 0.01F || up.right - up.left < 0.01F) return;
    if (!said["walls"]) return;
    const Quaternion turn = Turned(0, wall.turn);
    shell.longestEdge = 0.8F;
    shell.place = {wall.begin + turn * Vector3((along.left + along.right) / 2, (up.left + up.right) / 2, 0),
                   turn * Turned(-90, 0)};
    shell.AddPlane({along.right - along.left, up.right - up.left});
}

void Room::AddWindow(const Wall& wall, Span along) {
    const auto opening = Numbers(said["window"]); // sill, head, and the size of a pane
    const Quaternion turn = Turned(0, wall.turn);
    const auto bar = [&](Vector3 size, float x, float y) {
        AddMade(size, {wall.begin + turn * Vector3(x, y, 0.06F), turn}, "sash");
    };
    const float middle = (along.left + along.right) / 2;
    const float wide = along.right - along.left;
    const float tall = opening[1] - opening[0];
    const int columns = std::max(1, int(std::lround(wide / opening[2])));
    const int rows = std::max(1, int(std::lround(tall / opening[3])));
    for (int i = 0; i <= columns; ++i) {
        const bool edge = i == 0 || i == columns;
        bar({edge ? 0.1F : 0.05F, tall, edge ? 0.2F : 0.06F}, along.left + wide * float(i) / float(columns),
            opening[0] + tall / 2);
    }
    for (int i = 0; i <= rows; ++i) {
        const bool edge = i == 0 || i == rows;
        bar({wide + 0.1F, edge ? 0.1F : 0.05F,
             i == 0 ? 0.36F
             : edge ? 0.2F
                    : 0.06F},
            middle, opening[0] + tall * float(i) / float(rows));
    }
}

void Room::AddRails(const Wall& wall) {
    const Quaternion turn = Turned(0, wall.turn);
    for (const YAML::Node& rail : said["rails"]) {
        // Height, how broad, how thick, and what of.
        std::istringstream words(rail.as<std::string>());
        float up = 0;
        float broad = 0;
        float thick = 0;
        std::string finish;
        words >> up >> broad >> thick;
        std::getline(words >> std::ws, finish);
        AddMade({wall.length, broad, thick}, {wall.begin + turn * Vector3(wall.length / 2, up, -thick / 2), turn},
                finish);
    }
}

// What stands along a wall is spread evenly. A window opens the wall, `bare` leaves it bare.
void Room::AddWall(const Wall& wall) {
    const Quaternion turn = Turned(0, wall.turn);
    auto things = Words(said[wall.name]);
    if (things.empty()) things = {"bare"};
    const float slot = wall.length / float(things.size());
    const float part = said["window share"].as<float>(0.84F);
    const auto opening = said["window"] ? Numbers(said["window"]) : std::vector<float>{};
    for (std::size_t i = 0; i < things.size(); ++i) {
        const Span all{slot * float(i), slot * float(i + 1)};
        if (said["walls"]) shell.part = Surface(said["walls"].as<std::string>());
        const float middle = (all.left + all.right) / 2;
        if (things[i] != "window") {
            AddPanel(wall, all, {0, height});
            if (things[i] != "bare") AddFixture(things[i], {wall.begin + turn * Vector3(middle, 0, 0), turn});
            continue;
        }
        const Span glass{middle - slot * part / 2, middle + slot * part / 2};
        AddPanel(wall, {all.left, glass.left}, {0, height});
        AddPanel(wall, {glass.right, all.right}, {0, height});
        AddPanel(wall, glass, {0, opening[0]});
        AddPanel(wall, glass, {opening[1], height});
        AddWindow(wall, glass);
    }
    for (std::size_t i = 1; said["between"] && i < things.size(); ++i)
        AddFixture(said["between"].as<std::string>(), {wall.begin + turn * Vector3(slot * float(i), 0, 0), turn});
    AddRails(wall);
    if (HasCeiling()) AddCeiling(wall);
}

// Above the lamps it is dark.
void Room::AddCeiling(const Wall& wall) {
    Piece dark;
    dark.made = workshop.Finishes().Of("light 05060A");
    dark.longestEdge = 100;
    dark.AddBox({wall.length + 8, 14, 0.02F}, 0);
    const Quaternion turn = Turned(0, wall.turn);
    fixtures.Join(dark, {wall.begin + turn * Vector3(wall.length / 2, height + 7, 0), turn, {1, 1, 1}});
}

// What lies behind the walls, with streets on which cars drive.
void Room::AddGround() {
    if (!said["ground"]) return;
    std::istringstream words(said["ground"].as<std::string>());
    float up = 0;
    int streets = 0;
    std::string finish;
    words >> up >> streets;
    std::getline(words >> std::ws, finish);
    const float wall = float(depth) + lane;
    const float middle = float(width) / 2;
    const UiColor made = workshop.Finishes().Of(finish);
    constexpr float tile = 5;
    const float outside = middle + lane + 0.3F;
    for (float z = wall + 70 + 0.3F; z > -tile; z -= tile)
        for (float x = z > wall + tile ? tile / 2 : outside + tile / 2; x < middle + 60; x += tile)
            for (const float side : {-1.F, 1.F})
                AddFlat({middle + side * x, up, z - tile / 2}, {tile, tile}, made);
    for (int i = 0; i < streets; ++i) {
        const float z = wall + 9 + 13 * float(i);
        for (float x = -30; x < float(width) + 30; x += Random(2, 6)) {
            const bool coming = Random(0, 1) < 0.5F;
            AddMade({0.7F, 0.06F, 0.3F}, {{x, up + 0.5F, z + (coming ? 1.4F : -1.4F)}, {}},
                    coming ? "light FFE9C0" : "light FF3A20");
        }
    }
}

// Houses at night behind the walls. Those far away are seen through more air.
void Room::AddHouses(const YAML::Node& houses) {
    const auto tall = Numbers(houses["tall"]);
    const auto away = Numbers(houses["away"]);
    const float ground = houses["ground"].as<float>(0);
    const float storey = houses["storey"].as<float>(2.6F);
    const int count = houses["count"].as<int>();
    constexpr float windows = 24; // in the picture, across and up
    for (int i = 0; i < count; ++i) {
        const float far = Random(away[0], away[1]);
        const float spread = float(width) / 2 + far * 0.9F + 4;
        const Vector3 size(Random(6, 11), Random(tall[0], tall[1]), Random(6, 10));
        const Vector3 at(float(width) / 2 + Lerp(-spread, spread, (float(i) + 0.5F) / float(count)),
                         ground + size.y / 2, float(depth) + lane + far + size.z / 2);
        AddFlat(at + Vector3(0, size.y / 2, 0), {size.x, size.z}, workshop.Finishes().Of("house"));
        const float left = std::floor(Random(0, windows)) / windows;
        const float top = std::floor(Random(0, windows)) / windows;
        const float rows = std::max(1.F, std::round(size.y / storey)) / windows;
        const float bright = Random(0.75F, 1) * std::clamp(1.15F - far / 110, 0.4F, 1.F);
        city.made = UiColor(Color(bright, bright, bright));
        for (const float turn : {0.F, -90.F, 90.F}) {
            const float wide = turn == 0 ? size.x : size.z;
            Piece side;
            side.made = city.made;
            side.AddPrint({wide, size.y}, {left, top, std::max(1.F, std::round(wide / storey / 0.8F)) / windows, rows},
                          0);
            const Vector3 out =
                turn == 0 ? Vector3(0, 0, -size.z / 2) : Vector3((turn < 0 ? 1.F : -1.F) * size.x / 2, 0, 0);
            city.Join(side, {at + out, Turned(0, turn), {1, 1, 1}});
        }
    }
}

void Room::Append(Mesh& mesh, std::size_t part, const Mesh& other) {
    if (other.parts.empty()) return;
    const auto first = std::uint32_t(mesh.positions.size());
    mesh.positions.insert(mesh.positions.end(), other.positions.begin(), other.positions.end());
    mesh.normals.insert(mesh.normals.end(), other.normals.begin(), other.normals.end());
    mesh.uvs.insert(mesh.uvs.end(), other.uvs.begin(), other.uvs.end());
    mesh.colors.insert(mesh.colors.end(), other.colors.begin(), other.colors.end());
    for (const std::uint32_t corner : other.parts.front())
        mesh.parts[part].push_back(first + corner);
}

// Where floor and walls meet it is darker.
void Room::Darken(Mesh& mesh) const {
    const float right = float(width) + lane;
    const float far = float(depth) + lane;
    for (std::size_t i = 0; i < mesh.positions.size(); ++i) {
        const Vector3 at = mesh.positions[i];
        const Vector3 normal = mesh.normals[i];
        float left = 1;
        const auto near = [&](float away, float along) {
            if (std::abs(along) < 0.5F) left *= 1 - 0.45F * std::exp(-std::max(away, 0.F) / 0.55F);
        };
        near(at.y, normal.y);
        near(at.x + lane, normal.x);
        near(right - at.x, normal.x);
        near(far - at.z, normal.z);
        if (HasCeiling()) left *= 1 - 0.75F * std::exp(-std::max(height - at.y, 0.F) / 0.7F);
        UiColor& color = mesh.colors[i];
        for (std::uint8_t* tone : {&color.r, &color.g, &color.b})
            *tone = std::uint8_t(float(*tone) * left);
    }
}

Mesh Room::MakeMesh() {
    AddFloor();
    AddCorner();
    for (const Wall& wall : walls)
        AddWall(wall);
    AddGround();
    for (const YAML::Node& houses : said["houses"])
        AddHouses(houses);
    // Things that stand behind the wall, or hang: their places count from the middle of the back wall.
    for (const YAML::Node& thing : said["beside"]) {
        const auto n = Numbers(thing["at"]);
        const int repeat = thing["repeat"].as<int>(1);
        const auto step = thing["step"] ? Numbers(thing["step"]) : std::vector<float>{0, 0, 0};
        for (int i = 0; i < repeat; ++i)
            AddFixture(thing["use"].as<std::string>(),
                       {{float(width) / 2 + n[0] + step[0] * float(i), n[1] + step[1] * float(i),
                         float(depth) + lane + n[2] + step[2] * float(i)},
                        Turned(0, thing["turn"].as<float>(0))},
                       thing["colors"]);
    }
    Mesh mesh = std::move(*shell.Finish());
    Darken(mesh);
    const std::size_t lights = city.mesh.parts.empty() ? 0 : PartOf("Materials/CityLights");
    mesh.parts.resize(materials.size());
    Append(mesh, 0, fixtures.mesh);
    Append(mesh, lights, city.mesh);
    return mesh;
}

std::string Room::MakeTemplate(const std::string& name) const {
    std::ostringstream text;
    text.precision(4);
    const float across = float(width) / 2;
    const float along = float(depth) / 2;
    const float size = std::max(float(width) + 2, (float(depth) + 2) * 1.4F);
    const auto air = Words(said["air"]); // light from above and below, and the fog with its begin and end
    text << name << ":\n  is: Surroundings\n  above: " << air[0] << "\n  below: " << air[1] << "\n  fog: " << air[2]
         << "\n  fogStart: " << air[3] << "\n  fogEnd: " << air[4]
         << "\n  children:\n    room: { is: MeshRenderer, mesh: Rooms/" << name << "Room, materials: [";
    for (std::size_t i = 0; i < materials.size(); ++i)
        text << (i ? ", " : "") << materials[i];
    text << "], castShadows: false }\n";

    const auto light = [&](const char* what, const char* type, Vector3 at, Vector3 turn, const std::string& color,
                           float strength, float range, const char* more) {
        text << "    " << what << ": { is: Light, type: " << type << ", position: " << Text(at)
             << ", rotation: " << Text(turn) << ", color: " << color << ", intensity: " << strength
             << ", range: " << range << more << " }\n";
    };
    const auto lamps = Words(said["light"]); // from above, from lamps, on the walls: a colour and its strength each
    const float top = std::max(5.2F, size * 0.32F);
    // From the front, or the floor would mirror it into the camera.
    const float lean = 0.34F;
    light("mainLight", "Spot", {across - size * 0.05F, top, along - top * lean - 0.8F},
          {90 - std::atan(lean) * 180 / Pi, 0, 0}, lamps[0], std::stof(lamps[1]), top * 2.8F,
          ", spotAngle: 124, shadows: true");
    const int more = std::clamp(width / 7 + 1, 1, 3);
    for (int i = 0; i < more; ++i) {
        const float x = float(width) * (float(i) + 0.5F) / float(more);
        light(("lamp" + std::to_string(i + 1) + "Light").c_str(), "Spot", {x, 4.8F, float(depth) * 0.62F}, {82, 0, 0},
              lamps[2], std::stof(lamps[3]), 11, ", spotAngle: 124");
    }
    light("frontLight", "Spot", {across + 3, 6.5F, -6}, {30, -12, 0}, lamps[0], 1.2F, size * 1.25F, ", spotAngle: 96");
    if (said["ground"])
        light("outerLight", "Spot", {across, 9, float(depth) + lane + 0.5F}, {24, 0, 0},
              said["outside"].as<std::string>("9FB8F0"), 2.4F, 46, ", spotAngle: 128");
    const int behind = width > 14 ? 2 : 1;
    for (int i = 0; i < behind; ++i)
        light(("wall" + std::to_string(i + 1) + "Light").c_str(), "Point",
              {float(width) * (float(i) + 0.5F) / float(behind), height * 0.72F, float(depth) - 1.6F}, {0, 0, 0},
              lamps[4], std::stof(lamps[5]), 15, "");
    if (said["hang"]) {
        const auto hang = Words(said["hang"]);
        const int count = std::max(1, (width + 4) / 8) * 2; // none before what hangs in the middle
        for (int i = 0; i < count; ++i)
            text << "    hanging" << i + 1 << ": { use: " << hang[0] << ", position: "
                 << Text({float(width) * (float(i) + 0.5F) / float(count), std::stof(hang[1]), float(depth) - 0.2F})
                 << " }\n";
    }
    return text.str();
}

}
