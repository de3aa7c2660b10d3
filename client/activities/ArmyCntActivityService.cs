namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window with rewards for growing armies. The server keeps the army size reached and the rewards collected.
/// </summary>
public sealed class ArmyCntActivityService : WindowService<ArmyCntActivityPanel>
{
    const int SubCommand = 2;
    const int Shows = 1;

    List<ClientActivityItem> items = [];

    protected override void OnStart(VarStore? varStore)
    {
        items = [];
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_ARMY_CAPACITY_REWARD, OnServerCustomArmyReward);
        // The server sends this when the player reaches a stage, even if an earlier reward has not been collected yet.
        Receive(S2C_NOTIFY_TYPE.NEW_NOTIFY_CAPACITY_REWARD_NOT_GET, static _ => AskList());
        Request(AskList);
    }

    protected override void OnPanel(ArmyCntActivityPanel panel) =>
        panel.On<ClientActivityItem>(ArmyCntActivityPanel.GETARMYACTIVITYAWARD, static stage =>
            Helper.Net.Send(CS_ARMY_REWARD.CS_ARMY_REWARD_GET, stage.ClientActivityID)
        );

    static void AskList() => Helper.Net.Send(CS_ARMY_REWARD.CS_ARMY_REWARD_LIST);

    void OnServerCustomArmyReward(VarStore args)
    {
        switch ((SC_ARMY_REWARD)args.GetInt(SubCommand))
        {
            case SC_ARMY_REWARD.SC_ARMY_REWARD_LIST:
                OnList(args);
                break;
            case SC_ARMY_REWARD.SC_ARMY_REWARD_GET
                when items.FindIndex(item => item.ClientActivityID == args.GetInt(3)) is var at and >= 0:
                items[at] = items[at] with { State = (GetAwardState)args.GetInt(5) };
                if (args.GetInt(4) == Shows)
                    API.CommonUI.ShowAwardPanel([items[at].AwardID]);
                Shown?.InitArmyActivityData(items);
                break;
        }
    }

    /// <summary>
    /// Lists every stage of the table. Rewards of stages that the server didn't send can't be collected.
    /// </summary>
    void OnList(VarStore args)
    {
        const int first = 5;
        const int valuesPerStage = 3;
        var states = new Dictionary<int, GetAwardState>();
        for (
            var (at, left) = (first, args.GetInt(4));
            left > 0 && at + valuesPerStage <= args.GetCount();
            at += valuesPerStage, left--
        )
            states.TryAdd(args.GetInt(at), (GetAwardState)args.GetInt(at + 1));
        items =
        [
            .. (Tables.Get<DCapacityRewardSer>()?.GetCapacityRewards() ?? []).Select(stage => new ClientActivityItem(
                stage.ID,
                API.Text.GetUIString(stage.Name, stage.Capacity),
                stage.RewardID,
                states.GetValueOrDefault(stage.ID)
            )),
        ];
        Shown?.ShowCount(args.GetInt(3));
        Shown?.InitArmyActivityData(items);
    }
}
