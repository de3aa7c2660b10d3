/*
 * Opens the panel of a player's holdings, gives it made-up land and reads back the list it would
 * show. Entries are compared as kind and level in list order, which makes sorting and filtering
 * visible in one text. The test then switches a kind off, closes the panel and opens it again to
 * see that the choice was saved.
 */
using Common;
using Engine;
using Ordovan.Core.Helpers;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Net;
using Ordovan.GameLogic.Service;
using Ordovan.GameLogic.UI;
using VexaEngine.UI.Extends;
using Xunit;
using static Ordovan.GameLogic.UI.PlayerInfoHelper;

/// <summary>Tests of the list of a player's holdings.</summary>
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

    /// <summary>
    /// Reads the data behind the scroll list, so entries outside the visible area count too.
    /// </summary>
    static string ShownLand(PlayerResInfoPanel panel) =>
        string.Join(
            ' ',
            panel
                .GetChild<LoopVerticalScrollRect>("Window/LandPart/Scroll")!
                .ObjectData!.Cast<LandresInfo>()
                .Select(static entry => $"{entry.mInfoType}{entry.mLevel}")
        );

    static PlayerGridInfo Land(int x, ResType type, int level, long abandonTime = 0, int cityType = 0) =>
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
        // Too large for an int, so the times must stay long on their way to the panel.
        const long soon = 4_000_000_000;
        const long later = soon + 60;
        var panel = Open();
        panel.InitLandData([
            Land(x: 1, ResType.RESOURCE_TYPE_STONE, level: 3),
            Land(x: 2, ResType.RESOURCE_TYPE_CROP, level: 5, abandonTime: later),
            Land(x: 3, ResType.RESOURCE_TYPE_CROP, level: 2, abandonTime: soon),
            Land(x: 4, ResType.RESOURCE_TYPE_GUILD_MINE, level: 1),
            Land(x: 5, ResType.RESOURCE_TYPE_LEVEL1, level: 4),
            Land(x: 6, ResType.RESOURCE_TYPE_CROP, level: 9, cityType: 1),
        ]);
        // The crop land of level 9 is missing because its city type is not 0.
        Assert.Equal("SpecialRes1 Food5 Food2 Stone3 BaseLand4", ShownLand(panel));
        // Normal order by level starts with the highest. Reversing the kinds still leaves Food5
        // before Food2. By state, land without an abandon time comes first, then Food2, whose time
        // ends 60 earlier than that of Food5.
        foreach (
            var (isNormalOrder, column, order) in new (bool, PlayerResInfoPanel.eSortType, string)[]
            {
                (true, PlayerResInfoPanel.eSortType.Level, "Food5 BaseLand4 Stone3 Food2 SpecialRes1"),
                (false, PlayerResInfoPanel.eSortType.Type, "BaseLand4 Stone3 Food5 Food2 SpecialRes1"),
                (true, PlayerResInfoPanel.eSortType.State, "BaseLand4 Stone3 SpecialRes1 Food2 Food5"),
            }
        )
        {
            panel.SortByType(isNormalOrder, column);
            // The shown list is read after this call, which follows each change of the sorting.
            panel.ShowResGridByToggle();
            Assert.Equal(order, ShownLand(panel));
        }
        Assert.Equal("2", panel.GetChild<CText>("Window/LandPart/Kinds/3/Count")!.text);

        panel.GetChild<CToggle>("Window/LandPart/Kinds/3")!.isOn = false;
        // The kinds are saved in order from 0, so switching off kind 3, food, clears the fourth
        // number.
        Assert.Equal("1,1,1,0,1,1,1,1,1,1,", Prefs.Get(PlayerResInfoPanel.PlayerResToggleValue, fallback: ""));
        API.UIService.Close<PlayerResInfoPanelService>();
        Steps(2);
        panel = Open();
        panel.InitLandData([
            Land(x: 1, ResType.RESOURCE_TYPE_CROP, level: 1),
            Land(x: 2, ResType.RESOURCE_TYPE_WOOD, level: 1),
        ]);
        // The crop land stays hidden in the reopened panel, since the saved choice still excludes
        // food.
        Assert.Equal("Wood1", ShownLand(panel));
    }
}
