// A stand-in for the document suite's server, on this machine only. The accounts are asha and bob, both with the password
// "water". Asha owns "plan", and "report" from an outside service; she may read Bob's "rules", but not his "notes".

#include "suite_service.h"

#include <QCoreApplication>

int main(int argc, char** argv)
{
    const QCoreApplication application(argc, argv);
    return Server::run(u"Stands in for the document suite's server, on this machine only."_s,
        [](const QString& folder, const Server& server) { return std::make_unique<SuiteService>(folder, server.address()); });
}
