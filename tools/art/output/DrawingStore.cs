using System.IO.Compression;
using ArtTool.Models;
using ArtTool.Paint;
using SkiaSharp;

namespace ArtTool.Output;

/// <summary>
/// A cache of drawn models, which take the longest of all to draw. A model that would look the same is not drawn again,
/// even if other parts of this tool have changed. The files lie beside the finished pictures.
/// </summary>
static class DrawingStore
{
    public static SKBitmap Draw(Shape model, Stage stage, Materials materials, int width, int height)
    {
        var file = Path.Combine(PictureStore.Folder, Signature.Of(model, stage, materials.All, width, height));
        if (Load(file, width, height) is { } cached)
            return cached;
        var drawing = new Renderer(model, stage, materials.All, width, height).Draw();
        Save(file, drawing);
        return drawing;
    }

    static SKBitmap? Load(string file, int width, int height)
    {
        try
        {
            using var packed = new ZLibStream(File.OpenRead(file), CompressionMode.Decompress);
            var drawing = PixelPainter.CreateBitmap(width, height);
            unsafe
            {
                packed.ReadExactly(new Span<byte>((void*)drawing.GetPixels(), drawing.ByteCount));
            }
            File.SetLastWriteTimeUtc(file, DateTime.UtcNow);
            return drawing;
        }
        catch (Exception e) when (e is IOException or InvalidDataException)
        {
            return null;
        }
    }

    static void Save(string file, SKBitmap drawing)
    {
        // Write under a temporary name first. Otherwise another build could load the unfinished file.
        var temporaryFile = $"{file}.{Guid.NewGuid():N}";
        using (var packed = new ZLibStream(File.Create(temporaryFile), CompressionLevel.Fastest))
            packed.Write(drawing.GetPixelSpan());
        File.Move(temporaryFile, file, overwrite: true);
    }
}
