namespace Ordovan.GameLogic.Tools;

// The table of the fog: white for unexplored areas, red for areas explored on their own, and transparent for those of
// an explored province.
public sealed partial class MapTools
{
    static readonly Color FOGCOLOR = Colors.White;
    static readonly Color CLEARCOLOR = default;

    Color32[]? fullFog;
    Texture? fogTable;

    /// <summary>
    /// Draws all fog: at first, and when the player enters or leaves the island, because other areas are visible there.
    /// </summary>
    void DrawFog()
    {
        fogTable = null;
        Helper.Asset.LoadAssetAsync<Texture>(StrategicMapSource.FogTable, (asset, _, _) =>
            OnFogTableLoaded(asset as Texture)
        );
    }

    void OnFogTableLoaded(Texture? table)
    {
        if (fogTable is not null)
            return;
        if (table is null)
        {
            LogHelper.LogError($"The strategic map has no table of the fog: \"{StrategicMapSource.FogTable}\".");
            return;
        }
        // Loading again returns the same texture with its changes, so restore the original pixels.
        if (fullFog is null)
            fullFog = table.GetAll();
        else
            table.SetAll(fullFog);
        fogTable = table;
        foreach (var material in waitingForFog)
            material.Set(fogInfoTexture, table);
        waitingForFog.Clear();
        if (API.DataService.Running<FogWarService>() is { } fog)
            SetFog(fog.GetExploredProvinces(), fog.GetSingleAreas(), unlocked: true);
    }

    /// <summary>Updates the fog after areas have been explored or covered again.</summary>
    /// <param name="changed">The areas that have changed: one <see cref="UnlockFogAreaInfo"/> or several.</param>
    void OnFogWarStateChange(bool unlocked, object? changed)
    {
        var rows = changed as IEnumerable<UnlockFogAreaInfo> ?? (changed is UnlockFogAreaInfo row ? [row] : []);
        var areas = rows.ToLookup(static info => info.IsSingleArea, static info => info.sAreaID);
        if (areas[false].Any())
            PaintWorldState();
        // Skip this while the table is still loading, because all fog is drawn as soon as it has loaded.
        if (fogTable is null)
            return;
        SetFog(areas[false].ToHashSet(), areas[true].ToHashSet(), unlocked);
    }

    /// <summary>
    /// Sets the fog of provinces and areas. In an explored province, this also replaces the colour of areas that were
    /// explored on their own.
    /// </summary>
    void SetFog(ICollection<ushort> provinces, ICollection<ushort> areas, bool unlocked)
    {
        var colors = UnitMap.CreateMap();
        foreach (var area in areas)
            colors.AddUnit(area, unlocked ? FogClearAreaColor : FOGCOLOR);
        if (provinces.Count > 0 && WorldRegions is { } regions)
            foreach (var province in regions.regions.SelectMany(static region => region.subRegions))
                if (provinces.Contains((ushort)province.id) && province.type != (int)TypeOfRegion.Ocean)
                    foreach (var area in province.points)
                        if (area != OCEAN_ID)
                            colors.AddUnit(area, unlocked ? CLEARCOLOR : FOGCOLOR);
        SetColors(fogTable, colors);
    }

    /// <summary>Covers everything with fog again, because another player logs in.</summary>
    public void CoverWithFog()
    {
        if (fullFog is not null)
            fogTable?.SetAll(fullFog);
    }
}
