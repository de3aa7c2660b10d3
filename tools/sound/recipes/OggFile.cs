using OggVorbisEncoder;

namespace SoundTool;

/// <summary>The writer of recordings as Ogg files, the format that the game plays.</summary>
public static class OggFile
{
    const float Quality = 0.4f;
    const int PieceFrames = 1024;

    /// <summary>
    /// The number of the stream. It never changes, so that the same sound always gives the same file.
    /// </summary>
    const int Serial = 1;

    /// <summary>Frames of silence at the beginning, because readers skip the first half block.</summary>
    const int LeftOutFrames = 1024;

    /// <summary>Returns the recording as a file. There is one array of values for each channel.</summary>
    public static byte[] Write(float[][] channels, int rate)
    {
        channels = [.. channels.Select(c => (float[])[.. new float[LeftOutFrames], .. c])];
        using var file = new MemoryStream();
        var info = VorbisInfo.InitVariableBitRate(channels.Length, rate, Quality);
        var stream = new OggStream(Serial);
        stream.PacketIn(HeaderPacketBuilder.BuildInfoPacket(info));
        stream.PacketIn(HeaderPacketBuilder.BuildCommentsPacket(new Comments()));
        stream.PacketIn(HeaderPacketBuilder.BuildBooksPacket(info));
        Flush(stream, file, all: true);

        var state = ProcessingState.Create(info);
        for (var at = 0; at <= channels[0].Length; at += PieceFrames)
        {
            var count = Math.Min(PieceFrames, channels[0].Length - at);
            if (count > 0)
                state.WriteData(channels, count, at);
            if (at + PieceFrames > channels[0].Length)
                state.WriteEndOfStream();
            while (!stream.Finished && state.PacketOut(out var packet))
            {
                stream.PacketIn(packet);
                Flush(stream, file, all: false);
            }
        }
        Flush(stream, file, all: true);
        return file.ToArray();
    }

    static void Flush(OggStream stream, MemoryStream file, bool all)
    {
        while (stream.PageOut(out var page, all))
        {
            file.Write(page.Header);
            file.Write(page.Body);
        }
    }
}
