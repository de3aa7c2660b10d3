namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window that lets the player choose the next opponent of an army in battle, or call the army home.
/// </summary>
public sealed class AllianceWarPanelService : WindowService<AllianceWarPanel>
{
    /// <summary>The player's army, and the tile on which it fights.</summary>
    public sealed record Arguments(string Army, int X, int Y);

    Arguments? mArmyInfo;

    protected override void OnStart(VarStore? varStore)
    {
        mArmyInfo = varStore?.Get<Arguments>();
        Receive<OpponentList>(BattleQueueAnswers.SC_SUB_MSG_RANDOM_TARGET, OnRandomTarget);
        // Close the window when the army no longer fights.
        Listen<RecordMode, object?>(EventDefine.ArmiesOnTile_Change, (change, changed) =>
        {
            if (changed is not ArmyPosBase army || army.strArmyUID != mArmyInfo?.Army)
                return;
            if (change == RecordMode.REMOVE || army.State != ArmyStateOnGrid.GRID_STATUS_BATTLE)
                RequestClose();
        });
        Request(RequestTargets);
    }

    protected override void OnPanel(AllianceWarPanel panel)
    {
        panel.On(AllianceWarPanel.CLICK_CHANGEARMY, RequestTargets);
        panel.On<AllianceWarArmyData>(AllianceWarPanel.CLICK_SELECTEARMY, target =>
        {
            if (mArmyInfo is { Army: var uid })
                Helper.Net.Send(
                    BattleQueueOrders.CS_SUB_MSG_CHALLENGE,
                    new ChallengeArmy { OwnArmy = uid, EnemyArmy = target.strArmyInfoUID }
                );
            API.UIService.Close(this);
        });
        panel.On(AllianceWarPanel.CLICK_RETREAT, OnRetreat);
    }

    void RequestTargets()
    {
        if (mArmyInfo is { Army: var uid })
            Helper.Net.Send(BattleQueueOrders.CS_SUB_MSG_RANDOM_TARGET, uid);
    }

    void OnRandomTarget(OpponentList list)
    {
        // Close the window if there are no opponents left.
        if (list.Opponents.Count == 0)
        {
            API.UIService.Close(this);
            return;
        }
        var areNamesHidden = mArmyInfo is { } fight && Island.IsHidden(fight.X, fight.Y);
        Shown?.SetArmyInfo([
            .. list.Opponents.Select(opponent => new AllianceWarArmyData(
                areNamesHidden ? API.Text.GetUIString("UI_QuestionMask") : opponent.Player,
                opponent.Army
            )),
        ]);
    }

    void OnRetreat()
    {
        if (mArmyInfo is not { Army: var uid })
            return;
        if (API.DataService.Running<ArmyInfoService>()?.GetArmyInfoByUID(uid) is not { } army)
        {
            LogHelper.LogError("ArmyPos is NULL by uid =", uid);
            return;
        }
        ArmyInfoService.CallHome(uid, new(army.nCurPosX, army.nCurPosY), new(army.nReturnX, army.nReturnY));
        API.UIService.Close(this);
    }
}

/// <summary>An army that can be challenged, with the name of its player.</summary>
public sealed record AllianceWarArmyData(string strPlayerName, string strArmyInfoUID);
