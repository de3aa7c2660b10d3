using Engine;
using Ordovan.Core.Helpers;
using Ordovan.Core.Var;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Net;
using Ordovan.GameLogic.Service;
using Ordovan.GameLogic.UI;
using VexaEngine.UI.Extends;
using Xunit;
using static Ordovan.GameLogic.UI.PlayerInfoHelper;

/// <summary>Tests of the list of a player's holdings, and of heroes as other players see them.</summary>
public sealed class HoldingsTests : UiTest
{
    static PlayerResInfoPanel Open()
    {
        API.UIService.Open<PlayerResInfoPanelService>(VarStores.Of(0));
        Assert.True(StepsUntil(() => Helper.GUI.GetPanel<PlayerResInfoPanel>()?.IsShow() == true));
        return Helper.GUI.GetPanel<PlayerResInfoPanel>()!;
    }

    static string Shown(PlayerResInfoPanel panel) =>
        string.Join(
            ' ',
            panel
                .GetChild<LoopVerticalScrollRect>("Window/LandPart/Scroll")!
                .ObjectData!.Cast<LandresInfo>()
                .Select(static entry => $"{entry.mInfoType}{entry.mLevel}")
        );

    [Fact]
    public void Land_is_listed_by_kind_sorted_both_ways_and_filtered_the_same_next_time()
    {
        const long soon = 4_000_000_000;
        const long later = soon + 60;
        var panel = Open();
        panel.InitLandData([
            new()
            {
                mX = 1,
                mResType = 4,
                mLevel = 3,
            },
            new()
            {
                mX = 2,
                mResType = 1,
                mLevel = 5,
                mAbandonTime = later,
            },
            new()
            {
                mX = 3,
                mResType = 7,
                mLevel = 2,
                mAbandonTime = soon,
            },
            new()
            {
                mX = 4,
                mResType = 20,
                mLevel = 1,
            },
            new()
            {
                mX = 5,
                mResType = 0,
                mLevel = 4,
            },
            new()
            {
                mX = 6,
                mResType = 1,
                mLevel = 9,
                mCityType = 1,
            },
        ]);
        Assert.Equal("SpecialRes1 Food5 Food2 Stone3 BaseLand4", Shown(panel));
        foreach (
            var (normal, by, order) in new (bool, PlayerResInfoPanel.eSortType, string)[]
            {
                (true, PlayerResInfoPanel.eSortType.Level, "Food5 BaseLand4 Stone3 Food2 SpecialRes1"),
                (false, PlayerResInfoPanel.eSortType.Type, "BaseLand4 Stone3 Food5 Food2 SpecialRes1"),
                (true, PlayerResInfoPanel.eSortType.State, "BaseLand4 Stone3 SpecialRes1 Food2 Food5"),
            }
        )
        {
            panel.SortByType(normal, by);
            panel.ShowResGridByToggle();
            Assert.Equal(order, Shown(panel));
        }
        Assert.Equal("2", panel.GetChild<CText>("Window/LandPart/Kinds/3/Count")!.text);

        panel.GetChild<CToggle>("Window/LandPart/Kinds/3")!.isOn = false;
        Assert.Equal("1,1,1,0,1,1,1,1,1,1,", Prefs.Get(PlayerResInfoPanel.PlayerResToggleValue, ""));
        API.UIService.Close<PlayerResInfoPanelService>();
        Steps(2);
        panel = Open();
        panel.InitLandData([
            new()
            {
                mX = 1,
                mResType = 1,
                mLevel = 1,
            },
            new()
            {
                mX = 2,
                mResType = 2,
                mLevel = 1,
            },
        ]);
        Assert.Equal("Wood1", Shown(panel));
    }

    [Theory]
    [InlineData(3, 2, false, "rrw", "Bert")]
    [InlineData(5, 5, false, "wwwww", "Bert")]
    [InlineData(1, 0, true, "w", null)]
    public void A_portrait_shows_the_heros_stars_and_owner(
        int stars,
        int redStars,
        bool own,
        string shown,
        string? owner
    )
    {
        var root = Layouts.Build("PortraitCell", NewCanvas().Transform);
        new PortraitCell(root).Open(
            VarStores.Of(new PortraitFrame("Hero4001", 9, stars, redStars, 2, "SoldierType_1", "Bert", "", own))
        );
        var all = root.Transform.Find("stars")!;
        Assert.Equal(
            shown,
            string.Concat(
                Enumerable
                    .Range(0, all.Count)
                    .Select(i => all[i].Owner)
                    .Where(star => star.ActiveSelf)
                    .Select(star => star.Get<CImage>()!.Color.G < 1 ? 'r' : 'w')
            )
        );
        Assert.Equal(
            owner,
            root.Transform.Find("namenode")!.Owner.ActiveSelf
                ? root.Transform.Find("namenode/roleName")!.Owner.Get<CText>()!.text
                : null
        );
    }
}
