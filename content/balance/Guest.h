#pragma once
// Somebody who plays the real game without a window: against the local server, whose clock he moves, with the client's
// models and real fights. He is sensible, not clever: he takes what is free, trains his best five, and goes on where he
// can win.

#include <map>
#include <memory>
#include <optional>
#include <string>

#include "app/Client.h"
#include "app/battle/Playout.h"
#include "app/data/LineUps.h"
#include "app/network/HttpActions.h"
#include "app/network/NetworkService.h"
#include "server/Game.h"

constexpr std::size_t largestTeam = 5;

class Guest {
public:
    // Keeps everything in this folder.
    explicit Guest(const std::string& folder);
    ~Guest();

    // What the reply carries; absent when the server refuses. The models have read it.
    Value ask(HttpAction action, const HttpParameters& parameters = {});

    std::int64_t now() const { return now_; }
    void play(double seconds);
    // Away until then.
    void returnAt(std::int64_t time) { now_ = std::max(now_, time); }

    // The strongest, one of them in the front.
    HeroIds bestTeam() const;
    double power() const;
    // The end is reported to the server, as from the battle screen.
    ed::Outcome fight(ed::Fight fight);
    // Only tried, in per cent of the victories.
    double chanceIn(const std::string& stageId);

    struct Day {
        // Repeating is fighting by hand what was won with three stars before.
        double seconds = 0, secondsRepeating = 0;
        int fights = 0, lost = 0, newStages = 0;
        // Against other players.
        struct Duels {
            int fought = 0, won = 0;
            void add(const Value& result) { ++fought, won += result.integer() > 0; }
        } arena, peakArena;
        // What kept him from going on, and how often.
        std::map<std::string, int> obstacles;
        // How strong he was when a stage beat him.
        std::map<std::string, double> lostWith;
    } today;
    // Of all his play, until he had as many heroes as can fight together; absent before that.
    std::optional<double> secondsToFullTeam;

private:
    class Reports;

    Client client_;
    std::unique_ptr<Reports> reports_;
    std::unique_ptr<Game> game_;
    ed::Engine engine_;
    std::string sid_;
    std::int64_t now_;
    double played_ = 0;
};

// --- what he does on a visit
void claimGifts(Guest& guest);
void claimEventGifts(Guest& guest);
void openChests(Guest& guest);
void shop(Guest& guest);
void trainHeroes(Guest& guest);
void fightCampaign(Guest& guest);
void visitOtherModes(Guest& guest);

// How much each part is worth to him now: those of the hero who is nearest to a new rank most.
std::map<std::string, double> wantedParts(const Guest& guest);
