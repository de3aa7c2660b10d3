namespace Ordovan.GameLogic.Service;

// The war of the player's alliance.
public sealed partial class RuinsBattleDataService
{
    /// <summary>The war of the player's alliance: none, the fight for a single city, or a declared war.</summary>
    public enum CityWar
    {
        None,

        /// <summary>The fight for a single city. This server has no such fights.</summary>
        Fight,

        /// <summary>A declared war.</summary>
        CountryFight,
    }

    /// <summary>The kind of war that the player's alliance is in.</summary>
    public CityWar mCityWar { get; private set; }

    /// <summary>Not in use: 1 if the server's last answer was about a running war, otherwise 0.</summary>
    public int status { get; private set; }

    // The two sides of the war: name, tile (in spite of the name "UID") and points, as in WarParty. They are only valid
    // while there is a war.
    public string myName { get; private set; } = "";
    public int myUID { get; private set; }
    public int myNum { get; private set; }
    public string otherName { get; private set; } = "";
    public int otherUID { get; private set; }
    public int otherNum { get; private set; }

    /// <summary>How much the player has damaged the enemy's walls in the war.</summary>
    public int PlayerPoint { get; private set; }

    /// <summary>Whether the player's alliance holds the city that the war is about.</summary>
    public bool HoldsCity { get; private set; }

    /// <summary>The exploit that the player has earned in the war.</summary>
    public int ExploitPoint { get; private set; }

    void UpdateWar(WarStanding war, CityWar kind)
    {
        status = war.IsWar ? 1 : 0;
        if (war is { IsWar: true, Own: { } own, Enemy: { } enemy })
        {
            myName = own.Alliance;
            myUID = own.Tile;
            myNum = own.Points;
            otherName = enemy.Alliance;
            otherUID = enemy.Tile;
            otherNum = enemy.Points;
            mCityWar = kind;
        }
        else if (mCityWar == kind)
            mCityWar = CityWar.None;
    }
}
