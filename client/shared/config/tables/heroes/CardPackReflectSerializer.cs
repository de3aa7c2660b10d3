using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Only used by the server. The set of guests that each letter of the pub draws from.</summary>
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
    public int PubCardPackID { get; set; }
    public int RealCardPackID { get; set; }
}
