/*
 * Turns the sources below "assets" into the files of a pack, and makes again only what is out of
 * date. build() finds and reads the sources, checks the lists, plans the products, runs their
 * jobs, and at last writes the lists and removes what no longer belongs. Three records save work:
 * a state for the whole, a key for each file, and a cache of finished products. Problems are
 * gathered in m_jobs and hold back the later stages. What jobs share is changed under m_mutex.
 */
#include "pack/Builder.h"

#include <atomic>
#include <fstream>
#include <iomanip>
#include <sstream>

#include "pack/Problem.h"
#include "pack/picture/AtlasSource.h"

namespace marovell::pack {

namespace fs = std::filesystem;

namespace {

const char* const keysFile = ".keys";
const char* const stateFile = ".state";
// Compared with the whole name relative to the assets, so "shared" is passed over but
// "files/shared" is not.
const std::set<std::string> noSources = {"shared", "parts", "boards", "wording.xml", "README.md"};

// Folders that are sources themselves have an extension.
bool isPlainFolder(const Path& path) {
    return is_directory(path) && path.extension().empty();
}

// Changes whenever a file in the folder does. The builder's own notes don't count.
std::string stateOf(const Path& folder) {
    // Sorted, because the order of a directory isn't fixed and equal folders must give equal
    // digests. Sizes and times stand in for the content, which spares reading it.
    std::set<std::string> files;
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(folder)) {
        if (!entry.is_regular_file() || entry.path().native().ends_with(stateFile)) continue;
        files.insert(entry.path().native() + " " + std::to_string(entry.file_size()) + " " +
                     std::to_string(entry.last_write_time().time_since_epoch().count()));
    }
    std::string all;
    for (const std::string& file : files) all += file;
    return digest(all);
}

}  // namespace

Builder::Builder(const Path& project, const Path& fonts, Path pack, const Path& cache)
    : m_project(project),
      m_assets(project / "assets"),
      m_pack(std::move(pack)),
      m_workshop{Templates(m_assets / "parts"),
                 Definitions(m_assets / "shared"),
                 Boards(m_assets / "boards"),
                 Wording(m_assets / "wording.xml"),
                 Cache(cache),
                 {},
                 fonts} {}

Problems Builder::build() {
    // Counts the builder's own code and the atlas format as sources, so a change to either starts
    // a build too.
    const std::string sources = stateOf(m_assets) + stateOf(m_project / "tools/pack") + AtlasSource::format();
    if (exists(m_pack / stateFile) && readFile(m_pack / stateFile) == sources + stateOf(m_pack)) return {};
    readKeys();
    findSources(m_assets);
    readSources();
    if (m_jobs.problems().empty()) resolveLists();
    if (m_jobs.problems().empty()) planProducts();
    // Products that could be planned are made even if others had problems.
    m_jobs.run();
    // After a problem m_files may be incomplete, and removing the others would then delete files
    // that still belong to the pack.
    if (m_jobs.problems().empty()) {
        writeLists();
        removeOthers();
    }
    // Written after problems too, so that finished products needn't be made again.
    writeKeys();
    // The pack is measured now, but the sources were measured at the start, so a source that
    // changed meanwhile leads to another build.
    if (m_jobs.problems().empty()) std::ofstream(m_pack / stateFile) << sources + stateOf(m_pack);
    m_workshop.cache.tidy();
    return m_jobs.problems();
}

std::string Builder::sizes() const {
    constexpr double megabyte = 1 << 20;
    std::ostringstream table;
    table << std::fixed << std::setprecision(1);
    for (const auto& list : m_lists) {
        for (const auto& [group, files] : list->filesOfGroups()) {
            // A group is listed if this run has written at least one of its files, but its sum
            // counts them all.
            if (std::ranges::none_of(files, [this](const auto& file) { return m_written.contains(file); })) continue;
            double stored = 0;
            for (const std::string& file : files) stored += double(file_size(m_pack / file));
            table << std::setw(6) << stored / megabyte << " MB  " << group << '\n';
        }
    }
    return std::move(table).str();
}

void Builder::findSources(const Path& folder) {
    for (const fs::directory_entry& entry : fs::directory_iterator(folder)) {
        const Path& path = entry.path();
        const std::string name = path.lexically_relative(m_assets).generic_string();
        if (noSources.contains(name)) continue;
        if (isPlainFolder(path)) {
            findSources(path);
        } else if (path.extension() == ".list") {
            m_lists.push_back(std::make_unique<ResourceList>(path, name));
        } else {
            try {
                // A source that can't be made is reported and the search goes on, so one run can
                // tell of several.
                m_sources[name] = makeSource(path, name);
            } catch (const Problem& problem) {
                m_jobs.report(problem.what());
            }
        }
    }
}

void Builder::readSources() {
    for (const auto& [name, source] : m_sources) {
        // The jobs refer to entries of m_sources, which must stay as they are until the run below
        // is over.
        m_jobs.add([this, &source] { source->read(m_workshop); });
    }
    m_jobs.run();
}

void Builder::resolveLists() {
    std::map<std::string, const Source*> sources;
    for (const auto& [name, source] : m_sources) sources[name] = source.get();
    std::set<std::string> used, ids;
    for (const auto& list : m_lists) {
        for (const std::string& problem : list->resolve(sources, ids)) m_jobs.report(problem);
        used.insert(list->used().begin(), list->used().end());
    }
    for (const auto& [name, source] : m_sources) {
        // Only sources below "files/" that have items must be in a group. The rest may go without
        // one.
        const bool isLoadedByLists = name.starts_with("files/") && !source->items().empty();
        if (isLoadedByLists && !used.contains(name)) m_jobs.report(name + ": no group loads it");
    }
}

void Builder::planProducts() {
    for (const auto& [name, source] : m_sources) {
        try {
            for (Product& product : source->products(m_workshop)) plan(*source, std::move(product));
        } catch (const std::exception& error) {
            m_jobs.report(error.what());
        }
    }
    writeKeys();  // without those that are made now: they are unknown until they are complete
}

void Builder::plan(const Source& source, Product product) {
    // Joins the code and the product's own key, so a change to either gives a new key.
    const std::string key = digest(codeOf(source) + product.key);
    for (const std::string& file : product.files) {
        // A name that is in the set already belongs to a product planned before, so no two
        // products can claim one file.
        if (!m_files.insert(file).second) throw Problem(source.name(), "makes " + file + ", which is made already");
    }
    // All files must have this very key and still be in the pack. If one is missing, the whole
    // product is made again.
    const bool isThere = std::all_of(product.files.begin(), product.files.end(), [&](const std::string& file) {
        const auto made = m_keys.find(file);
        return made != m_keys.end() && made->second == key && exists(m_pack / file);
    });
    if (isThere || restore(product, key)) return;

    // The old keys go before the work starts, and planProducts() then saves the rest, so a build
    // that is broken off leaves no key for a half-made product.
    for (const std::string& file : product.files) m_keys.erase(file);
    const auto shared = std::make_shared<Product>(std::move(product));
    // Counts the steps that are still to do: with three it goes to 2, 1 and 0, and the job that
    // reaches 0 makes the product, whichever it is. A step that throws isn't counted, so the
    // product isn't made then. The jobs share the product, which keeps the steps they refer to
    // alive.
    const auto left = std::make_shared<std::atomic<std::size_t>>(shared->steps.size());
    // Without steps no job would ever reach 0, so the making gets a job of its own.
    if (shared->steps.empty()) m_jobs.add([this, shared, key] { make(*shared, key); });
    for (const std::function<void()>& step : shared->steps) {
        m_jobs.add([this, shared, left, key, &step] {
            step();
            if (--*left == 0) make(*shared, key);
        });
    }
}

// Takes the product from the cache, if this or another copy of the project has made it before.
bool Builder::restore(const Product& product, const std::string& key) {
    for (const std::string& file : product.files) {
        const std::optional<std::string> content = m_workshop.cache.find(key + file);
        // Files before the first miss are written already. That does no harm, as plan() drops
        // their keys and has the product made.
        if (!content) return false;
        write({file, *content});
        m_keys[file] = key;
    }
    return true;
}

void Builder::make(const Product& product, const std::string& key) {
    // The key is noted last, so it never stands for a file whose writing threw. The lock is taken
    // only then, because write() takes the same mutex itself.
    for (const File& file : product.finish()) {
        write(file);
        m_workshop.cache.keep(key + file.name, file.content);
        const std::lock_guard lock(m_mutex);
        m_keys[file.name] = key;
    }
}

void Builder::writeLists() {
    for (const auto& list : m_lists) {
        // The sizes come from the pack, so the products have to be complete by now. A file that
        // isn't there counts as 0.
        write({list->target(), list->write([&](const std::string& file) {
                   return exists(m_pack / file) ? file_size(m_pack / file) : 0;
               })});
    }
}

// A file that is the same already is left alone.
void Builder::write(const File& file) {
    const Path path = m_pack / file.name;
    {
        const std::lock_guard lock(m_mutex);
        // Noted even if the file turns out to be the same, or removeOthers() would delete it.
        m_files.insert(file.name);
    }
    if (exists(path) && file_size(path) == file.content.size() && readFile(path) == file.content) return;
    create_directories(path.parent_path());
    fs::remove(path);  // a game that runs keeps the old one
    std::ofstream stream(path, std::ios::binary);
    stream << file.content;
    // Pushes the last bytes out, so that a full disk is noticed here and not lost in the
    // destructor.
    if (!stream.flush()) throw Problem(path.string(), "can't be written");
    const std::lock_guard lock(m_mutex);
    m_written.insert(file.name);
}

void Builder::removeOthers() const {
    // Gathered first, because removing files during the walk could upset it. The state isn't
    // spared, but build() writes it anew afterwards.
    std::vector<Path> others;
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(m_pack)) {
        const std::string name = entry.path().lexically_relative(m_pack).generic_string();
        if (entry.is_regular_file() && name != keysFile && !m_files.contains(name)) others.push_back(entry.path());
    }
    for (const Path& file : others) fs::remove(file);
}

void Builder::readKeys() {
    std::ifstream stream(m_pack / keysFile);
    // The key ends at the first space and the rest of the line is the name, which may contain
    // spaces. Without the file no keys are known, and products come from the cache or are made.
    for (std::string key, file; stream >> key && std::getline(stream >> std::ws, file);) m_keys[file] = key;
}

void Builder::writeKeys() const {
    create_directories(m_pack);
    std::ofstream stream(m_pack / keysFile);
    for (const auto& [file, key] : m_keys) {
        // Drops the keys of files that no source makes any more.
        if (m_files.contains(file)) stream << key << ' ' << file << '\n';
    }
}

// Things are made again when the code that makes them changes.
std::string Builder::codeOf(const Source& source) {
    const std::string folder = source.code();
    // Kept for each folder, so that sources with the same code read it once.
    std::string& code = m_code[folder];
    if (!code.empty()) return code;
    // The set sorts the paths, since the digest depends on their order. Subfolders are not
    // followed.
    const std::set<Path> files(fs::directory_iterator(m_project / "tools/pack" / folder), {});
    std::string text = "code ";
    for (const Path& file : files) {
        if (is_regular_file(file)) text += readFile(file);
    }
    return code = digest(text);
}

}  // namespace marovell::pack
