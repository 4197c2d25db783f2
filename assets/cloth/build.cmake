# Ink and close-fitting clothes, drawn on the picture of a fighter's skin; see docs/fighters.md.
set(here ${CMAKE_CURRENT_LIST_DIR})
set(cloth ${CMAKE_BINARY_DIR}/share/cloth/Cloth)
file(GLOB sheets CONFIGURE_DEPENDS ${here}/*.csv ${here}/*.svg)
add_custom_command(
  OUTPUT ${cloth}/.drawn
  COMMAND ${CMAKE_COMMAND} -E env ASAN_OPTIONS=detect_leaks=0 $<TARGET_FILE:pictures> ${here}
          ${CMAKE_SOURCE_DIR}/assets/sprites ${cloth} coarse
  COMMAND ${CMAKE_COMMAND} -E touch ${cloth}/.drawn
  DEPENDS pictures ${sheets} ${here} COMMENT "Drawing ink and clothes" VERBATIM)
add_custom_target(drawn-cloth DEPENDS ${cloth}/.drawn)
set_property(GLOBAL APPEND PROPERTY ASSET_STEPS drawn-cloth)
