using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// What works on a player or one of his cities: for a while, until the player hears that it ended, or for ever by the land that
/// a city stands on.
/// </summary>
sealed class BuffFeature(LocalServer server) : IFeature
{
    const int All = 0, OnlyBuffs = 1, Effects = 2;
    const int OnPlayer = 0, OnCity = 1;
    const long SecondsOfHour = 3600;

    public void Register(Router router)
    {
        router.On(C2S_BUFF_SUBMSG.CS_SUB_QUERY_BUFFER, (session, args) =>
            Tell(session, S2C_BUFF_SUBMSG.SC_SUB_QUERY_BUFFER, args.Text(), args.Int(), args.Int()));
        server.Events.Listen(GameEvent.Recruited, (player, _, _) => Encourage(player));
        server.Events.Listen(GameEvent.HeroesMoved, (player, _, _) => Encourage(player));
        server.Events.Listen(GameEvent.BuffGained, (player, buff, hours) => Give(player, player.Uid, buff, hours * SecondsOfHour));
        router.EverySecond(now =>
        {
            foreach (var player in server.World.Players)
                foreach (var buff in player.Thing.Table("buff_rec").Rows.Where(row => row.Long("end time") <= now).ToList())
                {
                    player.Thing.Table("buff_rec").Remove(buff);
                    Changed(player, buff.Text("target"));
                }
        });
    }

    /// <param name="target">The player's own uid or that of a city.</param>
    /// <param name="buff">A row of the table of buffs. One that works already lasts longer.</param>
    public void Give(Player player, string target, string buff, long seconds)
    {
        var table = player.Thing.Table("buff_rec");
        var row = table.Rows.FirstOrDefault(known => known.Text("target") == target && known.Text("buff") == buff)
            ?? table.Add(("target", target), ("buff", buff), ("end time", server.Clock.Now));
        row["end time"] = row.Long("end time") + seconds;
        Changed(player, target);
    }

    /// <summary>By how much the buffs on a player and on this city of his raise something, as 0.1 for a tenth.</summary>
    public double Bonus(Player player, string city, string name) =>
        Working(player, player.Uid).Concat(Working(player, city)).SelectMany(Buffs.BonusesOf).Where(bonus => bonus.Name == name).Sum(bonus => bonus.Value)
        + Buffs.OfScholars(player, name);

    /// <summary>What works on a player and on this city works on the camps there.</summary>
    public void HelpCamps(Player player, Thing city)
    {
        var bonuses = Working(player, player.Uid).Concat(Working(player, city.Uid)).SelectMany(Buffs.BonusesOf)
            .ToLookup(static bonus => bonus.Name, static bonus => bonus.Value);
        foreach (var name in Reserves.Bonuses) city[name] = (int)(bonuses[name].Sum() + Buffs.OfScholars(player, name));
    }

    /// <summary>
    /// What works on a player and on the city that a hero's army lives in counts for the hero as well; the Command Hall of the main city says
    /// how many soldiers he leads.
    /// </summary>
    public void Encourage(Player player)
    {
        const string attack = "AtkAdd", defence = "DefAdd";
        const float tenThousandths = 10_000;
        foreach (var hero in player.Own(Schema.HeroOwner).ToList())
        {
            var city = Armies.Of(player, hero.Text("ArmyUID"))?.Text("CityUID") ?? player.Thing.Text("MainCityUID");
            var buffs = Working(player, player.Uid).Concat(Working(player, city))
                .Where(static buff => Buffs.BonusesOf(buff).Any(static bonus => bonus.Name is attack or defence));
            hero["buffs"] = string.Join(',', buffs.Distinct());
            var (more, safer) = ((float)Bonus(player, city, attack) * tenThousandths, (float)Bonus(player, city, defence) * tenThousandths);
            if ((float)hero["AtkMul"] == more && (float)hero["DefMul"] == safer && hero.Int("SoldierCountMax") == HeroValues.MostSoldiers(player, hero)) continue;
            (hero["AtkMul"], hero["DefMul"]) = (more, safer);
            HeroValues.Reckon(player, hero);
        }
        player.Thing["ArmyPace"] = Buffs.Pace(player);
        foreach (var army in Armies.Led(player).ToList()) Armies.Recount(player, army);
    }

    List<string> Working(Player player, string target)
    {
        var buffs = player.Thing.Table("buff_rec").Rows.Where(row => row.Text("target") == target).Select(row => row.Text("buff"));
        var own = target == player.Uid ? Buffs.Of(player) : [];
        return [.. buffs.Concat(OfLand(player, target)).Distinct(), .. own];
    }

    IEnumerable<string> OfLand(Player player, string city)
    {
        if (Cities.Of(player).FirstOrDefault(held => held.Text("city uid") == city) is not { } place) return [];
        if (server.Places.LandAt(place.Int("x"), place.Int("y")) is not var (climate, ground)) return [];
        return new[]
        {
            GameTables.Get("ClimateBuff").Rows.FirstOrDefault(row => row.Int("Climate") == (int)climate)?["BuffID"],
            GameTables.Get("TerrainBuff").Rows.FirstOrDefault(row => row.Int("Terrain") == (int)ground)?["BuffID"],
        }.OfType<string>();
    }

    public void Changed(Player player, string target)
    {
        server.Rules.Recount(player);
        if (server.Sessions.TryGetValue(player, out var session)) Tell(session, S2C_BUFF_SUBMSG.ON_UPDATE_BUFF, target, target == player.Uid ? OnPlayer : OnCity, OnlyBuffs);
    }

    void Tell(Session session, Answer sub, string target, int kind, int form)
    {
        var owner = session.World.Players.FirstOrDefault(player => player.Uid == target || Cities.Of(player).Any(city => city.Text("city uid") == target));
        var buffs = owner is null ? [] : Working(owner, target);
        // What helps a lord helps in each of his cities.
        if (owner is not null && target != owner.Uid) buffs = [.. buffs, .. Working(owner, owner.Uid)];
        // These bring taxes and resources alone: nobody's heroes or camps ask for them.
        if (owner is not null) buffs = [.. buffs, .. FamousCities.BuffsOf(server, owner)];
        var effects = buffs.SelectMany(buff => Buffs.EffectsOf(buff).Select(effect => (Effect: int.Parse(effect), Buff: buff))).ToList();
        object[] items = form switch
        {
            All => [effects.Count, .. effects.SelectMany(pair => new object[] { pair.Effect, pair.Buff })],
            Effects => [effects.Count, .. effects.Select(pair => (object)pair.Effect)],
            _ => [(long)buffs.Count, .. buffs],
        };
        session.Reply(sub, [target, kind, form, .. items]);
    }
}
