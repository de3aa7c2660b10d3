namespace Ordovan.GameLogic.Scene.World;

// The names on the map: those of buildings and their holders, and those of rich land.
public sealed partial class MapCity
{
    public const string NameLine = "Name";
    public const string OwnerLine = "Lord";
    const float LineHeight = 36;
    const float CrossingNamesHeight = -200;

    MapLine? name;
    MapLine? ownerLine;

    /// <summary>The parent of names that are drawn above the fog.</summary>
    SceneObject? overFog;

    /// <summary>
    /// The height at which the building's names begin, relative to its middle. Null while nothing is drawn.
    /// </summary>
    public float? NamesHeight { get; private set; }

    /// <summary>The height of the next free line below the building's names. Null while nothing is drawn.</summary>
    public float? NextLineHeight { get; private set; }

    /// <summary>
    /// Whether the player is in the tutorial. Names are hidden then, because they would distract from it.
    /// </summary>
    static bool IsInTutorial => HeadInfoPanelService.InTutorial;

    /// <summary>Shows the building's name and its owner.</summary>
    public void ShowName()
    {
        if (!IsDisplaying())
            return;
        var build = WorldMapManager.Instance.WorldBuild.FindBuildingByMiddle(center.x, center.y);
        var info = IsInTutorial ? BuildNameInfo.None : BuildingNames.Get(build, GetLandName());
        // Place the names below the picture, which reaches farther down when the city is larger.
        var lineY = display is null
            ? CrossingNamesHeight
            : display.Transform.LocalPosition.Y - display.Height * display.Pivot.Y;
        NamesHeight = lineY;
        Write(ref name, NameLine, info.mStrBuildName, info.mStrBuildIcon, info.mStrBuildColor, lineY);
        if (info.mStrBuildName.Length > 0)
            lineY -= LineHeight * MapText.Scale;
        Write(ref ownerLine, OwnerLine, info.mStrOwnerName, info.mStrOwnerIcon, info.mStrOwnerColor, lineY);
        NextLineHeight = info.mStrOwnerName.Length > 0 ? lineY - LineHeight * MapText.Scale : lineY;

        void Write(ref MapLine? line, string kind, string text, string icon, Color color, float y)
        {
            if (line is not { Alive: true })
            {
                if (text.Length == 0)
                    return;
                line = new(kind, GetNameParent());
            }
            line.Show(text, icon, color, new(0, y, 0));
        }

        // Show the names of famous cities and trade houses above the fog, which hides only their buildings.
        Transform GetNameParent()
        {
            if ((CityType)cityType is not (CityType.CONF_CITY_TYPE_S or CityType.CONF_CITY_TYPE_TRADE_HOUSE))
                return tile!.GetCityInfoRoot().Transform;
            if (overFog is { Alive: true })
                return overFog.Transform;
            overFog = TileMap.AddUpright("Famous", TileMap.list[0].OverFog.Transform);
            overFog.Transform.LocalPosition = TileMap.list[0].GetUIPosByData(center.x, center.y);
            return overFog.Transform;
        }

        string GetLandName()
        {
            var land = Tables.Get<WorldAreaSerializer>()?.GetWorldAreaInfo(center.x, center.y);
            return API.Text.GetRegionString(land?.TrueName ?? "");
        }
    }

    /// <summary>Updates all names, for example after the player has turned them on or off.</summary>
    public static void ShowNames()
    {
        foreach (var city in m_CityMap.Values)
            city.ShowName();
        foreach (var tile in VisibleTiles)
            ShowLand(tile);
    }

    /// <summary>Adapts all names to the scale of the map's texts.</summary>
    public static void ResizeNames()
    {
        foreach (var city in m_CityMap.Values)
            city.ShowName();
        foreach (var tile in VisibleTiles)
            tile.ResizeName();
    }

    static IEnumerable<Tile> VisibleTiles => TileMap.list is [var map, ..] ? map.VisibleTiles : [];

    /// <summary>
    /// Shows the name of rich land. If only alliances can hold such land, the alliance's short name comes first.
    /// </summary>
    public static void ShowLand(Tile tile)
    {
        if (
            tile.resId <= 0
            || Tables.Get<ResourcesBlockSerializer>()?.GetRessourceInfo(tile.resId, tile.resLevel)
                is not { bShowTag: true } land
        )
            return;
        var name =
            API.Setting.WorldSceneName && !IsInTutorial
                ? Wording.Level(API.Text.GetUIString(land.Remark), tile.resLevel)
                : "";
        if (
            name.Length > 0
            && land.IsForAlliances
            && WorldMapManager.Instance.WorldTile.GetTileInfo(tile.dataX, tile.dataY)
                is { AllianceShort.Length: > 0 } tileInfo
        )
            name =
                tileInfo.PlayerName != API.Role.Name && Island.IsHidden(tile.dataX, tile.dataY)
                    ? API.Text.GetUIString("UI_QuestionMask")
                    : $"[{tileInfo.AllianceShort}] {name}";
        tile.ShowName(name);
    }
}
