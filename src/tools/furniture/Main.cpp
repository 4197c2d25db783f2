#include "Machine.h"
#include "Workshop.h"

#include "base/core/Files.h"

#include <algorithm>
#include <iostream>
#include <sstream>

namespace fs = std::filesystem;

namespace {

using namespace tolvex;

std::ostream& operator<<(std::ostream& text, Vector3 numbers) {
    return text << numbers.x << ' ' << numbers.y << ' ' << numbers.z;
}

// A template that shows the thing in its first tier. Its children are the points that people train, stand and sit at. One
// whose parts move has a twin in AnimatedItems, for as long as somebody trains on it.
void WriteTemplate(const fs::path& folder, const std::string& name, const Machine& machine, bool animated) {
    std::ostringstream text;
    const std::string look = "mesh: Items/" + name + "1, materials: [Materials/Furniture]";
    text << name << ":\n";
    if (animated)
        text
            << "  is: Animator\n  controller: Animators/Machine\n  children:\n    thing: { is: SkinnedRenderer, skeleton: Items/"
            << name << ", " << look << " }\n";
    else
        text << "  is: MeshRenderer\n  mesh: Items/" << name << "1\n  materials: [Materials/Furniture]\n"
             << (machine.points.empty() ? "" : "  children:\n");
    for (const auto& [point, place] : machine.points)
        text << "    " << point << ": { position: " << place.position << ", rotation: " << place.turn.ToEuler()
             << " }\n";
    if (animated)
        text << "with: { mesh: thing.mesh, entry: " << name << ".entry, entryTime: " << name
             << ".entryTime, speed: " << name << ".speed }\n";
    else
        text << "with: { mesh: " << name << ".mesh }\n";
    Files::Write(folder / (animated ? "AnimatedItems" : "Items") / (name + ".yaml"), text.str());
}

}

// furniture DESCRIPTIONS FOLDER [NAME…]
// Makes a mesh for each tier of all things, or of those that are named, and a template with the points that a thing has
// for people.
int main(int count, char** words) {
    if (count < 3) return std::cerr << "furniture DESCRIPTIONS FOLDER [NAME…]\n", 2;
    const std::vector<std::string> wanted(words + 3, words + count);
    bool failed = false;
    Workshop workshop(words[1]);
    const fs::path folder = fs::path(words[2]) / "Items";
    fs::create_directories(folder / "Coarse");
    fs::create_directories(fs::path(words[2]) / "AnimatedItems");
    for (const auto& entry : fs::directory_iterator(fs::path(words[1]) / "things")) {
        const std::string name = entry.path().stem().string();
        if (!wanted.empty() && std::ranges::find(wanted, name) == wanted.end()) continue;
        try {
            const YAML::Node thing = YAML::LoadFile(entry.path().string());
            std::cout << name;
            for (int tier = 1; tier <= Finish::tiers; ++tier) {
                const std::string file = name + std::to_string(tier) + ".mesh";
                const Mesh mesh = workshop.Make(thing, tier);
                mesh.Save(folder / file);
                if (tier == 1 && !mesh.bones.empty()) Machine::SkeletonOf(mesh).Save(folder / (name + ".skeleton"));
                const Mesh coarse = workshop.Make(thing, tier, Workshop::Detail::Coarse);
                coarse.Save(folder / "Coarse" / file);
                std::cout << ' ' << mesh.parts.front().size() / 3 << '/' << coarse.parts.front().size() / 3;
            }
            const Machine machine(thing);
            WriteTemplate(words[2], name, machine, false);
            if (!machine.joints.empty()) WriteTemplate(words[2], name, machine, true);
            std::cout << '\n';
        } catch (const std::exception& error) {
            std::cerr << entry.path().filename().string() << ": " << error.what() << '\n';
            failed = true;
        }
    }
    return failed ? 1 : 0;
}
