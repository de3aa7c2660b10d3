namespace Ordovan.GameLogic.Tools;

// What the map tells beyond the land, for as long as the world map is open.
public sealed partial class MapTools
{
    readonly Subscriptions subscriptions = new();
    CountyState? countyState;
    CountySideState? countySideState;
    Tools.ProvinceState? provinceState;

    internal static RegionClass? WorldRegions => MapResInitManager.INSTANCE.GetRegionClass();

    /// <summary>Before the first map shows; the regions must be there.</summary>
    public void MiniMapInit()
    {
        DrawCityAreaColor(WorldRegions);
        DrawFogAreaColor();
        countyState = new();
        countyState.UpdateState();
        countySideState = new();
        countySideState.UpdateState();
        provinceState = new();
        provinceState.UpdateState();
    }

    public void Start()
    {
        subscriptions.Listen(EventDefine.FogWarStateChange, OnFogWarStateChange);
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

    /// <summary>After changes to what the alliances are to each other.</summary>
    public void UpdateCountyState() => countyState?.UpdateState();

    /// <param name="change">Of the nations that hold provinces.</param>
    public void RecolourProvinces(Action change)
    {
        if (provinceState is { } provinces) provinces.Recolour(change);
        else change();
        PaintWorldState();
    }

    /// <summary>Either who holds each area, or the alliances' colours.</summary>
    public void ShowPlayerForce(bool players)
    {
        countySideState?.Turn(players);
        if (players)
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
        (countyState, countySideState, provinceState) = (null, null, null);
    }

    void OnPropChange() => DrawFogAreaColor();
}
