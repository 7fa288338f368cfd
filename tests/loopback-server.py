"""A web server for tests, with good and bad replies: the first part of the path chooses the reply, the rest is ignored.
Prints its ports, the second for https, and ends when its input is closed."""

import http.server
import os
import ssl
import struct
import sys
import threading
import time
import zlib

trickling = 0
received = []

# A good reply to every request that the game sends
EVERYTHING = (b'{"success":true,"email":"otter@pier.sea","status":"success","countryCode":"XY","list":[],'
              b'"new_version":7,"list_songs":[{"song_id":"s1","name":"One"},3]}')


def png(width, height):
    def chunk(kind, data):
        return struct.pack(">I", len(data)) + kind + data + struct.pack(">I", zlib.crc32(kind + data))

    pixels = (b"\0" + b"\xff\x80\x40" * width) * height
    header = struct.pack(">IIBBBBB", width, height, 8, 2, 0, 0, 0)
    return b"\x89PNG\r\n\x1a\n" + chunk(b"IHDR", header) + chunk(b"IDAT", zlib.compress(pixels)) + chunk(b"IEND", b"")


class Handler(http.server.BaseHTTPRequestHandler):
    protocol_version = "HTTP/1.1"

    def reply(self, body, status=200, length=None, **headers):
        self.send_response(status)
        self.send_header("Content-Length", str(len(body) if length is None else length))
        for name, value in headers.items():
            self.send_header(name.replace("_", "-"), value)
        self.end_headers()
        self.wfile.write(body)
        self.close_connection = length is not None

    def answer(self):
        body = self.rfile.read(int(self.headers.get("Content-Length", 0)))
        kept = [f"{name}: {self.headers[name]}" for name in ("cloudToken", "Content-Type") if name in self.headers]
        request = "\n".join([f"{self.command} {self.path}", *kept, body.decode()])
        path = "/" + self.path.split("?")[0].split("/")[1]
        if path == "/received":  # returns all requests since the last call of /received
            self.reply("\n".join(received).encode())
            received.clear()
            return
        received.append(request)
        if path == "/echo":
            self.reply(request.encode())
        elif path == "/good":
            self.reply(EVERYTHING)
        elif path == "/picture":
            self.reply(png(30, 20))
        elif path == "/error":
            self.reply(b"", 500)
        elif path == "/empty":
            self.reply(b"")
        elif path == "/unreadable":
            self.reply(b"<html>Welcome to our hotel!</html>")
        elif path == "/silent":
            self.connection.recv(1)  # waits until the client gives up
            self.close_connection = True
        elif path == "/missing":
            self.reply(b'{"success":false}', 404)
        elif path == "/who-asks":
            self.reply(self.headers.get("User-Agent", "").encode())
        elif path == "/latin":
            self.reply("Café".encode("latin-1"), Content_Type="text/plain; charset=ISO-8859-1")
        elif path == "/klingon":
            self.reply("Café".encode(), Content_Type="text/plain; charset=klingon")
        elif path == "/cut":
            self.reply(b"half of", length=100)
        elif path == "/broken":
            self.wfile.write(b"what is a status line?\r\n\r\n")
            self.close_connection = True
        elif path == "/large":
            self.reply(b"x" * 100_000)
        elif path == "/endless":  # sends no length and never ends by itself
            self.trickle()
        elif path == "/moved":
            self.reply(b"", 302, Location="/echo?moved")
        elif path == "/to-plain":
            self.reply(b"", 302, Location=f"http://127.0.0.1:{server.server_port}/echo")
        elif path == "/to-file":
            self.reply(b"", 302, Location="file:///etc/passwd")
        elif path == "/trickling":
            self.reply(str(trickling).encode())

    do_GET = do_POST = do_PUT = answer

    def trickle(self):
        global trickling
        trickling += 1
        try:
            self.wfile.write(b"HTTP/1.1 200 OK\r\n\r\n")
            while True:
                self.wfile.write(b"x" * 1000)
                time.sleep(0.01)
        except OSError:
            trickling -= 1
            self.close_connection = True

    def log_message(self, *_):
        pass


def serve():
    server = http.server.ThreadingHTTPServer(("127.0.0.1", 0), Handler)
    server.daemon_threads = True
    server.handle_error = lambda *_: None
    return server


server = serve()
secure = serve()
context = ssl.SSLContext(ssl.PROTOCOL_TLS_SERVER)
context.load_cert_chain("tests/loopback.pem")  # a key for tests only
secure.socket = context.wrap_socket(secure.socket, server_side=True)
for each in server, secure:
    threading.Thread(target=each.serve_forever, daemon=True).start()
print(server.server_port, secure.server_port, flush=True)
sys.stdin.read()
os._exit(0)  # without waiting for threads that are still sending
