#pragma once

#include "app/scenes/ActScene/ActivityPage.h"

// Recipes: things and coins of several kinds for one reward.
class ExchangeLayer : public ActivityPage {
public:
    ExchangeLayer();

private:
    void refreshUI() override;
    std::string gainsTittle() const override;
    void fill(const Value& row, Panel& cell);
    void showFormula(const Value& row, Panel& cell) const;
    void refuseMore(const Value& limit) const;
    void exchange(const Value& row);

    // In their order, each with its key as `key`.
    std::vector<Value> rows() const;
};
