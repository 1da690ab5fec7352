/*
 * Queues files in loads and takes each through fetching, decoding and delivery to a listener.
 * load2() collects transfers in m_next, LoadStart() turns them into a Load at the end of m_loads,
 * and run() starts transfers of the front load only. A transfer that ends comes back through
 * finish(), which reports it, keeps its content and calls run() again. Once the front load has
 * nothing left, it is taken off, its completion is called and the next one begins.
 */
#include "resources/loading/CLoaderManager.h"

#include <algorithm>

#include "base/CDebug.h"
#include "platform/Loop.h"
#include "resources/loading/UrlLoader.h"

namespace marovell {

namespace {

constexpr std::size_t filesAtOnce = 5;

Content readSound(const FileBytes& file) {
    return SoundFile{file};
}
Content readBytes(std::string_view file) {
    return std::string(file);
}

// A zip is kept as plain bytes here. Whoever wants the documents in it has to set
// LoaderFile::read, which goes before this table.
const std::map<std::string, std::function<Content(const FileBytes&)>, std::less<>> readers = {
    {"jpg", readImage}, {"jpeg", readImage}, {"gif", readImage}, {"png", readImage},
    {"xml", readXml},   {"mp3", readSound},  {"zip", readBytes}, {"dat", readBytes},
    {"ogg", readBytes}, {"atf", readBytes},  {"tex", readTiles},
};

}  // namespace

// An owner of its own, so that one file can be given up while the others of its load go on.
struct CLoaderManager::Transfer : Owner {
    LoaderFile file;
    UrlLoader loader;

    void onDispose() override { loader.dispose(); }
};

struct CLoaderManager::Load {
    Listener listener;
    std::deque<std::shared_ptr<Transfer>> waiting;
    std::vector<std::shared_ptr<Transfer>> running;
    std::size_t size = 0, loaded = 0;

    // Running transfers are disposed before they are erased, because their loaders are at work;
    // waiting ones have not begun and are just dropped.
    void stop(const std::function<bool(const LoaderFile&)>& isUnwanted) {
        const auto isIt = [&](const auto& transfer) { return isUnwanted(transfer->file); };
        for (const auto& transfer : running) {
            if (isIt(transfer)) transfer->dispose();
        }
        std::erase_if(running, isIt);
        std::erase_if(waiting, isIt);
    }
};

// Content that is there already is not queued, so the listener of the next LoadStart() hears
// nothing of it; `known` is the only answer.
void CLoaderManager::load2(LoaderFile file, const Callback<void(const Content&)>& known) {
    if (const Content& content = getResource2(file.id); isThere(content)) {
        if (!known) return;
        debug("LOG3", "Load2(Get Data) Id:", file.id, " URL:", file.url);
        return known(content);
    }
    if (!file.read) {
        const auto reader = readers.find(file.extension);
        if (reader == readers.end()) return;
        file.read = reader->second;
    }
    debug("LOG3", "Load2(New Data) Id:", file.id, " URL:", file.url);
    const auto transfer = std::make_shared<Transfer>();
    transfer->file = std::move(file);
    m_next.push_back(transfer);
}

void CLoaderManager::LoadStart(Listener listener) {
    debug("LOG3", "LoadStart()");
    const auto load = std::make_shared<Load>();
    load->listener = std::move(listener);
    // Emptying m_next here makes later calls of load2() count for the next load.
    for (auto& transfer : std::exchange(m_next, {})) {
        load->size += transfer->file.size;
        load->waiting.push_back(std::move(transfer));
    }
    m_loads.push_back(load);
    run();
}

void CLoaderManager::Resume() {
    m_paused = false;
    run();
}

// May be called at any time: it only fills the free places of the front load. While paused it
// neither starts files nor completes a load, but running transfers still end in finish().
void CLoaderManager::run() {
    while (!m_loads.empty() && !m_paused) {
        const auto load = m_loads.front();
        if (!load->listener.loader_queuq_complete) load->stop([](const LoaderFile&) { return true; });
        while (load->running.size() < filesAtOnce && !load->waiting.empty()) start(*load);
        if (!load->running.empty()) return;
        // Taken off before the callback, which may call LoadStart() and so run() again; that inner
        // run would otherwise find this load still in front and complete it twice.
        m_loads.pop_front();
        World::current().loop().guard([&] { load->listener.loader_queuq_complete(); });
    }
}

void CLoaderManager::start(Load& load) {
    const auto transfer = std::move(load.waiting.front());
    load.waiting.pop_front();
    load.running.push_back(transfer);
    // Filled by the worker and emptied by `done`. It stays empty when `read` is never called or
    // can't decode the file, and finish() takes that for a failure.
    const auto content = std::make_shared<Content>();
    const auto read = [content, decode = transfer->file.read](const FileBytes& file) { *content = decode(file); };
    // A plain pointer, since a shared one could make the transfer hold itself through its own
    // loader. Load::running keeps it alive until finish().
    const auto done = [this, content, transfer = transfer.get()] {
        transfer->file.content = std::move(*content);
        finish(std::static_pointer_cast<Transfer>(transfer->shared_from_this()));
    };
    transfer->loader.load(transfer->file.url, read, {*transfer, done});
}

void CLoaderManager::finish(const std::shared_ptr<Transfer>& transfer) {
    // The front load is the one this transfer belongs to: only that one starts files, and it stays
    // in front while any of them runs.
    const auto load = m_loads.front();
    LoaderFile& file = transfer->file;
    const Listener& listener = load->listener;
    load->loaded += file.size;
    // Multiplied first, as whole numbers would give 0 otherwise: with sizes 300 and 100, the first
    // file brings 100 * 300 / 400 = 75.
    m_progress = load->size == 0 ? 0 : unsigned(100 * load->loaded / load->size);
    World::current().loop().guard([&] {
        listener.loader_queuq_progress();
        if (isThere(file.content)) {
            debug("LOG1", "* ", file.id, "로드가 완료 되었습니다.");
            listener.loader_each_complete(file);
        } else {
            debug("LOG2", "onErrorLoaderQueue Data : ", file.id);
            debug("LOG2", "onErrorLoaderQueue Text : ", file.url);
            listener.loader_queuq_fail(file);
        }
    });
    // Only after the listener has seen the file, because the move empties it.
    if (isThere(file.content) && listener.loader_queuq_complete) m_contents[file.id] = std::move(file.content);
    std::erase(load->running, transfer);
    run();
}

void CLoaderManager::Remove(const std::string& id) {
    if (m_contents.erase(id) > 0) debug("LOG3", "CLoaderManager-Remove() : ", id);
    if (m_loads.empty()) return;
    for (const auto& load : m_loads) load->stop([&](const LoaderFile& file) { return file.id == id; });
    // Stopping the last running file leaves no finish() to go on with the queue. It is posted
    // because Remove() may be called by a listener in the middle of finish().
    World::current().loop().post({*this, [this] { run(); }});
}

const Content& CLoaderManager::getResource2(const std::string& id) const {
    // Gives the returned reference something lasting to point to when the id is unknown.
    static const Content none;
    const auto found = m_contents.find(id);
    return found == m_contents.end() ? none : found->second;
}

}  // namespace marovell
