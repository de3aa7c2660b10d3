namespace Ordovan.GameLogic.UI;

/// <summary>What a feature wants to happen once the player has watched a battle: a reward, or a tip. It travels with the battle.</summary>
/// <param name="RewardID">A row of the rewards, or empty.</param>
public abstract class CrossSceneCustomData(BattleType battleType, string RewardID, string ContentTip)
{
    public BattleType battleType { get; } = battleType;
    public string RewardID { get; set; } = RewardID;
    public string ContentTip { get; set; } = ContentTip;

    /// <summary>For those whose reward or tip depends on what happened meanwhile.</summary>
    public virtual void UpdateData() { }

    /// <summary>Shows it. The battle was won, and its result stands on the screen.</summary>
    public virtual void DoSth() { }
}

/// <summary>The reward of a drill.</summary>
public sealed class YanWuCustomData(string rewardID, string contentTip) : CrossSceneCustomData(BattleType.BT_YANWU, rewardID, contentTip)
{
    /// <summary>A row of the effects' table.</summary>
    const int Finished = 100012;

    public override void DoSth()
    {
        if (RewardID.Length == 0) return;
        API.CommonUI.ShowAwardPanel([RewardID]);
        if (Helper.GUI.GetPanel<FightTeamHeadPanel>()?.UIPrefab is { } field) API.Effect.Play(Finished, field.Transform);
    }
}
