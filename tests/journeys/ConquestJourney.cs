/*
 * Plays one long story in which the steps build on each other: a camp trains reserves, the
 * reserves fill an army, and the army wins a field, loses a fight and takes a chest before the
 * field is given up and the city moves. The steps act through the driver and mostly wait until the
 * client's own data shows the result, so that the next one starts from a known state. Their order
 * matters, because later checks count on what earlier steps left behind. A second session then
 * compares city, copper, fields and heroes with what the first one reached.
 */
using Ordovan.GameLogic.Net;

/// <summary>
/// The first days of a new player's armies, in the real windows. After a restart, all that the player has reached must
/// still be there.
/// </summary>
public sealed class ConquestJourney : LongJourney
{
    const string Editor = "FormationPanel/UI/";
    const string Strip = Editor + "GeneralScrollView/ViewPort/Content/";
    /// <summary>
    /// The same number leads to the plot, looks up its building data and forms the name of the
    /// camp's object, so the three must change together.
    /// </summary>
    const int CampPlot = 4;

    /// <summary>The infantry camp's object in the city.</summary>
    static readonly string camp = Building(BuildType.BUILD_TYPE_REDIF_INFANTRY, CampPlot);

    static WorldMapManager Map => WorldMapManager.Instance;
    /// <summary>
    /// Single throws unless there is exactly one army. Between disbanding and creating, FormArmy
    /// therefore asks for ArmyCount instead.
    /// </summary>
    static ArmyInfo Army => API.DataService.Running<ArmyInfoService>()!.GetArmies().Single();
    static int Reserve =>
        (int)(API.DataService.Running<CityInfoService>()!.mCityVODic[API.Role.MainCityUID]!.RedifInfantry);

    /// <summary>
    /// Must be set from the running session before a helper is called. The second session replaces
    /// it, because the first driver ends with its block.
    /// </summary>
    Driver player = null!;

    [Fact]
    public void A_new_player_conquers_land_and_moves_the_city()
    {
        (int, int) home;
        (int, int) field;
        // These values are declared outside the first block because they are compared after that
        // session has ended.
        long copper;
        using (var first = Start())
        {
            player = first.Player;
            Newcomer.Arrive(player);
            Newcomer.EnterCity(player);
            BuildCamp();
            TrainReserves();
            FormArmy();
            ToMap();
            field = NearestField(static tile => tile is { Level: 1 });
            Win(field);
            // This defeat leaves the army without soldiers, which is why Hunt has to train and
            // refill before it can fight again.
            Lose(NearestField(static tile => tile is { Level: >= 7 }));
            Hunt();
            Leave(field);
            home = MoveCity();
            copper = API.DataService.Running<CapitalService>()!.Copprer;
        }
        using (var again = Start())
        {
            player = again.Player;
            Newcomer.Arrive(player);
            ToMap();
            Assert.Equal(home, (API.Role.MainCityPos.x, API.Role.MainCityPos.y));
            // No field is left, because Leave gave up the only one that was won.
            Assert.Equal((0, copper), (API.Role.GridAmount, API.DataService.Running<CapitalService>()!.Copprer));
            // One hero came with the new army, and two joined in places 2 and 3.
            Assert.Equal(3, Army.Heroes.Count);
            Picture("conquest-again");
        }
    }

    // ---------- in the city

    void BuildCamp()
    {
        // Go to the plot by the function that tasks use to lead the player.
        API.GoToTools.GoToBuilding(CampPlot, touch: true);
        player.Tap("UpgradeBuildPanel/FF/CanLevel/CButton");
        player.Tap(camp);
        player.Until(
            static () => API.DataService.Running<MainCityDataService>()!.GetSBuildingInfo(CampPlot)?.mBuildLevel == 1,
            "The camp was not built"
        );
    }

    /// <summary>
    /// Needs the finished camp. The journey calls it once before the army exists, and Hunt calls it
    /// again after the defeat.
    /// </summary>
    void TrainReserves()
    {
        API.GoToTools.GoToBuilding(CampPlot);
        player.Wait(2);
        ClickInMenu(player, camp, Train);
        player.Tap("RecruitRedifPanel/FF/SureButton");
        player.Wait(1);
        player.CloseAllWindows();
        player.Wait(1);
        // The menu stays open. It must update when the soldiers are ready, because there is no training left to cancel.
        player.Tap(camp);
        // The cancel button proves that training has begun. Nothing is tapped between this and the
        // return of the train button, so the open menu must have refreshed itself.
        player.Until("BuildFunctionPanel/Root/" + CancelTraining);
        player.SkipTime(TimeSpan.FromMinutes(15));
        player.Until("BuildFunctionPanel/Root/" + Train);
        Assert.True(Reserve > 0, "No soldiers were trained");
        player.CloseAllWindows();
        player.Wait(1);
    }

    /// <summary>Disbands the first army, and builds it again with its heroes in other places.</summary>
    void FormArmy()
    {
        OpenArmy();
        player.Tap(Editor + "ShowPanel/BtnDissolve");
        player.AnswerMessage("Yes");
        // The old army must be gone first. Otherwise the wait for a count above zero, further
        // down, would be met by the old army and prove nothing.
        player.Until(
            static () => API.DataService.Running<ArmyInfoService>()!.ArmyCount == 0,
            "The army was not disbanded"
        );
        Drag(Strip + "0", Editor + "CreatPanel/General/dragImage/Item");
        player.Tap(Editor + "CreatPanel/GeneralInfo/CreatBtn");
        player.Until(
            static () => API.DataService.Running<ArmyInfoService>()!.ArmyCount > 0,
            "The army was not created"
        );
        player.Tap(Editor + "ShowPanel/btnGoto");
        player.Wait(1);
        // Place 1 belongs to the hero with whom the army was created, so only places 2 and 3 are
        // filled.
        for (var place = 2; place <= 3; place++)
        {
            // The place number is also the expected number of heroes: after place 2 is filled
            // there are two, after place 3 there are three.
            var heroes = place;
            // Available heroes come first in the list.
            Drag(Strip + "0", $"{Editor}ShowPanel/FormationArmy/Layout/{place}/BG");
            player.Until(() => Army.Heroes.Count == heroes, "The hero did not join");
        }
        player.Tap(Editor + "GeneralScrollView/btnHide");
        player.Wait(1);
        Fill();
    }

    /// <summary>
    /// Leaves the editor open, as Fill and the first steps of FormArmy need it.
    /// </summary>
    void OpenArmy()
    {
        API.UIService.Open<ArmyPanelService>();
        player.Tap("ArmyRowCell/Open");
        player.Until("FormationPanel");
    }

    /// <summary>Fills the army from the reserves, in the open editor.</summary>
    void Fill()
    {
        player.Tap(Editor + "ShowPanel/Conscription");
        player.Until("RecruitPanel/UI/Items/Item1");
        player.Tap("RecruitPanel/UI/btnSureRecruit");
        // Proves a refill in Hunt too, because Lose has checked that the army was down to 0
        // soldiers.
        player.Until(static () => Army.nSoldiers > 0, "No soldiers joined the army");
        Picture("conquest-army");
        player.CloseAllWindows();
    }

    void Drag(string from, string to) => player.Do($"drag {from} {to}");

    // ---------- on the map

    void ToMap()
    {
        if (API.Scene.CurSceneType != SceneType.MainScene)
            API.CommonUI.GotoWorldScene(API.Role.MainCityPos.x, API.Role.MainCityPos.y);
        player.UntilMapShows();
    }

    /// <summary>Returns the nearest field of the wanted kind that isn't under the city.</summary>
    (int X, int Y) NearestField(Func<(int Kind, int Level), bool> wanted)
    {
        var home = API.Role.MainCityPos;
        var places = player.Server!.Places;
        // First gives the nearest field only as long as the tiles come in order of distance. Tiles
        // without a resource don't match the pattern, and if no tile within the radius fits, First
        // throws.
        return TilesBesideCity((home.x, home.y), radius: 20)
            .First(place =>
                places.ResourceAt(place.X, place.Y) is { Kind: > 0 and <= Purse.Kinds } tile && wanted(tile)
            );
    }

    /// <summary>
    /// Closes other windows first, so that the button found belongs to this tile. If the tile
    /// doesn't offer the command, the wait fails here and not at a later tap.
    /// </summary>
    void Show((int X, int Y) tile, TileCommand command)
    {
        player.CloseAllWindows();
        player.OpenTile(tile.X, tile.Y);
        player.Until(Driver.CommandButton(command));
    }

    /// <summary>Sends the first army in the list, and waits until it is home again.</summary>
    void Send()
    {
        player.SendArmy();
        // Skips one minute at a time and stops as soon as the army is idle, so that little more
        // time passes than the trip takes. A trip of four and a half minutes costs five skips.
        // After 30 skips, the wait below reports the failure.
        for (var i = 0; i < 30 && Army.GetMoveStatus() != ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL; i++)
            player.SkipTime(TimeSpan.FromMinutes(1));
        player.Until(
            static () => Army.GetMoveStatus() == ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL,
            "The army did not come home"
        );
    }

    void Fight((int X, int Y) tile)
    {
        Show(tile, TileCommand.Attack);
        player.TapCommand(TileCommand.Attack);
        Send();
    }

    /// <summary>
    /// Reads the last report in the list, so it must be read after Send has brought the army home.
    /// </summary>
    static FightResultType LastResult =>
        API
            .DataService.Running<BattleReportDataService>()!
            .reportPersonallyRecord.Data[^1]
            .ReportUnitData.mBrrColResult;

    void Win((int X, int Y) field)
    {
        Fight(field);
        Assert.Equal((FightResultType.Win, 1), (LastResult, API.Role.GridAmount));
        Picture("conquest-won");
    }

    void Lose((int X, int Y) field)
    {
        Fight(field);
        // All soldiers are lost, but the field won before still counts, so the number of fields
        // stays 1.
        Assert.Equal((FightResultType.Failure, 0, 1), (LastResult, Army.nSoldiers, API.Role.GridAmount));
        Picture("conquest-lost");
    }

    /// <summary>
    /// Trains reserves, which gives the beaten heroes time to recover. Then refills the army, and fights for a chest.
    /// </summary>
    void Hunt()
    {
        Newcomer.EnterCity(player);
        TrainReserves();
        OpenArmy();
        Fill();
        ToMap();
        // The query runs on the server's loop, which owns the world, and brings back only two
        // numbers, so no live row is used outside the loop.
        var chest = player.Server!.Loop.Ask(() =>
            player
                .Server!.World.Only<FrontierPiece>()
                .Treasures.Where(static row => row.X > 0 && row.Level == 1)
                .Select(static row => (row.X, row.Y))
                .First()
        );
        player.OpenTile(chest.X, chest.Y);
        player.Tap("WorldTreasurePanel/Area/Attack");
        Send();
        player.Until("WorldTreasureRewardPanel");
        Picture("conquest-chest");
        player.Tap("WorldTreasureRewardPanel/UI/BtnSure");
        player.Wait(0.5);
    }

    void Leave((int X, int Y) field)
    {
        Show(field, TileCommand.GiveUp);
        player.TapCommand(TileCommand.GiveUp);
        // Giving up takes time: the tile first offers to keep the field, and the player loses it
        // only after the minutes skipped below.
        player.Until(Driver.CommandButton(TileCommand.Keep));
        player.SkipTime(TimeSpan.FromMinutes(11));
        player.Until(static () => API.Role.GridAmount == 0, "The player still owns the field");
    }

    /// <summary>Moves the city to the nearest free town.</summary>
    (int, int) MoveCity()
    {
        var home = API.Role.MainCityPos;
        var town = player
            .Server!.Places.LandmarksIn(home.x - 300, home.y - 300, home.x + 300, home.y + 300)
            .Where(place => place.Kind <= (int)CityType.CONF_CITY_TYPE_C_1 && (place.X, place.Y) != (home.x, home.y))
            .MinBy(place => Math.Abs(place.X - home.x) + Math.Abs(place.Y - home.y))!;
        Show((town.X, town.Y), TileCommand.MoveCityHere);
        player.TapCommand(TileCommand.MoveCityHere);
        player.Tap("CommonTpsPanel/Root/Sure");
        player.Until(() => API.Role.MainCityPos == new IntVector2(town.X, town.Y), "The city did not move");
        Picture("conquest-moved");
        return (town.X, town.Y);
    }
}
