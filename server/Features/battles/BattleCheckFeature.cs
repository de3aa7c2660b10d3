using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>
/// Clients that watch no battle work out battles for the server. It never takes their word for one: they work out again what it has fought
/// itself, and when they come to another end, players would watch other battles than those that they read of.
/// </summary>
sealed class BattleCheckFeature(LocalServer server) : IFeature
{
    const int Free = 0, Busy = 1, Result = 2, Reset = 3, Compute = 2;
    const int MostShown = 200;

    /// <summary>What each free client was asked last, and what must come out.</summary>
    readonly Dictionary<Player, (ObjectId Id, string Expected)> free = [];
    uint asked;

    public void Register(Router router)
    {
        On(Free, (session, args) =>
        {
            if (args.Text() == Battles.Version) free[session.Me] = default;
            else free.Remove(session.Me);
        });
        On(Busy, (session, _) => free.Remove(session.Me));
        On(Reset, (session, _) => free.Remove(session.Me));
        On(Result, (session, args) =>
        {
            args.Int();
            var (id, text) = (args.Id(), args.Text());
            if (free.GetValueOrDefault(session.Me) is not (var last, { } expected) || last != id) return;
            // One answer to each question: nobody fills the log with others.
            free[session.Me] = default;
            if (text == expected) return;
            var at = text.AsSpan().CommonPrefixLength(expected);
            server.Fault(new InvalidOperationException(
                $"a client worked out another battle: from letter {at} on {Shown(text, at)} instead of {Shown(expected, at)}"));
        });

        static string Shown(string text, int from) => text.Substring(from, Math.Min(MostShown, text.Length - from));

        void On(int what, Handler heard) => router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_CLIENTFIGHT, what, heard);
    }

    public void Ask(Player player, BattleOutcome battle, uint seed)
    {
        if (!free.ContainsKey(player) || !server.Sessions.TryGetValue(player, out var session)) return;
        var id = new ObjectId(0, ++asked);
        free[player] = (id, battle.Text);
        session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_CLIENTFIGHT, Compute, id, battle.Attacker, battle.Defender,
            (int)battle.Terrain, (int)seed, Battles.StepTime);
    }
}
