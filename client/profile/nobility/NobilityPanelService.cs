namespace Ordovan.GameLogic.Service;

/// <summary>The window with the player's rank and honorary rank, in which they can be promoted.</summary>
public sealed class NobilityPanelService : WindowService<NobilityPanel>
{
    const int Success = 1;

    /// <summary>The properties that a promotion depends on.</summary>
    public static readonly string[] ScoreProperties =
    [
        RolePropertyManager.PLAYER_NOBILITY,
        RolePropertyManager.EXPLOITTOTAL,
        RolePropertyManager.HISTORYATKCITYVALUE,
        RolePropertyManager.PLAYERCITYCOUNTS,
        RolePropertyManager.GUILDSTATE,
    ];

    protected override void OnStart(VarStore? varStore)
    {
        Follow(RolePropertyManager.HONOUR_NOBILITY, () => Shown?.RefreshScores());
        foreach (var property in ScoreProperties)
            Follow(property, () => Shown?.RefreshScores());
        Listen(EventDefine.CityRecord_Change, _ => Shown?.RefreshScores());
        Listen(EventDefine.ExtraCityRecord_Change, _ => Shown?.RefreshScores());
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_NOBILITY, OnNobilityMsgHandler);
    }

    protected override void OnPanel(NobilityPanel panel) =>
        panel.On(NobilityPanel.ON_SEND_NOBILITY_MSG, static data =>
            Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_NOBILITY, data)
        );

    void OnNobilityMsgHandler(VarStore args)
    {
        if (args.GetInt(3) != Success)
            return;
        API.Sound.PlayUIAudio("UI_PlayerLvlUp");
        switch ((NobilityAnswers)args.GetInt(2))
        {
            case NobilityAnswers.SC_NOBILITY_MSG_PROMOTE:
                Shown?.OnNobilityChange(args.GetInt(4));
                break;
            case NobilityAnswers.SC_NOBILITY_MSG_HONOUR_PROMOTE:
                Shown?.OnHonourNobilityChange(args.GetInt(4));
                break;
        }
    }
}
