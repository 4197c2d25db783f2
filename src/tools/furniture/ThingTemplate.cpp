/*
 * Writes the YAML templates of one machine as text. Both versions list the machine's points as
 * children through WritePoints. The still one has the mesh on the object itself, the moving one on
 * a child called `thing`, through which `with` reaches it.
 */
#include "tools/furniture/ThingTemplate.h"

#include <sstream>

namespace tolvex {

namespace {

std::ostream& operator<<(std::ostream& text, Vector3 numbers) {
    return text << numbers.x << ' ' << numbers.y << ' ' << numbers.z;
}

void WritePoints(std::ostream& text, const Machine& machine) {
    for (const auto& [point, place] : machine.points)
        text << "    " << point << ": { position: " << place.position << ", rotation: " << place.turn.ToEuler()
             << " }\n";
}

}

std::string ThingTemplate(const std::string& name, const Machine& machine) {
    std::ostringstream text;
    text << name << ":\n  is: MeshRenderer\n  mesh: Items/" << name << "1\n  materials: [Materials/Furniture]\n";
    // Left out if there are no points, as nothing would follow it.
    if (!machine.points.empty()) text << "  children:\n";
    WritePoints(text, machine);
    text << "with: { mesh: " << name << ".mesh }\n";
    return text.str();
}

std::string MovingThingTemplate(const std::string& name, const Machine& machine) {
    std::ostringstream text;
    text << name
         << ":\n  is: Animator\n  controller: Animators/Machine\n  children:\n    thing: { is: SkinnedRenderer, "
         << "skeleton: Items/" << name << ", mesh: Items/" << name << "1, materials: [Materials/Furniture] }\n";
    // Continues the children begun above, so the four spaces in WritePoints must match the
    // indentation of `thing`.
    WritePoints(text, machine);
    text << "with: { mesh: thing.mesh, entry: " << name << ".entry, entryTime: " << name
         << ".entryTime, speed: " << name << ".speed }\n";
    return text.str();
}

}
