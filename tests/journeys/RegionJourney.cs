/*
 * Plays the first fight for land through the real windows: the castle is raised on the server, the
 * guard appears, and the player taps through to the march and waits until the region is free.
 * State reads the client's view of the region, so each wait also proves that the server's change
 * has arrived.
 */
using RegionState = Ordovan.GameLogic.Net.RegionState;

/// <summary>A player's first fight: the guard of the land beside the city.</summary>
public sealed class RegionJourney : ServerJourney
{
    const int Meadow = 2, Embassy = 18;

    static RegionState State => API.DataService.Get<MainCityDataService>()!.bUnLockArea(Meadow);

    /// <summary>The work on the castle is done within a second.</summary>
    void RaiseCastle() => Server.Loop.Ask(() =>
    {
        // Both Single calls need exactly one player with one city. An end time of 1 has long
        // passed, so the work counts as due at once.
        var castle = Server.World.Players.Single().Own(Schema.CityOwner).Single().Table("BuildingIndexRec").RowBy("building type", 1)!;
        (castle["level"], castle["end time"]) = (5, 1);
        return true;
    });

    [Fact]
    public void The_first_army_frees_the_meadow()
    {
        BeginNewRole();
        RaiseCastle();
        Newcomer.EnterCity(Player);
        Player.Until(() => State == RegionState.CANUNLOCK, "No guard came");
        Player.Wait(1);
        Picture("region-yard");
        Player.Do("drag 1100,400 300,620");
        Player.Wait(1);
        Picture("region-quarry");
        // Exactly reverses the first drag of 800 left and 220 down, so the next drag starts from
        // the view the city opened with.
        Player.Do("drag 300,620 1100,400");
        Player.Do("drag 300,400 1100,620");
        Player.Wait(1);
        Picture("region-guard");
        Player.Tap("CharacterHeadItem_501/UnLock/Name");
        Player.Until("UnLockRegionPanel/Area/Attack");
        Player.Wait(1);
        Picture("region-window");
        Player.Tap("UnLockRegionPanel/Area/Attack");
        Player.Until("ChooseArmyPanel/UI");
        Player.Wait(1);
        Picture("region-army");
        Player.Tap("ChooseArmyLoopScrollItem/Click");
        Player.Wait(2);
        Picture("region-march");
        Player.Until(() => State == RegionState.UNLOCKED, "The region was not freed");
        Player.Wait(1.5);
        Picture("region-free");
        // The building stands on the freed land, so its data must have reached the client too.
        Assert.NotNull(API.DataService.Get<MainCityDataService>()!.GetSBuildingInfo(Embassy));
        Player.Wait(3);
        Picture("region-after");
    }
}
