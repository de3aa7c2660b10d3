using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>
/// A video: a pack of JPEG files and, unless it is silent, a sound bank. Instead of JPEG files it can have shots, which
/// pan and zoom over the game's own paintings.
/// </summary>
public sealed class Film : EngineObject
{
    /// <summary>The name of the film's event in its sound bank.</summary>
    public const string EventPath = "event:/Film";

    const string InfoFile = "film.txt";
    const string ShotsFile = "film.shots";
    const string BankFile = "sound.bank";
    const string SoundFile = "film.ogg";
    const string EffectsGroup = "vca:/Vol_SFX";
    const int MaxRate = 120;
    const int ShotsRate = 60;

    readonly PackFile pack;

    Film(PackFile pack)
    {
        this.pack = pack;
        if (pack.Has(ShotsFile))
        {
            Shots = FilmShots.Read(Encoding.UTF8.GetString(pack.Read(ShotsFile)));
            Rate = ShotsRate;
            Count = (int)(Shots.Seconds * ShotsRate);
            return;
        }
        (Rate, Count) = ReadInfo(pack);
        (Width, Height) = PictureFile.Size(pack.Read(NameOf(0)));
        if (Width == 0)
            throw new InvalidDataException("The film has no first picture.");
    }

    static (float Rate, int Count) ReadInfo(PackFile pack)
    {
        var words = pack.Has(InfoFile) ? Encoding.UTF8.GetString(pack.Read(InfoFile)).Split(' ') : [];
        if (
            words.Length == 2
            && float.TryParse(words[0], CultureInfo.InvariantCulture, out var rate)
            && rate is > 0 and <= MaxRate
            && int.TryParse(words[1], CultureInfo.InvariantCulture, out var count)
            && count >= 1
            && count <= pack.Names.Count
        )
            return (rate, count);
        throw new InvalidDataException("This pack is no film.");
    }

    /// <summary>Pictures per second.</summary>
    public float Rate { get; }

    public int Count { get; }
    public int Width { get; }
    public int Height { get; }

    /// <summary>The shots, or null if the film has pictures of its own.</summary>
    public FilmShots? Shots { get; }

    /// <summary>Reads a film. Throws <see cref="InvalidDataException"/> if the file is not one.</summary>
    public static Film Read(byte[] bytes) => new(new PackFile(new MemoryStream(bytes)));

    /// <summary>Writes a film that consists of pictures.</summary>
    /// <param name="sound">An Ogg file and its length in frames, at <see cref="SoundBank.Rate"/>. Null for a silent
    /// film.</param>
    /// <param name="group">The path of the volume group that the sound belongs to.</param>
    public static void Write(
        Stream stream,
        float rate,
        IReadOnlyList<byte[]> jpegs,
        (int Frames, byte[] Ogg)? sound = null,
        string group = EffectsGroup
    )
    {
        var info = Encoding.UTF8.GetBytes(string.Create(CultureInfo.InvariantCulture, $"{rate} {jpegs.Count}"));
        Write(stream, [(InfoFile, info), .. jpegs.Select(static (jpeg, index) => (NameOf(index), jpeg))], sound, group);
    }

    /// <param name="shots">See <see cref="FilmShots.Read"/>.</param>
    /// <inheritdoc cref="Write(Stream, float, IReadOnlyList{byte[]}, ValueTuple{int, byte[]}?, string)"/>
    public static void Write(
        Stream stream,
        string shots,
        (int Frames, byte[] Ogg)? sound = null,
        string group = EffectsGroup
    ) => Write(stream, [(ShotsFile, Encoding.UTF8.GetBytes(shots))], sound, group);

    static void Write(Stream stream, List<(string, byte[])> files, (int Frames, byte[] Ogg)? sound, string group)
    {
        if (sound is var (frames, ogg))
        {
            using var bank = new MemoryStream();
            SoundBank.Write(
                bank,
                [new(EventPath, group, Loop: false, Gain: 1, Range: 0, [new(SoundFile, frames)])],
                [(SoundFile, ogg)]
            );
            files.Add((BankFile, bank.ToArray()));
        }
        PackFile.Write(stream, files);
    }

    internal byte[]? Bank => pack.Has(BankFile) ? pack.Read(BankFile) : null;

    /// <summary>
    /// Unpacks a picture, on any thread. One that is damaged, or has another size than the first, gives a placeholder.
    /// </summary>
    internal Color32[] Pixels(int picture)
    {
        try
        {
            var file = pack.Read(NameOf(picture));
            if (PictureFile.Size(file) == (Width, Height))
                return PictureFile.Read(file, Width, Height);
            Log.Error($"Picture {picture} of the film {Name} has another size.");
        }
        catch (Exception e) when (e is IOException or InvalidDataException)
        {
            Log.Error($"Picture {picture} of the film {Name} is missing: {e.Message}");
        }
        return PictureFile.Placeholder(Width, Height);
    }

    static string NameOf(int picture) => string.Create(CultureInfo.InvariantCulture, $"{picture}.jpg");
}
