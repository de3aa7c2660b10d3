using Common;
using Server.World;

namespace Server.Features;

/// <summary>Catapults, with which an alliance damages the cities of players in an enemy alliance.</summary>
sealed class CatapultFeature(LocalServer server) : IFeature
{
    const long LoadSeconds = 1800;
    const long FlightSeconds = 2;

    /// <summary>
    /// A shot at a city. City, catapult and damage are only given if the player's alliance has a catapult that reaches
    /// it.
    /// </summary>
    /// <param name="Result">Whether the catapult can shoot, or why not.</param>
    /// <param name="Catapult">The catapult that is chosen for the shot.</param>
    /// <param name="Damage">How much the shot damages the walls.</param>
    sealed record Shot(ThrowToneErrCode Result, MapCity? City = null, Fort? Catapult = null, int Damage = 0);

    /// <summary>
    /// Messages about hits. Each waits until the stone has landed. If the server stops before that, the hit is still in
    /// the alliance's log.
    /// </summary>
    readonly List<(long LandsAt, Action Announce)> flyingStones = [];

    public void Register(Router router)
    {
        router.NeedsRight(
            EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD,
            new Order(ClientMsgDefine.CLIENT_CUSTOMMSG_CATAPULT)
        );
        router.On<MapPoint>(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_CATAPULT_INFO, SendState);
        router.On<MapPoint>(ClientMsgDefine.CLIENT_CUSTOMMSG_CATAPULT, OnShoot);
        router.EverySecond(now =>
        {
            foreach (var stone in flyingStones.Where(stone => stone.LandsAt <= now))
                stone.Announce();
            flyingStones.RemoveAll(stone => stone.LandsAt <= now);
        });
    }

    void SendState(Session session, MapPoint place)
    {
        var shot = Check(session.Me, place);
        session.Reply(
            ServerMsgDefine.SERVER_CUSTOMMSG_CATAPULT,
            new CatapultState
            {
                Result = shot.Result,
                LoadedAt = shot.Catapult?.Loaded ?? 0,
                Orders = Alliances.Of(session.Me)?.Orders ?? 0,
                Level = shot.Catapult?.Level ?? 0,
                X = place.X,
                Y = place.Y,
                Damage = shot.Damage,
            }
        );
    }

    void OnShoot(Session session, MapPoint place)
    {
        var shot = Check(session.Me, place);
        if (shot is { Result: ThrowToneErrCode.CATE_SUCCEED, City: { } city, Catapult: { } catapult })
            Shoot(session.Me, city, catapult, shot.Damage);
        else
            session.Refuse("UIWar_NoThrow");
    }

    /// <summary>
    /// Checks whether the alliance can shoot at a place, and chooses the catapult: the one that can shoot first, or the
    /// strongest of several.
    /// </summary>
    Shot Check(Player player, MapPoint place)
    {
        var now = server.Clock.Now;
        if (Alliances.Of(player) is not { } own)
            return new(ThrowToneErrCode.CATE_NOT_GUILD);
        if (!Alliances.HasRight(player, EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD))
            return new(ThrowToneErrCode.CATE_POWER_NOTFILL);
        if (
            Cities.At(server, place.X, place.Y) is not { Owner: { } owner } city
            || Alliances.Of(owner) is not { } enemy
        )
            return new(ThrowToneErrCode.CATE_EMPTY_CITY);
        if (enemy == own)
            return new(ThrowToneErrCode.CATE_NOTCAN_SELF);
        var catapult = Forts
            .Of(server.World, own)
            .Where(fort =>
                fort.Kind == CityType.CONF_CITY_TYPE_CATAPULT
                && Forts.IsBuilt(fort)
                && FortRules.Distance(Forts.PlaceOf(fort), city.Place) <= Catapults.Range
            )
            .OrderBy(fort => Math.Max(now, fort.Loaded))
            .ThenByDescending(static fort => fort.Level)
            .FirstOrDefault();
        if (catapult is null)
            return new(ThrowToneErrCode.CATE_NONE_CAMPSITE);
        var damage = DamageOf(catapult, own, enemy, city);
        var result =
            Wars.Between(server.World, own, enemy) is null ? ThrowToneErrCode.CATE_DECLARE_WAR
            : Cities.HasTruce(city.State!, now) || Away.IsAway(city) || damage == 0 ? ThrowToneErrCode.CATE_UNUSUAL
            : catapult.Loaded > now ? ThrowToneErrCode.CATE_CAT_CD
            : own.Orders < Catapults.Price ? ThrowToneErrCode.CATE_GUILDORDER_NOTFILL
            : ThrowToneErrCode.CATE_SUCCEED;
        return new(result, city, catapult, damage);
    }

    /// <summary>
    /// Returns how much a shot damages the walls of a city. It never breaks them completely: that takes an army.
    /// </summary>
    int DamageOf(Fort catapult, Alliance own, Alliance enemy, MapCity city)
    {
        var now = server.Clock.Now;
        var harm = GameTables.Get<CatapultConfig>().Find(catapult.Level)?.Harm ?? 0;
        var strength = Wars.ApplyStratagems(server.World, own, enemy, harm, now);
        return Math.Max(0, Math.Min(strength, Cities.WallHealth(city, now) - 1));
    }

    void Shoot(Player player, MapCity city, Fort catapult, int damage)
    {
        var now = server.Clock.Now;
        var own = Alliances.Of(player)!;
        var owner = city.Owner!;
        own.Orders -= Catapults.Price;
        catapult.Loaded = now + LoadSeconds;
        Cities.DamageWalls(server.World, city, damage, now);
        var hits = new CatapultHits { Places = [new() { X = city.X, Y = city.Y }] };
        foreach (var (viewer, session) in server.Sessions)
            if (server.Rules.Feature<TileArmiesFeature>().Sees(viewer, city.X, city.Y, city.X, city.Y))
                session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_CATAPULT_RESULT, hits);
        server.Rules.Feature<BattleListFeature>().Warn(city.X, city.Y);
        object[] values = [own.Name, city.X, city.Y, News.Text(AmountArgument.Of(damage))];
        flyingStones.Add((now + FlightSeconds, () => News.Tell(server, owner, "UIWar_StoneHit", values)));
        foreach (var side in new Alliance[] { own, Alliances.Of(owner)! })
            Alliances.AddToLog(
                side,
                now,
                AllianceLogEvent.StoneThrown,
                player.Name,
                own.Name,
                owner.Name,
                $"{city.X}",
                $"{city.Y}",
                $"{damage}"
            );
    }
}
