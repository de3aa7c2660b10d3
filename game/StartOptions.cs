using System.Globalization;
using Common;
using Ordovan.Launch;
namespace Game;

/// <summary>The command line options of ./play and ./drive.</summary>
public sealed record StartOptions
{
    const int UsualWidth = 1280, UsualHeight = 720, SmallestSide = 16, LargestSide = 16_384;

    public const string Help = """
        --fresh              begin anew: empties the user folder, the world of the local server included
        --server ADDRESS     play on the server that printed this address at its start, instead of a local one
        --user-folder F      keep settings, world and logs in F; two games at a time need two folders
        --address-id ID      another entry of the packed list of update servers
        --size WxH           size of the window, 1280x720 unless told otherwise
        --edition E          as players get it elsewhere: Android, IOS, Mian (with a cashier's page), Steam, UWP or QQ; with "-home"
                             behind it, as in its maker's own country
        --console            shows the button of the console: your own server obeys it, another one if you are its master
        """;

    public bool Fresh { get; init; }
    public string? Server { get; init; }
    /// <summary>The folder for settings, world and logs, or null for the default one.</summary>
    public string? UserFolder { get; init; }
    public string AddressId { get; init; } = "";
    /// <summary>The edition to run; by default the one that the game was published for.</summary>
    public Edition Edition { get; init; } = AppContext.GetData("Edition") is string name ? EditionOf(name) : Edition.Usual;
    /// <summary>What a game hall passes to the games that it starts, such as "port=8080".</summary>
    public IReadOnlyList<string> Hall { get; init; } = [];
    public bool Console { get; init; }
    public int Width { get; init; } = UsualWidth;
    public int Height { get; init; } = UsualHeight;

    public static StartOptions Read(IReadOnlyList<string> args)
    {
        var options = new StartOptions();
        for (var i = 0; i < args.Count; i++)
        {
            string Value() => ++i < args.Count ? args[i] : throw new StartException($"{args[i - 1]} needs a value.\n{Help}");
            options = args[i] switch
            {
                "--fresh" => options with { Fresh = true },
                "--server" => options with { Server = Address(Value()) },
                "--user-folder" => options with { UserFolder = Path.GetFullPath(Value()) },
                "--address-id" => options with { AddressId = Value() },
                "--edition" => options with { Edition = EditionOf(Value()) },
                "--console" => options with { Console = true },
                "--size" => Sized(options, Value()),
                var told when told.Contains('=') => options with { Hall = [.. options.Hall, told] },
                _ => throw new StartException($"There is no option {args[i]}.\n{Help}"),
            };
        }
        return options;
    }

    static Edition EditionOf(string name) => Edition.Named(name) ?? throw new StartException($"There is no edition \"{name}\".\n{Help}");

    static string Address(string text) =>
        Uri.TryCreate(text, UriKind.Absolute, out var address) && address.Scheme is "http" or "https" ? text.TrimEnd('/')
        : throw new StartException($"\"{text}\" is no address of a server, such as http://127.0.0.1:8080");

    static StartOptions Sized(StartOptions options, string text)
    {
        var sides = text.Split('x');
        if (sides.Length == 2 && Side(sides[0]) is { } width && Side(sides[1]) is { } height) return options with { Width = width, Height = height };
        throw new StartException($"\"{text}\" is no size, such as 1280x720");
    }

    static int? Side(string text) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var side) && side is >= SmallestSide and <= LargestSide ? side : null;
}
