using System.Numerics;
using ClientTests;
using Common;
using Ordovan.GameLogic.Net;
using Ordovan.GameLogic.Scene.World;
using Ordovan.GameLogic.Tools;
using Ordovan.Launch.Define;
using Xunit;

/// <summary>Tests of a march over the real map. Nothing is drawn.</summary>
public sealed class MarchTests : GameTest
{
    // A tile on land.
    const int X = 5247;
    const int Y = 901;

    readonly TileMap map;

    public MarchTests() => map = OpenMap();

    /// <summary>
    /// The path bends after 100 seconds and ends after 300. The army's position must be right from the first frame,
    /// because players can log in at any time.
    /// </summary>
    /// <param name="seconds">The time since the army has left.</param>
    /// <param name="right">The expected distance from the start, in tiles.</param>
    [Theory]
    [InlineData(-50, 0, 0)]
    [InlineData(50, 5, 0)]
    [InlineData(100, 10, 0)]
    [InlineData(200, 10, 10)]
    [InlineData(9000, 10, 20)]
    public void A_march_shows_where_it_is_at_the_current_time(int seconds, int right, int down)
    {
        var start = GameTime.GetServerTimestamp - seconds;
        var march = new MarchInfo { uniqueId = "A1", points = [new(X, Y), new(X + 10, Y), new(X + 10, Y + 20)] };
        march.times.AddRange([start, start + 100, start + 300]);
        var marchObject = new MarchObject(march, map);
        Steps(1);
        const float tilesInTwoSeconds = 0.2f;
        var offset = marchObject.follow!.Transform.LocalPosition - map.GetUIPosByData(X, Y);
        var tileWidth = map.GetUIPosByData(X + 1, Y).X - map.GetUIPosByData(X, Y).X;
        Vector2 tilesWalked = new(offset.X / tileWidth, -offset.Y / tileWidth);
        Assert.InRange(Vector2.Distance(tilesWalked, new(right, down)), 0, tilesInTwoSeconds);
    }

    /// <summary>
    /// The army walks ten tiles in 100 seconds. At both ends it must stand 1.5 tiles from the middle of the city, so
    /// that it doesn't walk over the roofs.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 1.5f)]
    [InlineData(100, 10, 1.5f)]
    [InlineData(50, 5, 0)]
    public void A_march_between_cities_starts_and_ends_at_their_walls(int seconds, int right, float distance)
    {
        foreach (var x in new int[] { X, X + 10 })
            WorldMapManager.Instance.WorldBuild.AddBuildInfo(
                PackedTile.Pack(x, Y),
                CityType.CONF_CITY_TYPE_C_1,
                "Oakford",
                alliance: "",
                level: 1,
                "uid",
                allianceShort: ""
            );
        var start = GameTime.GetServerTimestamp - seconds;
        var march = new MarchInfo { uniqueId = "A1", points = [new(X, Y), new(X + 10, Y)] };
        march.times.AddRange([start, start + 100]);
        var marchObject = new MarchObject(march, map);
        Steps(1);
        var distanceInTiles =
            Vector3.Distance(marchObject.follow!.Transform.LocalPosition, map.GetUIPosByData(X + right, Y))
            / TileMap.tileWidth;
        Assert.InRange(distanceInTiles, distance, distance + 0.2f);
    }

    /// <summary>
    /// The server's route only has the middle of the bridge. The client must still show the soldiers on the road of the
    /// bridge, above the water.
    /// </summary>
    [Theory]
    [InlineData(90)]
    [InlineData(100)]
    [InlineData(110)]
    public void A_march_over_a_river_walks_on_the_bridge(int seconds)
    {
        const float tilesToBridge = 8;
        var bridge = ConnectElementData.Get()!.bridgeData[0];
        var middle = new Vector2(bridge.center.x, bridge.center.y);
        var start = GameTime.GetServerTimestamp - seconds;
        var march = new MarchInfo
        {
            uniqueId = "A1",
            soldierTypes = [GameDefine.SoldierType.SOLDIER_TYPE_FOOTMAN],
            points = [Tile(middle - tilesToBridge * bridge.along), middle, Tile(middle + tilesToBridge * bridge.along)],
        };
        march.times.AddRange([start, start + 100, start + 200]);
        var marchObject = new MarchObject(march, map);
        Steps(1);
        Assert.Null(marchObject.follow!.Transform.Find("Ship"));
        Assert.True(marchObject.follow.Transform.Find("Soldiers")!.Owner.ActiveSelf);
        var expectedPosition = middle + (seconds - 100) / 100f * tilesToBridge * bridge.along;
        var ground = map.GetWorldPosByFloadData(expectedPosition.X, expectedPosition.Y);
        Assert.InRange(marchObject.WorldPos.Y - ground.Y, 0.01f, 1);

        static Vector2 Tile(Vector2 position) => new(MathF.Round(position.X), MathF.Round(position.Y));
    }
}
