using Common;
using Server.World;

namespace Server.Features;

/// <summary>Catapults, with which an alliance damages the cities of its enemies.</summary>
sealed class CatapultFeature(LocalServer server) : IFeature
{
    /// <summary>Whether a catapult can shoot, or why not, by the numbers that clients use.</summary>
    enum Verdict
    {
        Ready = (int)ThrowToneErrCode.CATE_SUCCEED,
        NoAlliance = (int)ThrowToneErrCode.CATE_NOT_GUILD,
        NoRight = (int)ThrowToneErrCode.CATE_POWER_NOTFILL,
        Useless = (int)ThrowToneErrCode.CATE_UNUSUAL,
        Empty = (int)ThrowToneErrCode.CATE_EMPTY_CITY,
        NoOrders = (int)ThrowToneErrCode.CATE_GUILDORDER_NOTFILL,
        Own = (int)ThrowToneErrCode.CATE_NOTCAN_SELF,
        TooFar = (int)ThrowToneErrCode.CATE_NONE_CAMPSITE,
        NoWar = (int)ThrowToneErrCode.CATE_DECLARE_WAR,
        Loading = (int)ThrowToneErrCode.CATE_CAT_CD,
    }

    const int Catapult = (int)CityType.CONF_CITY_TYPE_CATAPULT;
    const int Price = 1;
    const long LoadSeconds = 1800;
    const long FlightSeconds = 2;

    /// <summary>
    /// Messages about hits that wait until the stone has landed. If the server stops before that, the alliance's log
    /// still has the hit.
    /// </summary>
    readonly List<(long Lands, Action Tell)> flying = [];

    public void Register(Router router)
    {
        router.EverySecond(now =>
        {
            foreach (var (_, tell) in flying.Where(stone => stone.Lands <= now))
                tell();
            flying.RemoveAll(stone => stone.Lands <= now);
        });
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_CATAPULT_INFO, (session, args) =>
        {
            var x = args.Int();
            var y = args.Int();
            var (verdict, _, catapult) = CheckShot(session.Me, x, y);
            session.Reply(
                ServerMsgDefine.SERVER_CUSTOMMSG_CATAPULT,
                (int)verdict,
                catapult?.Long("loaded") ?? 0L,
                Alliances.Of(session.Me)?.Int("orders") ?? 0,
                catapult?.Int("level") ?? 0,
                x,
                y,
                catapult is null || Wars.HolderAt(server, x, y) is not { } holder ? 0 : StrengthOf(catapult, holder)
            );
        });
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_CATAPULT, (session, args) =>
        {
            if (CheckShot(session.Me, args.Int(), args.Int()) is (Verdict.Ready, { } city, { } catapult))
                Throw(session.Me, city, catapult);
            else
                session.Refuse("UIWar_NoThrow");
        });
    }

    /// <summary>
    /// Checks whether the alliance can shoot at a place. The catapult that can shoot first does it, or the strongest of
    /// several.
    /// </summary>
    (Verdict, MapCity?, Thing?) CheckShot(Player player, int x, int y)
    {
        var now = server.Clock.Now;
        if (Alliances.Of(player) is not { } own)
            return (Verdict.NoAlliance, null, null);
        if (!Alliances.HasRight(player, AllianceRight.Upgrade))
            return (Verdict.NoRight, null, null);
        if (Cities.At(server, x, y) is not { } city || Wars.HolderAt(server, x, y) is not { } holder)
            return (Verdict.Empty, null, null);
        if (holder == own)
            return (Verdict.Own, city, null);
        var catapult = Forts
            .Of(server.World, own)
            .Where(fort =>
                fort.Int("kind") == Catapult
                && Forts.IsBuilt(fort)
                && FortReach.IsInReach(Forts.PlaceOf(fort), city.Place, FortReach.OfCatapult)
            )
            .OrderBy(fort => Math.Max(now, fort.Long("loaded")))
            .ThenByDescending(static fort => fort.Int("level"))
            .FirstOrDefault();
        var verdict =
            catapult is null ? Verdict.TooFar
            : Wars.Between(server.World, own, holder) is null ? Verdict.NoWar
            : Cities.HasTruce(city.State!, now) || Away.IsGuest(city) || HarmOf(city, holder, catapult) == 0
                ? Verdict.Useless
            : catapult.Long("loaded") > now ? Verdict.Loading
            : own.Int("orders") < Price ? Verdict.NoOrders
            : Verdict.Ready;
        return (verdict, city, catapult);
    }

    /// <summary>Returns how much a catapult can damage walls, including the effects of stratagems.</summary>
    int StrengthOf(Thing catapult, Thing holder) =>
        Wars.ApplyStratagems(
            server.World,
            Forts.AllianceOf(server.World, catapult),
            holder,
            GameTables.Get("Catapult").Find("ID", catapult.Int("level"))?.Int("Harm") ?? 0,
            server.Clock.Now
        );

    int HarmOf(MapCity city, Thing holder, Thing catapult) =>
        Catapults.Broken(StrengthOf(catapult, holder), Cities.Standing(city, server.Clock.Now));

    void Throw(Player player, MapCity city, Thing catapult)
    {
        var own = Alliances.Of(player)!;
        var holder = Wars.HolderAt(server, city.X, city.Y)!;
        var now = server.Clock.Now;
        own["orders"] = own.Int("orders") - Price;
        catapult["loaded"] = now + LoadSeconds;
        var hits = new CatapultHits { Places = [new() { X = city.X, Y = city.Y }] };
        foreach (var (viewer, session) in server.Sessions)
            if (server.Rules.Feature<TileFeature>().Sees(viewer, city.X, city.Y, city.X, city.Y))
                session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_CATAPULT_RESULT, hits);
        if (HarmOf(city, holder, catapult) is > 0 and var harm)
        {
            Cities.Hit(server.World, city, harm, now);
            object[] about = [own.Text("name"), city.X, city.Y, News.Text(ToldAmount.Of(harm))];
            flying.Add((now + FlightSeconds, () =>
                {
                    if (city.Owner is { } lord)
                        News.Tell(server, lord, "UIWar_StoneHit", about);
                    else if (city.Alliance is not null)
                        News.Tell(server, holder, "UIWar_StoneHit", about);
                }));
            foreach (var side in (Thing[])[own, holder])
                Alliances.Tell(
                    side,
                    now,
                    AllianceNews.StoneThrown,
                    NewsKind.War,
                    player.Name,
                    own.Text("name"),
                    city.Owner?.Name ?? city.Alliance!.Text("name"),
                    $"{city.X}",
                    $"{city.Y}",
                    $"{harm}"
                );
        }
        server.Rules.Feature<BattleListFeature>().Warn(city.X, city.Y);
    }
}
