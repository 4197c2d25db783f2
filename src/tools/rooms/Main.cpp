/*
 * Builds the chosen rooms from their YAML descriptions. Each gets a full and a coarse mesh with
 * one template for both, and then a coarse model of the room without its surroundings. One
 * Workshop serves all rooms, so its folder is read only once.
 */
#include "Room.h"

#include "base/core/Files.h"
#include "tools/Tool.h"

int main(int count, char** given) {
    using namespace tolvex;
    namespace fs = std::filesystem;
    constexpr auto usage = "rooms DESCRIPTIONS FOLDER [NAME…]\n"
                           "Builds the mesh and template of all rooms, or only of the named ones.";
    return RunTool(count, given, usage, [](const std::vector<std::string>& words) {
        if (words.size() < 2) throw WrongWords();
        Workshop workshop(words[0]);
        const fs::path folder = fs::path(words[1]) / "Rooms";
        fs::create_directories(folder / "Coarse");
        fs::create_directories(folder / "Models");
        return MakeEach(fs::path(words[0]) / "rooms", {words.begin() + 2, words.end()}, [&](const fs::path& file) {
            const std::string name = file.stem().string();
            const YAML::Node description = YAML::LoadFile(file.string());
            std::cout << name << ", triangles:";
            // Full detail comes first and also writes the template; the coarse pass adds only a
            // mesh of the same name in its own folder.
            for (const bool coarse : {false, true}) {
                Room room(description, workshop, coarse ? Workshop::Detail::Coarse : Workshop::Detail::Full);
                const Mesh mesh = room.MakeMesh();
                mesh.Save(folder / (coarse ? "Coarse" : "") / (name + "Room.mesh"));
                if (!coarse) Files::Write(folder / (name + ".yaml"), room.MakeTemplate(name));
                std::size_t corners = 0;
                for (const auto& part : mesh.parts)
                    corners += part.size();
                // Three corners make a triangle. The line shows the full count, then the coarse
                // one.
                std::cout << ' ' << corners / 3;
            }
            std::cout << '\n';
            // The room alone, as a model that players see from all sides in the shop.
            YAML::Node alone = YAML::Clone(description);
            for (const char* const outside : {"ground", "houses", "beside"})
                alone.remove(outside);
            alone["ceiling"] = false;
            alone["front"] = 2;
            Room model(alone, workshop, Workshop::Detail::Coarse);
            model.MakeMesh().Save(folder / "Models" / (name + "Room.mesh"));
            Files::Write(folder / "Models" / (name + ".yaml"), model.MakeModelTemplate(name));
        });
    });
}
