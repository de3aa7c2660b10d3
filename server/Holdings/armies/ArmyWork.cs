using Common;
using static Common.ARMY_DYNAMIC_STATUS;
using static Common.MarchType;

namespace Server.Holdings;

/// <summary>Work that an army does on a tile for some time.</summary>
/// <param name="Status">The army's own state.</param>
public sealed record ArmyWork(MarchType Purpose, ARMY_DYNAMIC_STATUS Status)
{
    static readonly ArmyWork[] all =
    [
        new(PURPOSE_TYPE_COLLECT, ARMY_DYNAMIC_STATUS_COLLECT),
        new(PURPOSE_TYPE_TRAIN, ARMY_DYNAMIC_STATUS_DRILL),
        new(PURPOSE_TYPE_SEARCH, ARMY_DYNAMIC_STATUS_SEARCH),
        new(PURPOSE_TYPE_SALVAGE, ARMY_DYNAMIC_STATUS_SALVAGE),
    ];

    public CollectType Kind => Purpose.GetWork();

    /// <summary>Returns the work for a march's purpose, or null if the army doesn't work at its goal.</summary>
    public static ArmyWork? Of(MarchType purpose) => Array.Find(all, work => work.Purpose == purpose);
}
