#pragma once

#include <functional>

#include "support/TestWorld.h"
#include "tools/gallery/Gallery.h"

namespace marovell::gallery {

// A developers' program that shows pages, by hand or as PNG files. `help` is what it prints when it is asked wrongly.
struct Viewer {
    const char* help;
    std::function<std::vector<Page>(TestWorld&)> pages;
    std::function<std::unique_ptr<TestWorld>()> makeWorld = [] { return std::make_unique<TestWorld>(); };

    // The arguments are names of pages, and "--pictures FOLDER" before them. Without names it shows all.
    int run(int count, char** arguments) const;

private:
    std::vector<Page> chosen(TestWorld& world, const std::vector<std::string>& names) const;
    // Tells whether each page could be made.
    bool takePictures(const std::string& folder, const std::vector<std::string>& names) const;
    void showByHand(const std::vector<std::string>& names) const;
};

}  // namespace marovell::gallery
