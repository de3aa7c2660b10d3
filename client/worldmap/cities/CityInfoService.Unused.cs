namespace Ordovan.GameLogic.Service;

// Members that nothing calls yet. To find a city or an outpost, use FindAt and Find.
public sealed partial class CityInfoService
{
    // The names of branch cities and of outposts, which are called "extra" here.
    public const string strBRANCH_CITY = "BRANCH_CITY";
    public const string strEXTRA_CITY = "EXTRA_CITY";

    /// <summary>The id of the main city, or an empty text.</summary>
    public string MainCityId => MainCity?.strUID ?? "";

    /// <summary>The buildings that the player has founded for their present alliance.</summary>
    public List<LinkObj> LinkObjList => mLinkObjRecord.Data;

    /// <summary>The number of the player's cities, with the main city but without outposts.</summary>
    public int CityCount => CityList.Count;

    /// <summary>Returns the player's outpost at this place, or null.</summary>
    public ExtraCity? GetExtraCityByPos(int PosX, int PosY) =>
        ExtraCityList.Find(city => city.PosX == PosX && city.PosY == PosY);

    /// <summary>Returns the uid of the player's main or branch city at this place, or an empty text.</summary>
    public string GetCityUidByPos(int PosX, int PosY) => GetCityByPos(PosX, PosY)?.strUID ?? "";

    public string GetExtraCityUidByPos(int PosX, int PosY) => GetExtraCityByPos(PosX, PosY)?.CityUID ?? "";

    public ExtraCity? GetExtraCityByUID(string? strCityUID) => ExtraCityList.Find(city => city.CityUID == strCityUID);

    public void ShowReSelectRegion() => OfferNewMainCity();

    void OnMainCityChange() => OfferNewMainCity();

    /// <summary>Requests the list of cities again. Every city then arrives as a new one.</summary>
    public void RequeryCityData() => mCityRecord.QueryData();

    /// <summary>The number of the player's outposts.</summary>
    public int ExtraCityCount => ExtraCityList.Count;
}
