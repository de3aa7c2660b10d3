using System.Text;

namespace Ordovan.GameLogic.Service;

/// <summary>The holder of an area of the map. The regions of cities have an enum of the same name.</summary>
public sealed partial class RegionState
{
    // The lengths of the fields in the older file format, where all rows have the same length.
    public const int TYPE_INT = 4;
    public const int TYPE_PLAYER_UID = 40;
    public const int TYPE_GUILD_NAME = 24;

    public int AreaID;

    /// <summary>The id of the player who holds the area. Empty if no player holds it.</summary>
    public string PlayerUID = "";

    /// <summary>
    /// The full name of the alliance that holds the area, or to which its holder belongs. Empty for none.
    /// </summary>
    public string GuildName = "";

    public RegionState() { }

    public RegionState(int areaID, string playerUID, string guildName)
    {
        AreaID = areaID;
        PlayerUID = playerUID;
        GuildName = guildName;
    }

    /// <summary>Reads a row of the older file format.</summary>
    public RegionState(byte[] bytes, int index)
    {
        var row = bytes.AsSpan(index * DataLength, DataLength);
        AreaID = System.Buffers.Binary.BinaryPrimitives.ReadInt32LittleEndian(row);
        PlayerUID = Encoding.UTF8.GetString(row.Slice(TYPE_INT, TYPE_PLAYER_UID)).TrimEnd('\0');
        GuildName = Encoding.Unicode.GetString(row[(TYPE_INT + TYPE_PLAYER_UID)..]).Split('\0')[0];
    }

    /// <summary>The length of a row in the older file format, in bytes.</summary>
    public static int DataLength => TYPE_INT + TYPE_PLAYER_UID + TYPE_GUILD_NAME;

    /// <summary>
    /// The relation between the area's holder and the player. It is calculated each time it is read, because it can
    /// change when the player joins or leaves an alliance.
    /// </summary>
    public RegionAds HeldBy => API.MapRelationTools.GetRegionAds(this);
}
