#pragma once

#include "app/ui/Panel.h"

// What something cost before: "originalPrice", struck through by "dropSp" from its icon on.
void showOldPrice(Panel& panel, double price);
