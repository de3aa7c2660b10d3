/*
 * Turns the command line into an immutable record. Read starts from the defaults and replaces the
 * record with a changed copy for each option, so the last of several equal options wins, while
 * hall arguments add up. The helpers check the values and throw a StartException, whose message
 * the program prints before it ends with code 1.
 */
using System.Globalization;
using Common;
using Ordovan.Launch;

namespace Game;

/// <summary>The command line options of ./play and ./drive.</summary>
public sealed record StartOptions
{
    const int DefaultWidth = 1280;
    const int DefaultHeight = 720;
    const int MinSide = 16;
    const int MaxSide = 16_384;

    public const string Help = """
        --fresh              start over: empties the user folder, including the world of the local server
        --server ADDRESS     join the server at this address instead of starting a local one
        --user-folder F      keep settings, world and logs in F. To run two games at once, give each its own folder
        --size WxH           window size (default: 1280x720)
        --console            show the button for the console. It works on your own server, and on others where you are a master
        --edition E          run the edition for another store: Android, IOS, Mian (with a payment page), Steam, UWP or QQ.
                             Append "-home" for the version for the publisher's own country
        --address-id ID      use another entry of the built-in list of update servers
        """;

    public bool StartsFresh { get; init; }
    public string? Server { get; init; }

    /// <summary>The folder for settings, world and logs, or null for the default one.</summary>
    public string? UserFolder { get; init; }

    public string AddressId { get; init; } = "";

    /// <summary>The edition to run; by default the one that the game was published for.</summary>
    public Edition Edition { get; init; } =
        AppContext.GetData("Edition") is string name ? EditionOf(name) : Edition.Default;

    /// <summary>The arguments that a game hall passes to the games that it starts, such as "port=8080".</summary>
    public IReadOnlyList<string> Hall { get; init; } = [];

    public bool Console { get; init; }
    public int Width { get; init; } = DefaultWidth;
    public int Height { get; init; } = DefaultHeight;

    public static StartOptions Read(IReadOnlyList<string> args)
    {
        // Also evaluates the default edition, so an unknown published edition throws here, even if
        // --edition follows.
        var options = new StartOptions();
        for (var i = 0; i < args.Count; i++)
        {
            // Moves i on to the value, so the loop doesn't read it as an option. If none is left,
            // i equals args.Count and args[i - 1] is still the option's name.
            string Value() =>
                ++i < args.Count ? args[i] : throw new StartException($"{args[i - 1]} needs a value.\n{Help}");
            // The arm for "=" comes after the named options, and values are already consumed by
            // then. So "port=8080" goes to Hall, but not when it follows --address-id.
            options = args[i] switch
            {
                "--fresh" => options with { StartsFresh = true },
                "--server" => options with { Server = ReadAddress(Value()) },
                "--user-folder" => options with { UserFolder = Path.GetFullPath(Value()) },
                "--address-id" => options with { AddressId = Value() },
                "--edition" => options with { Edition = EditionOf(Value()) },
                "--console" => options with { Console = true },
                "--size" => WithSize(options, Value()),
                var fromHall when fromHall.Contains('=') => options with { Hall = [.. options.Hall, fromHall] },
                _ => throw new StartException($"There is no option {args[i]}.\n{Help}"),
            };
        }
        return options;
    }

    static Edition EditionOf(string name) =>
        Edition.Named(name) ?? throw new StartException($"There is no edition \"{name}\".\n{Help}");

    static string ReadAddress(string text) =>
        Uri.TryCreate(text, UriKind.Absolute, out var address) && address.Scheme is "http" or "https"
            ? text.TrimEnd('/')
            : throw new StartException($"\"{text}\" is not a server address, such as http://127.0.0.1:8080");

    static StartOptions WithSize(StartOptions options, string text)
    {
        // Needs exactly two parts around a small x: "800x600" gives 800 and 600, while "800",
        // "800X600" and "800x600x2" are refused.
        var sides = text.Split('x');
        if (sides.Length == 2 && ReadSide(sides[0]) is { } width && ReadSide(sides[1]) is { } height)
            return options with { Width = width, Height = height };
        throw new StartException($"\"{text}\" is not a window size, such as 1280x720");
    }

    /// <summary>
    /// Takes digits only, without signs, spaces or separators. Returns null for an empty or
    /// overflowing text and outside of 16 to 16384, both included, so "15" fails and "16" passes.
    /// </summary>
    static int? ReadSide(string text) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var side)
        && side is >= MinSide and <= MaxSide
            ? side
            : null;
}
