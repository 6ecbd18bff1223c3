#pragma once

#include "app/scenes/ActScene/ActivityPage.h"
#include "app/scenes/ActScene/WinnersTicker.h"
#include "app/ui/Window.h"
#include "scene/Armature.h"

// A miner digs for diamonds. Each dig costs more than the one before, and always finds more than it cost.
class DiamondMountainLayer : public ActivityPage {
public:
    DiamondMountainLayer();

private:
    void refreshUI() override;
    bool isBusy() const override { return runingAni_; }
    void showMiner();
    void showOffer(const Value& dig);
    void showControls(bool isShown);

    int times() const { return state()["times"].whole(); }
    bool isDugOut() const { return times() >= static_cast<int>(settings()["awards"].size()); }

    void hitItemHandler();
    void getAwardSuccHandler(const Value& reply);
    void finishDig(double won);
    void touchMiner();
    void getAwardGetListHandler();

    WinnersTicker winners_;
    std::shared_ptr<Armature> diamondPerson_;
    bool touched_ = false, runingAni_ = false;
};

// What a dig has cost and brought. Nothing opens it.
class ActDiamondMountainGetLayer : public Window {
public:
    ActDiamondMountainGetLayer(double pay, double gain);
};
