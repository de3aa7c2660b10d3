/*
 * Turns the lines of one recipe file into sounds whose notes are timed in seconds. Read cuts each
 * line into words, and ReadLine picks the action by the first one; without a keyword, that word
 * names an instrument. Notes of effects are stored at once, while bars of music wait as text in a
 * section until a "play" line adds them to the newest layer. The fields carry state from line to
 * line, so a sound must come first, and a section before its "play". The first fault ends the
 * reading.
 */
using System.Globalization;

namespace SoundTool;

/// <summary>A reader for recipe files. content/sounds/README.md describes their format.</summary>
sealed class RecipeReader(string file)
{
    /// <summary>
    /// Bars stay as text because the times of their notes depend on when the section is played.
    /// Line lets a fault found then point to where the bars were written.
    /// </summary>
    sealed record Section(List<(string Voice, float Loud, float Side, float Ring, string Bars, int Line)> Parts);

    readonly List<Sound> sounds = [];
    readonly Dictionary<string, Section> sections = [];
    Section? section;
    float tempo;

    /// <summary>The length of the music that has been added to the current layer, in seconds.</summary>
    float playedSeconds;

    int beats;
    int line;

    /// <summary>The source of small differences between notes, as of a player who isn't a machine.</summary>
    Random unevenness = new(Seed: 0);

    Sound CurrentSound => sounds.Count > 0 ? sounds[^1] : throw Fault("a \"sound\" line must come first");

    /// <summary>
    /// Call this once per reader: the line count and the sounds carry over, so a second call would
    /// fail at the first sound, as a duplicate.
    /// </summary>
    public List<Sound> Read()
    {
        foreach (var text in File.ReadLines(file))
        {
            line++;
            var words = text.Split('#', 2)[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            // The "#" in F#5 is a sharp. A comment has a space before its "#".
            if (text.Contains('#') && !text.TrimStart().StartsWith('#'))
                words = text.Split(" #", 2)[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length > 0)
                ReadLine(words);
        }
        return sounds;
    }

    void ReadLine(string[] words)
    {
        switch (words[0])
        {
            case "sound":
                StartSound(words);
                break;
            case "layer":
                CurrentSound.Layers.Add(new(Word(words, 1)));
                // Each layer starts at zero, so that layers sound together and not one after
                // another.
                playedSeconds = 0;
                break;
            case "section":
                // "like" copies the parts into a list of its own, so bars added here leave the
                // other section unchanged.
                section = sections[Word(words, 1)] = new([]);
                if (words.Length > 3 && words[2] == "like")
                    section.Parts.AddRange(SectionNamed(words[3]).Parts);
                break;
            case "play":
                foreach (var name in words[1..])
                    Play(SectionNamed(name));
                // The longest layer decides the length, and "for" is a minimum: for=10 with layers
                // of 8 and 12 seconds gives 12.
                CurrentSound.Seconds = Math.Max(CurrentSound.Seconds, playedSeconds);
                break;
            default:
                if (words.Contains(":"))
                    AddPart(words);
                else
                    AddNotes(words);
                break;
        }
    }

    void StartSound(string[] words)
    {
        var sound = new Sound
        {
            Event = Word(words, 1),
            Group = Word(words, 2),
            Line = line,
        };
        if (sounds.Exists(s => s.Event == sound.Event))
            throw Fault($"{sound.Event} was written before");
        sound.Loop = words.Contains("loop");
        sound.Gain = Value(words, "gain", 1);
        sound.Range = Value(words, "range", 0);
        sound.Room = Value(words, "room", 0);
        sound.Hall = Value(words, "hall", sound.Hall);
        sound.Seconds = Value(words, "for", 0);
        tempo = Value(words, "tempo", 0);
        beats = (int)Value(words, "beats", 4);
        playedSeconds = 0;
        sounds.Add(sound);
        sections.Clear();
        // With the line number as seed, the same file gives the same notes again. Moving the sound
        // to another line changes its small differences.
        unevenness = new(line);
    }

    /// <summary>Adds notes whose times are given in seconds, for sound effects.</summary>
    void AddNotes(string[] words)
    {
        var voice = VoiceOf(words[0]);
        var at = Value(words, "at", 0);
        var step = Value(words, "step", 0);
        foreach (var word in words[1..])
        {
            if (word.Contains('='))
                continue;
            // A "-" adds no note but still takes a step: with at=1 and step=0.5, "D4 - F4" starts
            // D4 at 1 and F4 at 2 seconds.
            if (word != "-")
                CurrentSound
                    .Layers[^1]
                    .Notes.Add(
                        new(
                            voice,
                            PitchOf(word),
                            at,
                            Value(words, "for", 0.5f),
                            Value(words, "loud", 0.8f),
                            Value(words, "side", 0)
                        )
                    );
            at += step;
        }
    }

    /// <summary>Adds bars to a section, for music.</summary>
    void AddPart(string[] words)
    {
        if (section is null)
            throw Fault("bars belong to a \"section\"");
        // Only the check matters here: a wrong name fails on this line, even if the section is
        // never played.
        VoiceOf(words[0]);
        var colon = Array.IndexOf(words, ":");
        section.Parts.Add(
            (
                words[0],
                Value(words, "loud", 0.8f),
                Value(words, "side", 0),
                Value(words, "ring", 0),
                string.Join(' ', words[(colon + 1)..]),
                line
            )
        );
    }

    void Play(Section music)
    {
        if (tempo <= 0)
            throw Fault("the sound has no tempo");
        var bars = 0;
        var playLine = line;
        foreach (var part in music.Parts)
        {
            // Fault reports this field, so it follows the part being played and is set back after
            // the loop.
            line = part.Line;
            // Empty bars are dropped, so "| |" makes no silent bar; with four beats, that takes a
            // rest such as "-/4".
            var barTexts = part.Bars.Split('|', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
            var noteBeats = 1f; // a note without a length is as long as the one before it, also across bars
            for (var i = 0; i < barTexts.Length; i++)
                PlayBar(
                    part.Voice,
                    barTexts[i],
                    playedSeconds + i * BarSeconds,
                    part.Loud,
                    part.Side,
                    part.Ring,
                    ref noteBeats
                );
            bars = Math.Max(bars, barTexts.Length);
        }
        line = playLine;
        // The longest part decides where the next section begins; shorter ones are silent until
        // then.
        playedSeconds += bars * BarSeconds;
    }

    /// <summary>
    /// Four beats at a tempo of 120 last 4 * 60 / 120 = 2 seconds.
    /// </summary>
    float BarSeconds => beats * 60 / tempo;

    void PlayBar(string voice, string bar, float start, float loud, float side, float ring, ref float noteBeats)
    {
        const float stress = 1.12f; // the first beat of a bar is this much louder
        const float unevenLoud = 0.16f;
        const float unevenSeconds = 0.012f;
        const float strumSeconds = 0.022f; // the time between two notes of a chord
        float beat = 0;
        foreach (var word in bar.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            var parts = word.Split('/');
            // TryParse writes straight into noteBeats, which is how a length lasts for the words
            // after it: in "D4/2 F4" both notes take two beats.
            if (
                parts.Length == 2 && !float.TryParse(parts[1], CultureInfo.InvariantCulture, out noteBeats)
                || parts.Length > 2
                || noteBeats <= 0
            )
                throw Fault($"\"{word}\" is no note");
            // Counted from the beat, so the delays within one chord don't push back the next.
            var noteStart = start + beat * 60 / tempo;
            // Vary loudness and timing a little, because no musician plays exactly.
            var strength = loud * (beat == 0 ? stress : 1) * (1 - unevenLoud * unevenness.NextSingle());
            if (parts[0] != "-")
                foreach (var note in parts[0].Split('+'))
                {
                    var playedAt = noteStart + unevenSeconds * unevenness.NextSingle();
                    CurrentSound
                        .Layers[^1]
                        .Notes.Add(
                            new(
                                VoiceOf(voice),
                                PitchOf(note),
                                playedAt,
                                noteBeats * 60 / tempo + ring,
                                Math.Min(1, strength),
                                side
                            )
                        );
                    noteStart += strumSeconds;
                }
            beat += noteBeats;
        }
        // The tolerance lets rounded lengths pass: three notes of 0.333 make 0.999 beats.
        if (MathF.Abs(beat - beats) > 0.01f)
            throw Fault($"the bar \"{bar}\" has {beat} beats in place of {beats}");
    }

    Section SectionNamed(string name) =>
        sections.TryGetValue(name, out var known) ? known : throw Fault($"there is no section {name}");

    IVoice VoiceOf(string name) =>
        Instruments.All.TryGetValue(name, out var voice) ? voice : throw Fault($"there is no instrument {name}");

    float PitchOf(string name) => Pitch.TryRead(name, out var hertz) ? hertz : throw Fault($"\"{name}\" is no note");

    string Word(string[] words, int index) =>
        words.Length > index ? words[index] : throw Fault($"\"{words[0]}\" lacks a word");

    /// <summary>
    /// The first word with the key wins. A missing key gives the fallback, but an unreadable number
    /// is a fault.
    /// </summary>
    float Value(string[] words, string key, float fallback)
    {
        var word = Array.Find(words, w => w.StartsWith(key + "=", StringComparison.Ordinal));
        if (word is null)
            return fallback;
        return float.TryParse(word.AsSpan(key.Length + 1), CultureInfo.InvariantCulture, out var value)
            ? value
            : throw Fault($"{word} is no number");
    }

    /// <summary>
    /// Returns the exception and leaves the throwing to the caller, so that "throw Fault(...)" fits
    /// inside expressions.
    /// </summary>
    SoundRecipeException Fault(string message) => new(file, line, message);
}
