using Common;
using Server.World;
using static Common.ARMY_DYNAMIC_STATUS;
using static Common.CollectType;
using static Common.MarchType;

namespace Server.Holdings;

/// <summary>The purposes of marches, and what they mean for the rules.</summary>
public static class MarchPurposes
{
    /// <summary>Returns whether an army that marches for this purpose attacks the place where it arrives.</summary>
    public static bool IsAttack(this MarchType purpose) => purpose is PURPOSE_TYPE_FIGHT or PURPOSE_TYPE_STORM;

    /// <param name="army">The march or the stay of an army.</param>
    public static bool IsAttack(this IPurpose army) => army.Purpose.IsAttack();
}

/// <summary>Work that an army does on a tile for some time.</summary>
/// <param name="Kind">The row in the table "CollectConfig".</param>
/// <param name="Status">The army's own state.</param>
public sealed record ArmyWork(MarchType Purpose, CollectType Kind, ARMY_DYNAMIC_STATUS Status)
{
    static readonly ArmyWork[] all =
    [
        new(PURPOSE_TYPE_COLLECT, CT_COLLECT, ARMY_DYNAMIC_STATUS_COLLECT),
        new(PURPOSE_TYPE_TRAIN, CT_TRAIN, ARMY_DYNAMIC_STATUS_DRILL),
        new(PURPOSE_TYPE_SEARCH, CT_SEARCH, ARMY_DYNAMIC_STATUS_SEARCH),
        new(PURPOSE_TYPE_SALVAGE, CT_SALVAGE, ARMY_DYNAMIC_STATUS_SALVAGE),
    ];

    /// <summary>Returns the work for a march's purpose, or null if the army doesn't work at its goal.</summary>
    public static ArmyWork? Of(MarchType purpose) => Array.Find(all, work => work.Purpose == purpose);
}

/// <summary>
/// A part of a voyage for a trade house, from one place to the next. The army then stays where this part ends.
/// </summary>
/// <param name="Status">The army's own state, both at sea and in the port.</param>
public sealed record Voyage(MarchType Purpose, ARMY_DYNAMIC_STATUS Status)
{
    static readonly Voyage[] all =
    [
        new(PURPOSE_TYPE_TRADE_HOME_TO_SRC, ARMY_DYNAMIC_STATUS_TRADE_HOME_TO_SRC),
        new(PURPOSE_TYPE_TRADE_SRC_TO_DST, ARMY_DYNAMIC_STATUS_TRADE_SRC_TO_DST),
        new(PURPOSE_TYPE_TRADE_DST_TO_SRC, ARMY_DYNAMIC_STATUS_TRADE_DST_TO_SRC),
        new(PURPOSE_TYPE_TALKING_SRC_TO_DST_TRADE, ARMY_DYNAMIC_STATUS_TRADE_TALK_TASK_SRC_TO_DST),
        new(PURPOSE_TYPE_TALKING_DST_TO_SRC_TRADE, ARMY_DYNAMIC_STATUS_TRADE_TALK_TASK_DST_TO_SRC),
    ];

    /// <summary>Returns the part of a voyage for a march's purpose, or null for marches that aren't voyages.</summary>
    public static Voyage? Of(MarchType purpose) => Array.Find(all, voyage => voyage.Purpose == purpose);
}
