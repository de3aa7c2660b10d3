namespace Ordovan.GameLogic.Net;

/// <summary>A city of the player, with or without buildings.</summary>
public interface IOwnCity
{
    string Uid { get; }
    string Name { get; }
    IntVector2 Position { get; }

    /// <summary>Whether it is the main city, a branch city or an outpost.</summary>
    eCitySort Sort { get; }

    /// <summary>The level of the castle. Outposts have none, so theirs is the size of the former town.</summary>
    int Level { get; }

    /// <summary>The server time at which the player loses the city because they have given it up, or 0.</summary>
    long Abandon { get; }
}

/// <summary>The player's main city or one of their branch cities. Outposts are an <see cref="ExtraCity"/>.</summary>
public sealed class City : IRecordRow, IOwnCity
{
    string IOwnCity.Uid => strUID;
    string IOwnCity.Name => strName;
    IntVector2 IOwnCity.Position => new(nPosX, nPosY);
    eCitySort IOwnCity.Sort => nMainCity ? eCitySort.MainCity : eCitySort.SubCity;

    public int nPosX { get; set; }
    public int nPosY { get; set; }
    public bool nMainCity { get; set; }
    public string strUID { get; set; } = "";
    public string strName { get; set; } = "";

    /// <summary>Always 0, because only outposts can be given up.</summary>
    public long Abandon { get; set; }

    public int Level { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        nPosX = vStore.GetShort();
        nPosY = vStore.GetShort();
        nMainCity = vStore.GetShort() == TableFlag.Yes;
        strUID = vStore.GetString();
        vStore.Position++; // the level on the map
        vStore.Position++; // the end of the work on that level
        strName = API.UITools.GetCityName(vStore.GetWideStr());
        Abandon = vStore.GetInt64();
        Level = vStore.GetInt();
    }
}

/// <summary>The record of the player's cities, without outposts.</summary>
public sealed class CityRecord() : Record<City>(RecordNameDefine.RECORDNAME_CITY);
