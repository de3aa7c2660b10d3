using System.Runtime.InteropServices;
using ArtTool.Output;
using Engine;
using SkiaSharp;

namespace ContentTool;

/// <summary>
/// The packed content for a published game, in which most pictures take less space: large opaque ones become JPEG
/// files, large partly transparent ones a <see cref="CutOut"/>, and others are changed slightly so that they compress
/// better.
/// </summary>
static class PublishedData
{
    const string PictureExtension = ".qoi";
    const int PaintingQuality = 86;
    const int CutOutQuality = 92;

    /// <summary>Pictures with fewer pixels don't become JPEG files, because they would hardly get smaller.</summary>
    const int MinJpegPixels = 128 * 128;

    /// <summary>Pictures in this folder are repeated or read as numbers, so they must not change at all.</summary>
    const string LandFolder = "Textures/Map/";

    /// <summary>
    /// Folders with lines and frames that the game stretches. Partly transparent pictures in them keep their format,
    /// because the game would also stretch the small errors of a JPEG file.
    /// </summary>
    static readonly string[] stretchedFolders = [LandFolder, "Prefabs/UI/", "Prefabs/Map/UIAtlas/Lines", "Local/"];

    public static void Write(string data, string folder)
    {
        if (Directory.Exists(folder))
            Directory.Delete(folder, recursive: true);
        Parallel.ForEach(Directory.EnumerateFiles(data, "*", SearchOption.AllDirectories), file =>
        {
            var name = Path.GetRelativePath(data, file).Replace('\\', '/');
            // Skip the files in which builds keep their state.
            if (name.StartsWith('.'))
                return;
            var target = Path.Combine(folder, name);
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            if (Path.GetExtension(file) != PictureExtension || name.StartsWith(LandFolder))
                File.Copy(file, target);
            else
                Write(
                    Texture.FromFile(File.ReadAllBytes(file)),
                    target,
                    Array.Exists(stretchedFolders, name.StartsWith)
                );
        });
    }

    static void Write(Texture picture, string target, bool isStretched)
    {
        var width = picture.Width;
        var height = picture.Height;
        var pixels = picture.GetAll();
        var isOpaque = Array.TrueForAll(pixels, static pixel => pixel.A == byte.MaxValue);
        if (width * height < MinJpegPixels || isStretched && !isOpaque)
            File.WriteAllBytes(target, DropLowestBits(width, pixels));
        else if (isOpaque)
            File.WriteAllBytes(
                Path.ChangeExtension(target, ".jpg"),
                Jpeg(width, FlipRows(width, pixels), PaintingQuality, SKJpegEncoderDownsample.Downsample420)
            );
        else
            File.WriteAllBytes(
                Path.ChangeExtension(target, ".cut"),
                CutOut.Write(width, height, pixels, static (width, pixels) =>
                    Jpeg(width, pixels, CutOutQuality, SKJpegEncoderDownsample.Downsample444)
                )
            );
    }

    static byte[] Jpeg(int width, Color32[] pixels, int quality, SKJpegEncoderDownsample colours)
    {
        using var picture = Bitmap(width, pixels);
        using var pixmap = picture.PeekPixels()!;
        using var file = pixmap.Encode(new SKJpegEncoderOptions(quality, colours, SKJpegEncoderAlphaOption.Ignore));
        return file!.ToArray();
    }

    /// <summary>
    /// Returns a file without the last bit of each colour. Nobody sees the difference, and it compresses better. White
    /// stays white.
    /// </summary>
    static byte[] DropLowestBits(int width, Color32[] pixels)
    {
        using var simplified = Bitmap(
            width,
            Array.ConvertAll(FlipRows(width, pixels), static pixel => new Color32(
                Rounded(pixel.R),
                Rounded(pixel.G),
                Rounded(pixel.B),
                pixel.A
            ))
        );
        return QoiFile.Bytes(simplified);

        static byte Rounded(byte colour) => colour == byte.MaxValue ? colour : (byte)(colour & 0xFE);
    }

    static SKBitmap Bitmap(int width, Color32[] pixels)
    {
        var picture = new SKBitmap(
            new SKImageInfo(width, pixels.Length / width, SKColorType.Rgba8888, SKAlphaType.Unpremul)
        );
        MemoryMarshal.AsBytes<Color32>(pixels).CopyTo(picture.GetPixelSpan());
        return picture;
    }

    /// <summary>
    /// Returns the rows in reverse order, because textures begin with the bottom row and files with the top one.
    /// </summary>
    static Color32[] FlipRows(int width, Color32[] pixels)
    {
        var flipped = new Color32[pixels.Length];
        for (var start = 0; start < pixels.Length; start += width)
            Array.Copy(pixels, start, flipped, pixels.Length - width - start, width);
        return flipped;
    }
}
