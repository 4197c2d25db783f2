# The addresses of this deployment's servers, and the number of this build.
set(HOLLOWGRIP_BUILD_NUMBER 1 CACHE STRING "The number of this build")
set(HOLLOWGRIP_SERVER_BRANCH Live CACHE STRING "The server environment that this build talks to")
set(HOLLOWGRIP_CONTENT_URL content CACHE STRING "Source of remote content: an https address, or a folder in share/")
set(settings ${CMAKE_BINARY_DIR}/share/settings)
file(GLOB_RECURSE authored CONFIGURE_DEPENDS RELATIVE ${CMAKE_CURRENT_LIST_DIR} ${CMAKE_CURRENT_LIST_DIR}/*.json)
foreach(file ${authored})
  configure_file("${CMAKE_CURRENT_LIST_DIR}/${file}" "${settings}/${file}" COPYONLY)
endforeach()
configure_file(${CMAKE_CURRENT_LIST_DIR}/buildInfo.json.in ${settings}/BuildInfo/buildInfo.json)
file(CONFIGURE OUTPUT ${settings}/BuildInfo/applicationVersion.txt CONTENT "${PROJECT_VERSION}\n")
add_custom_target(build-manifest
  COMMAND ${CMAKE_COMMAND} -D SOURCE=${CMAKE_SOURCE_DIR} -D VERSION=${PROJECT_VERSION}
          -D MANIFEST=${settings}/EngineLocalBuildManifest.json.txt -P ${CMAKE_CURRENT_LIST_DIR}/manifest.cmake
  COMMENT "Noting the version" VERBATIM)
set_property(GLOBAL APPEND PROPERTY ASSET_STEPS build-manifest)
