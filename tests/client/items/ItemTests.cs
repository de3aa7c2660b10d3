/*
 * Follows rewards from their IDs to the screen: ItemKinds sorts an ID by kind,
 * AwardItemCellDataModel turns reward and drop IDs into rows, and PropItemBase and the reward
 * window show such rows. Tests of a single icon get theirs from NewIcon and read it with TextOf.
 * Tests that compare displayed names call LoadTexts first. Unknown IDs run through many of the
 * cases, because each step has its own way of treating them.
 */
using Engine;
using Ordovan.Core.Helpers;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Manager;
using Ordovan.GameLogic.UI;
using Ordovan.GameLogic.Xml.Serializer;
using VexaEngine.UI.Extends;
using Xunit;

/// <summary>Tests of the contents of rewards, and of the icons that show them.</summary>
public class ItemTests : UiTest
{
    /// <summary>
    /// Builds the icon from its layout on a new canvas and initializes it without a click action. A
    /// test that needs an action calls Init again.
    /// </summary>
    static PropItemBase NewIcon()
    {
        var icon = Layouts.Build("PropItem", NewCanvas().Transform).Get<PropItemBase>()!;
        icon.Init();
        return icon;
    }

    /// <summary>
    /// A hidden label counts as empty, so text left over in an inactive child doesn't fail a test.
    /// The child itself must exist in the layout.
    /// </summary>
    static string TextOf(PropItemBase icon, string child) =>
        icon.Transform.Find("item/" + child)!.Owner is { Active: true } text ? text.Get<CText>()!.text : "";

    /// <summary>
    /// The ending alone doesn't settle the kind: RandomArmCard has one of its own, while
    /// WorldRefreshCard falls under Other. An empty ID gives None.
    /// </summary>
    [Theory]
    [InlineData("RandomArmCard", ItemType.RandomArmCard)]
    [InlineData("WorldRefreshCard", ItemType.Other)]
    [InlineData("CityResArcher", ItemType.Redif)]
    [InlineData("Exp1001", ItemType.HeroExpCard)]
    [InlineData("UI_Item_Jade", ItemType.Precious)]
    [InlineData("", ItemType.None)]
    public void An_items_ID_tells_its_kind(string name, ItemType kind) => Assert.Equal(kind, ItemKinds.GetKind(name));

    [Fact]
    public void A_reward_lists_its_parts_in_order_and_adds_up_equal_ones()
    {
        var once = AwardItemCellDataModel.GetAwardItemCellData(["20010"], list: null, combineItemNum: true);
        Assert.Equal(
            ["ResCrop", "ResWood", "ResMetal", "ResStone", "SpeedUp5m", "Copper"],
            once.Select(row => row.ItemID)
        );
        // The unknown reward in the middle adds no row and doesn't stop the ones after it. Merging
        // keeps the order of the first appearance and doubles each count.
        var twice = AwardItemCellDataModel.GetAwardItemCellData(
            ["20010", "no such reward", "20010"],
            list: null,
            combineItemNum: true
        );
        Assert.Equal(
            once.Select(row => (row.ItemID, row.ItemCount * 2)),
            twice.Select(row => (row.ItemID, row.ItemCount))
        );
        // Without merging, the six rows of the reward appear twice, which makes 12.
        Assert.Equal(
            2 * once.Count,
            AwardItemCellDataModel.GetAwardItemCellData(["20010", "20010"], list: null, combineItemNum: false).Count
        );
    }

    [Fact]
    public void A_reward_tells_the_bonus_that_no_table_of_items_knows()
    {
        LoadTexts();
        var icon = NewIcon();
        // Single also checks that this reward yields exactly one cell, although it names no item.
        icon.SetData(RewardItems.CellsOf(new DRewardInfo(Buffer: "7:1")).Single());
        Assert.Equal("Courage", TextOf(icon, "ResName"));
    }

    [Fact]
    public void A_drop_list_marks_uncertain_rewards()
    {
        var drops = AwardItemCellDataModel.GetDropItemCellData([302], awardList: null, combineItemNum: false);
        Assert.False(drops.Single(row => row.ItemID == "Copper").WeightPercent > 0);
        Assert.True(drops.Single(row => row.ItemID == "Packet001").WeightPercent > 0);
        // One unknown drop ID empties the whole result, even though 302 alone has rows. Lists of
        // rewards behave differently and merely skip an unknown ID.
        Assert.Empty(AwardItemCellDataModel.GetDropItemCellData([302, 99999], awardList: null, combineItemNum: false));
    }

    [Fact]
    public void An_icon_shows_name_and_count_of_whatever_it_is_given()
    {
        LoadTexts();
        var icon = NewIcon();
        // One icon takes all four in turn, so each must replace what the last one left: the "3" of
        // the hourglass has to be gone when "Silver" comes with amount 0. Objects with a count of
        // their own show that count, although the amount passed is 0.
        foreach (
            var (item, amount, name, count) in new (object, int, string, string)[]
            {
                ("Copper", 500, "Copper", "500"),
                (new AwardItemCellData("Chest1", count: 2), 0, "Wooden Chest", "2"),
                (AwardItemCellDataModel.GetItemConfig("SpeedUp5m", Count: 3)!, 0, "Hourglass (5 min)", "3"),
                ("Silver", 0, "Silver", ""),
            }
        )
        {
            icon.SetData(item, amount, bShowFrame: true, bShowHeroLv: false);
            Assert.Equal((name, count), (TextOf(icon, "ResName"), TextOf(icon, "ResNum")));
        }
        // An unknown ID is reported by the return value, not by an exception.
        Assert.False(icon.SetData("no such thing", amount: 1));
    }

    /// <summary>Lists deactivate and reactivate their cells while they scroll.</summary>
    [Fact]
    public void An_icon_keeps_its_action_when_it_comes_back()
    {
        var icon = NewIcon();
        var clicks = 0;
        icon.Init(() => clicks++);
        icon.SetData("Copper", amount: 1);
        icon.Owner.SetActive(false);
        icon.Owner.SetActive(true);
        // The click is raised directly on the button. A count of 0 would mean that the action was
        // lost with the deactivation, and 2 that it was registered again on the way back.
        icon.Transform.Find("item/imgBg")!.Owner.Get<CButton>()!.Clicked.Raise();
        Assert.Equal(1, clicks);
    }

    /// <summary>
    /// Counts the active cells only, since inactive ones may remain under the content. Without a
    /// window or its content the result is 0.
    /// </summary>
    static int VisibleRewards =>
        Helper.GUI.GetPanel<RewardPanel>()?.GetChild("Content") is { } content
            ? Enumerable.Range(0, content.Transform.Count).Count(i => content.Transform[i].Owner.Active)
            : 0;

    [Fact]
    public void Rewards_show_and_fly_away()
    {
        var list = new List<AwardItemCellData>
        {
            new("Copper", count: 5),
            new("no such thing", count: 1),
            new("Chest1", count: 2),
        };
        API.CommonUI.ShowAwardPanel(list);
        // Rewards that arrive while the window is still opening are added to it.
        API.CommonUI.ShowAwardPanel(new List<AwardItemCellData> { new("Silver", count: 1) });
        Steps(10);
        // Copper, Chest1 and the later Silver are visible, while the unknown item gets no cell.
        // The caller's list still has its own three entries, so the window must not add Silver to
        // it.
        Assert.Equal((3, 3), (VisibleRewards, list.Count));

        // A later reward replaces those that are still flying.
        Steps(70);
        API.CommonUI.ShowAwardPanel(new List<string> { "20010" });
        Steps(2);
        // Six is the number of parts in reward 20010, so none of the earlier cells may still be
        // active.
        Assert.Equal(6, VisibleRewards);
        Assert.True(StepsUntil(() => !Helper.GUI.HasPanel<RewardPanel>()));

        API.CommonUI.ShowAwardPanel(list);
        Steps(10);
        // Only Copper and Chest1 are back. Silver must not return, as it belonged to the earlier
        // showing.
        Assert.Equal(2, VisibleRewards);
    }

    /// <summary>
    /// An unknown ID gives empty texts and not null, so callers can display the result as it is.
    /// </summary>
    [Theory]
    [InlineData("Copper", "Copper", "Pays for heroes and soldiers.")]
    [InlineData("SoldierUpgrade11", "Spearmen manual", "Trains these soldiers for the next level.")]
    [InlineData("no such thing", "", "")]
    public void Items_have_names_and_descriptions(string id, string name, string description)
    {
        LoadTexts();
        Assert.Equal((name, description), (HeroManager.GetName(id), HeroManager.Instance.GetDesc(id)));
    }
}
