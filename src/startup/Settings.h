#pragma once

#include <string>

namespace marovell {

// What a build is told from outside: where its servers are, and who it is to other services.
struct Settings {
    std::string platformHost = {};  // of the platform server
    std::string testHost = {};      // a build whose platform server is here is a test build
    std::string bundleId = {};
    std::string storeKey = {};       // the public key of the store
    std::string pushProjectId = {};  // the sender of notifications for Android
    std::string facebookAppId = {};
    std::string debugHost = {};  // the developers' log server; none when empty
    int debugPort = 0;

    bool isTestBuild() const { return platformHost == testHost; }
    std::string liveWebHost() const { return "elb-" + platformHost; }
    std::string webHost() const { return isTestBuild() ? platformHost : liveWebHost(); }

    // Those in settings.json, which comes with the program. Throws std::runtime_error when it is missing or broken.
    static Settings read();
};

}  // namespace marovell
