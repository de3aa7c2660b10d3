namespace Ordovan.GameLogic.UI;

/// <summary>An army that lives in a fort. It can belong to any member of the alliance.</summary>
public sealed record RepatriateArmyData(string strPlayerName, string strArmyUID, string strGeneralID) : IRowAbout
{
    object IRowAbout.About => strArmyUID;

    public int nGeneralLevel { get; private init; }

    public int Stars { get; private init; }

    /// <summary>The quality of the hero's card, which gives its stars their colour.</summary>
    public int Quality { get; private init; }

    public int nSoldierType { get; private init; }

    /// <summary>The number of the hero's character, which gives the hero their name.</summary>
    public int nSuitID { get; private init; }
    public int nSoldier { get; private init; }
    public int nSoldierMax { get; private init; }

    public ARMY_DYNAMIC_STATUS nMoveStatus { get; private init; }

    /// <summary>
    /// The time at which the army has recovered from its wounds, in seconds since 1970. A past time or 0 means that it
    /// isn't wounded.
    /// </summary>
    public long lHurtTime { get; private init; }

    /// <summary>
    /// The time at which the army has recovered from its tiredness, in seconds since 1970. A past time or 0 means that
    /// it isn't tired.
    /// </summary>
    public long lTiredToTime { get; private init; }

    /// <summary>
    /// The time at which the army's march or its work on a tile ends, in seconds since 1970; 0 without either.
    /// </summary>
    public long lPredictTime { get; private init; }

    public bool IsOwn => strPlayerName == API.Role.Name;

    public static RepatriateArmyData Create(FortArmy army) =>
        new(army.Player, army.Army, army.Hero)
        {
            nGeneralLevel = army.Level,
            Stars = army.Stars,
            Quality = army.Color,
            nSoldierType = (int)army.SoldierType,
            nSuitID = army.Suit,
            nSoldier = army.Soldiers,
            nSoldierMax = army.MostSoldiers,
            strCityUID = army.Home,
            strGroup = army.Group,
            nStatus = army.Status,
            nMoveStatus = army.March,
            lHurtTime = army.WoundedUntil,
            lTiredToTime = army.TiredUntil,
            lPredictTime = army.Arrival,
        };

    // ---------- not in use

    /// <summary>The id of the fort.</summary>
    public string strCityUID { get; private init; } = "";

    /// <summary>The office that leads the owner's group within the alliance, or empty.</summary>
    public string strGroup { get; private init; } = "";

    /// <summary>Whether the army is tired or wounded, with a bit for each.</summary>
    public int nStatus { get; private init; }

    public int nStage => Stars;
    public int nStar => Quality;
}
