namespace Common;

/// <summary>
/// What clients show about a player beside their chat messages. The messages contain it as a single text.
/// </summary>
public sealed record ChatPlayer
{
    /// <summary>The player's id, or empty if the game itself speaks.</summary>
    public string Uid { get; init; } = "";
    public int Level { get; init; }
    public int CityLevel { get; init; }

    // The position of the main city.
    public int CityX { get; init; }
    public int CityY { get; init; }

    public string Alliance { get; init; } = "";
    public string AllianceShort { get; init; } = "";

    /// <summary>The office in the alliance as a <see cref="WrittenOffice"/>, or an empty text.</summary>
    public string Office { get; init; } = "";
    public int Portrait { get; init; }
    public int Nobility { get; init; }

    /// <summary>The rank of the alliance, such as a duchy.</summary>
    public int AllianceRank { get; init; }

    /// <summary>The name of the server on which the player plays.</summary>
    public string Server { get; init; } = "";
    public int PortraitFrame { get; init; }

    /// <summary>
    /// Returns the text with all values, separated by commas. In old saved games, some names can contain commas.
    /// </summary>
    public string Write() =>
        string.Join(
            ',',
            Uid,
            Level,
            CityLevel,
            CityX,
            CityY,
            Alliance.Replace(',', ' '),
            AllianceShort.Replace(',', ' '),
            Office.Replace(',', ' '),
            Portrait,
            Nobility,
            AllianceRank,
            Server,
            PortraitFrame
        );

    /// <summary>Reads the text that <see cref="Write"/> returns. The last values can be missing.</summary>
    public static ChatPlayer Read(string text)
    {
        var values = new Queue<string>(text.Split(','));
        return new()
        {
            Uid = Text(),
            Level = Number(),
            CityLevel = Number(),
            CityX = Number(),
            CityY = Number(),
            Alliance = Text(),
            AllianceShort = Text(),
            Office = Text(),
            Portrait = Number(),
            Nobility = Number(),
            AllianceRank = Number(),
            Server = Text(),
            PortraitFrame = Number(),
        };

        string Text() => values.TryDequeue(out var value) ? value : "";
        int Number() => Numbers.Read(Text());
    }
}
