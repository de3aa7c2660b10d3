using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Requests about accounts that a partner keeps. The partner must confirm each of them, because a client can claim
/// anything.
/// </summary>
sealed class AccountFeature(LocalServer server) : IFeature
{
    const string PhoneBound = "PhoneBindState";

    readonly HashSet<Player> asked = [];

    public void Register(Router router)
    {
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_PHONE_BIND, (session, _) => OnPhone(session));
        router.On(ChargeNetStateType.CS_DELETE_ACCOUNT, (session, args) =>
            OnDelete(session, args.Int(), args.Text(), args.Text(), args.Text(), args.Text())
        );
    }

    /// <summary>
    /// Gives the reward for a confirmed phone number. Each player gets it once, even if they later confirm another
    /// number.
    /// </summary>
    void OnPhone(Session session)
    {
        var player = session.Me;
        if (player.Thing.Int(PhoneBound) != 0)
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
                player.Thing[PhoneBound] = 1;
                var reward = GameTables.Setting("BindPhoneRewardID");
                News.Tell(server, player, Rewards.Give(player, Rewards.Of(reward)), "Letter_Phone");
            }
        );
    }

    /// <summary>
    /// Deletes the player's own account, if the partner agrees. A request that names any other account is refused.
    /// </summary>
    void OnDelete(Session session, int number, string name, string role, string login, string token)
    {
        var player = session.Me;
        if ((number, name, role) != (player.Thing.Int("AccountID"), player.Thing.Text("Account"), player.Name))
            Answer(false);
        else
            Ask(session, (partner, account) => partner.MayDelete(account, login, token), Answer);

        void Answer(bool agreed)
        {
            if (agreed)
                server.Partner?.Forget(player);
            session.Reply(PayShopCallBack.SC_DELETE_ACCOUNT, number, name, 0, "", agreed ? 1 : 0);
        }
    }

    /// <summary>
    /// Asks the partner. Further requests are ignored until the answer arrives, so that no player can flood the
    /// partner.
    /// </summary>
    void Ask(Session session, Func<IPartner, PartnerAccount, Task<bool>> question, Action<bool> then)
    {
        var player = session.Me;
        if (server.Partner is not { } partner)
            then(false);
        else if (asked.Add(player))
            partner.Ask(player, question, answer =>
            {
                asked.Remove(player);
                then(answer);
            });
    }
}
