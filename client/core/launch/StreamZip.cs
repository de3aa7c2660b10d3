/*
 * Decompresses one .lzma stream into another by passing fixed-size buffers through the native
 * liblzma decoder. Unzip reads the 13-byte header itself, hands it to the decoder as the first
 * input, then alternates between refilling the input and writing out what was decoded. The static
 * constructor registers the library lookup, so it is in place before the first native call.
 * Header, decoder and data errors surface as InvalidDataException.
 */
using System.Runtime.InteropServices;

namespace Ordovan.Lanuch.Utils;

/// <summary>Unpacks .lzma streams with the liblzma of the system.</summary>
public static unsafe partial class StreamZip
{
    const int PropertyBytes = 5, SizeBytes = 8;
    const int BufferBytes = 64 * 1024;
    /// <summary>
    /// The shift gives 268,435,456 bytes, the most memory the decoder may use; data that needs more
    /// makes lzma_code return an error.
    /// </summary>
    const ulong MemoryLimit = 256 << 20;
    const int Run = 0, Finish = 3;
    const int Ok = 0, StreamEnd = 1;

    static readonly string[] libraries = ["liblzma.so.5", "liblzma.dylib", "liblzma.5.dylib", "liblzma.dll"];

    static StreamZip() => NativeLibrary.SetDllImportResolver(typeof(StreamZip).Assembly, (name, assembly, search) =>
    {
        // Returning 0 leaves the name to the runtime's own search, so other native imports of this
        // assembly still resolve.
        if (name != "lzma") return 0;
        foreach (var library in libraries)
            if (NativeLibrary.TryLoad(library, assembly, search, out var handle)) return handle;
        return 0;
    });

    public static void Unzip(Stream input, Stream output)
    {
        var header = new byte[PropertyBytes + SizeBytes];
        if (input.ReadAtLeast(header.AsSpan(0, PropertyBytes), PropertyBytes, false) < PropertyBytes)
            throw new InvalidDataException("input .lzma is too short");
        if (input.ReadAtLeast(header.AsSpan(PropertyBytes), SizeBytes, false) < SizeBytes) throw new InvalidDataException("Can't Read 1");

        var state = new LzmaStream();
        if (lzma_alone_decoder(&state, MemoryLimit) != Ok) throw new InvalidDataException("the .lzma decoder could not start");
        try
        {
            byte[] read = new byte[BufferBytes], written = new byte[BufferBytes];
            // The decoder expects the header as part of its input, so the 13 bytes already taken
            // from the stream go in first.
            header.CopyTo(read, 0);
            var available = header.Length;
            var action = Run;
            fixed (byte* from = read, to = written)
            {
                state.NextIn = from;
                state.AvailableIn = (nuint)available;
                while (true)
                {
                    // Refills only when the decoder has used up its input, since unread bytes
                    // would be overwritten otherwise. A read of 0 bytes means the end, and Finish
                    // then tells the decoder that nothing follows, so truncated data ends in an
                    // error code.
                    if (state.AvailableIn == 0 && action == Run)
                    {
                        available = input.Read(read);
                        state.NextIn = from;
                        state.AvailableIn = (nuint)available;
                        if (available == 0) action = Finish;
                    }
                    state.NextOut = to;
                    state.AvailableOut = BufferBytes;
                    var result = lzma_code(&state, action);
                    // Writes before checking the result, because the last call can deliver bytes
                    // together with StreamEnd. After an exception, output may therefore already
                    // hold part of the data.
                    output.Write(written, 0, BufferBytes - (int)state.AvailableOut);
                    if (result == StreamEnd) return;
                    if (result != Ok) throw new InvalidDataException($"damaged .lzma data (code {result})");
                }
            }
        }
        finally
        {
            // Frees the decoder's native memory on success and on every exception after the start.
            lzma_end(&state);
        }
    }

    [LibraryImport("lzma")] private static partial int lzma_alone_decoder(LzmaStream* stream, ulong memoryLimit);
    [LibraryImport("lzma")] private static partial int lzma_code(LzmaStream* stream, int action);
    [LibraryImport("lzma")] private static partial void lzma_end(LzmaStream* stream);

    /// <summary>
    /// Field order and sizes must match the native lzma_stream, because liblzma reads and writes
    /// this memory directly.
    /// </summary>
    struct LzmaStream
    {
        public byte* NextIn;
        public nuint AvailableIn;
        public ulong TotalIn;
        public byte* NextOut;
        public nuint AvailableOut;
        public ulong TotalOut;
        public nint Allocator, Internal;
        public nint Reserved1, Reserved2, Reserved3, Reserved4;
        public ulong Reserved5, Reserved6;
        public nuint Reserved7, Reserved8;
        public int Reserved9, Reserved10;
    }
}
