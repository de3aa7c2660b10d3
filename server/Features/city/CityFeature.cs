using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The data of cities that clients ask for, with all later changes. Also gives new cities what they begin with.
/// </summary>
sealed class CityFeature(LocalServer server) : IFeature
{
    // The possessions of a new player: the amount of each resource, silver and copper.
    const long FirstResources = 5000;
    const long FirstSilver = 200;
    const long FirstCopper = 1000;

    /// <summary>
    /// The heroes that every player starts with, one for each class of soldiers, and their positions in the army. The
    /// archer stands behind the others. In the tutorial, the next hero gets the free position in front.
    /// </summary>
    static readonly (string Id, int Position)[] firstHeroes =
    [
        ("Hero3001", ArmyRules.Leader), // "Bram"
        ("Hero3002", 5), // "Lisbet"
        ("Hero4003", 3), // "Tovin"
    ];

    /// <summary>The main task in whose tutorial the next hero joins the first army.</summary>
    const int TaskForNextHero = 1011;

    public void Register(Router router)
    {
        router.On<string>(CitySyncOrders.Whole, (session, uid) =>
        {
            if (session.Me.City(uid) is { } city)
                session.Server.Mirror.WatchCity(session, city);
        });
        router.On<CityParts>(CitySyncOrders.Parts, (session, parts) => SendParts(session, parts, again: false));
        // Without a number, the message asks again for parts that the client already has.
        router.On<CityParts>(ClientMsgDefine.CLIENT_CUSTOMMSG_CITY_SYN, (session, parts) =>
            SendParts(session, parts, again: true)
        );
        router.AtStart(CorrectFirstArmies);
    }

    /// <summary>
    /// Corrects worlds from older versions, in which the archer of the first army stood in front. In the tutorial, the
    /// next hero would replace her instead of joining her. After this tutorial, players may have put her there
    /// themselves.
    /// </summary>
    void CorrectFirstArmies()
    {
        foreach (var player in server.World.Players.Where(IsBeforeNextHero))
        foreach (var army in Armies.Led(player))
        {
            var heroes = Armies.HeroesOf(player, army).ToList();
            var isUnchanged = heroes
                .Select(static hero => (hero.Config, hero.ArmyPos))
                .SequenceEqual(firstHeroes.Select(static (hero, i) => (hero.Id, ArmyRules.Leader + i)));
            if (isUnchanged)
                foreach (var (hero, first) in heroes.Zip(firstHeroes))
                    hero.ArmyPos = first.Position;
        }

        static bool IsBeforeNextHero(Player player) =>
            !player.Role.GuideOver && !player.Role.RewardedTasks.Exists(static task => task.TaskId == TaskForNextHero);
    }

    static void SendParts(Session session, CityParts parts, bool again)
    {
        if (session.Me.City(parts.City) is { } city)
            session.Server.Mirror.WatchCity(session, city, parts.Properties.Concat(parts.Tables).ToHashSet(), again);
    }

    /// <summary>Completes a new city. The player's first one comes with resources and an army.</summary>
    public void OnFounded(Player player)
    {
        server.Rules.UpdateYieldsAndLimits(player);
        foreach (var city in player.Own<City>())
            Armies.UpdateSlots(player, city);
        if (player.Own<City>().Count > 1)
            return;
        player.Role.MainCityLevel = 1;
        for (var kind = 1; kind <= Purse.Kinds; kind++)
            Purse.Give(player, kind, FirstResources);
        Purse.GiveMoney(player, Purse.Silver, FirstSilver);
        Purse.GiveMoney(player, Purse.Copper, FirstCopper);
        Armies.Form(
            player,
            player.Own<City>().Single(),
            [.. firstHeroes.Select(hero => (Heroes.Recruit(player, hero.Id)!, hero.Position))]
        );
    }
}
