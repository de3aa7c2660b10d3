namespace Ordovan.GameLogic.UI;

// The conditions for work on a building, and how much the player has of what each one needs.
public abstract partial class BuildingWorkPanel
{
    /// <summary>Returns the conditions for the price that the player pays: money, items and resources.</summary>
    public static IEnumerable<ResLoopScrollItemData> GetOwnPrices(
        IEnumerable<II_ItemInfo> money,
        IEnumerable<SI_ItemInfo> items,
        IEnumerable<II_ItemInfo> resources
    )
    {
        foreach (var price in money)
            yield return AmountCondition(
                ResLoopScrollItemData.IconType.Res,
                API.Text.GetUIString("UICapTypeIcon" + price.ItemName),
                CapitalService.GetCapitalName((CapitalType)price.ItemName),
                price.ItemVaule,
                CapitalService.Count(price.ItemName)
            );
        foreach (var item in items)
            if (DSerMgr.Ins.SuperItemSer?.GetHeroInfoByHeroId(item.ItemName) is { } card)
                yield return AmountCondition(
                    ResLoopScrollItemData.IconType.Item,
                    card.Photo ?? "",
                    API.Text.GetNameString(card.Name),
                    item.ItemVaule,
                    MaterialInfoService.Count(item.ItemName)
                );
        if (API.DataService.Running<ResourceInfoService>() is { } stores)
            foreach (var price in resources)
                yield return ResourceCondition(price, stores.Src((ResType)price.ItemName));
    }

    public static ResLoopScrollItemData ResourceCondition(II_ItemInfo price, long owned) =>
        AmountCondition(
            ResLoopScrollItemData.IconType.Res,
            API.Text.GetUIString("UIResTypeIcon" + price.ItemName),
            API.Text.GetUIString("UIResType" + price.ItemName),
            price.ItemVaule,
            owned
        );

    public static ResLoopScrollItemData AmountCondition(
        ResLoopScrollItemData.IconType icon,
        string picture,
        string name,
        long needed,
        long owned
    ) => new(owned >= needed, $"{name}  {Wording.Cost(owned, needed)}") { iconType = icon, strIconName = picture };

    /// <summary>Returns the condition that there aren't too many buildings of a kind yet.</summary>
    /// <param name="explanation">What the limit depends on.</param>
    public static ResLoopScrollItemData CountCondition(int count, int maxCount, string explanation) =>
        new(count < maxCount, API.Text.GetUIString("PersonBuilding03", count, maxCount)) // "{0} of {1} built"
        {
            BtnShowStr = explanation,
        };

    /// <summary>
    /// A condition for work on a building. Famous cities and wonders have the other <see
    /// cref="UI.ResLoopScrollItemData"/>.
    /// </summary>
    /// <param name="Condition">The text of the row, such as the needed amount and how much the player has.</param>
    public sealed record ResLoopScrollItemData(bool IsMet, string Condition) : IRowAbout
    {
        // Leave out the condition's text: it contains the player's stock, which changes all the time.
        object IRowAbout.About => (iconType, strIconName, BtnShowStr);

        /// <summary>The subject of a condition, which decides where its icon comes from.</summary>
        public enum IconType
        {
            /// <summary>A resource or money.</summary>
            Res,

            /// <summary>A requirement that isn't a price, such as a level, an era or the number of buildings.</summary>
            Build,
            Item,
        }

        public IconType iconType { get; init; } = IconType.Build;

        /// <summary>The name of the icon's picture. Not needed for <see cref="IconType.Build"/>.</summary>
        public string strIconName { get; init; } = "";

        /// <summary>
        /// The explanation that the row's button shows while the condition isn't met. Empty for none.
        /// </summary>
        public string BtnShowStr { get; init; } = "";

        /// <summary>
        /// The message if the player wants to start the work although this condition isn't met, or null for the usual
        /// one.
        /// </summary>
        public string? Obstacle { get; init; }
    }

    /// <summary>A condition for building or upgrading, in a list.</summary>
    [Layout("EstateConditionCell")]
    public sealed class ResLoopScroll : ScrollCellBase
    {
        [Child("ResIcon")]
        CImage mResIcon = null!;

        [Child("BuildIcon")]
        CImage mBuildIcon = null!;

        [Child("RawIcon")]
        CRawImage mRawIcon = null!;

        [Child("Text")]
        CText mText = null!;

        [Child("State")]
        CStateImage mState = null!;

        [Child("btnShow")]
        CButton mExplain = null!;

        public override void Init()
        {
            base.Init();
            mExplain.Clicked.Add(() => API.CommonUI.ShowMsgBox((m_data as ResLoopScrollItemData)?.BtnShowStr ?? ""));
        }

        public override void SetData(object? value)
        {
            base.SetData(value);
            if (value is not ResLoopScrollItemData row)
                return;
            mResIcon.Owner.SetActive(row.iconType == ResLoopScrollItemData.IconType.Res);
            mBuildIcon.Owner.SetActive(row.iconType == ResLoopScrollItemData.IconType.Build);
            mRawIcon.Owner.SetActive(row.iconType == ResLoopScrollItemData.IconType.Item);
            if (row.iconType == ResLoopScrollItemData.IconType.Res)
                mResIcon.ChangeSprite(row.strIconName);
            else if (row.iconType == ResLoopScrollItemData.IconType.Item)
                API.UITools.SetRawImage(mRawIcon, ResourceDefine.ItemIcon, row.strIconName);
            mText.text = row.IsMet ? row.Condition : API.Text.GetUIString("StaticsFontColorRed2", row.Condition);
            mState.ShowCondition(row.IsMet);
            mExplain.Owner.SetActive(row is { IsMet: false, BtnShowStr.Length: > 0 });
        }
    }
}
