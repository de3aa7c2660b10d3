using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The letters that invite guests to the pub, with their prices.</summary>
public sealed class PubCardPackConfSerializer : Serializer<PubCardPackConfInfo>, ITableFile
{
    public static string FileName => "PubCardPackConf";

    Dictionary<int, PubCardPackConfInfo>? byCardPackID;

    public PubCardPackConfInfo? GetPubCardPackConfInfoById(int CardPackId)
    {
        var info = mArrays.Find(ref byCardPackID, CardPackId, static row => row.CardPackID);
        if (info == null)
            LogHelper.LogError("HeroSerializer::PubCardPackConf not found CardPackId = ", CardPackId);
        return info;
    }

    // ---------- not in use

    /// <summary>Whether the table isn't loaded.</summary>
    public bool Destroied => mArrays == null;
}

/// <summary>The terms for one kind of letter that invites guests.</summary>
[MemoryPackable]
public sealed partial class PubCardPackConfInfo
{
    /// <summary>The number of the letter, which decides where the guests come from.</summary>
    public int CardPackID { get; set; }

    /// <summary>How many of these letters are free per day.</summary>
    public int DailyFreeCount { get; set; }

    /// <summary>
    /// How many of these letters the player can send per day, with the free ones. 0 if there is only the general limit
    /// for letters to the same destination, or none.
    /// </summary>
    public int DailyMaxCount { get; set; }

    /// <summary>1 if the player can pay for letters that aren't free.</summary>
    public int CanMoneyRefresh { get; set; }

    /// <summary>The price of a letter that isn't free, as a currency and an amount.</summary>
    public II_ItemInfo? MoneyConsume { get; set; }

    // ---------- not in use

    /// <summary>
    /// The seconds between two free letters. For letters to the city and the region, the tavern defines this time.
    /// </summary>
    public int FreeCountCoolTime { get; set; }
}
