/*
 * Turns descriptions of things into files on the command line. main picks one of two jobs from the
 * words it is given: templates from a table of items, or meshes and templates of described things.
 * For the second, MakeThing loads one description, has it built in every tier at full and coarse
 * detail, then writes a still template and, if there are joints, a moving one.
 */
#include "ItemRows.h"
#include "ThingTemplate.h"
#include "Workshop.h"

#include "base/core/Files.h"
#include "tools/Tool.h"

namespace {

using namespace tolvex;
namespace fs = std::filesystem;

// Creates a full and a coarse mesh for each tier.
void MakeMeshes(Workshop& workshop, const std::string& name, const YAML::Node& thing, const fs::path& folder) {
    fs::create_directories(folder / "Coarse");
    std::cout << name << ", triangles:";
    for (int tier = 1; tier <= Finish::tiers; ++tier) {
        const std::string file = name + std::to_string(tier) + ".mesh";
        const Mesh mesh = workshop.Make(thing, tier);
        mesh.Save(folder / file);
        // The first tier's skeleton is written for all tiers. There are bones only if the thing
        // has joints.
        if (tier == 1 && !mesh.bones.empty()) Machine::SkeletonOf(mesh).Save(folder / (name + ".skeleton"));
        const Mesh coarse = workshop.Make(thing, tier, Workshop::Detail::Coarse);
        coarse.Save(folder / "Coarse" / file);
        // Three indices make a triangle, so 36 indices are printed as 12; full comes before
        // coarse.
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

int MakeThings(const fs::path& descriptions, const fs::path& folder, const std::vector<std::string>& wanted) {
    // Shared by all things, so that parts, finishes and prints are read only once.
    Workshop workshop(descriptions);
    return MakeEach(descriptions / "things", wanted,
                    [&](const fs::path& description) { MakeThing(workshop, description, folder); });
}

constexpr std::string_view usage = R"(furniture DESCRIPTIONS FOLDER [NAME...]
furniture DESCRIPTIONS FOLDER rows ITEMS.csv
Makes meshes and templates of all things, or of those that are named; or a template for each row of the table of items.)";

}

int main(int count, char** given) {
    return RunTool(count, given, usage, [](const std::vector<std::string>& words) {
        if (words.size() < 2) throw WrongWords();
        // Without a table after it, `rows` is taken as the name of a thing.
        if (words.size() < 4 || words[2] != "rows")
            return MakeThings(words[0], words[1], {words.begin() + 2, words.end()});
        WriteItemTemplates(words[3], fs::path(words[0]) / "things", words[1]);
        return 0;
    });
}
