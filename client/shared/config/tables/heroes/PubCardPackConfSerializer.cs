using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The letters that invite guests to the pub, with their prices.</summary>
public sealed class PubCardPackConfSerializer : Serializer<PubCardPackConfInfo>, ITableFile
{
    public static string FileName => "PubCardPackConf";

    Dictionary<int, PubCardPackConfInfo>? byCardPackID;

    public bool Destroied => mArrays == null;

    public PubCardPackConfInfo? GetPubCardPackConfInfoById(int CardPackId)
    {
        var info = mArrays.Find(ref byCardPackID, CardPackId, static row => row.CardPackID);
        if (info == null)
            LogHelper.LogError("HeroSerializer::PubCardPackConf not found CardPackId = ", CardPackId);
        return info;
    }
}

[MemoryPackable]
public sealed partial class PubCardPackConfInfo
{
    public int CardPackID { get; set; }
    public int DailyFreeCount { get; set; }
    public int DailyMaxCount { get; set; }
    public int CanMoneyRefresh { get; set; }
    public II_ItemInfo? MoneyConsume { get; set; }
    public int FreeCountCoolTime { get; set; }
}
