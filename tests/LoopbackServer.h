#pragma once

#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <string>

// Runs tests/loopback-server.py while this object exists.
class LoopbackServer {
 public:
  LoopbackServer() {
    int input[2], output[2];
    if (pipe(input) != 0 || pipe(output) != 0) return;
    process = fork();
    if (process == 0) {
      dup2(input[0], STDIN_FILENO);
      dup2(output[1], STDOUT_FILENO);
      for (const int end : {input[0], input[1], output[0], output[1]}) close(end);
      execlp("python3", "python3", "tests/loopback-server.py", nullptr);
      _exit(1);
    }
    close(input[0]);
    close(output[1]);
    serverInput = input[1];
    serverOutput = fdopen(output[0], "r");
    int port = 0, securePort = 0;
    if (fscanf(serverOutput, "%d %d", &port, &securePort) != 2) return;
    address = "http://127.0.0.1:" + std::to_string(port);
    secureAddress = "https://127.0.0.1:" + std::to_string(securePort);
  }
  ~LoopbackServer() {
    close(serverInput);
    waitpid(process, nullptr, 0);
    fclose(serverOutput);
  }

  static constexpr const char* CERTIFICATE = "tests/loopback.pem";  // the certificate that secureAddress uses
  std::string address, secureAddress;

 private:
  pid_t process = 0;
  int serverInput = -1;  // the server runs until this is closed
  FILE* serverOutput = nullptr;
};
