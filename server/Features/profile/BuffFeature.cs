using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Buffs on a player or one of their cities. Some work for a limited time, and the player is told when they end. Others
/// are permanent, for example those of the land on which a city stands.
/// </summary>
sealed class BuffFeature(LocalServer server) : IFeature
{
    const long SecondsOfHour = 3600;

    public void Register(Router router)
    {
        router.On<BuffQuestion>(C2S_BUFF_SUBMSG.CS_SUB_QUERY_BUFFER, (session, question) =>
            session.Reply(S2C_BUFF_SUBMSG.SC_SUB_QUERY_BUFFER, ListBuffs(question))
        );
        server.Events.Listen(GameEvent.Recruited, (player, _, _) => UpdateHeroes(player));
        server.Events.Listen(GameEvent.HeroesMoved, (player, _, _) => UpdateHeroes(player));
        server.Events.Listen(GameEvent.BuffGained, (player, buff, hours) =>
            Give(player, player.Uid, buff, hours * SecondsOfHour)
        );
        router.EverySecond(now =>
        {
            foreach (var player in server.World.Players)
            foreach (var buff in player.Role.Buffs.Where(buff => buff.EndTime <= now).ToList())
            {
                player.Role.Buffs.Remove(buff);
                OnChanged(player, buff.Target);
            }
        });
    }

    /// <param name="target">The uid of the player or of one of their cities.</param>
    /// <param name="buff">The id of a row in the table of buffs. If it is already active, it lasts longer.</param>
    public void Give(Player player, string target, string buff, long seconds)
    {
        var buffs = player.Role.Buffs;
        var givenBuff = buffs.Find(given => given.Target == target && given.Buff == buff)
            ?? buffs.Add(
                new()
                {
                    Target = target,
                    Buff = buff,
                    EndTime = server.Clock.Now,
                }
            );
        givenBuff.EndTime += seconds;
        OnChanged(player, target);
    }

    /// <summary>
    /// Returns by how much technologies and all buffs on a player and one of their cities raise a value.
    /// </summary>
    /// <inheritdoc cref="Buffs.Total"/>
    public double Bonus(Player player, string city, string name) =>
        Buffs.Total(player, BonusesOfBuffs(player, city), name);

    /// <summary>Returns the bonuses of all buffs on a player and one of their cities.</summary>
    IEnumerable<(string Name, double Value)> BonusesOfBuffs(Player player, string city) =>
        ActiveBuffs(player, player.Uid).Concat(ActiveBuffs(player, city)).SelectMany(Buffs.BonusesOf);

    /// <summary>
    /// Updates the bonuses of a city's camps, which come from technologies and from the buffs on the player and on the
    /// city.
    /// </summary>
    public void UpdateCamps(Player player, City city)
    {
        var bonuses = BonusesOfBuffs(player, city.Uid).ToList();
        foreach (var name in Camps.Bonuses)
            city[name] = (int)Buffs.Total(player, bonuses, name);
    }

    /// <summary>Updates what buffs and technologies change about the player's heroes and armies.</summary>
    public void UpdateHeroes(Player player)
    {
        foreach (var hero in player.Own<Hero>().ToList())
            UpdateHero(player, hero);
        player.Role.ArmyPace = Buffs.ArmySpeed(player);
        foreach (var army in Armies.Led(player).ToList())
            Armies.UpdateTotals(player, army);
    }

    /// <summary>
    /// Updates the bonuses of a hero, which come from technologies and from the buffs on the player and on a city: that
    /// of the hero's army, or the main city. The number of soldiers also depends on the Command Hall of the main city.
    /// </summary>
    void UpdateHero(Player player, Hero hero)
    {
        const string attack = "AtkAdd";
        const string defence = "DefAdd";
        const float tenThousandths = 10_000;
        var city = Armies.Of(player, hero.ArmyUID)?.CityUID ?? player.Role.MainCityUID;
        var buffs = ActiveBuffs(player, player.Uid)
            .Concat(ActiveBuffs(player, city))
            .Where(static buff => Buffs.BonusesOf(buff).Any(static bonus => bonus.Name is attack or defence));
        hero.Buffs = string.Join(',', buffs.Distinct());
        var attackBonus = (float)Bonus(player, city, attack) * tenThousandths;
        var defenceBonus = (float)Bonus(player, city, defence) * tenThousandths;
        if (
            hero.AtkMul == attackBonus
            && hero.DefMul == defenceBonus
            && hero.SoldierCountMax == HeroValues.MaxSoldiers(player, hero)
        )
            return;
        hero.AtkMul = attackBonus;
        hero.DefMul = defenceBonus;
        HeroValues.Recalculate(player, hero);
    }

    /// <summary>Returns the buffs that were given to a player or a city, and those that they always have.</summary>
    List<string> ActiveBuffs(Player player, string target)
    {
        var givenBuffs = player.Role.Buffs.Where(given => given.Target == target).Select(static given => given.Buff);
        var permanentBuffs = target == player.Uid ? Buffs.Of(player) : [];
        return [.. givenBuffs.Concat(BuffsOfLand(player, target)).Distinct(), .. permanentBuffs];
    }

    /// <summary>Returns the buffs of the climate and the ground on which a city stands.</summary>
    IEnumerable<string> BuffsOfLand(Player player, string cityUid)
    {
        if (Cities.Of(player, cityUid) is not { } city)
            return [];
        if (server.Places.LandAt(city.X, city.Y) is not var (climate, ground))
            return [];
        var buffOfClimate = GameTables.Get<ClimateBuffConfig>().Rows.FirstOrDefault(row => row.Climate == climate);
        var buffOfGround = GameTables.Get<TerrainBuffConfig>().Rows.FirstOrDefault(row => row.Terrain == ground);
        return new string?[] { buffOfClimate?.BuffID, buffOfGround?.BuffID }.OfType<string>();
    }

    /// <summary>
    /// Updates what depends on the buffs of a player or a city, and sends the new buffs to the player.
    /// </summary>
    public void OnChanged(Player player, string target)
    {
        server.Rules.UpdateYieldsAndLimits(player);
        if (!server.Sessions.TryGetValue(player, out var session))
            return;
        var question = new BuffQuestion
        {
            Target = target,
            Kind =
                target == player.Uid
                    ? EFFECT_OBJECT_TYPE.EFFECT_OBJECT_TYPE_PLAYER
                    : EFFECT_OBJECT_TYPE.EFFECT_OBJECT_TYPE_CITY,
            Form = QUERYTYPE.BUFF,
        };
        session.Reply(S2C_BUFF_SUBMSG.ON_UPDATE_BUFF, ListBuffs(question));
    }

    BuffList ListBuffs(BuffQuestion question)
    {
        var buffs = BuffsShownFor(question.Target);
        var effects = buffs
            .SelectMany(
                static buff => Buffs.EffectsOf(buff),
                static (buff, effect) => (Id: int.Parse(effect), Buff: buff)
            )
            .ToList();
        return new()
        {
            Target = question.Target,
            Kind = question.Kind,
            Form = question.Form,
            All = effects.ConvertAll(static effect => new BuffEffect { Effect = effect.Id, Buff = effect.Buff }),
            Buffs = buffs,
            Effects = effects.ConvertAll(static effect => effect.Id),
        };
    }

    /// <param name="target">The id of a player or a city.</param>
    List<string> BuffsShownFor(string target)
    {
        var owner = server.World.Players.FirstOrDefault(player =>
            player.Uid == target || Cities.Of(player).Any(city => city.CityUid == target)
        );
        if (owner is null)
            return [];
        var buffs = ActiveBuffs(owner, target);
        // Buffs on a player also work in each of their cities.
        if (target != owner.Uid)
            buffs.AddRange(ActiveBuffs(owner, owner.Uid));
        // The alliance's possessions, such as famous cities, have buffs on taxes and resources. They are listed here,
        // but the bonuses of heroes and camps don't include them.
        buffs.AddRange(FamousCities.BuffsOf(server, owner));
        return buffs;
    }
}
