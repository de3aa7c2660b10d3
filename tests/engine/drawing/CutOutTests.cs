using Engine;
using TestKit;
using Xunit;

public sealed class CutOutTests : ErrorWatch
{
    // The test picture shows a red disc with a soft edge on a transparent ground. It is higher than 256 rows, which are
    // stored together, so the file has two parts.
    const int Width = 70;
    const int Height = 300;

    static Color32 Disc(int x, int y) =>
        new(
            200,
            (byte)(y / 2),
            30,
            (byte)(Math.Clamp(30 - MathF.Sqrt((x - 35) * (x - 35) + (y - 256) * (y - 256)), 0, 1) * 255)
        );

    static byte[] Packed()
    {
        var pixels = Enumerable
            .Range(0, Width * Height)
            .Select(static i => Disc(i % Width, i / Width) is { A: > 0 } seen ? seen : new(0, 0, 255, 0))
            .ToArray();
        return CutOut.Write(Width, Height, pixels, static (width, strip) =>
        {
            var picture = new Texture(width, strip.Length / width);
            // Files begin with the top row, textures with the bottom row.
            picture.SetAll([.. strip.Chunk(width).Reverse().SelectMany(static row => row)]);
            return picture.ToJpeg(quality: 95);
        });
    }

    [Fact]
    public void Colours_are_restored_closely_and_transparency_exactly()
    {
        var picture = Texture.FromFile(Packed());
        Assert.Equal((Width, Height), (picture.Width, picture.Height));
        var pixels = picture.GetAll();
        for (var i = 0; i < pixels.Length; i++)
        {
            var wanted = Disc(i % Width, i / Width);
            var found = pixels[i];
            Assert.Equal(wanted.A, found.A);
            // The blue of the transparent pixels must not bleed into the edge.
            if (wanted.A > 16)
                Assert.True(
                    Math.Abs(wanted.R - found.R) + Math.Abs(wanted.G - found.G) + Math.Abs(wanted.B - found.B) < 30,
                    $"{i % Width}, {i / Width}: {found}"
                );
        }
    }

    [Fact]
    public void A_broken_picture_shows_a_placeholder_and_logs_an_error()
    {
        var file = Packed();
        Expect("cannot be read");
        Assert.Equal(Width * Height, Texture.FromFile(file[..^50]).GetAll().Length);
        Expect("cannot be read");
        file[13] = 0x7F; // claims a strip of many megabytes
        Assert.Equal(Width * Height, Texture.FromFile(file).GetAll().Length);
    }
}
