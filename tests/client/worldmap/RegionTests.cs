using ClientTests.Data;
using Common;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Scene.World;
using Ordovan.GameLogic.Service;
using Ordovan.GameLogic.Tools;
using Ordovan.GameLogic.UI;
using Xunit;

/// <summary>Tests of who holds the land, and of where marches may pass because of that.</summary>
public sealed class RegionTests : OnlineTest
{
    const int Province = 7010;

    readonly TileMapData map;
    readonly WorldRegionService regions;

    public RegionTests()
    {
        var loaded = false;
        MapResInitManager.INSTANCE.TileMapDataCall(() => loaded = true);
        Assert.True(StepsUntil(() => loaded));
        map = MapResInitManager.INSTANCE.GetTileMapData()!;
        API.DataService.Open<WorldRegionService>();
        regions = API.DataService.Get<WorldRegionService>()!;
        regions.Init();
    }

    List<Area> Cities =>
        map.GetSubRegionAreas(Province)!.FindAll(area => area.type is >= AreaType.C_0 and <= AreaType.C_3);

    [Fact]
    public void An_answer_replaces_everything_known_about_a_province()
    {
        var own = Cities[0];
        var foreign = Cities[1];
        SendToClient(
            Custom(
                ServerMsgDefine.SERVER_CUSTOMMSG_NEW_REGION,
                Province,
                2,
                1,
                2,
                0,
                7,
                0,
                API.Role.UniqueId,
                1,
                8,
                3,
                "bert",
                2,
                3,
                "Wolves",
                7,
                (int)own.index,
                8,
                (int)foreign.index
            )
        );
        Assert.Equal(
            (RegionAds.Mine, RegionAds.Other),
            (regions.GetRegionAds(own.index), regions.GetRegionAds(foreign.index))
        );
        Assert.Equal("Wolves", regions.GetRegion(foreign.index)!.GuildName);
        Assert.Equal(
            RegionRelationLogic.GUILD_RELATION_ENEMY_GROUP_NOGUILD,
            API.MapRelationTools.GetRegionRelationLogic(foreign.index)
        );
        Assert.NotNull(own.lineAtlas);
        Assert.NotSame(own.lineAtlas, foreign.lineAtlas);

        SendToClient(
            Custom(
                ServerMsgDefine.SERVER_CUSTOMMSG_NEW_REGION,
                Province,
                1,
                0,
                1,
                0,
                7,
                0,
                API.Role.UniqueId,
                1,
                7,
                (int)own.index
            )
        );
        Assert.Null(regions.GetRegion(foreign.index));
        Assert.Null(foreign.lineAtlas);
        SendToClient(Custom(ServerMsgDefine.SERVER_CUSTOMMSG_REGION, 2, (int)own.index, "", ""));
        Assert.Empty(regions.mRegionStates);
    }

    [Fact]
    public void City_styles_received_just_before_a_logout_are_saved()
    {
        regions.SetPlayerStyleData("uid", 3);
        regions.Stop();
        Steps(10, 1);
        Assert.Equal(3, new LocalSecretMsg().NewLoadPlayerCityStyleFile()["uid"]);
    }

    [Fact]
    public void A_route_avoids_great_cities_and_is_found_in_the_background()
    {
        var areas = Cities;
        var from = areas[0];
        var to = areas[^1];
        List<IntVector2>? found = null;
        RouteJob.Start(map, from.center, to.center, isTrade: false, way => found = way);
        Assert.True(StepsUntil(() => found != null));
        Assert.Equal((from.center, to.center), (found![0], found[^1]));
        Assert.DoesNotContain(found.Skip(1).SkipLast(1), point =>
            map.AreaUnder(point) is { type: >= AreaType.C_4 and <= AreaType.S } city && city.center == point
        );
    }
}
