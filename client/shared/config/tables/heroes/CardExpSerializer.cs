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

/// <summary>A card that gives a hero experience.</summary>
[MemoryPackable]
public sealed partial class CardexpInfo
{
    public int ID { get; set; }

    /// <summary>The id of the card.</summary>
    public string ExpCard { get; set; } = "";

    /// <summary>The experience that the card gives.</summary>
    public int Exp { get; set; }

    /// <summary>The resource that using the card costs. It is always 1, crop.</summary>
    public int CapitalType { get; set; }

    /// <summary>How much crop using the card costs.</summary>
    public int CapitalNum { get; set; }
}
