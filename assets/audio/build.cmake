# All sounds are generated; the mixers beside this file define how they are combined. See docs/sound.md.
file(GLOB makers CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/src/tools/sounds/*)
file(GLOB mixers CONFIGURE_DEPENDS ${CMAKE_CURRENT_LIST_DIR}/*.mixer)
set(audio ${CMAKE_BINARY_DIR}/share/audio)
add_custom_command(
  OUTPUT ${audio}/Audio/Music/Tutorial_Music.ogg
  COMMAND sounds ${audio}
  DEPENDS ${makers}
  COMMENT "Playing the sounds and the music"
  VERBATIM)
add_custom_command(
  OUTPUT ${audio}/mixers.stamp
  COMMAND ${CMAKE_COMMAND} -E make_directory ${audio}/Audio/Mixers
  COMMAND ${CMAKE_COMMAND} -E copy ${mixers} ${audio}/Audio/Mixers
  COMMAND ${CMAKE_COMMAND} -E touch ${audio}/mixers.stamp
  DEPENDS ${mixers}
  VERBATIM)
add_custom_target(audio-files DEPENDS ${audio}/Audio/Music/Tutorial_Music.ogg ${audio}/mixers.stamp)
set_property(GLOBAL APPEND PROPERTY ASSET_STEPS audio-files)
