/*
 * Fills the world of a server in this process, so that the windows have data to show. PrepareWorld
 * runs the steps in a fixed order inside one call to the server's loop; later steps use the
 * neighbour, alliance, buildings and heroes that earlier ones made. Much is written straight into
 * the player's data instead of being played, so events and updates of totals follow where other
 * data depends on it. FoundAlliances also sets FamousCity and CountOrders, which the lists of
 * windows read later.
 */
using Common;
using Server;
using Server.Features;
using Server.Holdings;
using Server.World;
using City = Server.World.City;

namespace Drive;

// The world in which each window has something to show.
public static partial class EveryWindow
{
    /// <summary>Gives the only player on the server something to see in each window, and a neighbour.</summary>
    public static void PrepareWorld(LocalServer server) =>
        server.Loop.Ask(() =>
        {
            // Fails unless the world has exactly one player, so it must come before the neighbour
            // is added.
            var player = server.World.Players.Single();
            // The neighbour is needed by the next steps, for the second alliance and for the
            // fight. Open also takes this player's presence as the sign that the world has been
            // prepared.
            Newcomer.EnsurePlayer(server, NeighbourName.ToLowerInvariant(), NeighbourName);
            // Comes before the forts: BuildBorderForts looks up the player's alliance and relies
            // on finding one, and BuildFort is handed this one.
            var owls = FoundAlliances(server, player);
            BuildCity(server, player);
            AddLand(server, player);
            FightForField(server, player);
            BuildBorderForts(server, player);
            GiveGoods(server, player);
            FightDrills(server, player);
            // Follows GiveGoods, so that the heroes given there get a profession too.
            AppointOfficers(player);
            BuildFort(server, player, owls);
            // Must come after FightForField and FightDrills. They expect the player to have a
            // single led army, and this step gives a leader to a second one.
            SendShips(server, player, player.Own<City>().Single());
            // Comes last, so that yields and limits take in the buildings, technologies, fields
            // and buffs added above.
            server.Rules.UpdateYieldsAndLimits(player);
            // Ask hands back a result, and nobody uses this one.
            return true;
        });

    /// <summary>Founds the player's alliance, which holds a famous city, and that of the neighbour.</summary>
    static Alliance FoundAlliances(LocalServer server, Player player)
    {
        var owls = Alliances.Found(player, "Owls", "OWL", server.Clock.Now);
        var realm = server.Places.Realm!;
        // Picks the famous city of the region where the player was born, so its place differs from
        // world to world. It is kept in a static member for FamousCityUpgradePanel.
        FamousCity = realm.CentreOf(realm.FamousCities[player.Role.BornRegion]);
        Cities.Take(server, player, Cities.At(server, FamousCity.X, FamousCity.Y)!);
        owls.Level = 2;
        owls.Orders = 60;
        owls.Colour = 4;
        // Asks through the server's loop at each call, so a window shows the orders as they are
        // when it opens: 60 at first, fewer or more if they have changed since.
        CountOrders = () => server.Loop.Ask(() => owls.Orders);
        Nations.SetRank(server, owls, NationRanks.Duchy);
        Alliances.Found(server.World.PlayerNamed(NeighbourName)!, NeighbourAlliance, "FOX", server.Clock.Now);
        return owls;
    }

    /// <summary>Builds on the plots of the main region, and adds an academy and an upgrade in progress.</summary>
    static void BuildCity(LocalServer server, Player player)
    {
        // Relies on the player having a single city.
        var city = player.Own<City>().Single();
        // Takes the plots of area 1 and leaves YardPlot empty.
        var plots = CityLand.Plots().Where(static plot => plot.AreaID == 1 && plot.ChunkID != YardPlot);
        GrownCity.Build(city, BuildingLevel, plots);
        player.Role.MainCityLevel = BuildingLevel;
        // The level was set directly, so the event reports the castle as built, with that same
        // level.
        server.Events.Tell(player, GameEvent.Built, Castle, BuildingLevel);
        // The academy stands in area 2, which the choice of plots above leaves out, so it is added
        // by hand. The event below must report the same level, 2.
        city.Buildings.Add(
            new()
            {
                ChunkId = AcademyPlot,
                AreaId = 2,
                BuildingType = BuildType.BUILD_TYPE_TECHNOLOGY_CENTER,
                Level = 2,
            }
        );
        foreach (var technology in new int[] { 1, 2 })
            player.Role.FinishedTechnologies.Add(new() { TechnologyId = technology });
        server.Events.Tell(player, GameEvent.Built, (int)BuildType.BUILD_TYPE_TECHNOLOGY_CENTER, amount: 2);
        // An upgrade in progress needs both halves: a busy crew that names the plot, and an end
        // time on the building that stands there.
        city.BusyCrews.Add(new() { ChunkIdOfTheQueueSlot = BarracksPlot });
        // Find gives null if no building has this plot, so the barracks must be among those built
        // by GrownCity.Build above.
        city.Buildings.Find(static building => building.ChunkId == BarracksPlot)!.EndTime =
            server.Clock.Now + UpgradeSeconds;
    }

    /// <summary>Gives the player a field of each kind, a singularity and an estate.</summary>
    static void AddLand(LocalServer server, Player player)
    {
        var home = player.Role.Cities[0];
        // Puts five fields side by side in one row, each with its own level and yield. Kind 0 lies
        // at x + 2 with level 1 and yield 0; kind 4 lies at x + 6 with level 5 and yield 400.
        for (var kind = 0; kind <= 4; kind++)
            player.Role.Fields.Add(
                new()
                {
                    X = home.X + 2 + kind,
                    Y = home.Y + 2,
                    ResourceType = kind,
                    Level = kind + 1,
                    BaseYield = 100 * kind,
                }
            );
        // Marked as found and tied to the player by Near, one row above the city's own y.
        server
            .World.Only<FrontierPiece>()
            .Singularities.Add(
                new()
                {
                    X = home.X - SingularityDistance,
                    Y = home.Y + 1,
                    Kind = 61001,
                    Level = 1,
                    Near = player.Uid,
                    Found = true,
                    Value = 4200,
                }
            );
        // PersonalBuildUPanel opens for this offset, 9 and 2, and this city type; change them
        // together.
        Estates.Add(
            player,
            home.X + 9,
            home.Y + 2,
            CityType.CONF_CITY_TYPE_PERSONAL_WARNNING,
            "Estate_Tower",
            server.Clock.Now
        );
    }

    /// <summary>Lets the player's army fight for a field of the neighbour, whose army defends it.</summary>
    static void FightForField(LocalServer server, Player player)
    {
        var home = player.Role.Cities[0];
        var neighbour = server.World.PlayerNamed(NeighbourName)!;
        // Looks for the nearest free tile with a resource. Each range runs from -9 to 9, and tiles
        // up to 3 away from the city are left out: (3, 0) gives 9 and is dropped, (3, 1) gives 10
        // and is among the first tried. If no tile fits, First throws.
        var field = (
            from x in Enumerable.Range(-9, 19)
            from y in Enumerable.Range(-9, 19)
            where x * x + y * y > 9
            orderby x * x + y * y
            select (X: home.X + x, Y: home.Y + y)
        ).First(place =>
            server.Places.ResourceAt(place.X, place.Y).Kind is > 0 and <= Purse.Kinds
            && !Sites.IsTaken(server, place.X, place.Y)
        );
        // The field must belong to the neighbour before the armies meet there, one to attack and
        // one to defend.
        Fields.Take(server, neighbour, field.X, field.Y);
        // Single expects each side to have exactly one led army at this point.
        StandingArmies.Add(player, Armies.Led(player).Single(), field, MarchType.PURPOSE_TYPE_FIGHT);
        StandingArmies.Add(neighbour, Armies.Led(neighbour).Single(), field, MarchType.PURPOSE_TYPE_Defend);
    }

    /// <summary>Builds a war fort and a beacon of the alliance.</summary>
    static void BuildBorderForts(LocalServer server, Player player)
    {
        var home = player.Role.Cities[0];
        foreach (
            var (kind, name, distance) in new (CityType, string, int)[]
            {
                (CityType.CONF_CITY_TYPE_WAR_FORT, "Owls' claw", WarFortDistance),
                (CityType.CONF_CITY_TYPE_WAR_WARNNING, "Owls' eye", BeaconDistance),
            }
        )
            server.World.Add<Fort>(fort =>
            {
                // Works because FoundAlliances has already run; without an alliance this would
                // fail.
                fort.Alliance = Alliances.Of(player)!.Uid;
                fort.Kind = kind;
                fort.Name = name;
                fort.Level = 2;
                // The windows for these forts look at the same distance in the same row, so the
                // offset must stay this plain constant.
                fort.X = home.X + distance;
                fort.Y = home.Y;
            });
    }

    /// <summary>Gives the player a bookmark, a guest in the pub, buffs, items, heroes and money.</summary>
    static void GiveGoods(LocalServer server, Player player)
    {
        var home = player.Role.Cities[0];
        player.Role.Bookmarks.Add(
            new()
            {
                X = home.X + 3,
                Y = home.Y + 2,
                Name = "Field by the river",
            }
        );
        // The trust is stored apart from the guest's place in the pub, under the same hero ID.
        player.Role.TrustOfHeroes.Add(new() { HeroConfigId = Guest, Favour = 34 });
        // PubInterActPanel is opened with this hero and this place.
        player.Role.PubGuests.Add(
            new()
            {
                PoolPosition = GuestPlace,
                HeroConfigId = Guest,
                Interaction = "2;3;4;5",
                State = CARD_STATUS.CARD_STATUS_NORMAL,
            }
        );
        foreach (var buff in new string[] { "1", "7", "8" })
            server.Rules.GiveBuff(player, player.Uid, buff, UpgradeSeconds);
        // Give large amounts, because they need the most room in windows.
        player.Role.ExploitCur = 1_234_567_890;
        player.Role.GernalChallengLevel = 12;
        // Some IDs here are also named by the windows: EquipBlade1 and SoldierUpgrade11 are the
        // cards that hero windows show. The three heroes matter for later steps as well, since
        // SendShips needs one who is in no army.
        Rewards.Give(
            player,
            [
                new(DropKind.Item, Chest, 6),
                new(DropKind.Item, Letter, 1),
                new(DropKind.Item, "SpeedUp1h", 12_345),
                new(DropKind.Item, Medal, 2),
                new(DropKind.Item, Steel, 12_000),
                new(DropKind.Item, "EquipBlade1", 1),
                new(DropKind.Item, "SoldierUpgrade11", 3),
                new(DropKind.Item, Book, 12_345),
                new(DropKind.Item, PubRules.FreshMap, 12_345),
                new(DropKind.Item, "MedalAnvil", 1),
                new(DropKind.Hero, "Hero4001", 1),
                new(DropKind.Hero, "Hero5001", 1),
                new(DropKind.Hero, "Hero3002", 1),
                new(DropKind.Money, "Silver", 23_456),
                new(DropKind.Money, "Copper", 1_250_000),
                new(DropKind.Resource, "ResWood", 8000),
            ]
        );
    }

    /// <summary>Lets the army fight against two guards, and signs it up for the arena.</summary>
    static void FightDrills(LocalServer server, Player player)
    {
        var army = Armies.Led(player).Single();
        foreach (var hero in Armies.HeroesOf(player, army))
            hero.SoldierCount = 40;
        // The soldiers were set hero by hero, so the army's totals must be brought up to date
        // before it fights.
        Armies.UpdateTotals(player, army);
        // Takes the first two rows of the table, which gives two reports; a shorter table would
        // just give fewer.
        foreach (var guard in GameTables.Get<NpcArmyConf>().Rows.Take(2))
        {
            var uid = server.World.NextUid('B');
            // Both sides are described before the fight, and go into the report together with its
            // result.
            var mine = BattleSide.Of(player, army);
            var theirs = BattleSide.Of(guard);
            var battle = Battles.Fight(
                Battles.WriteArmy(player, army),
                Battles.WriteArmy(guard, soldierFactor: 1),
                Drill
            );
            var prize = BattlePrize.Challenge(army, new(guard.ID, ChallengeType.CHALLENGE_FORMATION_RANK, Stage: 0));
            BattleReports.AddReport(
                player,
                isAttacker: true,
                new(uid, Drill, prize, mine, theirs, battle),
                server.Clock.Now
            );
        }
        // The arena gets this one army as its entry; the region and the status below complete the
        // sign-up.
        Arena.ReplaceEntries(player, [army.Uid]);
        player.Role.ArenaRegion = 1;
        player.Role.ArenaTodayStatus = BattleState.SignedUp;
        player.Role.ArenaScorePoint = 32_100;
        // Names just the army's first hero, so there must be at least one.
        player.Role.SavedArmies.Add(
            new()
            {
                FormationUid = "F1",
                Hero1 = Armies.HeroesOf(player, army).First().Uid,
                Name = "For the north",
                FormationId = 1,
            }
        );
    }

    /// <summary>Gives the player reserves, and each hero a profession with a skill.</summary>
    static void AppointOfficers(Player player)
    {
        Reserves.Add(player.Own<City>().Single(), SoldierClass.Infantry, count: 500);
        // Covers the heroes in armies as well as those without one.
        foreach (var hero in player.Own<Hero>())
        {
            hero.AssistJob = HeroAssistDef.AssistJobType.AJT_OFFICER;
            hero.AssistLevel = 2;
            // A hero who already has a skill keeps it and gets no second one.
            if (hero.ProfessionSkills.Count == 0)
                hero.ProfessionSkills.Add(new() { SkillId = OfficerSkills.Thrift, Level = 2 });
        }
    }

    /// <summary>Builds the alliance's fort, in which the army of another member stays.</summary>
    static void BuildFort(LocalServer server, Player player, Alliance owls)
    {
        var home = player.Role.Cities[0];
        // Placed where the Fort member of the windows' list points. Unlike the border forts it has
        // a founder, which must be set before UpdateFounded runs for the player below.
        var fort = server.World.Add<Fort>(fort =>
        {
            fort.Alliance = owls.Uid;
            fort.Kind = CityType.CONF_CITY_TYPE_FORT;
            fort.Name = "Owls' rest";
            fort.Founder = player.Uid;
            fort.X = home.X + FortDistance;
            fort.Y = home.Y;
            fort.Level = 1;
        });
        // Dated UpgradeSeconds back, so that the building of the fort comes before the delivery
        // logged next.
        Forts.AddToLog(fort, server.Clock.Now - UpgradeSeconds, Fort_Log_TYPE.FORT_LOG_TYPE_BUILD, player.Name);
        Forts.AddToLog(
            fort,
            server.Clock.Now,
            Fort_Log_TYPE.FORT_LOG_TYPE_CARRIAGE,
            player.Name,
            500,
            1200,
            0,
            800,
            40,
            0,
            20
        );
        // Stores a different amount of each resource, so they can be told apart: 12,000 of kind 1,
        // 24,000 of kind 2, and so on.
        for (var kind = 1; kind <= Purse.Kinds; kind++)
            Forts.Add(fort, kind, 12_000 * kind);
        Forts.UpdateFounded(player);
        player.Role.Portraits.Add(new() { PortraitId = 3, Icon = "Hero5103" });
        // A third player, because the army in the fort is to be that of another member. He must
        // join the alliance before his army moves in.
        Newcomer.EnsurePlayer(server, MemberName.ToLowerInvariant(), MemberName);
        var member = server.World.PlayerNamed(MemberName)!;
        Alliances.Join(owls, member, server.Clock.Now);
        Forts.MoveIn(member, Armies.Led(member).Single(), fort);
    }

    /// <summary>Opens sea trade for the player, with voyages in different states.</summary>
    static void SendShips(LocalServer server, Player player, City city)
    {
        foreach (var building in new int[] { Shipyard, Market })
            server.Events.Tell(player, GameEvent.Built, building, BuildingLevel);
        // Chooses an army of the city that has no leader, and so leaves the one that fights for
        // the field alone.
        var fleet = Armies.Of(player, city).First(static army => !Armies.IsLed(army));
        // The leader must be a hero in no army, which an empty ArmyUID shows; First throws if all
        // are taken.
        Armies.Join(player, fleet, player.Own<Hero>().First(static hero => hero.ArmyUID.Length == 0), ArmyRules.Leader);
        // Puts the fleet on the way back from its target, with the ship's harbour as its source.
        fleet.MoveStatus = VoyageLeg.Of(MarchType.PURPOSE_TYPE_TRADE_DST_TO_SRC)!.Status;
        fleet.TradeHouseSrcID = HarbourWithShip;
        var orders = player.Role.Trades;
        // A finished sale between the two harbours that BoursePanel, TradeExchangePanel and
        // EquipLotteryPanel open.
        orders.Add(
            new()
            {
                TaskUid = "1",
                SourceTrade = HarbourWithShip,
                TargetTrade = HarbourWithOrders,
                ArmyUid = fleet.Uid,
                State = TradeStage.Sold,
                FreeCount = 4,
                UsedCount = 2,
                IndexList = "1:4",
                ItemGroupsText = "SpeedUp15m,1:Copper,1500",
                DropId = 431,
                Profit = 2340,
                Colour = 3,
            }
        );
        // A trade at a loss, bought at 14 and sold at 9, which waits for copper. BourseRepayPanel
        // is opened with its ID.
        orders.Add(
            new()
            {
                TaskUid = UnpaidTrade,
                SourceTrade = 6,
                TargetTrade = 9,
                ArmyUid = fleet.Uid,
                State = TradeStage.LacksCopper,
                BuyPrice = 14,
                SalePrice = 9,
                FreeCount = 1,
            }
        );
    }
}
