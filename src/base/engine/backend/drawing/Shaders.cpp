/*
 * Builds shaders from a YAML description and a GLSL source, and caches them by name, form and
 * detail. Find looks in the cache first and otherwise calls Make, which reads the description,
 * puts defines for the variant before the source and compiles the same text once for each stage.
 * Make returns null if a cheap version does not exist, and throws for other failures; Find turns
 * both into a working substitute.
 */
#include "base/engine/backend/drawing/Shaders.h"

#include "base/core/Format.h"
#include "base/core/Log.h"

#include <OgreHighLevelGpuProgram.h>
#include <OgreHighLevelGpuProgramManager.h>
#include <yaml-cpp/yaml.h>

namespace tolvex {

namespace {

// `#include "Lighting"` inserts "Shaders/Lighting.glsl".
std::string ReadSource(const std::string& path) {
    const auto file = Resources::Get().Find(path, ".glsl");
    if (!file) throw std::runtime_error("there is no shader source " + path);
    std::string source = file->Read();
    constexpr std::string_view include = "#include \"";
    // The recursive call has already expanded the inserted text, so each round leaves one include
    // less. The search ignores GLSL syntax, so an include in a comment is replaced too.
    for (std::size_t at; (at = source.find(include)) != std::string::npos;) {
        const auto begin = at + include.size();
        const auto end = source.find('"', begin);
        if (end == std::string::npos) throw std::runtime_error("an include has no closing quote in " + path);
        source.replace(at, end + 1 - at, ReadSource("Shaders/" + source.substr(begin, end - begin)));
    }
    return source;
}

Ogre::GpuProgramPtr Compile(const std::string& name, Ogre::GpuProgramType stage, const std::string& source) {
    const bool vertex = stage == Ogre::GPT_VERTEX_PROGRAM;
    const auto program = Ogre::HighLevelGpuProgramManager::getSingleton().createProgram(
        name + (vertex ? " vertex" : " fragment"), Ogre::RGN_INTERNAL, "glsl", stage);
    // GLSL requires the version before anything else, so the sources must not contain a version
    // line of their own.
    program->setSource(std::string("#version 330 core\n#define ") + (vertex ? "VERTEX" : "FRAGMENT") + "\n" + source);
    program->load();
    if (program->hasCompileError()) throw std::runtime_error("the shader does not compile");
    return program;
}

// The first choice is the default for a missing node.
template<class T>
T Choose(const YAML::Node& node, std::initializer_list<std::pair<const char*, T>> choices) {
    if (!node) return choices.begin()->second;
    for (const auto& [name, value] : choices)
        if (node.as<std::string>() == name) return value;
    throw std::runtime_error("the choice " + node.as<std::string>() + " is unknown");
}

std::unique_ptr<Shader> Make(const std::string& name, Shaders::Form form, Shaders::Detail detail) {
    const auto file = Resources::Get().Find("Shaders/" + name, ".shader");
    if (!file) throw std::runtime_error("there is no such shader");
    const std::string text = file->Read();
    const YAML::Node description = YAML::Load(text);
    std::string path = "Shaders/" + description["source"].as<std::string>(name);
    const bool plain = detail == Shaders::Detail::Plain || detail == Shaders::Detail::Lit;
    // Appends to the path even as it checks, so that the source read below is the plain one.
    if (plain && !Resources::Get().Find(path += "Plain", ".glsl")) return nullptr;

    auto shader = std::make_unique<Shader>();
    shader->blend = Choose<Shader::Blend>(
        description["blend"],
        {{"none", Shader::Blend::None}, {"alpha", Shader::Blend::Alpha}, {"add", Shader::Blend::Add}});
    // Blended shaders leave depth alone unless the description says otherwise.
    shader->writesDepth = description["writesDepth"].as<bool>(shader->blend == Shader::Blend::None);
    shader->testsDepth = description["testsDepth"].as<bool>(true);
    shader->bothSides = description["bothSides"].as<bool>(false);
    shader->defaults = *Material::Parse(text);

    const bool bends = form == Shaders::Form::Bending;
    std::string source = bends ? "#define BENDING\n" : "";
    if (detail == Shaders::Detail::Corners) source += "#define LIT_CORNERS\n";
    if (detail == Shaders::Detail::Lit) source += "#define LIT\n";
    if (detail == Shaders::Detail::Picture) source += "#define PICTURE\n";
    if (detail == Shaders::Detail::Flat) source += "#define FLAT\n";
    for (const YAML::Node& define : description["defines"])
        source += "#define " + define.as<std::string>() + "\n";
    source += ReadSource(path);
    // Form and detail are part of the name because OGRE needs a different one for each variant's
    // programs.
    const std::string program = Format("{0} {1} {2}", name, static_cast<int>(form), static_cast<int>(detail));
    shader->vertex = Compile(program, Ogre::GPT_VERTEX_PROGRAM, source);
    shader->fragment = Compile(program, Ogre::GPT_FRAGMENT_PROGRAM, source);
    for (const auto& [uniform, definition] : shader->fragment->getConstantDefinitions().map)
        if (definition.isSampler()) shader->pictures.push_back(uniform);
    return shader;
}

}

const Shader& Shaders::Find(const std::string& name, Form form, Detail detail) {
    // Stays valid during the nested calls of Find, since inserting into a map does not move its
    // elements.
    auto& shader = shaders[{name, form, detail}];
    if (shader) return *shader;
    try {
        shader = Make(name, form, detail);
        // Without a cheap version, a copy of the full shader is stored under this key. It shares
        // the compiled programs.
        if (!shader) shader = std::make_unique<Shader>(Find(name, form));
    } catch (const std::exception& error) {
        // The standard shader has no substitute; falling back to itself would recurse without end.
        if (name == "Standard") throw;
        Log::ex("The shader " + name + " cannot be used: " + error.what(), error, LogGroup::Assets);
        // Storing the substitute under the failed key keeps later calls from trying and logging
        // again.
        shader = std::make_unique<Shader>(Find("Standard", form));
    }
    return *shader;
}

}
