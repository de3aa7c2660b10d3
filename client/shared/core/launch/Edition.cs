namespace Ordovan.Launch;

public enum ChannelVersion { None, Inner, Mian, QQ, Steam, IOS, Android, UWP }

/// <summary>Where players get this program, which decides how they log in and pay. At home, and not abroad, other rules hold.</summary>
public sealed record Edition(ChannelVersion Channel, bool Abroad = true)
{
    const string AtHome = "-home";

    /// <summary>The desktop program keeps that of phones: its own platform kit answers the same calls.</summary>
    public static readonly Edition Usual = new(ChannelVersion.Android);

    /// <summary>From a name like "Steam" or "IOS-home"; null if there is none of it.</summary>
    public static Edition? Named(string name)
    {
        var abroad = !name.EndsWith(AtHome, StringComparison.Ordinal);
        var channel = Enum.GetValues<ChannelVersion>().FirstOrDefault(one => $"{one}" == (abroad ? name : name[..^AtHome.Length]));
        return channel == ChannelVersion.None ? null : new(channel, abroad);
    }
}
