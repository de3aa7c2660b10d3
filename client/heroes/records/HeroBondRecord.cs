namespace Ordovan.GameLogic.Net;

/// <summary>A bond that a hero has with others.</summary>
public sealed class HeroBondRecordInfo : IRecordRow
{
    public int BondID { get; set; }
    public int BondLv { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        BondID = vStore.GetInt();
        BondLv = vStore.GetInt();
    }
}

/// <summary>The record of a hero's bonds with others.</summary>
public sealed class HeroBondRecord(int serial) : HeroRecord<HeroBondRecordInfo>(serial, ItemRecordNameDef.HeroBondRec)
{
    /// <summary>Returns a bond of the hero, or null if the hero doesn't have it.</summary>
    public HeroBondRecordInfo? GetDataByBondID(int bondID) => m_data.Find(bond => bond.BondID == bondID);

    protected override void OnRecordChange(RecordMode mode, HeroBondRecordInfo? item, int row) =>
        API.Event.Send(EventDefine.HeroBond_Change, VarStores.Of(mode, ItemIndex, item, this));
}
