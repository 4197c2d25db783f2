# Objects on the walls are built like furniture.
target_link_libraries(rooms-parts PUBLIC furniture-parts)
