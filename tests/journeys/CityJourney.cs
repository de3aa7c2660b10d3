/// <summary>The first minutes in a new city, with real taps and the real server.</summary>
public sealed class CityJourney : LongJourney
{
    // The numbers of two plots in the city.
    const int CastlePlot = 1;
    const int TaxOfficePlot = 5;

    static readonly string taxOffice = Building(BuildType.BUILD_TYPE_TAXATION, TaxOfficePlot);

    /// <summary>A point on the tax office's plot that isn't covered by the tools lying there.</summary>
    const string BareGround = "1060,225";

    // Points on the ground, for moving the city by a drag.
    const string LeftPoint = "400,460";
    const string RightPoint = "1200,360";

    Driver player = null!;

    static MainCityDataService City => API.DataService.Running<MainCityDataService>()!;

    static int LevelOf(int plot) => City.GetSBuildingInfo(plot)?.mBuildLevel ?? -1;

    [Fact]
    public void A_city_keeps_its_new_buildings_after_a_restart()
    {
        using (var first = Start())
        {
            player = first.Player;
            Newcomer.Login(player);
            Newcomer.FoundCity(player);
            Newcomer.EnterCity(player);
            Picture("city");

            RaiseTheCastle();
            BuildATaxOffice();
            CollectTheTaxes();
            LookAtAFreePlot();
            ReadAboutTheCastle();
        }
        using (var again = Start())
        {
            again.Player.Tap("LoginPanel/UI/ChildLoginPanel/Enter");
            again.Player.Until(() => In(SceneType.MainScene), "The player did not come back");
            Newcomer.EnterCity(again.Player);
            Assert.Equal((2, 1), (LevelOf(CastlePlot), LevelOf(TaxOfficePlot)));
        }
    }

    void RaiseTheCastle()
    {
        player.Tap(Castle);
        player.Until("BuildFunctionPanel/Root/" + Upgrade);
        Picture("city-menu");
        player.Tap(Upgrade + "/Bg");
        player.Until("UpgradeBuildPanel");
        Picture("city-upgrade");
        player.Tap("UpgradeBuildPanel/FF/CanLevel/CButton");
        player.Until(() => City.GetSBuildingInfo(CastlePlot)?.EndTime > 0, "The castle is not being raised");
        Picture("city-working");
        // Work can be completed for free in its last five minutes. This work takes no longer, so one tap completes
        // it.
        player.Tap(Castle);
        player.Until(() => LevelOf(CastlePlot) == 2, "The castle did not rise");
        Picture("city-risen");
    }

    /// <summary>Builds on a free plot, and reads what the new building is for.</summary>
    void BuildATaxOffice()
    {
        player.Tap(BareGround);
        player.Until("UpgradeBuildPanel");
        Picture("city-new");
        player.Tap("UpgradeBuildPanel/FF/CanLevel/CButton");
        player.Until(taxOffice);
        Picture("city-site");
        player.Tap(taxOffice);
        player.Until(() => LevelOf(TaxOfficePlot) == 1, "The tax office did not rise");
    }

    void CollectTheTaxes()
    {
        // The icon above the roof shows that there are taxes to collect.
        player.Tap(Bubble(TaxOfficePlot) + "/Icon");
        player.Until("FreeTaxationPanel");
        var copper = API.DataService.Running<CapitalService>()!.Copprer;
        player.Tap("FreeTaxationPanel/FF/Free/FreeButton");
        player.Until(() => API.DataService.Running<CapitalService>()!.Copprer > copper, "The taxes did not arrive");
        Picture("city-tax");
        player.Tap("FreeTaxationPanel/Close");
        player.Wait(0.3);
    }

    void LookAtAFreePlot()
    {
        // A drag moves the city and doesn't count as a tap. In the part that it brings into view, a free plot
        // offers a choice.
        player.Do($"drag {LeftPoint} {RightPoint}");
        player.Wait(1);
        Assert.Null(SceneView.Find("BuildFunctionPanel"));
        player.Tap("Chunk_13");
        player.Until("ConstructPanel");
        Picture("city-choice");
        player.Tap("ConstructPanel/SureButton");
        player.Tap("UpgradeBuildPanel/Close");
        player.Do($"drag {RightPoint} {LeftPoint}");
    }

    void ReadAboutTheCastle()
    {
        ClickInMenu(player, Castle, Details);
        // A dialog with a present for the new castle comes first.
        player.Until("CDialogPanel/FF/DialogArea/Content");
        player.Wait(3);
        player.Tap("CDialogPanel/Mask");
        player.Until("BuildDetailsPanel");
        Picture("city-details");
    }
}
