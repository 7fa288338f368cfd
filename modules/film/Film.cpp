#include "engine/film/FilmDecoder.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
}

#include <stdexcept>

namespace {

constexpr int LARGEST = 1920;  // pixels; the largest width or height of a film

class Mp4 : public FilmDecoder {
 public:
  Mp4(const std::string& file, const std::atomic<bool>& isWanted) : isWanted(isWanted) {
    try {
      OpenFile(file);
      OpenPictures();
    } catch (...) {
      Close();
      throw;
    }
  }
  ~Mp4() override { Close(); }

  double Length() const override { return static_cast<double>(format->duration) / AV_TIME_BASE; }

  void Seek(double seconds) override {
    av_seek_frame(format, stream, static_cast<int64_t>(seconds / SecondsOf(1)), AVSEEK_FLAG_BACKWARD);
    avcodec_flush_buffers(codec);
  }

  std::unique_ptr<FilmFrame> Next() override {
    const std::shared_ptr<AVFrame> read(av_frame_alloc(), [](AVFrame* frame) { av_frame_free(&frame); });
    int result = avcodec_receive_frame(codec, read.get());
    for (; result == AVERROR(EAGAIN); result = avcodec_receive_frame(codec, read.get())) FeedDecoder();
    if (result < 0 || read->format != AV_PIX_FMT_YUV420P) return nullptr;
    auto frame = std::make_unique<FilmFrame>();
    frame->time = SecondsOf(read->best_effort_timestamp);
    frame->width = read->width;
    frame->height = read->height;
    for (size_t i = 0; i < frame->planes.size(); ++i) {
      frame->planes[i] = read->data[i];
      frame->pitches[i] = read->linesize[i];
    }
    frame->memory = read;
    return frame;
  }

 private:
  // Reads only this file, even if the film refers to other files or addresses.
  void OpenFile(const std::string& file) {
    format = avformat_alloc_context();
    format->interrupt_callback = {[](void* film) { return static_cast<Mp4*>(film)->isWanted ? 0 : 1; }, this};
    AVDictionary* options = nullptr;
    av_dict_set(&options, "protocol_whitelist", "file", 0);
    const int result = avformat_open_input(&format, file.c_str(), av_find_input_format("mp4"), &options);
    av_dict_free(&options);
    if (result < 0 || avformat_find_stream_info(format, nullptr) < 0) throw std::runtime_error("expected a whole mp4 file");
  }

  void OpenPictures() {
    const AVCodec* decoder = nullptr;
    stream = av_find_best_stream(format, AVMEDIA_TYPE_VIDEO, -1, -1, &decoder, 0);
    if (stream < 0) throw std::runtime_error("it has no pictures");
    const AVCodecParameters& kind = *format->streams[stream]->codecpar;
    if (kind.format != AV_PIX_FMT_YUV420P || kind.width > LARGEST || kind.height > LARGEST)
      throw std::runtime_error("expected yuv420p of at most 1920 x 1920 pixels");
    codec = avcodec_alloc_context3(decoder);
    if (avcodec_parameters_to_context(codec, &kind) < 0 || avcodec_open2(codec, decoder, nullptr) < 0)
      throw std::runtime_error("its pictures can't be decoded");
  }

  void FeedDecoder() {
    const bool isOver = av_read_frame(format, packet) < 0;
    if (isOver || packet->stream_index == stream) avcodec_send_packet(codec, isOver ? nullptr : packet);
    av_packet_unref(packet);
  }

  double SecondsOf(int64_t time) const { return static_cast<double>(time) * av_q2d(format->streams[stream]->time_base); }

  void Close() {
    av_packet_free(&packet);
    avcodec_free_context(&codec);
    avformat_close_input(&format);
  }

  const std::atomic<bool>& isWanted;
  AVFormatContext* format = nullptr;
  AVCodecContext* codec = nullptr;
  AVPacket* packet = av_packet_alloc();
  int stream = -1;
};

}  // namespace

extern "C" FilmDecoder* OpenFilm(const std::string& file, const std::atomic<bool>& isWanted) {
  av_log_set_level(AV_LOG_QUIET);
  return new Mp4(file, isWanted);
}
