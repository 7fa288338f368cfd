#include "online/Servers.h"
#include "players/Rehearsal.h"

// Runs the script line `address support https://help.test`, which sets the field `support` of Servers until the game is
// closed.
static void SetAddress(Rehearsal& play, const Rehearsal::Words& words) {
  play.Game();
  auto* field = words.size() == 2 ? TypeInfo::Of<Servers>().FindField<std::string>(&Servers::Get(), words[0]) : nullptr;
  if (!field) throw ExpectationError("expected a field of Servers and an address");
  *field = words[1];
}

static const Rehearsal::VerbRegistration VERBS([] { Rehearsal::AddVerb("address", SetAddress); });
