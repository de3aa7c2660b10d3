using static Ordovan.GameLogic.Manager.RolePropertyManager;

namespace Ordovan.GameLogic.Service;

/// <summary>A window about the player's alliance. It closes when the player is no longer in an alliance.</summary>
public abstract class AllianceWindowService<TPanel> : WindowService<TPanel>
    where TPanel : IPanel, new()
{
    /// <summary>
    /// The right that a window for officers needs, or null. The buttons that open the window check it, and the window
    /// closes when the player loses it.
    /// </summary>
    protected virtual EAllianceRight? Right => null;

    private protected override void ShowWindow(VarStore? varStore)
    {
        base.ShowWindow(varStore);
        Follow(GUILDNAME, () =>
        {
            if (API.Role.GuildName.Length == 0)
                API.UIService.Close(this);
        });
        // Only watch a right that the player can lose. Without it, no button opens this window.
        if (Right is { } right && API.Role.HasGuildRight(right))
            Follow(GUILDRIGHT, () =>
            {
                if (!API.Role.HasGuildRight(right))
                    API.UIService.Close(this);
            });
    }

    /// <summary>
    /// Calls <paramref name="onChange"/> whenever something about the alliance changes, such as its members, offices,
    /// notice or land.
    /// </summary>
    protected void FollowAlliance(Action onChange) => Receive(AllianceAnswers.SC_GUILD_LEAVE_GUILD, onChange);

    /// <summary>
    /// Calls <paramref name="onChange"/> whenever requests to join the alliance, or offers of other alliances, arrive
    /// or are settled. This only works for officers who can answer them.
    /// </summary>
    protected void FollowRequests(Action onChange) => Receive(S2C_NOTIFY_TYPE.NEW_NOTIFY_GUILD, onChange);

    /// <summary>
    /// Calls <paramref name="onSuccess"/> whenever one of these answers says that the server has carried out an order.
    /// The first value of such an answer is 1.
    /// </summary>
    protected void FollowSuccess(Action onSuccess, params ReadOnlySpan<AllianceAnswers> answers)
    {
        foreach (var answer in answers)
            Receive<bool>(answer, isDone =>
            {
                if (isDone)
                    onSuccess();
            });
    }

    /// <summary>
    /// Calls <paramref name="onChange"/> with the new number of alliance orders whenever members donate or spend some.
    /// </summary>
    protected void FollowAllianceOrders(Action<int> onChange) =>
        Receive<HuntsAndOrders>(ServerMsgDefine.SERVER_CUSTOMMSG_GUILD_TRE_DAYANDWEEK_COUNTCHANGE, counts =>
            onChange(counts.Orders)
        );

    /// <summary>Calls <paramref name="onChange"/> whenever members donate or spend alliance orders.</summary>
    protected void FollowAllianceOrders(Action onChange) => FollowAllianceOrders(_ => onChange());
}
