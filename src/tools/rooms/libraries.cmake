# What stands on the walls is made as furniture is.
target_link_libraries(rooms-parts PUBLIC furniture-parts)
