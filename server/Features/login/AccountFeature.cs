using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Requests about accounts that a partner keeps, for example the platform on which the game is sold. The partner must
/// confirm each request, because a client can claim anything.
/// </summary>
sealed class AccountFeature(LocalServer server) : IFeature
{
    /// <summary>Players about whom the partner is being asked.</summary>
    readonly HashSet<Player> waitingPlayers = [];

    public void Register(Router router)
    {
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_PHONE_BIND, (session, _) => OnPhone(session));
        router.On<AccountDeletion>(ChargeNetStateType.CS_DELETE_ACCOUNT, OnDelete);
    }

    /// <summary>
    /// Gives the reward for a confirmed phone number. Each player gets it once, even if they later confirm another
    /// number.
    /// </summary>
    void OnPhone(Session session)
    {
        var player = session.Me;
        if (player.Role.PhoneBindState)
            return;
        Ask(
            session,
            static (partner, account) => partner.HasPhone(account),
            confirmed =>
            {
                if (!confirmed)
                {
                    session.Refuse("Phone_Unconfirmed");
                    return;
                }
                player.Role.PhoneBindState = true;
                var reward = GameTables.Setting("BindPhoneRewardID");
                News.Tell(server, player, Rewards.Give(player, Rewards.Of(reward)), "Letter_Phone");
            }
        );
    }

    /// <summary>
    /// Asks the partner whether the player may delete their own account, and makes its keys invalid if so. A request
    /// that names any other account is refused.
    /// </summary>
    void OnDelete(Session session, AccountDeletion request)
    {
        var player = session.Me;
        var isOwnAccount =
            request.Number == player.Role.AccountID
            && request.Account == player.Role.Account
            && request.Player == player.Name;
        if (isOwnAccount)
            Ask(session, (partner, account) => partner.MayDelete(account, request.Login, request.Token), Answer);
        else
            Answer(isAccepted: false);

        void Answer(bool isAccepted)
        {
            if (isAccepted)
                server.Partner?.Forget(player);
            session.Reply(
                PayShopCallBack.SC_DELETE_ACCOUNT,
                new AccountDeletionAnswer
                {
                    Number = request.Number,
                    Account = request.Account,
                    IsAccepted = isAccepted,
                }
            );
        }
    }

    /// <summary>
    /// Asks the partner. Further requests are ignored until the answer arrives, so that no player can flood the
    /// partner. Without a partner the answer is no.
    /// </summary>
    void Ask(Session session, Func<IPartner, PartnerAccount, Task<bool>> question, Action<bool> useAnswer)
    {
        var player = session.Me;
        if (server.Partner is not { } partner)
            useAnswer(false);
        else if (waitingPlayers.Add(player))
            partner.Ask(player, question, answer =>
            {
                waitingPlayers.Remove(player);
                useAnswer(answer);
            });
    }
}
