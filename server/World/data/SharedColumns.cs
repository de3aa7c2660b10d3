using Common;

namespace Server.World;

// Columns that several tables have in common, for rules that are the same for all of them.

/// <summary>A place on the map.</summary>
public interface IMapPlace
{
    int X { get; }
    int Y { get; }
    int Level { get; }
}

/// <summary>A place whose walls can be damaged.</summary>
public interface IWalls
{
    int Damage { get; set; }

    /// <summary>The time of the last damage, in seconds. The walls repair themselves from then on.</summary>
    long DamagedAt { get; set; }
}

/// <summary>The purpose of an army at a place to which it marches or where it stands.</summary>
public interface IPurpose
{
    MarchType Purpose { get; }

    /// <summary>
    /// The value of the place as a target when the army set out: 0 for plain land, 2 for a city where a player lives, 1
    /// for anything else. If it is lower by the time the army arrives, the army turns back.
    /// </summary>
    int Sought { get; }
}

/// <summary>Progress that is counted from the player's totals.</summary>
public interface IProgress
{
    /// <summary>The total at which counting starts.</summary>
    long Start { get; }
}

/// <summary>The look of an army on the map.</summary>
public interface IArmyLook
{
    int Portrait { set; }
    int Frame { set; }
    int BoatStyle { set; }
    int BoatLevel { set; }
    int MarchStyle { set; }
    int MarchStyleLevel { set; }
}

/// <summary>A place that its holder can give up.</summary>
public interface ILosable
{
    /// <summary>The time at which the place is lost, in seconds; 0 if it has not been given up.</summary>
    long AbandonTime { get; set; }
}
