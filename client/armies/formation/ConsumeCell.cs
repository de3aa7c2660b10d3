namespace Ordovan.GameLogic.UI;

/// <param name="Icon">As a picture of things is called.</param>
public sealed record ConsumeCellData(string Text, string Icon);

/// <summary>A resource that soldiers ask for, and how much of it.</summary>
[Layout("ConsumeCell")]
public sealed class ConsumeCell : ScrollCellBase
{
    [Child("Icon")] CRawImage mIcon = null!;
    [Child("Text")] CText mText = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not ConsumeCellData part) return;
        API.UITools.SetRawImage(mIcon, ResourceDefine.ItemIcon, part.Icon, "default");
        mText.text = part.Text;
    }

    /// <summary>What it takes to fill the ranks of these heroes.</summary>
    /// <param name="inFort">There soldiers cost contribution, too.</param>
    public static List<ConsumeCellData> ToFill(IEnumerable<General> heroes, bool inFort)
    {
        var cost = new TroopCost();
        foreach (var hero in heroes) cost.Add(hero, Math.Max(0, hero.nMaxSoldiers - hero.nCurSoldiers));
        (string Icon, long Held, long Amount)[] parts =
        [
            ("Item_Crop", In(ResType.RESOURCE_TYPE_CROP), cost.Crop),
            ("Item_Wood", In(ResType.RESOURCE_TYPE_WOOD), cost.Wood),
            ("Item_Metal", In(ResType.RESOURCE_TYPE_METAL), cost.Metal),
            ("Item_Stone", In(ResType.RESOURCE_TYPE_STONE), cost.Stone),
            ("Item_Contribution", API.Role.Contribution, inFort ? Common.Recruits.Contribution(cost.Reserves.Sum(), RecruitPanel.EachInFort) : 0),
        ];
        return [.. parts.Where(static part => part.Amount > 0).Select(static part => new ConsumeCellData(Wording.Cost(part.Held, part.Amount), part.Icon))];

        static long In(ResType kind) => (long)(API.DataService.Running<ResourceInfoService>()?.GetResource(kind)?.lNum ?? 0);
    }
}
