/*
 * Builds the mesh of a thing for one tier from its YAML shapes. Make sets tier, detail, colours
 * and random seed, groups the shapes by the joint that moves them and joins the welded groups into
 * one shaded mesh. MakeOne makes a single body around its origin; MakeAll places, repeats and
 * mirrors it, and the two call each other for groups and used parts. They read `finish`, `coarse`
 * and `dice`, so Make must set these first.
 */
#include "Workshop.h"

#include "Machine.h"
#include "Reading.h"
#include "Shade.h"

#include "tools/Yaml.h"

#include <algorithm>
#include <set>

namespace tolvex {

namespace {

// The positions of a shape's copies.
std::vector<Piece::Place> Places(const YAML::Node& shape) {
    const Piece::Place first{ReadThree(shape["at"]), Quaternion::FromEuler(ReadThree(shape["turn"])),
                             ReadThree(shape["scale"], {1, 1, 1})};
    std::vector<Piece::Place> places;
    const int repeat = shape["repeat"].as<int>(1);
    for (int i = 0; i < repeat; ++i) {
        places.push_back(first);
        // Not turned or scaled with the shape: with `step: 0.5 0 0`, three copies stand at 0, 0.5
        // and 1 along x.
        places.back().position += ReadThree(shape["step"]) * float(i);
    }
    return places;
}

std::vector<Vector2> Outline(const YAML::Node& points) {
    std::vector<Vector2> outline;
    for (const YAML::Node& point : points)
        outline.push_back(ReadTwo(point));
    return outline;
}

void AddBox(Piece& piece, const YAML::Node& shape) {
    piece.AddBox(ReadThree(shape["box"]), shape["round"].as<float>(0.008F));
}

void AddBall(Piece& piece, const YAML::Node& shape) {
    piece.AddBall(ReadThree(shape["ball"]), shape["segments"].as<int>(16));
}

void AddCapsule(Piece& piece, const YAML::Node& shape) {
    const Vector2 size = ReadTwo(shape["capsule"]);
    piece.AddCapsule(size.x, size.y, shape["segments"].as<int>(16));
}

void AddTurned(Piece& piece, const YAML::Node& shape) {
    piece.AddTurned(Outline(shape["turned"]), shape["segments"].as<int>(16));
}

// Takes one or two radii, and the height.
void AddTube(Piece& piece, const YAML::Node& shape) {
    // `0.1 0.5` has the radius 0.1 at both ends; `0.1 0.05 0.5` narrows to 0.05 at the top.
    const auto n = ReadNumbers(shape["tube"], 2);
    const Vector2 low{n.front(), -n.back() / 2};
    const Vector2 high{n[n.size() - 2], n.back() / 2};
    // The points on the axis close the ends, and `low` and `high` are repeated to keep the rims
    // sharp.
    const std::array profile{Vector2{0, low.y}, low, low, high, high, Vector2{0, high.y}};
    piece.AddTurned(profile, shape["segments"].as<int>(16));
}

void AddPipe(Piece& piece, const YAML::Node& shape) {
    Piece::Line path;
    for (const YAML::Node& point : shape["pipe"])
        path.push_back(ReadThree(point));
    piece.AddPipe(path, {ReadTwo(shape["thick"], {0.02F, 0.02F}), shape["bend"].as<float>(0), shape["sides"].as<int>(8),
                         shape["square"].as<bool>(false)});
}

void AddBoard(Piece& piece, const YAML::Node& shape) {
    piece.AddBoard(Outline(shape["board"]), shape["thick"].as<float>(0.03F));
}

void AddFence(Piece& piece, const YAML::Node& shape) {
    piece.AddFence(ReadTwo(shape["fence"]), shape["gap"].as<float>(0.19F), shape["thick"].as<float>(0.006F));
}

// Hangs from its origin.
void AddChain(Piece& piece, const YAML::Node& shape) {
    const float length = shape["chain"].as<float>();
    Piece link;
    link.made = piece.made;
    link.AddBox({0.034F, 0.062F, 0.01F}, 0);
    // A length of 0.52 gives 10 links, 0.052 apart. Each is 0.062 tall, so these overlap.
    const int links = std::max(1, int(length / 0.05F));
    for (int i = 0; i < links; ++i)
        piece.Join(link, {{0, -length * (float(i) + 0.5F) / float(links), 0},
                          Quaternion::FromEuler({0, i % 2 ? 90.F : 0, 0})});
}

// A body's key also holds its measures. MakeOne takes the first of these that a shape has, and
// CheckKeys accepts them all, so a new body needs only an entry here.
constexpr std::array<std::pair<const char*, void (*)(Piece&, const YAML::Node&)>, 9> bodies{{{"box", AddBox},
                                                                                             {"ball", AddBall},
                                                                                             {"capsule", AddCapsule},
                                                                                             {"turned", AddTurned},
                                                                                             {"tube", AddTube},
                                                                                             {"pipe", AddPipe},
                                                                                             {"board", AddBoard},
                                                                                             {"fence", AddFence},
                                                                                             {"chain", AddChain}}};

// Rejects unknown keys, so that typing errors are noticed.
void CheckKeys(const YAML::Node& shape) {
    // Keys that are read elsewhere. A new option must be added here too, or shapes that use it are
    // refused.
    static const std::set<std::string> others{"use",      "group", "spray",  "cushion", "print",  "of",      "at",
                                              "turn",     "scale", "repeat", "step",    "around", "mirror",  "tiers",
                                              "colors",   "round", "seam",   "show",    "on",     "disc",    "corner",
                                              "segments", "thick", "bend",   "square",  "sides",  "gap",     "leaf",
                                              "droop",    "lift",  "over",   "wild",    "steps",  "fingers", "moves"};
    for (const auto& entry : shape) {
        const auto key = entry.first.as<std::string>();
        if (!others.contains(key) && std::ranges::none_of(bodies, [&](const auto& body) { return body.first == key; }))
            throw std::runtime_error("unknown key " + key);
    }
}

Piece Joined(const Piece& piece, const std::vector<Piece::Place>& places) {
    Piece joined;
    for (const Piece::Place& place : places)
        joined.Join(piece, place);
    return joined;
}

}

Workshop::Workshop(const std::filesystem::path& folder) : parts(LoadYaml(folder / "parts.yaml")) {
    for (const auto& role : LoadYaml(folder / "finishes.yaml"))
        finish.AddRole(role.first.as<std::string>(), role.second.as<std::vector<std::string>>());
    for (const auto& print : LoadYaml(folder / "prints.yaml")) {
        const auto n = ReadNumbers(print.second, 4);
        // Kept as shares of the sheet: 512 becomes 0.5.
        prints[print.first.as<std::string>()] = {n[0] / 1024, n[1] / 1024, n[2] / 1024, n[3] / 1024};
    }
}

void Workshop::Begin(const YAML::Node& thing, int tier) {
    finish.tier = tier;
    finish.colors.clear();
    for (const auto& color : thing["colors"])
        finish.colors[color.first.as<std::string>()] = ReadColor(color.second);
}

Mesh Workshop::Make(const YAML::Node& thing, int tier, Detail detail) {
    coarse = detail == Detail::Coarse;
    // Starting over with the same seed keeps each mesh independent of those made before it.
    dice = RandomGenerator(7);
    Begin(thing, tier);
    // Build moving parts separately, so that no corner belongs to two joints.
    std::map<std::string, YAML::Node> shapesOf;
    for (const YAML::Node& shape : thing["shapes"])
        shapesOf[shape["moves"].as<std::string>("")].push_back(shape);
    Piece whole;
    std::vector<std::string> movedBy;
    for (const auto& [joint, shapes] : shapesOf) {
        // A joint can end up without triangles, if its shapes belong to other tiers or are too
        // small for the coarse mesh. Weld needs a part, so such a joint is skipped.
        Piece piece = MakeAll(shapes);
        if (piece.mesh.parts.empty()) continue;
        piece.Weld();
        whole.Join(piece, {});
        // Only new entries get this joint: after 100 fixed corners, 40 of a lever fill 100 to 139.
        movedBy.resize(whole.mesh.positions.size(), joint);
    }
    if (whole.mesh.parts.empty())
        throw std::runtime_error(coarse ? "all shapes are too small for the coarse mesh"
                                        : "there are no shapes for tier " + std::to_string(tier));
    // Needs the joined mesh, so that groups with different joints shade each other.
    AddShade(whole.mesh);
    if (thing["joints"]) Machine(thing).Bind(whole.mesh, movedBy);
    // Returning a member of a local doesn't move it by itself; the mesh would be copied.
    return std::move(whole.mesh);
}

bool Workshop::IsInTier(const YAML::Node& shape) const {
    // Only the first and last characters count: `3-5` covers three tiers, `4` just one. So tiers
    // have one digit, and the text must not be empty.
    const auto text = shape["tiers"].as<std::string>("1-8");
    return finish.tier >= text.front() - '0' && finish.tier <= text.back() - '0';
}

Piece Workshop::MakeAll(const YAML::Node& shapes) {
    Piece whole;
    for (const YAML::Node& shape : shapes) {
        if (!IsInTier(shape)) continue;
        // Its size is checked before it is copied, so a row of small parts is dropped as a whole.
        // A box of `0.1 0.05 0.05` has a diagonal of 0.12 and is left out of the coarse mesh; with
        // `scale: 2` it stays.
        const Piece one = MakeOne(shape);
        // Skip small parts, which aren't visible from a distance.
        if (coarse && !shape["print"] &&
            one.mesh.GetBounds().Size().Length() * std::abs(ReadThree(shape["scale"], {1, 1, 1}).x) < 0.13F)
            continue;
        Piece piece = Joined(one, Places(shape));
        // Turns the repeated row as one around the y axis of the parent: 4 gives 0, 90, 180 and
        // 270 degrees. Mirroring comes after this, so it copies the whole ring.
        if (const int around = shape["around"].as<int>(1); around > 1) {
            std::vector<Piece::Place> places;
            for (int i = 0; i < around; ++i)
                places.push_back({{}, Quaternion::FromEuler({0, 360.F * float(i) / float(around), 0})});
            piece = Joined(piece, places);
        }
        // Each axis doubles the piece, so `xz` gives four copies. The empty place keeps the
        // original.
        for (const char axis : shape["mirror"].as<std::string>("")) {
            const Vector3 mirrored(axis == 'x' ? -1.F : 1.F, axis == 'y' ? -1.F : 1.F, axis == 'z' ? -1.F : 1.F);
            piece = Joined(piece, {{}, {{}, {}, mirrored}});
        }
        whole.Join(piece, {});
    }
    return whole;
}

Piece Workshop::MakeUsed(const YAML::Node& shape) {
    const auto name = shape["use"].as<std::string>();
    if (!parts[name]) throw std::runtime_error("there is no part " + name);
    // The changed colours also reach parts used inside this one, and must end with it, or the
    // shapes that follow would get them.
    const auto before = finish.colors;
    for (const auto& color : shape["colors"])
        finish.colors[color.first.as<std::string>()] = ReadColor(color.second);
    Piece piece = MakeAll(parts[name]);
    finish.colors = before;
    return piece;
}

// Leaves or branches around a center, with random differences.
Piece Workshop::MakeSpray(const YAML::Node& shape) {
    Piece spray;
    const Vector2 leaf = ReadTwo(shape["leaf"], {0.5F, 0.06F});
    const Vector2 lift = ReadTwo(shape["lift"], {20, 80});
    const Vector3 spread = ReadThree(shape["over"]);
    const int count = shape["spray"].as<int>() * (coarse ? 5 : 10) / 10;
    for (int i = 0; i < count; ++i) {
        Piece one;
        one.made = finish.Of(shape["of"].as<std::string>());
        one.coarse = coarse;
        // One tone for all channels changes brightness more than hue. The limit matters for light
        // colours: 230 × 1.2 is 276, too much for a byte.
        const float tone = Random(dice, 0.75F, 1.2F);
        for (std::uint8_t* part : {&one.made.r, &one.made.g, &one.made.b})
            *part = std::uint8_t(std::min(float(*part) * tone, 255.F));
        const float size = Random(dice, 0.8F, 1.15F) * (coarse && shape["steps"].as<int>(3) == 1 ? 1.35F : 1.F);
        // The middle of the leaf's slice: ten leaves run from 0.05 to 0.95. Low leaves are close
        // to the first lift, high ones to the second.
        const float share = (float(i) + 0.5F) / float(count);
        const float turn = float(i) * 137.5F;
        one.AddLeaf({leaf.x * size, leaf.y * size, Lerp(lift.x, lift.y, share), shape["droop"].as<float>(60),
                     shape["steps"].as<int>(3), shape["fingers"].as<int>(0) * (coarse ? 6 : 10) / 10});
        // On a sphere without its lower part.
        const float up = Lerp(-0.5F, 1.F, share);
        const float wide = std::sqrt(1 - up * up);
        const Vector3 at(wide * std::sin(turn / 57.29578F), up, wide * std::cos(turn / 57.29578F));
        const float wild = shape["wild"].as<float>(0);
        // Without `over`, all leaves start at the origin. The braces make the random draws run
        // from left to right; as plain function arguments, their order would be up to the
        // compiler.
        spray.Join(one, {at * spread * Random(dice, 1 - wild * 0.006F, 1),
                         Quaternion::FromEuler({Random(dice, -wild, wild) * 0.4F, turn + Random(dice, -wild, wild),
                                                Random(dice, -wild, wild)})});
    }
    return spray;
}

void Workshop::AddTape(Piece& piece, Vector3 size) {
    if (finish.tier > 2 || !Finish::IsPadding(piece.made)) return;
    const bool alongX = size.x > size.z;
    // Tier 1 gets two strips, one in each finish; tier 2 gets one in the second.
    for (int strips = 3 - finish.tier; strips > 0; --strips) {
        Piece tape;
        tape.made = finish.Of(strips == 2 ? "vinyl 9AA0A6 0.5" : "vinyl 2A2C30 0.5");
        tape.coarse = coarse;
        // A narrow copy of the cushion has the same rounded outline.
        tape.AddCushion(size, 0.05F, tape.made);
        // Scaling the longer side down makes the strip 7 cm wide: the factor is 0.05 for a cushion
        // 1.4 long. The other axes grow by 3%, so that the tape lies around the cushion and isn't
        // hidden in it.
        constexpr float width = 0.07F;
        constexpr float around = 1.03F;
        const float at = Random(dice, -0.35F, 0.35F);
        piece.Join(tape, {{alongX ? at * size.x : 0, 0.002F, alongX ? 0 : at * size.z},
                          Quaternion::FromEuler({0, Random(dice, -4, 4), 0}),
                          {alongX ? width / size.x : around, around, alongX ? around : width / size.z}});
    }
}

void Workshop::AddCushion(Piece& piece, const YAML::Node& shape) {
    const Vector3 size = ReadThree(shape["cushion"]);
    piece.AddCushion(size, shape["corner"].as<float>(0.05F), finish.Of(shape["seam"].as<std::string>("seam")));
    AddTape(piece, size);
}

void Workshop::AddPrint(Piece& piece, const YAML::Node& shape) {
    const auto wanted = shape["show"].as<std::string>();
    if (shape["on"]) piece.made = finish.PrintOn(shape["on"].as<std::string>());
    // White text also exists in gold for the best tiers, and in a dark version for light surfaces.
    const int brightness = piece.made.r + piece.made.g + piece.made.b;
    const std::string ink = brightness > 420 ? "Dark" : finish.tier >= 7 ? "Gold" : "";
    // A print doesn't need all inks; without the wanted one, the plain print is used.
    const std::string name = prints.contains(wanted + ink) ? wanted + ink : wanted;
    if (!prints.contains(name)) throw std::runtime_error("there is no print " + name);
    if (shape["disc"].as<bool>(false))
        piece.AddRoundPrint(ReadTwo(shape["print"]), prints.at(name));
    else
        piece.AddPrint(ReadTwo(shape["print"]), prints.at(name), shape["round"].as<float>(0));
}

Piece Workshop::MakeOne(const YAML::Node& shape) {
    CheckKeys(shape);
    // `at`, `repeat` and the like work for parts and groups too, because MakeAll applies them to
    // whatever is returned here.
    if (shape["use"]) return MakeUsed(shape);
    if (shape["group"]) return MakeAll(shape["group"]);
    if (shape["spray"]) return MakeSpray(shape);
    Piece piece;
    piece.made = finish.Of(shape["of"].as<std::string>("frame"));
    piece.coarse = coarse;
    if (shape["cushion"])
        AddCushion(piece, shape);
    else if (shape["print"])
        AddPrint(piece, shape);
    else if (const auto body =
                 std::ranges::find_if(bodies, [&](const auto& known) { return shape[known.first].IsDefined(); });
             body != bodies.end())
        body->second(piece, shape);
    else
        throw std::runtime_error("a shape has no known body");
    return piece;
}

}
