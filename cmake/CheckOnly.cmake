# With HOLLOWGRIP_CHECK_ONLY, the build only proves that every file compiles. It writes empty files instead of objects,
# libraries and programs.
if(HOLLOWGRIP_CHECK_ONLY)
  set(CMAKE_CXX_COMPILE_OBJECT
      "<CMAKE_CXX_COMPILER> <DEFINES> <INCLUDES> <FLAGS> -fsyntax-only <SOURCE>" "touch <OBJECT>")
  foreach(rule LINK_EXECUTABLE CREATE_SHARED_LIBRARY CREATE_STATIC_LIBRARY)
    set(CMAKE_CXX_${rule} "touch <TARGET>")
  endforeach()
  # The linker would notice a template that is declared in a header, but defined in the source of another file.
  add_compile_options(-Wundefined-func-template)
endif()
