namespace Ordovan.Launch;

/// <summary>The stores and platforms for which the program is built.</summary>
public enum ChannelVersion
{
    None,

    /// <summary>An internal build for the desktop.</summary>
    Inner,

    /// <summary>A desktop program with the maker's own payment page.</summary>
    Mian,

    /// <summary>The game hall of QQ.</summary>
    QQ,
    Steam,
    IOS,
    Android,

    /// <summary>The store of Windows.</summary>
    UWP,
}

/// <summary>
/// The store or platform where players get this program. It determines how they log in and pay. Different rules apply
/// in the home market and abroad.
/// </summary>
public sealed record Edition(ChannelVersion Channel, bool Abroad = true)
{
    const string HomeSuffix = "-home";

    /// <summary>
    /// The default edition. The desktop program uses the edition for phones, because its own platform SDK answers the
    /// same calls.
    /// </summary>
    public static readonly Edition Default = new(ChannelVersion.Android);

    /// <summary>Returns the edition for a name such as "Steam" or "IOS-home", or null if there is none.</summary>
    public static Edition? Named(string name)
    {
        var abroad = !name.EndsWith(HomeSuffix, StringComparison.Ordinal);
        var channelName = abroad ? name : name[..^HomeSuffix.Length];
        var channel = Enum.GetValues<ChannelVersion>().FirstOrDefault(channel => $"{channel}" == channelName);
        return channel == ChannelVersion.None ? null : new(channel, abroad);
    }
}
