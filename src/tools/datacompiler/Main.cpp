/*
 * Runs the data compiler from the command line, prints its faults with the table folder in front,
 * and writes the blob only if there are none.
 */
#include "base/core/Files.h"
#include "base/core/Process.h"
#include "base/core/Text.h"
#include "shared/data/StorageBlob.h"
#include "tools/Tool.h"
#include "tools/datacompiler/DataCompiler.h"

int main(int count, char** given) {
    using namespace tolvex;
    constexpr auto usage = "datacompiler TABLES TEXTS OUTPUT\n"
                           "Compiles the design tables into the blob that the game loads.";
    return RunTool(count, given, usage, [](const std::vector<std::string>& words) {
        if (words.size() != 3) throw WrongWords();
        const Process process;
        DataCompiler compiler(words[0], words[1]);
        const StorageData data = compiler.Compile();
        for (const std::string& fault : compiler.Faults())
            std::cerr << words[0] << "/" << fault << "\n";
        // Returns before the file is written, so an existing output stays unchanged.
        if (!compiler.Faults().empty()) return 1;
        // Tables without a file are only a notice; the tool still succeeds.
        if (!compiler.Missing().empty())
            std::cerr << "Tables without data: " << Text::Join(compiler.Missing(), ", ") << "\n";
        Files::Write(words[2], StorageBlob::Write(data));
        return 0;
    });
}
