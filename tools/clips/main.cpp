/*
 * Lists the documents of every zip file below the program folder as pages and hands them to the
 * gallery's viewer, which does the rest according to the arguments.
 */
#include "tools/clips/ClipPage.h"
#include "tools/gallery/WholePack.h"

using namespace marovell;

// All animations of the pack, those of the loading screens too.
static std::vector<gallery::Page> clips(TestWorld& world) {
    gallery::loadWholePack(world);
    std::vector<gallery::Page> pages;
    for (const auto& file : std::filesystem::recursive_directory_iterator(world.files.programFolder)) {
        if (file.path().extension() != ".zip") continue;
        const Content documents = readDocuments(world.files.map(file.path()).value());
        for (const ZipEntry& document : std::get<Documents>(documents)) {
            // The name is copied because documents ends with this turn of the loop, while the page
            // is built when the function is called.
            pages.push_back({document.name, [id = document.name] { return std::make_shared<gallery::ClipPage>(id); }});
        }
    }
    return pages;
}

int main(int count, char** arguments) {
    const gallery::Viewer viewer{
        "clips [NAME ...]                     plays the game's animations\n"
        "clips --pictures FOLDER [NAME ...]   writes them as PNG files",
        clips, gallery::makePackWorld};
    return viewer.run(count, arguments);
}
