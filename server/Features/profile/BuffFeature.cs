using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Buffs on a player or one of their cities. Some work for a limited time, and the player is told when they end. Others
/// are permanent, because they come from the land on which a city stands.
/// </summary>
sealed class BuffFeature(LocalServer server) : IFeature
{
    const int All = (int)QUERYTYPE.ALL;
    const int OnlyBuffs = (int)QUERYTYPE.BUFF;
    const int Effects = (int)QUERYTYPE.EFFECT;
    const int OnPlayer = (int)EFFECT_OBJECT_TYPE.EFFECT_OBJECT_TYPE_PLAYER;
    const int OnCity = (int)EFFECT_OBJECT_TYPE.EFFECT_OBJECT_TYPE_CITY;
    const long SecondsOfHour = 3600;

    public void Register(Router router)
    {
        router.On(C2S_BUFF_SUBMSG.CS_SUB_QUERY_BUFFER, (session, args) =>
            Tell(session, S2C_BUFF_SUBMSG.SC_SUB_QUERY_BUFFER, args.Text(), args.Int(), args.Int())
        );
        server.Events.Listen(GameEvent.Recruited, (player, _, _) => Encourage(player));
        server.Events.Listen(GameEvent.HeroesMoved, (player, _, _) => Encourage(player));
        server.Events.Listen(GameEvent.BuffGained, (player, buff, hours) =>
            Give(player, player.Uid, buff, hours * SecondsOfHour)
        );
        router.EverySecond(now =>
        {
            foreach (var player in server.World.Players)
            foreach (var buff in player.Thing.Table("buff_rec").Rows.Where(row => row.Long("end time") <= now).ToList())
            {
                player.Thing.Table("buff_rec").Remove(buff);
                OnChanged(player, buff.Text("target"));
            }
        });
    }

    /// <param name="target">The uid of the player or of one of their cities.</param>
    /// <param name="buff">The id of a row in the table of buffs. If it is already active, it lasts longer.</param>
    public void Give(Player player, string target, string buff, long seconds)
    {
        var table = player.Thing.Table("buff_rec");
        var row = table.Rows.FirstOrDefault(known => known.Text("target") == target && known.Text("buff") == buff)
            ?? table.Add(("target", target), ("buff", buff), ("end time", server.Clock.Now));
        row["end time"] = row.Long("end time") + seconds;
        OnChanged(player, target);
    }

    /// <summary>
    /// Returns by how much all buffs on a player and one of their cities raise something. 0.1 stands for a tenth.
    /// </summary>
    public double Bonus(Player player, string city, string name) =>
        Working(player, player.Uid)
            .Concat(Working(player, city))
            .SelectMany(Buffs.BonusesOf)
            .Where(bonus => bonus.Name == name)
            .Sum(bonus => bonus.Value) + Buffs.TechnologyBonus(player, name);

    /// <summary>
    /// Updates the bonuses of a city's camps, which come from the buffs on the player and on the city.
    /// </summary>
    public void HelpCamps(Player player, Thing city)
    {
        var bonuses = Working(player, player.Uid)
            .Concat(Working(player, city.Uid))
            .SelectMany(Buffs.BonusesOf)
            .ToLookup(static bonus => bonus.Name, static bonus => bonus.Value);
        foreach (var name in Reserves.Bonuses)
            city[name] = (int)(bonuses[name].Sum() + Buffs.TechnologyBonus(player, name));
    }

    /// <summary>
    /// Updates the bonuses of all heroes, which come from the buffs on the player and on the city where a hero's army
    /// lives. Their number of soldiers also depends on the Command Hall of the main city.
    /// </summary>
    public void Encourage(Player player)
    {
        const string attack = "AtkAdd";
        const string defence = "DefAdd";
        const float tenThousandths = 10_000;
        foreach (var hero in player.Own(Schema.HeroOwner).ToList())
        {
            var city = Armies.Of(player, hero.Text("ArmyUID"))?.Text("CityUID") ?? player.Thing.Text("MainCityUID");
            var buffs = Working(player, player.Uid)
                .Concat(Working(player, city))
                .Where(static buff => Buffs.BonusesOf(buff).Any(static bonus => bonus.Name is attack or defence));
            hero["buffs"] = string.Join(',', buffs.Distinct());
            var more = (float)Bonus(player, city, attack) * tenThousandths;
            var safer = (float)Bonus(player, city, defence) * tenThousandths;
            if (
                (float)hero["AtkMul"] == more
                && (float)hero["DefMul"] == safer
                && hero.Int("SoldierCountMax") == HeroValues.MaxSoldiers(player, hero)
            )
                continue;
            (hero["AtkMul"], hero["DefMul"]) = (more, safer);
            HeroValues.Recalculate(player, hero);
        }
        player.Thing["ArmyPace"] = Buffs.ArmySpeed(player);
        foreach (var army in Armies.Led(player).ToList())
            Armies.UpdateTotals(player, army);
    }

    List<string> Working(Player player, string target)
    {
        var buffs = player
            .Thing.Table("buff_rec")
            .Rows.Where(row => row.Text("target") == target)
            .Select(row => row.Text("buff"));
        var own = target == player.Uid ? Buffs.Of(player) : [];
        return [.. buffs.Concat(OfLand(player, target)).Distinct(), .. own];
    }

    IEnumerable<string> OfLand(Player player, string city)
    {
        if (Cities.Of(player).FirstOrDefault(held => held.Text("city uid") == city) is not { } place)
            return [];
        if (server.Places.LandAt(place.Int("x"), place.Int("y")) is not var (climate, ground))
            return [];
        return new[]
        {
            GameTables.Get("ClimateBuff").Rows.FirstOrDefault(row => row.Int("Climate") == (int)climate)?["BuffID"],
            GameTables.Get("TerrainBuff").Rows.FirstOrDefault(row => row.Int("Terrain") == (int)ground)?["BuffID"],
        }.OfType<string>();
    }

    public void OnChanged(Player player, string target)
    {
        server.Rules.UpdateProduction(player);
        if (server.Sessions.TryGetValue(player, out var session))
            Tell(session, S2C_BUFF_SUBMSG.ON_UPDATE_BUFF, target, target == player.Uid ? OnPlayer : OnCity, OnlyBuffs);
    }

    void Tell(Session session, Answer sub, string target, int kind, int form)
    {
        var owner = session.World.Players.FirstOrDefault(player =>
            player.Uid == target || Cities.Of(player).Any(city => city.Text("city uid") == target)
        );
        var buffs = owner is null ? [] : Working(owner, target);
        // Buffs on a player also work in each of their cities.
        if (owner is not null && target != owner.Uid)
            buffs = [.. buffs, .. Working(owner, owner.Uid)];
        // These buffs only raise taxes and resources. They are listed here, but the bonuses of heroes and camps don't
        // include them.
        if (owner is not null)
            buffs = [.. buffs, .. FamousCities.BuffsOf(server, owner)];
        var effects = buffs
            .SelectMany(buff => Buffs.EffectsOf(buff).Select(effect => (Effect: int.Parse(effect), Buff: buff)))
            .ToList();
        object[] items = form switch
        {
            All => [effects.Count, .. effects.SelectMany(pair => new object[] { pair.Effect, pair.Buff })],
            Effects => [effects.Count, .. effects.Select(pair => (object)pair.Effect)],
            _ => [(long)buffs.Count, .. buffs],
        };
        session.Reply(sub, [target, kind, form, .. items]);
    }
}
