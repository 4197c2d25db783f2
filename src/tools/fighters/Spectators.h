#pragma once

#include "base/engine/Mesh.h"

namespace tolvex {

// People in street clothes with few triangles, for the first rows of a crowd. They stand at the origin like a fighter
// at rest. Each has two parts of the mesh, the second one with fewer triangles. The texture coordinates' x is the
// colour's place in CrowdBuilder::Paint.
Mesh MakeSpectators();

}
