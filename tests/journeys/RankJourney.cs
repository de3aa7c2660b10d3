/// <summary>A player looks at the rankings of players and alliances.</summary>
public sealed class RankJourney : ServerJourney
{
    /// <summary>
    /// Sent as the whole body of the server's reply about switched modules.
    /// </summary>
    const string Treasures = "7";

    /// <summary>
    /// Gives a second player a score that is easy to recognise, then looks for it in the list
    /// sorted by points. The alliance page must offer its own button for points too.
    /// </summary>
    [Fact]
    public void During_the_treasure_contest_the_ranks_show_points_instead_of_land()
    {
        BeginNewRole();
        // Bert is born in the same region as the player, and his client stays connected until the
        // test ends.
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        // Score and module switch are both set before the window opens, so its first contents
        // already reflect them.
        ChangeWorld(() =>
        {
            Server.Player("Bert").Role.TreUnitScore = 4711;
            Server.Sessions[Anna].Reply(ServerMsgDefine.SERVER_CUSTOMMSG_SWITCH_MODULE_QUERY, Treasures);
        });
        API.UIService.Open<RankPanelService>();
        Player.Until("PersonalLoopScrollItem");
        Player.Tap("RankPanel/UI/Personal/btnSort/BtnGridAmount");
        Player.Until("PersonalScrollUniteScore/Content/PersonalLoopScrollItem");
        Picture("ranks-points");
        Assert.Contains("4711", ContentOf("PersonalScrollUniteScore"));
        Player.Tap("PersonalScrollUniteScore/Content/PersonalLoopScrollItem/bg");
        Player.Until("RoleInfoPanel");
        API.UIService.Back();
        Player.Tap("RankPanel/UI/BtnAlliancelList");
        Picture("ranks-alliances");
        Assert.True(SceneView.Find("RankPanel/UI/Alliance/btnSort/BtnUniteScore")!.Active);
    }

    /// <summary>
    /// Gives one alliance cities in up to five different regions, then checks that the opened row
    /// names each of those regions.
    /// </summary>
    [Fact]
    public void A_tap_on_an_alliances_regions_lists_all_of_them()
    {
        BeginNewRole();
        var regions = Server.Loop.Ask(() =>
        {
            var owls = Server.FoundAlliance("Owls", "Anna");
            // DistinctBy keeps one province per region, so no two places share a region. OfType
            // drops provinces without a free place before Take counts, so those don't use up any
            // of the five.
            var places = Server
                .Places.Provinces(new HashSet<(int, int)>())
                .Select(static province => province.Id)
                .DistinctBy(static province => Realm.RegionOf(province))
                .Select(province => Server.Places.Free(province, new HashSet<(int, int)>()))
                .OfType<(int X, int Y)>()
                .Take(5)
                .ToList();
            foreach (var (x, y) in places)
                owls.Cities.Add(
                    new()
                    {
                        X = x,
                        Y = y,
                        Kind = (int)CityType.CONF_CITY_TYPE_S,
                        Level = 1,
                    }
                );
            // Derives the regions from the areas where the cities really stand, as the expected
            // values for the last check.
            return places.Select(place => Realm.RegionOf(Server.Places.AreaAt(place.X, place.Y).Province)).ToList();
        });
        Player.UntilMapShows();
        API.UIService.Open<RankPanelService>();
        Player.Tap("RankPanel/UI/BtnAlliancelList");
        Player.Until("AllianceLoopScrollItem/all");
        var row = SceneView.Find("AllianceLoopScrollItem")!;
        // Raises the button's press event directly with true, since this control reacts to being
        // pressed and not to a plain click.
        row.Transform.Find("all")!.Owner.Get<CPressButton>()!.onPress.Raise(true);
        Picture("ranks-regions");
        var shownRegions = TextOf("AllianceLoopScrollItem/defend/Desc");
        Assert.All(regions, region => Assert.Contains(API.Text.GetRegionNameByID(region), shownRegions));
    }
}
