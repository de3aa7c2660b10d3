namespace Common;

/// <summary>Work that an army does on a tile for some time.</summary>
/// <param name="Purpose">The purpose of the march to the tile.</param>
/// <param name="Status">The state of the army while it works.</param>
public sealed record ArmyWork(MarchType Purpose, CollectType Kind, ARMY_DYNAMIC_STATUS Status)
{
    public static IReadOnlyList<ArmyWork> All { get; } =
    [
        new(MarchType.PURPOSE_TYPE_COLLECT, CollectType.CT_COLLECT, ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_COLLECT),
        new(MarchType.PURPOSE_TYPE_SEARCH, CollectType.CT_SEARCH, ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_SEARCH),
        new(MarchType.PURPOSE_TYPE_TRAIN, CollectType.CT_TRAIN, ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_DRILL),
        new(MarchType.PURPOSE_TYPE_SALVAGE, CollectType.CT_SALVAGE, ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_SALVAGE),
    ];

    /// <summary>Returns the work for a march's purpose, or null if the army doesn't work at its goal.</summary>
    public static ArmyWork? Of(MarchType purpose) => All.FirstOrDefault(work => work.Purpose == purpose);
}
