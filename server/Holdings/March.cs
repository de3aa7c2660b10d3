using Common;
using Server.World;
using static Common.ARMY_DYNAMIC_STATUS;
using static Common.ArmyStateOnGrid;
using static Common.CollectType;
using static Common.MarchType;

namespace Server.Holdings;

/// <summary>What the purpose of a march means for the rules.</summary>
public static class March
{
    /// <summary>Returns whether a march wants to take something from whoever holds the place.</summary>
    public static bool IsAttack(MarchType purpose) => purpose is PURPOSE_TYPE_FIGHT or PURPOSE_TYPE_STORM;

    /// <param name="row">A row with the purpose of a march or of a stay.</param>
    public static bool IsAttack(Row row) => IsAttack(PurposeOf(row));

    /// <param name="row">A row with the purpose of a march or of a stay.</param>
    public static MarchType PurposeOf(Row row) => (MarchType)row.Int("purpose");

    // ---------- short names for tests

    public const MarchType Fight = PURPOSE_TYPE_FIGHT;
    public const MarchType GoHome = PURPOSE_TYPE_RETURN;
    public const MarchType Defend = PURPOSE_TYPE_Defend;
    public const MarchType Move = PURPOSE_TYPE_TRANSFER;
    public const MarchType Carry = PURPOSE_TYPE_ALLIANCETRANSPORT;
    public const MarchType Build = PURPOSE_TYPE_BUILD_FORT;
    public const MarchType Sweep = PURPOSE_TYPE_SWEEP;
    public const MarchType Storm = PURPOSE_TYPE_STORM;
    public const MarchType AutoDefend = PURPOSE_TYPE_AUTO_DEFEND;
    public const MarchType AutoSweep = PURPOSE_TYPE_AUTO_SAODANG;
    public const MarchType Collect = PURPOSE_TYPE_COLLECT;
    public const MarchType Search = PURPOSE_TYPE_SEARCH;
    public const MarchType Train = PURPOSE_TYPE_TRAIN;
    public const MarchType Salvage = PURPOSE_TYPE_SALVAGE;
    public const MarchType AutoFight = PURPOSE_TYPE_AUTO_EXPEDITION;
    public const MarchType Study = PURPOSE_TYPE_STUDY_SINGULARTIY;
    public const MarchType Hunt = PURPOSE_TYPE_SINGULARITY_HUNT;
    public const MarchType Secrets = PURPOSE_TYPE_SINGULARITY_SECRETS;
    public const MarchType Survey = PURPOSE_TYPE_SINGULARITY_ADDRESSING;
    public const MarchType Probe = PURPOSE_TYPE_SINGULARITY_PROBE;
    public const MarchType Duel = PURPOSE_TYPE_PVP;
    public const MarchType GuardSea = PURPOSE_TYPE_SEA_DEFEND;
    public const MarchType ToHouse = PURPOSE_TYPE_TRADE_HOME_TO_SRC;
    public const MarchType WithGoods = PURPOSE_TYPE_TRADE_DST_TO_SRC;
    public const ARMY_DYNAMIC_STATUS Idle = ARMY_DYNAMIC_STATUS_NULL;
    public const ARMY_DYNAMIC_STATUS Returning = ARMY_DYNAMIC_STATUS_RETURN;
    public const ARMY_DYNAMIC_STATUS Defending = ARMY_DYNAMIC_STATUS_DEFEND;
    public const ARMY_DYNAMIC_STATUS Building = ARMY_DYNAMIC_STATUS_BUILD;
    public const ARMY_DYNAMIC_STATUS WaitsToFight = ARMY_DYNAMIC_STATUS_FIGHT_CD;
    public const ARMY_DYNAMIC_STATUS Fighting = ARMY_DYNAMIC_STATUS_FIGHT;
}

/// <summary>Work that an army does on a tile for some time.</summary>
/// <param name="Kind">The row in the table "CollectConfig".</param>
/// <param name="OnTile">The army's state on the tile.</param>
/// <param name="Status">The army's own state.</param>
public sealed record Errand(MarchType Purpose, CollectType Kind, ArmyStateOnGrid OnTile, ARMY_DYNAMIC_STATUS Status)
{
    static readonly Errand[] all =
    [
        new(PURPOSE_TYPE_COLLECT, CT_COLLECT, GRID_STATUS_COLLECT, ARMY_DYNAMIC_STATUS_COLLECT),
        new(PURPOSE_TYPE_TRAIN, CT_TRAIN, GRID_STATUS_TRAIN, ARMY_DYNAMIC_STATUS_DRILL),
        new(PURPOSE_TYPE_SEARCH, CT_SEARCH, GRID_STATUS_SEARCH, ARMY_DYNAMIC_STATUS_SEARCH),
        new(PURPOSE_TYPE_SALVAGE, CT_SALVAGE, GRID_STATUS_SALVAGE, ARMY_DYNAMIC_STATUS_SALVAGE),
    ];

    /// <summary>Returns the work for a march's purpose, or null if the army doesn't work at its goal.</summary>
    public static Errand? Of(MarchType purpose) => Array.Find(all, errand => errand.Purpose == purpose);
}

/// <summary>A part of a voyage that begins and ends at a trade house. The army stays where it ends.</summary>
/// <param name="OnTile">The army's state on the tile.</param>
/// <param name="Status">The army's own state, both at sea and in the port.</param>
public sealed record Voyage(MarchType Purpose, ArmyStateOnGrid OnTile, ARMY_DYNAMIC_STATUS Status)
{
    static readonly Voyage[] all =
    [
        new(PURPOSE_TYPE_TRADE_HOME_TO_SRC, GRID_STATUS_TRADE, ARMY_DYNAMIC_STATUS_TRADE_HOME_TO_SRC),
        new(PURPOSE_TYPE_TRADE_SRC_TO_DST, GRID_STATUS_TRADE, ARMY_DYNAMIC_STATUS_TRADE_SRC_TO_DST),
        new(PURPOSE_TYPE_TRADE_DST_TO_SRC, GRID_STATUS_TRADE, ARMY_DYNAMIC_STATUS_TRADE_DST_TO_SRC),
        new(
            PURPOSE_TYPE_TALKING_SRC_TO_DST_TRADE,
            GRID_STATUS_TRADE_TALK_TASK,
            ARMY_DYNAMIC_STATUS_TRADE_TALK_TASK_SRC_TO_DST
        ),
        new(
            PURPOSE_TYPE_TALKING_DST_TO_SRC_TRADE,
            GRID_STATUS_TRADE_TALK_TASK,
            ARMY_DYNAMIC_STATUS_TRADE_TALK_TASK_DST_TO_SRC
        ),
    ];

    /// <summary>Returns the part of a voyage for a march's purpose, or null for marches that aren't voyages.</summary>
    public static Voyage? Of(MarchType purpose) => Array.Find(all, voyage => voyage.Purpose == purpose);
}
