#include "content/pictures/Pictures.h"

art::Stock allPictures(const std::string& sources) {
    art::Stock stock;
    addFrames(stock, sources);
    addSigns(stock, sources);
    addRanks(stock);
    addDigits(stock);
    addLights(stock);
    return stock;
}
