namespace Ordovan.GameLogic.Service;

/// <summary>The player's purchases in the conquerors' shop.</summary>
public sealed class ConquerShopRecord() : Record<ConquerShopRecordData>(RecordNameDefine.CSSHOPREC)
{
    /// <summary>Returns how often the player has bought an offer, or null for never.</summary>
    /// <param name="ID">The ID of the offer.</param>
    public ConquerShopRecordData? GetConquerShopRecordDataByID(int ID) => Data?.Find(row => row.ItemID == ID);
}

/// <summary>An offer that the player has bought, and how often.</summary>
public sealed class ConquerShopRecordData : IRecordRow
{
    /// <summary>The id of the offer, not of an item.</summary>
    public int ItemID { get; private set; }
    public int Times { get; private set; }

    /// <summary>The time of the last purchase, in seconds since 1970.</summary>
    public long Seconds { get; private set; }

    public void SetData(VarStore vStore, int row)
    {
        ItemID = vStore.GetInt();
        Times = vStore.GetInt();
        Seconds = vStore.GetInt64();
    }

    /// <summary>
    /// Returns whether a time was before today. A purchase can lie in the future if the server's clock has been set back,
    /// and counts for today then.
    /// </summary>
    internal static bool IsNewDaySince(long timestamp) => GetDay(timestamp) < GetDay(GameTime.GetServerTimestamp);

    static long GetDay(long timestamp) => ServerDays.Of(timestamp, GameTime.GetServerTimeZoneOffset());

    // ---------- not in use

    /// <summary>Whether the player hasn't bought this offer today.</summary>
    public bool TodayCanBuy => IsNewDaySince(Seconds);
}
