#pragma once

#include "base/engine/MeshBuilder.h"
#include "tools/furniture/Workshop.h"

#include <iosfwd>

namespace tolvex {

// Builds a room around a floor of square cells from its description; see docs/rooms.md for the format. In all rooms,
// the free cells start at x 0 and z 0. A lane of one metre surrounds them, with walls on three sides; the fourth side
// is open to the camera.
class Room {
public:
    Room(const YAML::Node& description, Workshop& workshop, Workshop::Detail detail);

    Mesh MakeMesh();
    std::string MakeTemplate(const std::string& name) const;
    std::string MakeModelTemplate(const std::string& name) const; // the mesh alone

private:
    // Seen from inside, x runs along the wall from left to right, and z through it.
    struct Wall {
        const char* name;
        Vector3 begin;
        float turn;
        float length;
    };
    struct Span {
        float left;
        float right;
    };

    bool IsFree(int x, int z) const;
    void AddFloor();
    void AddFlat(Vector3 middle, Vector2 size, UiColor made);
    void AddCorner();
    void AddWall(const Wall& wall);
    void AddPanel(const Wall& wall, Span along, Span up);
    void AddWindow(const Wall& wall, Span along, const std::vector<float>& opening);
    void AddCeiling(const Wall& wall);
    void AddRails(const Wall& wall);
    void AddBeside(const YAML::Node& thing);
    void AddGround();
    void AddHouses(const YAML::Node& houses);
    void AddFixture(const std::string& name, const MeshBuilder::Place& place, const YAML::Node& colors = {});
    void AddMade(Vector3 size, const MeshBuilder::Place& place, const std::string& finish);
    static void Append(Mesh& mesh, std::size_t part, const Mesh& other);
    void Darken(Mesh& mesh) const;
    void WriteMaterials(std::ostream& text) const;
    void WriteLamps(std::ostream& text) const;
    void WriteHanging(std::ostream& text) const;
    std::size_t Surface(const std::string& text);
    std::size_t PartOf(const std::string& material);
    bool HasCeiling() const { return said["ceiling"].as<bool>(said["walls"] && height > 2); }

    static constexpr float lane = 1;

    const YAML::Node& said;
    Workshop& workshop;
    Workshop::Detail detail;
    int width;
    int depth;
    Vector2 corner; // size of the blocked area at the right end of the last rows
    float height;
    std::vector<Wall> walls;
    std::vector<std::string> materials{"Materials/Fixtures"};
    MeshBuilder shell;
    Piece fixtures;
    Piece city;
    RandomGenerator dice{5};
};

}
