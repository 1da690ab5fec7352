#pragma once

#include <optional>
#include <string>

#include "core/Property.h"
#include "platform/World.h"
#include "platform/network/Http.h"

namespace marovell {

struct Pixels;

// Tells the social network what its players do in the game. Of guests it tells nothing. Nobody waits for an answer.
class CFacebookAppEventManager {
public:
    static CFacebookAppEventManager& getInstance() { return World::current().single<CFacebookAppEventManager>(); }

    void onAppEventActivateApp();
    void onAppEventAchievedLevel(const std::string& level);
    void onAppEventCredits(double hundredths, const std::string& type, const std::string& product);
    void onAppEventCustomEvent(const std::string& name);

    // At most once in a run, whatever the name.
    void onGameAppEventCustomEvent(const std::string& name);
    Property<bool> gs_bAction;  // it has been called

    // Nobody here calls these.
    void onFacebookPostPhoto(const std::string& message, const Pixels& picture);
    void OnAppRequestFacebookMobileAdID();  // only the developer's trace gets it

private:
    friend class World;
    CFacebookAppEventManager() = default;

    static void log(const std::string& name, const Fields& parameters, std::optional<double> sum = {});
};

}  // namespace marovell
