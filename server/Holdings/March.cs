using static Common.ARMY_DYNAMIC_STATUS;
using static Common.ArmyStateOnGrid;
using static Common.CollectType;
using static Common.MarchType;

namespace Server.Holdings;

/// <summary>Short names for the purposes of marches and the states of armies.</summary>
public static class March
{
    public const int Fight = (int)PURPOSE_TYPE_FIGHT;
    public const int GoHome = (int)PURPOSE_TYPE_RETURN;
    public const int Defend = (int)PURPOSE_TYPE_Defend;
    public const int Move = (int)PURPOSE_TYPE_TRANSFER;
    public const int Carry = (int)PURPOSE_TYPE_ALLIANCETRANSPORT;
    public const int Build = (int)PURPOSE_TYPE_BUILD_FORT;
    public const int Sweep = (int)PURPOSE_TYPE_SWEEP;
    public const int Storm = (int)PURPOSE_TYPE_STORM;
    public const int AutoDefend = (int)PURPOSE_TYPE_AUTO_DEFEND;
    public const int AutoSweep = (int)PURPOSE_TYPE_AUTO_SAODANG;
    public const int Collect = (int)PURPOSE_TYPE_COLLECT;
    public const int Search = (int)PURPOSE_TYPE_SEARCH;
    public const int Train = (int)PURPOSE_TYPE_TRAIN;
    public const int Salvage = (int)PURPOSE_TYPE_SALVAGE;
    public const int AutoFight = (int)PURPOSE_TYPE_AUTO_EXPEDITION;

    // Purposes of explorers. While they are at work, their army's state has the same number.
    public const int Study = (int)PURPOSE_TYPE_STUDY_SINGULARTIY;
    public const int Hunt = (int)PURPOSE_TYPE_SINGULARITY_HUNT;
    public const int Secrets = (int)PURPOSE_TYPE_SINGULARITY_SECRETS;
    public const int Survey = (int)PURPOSE_TYPE_SINGULARITY_ADDRESSING;
    public const int Probe = (int)PURPOSE_TYPE_SINGULARITY_PROBE;

    /// <summary>A duel without any prize.</summary>
    public const int Duel = (int)PURPOSE_TYPE_PVP;

    /// <summary>Guarding a part of the sea.</summary>
    public const int GuardSea = (int)PURPOSE_TYPE_SEA_DEFEND;

    // Purposes of voyages: to a trade house, from there to buy goods and back with them, and on errands of the house.
    public const int ToHouse = (int)PURPOSE_TYPE_TRADE_HOME_TO_SRC;
    public const int ToBuy = (int)PURPOSE_TYPE_TRADE_SRC_TO_DST;
    public const int WithGoods = (int)PURPOSE_TYPE_TRADE_DST_TO_SRC;
    public const int WithWord = (int)PURPOSE_TYPE_TALKING_SRC_TO_DST_TRADE;
    public const int WithAnswer = (int)PURPOSE_TYPE_TALKING_DST_TO_SRC_TRADE;

    // States of an army.
    public const int Idle = (int)ARMY_DYNAMIC_STATUS_NULL;
    public const int Out = (int)ARMY_DYNAMIC_STATUS_MARCH;
    public const int Returning = (int)ARMY_DYNAMIC_STATUS_RETURN;
    public const int Defending = (int)ARMY_DYNAMIC_STATUS_DEFEND;
    public const int Building = (int)ARMY_DYNAMIC_STATUS_BUILD;
    public const int WaitsToFight = (int)ARMY_DYNAMIC_STATUS_FIGHT_CD;
    public const int Fighting = (int)ARMY_DYNAMIC_STATUS_FIGHT;

    /// <summary>Returns whether a march wants to take something from whoever holds the place.</summary>
    public static bool IsAttack(int purpose) => purpose is Fight or Storm;
}

/// <summary>Work that an army does on a tile for some time.</summary>
/// <param name="Kind">The row in the table "CollectConfig".</param>
/// <param name="OnTile">The army's state on the tile.</param>
/// <param name="Status">The army's own state.</param>
public sealed record Errand(int Purpose, int Kind, int OnTile, int Status)
{
    static readonly Errand[] all =
    [
        new(March.Collect, (int)CT_COLLECT, (int)GRID_STATUS_COLLECT, (int)ARMY_DYNAMIC_STATUS_COLLECT),
        new(March.Train, (int)CT_TRAIN, (int)GRID_STATUS_TRAIN, (int)ARMY_DYNAMIC_STATUS_DRILL),
        new(March.Search, (int)CT_SEARCH, (int)GRID_STATUS_SEARCH, (int)ARMY_DYNAMIC_STATUS_SEARCH),
        new(March.Salvage, (int)CT_SALVAGE, (int)GRID_STATUS_SALVAGE, (int)ARMY_DYNAMIC_STATUS_SALVAGE),
    ];

    public static Errand? Of(int purpose) => Array.Find(all, errand => errand.Purpose == purpose);
}

/// <summary>A part of a voyage that begins and ends at a trade house. The army stays where it ends.</summary>
/// <param name="OnTile">The army's state on the tile.</param>
/// <param name="Status">The army's own state, both at sea and in the port.</param>
public sealed record Voyage(int Purpose, int OnTile, int Status)
{
    static readonly Voyage[] all =
    [
        new(March.ToHouse, (int)GRID_STATUS_TRADE, (int)ARMY_DYNAMIC_STATUS_TRADE_HOME_TO_SRC),
        new(March.ToBuy, (int)GRID_STATUS_TRADE, (int)ARMY_DYNAMIC_STATUS_TRADE_SRC_TO_DST),
        new(March.WithGoods, (int)GRID_STATUS_TRADE, (int)ARMY_DYNAMIC_STATUS_TRADE_DST_TO_SRC),
        new(March.WithWord, (int)GRID_STATUS_TRADE_TALK_TASK, (int)ARMY_DYNAMIC_STATUS_TRADE_TALK_TASK_SRC_TO_DST),
        new(March.WithAnswer, (int)GRID_STATUS_TRADE_TALK_TASK, (int)ARMY_DYNAMIC_STATUS_TRADE_TALK_TASK_DST_TO_SRC),
    ];

    public static Voyage? Of(int purpose) => Array.Find(all, voyage => voyage.Purpose == purpose);
}
