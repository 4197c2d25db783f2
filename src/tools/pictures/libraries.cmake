target_link_libraries(pictures PRIVATE PkgConfig::Drawing)
