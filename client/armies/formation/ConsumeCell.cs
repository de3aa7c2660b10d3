namespace Ordovan.GameLogic.UI;

/// <param name="Icon">A sprite.</param>
public sealed record ConsumeCellData(string Text, string Icon);

/// <summary>A resource that soldiers ask for, and how much of it.</summary>
[Layout("ConsumeCell")]
public sealed class ConsumeCell : ScrollCellBase
{
    [Child("Icon")] CImage mIcon = null!;
    [Child("Text")] CText mText = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not ConsumeCellData part) return;
        mIcon.ChangeSprite(part.Icon);
        mText.text = part.Text;
    }

    /// <summary>What it takes to fill the ranks of these heroes.</summary>
    public static List<ConsumeCellData> ToFill(IEnumerable<General> heroes) =>
    [
        .. heroes.SelectMany(static hero => (API.Serial.GetSerializer<SoldierSubTypeLvSerializer>()?.GetSoldierInfoByType(hero.nSoldierLvType)?.SoldierConsume ?? [])
                .Select(part => (Kind: part.ItemName, Amount: (long)part.ItemVaule * Math.Max(0, hero.nMaxSoldiers - hero.nCurSoldiers))))
            .GroupBy(static part => part.Kind, static part => part.Amount).Select(static same => (Kind: same.Key, Amount: same.Sum())).Where(static part => part.Amount > 0).OrderBy(static part => part.Kind)
            .Select(static part => new ConsumeCellData(
                HeroCosts.Written(part.Amount, (long)(API.DataService.Running<ResourceInfoService>()?.GetResource((ResType)part.Kind)?.lNum ?? 0)), API.Text.GetUIString("UIResTypeIcon" + part.Kind))),
    ];
}
