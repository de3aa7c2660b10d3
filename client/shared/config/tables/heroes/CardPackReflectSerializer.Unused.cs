using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>
/// Not in use, because only the server needs this table: the set of guests who can come for each letter of the pub.
/// </summary>
public sealed class CardPackReflectSerializer : Serializer<CardPackReflectInfo>, ITableFile
{
    public static string FileName => "CardPackReflect";

    // ---------- not in use

    Dictionary<int, CardPackReflectInfo>? byPubCardPackID;

    public int GetRealPackID(int pubPackId) =>
        mArrays.Find(ref byPubCardPackID, pubPackId, static row => row.PubCardPackID)?.RealCardPackID ?? 0;
}

[MemoryPackable]
public sealed partial class CardPackReflectInfo
{
    public int ID { get; set; }

    /// <summary>The id of the letter that players send from the pub.</summary>
    public int PubCardPackID { get; set; }

    /// <summary>The set of guests who can come for the letter, as a CardPackID in the table CardPack.</summary>
    public int RealCardPackID { get; set; }
}
