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

/// <summary>A player's city, also while it has no place on the map.</summary>
public interface IPlayerCity
{
    string CityUid { get; set; }
    string Name { get; set; }
    int Level { get; set; }
    int LevelOnTheMap { get; set; }
    int LevelRaisedAt { get; set; }
    long NextTruce { get; set; }
}

/// <summary>A place whose walls can be damaged.</summary>
public interface IWalls
{
    /// <summary>The damage at the time <see cref="DamagedAt"/>. A part of it may have been repaired since.</summary>
    int Damage { get; set; }

    /// <summary>The time of the last damage, in seconds. The walls repair themselves from then on.</summary>
    long DamagedAt { get; set; }
}

/// <summary>The purpose of an army at a place to which it marches or where it stands.</summary>
public interface IPurpose
{
    MarchType Purpose { get; }

    /// <summary>
    /// The worth of the place when the army set out. If it is lower by the time the army arrives, the army turns back.
    /// </summary>
    TargetWorth Sought { get; }
}

/// <summary>The worth of a place as a target of armies, from the lowest to the highest.</summary>
public enum TargetWorth
{
    PlainLand = 0,

    /// <summary>Something that can be taken, such as a treasure, a fort or an outpost.</summary>
    Prize = 1,

    /// <summary>A city where a player lives.</summary>
    City = 2,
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
