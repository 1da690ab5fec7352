#pragma once

#include <deque>
#include <functional>
#include <map>

#include "platform/World.h"
#include "resources/loading/Content.h"

namespace marovell {

// A file on its way into the game, and then its content.
struct LoaderFile {
    std::string id;
    std::string url;
    std::string extension;  // tells how it is read
    std::string datatype = {};
    std::string group = {};
    std::size_t size = 0;  // about; progress is measured by it

    // On a worker, in place of what the extension tells.
    std::function<Content(const FileBytes&)> read = {};

    Content content = {};
};

// Loads resource files, five at a time, and decodes them on workers. The files that are asked for until LoadStart() are
// a load of their own, with its own listener; loads run one after the other. Once the listener's owner is gone, the
// rest of his load is left out.
class CLoaderManager : public Owner {
public:
    struct Listener {
        Task loader_queuq_complete;  // all files were loaded or have failed; at once when there are none

        // Takes the content, or leaves it to be asked for by id.
        Callback<void(LoaderFile&)> loader_each_complete = {};
        Callback<void(const LoaderFile&)> loader_queuq_fail = {};
        Task loader_queuq_progress = {};
    };

    static CLoaderManager& getInstance() { return World::current().single<CLoaderManager>(); }

    // Does nothing when nobody knows how to read such a file. When the content of that id is there already, it is only
    // handed to whoever wants it.
    void load2(LoaderFile file, const Callback<void(const Content&)>& known = {});
    void LoadStart(Listener listener);

    // A load that runs begins no more files, for as long as the program is in the background.
    void Pause() { m_paused = !m_loads.empty(); }
    void Resume();

    // Forgets the content, or stops loading it.
    void Remove(const std::string& id);

    // Nothing when none was left under that id.
    const Content& getResource2(const std::string& id) const;

    // Of the load that runs, in percent.
    unsigned gs_uiCurrentProgress() const { return m_progress; }

private:
    friend class World;
    CLoaderManager() = default;

    struct Transfer;
    struct Load;

    void run();
    void start(Load& load);
    void finish(const std::shared_ptr<Transfer>& transfer);

    std::vector<std::shared_ptr<Transfer>> m_next;  // what the next load will have
    std::deque<std::shared_ptr<Load>> m_loads;      // the first one runs
    std::map<std::string, Content> m_contents;
    bool m_paused = false;
    unsigned m_progress = 0;
};

}  // namespace marovell
