target_link_libraries(training-parts PUBLIC fighters-parts furniture-parts)
