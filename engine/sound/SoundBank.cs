using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>
/// A recording of an event. All layers of an event are played together. If a layer names a parameter, the value of that
/// parameter is its volume.
/// </summary>
public sealed record SoundLayer(string File, int Frames, string Parameter = "");

/// <summary>The description of an event in a bank.</summary>
/// <param name="Range">How far outside of the screen the event is heard, in halves of the screen. 0 if it has no
/// position.</param>
public sealed record SoundEntry(string Path, string Group, bool Loop, float Gain, float Range, SoundLayer[] Layers);

/// <summary>A pack with Ogg files, and a list of the events that play them.</summary>
public static class SoundBank
{
    /// <summary>The sample rate of all recordings, in frames per second.</summary>
    public const int Rate = 44100;

    const string ListName = "events.tsv";
    const int MaxSeconds = 3600;

    /// <summary>
    /// Writes a bank. Its list has one line for each layer: event, group, loop, gain, range, file, frames, parameter.
    /// </summary>
    public static void Write(
        Stream stream,
        IEnumerable<SoundEntry> events,
        IEnumerable<(string Name, byte[] Ogg)> files
    )
    {
        var list = new StringBuilder();
        foreach (var e in events)
        foreach (var layer in e.Layers)
            list.Append(
                CultureInfo.InvariantCulture,
                $"{e.Path}\t{e.Group}\t{(e.Loop ? 1 : 0)}\t{e.Gain}\t{e.Range}\t{layer.File}\t{layer.Frames}\t{layer.Parameter}\n"
            );
        PackFile.Write(stream, [(ListName, Encoding.UTF8.GetBytes(list.ToString())), .. files]);
    }

    /// <summary>Returns the events that a bank can play.</summary>
    public static IReadOnlyList<SoundEntry> Events(byte[] bytes) => Read(bytes).Events;

    /// <summary>Reads a bank. Throws <see cref="InvalidDataException"/> if the bytes are not one.</summary>
    internal static (List<SoundEntry> Events, Dictionary<string, SoundRecording> Clips) Read(byte[] bytes)
    {
        using var pack = new PackFile(new MemoryStream(bytes));
        if (!pack.Has(ListName))
            throw new InvalidDataException("This pack is no sound bank.");
        var events = new List<SoundEntry>();
        var clips = new Dictionary<string, SoundRecording>();
        foreach (
            var line in Encoding.UTF8.GetString(pack.Read(ListName)).Split('\n', StringSplitOptions.RemoveEmptyEntries)
        )
        {
            if (
                line.Split('\t')
                    is not [
                        var path,
                        var group,
                        var loop,
                        var gainText,
                        var rangeText,
                        var file,
                        var framesText,
                        var parameter,
                    ]
                || !TryNumber(gainText, out var gain)
                || !TryNumber(rangeText, out var range)
                || !int.TryParse(framesText, out var frames)
                || frames is <= 0 or > MaxSeconds * Rate
                || !pack.Has(file)
            )
                throw new InvalidDataException($"The sound bank has a broken line: {line}");
            var layer = new SoundLayer(file, frames, parameter);
            if (!clips.ContainsKey(file))
                clips[file] = new(file, frames, pack.Read(file));
            if (events.Count > 0 && events[^1].Path == path)
                events[^1] = events[^1] with { Layers = [.. events[^1].Layers, layer] };
            else
                events.Add(new(path, group, loop == "1", gain, range, [layer]));
        }
        return (events, clips);
    }

    static bool TryNumber(string text, out float value) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out value) && float.IsFinite(value) && value >= 0;
}
