namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window with the rewards for the number of soldiers in the player's armies. The server keeps the number reached
/// and the rewards collected.
/// </summary>
public sealed class ArmyCntActivityService : WindowService<ArmyCntActivityPanel>
{
    List<ClientActivityItem> items = [];

    protected override void OnStart(VarStore? varStore)
    {
        items = [];
        Receive<ArmyRewards>(SC_ARMY_REWARD.SC_ARMY_REWARD_LIST, OnServerCustomArmyReward);
        Receive<CollectedReward>(SC_ARMY_REWARD.SC_ARMY_REWARD_GET, OnCollected);
        // The server sends this when a reward may have become ready, for example because the player has reached another
        // stage.
        Receive(S2C_NOTIFY_TYPE.NEW_NOTIFY_CAPACITY_REWARD_NOT_GET, AskList);
        Request(AskList);
    }

    protected override void OnPanel(ArmyCntActivityPanel panel) =>
        panel.On<ClientActivityItem>(ArmyCntActivityPanel.GETARMYACTIVITYAWARD, static stage =>
            Helper.Net.Send(CS_ARMY_REWARD.CS_ARMY_REWARD_GET, stage.ClientActivityID)
        );

    static void AskList() => Helper.Net.Send(CS_ARMY_REWARD.CS_ARMY_REWARD_LIST);

    void OnCollected(CollectedReward reward)
    {
        var index = items.FindIndex(item => item.ClientActivityID == reward.Id);
        if (index < 0)
            return;
        items[index] = items[index] with { State = reward.State };
        if (reward.IsGiven)
            API.CommonUI.ShowAwardPanel([items[index].AwardID]);
        Shown?.InitArmyActivityData(items);
    }

    /// <summary>
    /// Lists every stage of the table. Rewards of stages that the server didn't send can't be collected.
    /// </summary>
    void OnServerCustomArmyReward(ArmyRewards list)
    {
        var states = new Dictionary<int, GetAwardState>();
        foreach (var reward in list.Rewards)
            states.TryAdd(reward.Id, reward.State);
        items =
        [
            .. (Tables.Get<DCapacityRewardSer>()?.GetCapacityRewards() ?? []).Select(stage => new ClientActivityItem(
                stage.ID,
                API.Text.GetUIString(stage.Name, stage.Capacity),
                stage.RewardID,
                states.GetValueOrDefault(stage.ID)
            )),
        ];
        Shown?.ShowCount(list.Soldiers);
        Shown?.InitArmyActivityData(items);
    }
}
