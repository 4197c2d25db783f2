#include "ThingTemplate.h"
#include "Workshop.h"

#include "base/core/Files.h"

#include <algorithm>
#include <iostream>

namespace {

using namespace tolvex;
namespace fs = std::filesystem;

// A mesh for each tier, and a coarse one beside it.
void MakeMeshes(Workshop& workshop, const std::string& name, const YAML::Node& thing, const fs::path& folder) {
    fs::create_directories(folder / "Coarse");
    std::cout << name << ", triangles:";
    for (int tier = 1; tier <= Finish::tiers; ++tier) {
        const std::string file = name + std::to_string(tier) + ".mesh";
        const Mesh mesh = workshop.Make(thing, tier);
        mesh.Save(folder / file);
        if (tier == 1 && !mesh.bones.empty()) Machine::SkeletonOf(mesh).Save(folder / (name + ".skeleton"));
        const Mesh coarse = workshop.Make(thing, tier, Workshop::Detail::Coarse);
        coarse.Save(folder / "Coarse" / file);
        std::cout << ' ' << mesh.parts.front().size() / 3 << '/' << coarse.parts.front().size() / 3;
    }
    std::cout << '\n';
}

void MakeThing(Workshop& workshop, const fs::path& description, const fs::path& folder) {
    const std::string name = description.stem().string();
    const YAML::Node thing = YAML::LoadFile(description.string());
    MakeMeshes(workshop, name, thing, folder / "Items");
    const Machine machine(thing);
    Files::Write(folder / "Items" / (name + ".yaml"), ThingTemplate(name, machine));
    if (!machine.joints.empty())
        Files::Write(folder / "AnimatedItems" / (name + ".yaml"), MovingThingTemplate(name, machine));
}

}

// furniture DESCRIPTIONS FOLDER [NAME…]
// Makes meshes and templates of all things, or of those that are named.
int main(int count, char** words) {
    if (count < 3) return std::cerr << "furniture DESCRIPTIONS FOLDER [NAME…]\n", 2;
    const std::vector<std::string> wanted(words + 3, words + count);
    Workshop workshop(words[1]);
    bool failed = false;
    for (const auto& entry : fs::directory_iterator(fs::path(words[1]) / "things")) {
        if (!wanted.empty() && std::ranges::find(wanted, entry.path().stem().string()) == wanted.end()) continue;
        try {
            MakeThing(workshop, entry.path(), words[2]);
        } catch (const std::exception& error) {
            std::cerr << entry.path().filename().string() << ": " << error.what() << '\n';
            failed = true;
        }
    }
    return failed ? 1 : 0;
}
