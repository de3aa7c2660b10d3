namespace Ordovan.GameLogic.Tools;

// The table of the fog: white for an area that nobody explored, red for one that was cleared alone, nothing for those of a cleared province.
public sealed partial class MapTools
{
    const string NormalFog = "MapNormalFog";
    const int OneArea = 1;

    static readonly Color FOGCOLOR = new(1, 1, 1), CLEARCOLOR = default;

    Color32[]? mNormalTexIndexFogClr;
    Texture? mNormalTexIndexFog;

    /// <summary>Paints all fog anew: on another map, other areas are explored.</summary>
    void DrawFogAreaColor()
    {
        mNormalTexIndexFog = null;
        Helper.Asset.LoadAssetAsync<Texture>(ResourceDefine.WorldMap_StateTexture + NormalFog, (asset, _, _) => LoadNormalFogComplete(asset as Texture));
    }

    void LoadNormalFogComplete(Texture? table)
    {
        if (mNormalTexIndexFog is not null) return;
        if (table is null)
        {
            LogHelper.LogError($"The strategic map has no table of the fog: \"{ResourceDefine.WorldMap_StateTexture}{NormalFog}\".");
            return;
        }
        // A later load gives the same texture, painted on.
        if (mNormalTexIndexFogClr is null) mNormalTexIndexFogClr = table.GetAll();
        else table.SetAll(mNormalTexIndexFogClr);
        mNormalTexIndexFog = table;
        foreach (var material in waitingForFog) material.Set(fogInfoTexture, table);
        waitingForFog.Clear();
        if (API.DataService.Get<FogWarService>() is { } fog) SetNormalFogPixel(fog.GetAllCityRegion(), fog.GetClearRegionWithoutProvince(), true);
    }

    /// <summary>Some areas were explored, or the fog returned to one.</summary>
    void OnFogWarStateChange(ObjectEvent e)
    {
        if (e.data is not { } args) return;
        var unlocked = args.GetBool(0);
        var changed = args.GetObject(1) as IEnumerable<UnlockFogAreaInfo> ?? (args.GetObject(1) is UnlockFogAreaInfo one ? [one] : []);
        var areas = changed.ToLookup(static info => info.nType == OneArea, static info => info.sAreaID);
        if (areas[false].Any()) PaintWorldState();
        // While the table loads: it will be painted whole.
        if (mNormalTexIndexFog is null) return;
        SetNormalFogPixel(areas[false].ToHashSet(), areas[true].ToHashSet(), unlocked);
    }

    /// <summary>What lies in a cleared province counts as such, even when it was cleared alone as well.</summary>
    void SetNormalFogPixel(ICollection<ushort> provinces, ICollection<ushort> areas, bool unlocked)
    {
        var colors = UnitMap.CreateMap();
        foreach (var area in areas) colors.AddUnit(area, unlocked ? FogClearAreaColor : FOGCOLOR);
        if (provinces.Count > 0 && WorldRegions is { } regions)
            foreach (var province in regions.regions.SelectMany(static region => region.subRegions))
                if (provinces.Contains((ushort)province.id) && province.type != (int)TypeOfRegion.Ocean)
                    foreach (var area in province.points)
                        if (area != OCEAN_ID) colors.AddUnit(area, unlocked ? CLEARCOLOR : FOGCOLOR);
        SetTextureState(mNormalTexIndexFog, colors);
    }

    /// <summary>Enough to tell countries apart; more would mean that a province is chosen.</summary>
    const float CountryAlpha = 0.55f;

    /// <summary>By province: explored land shows its own colours, and each country that of the nation which holds it.</summary>
    Texture? worldState;

    /// <summary>Before the map of the whole world opens.</summary>
    public void Init()
    {
        DrawCityAreaColor(WorldRegions);
        worldState = NewTable();
        PaintWorldState();
    }

    void PaintWorldState()
    {
        if (worldState is null) return;
        worldState.SetAll(DefaultColorClear);
        var colors = UnitMap.CreateMap();
        foreach (var province in API.DataService.Get<FogWarService>()?.GetAllCityRegion() ?? []) colors.AddUnit(province, new(1, 0.9f, 0.65f, 0.3f));
        foreach (var (province, color) in API.DataService.Get<AllianceService>()?.AllianceCityColors ?? [])
            colors.AddUnit(province, color with { A = CountryAlpha });
        SetTextureState(worldState, colors);
    }

    /// <summary>Another player comes: nothing is explored.</summary>
    public void ClearProvinceFogColor()
    {
        if (mNormalTexIndexFogClr is not null) mNormalTexIndexFog?.SetAll(mNormalTexIndexFogClr);
    }
}
