namespace Ordovan.GameLogic.Scene.World;

/// <summary>An army in the list from which the player chooses one to send.</summary>
/// <param name="army">The army when the row was created.</param>
/// <param name="TargetPos">The target on the map; 0,0 if the army doesn't march across it.</param>
/// <param name="Plan">The plan of the march.</param>
public sealed partial record ArmyItem(ArmyInfo army, MarchWay Way, IntVector2 TargetPos, MarchPlan Plan) : IRowAbout
{
    public object About => army.strUID;

    /// <summary>Creates the row of an army that fights in its city or in a challenge.</summary>
    public static ArmyItem InsideCity(ArmyInfo army, MarchPlan plan) =>
        new(army, MarchWay.None, TargetPos: default, plan);

    public List<General> Heroes => army.Heroes;

    /// <summary>The name of the army's home.</summary>
    public string ArmyPos { get; } = army.strPosCityName;

    /// <inheritdoc cref="MarchPlan.bInnerCity"/>
    public bool bInnerCity => Plan.bInnerCity;

    /// <inheritdoc cref="MarchPlan.RealArmy"/>
    public bool RealArmy => Plan.RealArmy;

    /// <summary>The purpose of the march.</summary>
    public MarchType MarchT => Plan.MarchT;

    public ArmyForbidden? ArmyForbidden => Plan.ArmyForbidden;

    /// <summary>The army's damage to the target's walls.</summary>
    public int Siege => (int)ArmyStrength.GetWallDamage(Heroes, TargetPos);

    /// <summary>Whether the army has enough heroes for the work at the target.</summary>
    public bool HasEnoughHeroes => Heroes.Count >= WorkRules.MinHeroes(Plan.Work);

    /// <summary>
    /// Whether the army is tired and has too little stamina for this march. Some marches cost less stamina than others,
    /// and fights inside the city cost none.
    /// </summary>
    public bool IsTooTired =>
        !bInnerCity
        && army.Status == ARMY_STATIC_STATUS.ARMY_STATIC_STATUS_TIRED
        && army.Stamina < MarchKind.GetStaminaCost(this);

    /// <summary>
    /// The text key of a reason why the army can't go to the target, such as being based there. Empty for none.
    /// </summary>
    public string UnavailableReason { get; set; } = "";
}
