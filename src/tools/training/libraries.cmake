target_sources(training PRIVATE
  ${CMAKE_CURRENT_SOURCE_DIR}/fighters/duel/Body.cpp ${CMAKE_CURRENT_SOURCE_DIR}/fighters/duel/Sheet.cpp
  ${CMAKE_CURRENT_SOURCE_DIR}/fighters/Anatomy.cpp ${CMAKE_CURRENT_SOURCE_DIR}/fighters/Body.cpp
  ${CMAKE_CURRENT_SOURCE_DIR}/fighters/Head.cpp ${CMAKE_CURRENT_SOURCE_DIR}/fighters/Field.cpp
  ${CMAKE_CURRENT_SOURCE_DIR}/fighters/Pose.cpp ${CMAKE_CURRENT_SOURCE_DIR}/furniture/Machine.cpp)
target_link_libraries(training PRIVATE engine)
target_compile_options(training PRIVATE -O2 -fno-sanitize=all)
