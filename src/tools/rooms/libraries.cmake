# What stands on the walls is made as furniture is.
set(workshop ${CMAKE_CURRENT_SOURCE_DIR}/furniture)
target_sources(rooms PRIVATE ${workshop}/Finish.cpp ${workshop}/Machine.cpp ${workshop}/Piece.cpp ${workshop}/Shade.cpp ${workshop}/Workshop.cpp)
target_link_libraries(rooms PRIVATE engine)
target_compile_options(rooms PRIVATE -O2 -fno-sanitize=all)
