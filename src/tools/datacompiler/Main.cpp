#include "base/core/Files.h"
#include "base/core/Process.h"
#include "base/core/Text.h"
#include "shared/data/StorageBlob.h"
#include "tools/datacompiler/DataCompiler.h"

#include <iostream>

// datacompiler TABLES TEXTS OUTPUT: compiles the design tables into the blob that the game loads.
int main(int count, char** arguments) {
    using namespace tolvex;
    if (count != 4) {
        std::cerr << "Usage: datacompiler TABLES TEXTS OUTPUT\n";
        return 2;
    }
    try {
        const Process process;
        DataCompiler compiler(arguments[1], arguments[2]);
        const StorageData data = compiler.Compile();
        for (const std::string& fault : compiler.Faults())
            std::cerr << arguments[1] << "/" << fault << "\n";
        if (!compiler.Faults().empty()) return 1;
        if (!compiler.Missing().empty())
            std::cerr << "Tables without data: " << Text::Join(compiler.Missing(), ", ") << "\n";
        Files::Write(arguments[3], StorageBlob::Write(data));
    } catch (const std::exception& error) {
        std::cerr << "datacompiler: " << error.what() << "\n";
        return 1;
    }
}
