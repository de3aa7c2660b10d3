using Common;
using Server.Wire;
using Server.World;
using static Server.Holdings.Acquaintances;

namespace Server.Features;

/// <summary>Friends, contacts and blocked players.</summary>
sealed class FriendsFeature(LocalServer server) : IFeature
{
    public void Register(Router router)
    {
        On(FriendOrders.CS_FRIEND_REQUEST_ADD_FRIEND, Ask);
        On(FriendOrders.CS_FRIEND_CONFIRM_ADD_FRIEND, (session, other, _) =>
        {
            if (!Has(session.Me, Asking, other))
                return;
            // Friendship goes both ways, so both lists need room. Until then the request stays open.
            if (IsFull(session.Me, Friends) || IsFull(other, Friends))
            {
                if (IsFull(session.Me, Friends))
                    session.Refuse("UIFunc_NoRoom");
                else
                    session.Refuse("UIFunc_NoRoomThere", new WideText(other.Name));
                return;
            }
            RemoveRequest(session.Me, other);
            Remove(session.Me, Blocked, other);
            Add(session.Me, Friends, other);
            Add(other, Friends, session.Me);
            News.Tell(server, other, "UIFunc_NowFriends", session.Me.Name);
        });
        // Only the player who was asked can delete a request. Otherwise the sender could withdraw it and ask again,
        // over and over.
        On(FriendOrders.CS_FRIEND_DELETE_APPLY, (session, other, _) =>
        {
            if (Has(session.Me, Asking, other))
                RemoveRequest(session.Me, other);
        });
        On(FriendOrders.CS_FRIEND_REQUEST_DELETE_FRIEND, (session, other, _) =>
        {
            Remove(session.Me, Friends, other);
            Remove(other, Friends, session.Me);
        });
        On(FriendOrders.CS_FRIEND_ADD_BLACKLIST, (session, other, _) =>
        {
            Enter(session, Blocked, other);
            if (Has(session.Me, Blocked, other))
                Remove(session.Me, Asking, other);
        });
        On(FriendOrders.CS_FRIEND_DELETE_BLACKLIST, (session, other, _) => Remove(session.Me, Blocked, other));
        On(FriendOrders.CS_FRIEND_REQUEST_ADD_CNNTACT, (session, other, _) => Enter(session, Contacts, other));
        On(FriendOrders.CS_FRIEND_REQUEST_DELETE_CNNTACT, (session, other, _) => Remove(session.Me, Contacts, other));
        On(FriendOrders.CS_FRIEND_REQUEST_IS_IN_BLACK, (session, other, _) =>
            session.Reply(
                Has(other, Blocked, session.Me) ? S2CFrienMsg.S2C_MSG_IN_BLACK : S2CFrienMsg.S2C_MSG_NOT_IN_BLACK,
                new WideText(other.Name),
                other.Uid
            )
        );
        server.Events.Listen(GameEvent.Entered, static (player, _, _) => UpdateLists(player));

        void On(Order sub, Action<Session, Player, Args> act) => router.On(sub, (session, args) =>
            {
                if (session.World.PlayerNamed(args.Text()) is not { } other)
                    session.Refuse("UIFunc_Nobody");
                else if (other == session.Me)
                    session.Refuse("UIFunc_Yourself");
                else
                    act(session, other, args);
            });
    }

    static void Enter(Session session, string list, Player other)
    {
        if (Add(session.Me, list, other) is null && !Has(session.Me, list, other))
            session.Refuse(list == Blocked ? "UIFunc_NoRoomIgnored" : "UIFunc_NoRoom");
    }

    /// <summary>
    /// Sends a friend request. Requests from blocked players are dropped, because their client has already told them
    /// that they are blocked.
    /// </summary>
    void Ask(Session session, Player other, Args args)
    {
        var message = args.Text();
        if (Has(other, Blocked, session.Me))
            return;
        if (Has(other, Friends, session.Me))
            session.Refuse("UIFunc_FriendsAlready", new WideText(other.Name));
        else if (Has(other, Asking, session.Me))
            session.Refuse("UIFunc_AskedAlready", new WideText(other.Name));
        else if (Add(other, Asking, session.Me) is not { } row)
            session.Refuse("UIFunc_TooManyAsk", new WideText(other.Name));
        else
        {
            row["message"] = PlayerNames.Cut(ChatText.Plain(message), ChatText.LongestGreeting);
            // Somebody who asks for friendship surely wants to read messages from the other player, so unblock them.
            Remove(session.Me, Blocked, other);
            session.Reply(S2CFrienMsg.Asked, new WideText(other.Name));
            News.TellIfOnline(server, other, "UIFunc_Asks", session.Me.Name);
        }
    }
}
