target_link_libraries(describe-parts PUBLIC client)

# Enumerations register themselves when their header is included, so this includes all shared ones.
file(GLOB headers CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR}/src ${CMAKE_SOURCE_DIR}/src/shared/enums/*.h)
list(TRANSFORM headers REPLACE "(.+)" "#include \"\\1\"")
list(JOIN headers "\n" headers)
file(GENERATE OUTPUT ${CMAKE_BINARY_DIR}/generated/Enumerations.cpp CONTENT "${headers}\n")
target_sources(describe PRIVATE ${CMAKE_BINARY_DIR}/generated/Enumerations.cpp)
