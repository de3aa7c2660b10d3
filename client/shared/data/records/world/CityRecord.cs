namespace Ordovan.GameLogic.Net;

/// <summary>One of the player's cities. Outposts are an <see cref="ExtraCity"/>.</summary>
public sealed class City : IRecordRow
{
    public int nPosX { get; set; }
    public int nPosY { get; set; }
    public bool nMainCity { get; set; }
    public string strUID { get; set; } = "";
    public string strName { get; set; } = "";

    /// <summary>The server time at which the player loses the city because they have given it up, or 0.</summary>
    public long Abandon { get; set; }

    public int Level { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        nPosX = vStore.GetShort();
        nPosY = vStore.GetShort();
        nMainCity = vStore.GetShort() == 1;
        strUID = vStore.GetString();
        vStore.Position++;
        vStore.Position++;
        strName = vStore.GetWideStr();
        Abandon = vStore.GetInt64();
        Level = vStore.GetInt();
        strName = API.UITools.GetCityName(strName);
    }
}

/// <summary>The record of the player's cities, without outposts.</summary>
public sealed class CityRecord() : Record<City>(RecordNameDefine.RECORDNAME_CITY);
