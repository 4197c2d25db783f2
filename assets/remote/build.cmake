# Content that does not ship with the game. Each folder here is fetched as one archive when something in it is first
# needed; a folder of its own plays the host of it.
file(GLOB_RECURSE contents CONFIGURE_DEPENDS ${CMAKE_CURRENT_LIST_DIR}/*)
set(content ${CMAKE_BINARY_DIR}/share/content)
add_custom_command(
  OUTPUT ${content}/catalog_${PROJECT_VERSION}.json
  COMMAND ${CMAKE_COMMAND} -D SOURCE=${CMAKE_CURRENT_LIST_DIR} -D CONTENT=${content} -D VERSION=${PROJECT_VERSION}
          -P ${CMAKE_CURRENT_LIST_DIR}/pack.cmake
  DEPENDS ${contents} VERBATIM)
add_custom_target(remote-content DEPENDS ${content}/catalog_${PROJECT_VERSION}.json)
set_property(GLOBAL APPEND PROPERTY ASSET_STEPS remote-content)
