namespace Ordovan.GameLogic.Scene.World;

/// <summary>Whether an army can get to its target. The order of the values matters when armies are sorted.</summary>
public enum Reach
{
    /// <summary>The route has too many points.</summary>
    TooLong = -1,

    /// <summary>No way leads to the target.</summary>
    Blocked = 0,

    /// <summary>The army can get there.</summary>
    Open = 1,
}

/// <summary>The way of an army to its target, and whether the army can get there.</summary>
/// <param name="Seconds">The travel time. 0 if the army can't get there or doesn't march across the map, and
/// <see cref="long.MaxValue"/> if the time hasn't been calculated.</param>
/// <param name="Route">The route, which can end too early if the army can't get there. Null if the army doesn't march
/// across the map, or if the route hasn't been calculated.</param>
public sealed record MarchWay(Reach Reach, long Seconds, List<IntVector2>? Route)
{
    const int LongMarchSeconds = 3600;

    /// <summary>The way of an army that doesn't march across the map.</summary>
    public static readonly MarchWay None = new(Reach.Open, Seconds: 0, Route: null);

    /// <summary>The way of a distant army, whose route is calculated only when the player chooses the army.</summary>
    public static readonly MarchWay Unknown = new(Reach.Open, long.MaxValue, Route: null);

    public bool IsOpen => Reach == Reach.Open;

    /// <summary>The travel time as a text.</summary>
    public string TimeText
    {
        get
        {
            if (!IsOpen)
                return API.Text.GetUIString("ChooseArmyPanel_CantReach");
            return this == Unknown ? "???" : Countdown.Write(Seconds);
        }
    }

    /// <summary>Whether the march takes so long that the player has to confirm it.</summary>
    public bool IsLong => Seconds > LongMarchSeconds;
}
