using Common;
using Server.World;
using static Server.Holdings.Acquaintances;

namespace Server.Features;

/// <summary>Friends, contacts and blocked players.</summary>
sealed class FriendsFeature(LocalServer server) : IFeature
{
    public void Register(Router router)
    {
        router.On<FriendRequest>(FriendOrders.CS_FRIEND_REQUEST_ADD_FRIEND, (session, request) =>
        {
            if (FindOther(session, request.Player) is { } other)
                OnRequest(session, other, request.Greeting);
        });
        On(FriendOrders.CS_FRIEND_CONFIRM_ADD_FRIEND, OnAccept);
        On(FriendOrders.CS_FRIEND_DELETE_APPLY, OnDecline);
        On(FriendOrders.CS_FRIEND_REQUEST_DELETE_FRIEND, OnEndFriendship);
        On(FriendOrders.CS_FRIEND_ADD_BLACKLIST, OnBlock);
        On(FriendOrders.CS_FRIEND_DELETE_BLACKLIST, static (session, other) =>
            Remove(session.Role.BlockedPlayers, other)
        );
        router.On<AskIfBlocked>(FriendOrders.CS_FRIEND_REQUEST_IS_IN_BLACK, static (session, question) =>
        {
            if (FindOther(session, question.Player) is { } other)
                TellIfBlocked(session, other);
        });
        On(FriendOrders.CS_FRIEND_REQUEST_ADD_CNNTACT, OnAddContact);
        On(FriendOrders.CS_FRIEND_REQUEST_DELETE_CNNTACT, static (session, other) =>
            Remove(session.Role.Contacts, other)
        );
        server.Events.Listen(GameEvent.Entered, static (player, _, _) => UpdateLists(player));

        // Registers for an order that contains only the name of the other player.
        void On(FriendOrders order, Action<Session, Player> handler) => router.On<string>(order, (session, name) =>
            {
                if (FindOther(session, name) is { } other)
                    handler(session, other);
            });
    }

    /// <summary>
    /// Returns the player with this name. If there is none, or the name is the player's own, tells the player so and
    /// returns null.
    /// </summary>
    static Player? FindOther(Session session, string name)
    {
        var other = session.World.PlayerNamed(name);
        if (other is null)
            session.Refuse(PlayerNames.NotFound);
        else if (other == session.Me)
            session.Refuse("UIFunc_Yourself");
        else
            return other;
        return null;
    }

    static void OnEndFriendship(Session session, Player other)
    {
        Remove(session.Role.Friends, other);
        Remove(other.Role.Friends, session.Me);
    }

    static void OnAddContact(Session session, Player other)
    {
        if (Add(session.Role.Contacts, other) is null)
            session.Refuse("UIFunc_NoRoom");
    }

    /// <summary>Tells a player whether another one has blocked them.</summary>
    static void TellIfBlocked(Session session, Player other) =>
        session.Reply(
            Has(other.Role.BlockedPlayers, session.Me)
                ? S2CFrienMsg.S2C_MSG_IN_BLACK
                : S2CFrienMsg.S2C_MSG_NOT_IN_BLACK,
            new AskedPlayer { Name = other.Name, Id = other.Uid }
        );

    /// <summary>
    /// Blocks a player: from now on, the server drops their private messages and friend requests, and the client hides
    /// what they write in the chat. They can still be a friend or a contact.
    /// </summary>
    static void OnBlock(Session session, Player other)
    {
        if (Add(session.Role.BlockedPlayers, other) is null)
            session.Refuse("UIFunc_NoRoomIgnored");
        else
            Remove(session.Role.FriendRequests, other);
    }

    /// <summary>
    /// Delivers a friend request. Requests to players who have blocked the sender are dropped without a message,
    /// because the sender's client has already told them that they are blocked.
    /// </summary>
    void OnRequest(Session session, Player other, string greeting)
    {
        if (Has(other.Role.BlockedPlayers, session.Me))
            return;
        if (Has(other.Role.Friends, session.Me))
            session.Refuse("UIFunc_FriendsAlready", new WideText(other.Name));
        else if (Has(other.Role.FriendRequests, session.Me))
            session.Refuse("UIFunc_AskedAlready", new WideText(other.Name));
        else if (Add(other.Role.FriendRequests, session.Me) is not { } request)
            session.Refuse("UIFunc_TooManyAsk", new WideText(other.Name));
        else
        {
            request.Message = PlayerNames.Cut(ChatText.Plain(greeting), ChatText.LongestGreeting);
            // A player who asks for friendship surely wants to read messages from the other player, so unblock them.
            Remove(session.Role.BlockedPlayers, other);
            session.Reply(S2CFrienMsg.Asked, new WideText(other.Name));
            News.TellIfOnline(server, other, "UIFunc_Asks", session.Me.Name);
        }
    }

    void OnAccept(Session session, Player other)
    {
        if (!Has(session.Role.FriendRequests, other))
            return;
        // The other player can have blocked this one after the request.
        if (Has(other.Role.BlockedPlayers, session.Me))
            session.Refuse("UIFunc1008"); // "This player has blocked you."
        // Friendship goes both ways, so both lists need room. Until then the request stays open.
        else if (IsFull(session.Role.Friends))
            session.Refuse("UIFunc_NoRoom");
        else if (IsFull(other.Role.Friends))
            session.Refuse("UIFunc_NoRoomThere", new WideText(other.Name));
        else
        {
            RemoveRequest(session.Me, other);
            Remove(session.Role.BlockedPlayers, other);
            Add(session.Role.Friends, other);
            Add(other.Role.Friends, session.Me);
            News.Tell(server, other, "UIFunc_NowFriends", session.Me.Name);
        }
    }

    /// <summary>
    /// Deletes a request, if the player is the one who was asked. Otherwise the sender could withdraw it and ask again,
    /// over and over.
    /// </summary>
    static void OnDecline(Session session, Player other)
    {
        if (Has(session.Role.FriendRequests, other))
            RemoveRequest(session.Me, other);
    }
}
