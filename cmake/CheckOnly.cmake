# With HOLLOWGRIP_CHECK_ONLY, the build only proves that every file compiles. It writes empty files instead of objects,
# libraries and programs.
if(HOLLOWGRIP_CHECK_ONLY)
  set(CMAKE_CXX_COMPILE_OBJECT
      "<CMAKE_CXX_COMPILER> <DEFINES> <INCLUDES> <FLAGS> -fsyntax-only <SOURCE>" "touch <OBJECT>")
  foreach(rule LINK_EXECUTABLE CREATE_SHARED_LIBRARY CREATE_STATIC_LIBRARY)
    set(CMAKE_CXX_${rule} "touch <TARGET>")
  endforeach()
  # Each header of the standard library becomes a module, which is read once instead of in every file. Unlike with a
  # precompiled header, a file still sees only what it includes. <execution> needs a library that we don't use.
  list(GET CMAKE_CXX_IMPLICIT_INCLUDE_DIRECTORIES 0 standard)
  file(GLOB modules LIST_DIRECTORIES false ${standard}/*)
  list(FILTER modules EXCLUDE REGEX "\\.h$|/execution$")
  list(TRANSFORM modules REPLACE ".*/(.*)" "  module \\1_ { header \"\\0\" export * }\n")
  list(JOIN modules "" modules)
  file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/standard.modulemap
       CONTENT "module standard [system] {\n${modules}}\n" @ONLY)
  # With paths relative to the build folder, clones share the ccache.
  add_compile_options(-fmodules -fno-implicit-module-maps -fmodules-cache-path=modules
                      -fmodule-map-file=standard.modulemap)
  # The linker would notice a template that is declared in a header, but defined in the source of another file.
  add_compile_options(-Wundefined-func-template)
endif()
