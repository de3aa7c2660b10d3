/*
 * Keeps the colours of held areas current in two ways. A change of one area is collected in
 * regionStates and painted in the next frame, without clearing the table first. A change of all
 * areas, of relations or of the main city makes SetState clear the table and paint all current
 * holders anew. Both ways end in Paint.
 */
using RegionState = Ordovan.GameLogic.Service.RegionState;

namespace Ordovan.GameLogic.Tools;

/// <summary>The layer that colours each held area by its holder.</summary>
public sealed class CountyState : BaseState
{
    readonly Subscriptions subscriptions = new();

    /// <summary>The areas that have changed since the last frame.</summary>
    readonly Dictionary<int, RegionState> regionStates = [];

    bool show = true;

    public CountyState() => SetTexture2d(MapTools.NewTable());

    public override void Start()
    {
        subscriptions.Listen(EventDefine.Region_State_Change, OnRegionStateChange);
        subscriptions.Listen(EventDefine.Region_State_All_Change, OnAllRegionStateChange);
        subscriptions.Listen(EventDefine.Region_Relation_State_Change, OnAllRegionStateChange);
        subscriptions.Follow(RolePropertyManager.MAINCITYPOS, SetState);
    }

    public override void Stop() => subscriptions.End();

    public override void Destroy()
    {
        Stop();
        regionStates.Clear();
    }

    public override void UpdateState() => SetState();

    public void Show()
    {
        if (show)
            return;
        show = true;
        SetState();
    }

    public void Hide()
    {
        if (show)
            ClearTexture();
        show = false;
    }

    void SetState()
    {
        ClearTexture();
        if (show)
            Paint(API.DataService.Running<WorldRegionService>()?.Holders.Values ?? Enumerable.Empty<RegionState>());
    }

    void OnAllRegionStateChange(ObjectEvent e) => SetState();

    /// <summary>Collects the changes for the next frame, because thousands can arrive in one.</summary>
    void OnRegionStateChange(ObjectEvent e)
    {
        if (e.data?.Get<RegionState>() is not { } state)
            return;
        // Only the first change since the last run queues the callback. If area 7 changes twice
        // and area 9 once before it runs, there is one callback with two entries, and area 7 has
        // its latest state.
        if (regionStates.Count == 0)
            API.NextFrame.Next(OnNextFrameSetState);
        regionStates[state.AreaID] = state;
    }

    void OnNextFrameSetState(VarStore? args)
    {
        // Changes that arrive while the layer is hidden can be dropped, because Show reads all
        // holders from the service again.
        if (show)
            Paint(regionStates.Values);
        regionStates.Clear();
    }

    void Paint(IEnumerable<RegionState> states)
    {
        var colors = MapTools.UnitMap.CreateMap();
        foreach (var state in states)
            if (state.AreaID != 0)
                colors.AddUnit(state.AreaID, API.MapRelationTools.GetMinimapColorByRegionState(state));
        SetColors(colors);
    }
}
