/*
 * Sends province answers to the client and checks who holds which area, what is drawn for it and
 * which way a march takes. The constructor waits for the map data and then opens and starts the
 * region service, since the tests need both. Messages go through SendToClient, and their effects
 * are read from the service and from the shared Area objects. Work that finishes later, such as
 * loading, saving or finding a route, is driven by stepping the game loop.
 */
using ClientTests.Data;
using Common;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Scene.World;
using Ordovan.GameLogic.Service;
using Ordovan.GameLogic.Tools;
using Ordovan.GameLogic.UI;
using Xunit;
using static ClientTests.Net.Messages;

/// <summary>Tests of who holds the land, and of where marches may pass because of that.</summary>
public sealed class RegionTests : OnlineTest
{
    const int Province = 7010;

    readonly TileMapData map;
    readonly WorldRegionService regions;

    public RegionTests()
    {
        var isLoaded = false;
        MapResInitManager.INSTANCE.TileMapDataCall(() => isLoaded = true);
        // The map data arrives through a callback, so the loop must run until it has come.
        // GetTileMapData is asked only after that.
        Assert.True(StepsUntil(() => isLoaded));
        map = MapResInitManager.INSTANCE.GetTileMapData()!;
        API.DataService.Open<WorldRegionService>();
        regions = API.DataService.Running<WorldRegionService>()!;
        regions.Init();
    }

    /// <summary>
    /// The list is filtered anew at each access but keeps the map's order, so the same index gives
    /// the same area.
    /// </summary>
    List<Area> Cities =>
        map.GetSubRegionAreas(Province)!.FindAll(area => area.type is >= AreaType.C_0 and <= AreaType.C_3);

    [Fact]
    public void An_answer_replaces_all_holders_of_a_province()
    {
        var own = Cities[0];
        var foreign = Cities[1];
        // Areas name their holder by Number and not by position in the list: 7 is the client's own
        // role without an alliance, 8 is Bert, whose alliance 3 is Wolves.
        SendToClient(
            HoldersOf(
                players:
                [
                    new()
                    {
                        Number = 7,
                        Alliance = 0,
                        Uid = API.Role.UniqueId,
                        CityStyle = 1,
                    },
                    new()
                    {
                        Number = 8,
                        Alliance = 3,
                        Uid = "bert",
                        CityStyle = 2,
                    },
                ],
                alliances: [new() { Number = 3, Name = "Wolves" }],
                areas: [new() { Holder = 7, Area = own.index }, new() { Holder = 8, Area = foreign.index }]
            )
        );
        Assert.Equal((RegionAds.Mine, RegionAds.Other), (regions.HeldBy(own.index), regions.HeldBy(foreign.index)));
        Assert.Equal("Wolves", regions.HolderOf(foreign.index)!.GuildName);
        Assert.Equal(
            RegionRelationLogic.GUILD_RELATION_ENEMY_GROUP_NOGUILD,
            API.MapRelationTools.GetRegionRelationLogic(foreign.index)
        );
        Assert.NotNull(own.lineAtlas);
        Assert.NotSame(own.lineAtlas, foreign.lineAtlas);

        // The second answer no longer mentions player 8. It stands for the whole province, so the
        // foreign area must lose its holder and its border line, although nothing says so
        // explicitly.
        SendToClient(
            HoldersOf(
                players:
                [
                    new()
                    {
                        Number = 7,
                        Alliance = 0,
                        Uid = API.Role.UniqueId,
                        CityStyle = 1,
                    },
                ],
                alliances: [],
                areas: [new() { Holder = 7, Area = own.index }]
            )
        );
        Assert.Null(regions.HolderOf(foreign.index));
        Assert.Null(foreign.lineAtlas);
        // An update for a single area with neither player nor alliance means that nobody holds it.
        // The own area was the last one held, so no holder remains.
        AreaHolder nobody = new()
        {
            Area = own.index,
            Player = "",
            Alliance = "",
        };
        SendToClient(
            Custom(
                ServerMsgDefine.SERVER_CUSTOMMSG_REGION,
                [(int)RegionAnswers.SC_SUB_MSG_UPDATE_REGION, .. MessageFormat.ToValues(nobody)]
            )
        );
        Assert.Empty(regions.Holders);
    }

    static byte[] HoldersOf(List<HoldingPlayer> players, List<NumberedAlliance> alliances, List<AreaOfHolder> areas) =>
        Custom(
            ServerMsgDefine.SERVER_CUSTOMMSG_NEW_REGION,
            MessageFormat.ToValues(
                new ProvinceHolders
                {
                    Province = Province,
                    Players = players,
                    Alliances = alliances,
                    AreasOfPlayers = areas,
                    AreasOfAlliances = [],
                }
            )
        );

    [Fact]
    public void City_styles_received_just_before_a_logout_are_saved()
    {
        regions.SetPlayerStyleData("uid", playerStyle: 3);
        // The service is stopped before any step has run, so a save that waits for a later step
        // must not be lost with it.
        regions.Stop();
        Steps(10, seconds: 1);
        // A new LocalSecretMsg reads the styles back, which shows that they were stored outside
        // the service.
        Assert.Equal(3, new LocalSecretMsg().NewLoadPlayerCityStyleFile()["uid"]);
    }

    [Fact]
    public void A_route_avoids_famous_cities_and_is_found_in_the_background()
    {
        var areas = Cities;
        var from = areas[0];
        var to = areas[^1];
        List<IntVector2>? foundRoute = null;
        // The callback delivers the route during later steps, so null means that the search hasn't
        // finished.
        RouteJob.Start(map, from.center, to.center, isTrade: false, route => foundRoute = route);
        Assert.True(StepsUntil(() => foundRoute != null));
        Assert.Equal((from.center, to.center), (foundRoute![0], foundRoute[^1]));
        // The first and last points are skipped because they are the chosen cities themselves. A
        // route may cross the land of a famous city, but no point between may be its centre.
        // Points without a land area don't match the pattern and pass.
        Assert.DoesNotContain(foundRoute.Skip(1).SkipLast(1), point =>
            map.GetLandArea(point) is { type: >= AreaType.C_4 and <= AreaType.S } city && city.center == point
        );
    }
}
