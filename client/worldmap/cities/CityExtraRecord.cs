namespace Ordovan.GameLogic.Net;

/// <summary>One of the player's outposts.</summary>
public sealed class ExtraCity : IRecordRow, IOwnCity
{
    /// <summary>The beginning of placeholder names such as "EXTRA_CITY3", and the key of the text for them.</summary>
    const string Marker = "EXTRA_CITY";

    string IOwnCity.Uid => CityUID;
    string IOwnCity.Name => CityName;
    IntVector2 IOwnCity.Position => new(PosX, PosY);
    eCitySort IOwnCity.Sort => eCitySort.FuShuCity;

    public int PosX { get; set; }
    public int PosY { get; set; }
    public string CityUID { get; set; } = "";
    public string CityName { get; set; } = "";

    /// <summary>The server time at which the player loses the city because they have given it up, or 0.</summary>
    public long Abandon { get; set; }

    public int Level { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        PosX = vStore.GetShort();
        PosY = vStore.GetShort();
        vStore.Position++; // an unused column
        CityUID = vStore.GetString();
        vStore.Position++; // the level on the map
        vStore.Position++; // the end of the work on that level
        CityName = GetServerCityName(vStore.GetWideStr());
        Abandon = vStore.GetInt64();
        Level = vStore.GetInt();
    }

    /// <summary>
    /// Returns the city's name in the player's language. If the name is a placeholder with a number, the placeholder is
    /// translated.
    /// </summary>
    public static string GetServerCityName(string name) =>
        name.Length > Marker.Length && name.Contains(Marker)
            ? $"{API.Text.GetNameString(Marker)}-{name[Marker.Length..]}"
            : API.UITools.GetCityName(name);
}

/// <summary>The record of the player's outposts.</summary>
public sealed class CityExtraRecord() : Record<ExtraCity>(RecordNameDefine.RECORDNAME_CITYEXTRARECORD);
