namespace Ordovan.Core.Net;

/// <summary>How the server list marks a server.</summary>
public enum ServerStyle
{
    Normal = 0,
    Recommend = 1,
    NewServer = 2,
}

/// <summary>How full a server is, or whether it is closed.</summary>
public enum ServerState
{
    /// <summary>The load of the server is unknown.</summary>
    None = -2,

    /// <summary>The server is closed for maintenance.</summary>
    weihu = -1,

    /// <summary>The server has room for many more players.</summary>
    Youliang = 0,

    /// <summary>The server is busy, but not almost full.</summary>
    Fanmang = 1,

    /// <summary>The server is almost full.</summary>
    Yongji = 2,
}

/// <summary>The region that a server belongs to.</summary>
public enum SpecialType
{
    China = 0,

    /// <summary>Anywhere outside of China.</summary>
    Golobal = 1,
}

/// <summary>One game server that a player can choose.</summary>
public sealed class ServerInfo
{
    public string ID { get; set; } = "";

    /// <summary>The first number in the server's name, or 1 if there is none.</summary>
    public int No { get; set; } = -1;

    public string Name { get; set; } = "";

    /// <summary>Whether the list marks the server as recommended.</summary>
    public ServerStyle Recommend { get; set; }

    /// <summary>Whether the list marks the server as new.</summary>
    public ServerStyle NewService { get; set; }

    /// <summary>How full the server is, or whether it is closed.</summary>
    public ServerState State { get; set; }

    /// <summary>The address of the server's gateway.</summary>
    public string IP { get; set; } = "";

    public int Port { get; set; }

    /// <summary>
    /// Whether the server is for players in China or elsewhere. This depends on the edition of the game, not on
    /// the server.
    /// </summary>
    public SpecialType mSpecialType { get; set; } = LaunchInfo.bInternet ? SpecialType.Golobal : SpecialType.China;

    public override string ToString() => $"ServerID = {ID} Name = {Name} IP = {IP}";
}
