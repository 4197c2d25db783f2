#pragma once

#include "base/engine/Material.h"

#include <OgreBlendMode.h>
#include <OgreGpuProgram.h>
#include <map>
#include <memory>
#include <string>
#include <vector>

namespace tolvex {

// A shader on the graphics device, with what its description says about blending and the like.
struct Shader {
    Ogre::GpuProgramPtr vertex;
    Ogre::GpuProgramPtr fragment;
    std::vector<std::string> pictures; // the names of its samplers, in the order of their units

    enum class Blend : std::uint8_t { None, Alpha, Add, Multiply };
    Blend blend = Blend::None;
    bool writesDepth = true;
    bool testsDepth = true;
    bool bothSides = false;
    // What stands for values that a material does not have.
    Material defaults{""};
};

// Shaders by name. "Shaders/<name>.shader" describes one, and a .glsl file holds the source of both its stages.
// Uniforms are filled by their names: those that OGRE knows ("worldviewproj_matrix"), `object0` to `object7` for values
// of a single object, and for all others the values of the material. A sampler `_MainTex` may have its `_MainTex_ST`
// with the picture's scale and offset.
class Shaders {
public:
    enum class Form : bool { Rigid, Bending };
    // For who is never seen from near lamps light only the corners. Plain is cheap: "<source>Plain.glsl" holds it; shaders
    // without one have only their other forms. Lit is the same for corners that bring the light of the lamps with them.
    enum class Detail : std::uint8_t { Full, Corners, Plain, Lit };
    // The standard shader for a name that does not exist, which is logged once.
    const Shader& Find(const std::string& name, Form form = Form::Rigid, Detail detail = Detail::Full);

private:
    std::map<std::tuple<std::string, Form, Detail>, std::unique_ptr<Shader>> shaders;
};

}
