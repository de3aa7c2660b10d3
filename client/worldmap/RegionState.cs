namespace Ordovan.GameLogic.Service;

/// <summary>Who holds an area of the map.</summary>
public sealed class RegionState
{
    public int AreaID;
    /// <summary>Empty when it belongs to an alliance only.</summary>
    public string PlayerUID = "";
    public string GuildName = "";
}

/// <summary>Areas as the server sent them.</summary>
public struct LocalRegion
{
    public int count;
    public byte[] bytes;
}
