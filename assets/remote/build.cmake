# Content that does not ship with the game. Each folder here becomes one archive, which the game downloads when it first
# needs something in it. By default, it downloads from the folder that is written here.
file(GLOB_RECURSE contents CONFIGURE_DEPENDS LIST_DIRECTORIES true ${CMAKE_CURRENT_LIST_DIR}/*)
set(content ${CMAKE_BINARY_DIR}/share/content)
add_custom_command(
  OUTPUT ${content}/catalog_${PROJECT_VERSION}.json
  COMMAND ${CMAKE_COMMAND} -D SOURCE=${CMAKE_CURRENT_LIST_DIR} -D CONTENT=${content} -D VERSION=${PROJECT_VERSION}
          -P ${CMAKE_CURRENT_LIST_DIR}/pack.cmake
  DEPENDS ${contents} ${CMAKE_CURRENT_LIST_DIR} VERBATIM)
add_custom_target(remote-content DEPENDS ${content}/catalog_${PROJECT_VERSION}.json)
set_property(GLOBAL APPEND PROPERTY ASSET_STEPS remote-content)
