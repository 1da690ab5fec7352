#pragma once

#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <set>
#include <string>
#include <vector>

#include "pack/Cache.h"
#include "pack/picture/Boards.h"
#include "pack/picture/Drawing.h"
#include "pack/picture/Wording.h"

namespace marovell::pack {

// A file of the pack; the name is its path there.
struct File {
    std::string name;
    std::string content;
};

// How a resource list names a file.
struct Item {
    std::string id;
    std::string file;
    std::string type = {};
};

// Some files that are made together. They are made again when the key changes: it holds all that they are made of.
struct Product {
    std::string key = {};
    std::vector<std::string> files;
    std::vector<std::function<void()>> steps = {};  // done at the same time as others, before the end
    std::function<std::vector<File>()> finish;
};

// Names of which the whole pack may have each only once, since the game finds things by their names alone.
class Names {
public:
    explicit Names(std::string kind) : m_kind(std::move(kind)) {}

    // A name that another file has is a Problem.
    void claim(const std::string& name, const std::string& file);

private:
    const std::string m_kind;
    std::mutex m_mutex;
    std::map<std::string, std::string> m_files;
};

// The regions of all atlases by name, as clips and layouts use them.
class Regions {
public:
    void add(const std::string& name, Size size, const std::string& file);

    // Nothing when there is none of this name.
    const Size* find(const std::string& name) const;

private:
    Names m_names{"region"};
    std::mutex m_mutex;
    std::map<std::string, Size, std::less<>> m_sizes;
};

// What sources are read with.
struct Workshop {
    Templates templates;
    Definitions definitions;
    Boards boards;
    Wording wording;
    Cache cache;
    Regions regions;
    Path fonts;  // where the system keeps them
    std::set<std::string> textKeys = {};
    Names clips{"clip"};
};

// One thing in assets/ and what the pack gets for it. Sources are read first, all at the same time; then, when all
// regions are known, each tells its products.
class Source {
public:
    // `name` is the path in assets/, `target` that in the pack, without an extension.
    Source(Path file, std::string name, std::string target)
        : m_file(std::move(file)), m_name(std::move(name)), m_target(std::move(target)) {}
    virtual ~Source() = default;

    const std::string& name() const { return m_name; }

    // The folder below tools/pack/ with the code that makes it.
    virtual std::string code() const { return ""; }

    virtual void read(Workshop&) {}
    virtual std::vector<Product> products(const Workshop&) = 0;
    virtual std::vector<Item> items() const = 0;

protected:
    // The last part of the target, by which the game knows what it loaded.
    std::string id() const { return m_target.substr(m_target.rfind('/') + 1); }

    const Path m_file;
    const std::string m_name, m_target;
};

// The kind of source that the file's extension tells.
std::unique_ptr<Source> makeSource(const Path& file, const std::string& name);

}  // namespace marovell::pack
