using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The cards that give experience to a hero, and what using them costs.</summary>
public sealed class CardExpSerializer : Serializer<CardexpInfo>, ITableFile
{
    public static string FileName => "CardExp";

    Dictionary<string, CardexpInfo>? byExpCard;

    public CardexpInfo? GetCardexpInfo(string? strId)
    {
        var info = mArrays.Find(ref byExpCard, strId, static row => row.ExpCard);
        if (info == null)
            LogHelper.LogError("CardExpSerializer::GetCardexpInfo not found strId = ", strId);
        return info;
    }
}

[MemoryPackable]
public sealed partial class CardexpInfo
{
    public int ID { get; set; }
    public string ExpCard { get; set; } = "";
    public int Exp { get; set; }
    public int CapitalType { get; set; }
    public int CapitalNum { get; set; }
}
