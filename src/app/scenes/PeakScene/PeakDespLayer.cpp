/*
 * Hands the base layer a title key and the rule texts read from the configuration.
 */
#include "app/scenes/PeakScene/PeakDespLayer.h"

#include "app/data/ConfigureStorage.h"

namespace {

// A missing one leaves its line empty.
std::vector<std::string> peakRuleLines() {
    const Value rules = config("peakArena_rule");
    std::vector<std::string> lines;
    // The keys count from 1: three rules are read as "1", "2" and "3".
    for (std::size_t i = 1; i <= rules.size(); ++i) lines.push_back(rules[std::to_string(i)]["rule"].text());
    return lines;
}

}  // namespace

PeakDespLayer::PeakDespLayer() : AreanDespLayer({"peak.despTittle", peakRuleLines()}) {}
