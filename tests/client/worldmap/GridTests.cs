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
        map.NewQueryRangInfo(X, Y, 30, 30, true);
        Hear(city: true, X - 5, Y - 5, X + 5, Y + 5);
        var building = map.WorldBuild.GetBuildInfo(X + 1, Y - 1)!;
        Assert.Equal(
            ("Oakford", "Bert", "Wolves", 3, 1),
            (building.NativeName, building.PlayerName, building.AllianceName, building.Level, building.Style)
        );
        Assert.Equal(TileAds.GRID_BELONG_OTHER, WorldMapManager.GetTileInfo(X, Y)!.Adscription);

        Hear(city: false, X + 5, Y + 5, X + 9, Y + 9);
        Assert.NotNull(map.WorldBuild.GetBuildInfo(X, Y));
        Hear(city: false, X, Y, X, Y);
        Assert.Null(map.WorldBuild.GetBuildInfo(X, Y));

        // Even an answer about the whole world is only read as far as the view reaches.
        Hear(city: false, 0, 0, ushort.MaxValue, ushort.MaxValue);
        Assert.InRange(map.WorldTile.WorldTileInfos.Count, 1, 200 * 200);
    }

    [Fact]
    public void A_new_fort_keeps_the_tiles_that_it_shares_with_a_fallen_one()
    {
        var map = WorldMapManager.Instance;
        map.NewQueryRangInfo(X, Y, 30, 30, true);
        Hear(city: true, X - 5, Y - 5, X + 5, Y + 5);
        Hear(city: true, X - 5, Y - 5, X + 5, Y + 5, x: X + 1);
        Assert.Equal((null, X + 1), (map.WorldBuild.StandingAt(X, Y), map.WorldBuild.GetBuildInfo(X, Y)?.ServerX));
    }

    [Fact]
    public void Armies_are_seen_at_a_site_of_others_until_it_has_walls()
    {
        var map = WorldMapManager.Instance;
        map.NewQueryRangInfo(X, Y, 30, 30, true);
        foreach (var level in (int[])[0, 1])
        {
            Hear(city: false, X - 5, Y - 5, X + 5, Y + 5, estate: level);
            Assert.Equal(level > 0, map.WorldBuild.GetBuildInfo(X, Y)!.HasWalls);
        }
    }

    /// <param name="estate">The level of a player's building on the tile, or null if there is none.</param>
    static void Hear(bool city, int left, int top, int right, int bottom, int x = X, int? estate = null)
    {
        var one = city ? 1 : 0;
        var answer = VarStore.CreateVarStore();
        foreach (
            var value in new[]
            {
                0,
                1200,
                left << 16 | top,
                right << 16 | bottom,
                0,
                0,
                one,
                one,
                0,
                0,
                0,
                one,
                estate is null ? 0 : 1,
                0,
                0,
            }
        )
            answer.AddInt(value);
        if (city)
        {
            answer.AddInt(1);
            answer.AddWideStr("Bert");
            answer.AddString("uid");
            answer.AddWideStr("Wolves");
            answer.AddWideStr("WLV");
            answer.AddInt((int)TileAds.GRID_BELONG_OTHER);
            foreach (var value in new[] { x << 16 | Y, 1, 2, 3, 1, 1, 100 })
                answer.AddInt(value);
            answer.AddWideStr("Oakford");
            answer.AddInt64(0);
            answer.AddInt(0);
            answer.AddInt64(0);
            answer.AddInt64(0);
        }
        if (estate is { } level)
            foreach (var value in new[] { x << 16 | Y, 0, (int)CityType.CONF_CITY_TYPE_PERSONAL_MIN, level, 100 })
                answer.AddInt(value);
        new WorldSceneService().OnNewMapGridsHandler(answer);
    }
}
