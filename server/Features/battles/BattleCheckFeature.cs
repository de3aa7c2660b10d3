using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>
/// The check of battles by idle clients, which repeat those that the server has already calculated. The server doesn't
/// trust their results, but a difference means that players would watch other battles than they read about in their
/// reports.
/// </summary>
sealed class BattleCheckFeature(LocalServer server) : IFeature
{
    const int MostLogged = 200;

    /// <summary>For each idle client, the id of its last question and the expected result.</summary>
    readonly Dictionary<Player, (ObjectId Id, string Expected)> free = [];

    uint asked;

    public void Register(Router router)
    {
        On(CS_BATTLE.CS_BATTLE_FREE, (session, args) =>
        {
            if (args.Text() == Battles.Version)
                free[session.Me] = default;
            else
                free.Remove(session.Me);
        });
        On(CS_BATTLE.CS_BATTLE_BUSY, (session, _) => free.Remove(session.Me));
        On(CS_BATTLE.CS_BATTLE_RESET, (session, _) => free.Remove(session.Me));
        On(CS_BATTLE.CS_BATTLE_COMPUTE_RESULT, (session, args) =>
        {
            args.Int();
            var id = args.Id();
            var text = args.Text();
            if (free.GetValueOrDefault(session.Me) is not (var last, { } expected) || last != id)
                return;
            // Accept only one answer to each question, so that no client can fill the log.
            free[session.Me] = default;
            if (text == expected)
                return;
            var at = text.AsSpan().CommonPrefixLength(expected);
            server.Fault(
                new InvalidOperationException(
                    $"a client worked out another battle: from letter {at} on {Shown(text, at)} instead of {Shown(expected, at)}"
                )
            );
        });

        static string Shown(string text, int from) => text.Substring(from, Math.Min(MostLogged, text.Length - from));

        void On(Order what, Handler heard) => router.On(what, heard);
    }

    public void Ask(Player player, BattleOutcome battle, uint seed)
    {
        if (!free.ContainsKey(player) || !server.Sessions.TryGetValue(player, out var session))
            return;
        var id = new ObjectId(0, ++asked);
        free[player] = (id, battle.Text);
        session.Reply(
            SC_BATTLE.SC_BATTLE_COMPUTE_REQUEST,
            id,
            battle.Attacker,
            battle.Defender,
            (int)battle.Terrain,
            (int)seed,
            Battles.StepTime
        );
    }
}
