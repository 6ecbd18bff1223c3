#pragma once
// Every file of this folder draws one kind of picture and adds it to the stock.

#include <string>
#include <string_view>

#include "content/common/Stock.h"

// sources: the folder with the tables that lie beside the code. resources: the tree of which the game data
// has been made already.
art::Stock allPictures(const std::string& sources, const std::string& resources);

void addFrames(art::Stock& stock, const std::string& sources);
void addSigns(art::Stock& stock, const std::string& sources);
void addEquipment(art::Stock& stock, const std::string& sources);
void addSkills(art::Stock& stock, const std::string& sources, const std::string& resources);
void addRanks(art::Stock& stock);
void addDigits(art::Stock& stock);
void addLights(art::Stock& stock);
void addBattlefields(art::Stock& stock, const std::string& sources);
void addRooms(art::Stock& stock);
void addEventGrounds(art::Stock& stock);
void addCrusadeRoad(art::Stock& stock);
void addHub(art::Stock& stock, const std::string& sources);
void addLogin(art::Stock& stock);
void addMaps(art::Stock& stock, const std::string& sources);

// The place of a fight; `name` as in places/battlefields.txt.
void drawBattlefield(art::Canvas& canvas, const std::string& sources, std::string_view name);
// An object on a piece of land, as it stands on maps.
void drawStageSign(art::Canvas& canvas, double size, const std::string& object, art::Color land);
