using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>
/// One recording of an event. An event with several plays them together; one with a parameter is as loud as that parameter says.
/// </summary>
public sealed record SoundLayer(string File, int Frames, string Parameter = "");

/// <summary>What a bank says of an event. Range: how many half screens beyond the edge it is still heard; 0: everywhere alike.</summary>
public sealed record SoundEntry(string Path, string Group, bool Loop, float Gain, float Range, SoundLayer[] Layers);

/// <summary>A pack with Ogg files and the list of the events that play them.</summary>
public static class SoundBank
{
    /// <summary>All recordings have this many frames a second.</summary>
    public const int Rate = 44100;
    const string ListName = "events.tsv";
    const int LongestSeconds = 3600;

    /// <summary>One line a layer: event, group, loop, gain, range, file, frames, parameter.</summary>
    public static void Write(Stream stream, IEnumerable<SoundEntry> events, IEnumerable<(string Name, byte[] Ogg)> files)
    {
        var list = new StringBuilder();
        foreach (var e in events)
            foreach (var layer in e.Layers)
                list.Append(CultureInfo.InvariantCulture,
                    $"{e.Path}\t{e.Group}\t{(e.Loop ? 1 : 0)}\t{e.Gain}\t{e.Range}\t{layer.File}\t{layer.Frames}\t{layer.Parameter}\n");
        PackFile.Write(stream, [(ListName, Encoding.UTF8.GetBytes(list.ToString())), .. files]);
    }

    /// <summary>What a bank can play.</summary>
    public static IReadOnlyList<SoundEntry> Events(byte[] bytes) => Read(bytes).Events;

    /// <summary>Throws <see cref="InvalidDataException"/> when this is no sound bank.</summary>
    internal static (List<SoundEntry> Events, Dictionary<string, SoundRecording> Clips) Read(byte[] bytes)
    {
        using var pack = new PackFile(new MemoryStream(bytes));
        if (!pack.Has(ListName)) throw new InvalidDataException("This pack is no sound bank.");
        var events = new List<SoundEntry>();
        var clips = new Dictionary<string, SoundRecording>();
        foreach (var line in Encoding.UTF8.GetString(pack.Read(ListName)).Split('\n', StringSplitOptions.RemoveEmptyEntries))
        {
            var c = line.Split('\t');
            if (c.Length != 8 || !TryNumber(c[3], out var gain) || !TryNumber(c[4], out var range)
                || !int.TryParse(c[6], out var frames) || frames is <= 0 or > LongestSeconds * Rate || !pack.Has(c[5]))
                throw new InvalidDataException($"The sound bank has a broken line: {line}");
            var layer = new SoundLayer(c[5], frames, c[7]);
            if (!clips.ContainsKey(layer.File)) clips[layer.File] = new(layer.File, frames, pack.Read(layer.File));
            if (events.Count > 0 && events[^1].Path == c[0]) events[^1] = events[^1] with { Layers = [.. events[^1].Layers, layer] };
            else events.Add(new(c[0], c[1], c[2] == "1", gain, range, [layer]));
        }
        return (events, clips);
    }

    static bool TryNumber(string text, out float value) => float.TryParse(text, CultureInfo.InvariantCulture, out value) && float.IsFinite(value) && value >= 0;
}
