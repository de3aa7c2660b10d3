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
        API.UIService.Open<PlayerResInfoPanelService>(
            new PlayerResInfoPanelService.Arguments(PlayerResInfoPanel.InitShowType.ShowLandInfo)
        );
        Assert.True(StepsUntil(() => Helper.GUI.GetPanel<PlayerResInfoPanel>()?.IsShow() == true));
        return Helper.GUI.GetPanel<PlayerResInfoPanel>()!;
    }

    static string ShownLand(PlayerResInfoPanel panel) =>
        string.Join(
            ' ',
            panel
                .GetChild<LoopVerticalScrollRect>("Window/LandPart/Scroll")!
                .ObjectData!.Cast<LandresInfo>()
                .Select(static entry => $"{entry.mInfoType}{entry.mLevel}")
        );

    static PlayerGridInfo Land(int x, int type, int level, long abandonTime = 0, int cityType = 0) =>
        new()
        {
            mX = (short)x,
            mResType = (short)type,
            mLevel = (short)level,
            mAbandonTime = abandonTime,
            mCityType = (short)cityType,
        };

    [Fact]
    public void Land_is_listed_by_kind_sorted_both_ways_and_filtered_the_same_next_time()
    {
        const long soon = 4_000_000_000;
        const long later = soon + 60;
        var panel = Open();
        panel.InitLandData([
            Land(1, type: 4, level: 3),
            Land(2, type: 1, level: 5, abandonTime: later),
            Land(3, type: 7, level: 2, abandonTime: soon),
            Land(4, type: 20, level: 1),
            Land(5, type: 0, level: 4),
            Land(6, type: 1, level: 9, cityType: 1),
        ]);
        Assert.Equal("SpecialRes1 Food5 Food2 Stone3 BaseLand4", ShownLand(panel));
        foreach (
            var (isAscending, column, order) in new (bool, PlayerResInfoPanel.eSortType, string)[]
            {
                (true, PlayerResInfoPanel.eSortType.Level, "Food5 BaseLand4 Stone3 Food2 SpecialRes1"),
                (false, PlayerResInfoPanel.eSortType.Type, "BaseLand4 Stone3 Food5 Food2 SpecialRes1"),
                (true, PlayerResInfoPanel.eSortType.State, "BaseLand4 Stone3 SpecialRes1 Food2 Food5"),
            }
        )
        {
            panel.SortByType(isAscending, column);
            panel.ShowResGridByToggle();
            Assert.Equal(order, ShownLand(panel));
        }
        Assert.Equal("2", panel.GetChild<CText>("Window/LandPart/Kinds/3/Count")!.text);

        panel.GetChild<CToggle>("Window/LandPart/Kinds/3")!.isOn = false;
        Assert.Equal("1,1,1,0,1,1,1,1,1,1,", Prefs.Get(PlayerResInfoPanel.PlayerResToggleValue, ""));
        API.UIService.Close<PlayerResInfoPanelService>();
        Steps(2);
        panel = Open();
        panel.InitLandData([Land(1, type: 1, level: 1), Land(2, type: 2, level: 1)]);
        Assert.Equal("Wood1", ShownLand(panel));
    }

    [Theory]
    [InlineData(3, 2, false, "rrw", "Bert")]
    [InlineData(5, 5, false, "wwwww", "Bert")]
    [InlineData(1, 0, true, "w", null)]
    public void A_portrait_shows_the_heros_stars_and_owner(
        int stars,
        int redStars,
        bool isOwn,
        string shown,
        string? owner
    )
    {
        var root = Layouts.Build("PortraitCell", NewCanvas().Transform);
        new PortraitCell(root).Open(
            VarStores.Of(new PortraitFrame("Hero4001", 9, stars, redStars, 2, "SoldierType_1", "Bert", "", isOwn))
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
