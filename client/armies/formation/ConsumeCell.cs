namespace Ordovan.GameLogic.UI;

/// <summary>One of the prices for soldiers: its amount as a text, and its icon.</summary>
/// <param name="Icon">The name of an item icon.</param>
public sealed record ConsumeCellData(string Text, string Icon);

/// <summary>A row with one of the prices for soldiers.</summary>
[Layout("ConsumeCell")]
public sealed class ConsumeCell : ScrollCellBase
{
    [Child("Icon")]
    CRawImage mIcon = null!;

    [Child("Text")]
    CText mText = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not ConsumeCellData cost)
            return;
        API.UITools.SetRawImage(mIcon, ResourceDefine.ItemIcon, cost.Icon, "default");
        mText.text = cost.Text;
    }

    /// <summary>Returns what it costs to refill these heroes with soldiers.</summary>
    /// <param name="inFort">Whether the army is in a fort, where soldiers also cost contribution.</param>
    public static List<ConsumeCellData> GetRefillCost(IEnumerable<General> heroes, bool inFort)
    {
        var cost = new TroopCost();
        foreach (var hero in heroes)
            cost.Add(hero, Math.Max(0, hero.nMaxSoldiers - hero.nCurSoldiers));
        (string Icon, long Held, long Amount)[] resources =
        [
            ("Item_Crop", GetStored(ResType.RESOURCE_TYPE_CROP), cost.Crop),
            ("Item_Wood", GetStored(ResType.RESOURCE_TYPE_WOOD), cost.Wood),
            ("Item_Metal", GetStored(ResType.RESOURCE_TYPE_METAL), cost.Metal),
            ("Item_Stone", GetStored(ResType.RESOURCE_TYPE_STONE), cost.Stone),
            (
                "Item_Contribution",
                API.Role.Contribution,
                inFort ? Recruits.Contribution(cost.Reserves.Sum(), RecruitPanel.ContributionPerSoldier) : 0
            ),
        ];
        return
        [
            .. resources
                .Where(static resource => resource.Amount > 0)
                .Select(static resource => new ConsumeCellData(
                    Wording.Cost(resource.Held, resource.Amount),
                    resource.Icon
                )),
        ];

        static long GetStored(ResType kind) => API.DataService.Running<ResourceInfoService>()?.Src(kind) ?? 0;
    }
}
