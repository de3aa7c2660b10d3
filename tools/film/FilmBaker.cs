/*
 * Turns a recipe into frames held in memory and writes them to one file together with its music,
 * if it has any. Bake first prepares one painting for each shot, with its figures already blended
 * in by Place. Draw then computes each frame from its time alone, so frames can be made in any
 * order. For each shot showing at that time, Paint lays a moving section of its painting over what
 * earlier shots left in the frame's buffer.
 */
using System.Numerics;
using Engine;
using SoundTool;

namespace FilmTool;

/// <summary>Makes a film of the game's own pictures: each shot moves over one, and melts into the next.</summary>
/// <param name="data">Where the drawn pictures lie.</param>
/// <param name="name">Given back as what was written.</param>
public sealed class FilmBaker(FilmRecipe film, string data, string to, string name = "")
{
    const string Group = "vca:/Vol_Music";

    /// <summary>The drawn file of a picture. Throws <see cref="ShotsException"/> when there is none.</summary>
    public static string FileOf(FilmRecipe film, (string Picture, int Line) shown, string data) =>
        Path.Combine(data, shown.Picture + ".qoi") is var file && File.Exists(file) ? file
            : throw new ShotsException(film.Source, shown.Line, $"there is no picture {shown.Picture}");

    /// <summary>
    /// Runs at once, not when the result is enumerated, since it returns an array.
    /// </summary>
    public IEnumerable<string> Bake()
    {
        // The list is completed before the output is created, so a missing picture throws without
        // touching an existing film.
        var paintings = film.Shots.Select(Painting).ToList();
        var pictures = new byte[(int)(film.Seconds * film.Rate)][];
        // Threads share the paintings, which must not change from here on; each writes only its
        // own slot. A part of a frame is dropped: 2.55 seconds at rate 12 give 30.
        Parallel.For(0, pictures.Length, at => pictures[at] = Draw(at / film.Rate, paintings));
        using var file = File.Create(to);
        Film.Write(file, film.Rate, pictures, film.Music is { } score ? BankBaker.Recording(score) : null, Group);
        return [name];
    }

    (int Width, int Height, Color32[] Pixels) Painting(Shot shot)
    {
        var painting = Load((shot.Picture, shot.Line));
        foreach (var figure in shot.Figures) Place(painting, figure, Load((figure.Picture, figure.Line)));
        return painting;
    }

    (int Width, int Height, Color32[] Pixels) Load((string Picture, int Line) shown)
    {
        var picture = Texture.FromFile(File.ReadAllBytes(FileOf(film, shown, data)));
        return (picture.Width, picture.Height, picture.GetAll());
    }

    static void Place((int Width, int Height, Color32[] Pixels) painting, Figure figure, (int Width, int Height, Color32[] Pixels) picture)
    {
        // Picture pixels for one pixel of the painting: a picture 400 high with High 0.5 in a
        // painting 400 high gives 2.
        var step = picture.Height / (figure.High * painting.Height);
        var (left, low) = (figure.Across * painting.Width - picture.Width / step / 2, figure.Foot * painting.Height);
        // Row 0 is the bottom. A figure that reaches over an edge is cut off there.
        for (var y = Math.Max(0, (int)low); y < Math.Min(painting.Height, low + picture.Height / step); y++)
            for (var x = Math.Max(0, (int)left); x < Math.Min(painting.Width, left + picture.Width / step); x++)
            {
                ref var pixel = ref painting.Pixels[y * painting.Width + x];
                var (light, cover) = Seen((x - left) * step, (y - low) * step);
                // The light is already weighted by its cover, so only the background is scaled
                // here.
                var color = new Vector3(pixel.R, pixel.G, pixel.B) * (1 - cover) + light * figure.Light;
                pixel = new((byte)color.X, (byte)color.Y, (byte)color.Z, byte.MaxValue);
            }

        // All that one pixel of the painting covers, each part as much as it hides.
        (Vector3 Light, float Cover) Seen(float across, float up)
        {
            // Transparent pixels and those left of or below the picture count as looks too, which
            // softens the outline: one opaque pixel among four looks gives a cover of 0.25.
            var (light, cover, looks) = (Vector3.Zero, 0f, 0);
            for (var y = (int)up; y < up + step && y < picture.Height; y++)
                for (var x = (int)across; x < across + step && x < picture.Width; x++, looks++)
                    if (x >= 0 && y >= 0 && picture.Pixels[y * picture.Width + x] is { A: > 0 } part)
                    {
                        var hides = part.A / 255f;
                        light += new Vector3(part.R, part.G, part.B) * hides;
                        cover += hides;
                    }
            return looks == 0 ? default : (light / looks, cover / looks);
        }
    }

    byte[] Draw(float now, List<(int Width, int Height, Color32[] Pixels)> paintings)
    {
        var pixels = new Vector3[film.Width * film.Height];
        float begin = 0;
        for (var at = 0; at < film.Shots.Count; at++)
        {
            var shot = film.Shots[at];
            // A shot stays for the length of the fade after the next begins. With 5 seconds and a
            // fade of 0.8, it is drawn until 5.8, when the next covers it fully.
            var (passed, left) = (now - begin, begin + shot.Seconds + film.Fade - now);
            begin += shot.Seconds;
            if (passed < 0 || left <= 0) continue;
            // Each lies over the one before it; out of the dark at first, and back into it at last.
            var seen = Math.Min(1, passed / film.Fade);
            var lit = at == film.Shots.Count - 1 ? Math.Clamp((left - film.Fade) / film.Fade, 0, 1) : 1;
            // The move spans the fade as well, so the eye doesn't halt while the next shot
            // appears.
            Paint(pixels, paintings[at], View.Between(shot.From, shot.To, passed / (shot.Seconds + film.Fade)), seen, lit);
        }
        var picture = new Texture(film.Width, film.Height);
        picture.SetAll(Array.ConvertAll(pixels, static pixel => new Color32((byte)pixel.X, (byte)pixel.Y, (byte)pixel.Z, byte.MaxValue)));
        return picture.ToJpeg(film.Quality);
    }

    void Paint(Vector3[] pixels, (int Width, int Height, Color32[] Pixels) painting, View view, float seen, float lit)
    {
        // As much of the painting as fills the film, however wide it is.
        var step = Math.Min((float)painting.Width / film.Width, (float)painting.Height / film.Height) / view.Near;
        // Clamped so that the view stays inside the painting: a middle of 0.1 in a width of 1600
        // with 800 visible would start at -240, and starts at 0.
        var (left, low) = (Start(view.Across, painting.Width, film.Width * step), Start(view.Up, painting.Height, film.Height * step));
        for (var y = 0; y < film.Height; y++)
            for (var x = 0; x < film.Width; x++)
            {
                // Two looks a way: a painting is finer than the film.
                var (across, up) = (left + x * step, low + y * step);
                var half = step / 2;
                var color = (At(painting, across, up) + At(painting, across + half, up) + At(painting, across, up + half) + At(painting, across + half, up + half)) / 4 * lit;
                ref var pixel = ref pixels[y * film.Width + x];
                pixel = Vector3.Lerp(pixel, color, seen);
            }

        static float Start(float middle, int whole, float part) => Math.Clamp(middle * whole - part / 2, 0, Math.Max(0, whole - part));
    }

    /// <summary>
    /// Blends the four pixels around a point by its fractions. Past the last column or row, the
    /// edge pixel is repeated.
    /// </summary>
    static Vector3 At((int Width, int Height, Color32[] Pixels) painting, float x, float y)
    {
        var (left, low) = ((int)x, (int)y);
        var (right, high) = (Math.Min(left + 1, painting.Width - 1), Math.Min(low + 1, painting.Height - 1));
        return Vector3.Lerp(Vector3.Lerp(Of(left, low), Of(right, low), x - left), Vector3.Lerp(Of(left, high), Of(right, high), x - left), y - low);

        Vector3 Of(int x, int y) => painting.Pixels[Math.Min(y, painting.Height - 1) * painting.Width + Math.Min(x, painting.Width - 1)] is var pixel
            ? new(pixel.R, pixel.G, pixel.B) : default;
    }
}
