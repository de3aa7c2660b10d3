namespace Ordovan.GameLogic.Tools;

// The layers of the map that show holders and explored land. They are kept up to date as long as the world map is open.
public sealed partial class MapTools
{
    readonly Subscriptions subscriptions = new();
    CountyState? countyState;
    CountySideState? countySideState;
    Tools.ProvinceState? provinceState;

    internal static RegionClass? WorldRegions => MapResInitManager.INSTANCE.GetRegionClass();

    /// <summary>Creates the layers. Called each time the world map opens. The regions must be loaded.</summary>
    public void CreateLayers()
    {
        CreateProvinceColors(WorldRegions);
        DrawFog();
        countyState = new();
        countyState.UpdateState();
        countySideState = new();
        countySideState.UpdateState();
        provinceState = new();
        provinceState.UpdateState();
    }

    public void Start()
    {
        subscriptions.Listen<bool, object?>(EventDefine.FogWarStateChange, OnFogWarStateChange);
        subscriptions.Follow(RolePropertyManager.ISLAND_SURVIVE_STATE, OnPropChange);
        countyState?.Start();
        countySideState?.Start();
    }

    public void Stop()
    {
        subscriptions.End();
        countyState?.Stop();
        countySideState?.Stop();
    }

    public void Reset()
    {
        Stop();
        Start();
    }

    /// <summary>Updates the colours of the areas after the relations between alliances have changed.</summary>
    public void UpdateHolderColors() => countyState?.UpdateState();

    /// <summary>Updates the colours of the provinces after a change of the nations that hold them.</summary>
    /// <param name="change">Carries out the change. The old colours are removed before it, and the new ones shown
    /// after it.</param>
    public void RecolourProvinces(Action change)
    {
        if (provinceState is { } provinces)
            provinces.Recolour(change);
        else
            change();
        PaintWorldState();
    }

    /// <summary>Shows either who holds each area, or the colours of the nations.</summary>
    public void ShowColors(bool ofPlayers)
    {
        countySideState?.SetShown(ofPlayers);
        if (ofPlayers)
        {
            countyState?.Show();
            provinceState?.Hide();
        }
        else
        {
            countyState?.Hide();
            provinceState?.Show();
        }
    }

    public void Destroy()
    {
        Clear();
        countyState?.Destroy();
        countySideState?.Destroy();
        provinceState?.Destroy();
        countyState = null;
        countySideState = null;
        provinceState = null;
    }

    void OnPropChange() => DrawFog();

    // ---------- the whole world from afar

    /// <summary>
    /// The opacity of the nations' colours. It is enough to tell them apart, and a higher one would look as if a
    /// province were selected.
    /// </summary>
    const float CountryAlpha = 0.55f;

    /// <summary>
    /// The table of colours by province. Explored provinces have a pale tint, and those of a nation have its colour.
    /// </summary>
    Texture? worldState;

    /// <summary>Creates the tables of colours. Called when the map of the whole world opens.</summary>
    public void Init()
    {
        CreateProvinceColors(WorldRegions);
        worldState = NewTable();
        PaintWorldState();
    }

    void PaintWorldState()
    {
        if (worldState is null)
            return;
        worldState.SetAll(NoColors);
        var colors = UnitMap.CreateMap();
        foreach (var province in API.DataService.Running<FogWarService>()?.GetExploredProvinces() ?? [])
            colors.AddUnit(province, new(1, 0.9f, 0.65f, 0.3f));
        foreach (var (province, color) in API.DataService.Running<AllianceService>()?.AllianceCityColors ?? [])
            colors.AddUnit(province, color with { A = CountryAlpha });
        SetColors(worldState, colors);
    }
}
