namespace Ordovan.GameLogic.UI;

/// <summary>The reward of a challenge.</summary>
public sealed class YanWuCustomData(string rewardID, string contentTip)
    : CrossSceneCustomData(BattleType.BT_YANWU, rewardID, contentTip)
{
    /// <summary>The effect's ID in the effects table.</summary>
    const int FinishedEffect = 100012;

    public override void DoSth()
    {
        if (RewardID.Length == 0)
            return;
        API.CommonUI.ShowAwardPanel([RewardID]);
        if (Helper.GUI.GetPanel<FightTeamHeadPanel>()?.UIPrefab is { } battlefield)
            API.Effect.Play(FinishedEffect, battlefield.Transform);
    }
}
