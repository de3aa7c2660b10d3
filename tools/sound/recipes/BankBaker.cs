using Engine;

namespace SoundTool;

/// <summary>The builder of a sound bank from a recipe file.</summary>
public sealed class BankBaker(string recipe, string bank, string path = "")
{
    /// <summary>
    /// Returns the events in a recipe file. Throws <see cref="SoundRecipeException"/> if the file has an error.
    /// </summary>
    public static IEnumerable<(string Event, int Line)> Events(string recipe) =>
        new RecipeReader(recipe).Read().Select(s => (s.Event, s.Line));

    /// <summary>Writes the bank, and returns its path for the list of files that a build has written.</summary>
    public IEnumerable<string> Bake()
    {
        var baked = new RecipeReader(recipe).Read().AsParallel().AsOrdered().Select(Record).ToList();
        using var file = File.Create(bank);
        SoundBank.Write(file, baked.Select(b => b.Entry), baked.SelectMany(b => b.Files));
        return [path];
    }

    /// <summary>
    /// Returns only the first layer of the first event, as an Ogg file and its length in frames. Films need this,
    /// because they contain their own music.
    /// </summary>
    public static (int Frames, byte[] Ogg) Recording(string recipe)
    {
        var sound = new RecipeReader(recipe).Read().First();
        var channels = Performance.Record(sound, sound.Layers[0]);
        return (channels[0].Length, OggFile.Write(channels, SoundBank.Rate));
    }

    static (SoundEntry Entry, List<(string, byte[])> Files) Record(Sound sound)
    {
        var files = new List<(string, byte[])>();
        var layers = new List<SoundLayer>();
        foreach (var layer in sound.Layers)
        {
            if (layer.Notes.Count == 0)
                continue;
            var channels = Performance.Record(sound, layer);
            var name = $"{sound.Event[(sound.Event.IndexOf('/') + 1)..]}{layer.Parameter}.ogg";
            files.Add((name, OggFile.Write(channels, SoundBank.Rate)));
            layers.Add(new(name, channels[0].Length, layer.Parameter));
        }
        return (new(sound.Event, sound.Group, sound.Loop, sound.Gain, sound.Range, [.. layers]), files);
    }
}
