target_link_libraries(datacompiler-parts PUBLIC shared)
