namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// The plan of a march: its purpose, its target and the enemies there. The window that offers the march creates the
/// plan, the windows in which the player chooses and confirms an army pass it on, and <see cref="Send"/>
/// sends the army.
/// </summary>
public abstract partial class MarchPlan(MarchType purpose, int x, int y)
{
    /// <summary>The purpose of the march.</summary>
    public MarchType MarchT => purpose;

    /// <summary>
    /// The coordinates of the target. For fights in the player's city and for challenges they are those of the city.
    /// </summary>
    public int TargetX => x;

    public int TargetY => y;

    /// <summary>
    /// Whether the army doesn't march across the map, because it fights in the player's city or in a challenge.
    /// </summary>
    public virtual bool bInnerCity => false;

    /// <summary>Whether the army can lose soldiers. In a challenge it can't.</summary>
    public virtual bool RealArmy => true;

    /// <summary>The number of NPC soldiers at the target.</summary>
    public int Troops { get; set; }

    /// <summary>
    /// The server time when the beaten NPC soldiers return, and how many soldiers there are then. A past time or 0
    /// means that none are missing.
    /// </summary>
    public (long Time, int Troops) Returning { get; set; }

    /// <summary>Whether another player or another alliance holds the target, whose armies may be there too.</summary>
    public bool IsHeld { get; init; }

    /// <summary>The level of the NPC soldiers.</summary>
    public int Level { get; init; }

    /// <summary>The heroes of one NPC army at the target. There can be several armies like it.</summary>
    public List<General> Guards { get; init; } = [];

    /// <summary>The soldiers and formations that can't take part; null if all can.</summary>
    public ArmyForbidden? ArmyForbidden { get; init; }

    /// <summary>The building that receives the transported goods; null for other marches.</summary>
    public WorldBuildInfo? WorldBuildInfo { get; init; }

    /// <summary>The kind of building at the target.</summary>
    public CityType BuildType { get; init; }

    /// <summary>
    /// Returns how many NPC soldiers an army meets that arrives in this many seconds. In an attack, beaten soldiers can
    /// have returned by then.
    /// </summary>
    public int CountTroopsAfter(long seconds)
    {
        var haveReturned = Returning.Time > 0 && Returning.Time - GameTime.GetServerTimestamp <= seconds;
        return MarchT == MarchType.PURPOSE_TYPE_FIGHT && haveReturned ? Returning.Troops : Troops;
    }

    public MarchKind Kind => MarchKind.Of(MarchT);

    /// <summary>The work that the army does at the target, or CT_INVALID for marches without any.</summary>
    public CollectType Work => MarchT.GetWork();

    /// <summary>A text that explains what the march is for, with the reward that its work always brings.</summary>
    public string Explanation
    {
        get
        {
            var reward = Tables.Get<DCollectConfigSer>()?.GetByType((int)Work)?.RewardID ?? 0;
            return API.Text.GetUIString(Kind.Warn, reward > 0 ? Wording.Reward(reward.ToString()) : "");
        }
    }

    /// <summary>The name of the army's target, in the player's language.</summary>
    public virtual string TargetName
    {
        get
        {
            if (TradePlaces.FindAt(new(TargetX, TargetY)) is { } house)
                return TradePlaces.HouseName(house);
            var map = WorldMapManager.Instance;
            if (map.WorldBuild.GetBuildInfo(TargetX, TargetY) is { } building)
                return RedeployPanel.GetTitle(building);
            return map.GetTileByDataCoord(TargetX, TargetY) is { } tile
                ? RedeployPanel.GetTitle(tile)
                : API.Text.GetUIString("Redeploy_Tip_ResourceDesc4"); // "Wilderness"
        }
    }

    /// <summary>The text key of the message that an army can't reach the target.</summary>
    public virtual string BlockedReason => MarchRefusals.NoRoute;

    /// <summary>Returns whether the hero takes part in the fight. The army's other heroes only watch.</summary>
    public virtual bool TakesPart(General hero) => true;

    /// <summary>Sends the army that the player has chosen.</summary>
    public abstract void Send(MarchChoice choice);
}

/// <summary>The army and the options that the player has chosen for a march.</summary>
/// <param name="Row">The army, with its route to the target.</param>
/// <param name="Refill">Whether to fill the army with soldiers first.</param>
public sealed record MarchChoice(ArmyItem Row, bool Refill)
{
    /// <summary>The number of rounds that the army trains.</summary>
    public int Rounds { get; init; }

    /// <summary>The goods that the army carries.</summary>
    public List<GoodsAmount> Goods { get; init; } = [];
}
