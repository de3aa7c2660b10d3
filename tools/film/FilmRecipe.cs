using System.Globalization;
using System.Numerics;

namespace FilmTool;

/// <summary>Where the eye is in a picture: its middle across and up, from 0 to 1, and how near it is; 1 sees all.</summary>
public readonly record struct View(float Across, float Up, float Near)
{
    public static View Between(View from, View to, float part) =>
        new(float.Lerp(from.Across, to.Across, part), float.Lerp(from.Up, to.Up, part), float.Lerp(from.Near, to.Near, part));
}

/// <summary>Somebody or something that stands in a painting: where its middle and its foot are, and how high it is, as parts of the painting.</summary>
/// <param name="Light">What its colours are multiplied with.</param>
public sealed record Figure(string Picture, float Across, float Foot, float High, Vector3 Light, int Line);

/// <summary>The eye wanders over a painting.</summary>
public sealed record Shot(float Seconds, string Picture, View From, View To, int Line)
{
    /// <summary>Each stands before those that were named earlier.</summary>
    public List<Figure> Figures { get; } = [];
}

public sealed class ShotsException(string file, int line, string message) : Exception(message)
{
    public string File => file;
    public int Line => line;
}

/// <summary>A film as somebody wrote it down: its size on the first line, then one shot a line, and below it with a "+" who stands there.</summary>
public sealed record FilmRecipe(string Source, string Path, int Width, int Height, float Rate, int Quality, float Fade, IReadOnlyList<Shot> Shots)
{
    const int WordsOfFilm = 6, WordsOfShot = 4, WordsOfFigure = 4;

    /// <summary>The score of the same name beside it, if there is one.</summary>
    public string? Music => System.IO.Path.ChangeExtension(Source, ".sound") is var score && File.Exists(score) ? score : null;
    public float Seconds => Shots.Sum(static shot => shot.Seconds);
    /// <summary>All that it shows, and where each is named.</summary>
    public IEnumerable<(string Picture, int Line)> Pictures =>
        Shots.SelectMany(static shot => shot.Figures.Select(static figure => (figure.Picture, figure.Line)).Prepend((shot.Picture, shot.Line)));

    /// <summary>Throws <see cref="ShotsException"/>.</summary>
    public static FilmRecipe Read(string file)
    {
        FilmRecipe? film = null;
        var shots = new List<Shot>();
        var line = 0;
        foreach (var text in File.ReadLines(file))
        {
            line++;
            if (text.Split(' ', StringSplitOptions.RemoveEmptyEntries) is not { Length: > 0 } words || words[0].StartsWith('#')) continue;
            if (film is null)
            {
                if (words is not ["film", var path, ..] || words.Length != WordsOfFilm)
                    throw new ShotsException(file, line, "this should be: film PATH WIDTHxHEIGHT rate=12 quality=60 fade=0.8");
                var size = words[2].Split('x');
                film = new(file, path, (int)Number(size[0]), (int)Number(size[^1]), Named("rate", words[3]), (int)Named("quality", words[4]), Named("fade", words[5]), shots);
            }
            else if (words[0] == "+" && shots.Count > 0) shots[^1].Figures.Add(FigureOf(words));
            else if (words.Length != WordsOfShot) throw new ShotsException(file, line, "this should be: SECONDS PICTURE ACROSS,UP,NEAR ACROSS,UP,NEAR");
            else shots.Add(new(Number(words[0]), words[1], ViewOf(words[2]), ViewOf(words[3]), line));
        }
        return shots.Count > 0 ? film! : throw new ShotsException(file, line, "this film has no shots");

        float Number(string word, float least = 0) => float.TryParse(word, CultureInfo.InvariantCulture, out var value) && value >= least ? value
            : throw new ShotsException(file, line, $"\"{word}\" is no number");
        float Named(string name, string word) =>
            word.StartsWith(name + "=", StringComparison.Ordinal) ? Number(word[(name.Length + 1)..])
                : throw new ShotsException(file, line, $"this should be {name}=, not {word}");
        Figure FigureOf(string[] words) => words.Length == WordsOfFigure && words[2].Split(',') is [var across, var foot, var high]
            ? new(words[1], Number(across), Number(foot, least: -1), Number(high), LightOf(words[3]), line)
            : throw new ShotsException(file, line, "this should be: + PICTURE ACROSS,FOOT,HIGH #COLOUR");
        Vector3 LightOf(string word) => word.StartsWith('#') && int.TryParse(word.AsSpan(1), NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var rgb)
            ? new Vector3(rgb >> 16 & 255, rgb >> 8 & 255, rgb & 255) / 255
            : throw new ShotsException(file, line, $"\"{word}\" is no colour like #FFDDB0");
        View ViewOf(string word) => word.Split(',') is [var across, var up, var near] && Number(near) >= 1
            ? new(Number(across), Number(up), Number(near))
            : throw new ShotsException(file, line, $"\"{word}\" should be ACROSS,UP,NEAR, and NEAR at least 1");
    }
}
