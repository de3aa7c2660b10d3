using Common;
using Server.World;

namespace Server.Features;

/// <summary>The score of an alliance's war, and what each player has done in it, as clients show them.</summary>
sealed class WarScoreFeature(LocalServer server) : IFeature
{
    /// <summary>The score of a player's war. All values are empty in peace.</summary>
    /// <param name="AttackerHome">The tile of the attacking leader's home.</param>
    readonly record struct WarScore(
        string War,
        int OwnPoints,
        int EnemyPoints,
        int WallDamage,
        int AttackerHome,
        bool HoldsCity
    );

    /// <summary>For each player who has asked about their war, the score that their client knows.</summary>
    readonly Dictionary<Player, WarScore> knownScores = [];

    public void Register(Router router)
    {
        // Clients also ask about fights for a single city, which this server doesn't have.
        router.On(S2CSW_QUERY.S2CSW_QUERY, static (session, _) =>
            session.Reply(S2CSW_QUERY.S2CSW_QUERY, new WarStanding { IsWar = false })
        );
        router.On(S2CSW_QUERY.S2CSW_QUERY_DECL, (session, _) => SendWar(session));
        router.On(S2CSW_QUERY.S2CSW_QUERY_PLAYER_POINT, (session, _) =>
            SendWallDamage(session, Wars.MainOf(session.Me))
        );
        router.On(S2CSW_QUERY.S2CSW_QUERY_PLAYER_POINT_2, (session, _) =>
            SendExploit(session, Wars.MainOf(session.Me))
        );
        router.EverySecond(_ =>
        {
            foreach (var (player, session) in server.Sessions)
                if (knownScores.TryGetValue(player, out var known) && known != GetScore(player))
                    SendWar(session);
        });
    }

    WarScore GetScore(Player player)
    {
        if (Wars.MainOf(player) is not { } war)
            return default;
        var (own, enemy) = GetSides(player, war);
        return new(
            war.Uid,
            Wars.ScoreOf(war, own),
            Wars.ScoreOf(war, enemy),
            Wars.WallDamageOf(war, player),
            GetTile(war, war.Attacker),
            Wars.HoldsCity(server, player, war)
        );
    }

    /// <summary>Returns the ids of the two alliances in a war, beginning with the player's own.</summary>
    static (string Own, string Enemy) GetSides(Player player, War war)
    {
        var attacker = war.Attacker;
        var target = war.Target;
        return attacker == Alliances.Of(player)!.Uid ? (attacker, target) : (target, attacker);
    }

    /// <summary>Sends how the player's war stands and, if there is one, what they have done in it.</summary>
    void SendWar(Session session)
    {
        knownScores[session.Me] = GetScore(session.Me);
        if (Wars.MainOf(session.Me) is not { } war)
        {
            session.Reply(S2CSW_QUERY.S2CSW_QUERY_DECL, new WarStanding { IsWar = false });
            return;
        }
        var (own, enemy) = GetSides(session.Me, war);
        session.Reply(
            S2CSW_QUERY.S2CSW_QUERY_DECL,
            new WarStanding
            {
                IsWar = true,
                Own = Describe(war, own),
                Enemy = Describe(war, enemy),
            }
        );
        SendExploit(session, war);
        SendWallDamage(session, war);
    }

    WarParty Describe(War war, string alliance) =>
        new()
        {
            Alliance = server.World.Find<Alliance>(alliance)?.Name ?? "",
            Tile = GetTile(war, alliance),
            Points = Wars.ScoreOf(war, alliance),
        };

    static void SendExploit(Session session, War? war) =>
        session.Reply(S2CSW_QUERY.S2CSW_QUERY_PLAYER_POINT_2, war is null ? 0 : Wars.ExploitOf(war, session.Me));

    void SendWallDamage(Session session, War? war) =>
        session.Reply(
            S2CSW_QUERY.S2CSW_QUERY_PLAYER_POINT,
            new WarWallDamage
            {
                Damage = war is null ? 0 : Wars.WallDamageOf(war, session.Me),
                HoldsCity = war is not null && Wars.HoldsCity(server, session.Me, war),
            }
        );

    /// <summary>
    /// Returns the tile of an alliance in a war: for the defender the city that it is about, for the attacker the home
    /// of its leader, or 0 if the leader has none.
    /// </summary>
    int GetTile(War war, string alliance)
    {
        if (war.Target == alliance)
            return (int)PackedTile.Pack(war.X, war.Y);
        var leader = server.World.PlayerBy(server.World.Find<Alliance>(alliance)?.Leader ?? "");
        return leader is not null && Cities.HomeOf(leader) is { } home ? (int)PackedTile.Pack(home.X, home.Y) : 0;
    }
}
