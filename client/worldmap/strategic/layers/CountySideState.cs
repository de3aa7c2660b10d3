/*
 * Rebuilds its whole table on each update instead of following single changes. The events and the
 * main city's position, to which Start subscribes, lead through QueueUpdate to UpdateState in the
 * next frame, while SetShown calls it at once. UpdateState empties the table and then tints the
 * held areas whose parent is among the explored provinces.
 */
namespace Ordovan.GameLogic.Tools;

/// <summary>A pale tint over the held areas of provinces that the player has explored completely.</summary>
public sealed class CountySideState : BaseState
{
    static readonly Color tint = new(126 / 255f, 108 / 255f, 83 / 255f, 0.3f);

    readonly Subscriptions subscriptions = new();
    bool show = true;

    public CountySideState() => SetTexture2d(MapTools.NewTable());

    public override void Start()
    {
        subscriptions.ListenToAll(
            QueueUpdate,
            EventDefine.Region_State_Change,
            EventDefine.Region_State_All_Change,
            EventDefine.Region_Relation_State_Change,
            EventDefine.FogWarStateChange
        );
        subscriptions.Follow(RolePropertyManager.MAINCITYPOS, QueueUpdate);
    }

    public override void Stop() => subscriptions.End();

    public override void Destroy() => Stop();

    public void SetShown(bool isShown)
    {
        if (show == isShown)
            return;
        show = isShown;
        UpdateState();
    }

    public override void UpdateState()
    {
        // Clearing comes before the checks, so that a hidden layer or a player without explored
        // provinces ends with an empty table, and areas without a holder lose their tint.
        ClearTexture();
        if (
            !show
            || API.DataService.Running<FogWarService>()?.GetExploredProvinces() is not { Count: > 0 } explored
            || MapResInitManager.INSTANCE.GetTileMapData() is not { } map
        )
            return;
        var colors = MapTools.UnitMap.CreateMap();
        foreach (var area in API.DataService.Running<WorldRegionService>()?.Holders.Keys ?? Enumerable.Empty<int>())
            if (
                area != 0
                && map.GetAreaByIndex((ushort)area) is { } heldArea
                && explored.Contains((ushort)heldArea.parent)
            )
                colors.AddUnit(area, tint);
        SetColors(colors);
    }

    /// <summary>
    /// Updates the table in the next frame, and only once, because thousands of changes can arrive in one frame.
    /// </summary>
    void QueueUpdate() => API.NextFrame.Next(UpdateState);

    /// <summary>
    /// Fits the signature that the frame queue calls; the arguments are ignored.
    /// </summary>
    void UpdateState(VarStore? args) => UpdateState();
}
