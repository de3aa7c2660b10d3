using Common;
using static Common.ARMY_DYNAMIC_STATUS;
using static Common.MarchType;

namespace Server.Holdings;

/// <summary>
/// A part of a voyage for a trade house, from one place to the next. The army then stays where this part ends.
/// </summary>
/// <param name="Status">The army's own state, both at sea and in the port.</param>
public sealed record VoyageLeg(MarchType Purpose, ARMY_DYNAMIC_STATUS Status)
{
    static readonly VoyageLeg[] all =
    [
        new(PURPOSE_TYPE_TRADE_HOME_TO_SRC, ARMY_DYNAMIC_STATUS_TRADE_HOME_TO_SRC),
        new(PURPOSE_TYPE_TRADE_SRC_TO_DST, ARMY_DYNAMIC_STATUS_TRADE_SRC_TO_DST),
        new(PURPOSE_TYPE_TRADE_DST_TO_SRC, ARMY_DYNAMIC_STATUS_TRADE_DST_TO_SRC),
        new(PURPOSE_TYPE_TALKING_SRC_TO_DST_TRADE, ARMY_DYNAMIC_STATUS_TRADE_TALK_TASK_SRC_TO_DST),
        new(PURPOSE_TYPE_TALKING_DST_TO_SRC_TRADE, ARMY_DYNAMIC_STATUS_TRADE_TALK_TASK_DST_TO_SRC),
    ];

    /// <summary>Returns the part of a voyage for a march's purpose, or null for marches that aren't voyages.</summary>
    public static VoyageLeg? Of(MarchType purpose) => Array.Find(all, leg => leg.Purpose == purpose);
}
