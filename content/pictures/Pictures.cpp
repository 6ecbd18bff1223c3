/*
 * Fills one stock by calling the add function of each kind of picture in turn. Just addSkills
 * reads the resource tree, so that must be ready beforehand.
 */
#include "content/pictures/Pictures.h"

art::Stock allPictures(const std::string& sources, const std::string& resources) {
    art::Stock stock;
    addFrames(stock, sources);
    addSigns(stock, sources);
    addEquipment(stock, sources);
    addSkills(stock, sources, resources);
    addRanks(stock);
    addDigits(stock);
    addLights(stock);
    addBattlefields(stock, sources);
    addRooms(stock);
    addEventGrounds(stock);
    addCrusadeRoad(stock);
    addHub(stock, sources);
    addLogin(stock);
    addMaps(stock, sources);
    return stock;
}
