namespace Ordovan.GameLogic.Service;

/// <summary>The kind of war that an alliance is in.</summary>
public enum WarKind
{
    None,

    /// <summary>Not in use: the fight for a single city. The server has no such fights.</summary>
    SingleCity,

    /// <summary>A war that one alliance has declared on another.</summary>
    Declared,
}

/// <summary>The war of the player's alliance: its score, and what the player has done in it.</summary>
public sealed class WarScoreService : BaseService
{
    public WarKind Kind { get; private set; }

    // The two sides of the war. In peace, they are those of the last one, or null if the client knows none.
    public WarParty? Own { get; private set; }
    public WarParty? Enemy { get; private set; }

    /// <summary>How much the player has damaged the enemy's walls in the war.</summary>
    public int WallDamage { get; private set; }

    /// <summary>Whether the player's alliance holds the city that the war is about.</summary>
    public bool HoldsCity { get; private set; }

    /// <summary>The exploit that the player has earned in the war.</summary>
    public int Exploit { get; private set; }

    protected override void OnStart(VarStore? varStore)
    {
        Receive<WarStanding>(S2CSW_QUERY.S2CSW_QUERY, war => OnDataHandler(war, WarKind.SingleCity));
        Receive<WarStanding>(S2CSW_QUERY.S2CSW_QUERY_DECL, war => OnDataHandler(war, WarKind.Declared));
        Receive<WarWallDamage>(S2CSW_QUERY.S2CSW_QUERY_PLAYER_POINT, walls =>
        {
            WallDamage = walls.Damage;
            HoldsCity = walls.HoldsCity;
        });
        Receive<int>(S2CSW_QUERY.S2CSW_QUERY_PLAYER_POINT_2, exploit => Exploit = exploit);
        foreach (var query in Enum.GetValues<S2CSW_QUERY>())
            Helper.Net.Send(query);
    }

    /// <summary>Updates the two sides of the war, or ends it.</summary>
    void OnDataHandler(WarStanding war, WarKind kind)
    {
        if (war.IsWar)
            (Kind, Own, Enemy) = (kind, war.Own, war.Enemy);
        else if (Kind == kind)
            Kind = WarKind.None;
    }
}
