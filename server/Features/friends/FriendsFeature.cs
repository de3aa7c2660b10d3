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
        On(FriendOrders.CS_FRIEND_REQUEST_ADD_FRIEND, OnRequest);
        On(FriendOrders.CS_FRIEND_CONFIRM_ADD_FRIEND, (session, other, _) => OnAccept(session, other));
        On(FriendOrders.CS_FRIEND_DELETE_APPLY, static (session, other, _) => OnDecline(session, other));
        On(FriendOrders.CS_FRIEND_REQUEST_DELETE_FRIEND, static (session, other, _) =>
        {
            Remove(session.Me, Friends, other);
            Remove(other, Friends, session.Me);
        });
        On(FriendOrders.CS_FRIEND_ADD_BLACKLIST, static (session, other, _) => OnBlock(session, other));
        On(FriendOrders.CS_FRIEND_DELETE_BLACKLIST, static (session, other, _) => Remove(session.Me, Blocked, other));
        On(FriendOrders.CS_FRIEND_REQUEST_IS_IN_BLACK, static (session, other, _) =>
            session.Reply(
                Has(other, Blocked, session.Me) ? S2CFrienMsg.S2C_MSG_IN_BLACK : S2CFrienMsg.S2C_MSG_NOT_IN_BLACK,
                new WideText(other.Name),
                other.Uid
            )
        );
        On(FriendOrders.CS_FRIEND_REQUEST_ADD_CNNTACT, static (session, other, _) =>
        {
            if (!TryAdd(session.Me, Contacts, other))
                session.Refuse("UIFunc_NoRoom");
        });
        On(FriendOrders.CS_FRIEND_REQUEST_DELETE_CNNTACT, static (session, other, _) =>
            Remove(session.Me, Contacts, other)
        );
        server.Events.Listen(GameEvent.Entered, static (player, _, _) => UpdateLists(player));

        // All these orders begin with the name of the other player.
        void On(FriendOrders order, Action<Session, Player, Args> handler) => router.On(order, (session, args) =>
            {
                if (session.World.PlayerNamed(args.Text()) is not { } other)
                    session.Refuse("UIFunc_Nobody");
                else if (other == session.Me)
                    session.Refuse("UIFunc_Yourself");
                else
                    handler(session, other, args);
            });
    }

    /// <summary>Adds somebody to a list. Returns false if it is full.</summary>
    static bool TryAdd(Player owner, string list, Player person)
    {
        Add(owner, list, person);
        return Has(owner, list, person);
    }

    static void OnBlock(Session session, Player other)
    {
        if (TryAdd(session.Me, Blocked, other))
            Remove(session.Me, Asking, other);
        else
            session.Refuse("UIFunc_NoRoomIgnored");
    }

    /// <summary>
    /// Delivers a friend request. Requests to players who have blocked the sender are dropped without a message,
    /// because the sender's client has already told them that they are blocked.
    /// </summary>
    void OnRequest(Session session, Player other, Args args)
    {
        var message = args.Text();
        if (Has(other, Blocked, session.Me))
            return;
        if (Has(other, Friends, session.Me))
            session.Refuse("UIFunc_FriendsAlready", new WideText(other.Name));
        else if (Has(other, Asking, session.Me))
            session.Refuse("UIFunc_AskedAlready", new WideText(other.Name));
        else if (Add(other, Asking, session.Me) is not { } request)
            session.Refuse("UIFunc_TooManyAsk", new WideText(other.Name));
        else
        {
            request["message"] = PlayerNames.Cut(ChatText.Plain(message), ChatText.LongestGreeting);
            // Somebody who asks for friendship surely wants to read messages from the other player, so unblock them.
            Remove(session.Me, Blocked, other);
            session.Reply(S2CFrienMsg.Asked, new WideText(other.Name));
            News.TellIfOnline(server, other, "UIFunc_Asks", session.Me.Name);
        }
    }

    void OnAccept(Session session, Player other)
    {
        if (!Has(session.Me, Asking, other))
            return;
        // Friendship goes both ways, so both lists need room. Until then the request stays open.
        if (IsFull(session.Me, Friends))
            session.Refuse("UIFunc_NoRoom");
        else if (IsFull(other, Friends))
            session.Refuse("UIFunc_NoRoomThere", new WideText(other.Name));
        else
        {
            RemoveRequest(session.Me, other);
            Remove(session.Me, Blocked, other);
            Add(session.Me, Friends, other);
            Add(other, Friends, session.Me);
            News.Tell(server, other, "UIFunc_NowFriends", session.Me.Name);
        }
    }

    /// <summary>
    /// Deletes a request, if the player is the one who was asked. Otherwise the sender could withdraw it and ask again,
    /// over and over.
    /// </summary>
    static void OnDecline(Session session, Player other)
    {
        if (Has(session.Me, Asking, other))
            RemoveRequest(session.Me, other);
    }
}
