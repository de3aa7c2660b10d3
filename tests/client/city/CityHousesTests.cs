using ClientTests;
using Engine;
using Ordovan.Core.Helpers;
using Ordovan.Logic.InnerCity;
using Xunit;

/// <summary>Tests of the houses in the streets around the castle.</summary>
public sealed class CityHousesTests : GameTest
{
    const int MaxCastleLevel = 10;

    [Theory, InlineData(true, "scenes/CityHouses"), InlineData(false, "scenes/CityHousesSub")]
    public void The_city_grows_with_its_castle(bool mainCity, string houseList)
    {
        StartGame();
        var houses = new CityHouses();
        var houseCount = 0;
        for (var castleLevel = 1; castleLevel <= MaxCastleLevel; castleLevel++)
        {
            foreach (var _ in houses.Show(mainCity, castleLevel)) { }
            Steps(1);
            var newCount = SceneObject.Find("Houses")!.Transform.Count;
            Assert.True(newCount > houseCount, $"Nothing new with level {castleLevel}");
            houseCount = newCount;
        }
        // At the highest level every house of the list stands, so none of them lacks its picture. Each line of the list
        // has a castle level, the name of a picture, and the places of the houses with this picture.
        var lines = Helper
            .Asset.LoadAsset<TextAsset>(houseList)!
            .Text.Split('\n')
            .Where(static line => line.Length > 0 && line[0] != '#');
        Assert.Equal(lines.Sum(static line => line.Split(' ').Length - 2), houseCount);
        houses.Clear();
        Steps(1);
        Assert.Null(SceneObject.Find("Houses"));
    }
}
