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
    /// <summary>The largest number of characters of a result in the log.</summary>
    const int MaxLogged = 200;

    /// <summary>
    /// For each idle client, the id of the question that it must answer, and the expected result of the battle. Null
    /// while there is no question.
    /// </summary>
    readonly Dictionary<Player, (ObjectId Id, string Result)?> idleClients = [];

    /// <summary>The number of questions so far, from which each gets its id.</summary>
    uint questions;

    public void Register(Router router)
    {
        router.On<string>(CS_BATTLE.CS_BATTLE_FREE, (session, version) =>
        {
            if (version == Battles.Version)
                idleClients[session.Me] = null;
            else
                idleClients.Remove(session.Me);
        });
        router.On(CS_BATTLE.CS_BATTLE_BUSY, (session, _) => idleClients.Remove(session.Me));
        router.On(CS_BATTLE.CS_BATTLE_RESET, (session, _) => idleClients.Remove(session.Me));
        router.On(CS_BATTLE.CS_BATTLE_COMPUTE_RESULT, (session, args) =>
        {
            args.Int(); // 1, which stands for a finished battle
            CheckResult(session.Me, args.Id(), args.Text());
        });
    }

    /// <summary>Reports a fault if a client got another result than the server.</summary>
    void CheckResult(Player player, ObjectId id, string result)
    {
        if (idleClients.GetValueOrDefault(player) is not var (lastId, expected) || lastId != id)
            return;
        // Accept only one answer to each question, so that no client can fill the log.
        idleClients[player] = null;
        if (result == expected)
            return;
        var position = result.AsSpan().CommonPrefixLength(expected);
        server.Fault(
            new InvalidOperationException(
                $"a client worked out another battle: from letter {position} on {Shorten(result)} instead of {Shorten(expected)}"
            )
        );

        // Remove line breaks, because a client could use them to imitate other lines of the log.
        string Shorten(string text) =>
            ChatText.Plain(text.Substring(position, Math.Min(MaxLogged, text.Length - position)));
    }

    /// <summary>Asks the player's client to repeat a battle, if it is idle.</summary>
    public void Ask(Player player, BattleOutcome battle, uint seed)
    {
        if (!idleClients.ContainsKey(player) || !server.Sessions.TryGetValue(player, out var session))
            return;
        var id = new ObjectId(Ident: 0, ++questions);
        idleClients[player] = (id, battle.Text);
        session.Reply(
            SC_BATTLE.SC_BATTLE_COMPUTE_REQUEST,
            [
                id,
                .. MessageFormat.ToValues(
                    new BattleToCompute
                    {
                        Attacker = battle.Attacker,
                        Defender = battle.Defender,
                        Terrain = (int)battle.Terrain,
                        Seed = (int)seed,
                        StepTime = Battles.StepTime,
                    }
                ),
            ]
        );
    }
}
