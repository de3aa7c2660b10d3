namespace Ordovan.GameLogic.Service;

// The colours of nations on the maps.
public sealed partial class AllianceService
{
    static readonly Color enemyColour = new(168 / 255f, 0, 0, 180 / 255f);

    /// <summary>
    /// The ids of the colours that nations have, or that alliances have reserved before they become one, by name.
    /// </summary>
    public Dictionary<string, int> NationUsedClr { get; } = [];

    /// <summary>The colours of the nations on the world map, by the id of the province that they hold.</summary>
    public Dictionary<ushort, Color> AllianceCityColors { get; } = [];

    void StartColours()
    {
        Receive<NationColourChosen>(AllianceAnswers.SC_GUILD_STATE_COLOUR, OnColourChosen);
        Receive<NationColourList>(AllianceAnswers.SC_GUILD_STATE_USED_COLOUR, OnColours);
        Receive<EndedNation>(AllianceAnswers.SC_GUILD_MSG_STATE_DOWNGRAD_GUILD, nation =>
        {
            NationUsedClr.Remove(nation.Alliance);
            UpdateMaps();
        });
        Receive<NationProvinceList>(AllianceAnswers.SC_GUILD_STATE_REGION_COLOUR, OnAllianceColorHandler);
        // Ask for the colours again after a reconnect. The main screen asks for them when it is created, but it stays
        // open during a reconnect.
        Listen(API.Role.Back, AskForColours);
        AtEnd(() =>
        {
            NationUsedClr.Clear();
            API.MapTools.RecolourProvinces(AllianceCityColors.Clear);
        });
    }

    public static void AskForColours() => Helper.Net.Send(AllianceOrders.CS_GUILD_STATE_CHOOSED_COLOUR);

    /// <summary>
    /// Returns the colour with this ID in the table of nation colours, or a transparent one if there is none.
    /// </summary>
    public Color GetAllianceClrByID(int id)
    {
        var colors = Tables.Get<NationColorSerializer>();
        colors?.Init();
        return colors?.GetClr(id)?.Color ?? default;
    }

    /// <summary>Returns a nation's colour on the map. All enemies of the player share one colour.</summary>
    public Color GetColourOnMap(string nation, int colour) =>
        API.DataService.Running<WorldRegionService>()?.GetRelationByAllianceName(nation)
        == eGuideRelation.GUILD_RELATION_ENEMY
            ? enemyColour
            : GetAllianceClrByID(colour);

    void OnColourChosen(NationColourChosen choice)
    {
        if (choice.IsAccepted)
            NationUsedClr[choice.Colour.Nation] = choice.Colour.Colour;
        UpdateMaps();
    }

    void OnColours(NationColourList colours)
    {
        foreach (var colour in colours.Colours)
            NationUsedClr[colour.Nation] = colour.Colour;
        UpdateMaps();
    }

    /// <summary>Colours the provinces on the map by the nations that hold them.</summary>
    void OnAllianceColorHandler(NationProvinceList provinces) =>
        API.MapTools.RecolourProvinces(() =>
        {
            AllianceCityColors.Clear();
            foreach (var province in provinces.Provinces)
                AllianceCityColors[(ushort)province.Province] = GetColourOnMap(province.Nation, province.Colour);
        });

    /// <summary>
    /// Redraws the maps after a change of colours. An open world map also needs the provinces' colours from the server.
    /// </summary>
    static void UpdateMaps()
    {
        API.MapTools.UpdateHolderColors();
        API.UIService.Get<MainPanelService>()?.ForcedUpdateMiniMap();
        if (API.UIService.StateRunning<WorldMapPanelService>())
            Helper.Net.Send(AllianceOrders.CS_GUILD_STATE_REGION_COLOUR);
    }
}
