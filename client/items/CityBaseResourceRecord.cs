namespace Ordovan.GameLogic.Net;

/// <summary>How much a city produces of one resource.</summary>
public sealed class CitybaseResInfo : IRecordRow
{
    public ResType mResType { get; set; }

    /// <summary>The amount that the city's buildings produce in an hour, without bonuses.</summary>
    public int mNums { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        mResType = (ResType)vStore.GetInt();
        mNums = vStore.GetInt();
        Limt = vStore.GetInt();
        PreTotalNum = vStore.GetInt();
    }

    // ---------- not in use

    /// <summary>How much of the resource the city's stores can hold.</summary>
    public long Limt { get; set; }

    /// <summary>The amount that the city's buildings produce in an hour, with bonuses.</summary>
    public int PreTotalNum { get; set; }
}

/// <summary>The record of a city's production of each resource.</summary>
public sealed partial class CityBaseResourceRecord()
    : VirtualObjectRecord<CitybaseResInfo>(RecordNameDefine.RECORDNAME_CITY_Base_REC)
{
    /// <summary>Returns what the city's buildings produce of a resource in an hour, without bonuses.</summary>
    public int GetNumByType(ResType type) => GetRow(type)?.mNums ?? 0;

    CitybaseResInfo? GetRow(ResType type) => m_data.FindLast(resource => resource.mResType == type);
}
