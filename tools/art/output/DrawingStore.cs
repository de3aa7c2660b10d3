using System.IO.Compression;
using ArtTool.Models;
using SkiaSharp;

namespace ArtTool.Output;

/// <summary>
/// Drawings of models, which cost most of all: one that comes out the same is not drawn again, whatever else changed in this tool. They
/// lie beside the finished pictures.
/// </summary>
static class DrawingStore
{
    public static SKBitmap Draw(Shape model, Stage stage, Matters matters, int width, int height)
    {
        var file = Path.Combine(PictureStore.Folder, Signature.Of(model, stage, matters.All, width, height));
        if (Load(file, width, height) is { } known) return known;
        var drawn = new Renderer(model, stage, matters.All, width, height).Draw();
        Save(file, drawn);
        return drawn;
    }

    static SKBitmap? Load(string file, int width, int height)
    {
        try
        {
            using var packed = new ZLibStream(File.OpenRead(file), CompressionMode.Decompress);
            var drawing = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
            unsafe { packed.ReadExactly(new Span<byte>((void*)drawing.GetPixels(), drawing.ByteCount)); }
            File.SetLastWriteTimeUtc(file, DateTime.UtcNow);
            return drawing;
        }
        catch (Exception e) when (e is IOException or InvalidDataException) { return null; }
    }

    static void Save(string file, SKBitmap drawing)
    {
        // Under a name of its own until it is whole: another build may look for it.
        var part = $"{file}.{Guid.NewGuid():N}";
        using (var packed = new ZLibStream(File.Create(part), CompressionLevel.Fastest)) packed.Write(drawing.GetPixelSpan());
        File.Move(part, file, true);
    }
}
