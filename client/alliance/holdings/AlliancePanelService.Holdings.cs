namespace Ordovan.GameLogic.Service;

// What the alliance holds on the map. The main window shows the gains from it, and AllianceCityPanel the list.
public sealed partial class AlliancePanelService
{
    /// <summary>The cities, buildings and fields that the alliance holds.</summary>
    public List<AllianceCityInfo> CityList { get; } = [];

    /// <summary>
    /// Asks for the alliance's cities and buildings, and for its land. The server answers each separately.
    /// </summary>
    public void QueryCityInfo()
    {
        Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_GUILD_CITY_INFO);
        Helper.Net.Send(AllianceOrders.CS_GUILD_QUERY_GUILD_GRID);
    }

    void OnResponseCityList(AlliancePlaceList list)
    {
        var holdings = new List<AllianceCityInfo>();
        foreach (var place in list.Places)
            holdings.Add(
                new()
                {
                    ID = place.Area,
                    Type = (int)place.Kind,
                    CoordX = place.X,
                    CorrdY = place.Y,
                    Level = place.Level,
                    strType = AllianceTexts.GetPlaceKind(place.Kind),
                    NaturalName = GetName(place),
                }
            );
        ReplaceCities(holdings, areBuildings: true);
    }

    /// <summary>Returns the name of a place, which can be a text key.</summary>
    static string GetName(AlliancePlace place) =>
        place.Kind switch
        {
            >= CityType.CONF_CITY_TYPE_A and <= CityType.CONF_CITY_TYPE_S => GetAreaName(place.Area),
            CityType.CONF_CITY_TYPE_BRIDGE or CityType.CONF_CITY_TYPE_PORT => API.UITools.GetBuildName(place.Kind),
            _ => place.Name,
        };

    static string GetAreaName(int area) => Tables.Get<WorldAreaSerializer>()?.GetAreaNameById(area) ?? "";

    /// <summary>Updates the fields in the list of the alliance's holdings.</summary>
    void OnResponseGridList(AllianceFieldList list)
    {
        if (Tables.Get<ResourcesBlockSerializer>() is not { } blocks)
            return;
        var holdings = new List<AllianceCityInfo>();
        foreach (var field in list.Fields)
            if (blocks.GetRessourceInfo(field.Kind, field.Level) is { } block)
                holdings.Add(
                    new()
                    {
                        ID = block.ID,
                        Type = block.ResType,
                        CoordX = field.X,
                        CorrdY = field.Y,
                        Level = field.Level,
                        strType = API.Text.GetUIString("AllianceCity012"), // "Place"
                        NaturalName = API.Text.GetUIString(block.Remark),
                        BuffDesc = LandGain.GetText(block),
                        resBlockInfo = block,
                        isBuilding = false,
                    }
                );
        ReplaceCities(holdings, areBuildings: false);
    }

    /// <summary>
    /// Replaces either the buildings or the land in the list. The other part stays, so that the list doesn't jump
    /// between the two answers.
    /// </summary>
    void ReplaceCities(List<AllianceCityInfo> holdings, bool areBuildings)
    {
        CityList.RemoveAll(holding => holding.isBuilding == areBuildings);
        CityList.InsertRange(areBuildings ? 0 : CityList.Count, holdings);
        Shown?.OnResponseCityList(CityList);
        API.UIService.Running<AllianceCityPanelService>()?.ShowCities(CityList);
    }
}
