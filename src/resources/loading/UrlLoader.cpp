/*
 * Fetches bytes from the web or from a file, hands them to a reader on a worker and then reports
 * the end. The load() for text is built on the other one. Both sources end in Loop::work(), so
 * `done` also follows when there was nothing to read.
 */
#include "resources/loading/UrlLoader.h"

#include "platform/Platform.h"
#include "platform/World.h"
#include "platform/storage/Files.h"

namespace marovell {

namespace {

constexpr std::string_view machine = "file:/";

Path fileOf(const std::string& url, const Files& files) {
    const std::string path = url.substr(0, url.find('?'));
    if (path.starts_with(machine)) return path.substr(machine.size());
    // The "/" in front stops ".." at the root: "../files/a.png" becomes "/files/a.png" and then
    // "files/a.png" below the program folder.
    return files.programFolder / Path("/" + path).lexically_normal().relative_path();
}

}  // namespace

void UrlLoader::load(const std::string& url, Callback<void(const Content&)> done) {
    const auto content = std::make_shared<Content>();
    // Copies the text, since the bytes need not outlast the reader. If it is never called, `done`
    // gets the empty optional.
    load(url, [content](std::string_view read) { content->emplace(read); },
         {*this, [content, done] { done(*content); }});
}

void UrlLoader::load(const std::string& url, std::function<void(const FileBytes&)> read, Task done) {
    Loop& loop = World::current().loop();
    const Task finish(*this, [done] { done(); });
    if (url.starts_with("http")) {
        const auto readAnswer = [&loop, read, finish](const HttpAnswer& answer) {
            // Takes copies, because the work may run after this callback has returned.
            const auto work = [read, answer] {
                if (answer.ok()) read(FileBytes(answer.body));
            };
            loop.work(work, finish);
        };
        m_http.load({.url = url}, {*this, readAnswer});
    } else {
        const Files& files = World::current().platform().files;
        const auto work = [read, &files, file = fileOf(url, files)] {
            if (const auto bytes = files.map(file)) read(*bytes);
        };
        loop.work(work, finish);
    }
}

}  // namespace marovell
