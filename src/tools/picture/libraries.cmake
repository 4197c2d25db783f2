target_link_libraries(picture PRIVATE engine)
