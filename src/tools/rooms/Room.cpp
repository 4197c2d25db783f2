/*
 * Builds a room's mesh from three collections: `shell` takes the floor, the corner block and the
 * wall panels, `fixtures` takes objects, bars, lines and ground, and `city` takes the house
 * fronts. MakeMesh fills them in turn, finishes and darkens the shell, and only then appends the
 * other two, so that Darken touches the shell alone. Surface and PartOf number the materials in
 * order of first use, and these numbers are the mesh's part numbers, with 0 kept for the fixtures.
 * The shell's part, colour, place and longest edge persist between calls, so each method relies on
 * what was set last.
 */
#include "Room.h"

#include "tools/furniture/Reading.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <sstream>

namespace tolvex {

namespace {

Quaternion Turned(float x, float y) {
    return Quaternion::FromEuler({x, y, 0});
}

}

// The room keeps references to the description and the workshop, so both must outlive it. `said`
// is declared before the sizes and therefore ready when they are read from it.
Room::Room(const YAML::Node& description, Workshop& workshop, Workshop::Detail detail)
    : said(description),
      workshop(workshop),
      detail(detail),
      width(int(ReadNumbers(said["free"]).front())),
      depth(int(ReadNumbers(said["free"]).back())),
      height(said["height"].as<float>()) {
    if (said["without"]) corner = {ReadNumbers(said["without"]).front(), ReadNumbers(said["without"]).back()};
    const float far = float(depth) + lane;
    const float right = float(width) + lane;
    workshop.Begin(said, said["tier"].as<int>());
    // Each wall begins at its left end as seen from inside. With width 12 and depth 10, the left
    // wall runs from z -2 to 11, the back wall from x -1 to 13, and the right wall from z 11 back
    // to -2.
    walls = {{"left", {-lane, 0, -2}, -90, far + 2},
             {"back", {-lane, 0, far}, 0, right + lane},
             {"right", {right, 0, far}, 90, far + 2}};
}

// Accepts cells outside the room and calls them not free, which AddFloor needs for the lane. With
// width 10, depth 8 and a corner of 3 by 2, the cells with x 7 to 9 and z 6 to 7 are blocked.
bool Room::IsFree(int x, int z) const {
    const bool inCorner = x >= width - int(corner.x) && z >= depth - int(corner.y);
    return x >= 0 && z >= 0 && x < width && z < depth && !inCorner;
}

// Returns the part for a surface given as kind and colour, and also sets `shell.color`. A caller
// that needs two surfaces must save the first colour before asking for the second. An unknown kind
// or an unreadable colour throws.
std::size_t Room::Surface(const std::string& text) {
    static const std::map<std::string, std::string> known{
        {"bricks", "BrickWall"},    {"concrete", "ConcreteFloor"}, {"rubber", "RubberFloor"}, {"planks", "WoodFloor"},
        {"steel", "PaintedSteel"},  {"tiles", "TiledWall"},        {"sheet", "SheetMetal"},   {"marble", "Marble"},
        {"plaster", "PlasterWall"}, {"canvas", "RingCanvas"}};
    std::istringstream words(text);
    std::string kind;
    std::string color;
    words >> kind >> color;
    if (!known.contains(kind)) throw std::runtime_error("there is no surface " + kind);
    const auto read = Color::FromText(color);
    if (!read) throw std::runtime_error(text + " has no colour");
    shell.color = *read;
    return PartOf("Materials/" + known.at(kind));
}

// Materials are only added at the end, so a number once handed out stays valid.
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

// The object's own colours win if they are a map; otherwise the room's colours apply, if it has
// some. The name is wrapped into a small description with a single shape, which is the form that
// the workshop takes.
void Room::AddFixture(const std::string& name, const MeshBuilder::Place& place, const YAML::Node& colors) {
    YAML::Node thing;
    // `colors` is tested before IsMap, because yaml-cpp throws when a missing node is asked for
    // its type.
    if (const YAML::Node own = colors && colors.IsMap() ? colors : said["colors"]) thing["colors"] = own;
    thing["shapes"][0]["use"] = name;
    Piece piece;
    piece.mesh = workshop.Make(thing, said["tier"].as<int>(), detail);
    fixtures.Join(piece, {place.position, place.rotation, {1, 1, 1}});
}

// The quarter turn lays the print down, so that size.x runs along x and size.y along z.
void Room::AddFlat(Vector3 middle, Vector2 size, UiColor made) {
    Piece line;
    line.made = made;
    line.AddPrint(size, {}, 0);
    fixtures.Join(line, {middle, Turned(90, 0), {1, 1, 1}});
}

void Room::AddFloor() {
    const std::size_t free = Surface(said["free floor"].as<std::string>());
    // The next call to Surface overwrites the shell's colour.
    const Color freeColor = shell.color;
    const std::size_t round = Surface(said["floor"].as<std::string>());
    const Color roundColor = shell.color;
    const UiColor line = workshop.Finishes().Of(said["line"].as<std::string>("paint D9DEE6 0.3"));
    // The floor reaches one cell past the free area at the left, right and back for the lane, and
    // `front` cells towards the camera. `front` must be at least 1, because the line at z 0 is
    // found from the cells at z -1.
    for (int z = -said["front"].as<int>(4); z <= depth; ++z)
        for (int x = -1; x <= width; ++x) {
            shell.part = IsFree(x, z) ? free : round;
            shell.color = IsFree(x, z) ? freeColor : roundColor;
            shell.place = {{float(x) + 0.5F, 0, float(z) + 0.5F}, {}};
            shell.AddPlane({1, 1});
            // A line around the free area.
            if (x < width && IsFree(x, z) != IsFree(x + 1, z))
                AddFlat({float(x + 1), 0.004F, float(z) + 0.5F}, {0.07F, 1.07F}, line);
            if (z < depth && IsFree(x, z) != IsFree(x, z + 1))
                AddFlat({float(x) + 0.5F, 0.004F, float(z + 1)}, {1.07F, 0.07F}, line);
        }
}

// Fills the corner that isn't free; the lane runs around it.
void Room::AddCorner() {
    if (corner.x <= 0) return;
    // The block touches the outer walls rather than the free cells. With width 10 and a corner 3
    // wide, the cells from x 7 on are blocked but the block spans 8 to 11, which leaves the lane
    // of one metre.
    const Vector3 middle(float(width) + lane - corner.x / 2, height / 2, float(depth) + lane - corner.y / 2);
    // The fallback is evaluated in either case, so a room with a blocked corner must have `walls`
    // even if it sets `corner walls`.
    shell.part = Surface(said["corner walls"].as<std::string>(said["walls"].as<std::string>()));
    shell.longestEdge = 0.8F;
    shell.place = {middle, {}};
    shell.AddBox({corner.x, height, corner.y}, 0.02F);
    // Stands at the middle of the block's front side, which faces the camera.
    if (said["corner"]) AddFixture(said["corner"].as<std::string>(), {{middle.x, 0, middle.z - corner.y / 2}, {}});
}

// Adds a rectangle given in the wall's own coordinates, with the part and colour that AddWall has
// set. Spans thinner than a centimetre are dropped, for example the one below a window that starts
// at the floor.
void Room::AddPanel(const Wall& wall, Span along, Span up) {
    if (along.right - along.left < 0.01F || up.right - up.left < 0.01F) return;
    if (!said["walls"]) return;
    const Quaternion turn = Turned(0, wall.turn);
    shell.longestEdge = 0.8F;
    // The plane lies flat like a floor cell, so it is first tipped up and then turned with the
    // wall.
    shell.place = {wall.begin + turn * Vector3((along.left + along.right) / 2, (up.left + up.right) / 2, 0),
                   turn * Turned(-90, 0)};
    shell.AddPlane({along.right - along.left, up.right - up.left});
}

void Room::AddWindow(const Wall& wall, Span along, const std::vector<float>& opening) {
    const Quaternion turn = Turned(0, wall.turn);
    const auto bar = [&](Vector3 size, float x, float y) {
        AddMade(size, {wall.begin + turn * Vector3(x, y, 0.06F), turn}, "sash");
    };
    const float middle = (along.left + along.right) / 2;
    const float wide = along.right - along.left;
    const float tall = opening[1] - opening[0];
    // Panes are stretched to fit: a width of 4.2 with panes of 1 gives 4 columns of 1.05. At least
    // one column and row remain, which also keeps the divisions below from dividing by zero.
    const int columns = std::max(1, int(std::lround(wide / opening[2])));
    const int rows = std::max(1, int(std::lround(tall / opening[3])));
    for (int i = 0; i <= columns; ++i) {
        const bool edge = i == 0 || i == columns;
        bar({edge ? 0.1F : 0.05F, tall, edge ? 0.2F : 0.06F}, along.left + wide * float(i) / float(columns),
            opening[0] + tall / 2);
    }
    for (int i = 0; i <= rows; ++i) {
        const bool edge = i == 0 || i == rows;
        // The extra 0.1 covers the outer halves of the two upright edge bars. The lowest bar is
        // the deepest, like a sill.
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
        // Height, width, thickness and finish.
        std::istringstream words(rail.as<std::string>());
        float up = 0;
        float broad = 0;
        float thick = 0;
        std::string finish;
        words >> up >> broad >> thick;
        std::getline(words >> std::ws, finish);
        // Moved inwards by half its thickness, so that its back touches the wall.
        AddMade({wall.length, broad, thick}, {wall.begin + turn * Vector3(wall.length / 2, up, -thick / 2), turn},
                finish);
    }
}

// Distributes objects evenly along a wall. A window opens the wall; `bare` leaves it empty.
void Room::AddWall(const Wall& wall) {
    const Quaternion turn = Turned(0, wall.turn);
    auto things = ReadWords(said[wall.name]);
    // A wall without a list still needs one slot, since the length is divided by their number.
    if (things.empty()) things = {"bare"};
    // A wall of 14 with 4 things has slots of 3.5. At the usual share, a window takes 2.94 of that
    // and leaves 0.28 of wall on each side.
    const float slot = wall.length / float(things.size());
    const float part = said["window share"].as<float>(0.84F);
    for (std::size_t i = 0; i < things.size(); ++i) {
        const Span all{slot * float(i), slot * float(i + 1)};
        // The floor or the corner may have left another part and colour in the shell.
        if (said["walls"]) shell.part = Surface(said["walls"].as<std::string>());
        const float middle = (all.left + all.right) / 2;
        if (things[i] != "window") {
            AddPanel(wall, all, {0, height});
            if (things[i] != "bare") AddFixture(things[i], {wall.begin + turn * Vector3(middle, 0, 0), turn});
            continue;
        }
        const auto opening = ReadNumbers(said["window"], 4); // bottom, top, and the size of a pane
        const Span glass{middle - slot * part / 2, middle + slot * part / 2};
        // Four panels frame the glass: the outer two have full height, and the ones below and
        // above are only as wide as the glass, so that none overlap.
        AddPanel(wall, {all.left, glass.left}, {0, height});
        AddPanel(wall, {glass.right, all.right}, {0, height});
        AddPanel(wall, glass, {0, opening[0]});
        AddPanel(wall, glass, {opening[1], height});
        AddWindow(wall, glass, opening);
    }
    // Stands only at the borders between slots, not at the wall's ends: 4 things give 3 places.
    for (std::size_t i = 1; said["between"] && i < things.size(); ++i)
        AddFixture(said["between"].as<std::string>(), {wall.begin + turn * Vector3(slot * float(i), 0, 0), turn});
    AddRails(wall);
    if (HasCeiling()) AddCeiling(wall);
}

// The dark area above the lamps.
void Room::AddCeiling(const Wall& wall) {
    Piece dark;
    dark.made = workshop.Finishes().Of("light 05060A");
    dark.longestEdge = 100;
    dark.AddBox({wall.length + 8, 14, 0.02F}, 0);
    const Quaternion turn = Turned(0, wall.turn);
    // The box is 14 high, so a center at height + 7 puts its lower edge exactly at the top of the
    // wall. The extra length gives 4 beyond each end.
    fixtures.Join(dark, {wall.begin + turn * Vector3(wall.length / 2, height + 7, 0), turn, {1, 1, 1}});
}

void Room::Append(Mesh& mesh, std::size_t part, const Mesh& other) {
    if (other.parts.empty()) return;
    // Taken before the vertices are inserted, as the indices must be shifted by the old count:
    // with 100 vertices present, index 3 becomes 103. `part` must already exist in the mesh.
    const auto first = std::uint32_t(mesh.positions.size());
    mesh.positions.insert(mesh.positions.end(), other.positions.begin(), other.positions.end());
    mesh.normals.insert(mesh.normals.end(), other.normals.begin(), other.normals.end());
    mesh.uvs.insert(mesh.uvs.end(), other.uvs.begin(), other.uvs.end());
    mesh.colors.insert(mesh.colors.end(), other.colors.begin(), other.colors.end());
    for (const std::uint32_t corner : other.parts.front())
        mesh.parts[part].push_back(first + corner);
}

// Darkens the edges between floor and walls.
void Room::Darken(Mesh& mesh) const {
    const float right = float(width) + lane;
    const float far = float(depth) + lane;
    for (std::size_t i = 0; i < mesh.positions.size(); ++i) {
        const Vector3 at = mesh.positions[i];
        const Vector3 normal = mesh.normals[i];
        float left = 1;
        // `along` is the normal's share in the direction of the edge. Surfaces facing that way are
        // skipped, so the floor doesn't darken itself. A wall keeps 0.55 of its brightness right
        // at the floor and about 0.83 at a height of 0.55.
        const auto near = [&](float away, float along) {
            if (std::abs(along) < 0.5F) left *= 1 - 0.45F * std::exp(-std::max(away, 0.F) / 0.55F);
        };
        // The factors multiply, so a spot where two edges meet gets darker than either alone. The
        // open front has no edge.
        near(at.y, normal.y);
        near(at.x + lane, normal.x);
        near(right - at.x, normal.x);
        near(far - at.z, normal.z);
        if (HasCeiling()) left *= 1 - 0.75F * std::exp(-std::max(height - at.y, 0.F) / 0.7F);
        UiColor& color = mesh.colors[i];
        // The factor stays between 0 and 1, so the result fits into a byte. Alpha is left as it
        // is.
        for (std::uint8_t* tone : {&color.r, &color.g, &color.b})
            *tone = std::uint8_t(float(*tone) * left);
    }
}

// Call this once per room: the collections keep what was added, and the finished shell is moved
// out.
Mesh Room::MakeMesh() {
    AddFloor();
    AddCorner();
    for (const Wall& wall : walls)
        AddWall(wall);
    AddGround();
    for (const YAML::Node& houses : said["houses"])
        AddHouses(houses);
    for (const YAML::Node& thing : said["beside"])
        AddBeside(thing);
    Mesh mesh = std::move(*shell.Finish());
    Darken(mesh);
    // The material is registered only if there are houses, and before the parts are resized to
    // match the list. Otherwise 0 does no harm, since Append ignores a mesh without parts.
    const std::size_t lights = city.mesh.parts.empty() ? 0 : PartOf("Materials/CityLights");
    mesh.parts.resize(materials.size());
    Append(mesh, 0, fixtures.mesh);
    Append(mesh, lights, city.mesh);
    return mesh;
}

}
