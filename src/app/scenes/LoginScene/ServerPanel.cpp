/*
 * Lists the servers in headed sections, two to a row, and stores the one that is tapped. The
 * constructor first flattens the sections into rows_; the list then asks by index for the size and
 * content of each row. addSection builds the rows, fill draws a heading or the cells of a row, and
 * fillServer gives each cell its texts and its tap. A tap writes the choice to loginData and
 * closes the window with chosen_.
 */
#include "app/scenes/LoginScene/ServerPanel.h"

#include "app/data/LoginData.h"
#include "app/ui/Lists.h"
#include "app/util/Localizable.h"
#include "app/util/TextStyles.h"

namespace {

constexpr std::size_t cellsInRow = 2;
constexpr Size headingSize{578, 40}, rowSize{578, 58};

struct StatusLook {
    Color color;
    const char* text;
};
// From 1 on. The texts of the first two are the other way round.
constexpr StatusLook statuses[] = {{{255, 138, 0}, "login.serverStatus2"},
                                   {{255, 228, 0}, "login.serverStatus1"},
                                   {{255, 0, 0}, "login.serverStatus3"},
                                   {{172, 172, 172}, "login.serverStatus4"},
                                   {{0, 255, 36}, "login.serverStatus5"}};

const StatusLook* lookOf(const Value& status) {
    const std::int64_t number = status.integer();
    // Statuses count from 1 and the array from 0: status 1 is statuses[0]. Numbers outside 1 to 5
    // give null, and fillServer then hides the plate.
    return number >= 1 && number <= std::ssize(statuses) ? &statuses[number - 1] : nullptr;
}

std::vector<Value> recordsOf(const std::vector<LoginData::Server>& servers) {
    std::vector<Value> records;
    for (const LoginData::Server& server : servers) records.push_back(server.record);
    return records;
}

}  // namespace

ServerPanel::ServerPanel(std::function<void()> chosen) : Window("ServerPanel"), chosen_(std::move(chosen)) {
    // The selected server has a section of its own once the roles are known. It can appear again
    // further down, as the sections are not compared with each other.
    if (loginData->knowsRoles()) addSection("login.lastLoginServer", {loginData->getSelectedServer()});
    addSection("login.playerSever", recordsOf(loginData->getHaveRoleServerData()));
    addSection("login.allServers", recordsOf(loginData->getServerList()));

    TableView::Source source;
    // The callbacks read rows_ through this panel, so the rows have to be complete before the list
    // is shown.
    source.count = [this] { return static_cast<int>(rows_.size()); };
    source.sizeOf = [this](int index) {
        return rows_[static_cast<std::size_t>(index)].heading ? headingSize : rowSize;
    };
    source.fill = [this](int index, Node& container) { fill(rows_[static_cast<std::size_t>(index)], container); };
    list_ = showList(owner.node("tableViewRect"), std::move(source));
}

void ServerPanel::addSection(const char* heading, const std::vector<Value>& servers) {
    // An empty section leaves out its heading too.
    if (servers.empty()) return;
    rows_.push_back({heading, {}});
    for (std::size_t i = 0; i < servers.size(); ++i) {
        // Five servers open new rows at 0, 2 and 4, and the last row holds one. As index 0 opens a
        // row as well, no server lands in the heading's row.
        if (i % cellsInRow == 0) rows_.emplace_back();
        rows_.back().servers.push_back(servers[i]);
    }
}

void ServerPanel::fill(const Row& row, Node& container) {
    if (row.heading) {
        Label* heading = container.add<Label>(LocalizedString(row.heading), plainText(20));
        heading->setColor(ink);
        heading->setAnchor({0, 0.5f});
        heading->setPosition(8, headingSize.height / 2);
    }
    // A heading row has no servers, so this loop does nothing for it.
    for (std::size_t i = 0; i < row.servers.size(); ++i) {
        Panel* cell = container.add<Panel>("ServerCell");
        fillServer(row.servers[i], *cell);
        // The two cells stand at x 3 and 300, centred in the height of the row.
        cell->setPosition(3 + 297 * static_cast<float>(i), (rowSize.height - cell->contentSize().height) / 2);
    }
}

void ServerPanel::fillServer(const Value& server, Panel& cell) {
    cell.setText("serverName", server["serverName"].text());
    const StatusLook* look = lookOf(server["status"]);
    cell.setShown("statusPlate", look);
    if (look) {
        cell.setText("status", LocalizedString(look->text));
        cell.setColor("statusPlate", look->color);
    }
    // A server under maintenance refuses players by itself.
    cell.onTap("server", [this, server] {
        // Stored before the window closes, because the log-in scene's callback reads the selected
        // server from loginData.
        loginData->updateSelectedServer(server);
        closeAfter(chosen_);
    });
}
