# The surfaces of walls, floors and equipment; see docs/rooms.md.
set(surfaces ${CMAKE_BINARY_DIR}/share/surfaces)
add_custom_command(
  OUTPUT ${surfaces}/Surfaces/Fence.png
  COMMAND surfaces ${surfaces}/Surfaces
  DEPENDS ${CMAKE_SOURCE_DIR}/src/tools/surfaces/Main.cpp
  VERBATIM)
add_custom_target(surface-pictures DEPENDS ${surfaces}/Surfaces/Fence.png)
set_property(GLOBAL APPEND PROPERTY ASSET_STEPS surface-pictures)
