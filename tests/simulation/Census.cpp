/*
 * Keeps counters by topic and name, passes them between processes as text, and sums them up in a
 * report. Counts from several runs can be merged, because reading saved text adds to what is
 * there. The report sets the counted screens against the layouts that Coverage finds among the
 * assets.
 */
#include "simulation/Census.h"

#include <sstream>

#include "simulation/Coverage.h"

namespace marovell {

void Census::add(Topic topic, std::string_view name, std::int64_t count) {
    Counts& counts = m_counts[topic];
    // The map compares without a conversion, so a std::string is made only for a name that is new.
    const auto known = counts.find(name);
    (known != counts.end() ? known->second : counts[std::string(name)]) += count;
}

std::int64_t Census::count(Topic topic, std::string_view name) const {
    const auto known = m_counts[topic].find(name);
    return known == m_counts[topic].end() ? 0 : known->second;
}

// One line for each counter, as in "3 12 lobby": topic number, count, name. The name comes last
// because it may contain spaces.
std::string Census::save() const {
    std::ostringstream lines;
    for (int topic = 0; topic < topicCount; ++topic) {
        for (const auto& [name, count] : m_counts[topic]) lines << topic << ' ' << count << ' ' << name << '\n';
    }
    return lines.str();
}

void Census::addSaved(const std::string& saved) {
    std::istringstream lines(saved);
    int topic = 0;
    std::int64_t count = 0;
    // ignore() drops the single space before the name, and getline takes the rest of the line. At
    // the end of the text the numbers can't be read, which ends the loop.
    for (std::string name; std::getline((lines >> topic >> count).ignore(), name);) add(Topic(topic), name, count);
}

std::string Census::counts(Topic topic) const {
    std::string all;
    for (const auto& [name, count] : m_counts[topic]) {
        all += (all.empty() ? " " : ", ") + std::to_string(count) + " " + name;
    }
    return all;
}

std::string Census::report() const {
    std::string unseen, unpressed;
    for (const std::string& screen : Coverage::allScreens()) {
        if (count(screens, screen) == 0) unseen += " " + screen;
    }
    // Buttons have no full list to compare with, so one that was never seen doesn't appear here.
    for (const auto& [button, times] : m_counts[buttonsSeen]) {
        if (count(buttonsPressed, button) == 0) unpressed += " " + button;
    }
    std::ostringstream report;
    report << "Played:" << counts(played) << "\nTournaments with a result:" << counts(tournaments)
           << "\nMishaps:" << counts(mishaps) << "\nScreens: " << m_counts[screens].size() << " seen; never:" << unseen
           << "\nButtons: " << m_counts[buttonsPressed].size() << " pressed; only seen:" << unpressed << "\n";
    return report.str();
}

}  // namespace marovell
