#include "Room.h"

#include "base/core/Files.h"

#include <iostream>

// Usage: rooms DESCRIPTIONS FOLDER [NAME…]. Builds the mesh and template of all rooms, or only of the named ones.
int main(int count, char** words) {
    using namespace tolvex;
    namespace fs = std::filesystem;
    if (count < 3) {
        std::cerr << "rooms DESCRIPTIONS FOLDER [NAME…]\n";
        return 2;
    }
    const std::vector<std::string> wanted(words + 3, words + count);
    Workshop workshop(words[1]);
    const fs::path folder = fs::path(words[2]) / "Rooms";
    fs::create_directories(folder / "Coarse");
    bool failed = false;
    for (const auto& entry : fs::directory_iterator(fs::path(words[1]) / "rooms")) {
        const std::string name = entry.path().stem().string();
        if (!wanted.empty() && std::ranges::find(wanted, name) == wanted.end()) continue;
        try {
            const YAML::Node description = YAML::LoadFile(entry.path().string());
            std::cout << name << ", triangles:";
            for (const bool coarse : {false, true}) {
                Room room(description, workshop, coarse ? Workshop::Detail::Coarse : Workshop::Detail::Full);
                const Mesh mesh = room.MakeMesh();
                mesh.Save(folder / (coarse ? "Coarse" : "") / (name + "Room.mesh"));
                if (!coarse) Files::Write(folder / (name + ".yaml"), room.MakeTemplate(name));
                std::size_t corners = 0;
                for (const auto& part : mesh.parts)
                    corners += part.size();
                std::cout << ' ' << corners / 3;
            }
            std::cout << '\n';
        } catch (const std::exception& error) {
            std::cerr << entry.path().filename().string() << ": " << error.what() << '\n';
            failed = true;
        }
    }
    return failed ? 1 : 0;
}
