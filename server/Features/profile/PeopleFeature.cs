/*
 * Keeps four lists per player as tables on the player's own record: friends, unanswered friend
 * requests, contacts and blocked people. Each order names another player. The local On in Register
 * turns that name into a Player, refuses unknown names and the sender's own, and only then runs
 * the handler. Handlers change the lists through Has, IsFull, Add and Remove, which find a person
 * by uid, so a list holds nobody twice. Friendship is stored as two rows, one on each side, while
 * the other lists concern only their owner.
 */
using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>Friends, contacts, and those whom a player does not want to hear.</summary>
sealed class PeopleFeature : IFeature
{
    const int AskFriend = 2, Accept = 3, Refuse = 4, DropFriend = 5, Block = 6, Unblock = 7, Remember = 11, Forget = 12, AmIBlocked = 13;
    const int Blocked = 0, Heard = 1;
    const string Friends = "friend_rec", Asking = "friend_apply_rec", Contacts = "contact_rec", BlackList = "blacklist_rec";
    /// <summary>
    /// MostPeople limits each list separately, so a full list of contacts doesn't stop new friends.
    /// </summary>
    const int MostPeople = 200, LongestMessage = 60;

    public void Register(Router router)
    {
        On(AskFriend, (session, other, args) =>
        {
            // The message can be read here because On has already taken the name, which comes
            // first in the arguments.
            var message = args.Text();
            // Both checks look at the other player's lists, and the sender isn't told why nothing
            // happens.
            if (Has(other, BlackList, session.Me) || Has(other, Friends, session.Me)) return;
            // A repeated request keeps its first message, because Add returns null for somebody
            // who is already in the list.
            if (Add(other, Asking, session.Me) is { } row) row["message"] = message.Length > LongestMessage ? message[..LongestMessage] : message;
        });
        On(Accept, (session, other, _) =>
        {
            // Without this check, a player could become the friend of somebody who never asked.
            if (!Has(session.Me, Asking, other)) return;
            // Friends are friends on both sides; the question stays until there is room.
            if (IsFull(session.Me, Friends) || IsFull(other, Friends))
            {
                session.Refuse("UIFunc_NoRoom");
                return;
            }
            // Both lists were checked for room above, so neither Add can fail for lack of it and
            // leave a one-sided friendship.
            Remove(session.Me, Asking, other);
            Add(session.Me, Friends, other);
            Add(other, Friends, session.Me);
        });
        On(Refuse, (session, other, _) => Remove(session.Me, Asking, other));
        On(DropFriend, (session, other, _) =>
        {
            Remove(session.Me, Friends, other);
            Remove(other, Friends, session.Me);
        });
        On(Block, (session, other, _) => Add(session.Me, BlackList, other));
        On(Unblock, (session, other, _) => Remove(session.Me, BlackList, other));
        On(Remember, (session, other, _) => Add(session.Me, Contacts, other));
        On(Forget, (session, other, _) => Remove(session.Me, Contacts, other));
        // Looks in the other player's blacklist, not the sender's.
        On(AmIBlocked, (session, other, _) =>
            session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_FRIEND, Has(other, BlackList, session.Me) ? Blocked : Heard, new WideText(other.Name), other.Uid));

        void On(int sub, Action<Session, Player, Args> act) => router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_FRIEND, sub, (session, args) =>
        {
            if (session.World.PlayerNamed(args.Text()) is not { } other) session.Refuse("UIFunc_Nobody");
            else if (other == session.Me) session.Refuse("UIFunc_Yourself");
            else act(session, other, args);
        });
    }

    /// <summary>Everybody who knows him reads his new name.</summary>
    public void Renamed(Player person)
    {
        foreach (var other in person.World.Players)
            foreach (var list in (string[])[Friends, BlackList, Contacts])
                if (other.Thing.Table(list).RowBy("player uid", person.Uid) is { } row) row["player name"] = person.Name;
    }

    static bool Has(Player owner, string list, Player person) => owner.Thing.Table(list).RowBy("player uid", person.Uid) != null;

    static bool IsFull(Player owner, string list) => owner.Thing.Table(list).Rows.Count >= MostPeople;

    /// <summary>Null when he is there already, or when the list is full.</summary>
    static Row? Add(Player owner, string list, Player person)
    {
        var table = owner.Thing.Table(list);
        // The name, alliance and portrait are copied as they are now. Renamed later refreshes only
        // the name.
        return Has(owner, list, person) || IsFull(owner, list) ? null : table.Add(("player uid", person.Uid), ("player name", person.Name),
            ("alliance name", person.Thing.Text("GuildName")), ("portrait", person.Thing.Int("PhotoID")));
    }

    static bool Remove(Player owner, string list, Player person)
    {
        // A missing row is no error, so handlers can remove without checking first.
        if (owner.Thing.Table(list).RowBy("player uid", person.Uid) is not { } row) return false;
        owner.Thing.Table(list).Remove(row);
        return true;
    }
}
