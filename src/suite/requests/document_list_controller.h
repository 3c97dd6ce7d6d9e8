#pragma once

#include "suite/constants/manage_constants.h"
#include "suite/requests/data_controller.h"

namespace rillex::suite {

struct DocumentQuery {
    QString context = u"sharedByMe"_s;
    QString docType {};
    QString sortBy = ManageConstants::SORT_CREATE_DATE;
    int workspaceId = 0;
    int folderId = 0;
    QString favourite {};
};

// Asks the server for a list of documents. Asking again for the same order turns it round.
class DocumentListController : public DataController {
public:
    void getDocumentList(const DocumentQuery& query = {});

    bool isDateDesc = false;
    bool isAuthorDesc = false;
    bool isNameDesc = false;
};

} // namespace rillex::suite
