#pragma once

#include <map>

#include "pack/Jobs.h"
#include "pack/ResourceList.h"
#include "pack/Source.h"

namespace marovell::pack {

// Makes the resource pack of assets/, with all processors, and only what has changed since the last time. The folders
// of assets/ are those of the pack; shared/, parts/ and boards/ hold what sources have in common.
class Builder {
public:
    Builder(const Path& project, const Path& fonts, Path pack, const Path& cache = {});

    // Says in one line each what is wrong with the sources; nothing when the pack is complete.
    Problems build();

    // A line for each group that the build has changed, with the megabytes of its files.
    std::string sizes() const;

private:
    void findSources(const Path& folder);
    void readSources();
    void resolveLists();
    void planProducts();
    void plan(const Source& source, Product product);
    bool restore(const Product& product, const std::string& key);
    void make(const Product& product, const std::string& key);
    void writeLists();
    void write(const File& file);
    void removeOthers() const;

    void readKeys();
    void writeKeys() const;
    std::string codeOf(const Source& source);

    const Path m_project, m_assets, m_pack;
    Workshop m_workshop;
    Jobs m_jobs;
    std::map<std::string, std::unique_ptr<Source>> m_sources;
    std::vector<std::unique_ptr<ResourceList>> m_lists;
    std::map<std::string, std::string> m_code;

    std::mutex m_mutex;
    std::map<std::string, std::string> m_keys;  // of each file in the pack, what it was made of
    std::set<std::string> m_files;              // that belong there
    std::set<std::string> m_written;
};

}  // namespace marovell::pack
