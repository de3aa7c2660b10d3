using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Tells clients through which provinces their alliance can march. Clients calculate the routes of marches themselves
/// and must get the same result as the server, so they are told of every change immediately.
/// </summary>
sealed class OpenPassagesFeature(LocalServer server) : IFeature
{
    static readonly Passages noPassages = new([], [], []);

    /// <summary>
    /// The provinces through which all members of an alliance can pass. The object is only replaced after a change, so
    /// that comparing the references is enough to find the clients that must be told.
    /// </summary>
    /// <param name="freeProvinces">Provinces whose famous city has no holder, except those that the era opens to
    /// all players anyway.</param>
    sealed class Knowledge(Passages passages, int era, HashSet<int> freeProvinces)
    {
        public Passages Passages => passages;
        public int Era => era;
        public HashSet<int> FreeProvinces => freeProvinces;
    }

    /// <summary>The data that was last sent to each player who is online.</summary>
    readonly Dictionary<Player, Knowledge> knownToPlayers = [];

    /// <summary>
    /// The data that was last sent to each alliance, by its name. Players without an alliance have an empty name.
    /// </summary>
    Dictionary<string, Knowledge> knownToAlliances = [];

    public void Register(Router router)
    {
        router.On(AllianceOrders.CS_GUILD_REQUEST_GUILD_PART_REGION_ROUTE, (session, _) =>
            SendProvinces(
                session,
                AllianceAnswers.SC_GUILD_REQUEST_GUILD_PART_REGION_ROUTE,
                Passages.Of(server, Alliances.Of(session.Me)).Bases
            )
        );
        router.On(MarchOrders.CS_MSG_GUILD_PASS_INFO, (session, _) =>
            SendProvinces(
                session,
                MarchAnswers.SC_MSG_GUILD_PASS_INFO,
                Passages.Of(server, Alliances.Of(session.Me)).HeldOrBought
            )
        );
        server.Events.Listen(GameEvent.Left, (player, _, _) => knownToPlayers.Remove(player));
        router.EverySecond(_ => SendChanges());
    }

    static void SendProvinces(Session session, Answer answer, IEnumerable<int> provinces) =>
        session.Reply(answer, new ProvinceList { Provinces = [.. provinces] });

    void SendChanges()
    {
        var newKnowledge = new Dictionary<string, Knowledge>();
        foreach (var (player, session) in server.Sessions)
        {
            var alliance = player.Role.GuildName;
            if (!newKnowledge.TryGetValue(alliance, out var knowledge))
            {
                knowledge = KnowledgeOf(alliance, Passages.Of(server, Alliances.Of(player)));
                newKnowledge[alliance] = knowledge;
            }
            var oldKnowledge = knownToPlayers.GetValueOrDefault(player);
            if (oldKnowledge == knowledge)
                continue;
            knownToPlayers[player] = knowledge;
            SendChanges(session, oldKnowledge?.Passages ?? noPassages, knowledge.Passages);
            UpdateFreeProvinces(session, knowledge.FreeProvinces);
        }
        knownToAlliances = newKnowledge;
    }

    Knowledge KnowledgeOf(string alliance, Passages passages)
    {
        var era = Eras.Now(server.World);
        if (
            knownToAlliances.TryGetValue(alliance, out var known)
            && known.Era == era
            && known.Passages.IsSame(passages)
        )
            return known;
        var provinces = server.Places.Realm?.FamousCities.Keys ?? [];
        return new(
            passages,
            era,
            [.. provinces.Where(province => !passages.Taken.Contains(province) && !server.Roads.IsOpenByEra(province))]
        );
    }

    static void SendChanges(Session session, Passages before, Passages after)
    {
        SendIfAny(MarchAnswers.SC_MSG_GUILD_ADD_PASS, after.HeldOrBought.Except(before.HeldOrBought));
        SendIfAny(MarchAnswers.SC_MSG_GUILD_DEL_PASS, before.HeldOrBought.Except(after.HeldOrBought));
        SendIfAny(AllianceAnswers.SC_GUILD_REQUEST_GUILD_PART_REGION_ROUTE, after.Bases.Except(before.Bases));
        SendIfAny(AllianceAnswers.SC_GUILD_REMOVE_GUILD_PART_REGION_ROUTE, before.Bases.Except(after.Bases));

        void SendIfAny(Answer answer, IEnumerable<int> provinces)
        {
            if (provinces.Any())
                SendProvinces(session, answer, provinces);
        }
    }

    static void UpdateFreeProvinces(Session session, HashSet<int> freeProvinces)
    {
        var listedProvinces = session.Role.FreeProvinces;
        var missingProvinces = freeProvinces.ToHashSet();
        foreach (var listed in listedProvinces.ToList())
            if (!missingProvinces.Remove(listed.RegionId))
                listedProvinces.Remove(listed);
        foreach (var province in missingProvinces)
            listedProvinces.Add(new() { RegionId = province });
    }
}
