/*
 * Feeds hand-built answers about the map into the scene service and checks what the client then
 * holds. A test first requests a 30 by 30 rectangle around one tile, then calls ReceiveGrids,
 * which packs the records into a message and hands it straight to the handler. The results are
 * read back from the WorldMapManager singleton. Answers build on what earlier ones stored there,
 * so their order within a test matters.
 */
using ClientTests.Data;
using Common;
using Ordovan.Core.Var;
using Ordovan.GameLogic.Scene.World;
using Ordovan.GameLogic.Service;
using Xunit;

/// <summary>Tests of what the client stores from the server's answers about the map.</summary>
public sealed class GridTests : OnlineTest
{
    const int X = 100;
    const int Y = 200;

    [Fact]
    public void A_city_covers_its_tiles_until_an_answer_no_longer_lists_it()
    {
        var map = WorldMapManager.Instance;
        map.RequestRectangle(X, Y, gridsW: 30, gridsH: 30, all: true);
        ReceiveGrids(city: true, X - 5, Y - 5, X + 5, Y + 5);
        var building = map.WorldBuild.GetBuildInfo(X + 1, Y - 1)!;
        Assert.Equal(
            ("Oakford", "Bert", "Wolves", 3, 1),
            (building.NativeName, building.PlayerName, building.AllianceName, building.Level, building.Style)
        );
        Assert.Equal(TileAds.GRID_BELONG_OTHER, WorldMapManager.GetTileInfo(X, Y)!.HeldBy);

        // This rectangle starts at (105, 205) and leaves out the city's middle at (100, 200), so
        // the missing city proves nothing and must stay. The next answer covers just the middle
        // tile, and there the absence counts as removal.
        ReceiveGrids(city: false, X + 5, Y + 5, X + 9, Y + 9);
        Assert.NotNull(map.WorldBuild.GetBuildInfo(X, Y));
        ReceiveGrids(city: false, X, Y, X, Y);
        Assert.Null(map.WorldBuild.GetBuildInfo(X, Y));

        // Even if the server sent the whole world, the client must only read the part around its view.
        ReceiveGrids(city: false, 0, 0, ushort.MaxValue, ushort.MaxValue);
        // The rectangle spans 65,536 tiles a side, but at most 40,000 may be stored. The lower
        // bound of 1 rules out passing with an empty store.
        Assert.InRange(map.WorldTile.WorldTileInfos.Count, 1, 200 * 200);
    }

    [Fact]
    public void A_new_fort_keeps_the_tiles_that_it_shares_with_a_fallen_one()
    {
        var map = WorldMapManager.Instance;
        map.RequestRectangle(X, Y, gridsW: 30, gridsH: 30, all: true);
        ReceiveGrids(city: true, X - 5, Y - 5, X + 5, Y + 5);
        // The second city lies one tile to the right, so the two footprints overlap. If the old
        // city's removal cleared its tiles after the new one had claimed them, the lookup at X
        // would find nothing instead of the city at 101.
        ReceiveGrids(city: true, X - 5, Y - 5, X + 5, Y + 5, x: X + 1);
        Assert.Equal(
            (null, X + 1),
            (map.WorldBuild.FindBuildingByMiddle(X, Y), map.WorldBuild.GetBuildInfo(X, Y)?.ServerX)
        );
    }

    [Fact]
    public void Armies_are_seen_at_a_site_of_others_until_it_has_walls()
    {
        var map = WorldMapManager.Instance;
        map.RequestRectangle(X, Y, gridsW: 30, gridsH: 30, all: true);
        // Both levels go to the same tile in one run, so the second answer must also replace the
        // building that the first one stored.
        foreach (var level in new int[] { 0, 1 })
        {
            ReceiveGrids(city: false, X - 5, Y - 5, X + 5, Y + 5, estate: level);
            Assert.Equal(level > 0, map.WorldBuild.GetBuildInfo(X, Y)!.HasWalls);
        }
    }

    /// <param name="estate">The level of a player's building on the tile, or null if there is none.</param>
    static void ReceiveGrids(bool city, int left, int top, int right, int bottom, int x = X, int? estate = null)
    {
        // Only the city or estate moves with x. The answered rectangle is given separately, which
        // lets a test move a city within the same area.
        var tile = (int)PackedTile.Pack(x, Y);
        var grids = new MapGrids { Rectangle = new(left, top, right, bottom) };
        if (city)
        {
            grids.Players.Add(new(mAllianceID: 1, "Bert", "uid"));
            grids.Alliances.Add(new("Wolves", "WLV", TileAds.GRID_BELONG_OTHER));
            grids.Cities.Add(
                new(
                    tile,
                    Holder: 1,
                    CityType.CONF_CITY_TYPE_C_1,
                    Level: 3,
                    eCitySort.MainCity,
                    Style: 1,
                    Health: 100,
                    "Oakford",
                    WarEnds: 0,
                    AvoidWarState.AVOID_WAR_NULL,
                    TruceEnds: 0,
                    LostAt: 0
                )
            );
        }
        // The pattern rejects only null, so level 0 still adds an estate.
        if (estate is { } level)
            grids.Estates.Add(new(tile, Holder: 0, CityType.CONF_CITY_TYPE_PERSONAL_MIN, level, Health: 100));
        var message = VarStores.Of([0, ServerMsgDefine.SERVER_CUSTOMMSG_NEW_MAP_GRIDS, .. grids.ToValues()]);
        new WorldSceneService().OnNewMapGridsHandler(message);
    }
}
