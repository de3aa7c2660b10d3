using System.Globalization;

namespace Engine;

/// <summary>
/// The visible part of a painting: its middle from the left and from the bottom, from 0 to 1, and the zoom. At zoom 1,
/// the painting just fills the frame.
/// </summary>
public readonly record struct FilmView(float X, float Y, float Zoom)
{
    public static FilmView Between(FilmView from, FilmView to, float share) =>
        new(float.Lerp(from.X, to.X, share), float.Lerp(from.Y, to.Y, share), float.Lerp(from.Zoom, to.Zoom, share));

    /// <summary>
    /// Returns the visible rectangle relative to the size of the painting, given the aspect ratios of the painting and
    /// the frame.
    /// </summary>
    public Rect VisibleArea(float paintingAspect, float frameAspect)
    {
        var width = Math.Min(1, frameAspect / paintingAspect) / Zoom;
        var height = Math.Min(1, paintingAspect / frameAspect) / Zoom;
        return new(Math.Clamp(X - width / 2, 0, 1 - width), Math.Clamp(Y - height / 2, 0, 1 - height), width, height);
    }
}

/// <summary>
/// A person or thing that stands in a painting. The position of its middle and its foot, and its height, are relative
/// to the size of the painting.
/// </summary>
/// <param name="Light">The colour that the picture is multiplied by.</param>
public sealed record FilmFigure(string Picture, float X, float Foot, float Height, Color Light, int Line);

/// <summary>A camera movement over a painting.</summary>
public sealed record FilmShot(float Seconds, string Picture, FilmView From, FilmView To, int Line)
{
    /// <summary>The persons and things in the painting. Later ones stand in front of earlier ones.</summary>
    public List<FilmFigure> Figures { get; } = [];

    public IEnumerable<(string Picture, int Line)> Pictures =>
        Figures.Select(static figure => (figure.Picture, figure.Line)).Prepend((Picture, Line));
}

/// <summary>An error in the text file of a film, with the number of its line.</summary>
public sealed class FilmShotsException(int line, string message) : FormatException(message)
{
    public int Line => line;
}

/// <summary>
/// A film made of the game's own paintings, read from a text file. The first line has the film's path and the duration
/// of the transitions. Each further line is a shot, followed by lines with a "+" for the persons and things in it.
/// </summary>
/// <param name="Fade">The duration of the transition between two shots, in seconds.</param>
public sealed record FilmShots(string Path, float Fade, IReadOnlyList<FilmShot> Shots)
{
    const int WordsOfShot = 4;
    const int WordsOfFigure = 4;
    const float MaxNumber = 1000;

    public float Seconds => Shots.Sum(static shot => shot.Seconds);

    /// <summary>Reads the text of a film. Throws <see cref="FilmShotsException"/> if it has a mistake.</summary>
    public static FilmShots Read(string text)
    {
        (string Path, float Fade)? film = null;
        var shots = new List<FilmShot>();
        var line = 0;
        foreach (var row in text.Split('\n'))
        {
            line++;
            if (
                row.Split(new char[] { ' ', '\r' }, StringSplitOptions.RemoveEmptyEntries) is not { Length: > 0 } words
                || words[0][0] == '#'
            )
                continue;
            if (film is null)
            {
                if (words is not ["film", var path, var fade] || !fade.StartsWith("fade="))
                    throw Wrong("this should be: film PATH fade=0.9");
                film = (path, Number(fade["fade=".Length..], min: 0.01f));
            }
            else if (words[0] == "+" && shots.Count > 0)
                shots[^1].Figures.Add(ParseFigure(words));
            else if (words.Length != WordsOfShot)
                throw Wrong("this should be: SECONDS PICTURE ACROSS,UP,NEAR ACROSS,UP,NEAR");
            else
                shots.Add(
                    new(Number(words[0], film.Value.Fade), words[1], ParseView(words[2]), ParseView(words[3]), line)
                );
        }
        return shots.Count > 0 ? new(film!.Value.Path, film.Value.Fade, shots) : throw Wrong("this film has no shots");

        FilmShotsException Wrong(string reason) => new(line, reason);
        float Number(string word, float min = 0) =>
            float.TryParse(word, CultureInfo.InvariantCulture, out var value) && value >= min && value <= MaxNumber
                ? value
                : throw Wrong($"\"{word}\" is no number from {min} to {MaxNumber}");
        FilmFigure ParseFigure(string[] words) =>
            words.Length == WordsOfFigure && words[2].Split(',') is [var across, var foot, var high]
                ? new(
                    words[1],
                    Number(across, min: -1),
                    Number(foot, min: -1),
                    Number(high),
                    ParseLight(words[3]),
                    line
                )
                : throw Wrong("this should be: + PICTURE ACROSS,FOOT,HIGH #COLOUR");
        Color ParseLight(string word) =>
            word.StartsWith('#')
            && int.TryParse(word.AsSpan(1), NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var rgb)
                ? new Color32((byte)(rgb >> 16), (byte)(rgb >> 8), (byte)rgb).ToColor()
                : throw Wrong($"\"{word}\" is no colour like #FFDDB0");
        FilmView ParseView(string word) =>
            word.Split(',') is [var across, var up, var near]
                ? new(Number(across), Number(up), Number(near, min: 1))
                : throw Wrong($"\"{word}\" should be ACROSS,UP,NEAR, and NEAR at least 1");
    }
}
