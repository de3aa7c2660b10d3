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

    /// <summary>The drawn file of a shot. Throws <see cref="ShotsException"/> when there is none.</summary>
    public static string FileOf(FilmRecipe film, Shot shot, string data) => Path.Combine(data, shot.Picture + ".qoi") is var file && File.Exists(file) ? file
        : throw new ShotsException(film.Source, shot.Line, $"there is no picture {shot.Picture}");

    public IEnumerable<string> Bake()
    {
        var paintings = film.Shots.Select(shot => Texture.FromFile(File.ReadAllBytes(FileOf(film, shot, data))))
            .Select(static picture => (picture.Width, picture.Height, Pixels: picture.GetAll())).ToList();
        var pictures = new byte[(int)(film.Seconds * film.Rate)][];
        Parallel.For(0, pictures.Length, at => pictures[at] = Draw(at / film.Rate, paintings));
        using var file = File.Create(to);
        Film.Write(file, film.Rate, pictures, film.Music is { } score ? BankBaker.Recording(score) : null, Group);
        return [name];
    }

    byte[] Draw(float now, List<(int Width, int Height, Color32[] Pixels)> paintings)
    {
        var pixels = new Vector3[film.Width * film.Height];
        float begin = 0;
        for (var at = 0; at < film.Shots.Count; at++)
        {
            var shot = film.Shots[at];
            var (passed, left) = (now - begin, begin + shot.Seconds + film.Fade - now);
            begin += shot.Seconds;
            if (passed < 0 || left <= 0) continue;
            // Each lies over the one before it; out of the dark at first, and back into it at last.
            var seen = Math.Min(1, passed / film.Fade);
            var lit = at == film.Shots.Count - 1 ? Math.Clamp((left - film.Fade) / film.Fade, 0, 1) : 1;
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

    static Vector3 At((int Width, int Height, Color32[] Pixels) painting, float x, float y)
    {
        var (left, low) = ((int)x, (int)y);
        var (right, high) = (Math.Min(left + 1, painting.Width - 1), Math.Min(low + 1, painting.Height - 1));
        return Vector3.Lerp(Vector3.Lerp(Of(left, low), Of(right, low), x - left), Vector3.Lerp(Of(left, high), Of(right, high), x - left), y - low);

        Vector3 Of(int x, int y) => painting.Pixels[Math.Min(y, painting.Height - 1) * painting.Width + Math.Min(x, painting.Width - 1)] is var pixel
            ? new(pixel.R, pixel.G, pixel.B) : default;
    }
}
