#pragma once
// Every file of this folder draws one kind of picture and adds it to the stock.

#include <string>

#include "content/common/Stock.h"

// The folder with the tables that lie beside the code.
art::Stock allPictures(const std::string& sources);

void addFrames(art::Stock& stock, const std::string& sources);
void addSigns(art::Stock& stock, const std::string& sources);
void addRanks(art::Stock& stock);
void addDigits(art::Stock& stock);
void addLights(art::Stock& stock);
