target_link_libraries(spritepacker-parts PUBLIC PkgConfig::Drawing)
