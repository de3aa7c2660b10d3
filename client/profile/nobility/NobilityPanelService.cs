/*
 * Links the nobility panel to the game's data and the server. Changes to the listed properties or
 * to either kind of city record refresh the shown panel. An order that the panel raises is sent on
 * with its rank, and the two promotion answers come back through one handler, which passes the new
 * rank to the matching panel method.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>The window with the player's rank and honour, in which they can be promoted.</summary>
public sealed class NobilityPanelService : WindowService<NobilityPanel>
{
    /// <summary>The properties that a promotion depends on.</summary>
    public static readonly string[] PromotionProperties =
    [
        RolePropertyManager.PLAYER_NOBILITY,
        RolePropertyManager.HONOUR_NOBILITY,
        RolePropertyManager.EXPLOITTOTAL,
        RolePropertyManager.HISTORYATKCITYVALUE,
        RolePropertyManager.PLAYERCITYCOUNTS,
        RolePropertyManager.GUILDSTATE,
    ];

    protected override void OnStart(VarStore? varStore)
    {
        FollowAll(() => Shown?.Refresh(), PromotionProperties);
        Listen(EventDefine.CityRecord_Change, _ => Shown?.Refresh());
        Listen(EventDefine.ExtraCityRecord_Change, _ => Shown?.Refresh());
        Receive<NobilityAnswer>(NobilityAnswers.SC_NOBILITY_MSG_PROMOTE, answer =>
            OnNobilityMsgHandler(answer, rank => Shown?.OnNobilityChange(rank))
        );
        Receive<NobilityAnswer>(NobilityAnswers.SC_NOBILITY_MSG_HONOUR_PROMOTE, answer =>
            OnNobilityMsgHandler(answer, rank => Shown?.OnHonourNobilityChange(rank))
        );
    }

    protected override void OnPanel(NobilityPanel panel) =>
        panel.On<NobilityOrders, int>(NobilityPanel.ON_SEND_NOBILITY_MSG, static (order, rank) =>
            Helper.Net.Send(order, rank)
        );

    /// <summary>
    /// Both answers share this path, and showRank selects the panel method. The sound doesn't
    /// depend on Shown, because only the callbacks check it.
    /// </summary>
    static void OnNobilityMsgHandler(NobilityAnswer answer, Action<int> showRank)
    {
        if (!answer.IsRaised)
            return;
        API.Sound.PlayUIAudio("UI_PlayerLvlUp");
        showRank(answer.Rank);
    }
}
