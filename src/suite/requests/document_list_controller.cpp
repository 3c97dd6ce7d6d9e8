#include "suite/requests/document_list_controller.h"

#include "suite/constants/document_list_constants.h"
#include "suite/requests/command.h"
#include "suite/requests/time_stamp.h"

namespace rillex::suite {

void DocumentListController::getDocumentList(const DocumentQuery& query)
{
    using namespace ManageConstants;
    const QHash<QString, std::pair<QString, bool*>> orders {
        { SORT_CREATE_DATE, { u"doc.createdon"_s, &isDateDesc } },
        { SORT_AUTHOR, { u"doc.owner"_s, &isAuthorDesc } },
        { SORT_DOC_NAME, { u"doc.name"_s, &isNameDesc } },
    };
    const auto [column, direction] = orders.value(query.sortBy, { u"doc.createdon"_s, nullptr });
    const bool ascends = direction && (*direction = !*direction);
    Form variables { { u"context"_s, query.context }, { u"sortBy"_s, column },
        { u"sortOrder"_s, ascends ? DocumentListConstants::STR_SORT_ASC : DocumentListConstants::STR_SORT_DESC } };

    const std::pair<QString, Value> filters[] { { u"doc.type"_s, query.docType }, { u"ws.id"_s, query.workspaceId },
        { u"doc.folder_id"_s, query.folderId }, { u"doc.is_favourite"_s, query.favourite } };
    int count = 0;
    for (const auto& [name, value] : filters) {
        if (!value.toFlag())
            continue;
        variables.add(u"filterName[%1]"_s.arg(count), name);
        variables.add(u"filterValue[%1]"_s.arg(count++), value);
    }
    variables.add(u"timeStamp"_s, TimeStamp::getTimeStamp());
    send(commandAddress(STR_URL_DOCLIST), variables);
}

} // namespace rillex::suite
