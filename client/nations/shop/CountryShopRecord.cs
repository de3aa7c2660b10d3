namespace Ordovan.GameLogic.Service;

/// <summary>The player's purchases in the nation's shop today.</summary>
public sealed class CountryShopRecord() : Record<CountryShopRecordData>(RecordNameDefine.NATION_SHOP_BUY_REC)
{
    /// <summary>Returns today's purchase of an offer, or null if the player hasn't bought it today.</summary>
    public CountryShopRecordData? GetCountryShopRecordData(int awardID) =>
        Data?.FindLast(row => row.AwardID == awardID);
}

/// <summary>An offer that the player has bought today.</summary>
public sealed class CountryShopRecordData : IRecordRow
{
    public int AwardID { get; private set; }

    public void SetData(VarStore vStore, int row) => AwardID = vStore.GetInt();
}
