#pragma once
#include <string>

/// Opens a file and locks it, until it is closed or the program ends, however that happens. -1 when it must not wait
/// and another program has the lock. Programs that this one starts have it, too, if it is `inherited`.
int Lock(const std::string& file, int how, bool inherited = false);

/// The services of one world, in a folder of its own. All clients that play there share them.
struct Services {
  const std::string Folder;
  const bool Newcomers = false;  // players who come for the first time begin at the very start
  const bool Forgotten = false;  // the folder is deleted at the end
  const bool Quiet = false;
  const bool Walk = false;  // a script plays

  std::string Settings() const { return Folder + "/addresses.json"; }
  std::string PaceFile() const { return Folder + "/pace"; }
  /// Starts the services unless they run. From then on they last as long as this program, or the one that it becomes.
  /// They answer when the file with the settings is no longer locked.
  void Join() const;

 private:
  /// The numbers are open files with locks: `entrance` keeps clients out until the services answer, `running` says that
  /// they run.
  void Run(int entrance, int running) const;
  /// `terminal` shows SMS, and `starter` what goes wrong until they answer.
  void Serve(int terminal, int starter, int entrance) const;
  /// Writes where clients find the services today, as fields of the content's settings.
  void TellAddresses(int port, const class MessageService& messages, int rooms) const;
};
