using Common;
using Server.World;

namespace Server.Features;

/// <summary>Catapults, with which an alliance damages the cities of its enemies.</summary>
sealed class CatapultFeature(LocalServer server) : IFeature
{
    const long LoadSeconds = 1800;
    const long FlightSeconds = 2;

    /// <summary>A possible shot at a city.</summary>
    /// <param name="Result">Whether the catapult can shoot, or why not.</param>
    /// <param name="City">Null if the place has no city that belongs to an alliance, or the player can't order a shot
    /// at all.</param>
    /// <param name="Catapult">The catapult that is chosen for the shot, or null if there is none.</param>
    sealed record Shot(ThrowToneErrCode Result, MapCity? City = null, Fort? Catapult = null);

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
        var (x, y) = (place.X, place.Y);
        var shot = Check(session.Me, x, y);
        var holder = Wars.HolderAt(server, x, y);
        session.Reply(
            ServerMsgDefine.SERVER_CUSTOMMSG_CATAPULT,
            new CatapultState
            {
                Result = shot.Result,
                LoadedAt = shot.Catapult?.Loaded ?? 0,
                Orders = Alliances.Of(session.Me)?.Orders ?? 0,
                Level = shot.Catapult?.Level ?? 0,
                X = x,
                Y = y,
                Damage = shot.Catapult is null || holder is null ? 0 : StrengthOf(shot.Catapult, holder),
            }
        );
    }

    void OnShoot(Session session, MapPoint place)
    {
        var shot = Check(session.Me, place.X, place.Y);
        if (shot is { Result: ThrowToneErrCode.CATE_SUCCEED, City: { } city, Catapult: { } catapult })
            Shoot(session.Me, city, catapult);
        else
            session.Refuse("UIWar_NoThrow");
    }

    /// <summary>
    /// Checks whether the alliance can shoot at a place, and chooses the catapult: the one that can shoot first, or the
    /// strongest of several.
    /// </summary>
    Shot Check(Player player, int x, int y)
    {
        var now = server.Clock.Now;
        if (Alliances.Of(player) is not { } own)
            return new(ThrowToneErrCode.CATE_NOT_GUILD);
        if (!Alliances.HasRight(player, EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD))
            return new(ThrowToneErrCode.CATE_POWER_NOTFILL);
        if (Cities.At(server, x, y) is not { } city || Wars.HolderAt(server, x, y) is not { } holder)
            return new(ThrowToneErrCode.CATE_EMPTY_CITY);
        if (holder == own)
            return new(ThrowToneErrCode.CATE_NOTCAN_SELF, city);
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
        return catapult is null
            ? new(ThrowToneErrCode.CATE_NONE_CAMPSITE, city)
            : new(CheckShot(own, city, holder, catapult), city, catapult);
    }

    /// <summary>Returns whether a catapult can shoot at a city in its reach, or why not.</summary>
    ThrowToneErrCode CheckShot(Alliance own, MapCity city, Alliance holder, Fort catapult)
    {
        var now = server.Clock.Now;
        if (Wars.Between(server.World, own, holder) is null)
            return ThrowToneErrCode.CATE_DECLARE_WAR;
        if (Cities.HasTruce(city.State!, now) || Away.IsGuest(city) || DamageOf(city, holder, catapult) <= 0)
            return ThrowToneErrCode.CATE_UNUSUAL;
        if (catapult.Loaded > now)
            return ThrowToneErrCode.CATE_CAT_CD;
        return own.Orders < Catapults.Price ? ThrowToneErrCode.CATE_GUILDORDER_NOTFILL : ThrowToneErrCode.CATE_SUCCEED;
    }

    /// <summary>Returns how much a catapult can damage walls, including the effects of stratagems.</summary>
    int StrengthOf(Fort catapult, Alliance holder) =>
        Wars.ApplyStratagems(
            server.World,
            Forts.AllianceOf(server.World, catapult),
            holder,
            GameTables.Get<CatapultConfig>().Find(catapult.Level)?.Harm ?? 0,
            server.Clock.Now
        );

    int DamageOf(MapCity city, Alliance holder, Fort catapult) =>
        Catapults.DamageOf(StrengthOf(catapult, holder), Cities.WallHealth(city, server.Clock.Now));

    void Shoot(Player player, MapCity city, Fort catapult)
    {
        var own = Alliances.Of(player)!;
        var holder = Wars.HolderAt(server, city.X, city.Y)!;
        own.Orders -= Catapults.Price;
        catapult.Loaded = server.Clock.Now + LoadSeconds;
        var hits = new CatapultHits { Places = [new() { X = city.X, Y = city.Y }] };
        foreach (var (viewer, session) in server.Sessions)
            if (server.Rules.Feature<TileFeature>().Sees(viewer, city.X, city.Y, city.X, city.Y))
                session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_CATAPULT_RESULT, hits);
        var damage = DamageOf(city, holder, catapult);
        if (damage > 0)
            Hit(player, own, city, holder, damage);
        server.Rules.Feature<BattleListFeature>().Warn(city.X, city.Y);
    }

    void Hit(Player player, Alliance own, MapCity city, Alliance holder, int damage)
    {
        var now = server.Clock.Now;
        Cities.DamageWalls(server.World, city, damage, now);
        object[] values = [own.Name, city.X, city.Y, News.Text(AmountArgument.Of(damage))];
        flyingStones.Add((now + FlightSeconds, () =>
            {
                if (city.Owner is { } owner)
                    News.Tell(server, owner, "UIWar_StoneHit", values);
                else if (city.Alliance is not null)
                    News.Tell(server, holder, "UIWar_StoneHit", values);
            }));
        foreach (var side in new Alliance[] { own, holder })
            Alliances.AddToLog(
                side,
                now,
                AllianceLogEvent.StoneThrown,
                AliLogEventType.War,
                player.Name,
                own.Name,
                city.Owner?.Name ?? city.Alliance!.Name,
                $"{city.X}",
                $"{city.Y}",
                $"{damage}"
            );
    }
}
